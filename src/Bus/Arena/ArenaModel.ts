import { set } from '#engine';
import { offerChallenge } from '#src/Bus/Common/challengeOffer';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { onPush } from '#src/framework/network/onPush';
import { ask, askFor, isFine, tell } from '#src/framework/network/replies';
import { DateUtil } from '#src/framework/time/DateUtil';
import {
  ArenaMsg,
  type Id,
  type Pt_war_command,
  type Sc_10450001,
  type Sc_10450004,
  type Sc_10450005,
  type Sc_10450014,
} from '#src/proto';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import { Arena_PROTO, type ArenaItem, type ArenaPanel, newArenaItem, newStanding } from './arenaTypes';
import { RivalSearch } from './RivalSearch';

/** Mirrors the server's arena state and sends all arena requests. */
export class ArenaModel {
  openDate = 0;
  closeDate = 0;
  /** True if the next match uses several challenges at once. */
  isDoubleChallange = false;
  popupType: ArenaPanel | undefined;
  battleCommand: Pt_war_command | undefined;
  battleFriendCommand: Pt_war_command | undefined;
  /** Tiers in ascending order. */
  arenaTable: readonly Tables['cfg_arenamatching'][] = [];
  arenaItem: ArenaItem = newArenaItem();

  readonly init = (): void => {
    this.arenaTable = [...m.st.table.cfg_arenamatching.rows.values()];
    this.arenaItem = newArenaItem();
  };

  // ── Season and tier ──

  readonly setArenaItem = (open: number, close: number): void => {
    this.openDate = open;
    this.closeDate = close;
  };
  readonly getOpenDate = (): number => this.openDate;
  readonly getCloseDate = (): number => this.closeDate;

  /** Returns the tier row for a score. */
  readonly getCurCfgByScore = (score: number): Tables['cfg_arenamatching'] | undefined =>
    this.arenaTable.find(
      ({ ranking: [lowest, highest] }) => lowest && highest && lowest <= score && score <= highest,
    ) ?? this.arenaTable.find(({ id }) => id === 1);

  // ── The match ──

  readonly getIsDoubleChallange = (): boolean => this.isDoubleChallange;
  readonly setIsDoubleChallange = (isOn: boolean): void => {
    this.isDoubleChallange = isOn;
  };
  readonly clearBatterCommand = (): void => {
    this.battleCommand = undefined;
  };
  readonly clearBatterFriendCommand = (): void => {
    this.battleFriendCommand = undefined;
  };

  // ── Red dots ──

  /** Returns whether the player can still fight today. */
  readonly displayRedDot = (): boolean => {
    const { challenge_total, challenge_num } = this.arenaItem.challengeDatas;
    if (challenge_total) return challenge_num > 0;
    void this.send_ChallengeNum();
    return false;
  };

  readonly refetch = async (onCounts: () => void): Promise<void> => {
    if (!this.arenaItem.challengeDatas.challenge_total) return;
    await this.send_ChallengeNum();
    refreshDots();
    onCounts();
  };

  readonly displayRedDotGetAward = (): boolean => {
    const { rank_award_flag, yesterday_award } = this.arenaItem.challengeDatas.arena_data;
    return !rank_award_flag && yesterday_award > 0;
  };

  // ── Challenges ──

  /** Resolves on any reply, including a refusal. */
  readonly send_ChallengeNum = async (): Promise<true> => {
    const reply = await ask(Arena_PROTO.REQ_MAIN_DATA, { id: 0 });
    if (isFine(reply)) this.takeMainData(reply);
    else refuseBy(reply.res);
    return true;
  };

  private takeMainData(reply: Sc_10450001): void {
    const { challengeDatas } = this.arenaItem;
    const wasUnknown = !challengeDatas.challenge_total;
    m.netMgr.copy(challengeDatas, reply);
    if (reply.arena_data) {
      const { rank, rank_score, rank_num, last_daily_time } = reply.arena_data;
      challengeDatas.arena_data = { ...newStanding(), rank, rank_score, rank_num, last_daily_time };
    }
    if (challengeDatas.arena_data.rank_score > 0) void this.send_Yesterday_Can_Get().then(refreshDots);
    else if (wasUnknown && challengeDatas.challenge_total) refreshDots();
  }

  /** Offers to buy a challenge. With `isOut`, the dialog first says that none are left. */
  readonly popupBuyDialog = (onBought?: () => void, isOut = false): void =>
    offerChallenge({
      copy: ECopy.Arena,
      counts: this.arenaItem.challengeDatas,
      isOut,
      buy: async () => {
        if (await this.send_BuyChallenge()) onBought?.();
      },
    });

  /** Resolves with whether a challenge has been bought. */
  readonly send_BuyChallenge = async (): Promise<boolean> => {
    const { challengeDatas } = this.arenaItem;
    if (!m.netMgr.copy(challengeDatas, await ask(Arena_PROTO.REQ_BUY_CHALLENGE_NUM, { id: 0 }))) return false;
    // The server reports the count from before the purchase.
    challengeDatas.buy_num++;
    challengeDatas.challenge_num++;
    refreshDots();
    return true;
  };

  // ── The fight ──

  readonly search = new RivalSearch(this);
  readonly send_StartMatch = this.search.begin;

