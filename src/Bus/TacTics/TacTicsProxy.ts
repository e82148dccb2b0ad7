import { LanguageId } from '#src/config/LanguageId';
import { type Sc_10510001, type Sc_10510005, type Sc_10510006, TacticsMsg } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';

const toast = (id: number): void => Toast.Show(m.st.getLanguage(id));

/** The server requests about tactics. */
export class TacTicsProxy {
  allInfoReq(): void {
    m.netMgr.request(TacticsMsg.CS_TACTICS_INFO, {}, ({ data }) => this.allInfoRes(data));
  }

  /** Makes a tactic the active one. */
  actReq(tacticsId: number): void {
    m.netMgr.request2(TacticsMsg.CS_TATICS_SET, { tactics_id: tacticsId }, (data) => this.actRes(data));
  }

  /** Unlocks or upgrades a tactic. */
  upgradeReq(oldId: number, newId: number): void {
    const old_tactics_id = oldId === newId ? 0 : oldId;
    m.netMgr.request2(TacticsMsg.CS_TATICS_UPGRADE, { old_tactics_id, new_tactics_id: newId }, (data) =>
      this.upgradeRes(data),
    );
  }

  changePosReq(tactics_id: number, pos1: number, pos2: number): void {
    if (!pos1 || !pos2 || pos1 === pos2) {
      toast(LanguageId.TACTICS_SKILL_SANME_POS);
      return;
    }
    m.netMgr.request2(TacticsMsg.CS_TATICS_POS_CHANGE, { tactics_id, pos1, pos2 }, () =>
      this.changePosRes(tactics_id, pos1, pos2),
    );
  }

  private allInfoRes({ tactics, tactics_id }: Sc_10510001): void {
    m.tacTics.cache.updateInfo(tactics, tactics_id);
    m.tacTics.updateInfo();
  }

  private actRes(reply: Sc_10510005): void {
    toast(LanguageId.TACTICS_POS_UP);
    m.tacTics.cache.updateAct(reply.tactics_id);
    m.tacTics.updateInfo();
  }

  private upgradeRes(reply: Sc_10510006): void {
    const { new_tactics_id } = reply;
    if (!new_tactics_id) return;
    m.tacTics.cache.updateInfoById(new_tactics_id);
    if (m.st.getTacticsItem(new_tactics_id)?.lv === 1) {
      this.allInfoReq();
      this.actReq(new_tactics_id);
      toast(LanguageId.TACTICS_POS_UNLOCK);
    } else toast(LanguageId.TACTICS_POS_UPGRADE);
    m.tacTics.updateInfo();
  }

  private changePosRes(tacticsId: number, pos1: number, pos2: number): void {
    toast(LanguageId.TACTICS_POS_SWAP);
    m.tacTics.cache.changePos(tacticsId, pos1, pos2);
    m.tacTics.updateInfo();
  }
}
