import { LanguageId } from '#src/config/LanguageId';
import { ask, askFor } from '#src/framework/network/replies';
import { TacticsMsg } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';

const toast = (id: number): void => Toast.Show(m.st.getLanguage(id));

/** The server requests about tactics. */
export class TacTicsProxy {
  async allInfoReq(): Promise<void> {
    const { tactics, tactics_id } = await ask(TacticsMsg.CS_TACTICS_INFO, {});
    m.tacTics.cache.updateInfo(tactics, tactics_id);
    m.tacTics.updateInfo();
  }

  /** Makes a tactic the active one. */
  async actReq(tactics_id: number): Promise<void> {
    const reply = await askFor(TacticsMsg.CS_TATICS_SET, { tactics_id });
    if (!reply) return;
    toast(LanguageId.TACTICS_POS_UP);
    m.tacTics.cache.updateAct(reply.tactics_id);
    m.tacTics.updateInfo();
  }

  /** Unlocks or upgrades a tactic. */
  async upgradeReq(oldId: number, newId: number): Promise<void> {
    const old_tactics_id = oldId === newId ? 0 : oldId;
    const reply = await askFor(TacticsMsg.CS_TATICS_UPGRADE, { old_tactics_id, new_tactics_id: newId });
    const upgraded = reply?.new_tactics_id;
    if (!upgraded) return;
    m.tacTics.cache.updateInfoById(upgraded);
    if (m.st.getTacticsItem(upgraded)?.lv === 1) {
      void this.allInfoReq();
      void this.actReq(upgraded);
      toast(LanguageId.TACTICS_POS_UNLOCK);
    } else toast(LanguageId.TACTICS_POS_UPGRADE);
    m.tacTics.updateInfo();
  }

  async changePosReq(tactics_id: number, pos1: number, pos2: number): Promise<void> {
    if (!pos1 || !pos2 || pos1 === pos2) {
      toast(LanguageId.TACTICS_SKILL_SANME_POS);
      return;
    }
    if (!(await askFor(TacticsMsg.CS_TATICS_POS_CHANGE, { tactics_id, pos1, pos2 }))) return;
    toast(LanguageId.TACTICS_POS_SWAP);
    m.tacTics.cache.changePos(tactics_id, pos1, pos2);
    m.tacTics.updateInfo();
  }
}
