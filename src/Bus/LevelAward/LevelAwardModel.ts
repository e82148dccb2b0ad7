/*
 * Keeps the reward tiers as the server last reported them and answers what the page and the red
 * dots ask about them. A list reply replaces the stalls and the end time, a push only the stalls,
 * and a claim changes its own stall in place. Refused requests show a tip and leave the state as
 * it was.
 */
import { refreshWelfareDots } from '#src/Bus/SignIn/welfare';
import { LevelAwardType } from '#src/config/levelAwards';
import { onPush } from '#src/framework/network/onPush';
import { ask, isFine } from '#src/framework/network/replies';
import { LevelAwardMsg, type Sc_10530001, type stateData } from '#src/proto';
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

  async send_Get_LevelAwardd(): Promise<boolean> {
    const reply = await ask(LevelAwardMsg.list, { id: 1 });
    if (!isFine(reply)) {
      refuseBy(reply.res);
      return false;
    }
    this.closeDate = reply.time;
    this.stalls = reply.state_info;
    refreshWelfareDots();
    return true;
  }

  async send_Get_LevelAward_Award(stall_id: number): Promise<boolean> {
    const reply = await ask(LevelAwardMsg.claim, { stall_id });
    if (!isFine(reply)) {
      refuseBy(reply.res);
      return false;
    }
    for (const stall of this.stalls) {
      if (stall.stall_id !== reply.stall_id) continue;
      stall.reward_state = reply.reward_state;
      // Counts the stock down without a new list. An unlimited stock stays negative: -1 becomes
      // -2.
      stall.role_num--;
    }
    refreshWelfareDots();
    return true;
  }

  listenLevelAwardChange(callback: (push: Sc_10530001) => void): void {
    onPush(LevelAwardMsg.list, callback);
  }

  /** Applies a push, which carries the stalls but not the end time. */
  updateStalls(stalls: stateData[]): void {
    // Doesn't refresh the dots, which is up to the caller.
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
      // A stall without a row in the table gets no quota and [0, 0], so it never lights the dot.
      const { quota, level: [roles, level] = [0, 0] } = m.st.table.cfg_levelAward.row(stall_id) ?? {};
      if (!quota || !roles || !level || reward_state !== LevelAwardType.CAN_GET) return false;
      // With level [2, 60], the dot needs at least 2 roles and a tallest level of 60 or more.
      return m.role_m.getRolesNum() >= roles && m.role_m.tallestLevel >= level;
    });
  }
}
