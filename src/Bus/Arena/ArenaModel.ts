import { set } from '#engine';
import { offerChallenge } from '#src/Bus/Common/challengeOffer';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';
import type { ArenamatchingRow } from '#src/config/rows/arenamatching';
import { isFine } from '#src/framework/network/replies';
import { DateUtil } from '#src/framework/time/DateUtil';
import {
  ArenaMsg,
  type Id,
  type Pt_war_command,
  type Replies,
  type Sc_10450001,
  type Sc_10450004,
  type Sc_10450011,
  type Sc_10450014,
} from '#src/proto';
import { NOT_LOADED, refuseBy, showRefusal } from '#src/ui/tips/refusals';
import {
  ARENA_MAIN_BUTTON,
  Arena_PROTO,
  type ArenaItem,
  type ArenaPanel,
  newArenaItem,
  newStanding,
} from './arenaTypes';

type OnReply<Id extends keyof Replies> = ((reply: Replies[Id]) => void) | undefined;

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
  arenaTable: readonly ArenamatchingRow[] = [];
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
  readonly getCurCfgByScore = (score: number): ArenamatchingRow | undefined =>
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

  readonly refetch = (onCounts: () => void): void => {
    if (!this.arenaItem.challengeDatas.challenge_total) return;
    void this.send_ChallengeNum(() => {
      refreshDots();
      onCounts();
    });
  };

  readonly displayRedDotGetAward = (): boolean => {
    const { rank_award_flag, yesterday_award } = this.arenaItem.challengeDatas.arena_data;
    return !rank_award_flag && yesterday_award > 0;
  };

  // ── Challenges ──

  readonly send_ChallengeNum = (callback?: (hasReply: true) => void): Promise<true> => {
    m.netMgr.request(Arena_PROTO.REQ_MAIN_DATA, { id: 0 }, ({ data }) => {
      if (isFine(data)) this.takeMainData(data, callback);
      else {
        callback?.(true);
        refuseBy(data.res);
      }
    });
    return Promise.resolve(true);
  };

  private takeMainData(reply: Sc_10450001, callback?: (hasReply: true) => void): void {
    const { challengeDatas } = this.arenaItem;
    const wasUnknown = !challengeDatas.challenge_total;
    m.netMgr.copy(challengeDatas, reply);
    callback?.(true);
    if (reply.arena_data) {
      const { rank, rank_score, rank_num, last_daily_time } = reply.arena_data;
      challengeDatas.arena_data = { ...newStanding(), rank, rank_score, rank_num, last_daily_time };
    }
    if (challengeDatas.arena_data.rank_score > 0) this.send_Yesterday_Can_Get(refreshDots);
    else if (wasUnknown && challengeDatas.challenge_total) refreshDots();
  }

  /** Offers to buy a challenge. With `isOut`, the dialog first says that none are left. */
  readonly popupBuyDialog = (onBought?: () => void, isOut = false): void =>
    offerChallenge({
      copy: ECopy.Arena,
      counts: this.arenaItem.challengeDatas,
      isOut,
      buy: () => this.send_BuyChallenge(onBought),
    });

  /** Resolves on any reply, including a refusal. */
  readonly send_BuyChallenge = (callback?: (reply: Sc_10450011) => void): Promise<true> =>
    new Promise((done) => {
      m.netMgr.request(Arena_PROTO.REQ_BUY_CHALLENGE_NUM, { id: 0 }, ({ data }) => {
        const { challengeDatas } = this.arenaItem;
        if (m.netMgr.copy(challengeDatas, data)) {
          // The server reports the count from before the purchase.
          challengeDatas.buy_num++;
          challengeDatas.challenge_num++;
          callback?.(data);
          refreshDots();
        }
        done(true);
      });
    });

  // ── The fight ──

  /** `onNotLoaded` is called if the fight's files could not be loaded, so that there is no search. */
  readonly send_StartMatch = (onEnemy: (push: Sc_10450004) => void, onNotLoaded?: () => void): void => {
    m.netMgr.request(Arena_PROTO.REQ_START_PP, { multi_flag: this.isDoubleChallange }, ({ data }) => {
      if (!isFine(data)) {
        m.arena_m.isBattleing = false;
        if (data.res.result === NOT_LOADED) {
          refuseBy(data.res);
          onNotLoaded?.();
        } else {
          showRefusal(m.st.getLanguage(LanguageId.ARENA_OVER_TIME));
        }
        return;
      }
      // An earlier search may have left its listener registered.
      m.netMgr.offAll(Arena_PROTO.REQ_INTO_FIGHT);
      m.netMgr.on(Arena_PROTO.REQ_INTO_FIGHT, ({ data: enemy }) => {
        m.netMgr.offAll(Arena_PROTO.REQ_INTO_FIGHT);
        m.arena_m.isBattleing = true;
        this.takeEnemy(enemy);
        onEnemy(enemy);
      });
    });
  };

  readonly takeEnemy = (enemy: Sc_10450004): void => {
    this.arenaItem.battleDatas.enter_time = enemy.enter_time;
    this.setEnemy(enemy);
  };

  private setEnemy({ role_name, win_num, play_num, role_hero_data }: Sc_10450004 | Sc_10450014): void {
    set(this.arenaItem.enemyDatas, { role_name, win_num, play_num, role_hero_data });
  }

  readonly send_CancelMatch = (callback?: OnReply<ArenaMsg.REQ_CANCEL_PP>): void => {
    // Ignore an opponent push that is already in flight.
    m.netMgr.offAll(Arena_PROTO.REQ_INTO_FIGHT);
    m.netMgr.request2(Arena_PROTO.REQ_CANCEL_PP, { id: 1 }, (reply) => {
      showRefusal(m.st.getLanguage(LanguageId.ARENA_OVER_TIME));
      callback?.(reply);
    });
  };

  /** On a slow line the overlay asks while the popup's request is still in flight. One reply then serves both. */
  private readonly awaitingReport: NonNullable<OnReply<ArenaMsg.REQ_FIGHT_COMMAND>>[] = [];

  readonly send_Battle_Normal = (id = 1, callback?: OnReply<ArenaMsg.REQ_FIGHT_COMMAND>): void => {
    if (callback) this.awaitingReport.push(callback);
    m.netMgr.request2(
      Arena_PROTO.REQ_FIGHT_COMMAND,
      { id },
      (reply) => {
        this.battleCommand = reply.war_command ?? undefined;
        for (const waiting of this.awaitingReport.splice(0)) waiting(reply);
      },
      () => {
        this.awaitingReport.length = 0;
        m.arena_m.isBattleing = false;
        m.uiMgr.hideUI('ArenaBattle');
      },
    );
  };

  /** The fight also ends if the result is refused; `onRefused` then takes the player back. */
  readonly send_Battle_Reward = (callback?: OnReply<ArenaMsg.REQ_FIGHT_RESULT>, onRefused?: () => void): void =>
    m.netMgr.request2(
      Arena_PROTO.REQ_FIGHT_RESULT,
      { id: 1 },
      (reply) => {
        const { rewardDatas, challengeDatas } = this.arenaItem;
        const { is_win, total_score, level_score, config_id, rank_id, add_score, change_rank } = reply;
        const scores = { is_win, total_score, level_score, config_id };
        set(rewardDatas, { ...scores, rank_id, add_score, change_rank });
        challengeDatas.arena_data.rank_num = rank_id;
        m.arena_m.isBattleing = false;
        callback?.(reply);
      },
      () => {
        m.arena_m.isBattleing = false;
        onRefused?.();
      },
    );

  readonly send_Exit = (callback?: OnReply<ArenaMsg.REQ_EXIT_ARENA>): void => {
    m.netMgr.request2(Arena_PROTO.REQ_EXIT_ARENA, { id: 1 }, callback);
  };

  /** Starts an unranked duel with any other player. */
  readonly send_Fight_With_Friend = (friend_id: Id, callback?: OnReply<ArenaMsg.fightFriend>): void =>
    m.netMgr.request2(ArenaMsg.fightFriend, { friend_id }, (reply) => {
      this.battleFriendCommand = reply.war_command ?? undefined;
      this.arenaItem.rewardDatas.is_win = reply.is_win;
      this.setEnemy(reply);
      callback?.(reply);
    });

  /** Listens for the push about a fight that was still running at login. */
  readonly receive_Disconnect = (): void => {
    m.netMgr.on(Arena_PROTO.REQ_RECONNECT, ({ data: { enter_time } }) => {
      m.netMgr.offAll(Arena_PROTO.REQ_RECONNECT);
      if (enter_time) m.YMain.isReconnect = true;
    });
  };

  // ── Rewards and boards ──

  readonly send_Yesterday_Can_Get = (callback?: OnReply<ArenaMsg.REQ_YESTERDAY_CAN_GET>): void =>
    m.netMgr.request2(Arena_PROTO.REQ_YESTERDAY_CAN_GET, { id: 1 }, (reply) => {
      const { arena_data } = this.arenaItem.challengeDatas;
      arena_data.yesterday_award = reply.num;
      const { last_daily_time } = arena_data;
      if (last_daily_time) {
        arena_data.rank_award_flag = DateUtil.serverTime > last_daily_time * DateUtil.MS_PER_SECOND && reply.num <= 0;
      }
      callback?.(reply);
    });

  readonly send_Get_Yesterday_Award = (callback?: OnReply<ArenaMsg.REQ_GET_YESTERDAY_AWARD>): void =>
    m.netMgr.request2(Arena_PROTO.REQ_GET_YESTERDAY_AWARD, { id: 1 }, (reply) => {
      this.arenaItem.challengeDatas.arena_data.rank_award_flag = true;
      callback?.(reply);
    });

  readonly send_Season_Data = (callback?: OnReply<ArenaMsg.REQ_GET_RANK>): void =>
    m.netMgr.request2(Arena_PROTO.REQ_GET_RANK, { id: 1 }, (reply) => {
      this.arenaItem.seasonData = reply.rank_data;
      callback?.(reply);
    });

  readonly send_Season_Last_Data = (callback?: OnReply<ArenaMsg.REQ_GET_LAST_RANK>): void =>
    m.netMgr.request2(Arena_PROTO.REQ_GET_LAST_RANK, { id: 1 }, (reply) => {
      this.arenaItem.seasonLastData = reply.rank_data;
      this.arenaItem.seasonLastData_End_Time = reply.end_time;
      callback?.(reply);
    });
}

/** Refreshes the red dots on the main screen button and the window's tabs. */
export function refreshDots(): void {
  m.main_m.updateBtnById(ARENA_MAIN_BUTTON);
  m.common_tab.refreshETabViewBtns();
}