  readonly takeEnemy = (enemy: Sc_10450004): void => {
    this.arenaItem.battleDatas.enter_time = enemy.enter_time;
    this.setEnemy(enemy);
  };

  private setEnemy({ role_name, win_num, play_num, role_hero_data }: Sc_10450004 | Sc_10450014): void {
    set(this.arenaItem.enemyDatas, { role_name, win_num, play_num, role_hero_data });
  }

  readonly send_CancelMatch = async (): Promise<void> => {
    this.search.stop();
    if (await askFor(Arena_PROTO.REQ_CANCEL_PP, { id: 1 })) {
      showRefusal(m.st.getLanguage(LanguageId.ARENA_OVER_TIME));
    }
  };

  /** Gives up a search or an opponent that the player no longer sees. */
  readonly dropMatch = (): void => {
    this.search.stop();
    m.arena_m.isBattleing = false;
    tell(Arena_PROTO.REQ_CANCEL_PP, { id: 1 });
  };

  /** On a slow line the overlay asks while the popup's request is still in flight. One reply then serves both. */
  private readonly awaitingReport: ((reply: Sc_10450005 | undefined) => void)[] = [];

  readonly send_Battle_Normal = (id = 1): Promise<Sc_10450005 | undefined> =>
    new Promise((done) => {
      this.awaitingReport.push(done);
      void this.fetchReport(id);
    });

  private async fetchReport(id: number): Promise<void> {
    const reply = await askFor(Arena_PROTO.REQ_FIGHT_COMMAND, { id });
    if (reply) {
      this.battleCommand = reply.war_command ?? undefined;
    } else {
      m.arena_m.isBattleing = false;
      m.uiMgr.hideUI('ArenaBattle');
    }
    for (const done of this.awaitingReport.splice(0)) done(reply);
  }

  /** The fight also ends if the result is refused. Resolves with whether there is one. */
  readonly send_Battle_Reward = async (): Promise<boolean> => {
    const reply = await askFor(Arena_PROTO.REQ_FIGHT_RESULT, { id: 1 });
    m.arena_m.isBattleing = false;
    if (!reply) return false;
    const { rewardDatas, challengeDatas } = this.arenaItem;
    const { is_win, total_score, level_score, config_id, rank_id, add_score, change_rank } = reply;
    const scores = { is_win, total_score, level_score, config_id };
    set(rewardDatas, { ...scores, rank_id, add_score, change_rank });
    challengeDatas.arena_data.rank_num = rank_id;
    return true;
  };

  readonly send_Exit = () => askFor(Arena_PROTO.REQ_EXIT_ARENA, { id: 1 });

  /** Starts an unranked duel with any other player. */
  readonly send_Fight_With_Friend = async (friend_id: Id): Promise<boolean> => {
    const reply = await askFor(ArenaMsg.fightFriend, { friend_id });
    if (!reply) return false;
    this.battleFriendCommand = reply.war_command ?? undefined;
    this.arenaItem.rewardDatas.is_win = reply.is_win;
    this.setEnemy(reply);
    return true;
  };

  /** Listens for the push about a fight that was still running at login. */
  readonly receive_Disconnect = (): void => {
    const stop = onPush(Arena_PROTO.REQ_RECONNECT, ({ enter_time }) => {
      stop();
      if (enter_time) m.YMain.isReconnect = true;
    });
  };

  // ── Rewards and boards, which resolve with whether the server agreed ──

  readonly send_Yesterday_Can_Get = async (): Promise<boolean> => {
    const reply = await askFor(Arena_PROTO.REQ_YESTERDAY_CAN_GET, { id: 1 });
    if (!reply) return false;
    const { arena_data } = this.arenaItem.challengeDatas;
    arena_data.yesterday_award = reply.num;
    const { last_daily_time } = arena_data;
    if (last_daily_time) {
      arena_data.rank_award_flag = DateUtil.serverTime > last_daily_time * DateUtil.MS_PER_SECOND && reply.num <= 0;
    }
    return true;
  };

  readonly send_Get_Yesterday_Award = async (): Promise<boolean> => {
    const reply = await askFor(Arena_PROTO.REQ_GET_YESTERDAY_AWARD, { id: 1 });
    if (reply) this.arenaItem.challengeDatas.arena_data.rank_award_flag = true;
    return Boolean(reply);
  };

  readonly send_Season_Data = async (): Promise<boolean> => {
    const reply = await askFor(Arena_PROTO.REQ_GET_RANK, { id: 1 });
    if (reply) this.arenaItem.seasonData = reply.rank_data;
    return Boolean(reply);
  };

  readonly send_Season_Last_Data = async (): Promise<boolean> => {
    const reply = await askFor(Arena_PROTO.REQ_GET_LAST_RANK, { id: 1 });
    if (!reply) return false;
    this.arenaItem.seasonLastData = reply.rank_data;
    this.arenaItem.seasonLastOwn = reply.own ?? reply.rank_data.find(({ role_id }) => role_id === m.YMain.plyId);
    this.arenaItem.seasonLastData_End_Time = reply.end_time;
    return true;
  };
}

/** Refreshes the red dots on the main screen button and the window's tabs. */
export function refreshDots(): void {
  m.main_m.updateBtnById(MainButton.arena);
  m.common_tab.refreshETabViewBtns();
}
