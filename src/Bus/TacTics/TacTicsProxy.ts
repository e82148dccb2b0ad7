/*
 * Sends the tactics requests to the server and applies what comes back. Each request method waits
 * for its reply and hands it to a private handler, which updates the shared cache
 * `m.tacTics.cache` before it calls `m.tacTics.updateInfo()`, so that a redraw reads the new
 * state. An empty reply to a change leaves the cache alone.
 */
import { LanguageId } from '#src/config/LanguageId';
import { ask, askFor } from '#src/framework/network/replies';
import { type Sc_10510001, type Sc_10510005, type Sc_10510006, TacticsMsg } from '#src/proto';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { Toast } from '#src/ui/tips/Toast';

const toast = (id: number): void => Toast.Show(m.st.getLanguage(id));

/** The server requests about tactics. */
export class TacTicsProxy {
  async allInfoReq(): Promise<void> {
    this.allInfoRes(await ask(TacticsMsg.CS_TACTICS_INFO, {}));
  }

  /** Makes a tactic the active one. */
  async actReq(tactics_id: number): Promise<void> {
    const reply = await askFor(TacticsMsg.CS_TATICS_SET, { tactics_id });
    if (reply) this.actRes(reply);
  }

  /** Unlocks or upgrades a tactic. */
  async upgradeReq(oldId: number, newId: number): Promise<void> {
    // Unlocking is sent as old id 0. A locked tactic reports its first row as the current one, so
    // the pair 101 and 101 becomes 0 and 101.
    const old_tactics_id = oldId === newId ? 0 : oldId;
    const reply = await askFor(TacticsMsg.CS_TATICS_UPGRADE, { old_tactics_id, new_tactics_id: newId });
    if (reply) this.upgradeRes(reply);
  }

  async changePosReq(tactics_id: number, pos1: number, pos2: number): Promise<void> {
    // Position 0 means that none was chosen, and equal positions would swap nothing, so both end
    // here with a toast.
    if (!pos1 || !pos2 || pos1 === pos2) {
      toast(LanguageId.TACTICS_SKILL_SANME_POS);
      return;
    }
    const reply = await askFor(TacticsMsg.CS_TATICS_POS_CHANGE, { tactics_id, pos1, pos2 });
    // The handler takes the positions that were sent, since it needs nothing from the reply.
    if (reply) this.changePosRes(tactics_id, pos1, pos2);
  }

  // ── Replies ──

  private allInfoRes({ tactics, tactics_id }: Sc_10510001): void {
    m.tacTics.cache.updateInfo(tactics, tactics_id);
    m.tacTics.updateInfo();
  }

  private actRes({ tactics_id }: Sc_10510005): void {
    toast(LanguageId.TACTICS_POS_UP);
    m.tacTics.cache.updateAct(tactics_id);
    m.tacTics.updateInfo();
  }

  private upgradeRes({ new_tactics_id }: Sc_10510006): void {
    if (!new_tactics_id) return;
    m.tacTics.cache.updateInfoById(new_tactics_id);
    if (m.st.getTacticsItem(new_tactics_id)?.lv === 1) {
      // The button that unlocks a tactic is then the one that upgrades it.
      catchSecondTap();
      // Neither request is awaited; each applies its own reply and refreshes again.
      void this.allInfoReq();
      void this.actReq(new_tactics_id);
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
