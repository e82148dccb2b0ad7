/*
 * Sends the exploration's messages and writes some of the replies into m.skarnvel_m, where the
 * screens read them. The stage, a replaced card, the home record and the automatic patrol flag are
 * stored here. The other requests only hand their reply back, so refreshing a record after them is
 * up to the caller.
 */
import { set } from '#engine';
import { askFor } from '#src/framework/network/replies';
import { countingDown } from '#src/framework/time/countingDown';
import { ExploreMsg, type Id } from '#src/proto';
import { STAGE_VIEW } from './skarnvelTypes';

/**
 * The exploration's requests. Each resolves to its reply, or to undefined after showing a refusal. The records that
 * they change are kept in the manager.
 */
export const SkarnvelExploreModel = {
  // ── The run ──

  /** Fetches the stage. If it has advanced and the stage screen is shown, the camera moves forward. */
  async reqSkarnsChallenge(): Promise<boolean> {
    const { skarnvel_m: mode, uiMgr } = m;
    // Looked up anew at each use, because the screen may have been closed during a wait.
    const screen = () => uiMgr.shownUI(STAGE_VIEW);
    // A stored stage id without a table row means the run is complete, so nothing is requested and
    // the end popup is shown.
    if (mode.stage && mode.isCopyEnd(mode.stage.cur_id) && screen()) {
      await mode.onMove();
      screen()?.copyEndPop(true);
      return true;
    }
    const stage = await askFor(ExploreMsg.stage, {});
    if (!stage) return false;
    // Without an earlier stage the gain is 0; going from 5000 to 5200 gives 200.
    const gain = stage.fighting - (mode.stage?.fighting ?? stage.fighting);
    if (gain > 0 && screen()) void m.common_tips.showPowerAdd(gain);
    // Must be computed before pre_id is overwritten. Going from 3 to 4 moves the camera; 0, before
    // the first reply, does not.
    const hasAdvanced = Boolean(mode.pre_id) && mode.pre_id < stage.cur_id;
    set(mode, { stage, pre_id: stage.cur_id });
    if (hasAdvanced && screen()) {
      screen()?.hideCardList();
      await mode.onMove();
    }
    return true;
  },

  async reqRefreshChoice(choice_id: number) {
    const reply = await askFor(ExploreMsg.replaceCard, { choice_id });
    // Found by its old id and changed in place, so whoever holds the card object sees the
    // replacement.
    const card = m.skarnvel_m.stage?.choice_info.find((one) => one.choice_id === choice_id);
    if (reply && card) {
      set(card, {
        choice_id: reply.option_id,
        pvp_combat_power: reply.combat_power,
        pvp_role_list: reply.pvp_role_list,
      });
    }
    return reply;
  },

  reqChoiceRun: (choice_id: number) => askFor(ExploreMsg.takeCard, { choice_id }),
  reqChoiceWish: (choice_id: number, select_buff: number) => askFor(ExploreMsg.wish, { choice_id, select_buff }),
  reqGetAward: (cur_id: number, type_id: number) =>
    askFor(ExploreMsg.claimReward, { role_id: m.YMain.plyId, cur_id, type_id }),
  reqDefeatedChoice: async (choice_id: number) => (await askFor(ExploreMsg.waysOn, { choice_id }))?.choice_ids,
  reqDefeatedAction: (choice_id: number) => askFor(ExploreMsg.chooseWayOn, { choice_id }),
  reqFirendHelp: (cur_id: number, choice_id: number, friend_role_id: Id) =>
    askFor(ExploreMsg.fightWithFriend, { cur_id, choice_id, friend_role_id }),
  reqBuffData: () => askFor(ExploreMsg.buffs, {}),

  // ── The home page and the patrol ──

  async reqSkarnvelView() {
    const home = await askFor(ExploreMsg.home, {});
    // A refusal keeps the previous record.
    if (home) m.skarnvel_m.home = countingDown(home, 'remain_time');
    return home;
  },

  reqSkarnsHand: () => askFor(ExploreMsg.startPatrol, {}),
  reqHandEvent: (event_id: number) => askFor(ExploreMsg.fightEvent, { event_id }),
  reqHandBattleAward: () => askFor(ExploreMsg.settleEvent, {}),
  reqHandAward: () => askFor(ExploreMsg.takeGoods, {}),
  reqQuickGet: () => askFor(ExploreMsg.finishPatrol, {}),

  async reqAutoHand(flag: 0 | 1) {
    const reply = await askFor(ExploreMsg.setAutoPatrol, { id: flag });
    // Read after the reply, so that a record refetched meanwhile gets the flag.
    const { home } = m.skarnvel_m;
    if (reply && home) home.is_auto_hang_up = flag;
    return reply;
  },
};
