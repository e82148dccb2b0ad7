import { refreshWelfareDots } from '#src/Bus/SignIn/welfare';
import { LevelAwardType } from '#src/config/levelAwards';
import { isFine } from '#src/framework/network/replies';
import { LevelAwardMsg, type Sc_10530001, type Sc_10530002, type stateData } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';

export interface LevelAwardStall {
  readonly index: number;
  readonly info: stateData;
  readonly cfg: Tables['cfg_levelAward'];
}

/** The server's state of the level reward tiers ("stalls"). */
export class LevelAwardModel {
  /** End time of the campaign, in seconds. */
  closeDate = 0;
  private stalls: stateData[] = [];

  /** `onReply` runs on every reply, `callback` only on success. */
  send_Get_LevelAwardd(callback?: () => void, onReply?: () => void): Promise<true> {
    m.netMgr.request(LevelAwardMsg.list, { id: 1 }, ({ data }) => {
      onReply?.();
      if (!isFine(data)) {
        refuseBy(data.res);
        return;
      }
      this.closeDate = data.time;
      this.stalls = data.state_info;
      callback?.();
      refreshWelfareDots();
    });
    return Promise.resolve(true);
  }

  send_Get_LevelAward_Award(stall_id: number, callback: (reply: Sc_10530002) => void): void {
    m.netMgr.request(LevelAwardMsg.claim, { stall_id }, ({ data }) => {
      if (!isFine(data)) {
        refuseBy(data.res);
        return;
      }
      for (const stall of this.stalls) {
        if (stall.stall_id !== data.stall_id) continue;
        stall.reward_state = data.reward_state;
        stall.role_num--;
      }
      callback(data);
      refreshWelfareDots();
    });
  }

  listenLevelAwardChange(callback: (push: Sc_10530001) => void): void {
    m.netMgr.on(LevelAwardMsg.list, ({ data }) => callback(data));
  }

  /** Applies a push, which carries the stalls but not the end time. */
  updateStalls(stalls: stateData[]): void {
    this.stalls = stalls;
  }

  /** All stalls as a single group. A stall that the server doesn't list counts as claimed. */
  get levelAwardItem(): readonly [{ readonly hasRed: boolean; readonly data: readonly LevelAwardStall[] }] {
    const rows = [...m.st.table.cfg_levelAward.rows.values()];
    const data = rows.map((cfg, index) => {
      const known = this.stalls.find(({ stall_id }) => stall_id === cfg.id);
      return { index, cfg, info: known ?? { stall_id: cfg.id, role_num: 0, reward_state: LevelAwardType.HAS_GET } };
    });
    return [{ hasRed: data.some(({ info }) => info.reward_state >= LevelAwardType.CAN_GET), data }];
  }

  displayRedDotGetAward(): boolean {
    return this.stalls.some(({ stall_id, reward_state }) => {
      const { quota, level: [roles, level] = [0, 0] } = m.st.table.cfg_levelAward.row(stall_id) ?? {};
      if (!quota || !roles || !level || reward_state !== LevelAwardType.CAN_GET) return false;
      return m.role_m.getRolesNum() >= roles && m.role_m.tallestLevel >= level;
    });
  }
}
