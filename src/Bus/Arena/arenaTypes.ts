import type { Pt_arena_data, Pt_fighter_data, Pt_race_data, Pt_rank_item } from '#src/proto';

/** The arena's messages. */
export const Arena_PROTO = {
  REQ_MAIN_DATA: 10450001,
  REQ_START_PP: 10450002,
  REQ_CANCEL_PP: 10450003,
  REQ_INTO_FIGHT: 10450004,
  REQ_FIGHT_COMMAND: 10450005,
  REQ_FIGHT_RESULT: 10450006,
  REQ_GET_YESTERDAY_AWARD: 10450007,
  REQ_GET_RANK: 10450008,
  REQ_GET_LAST_RANK: 10450009,
  REQ_RECONNECT: 10450010,
  REQ_BUY_CHALLENGE_NUM: 10450011,
  REQ_EXIT_ARENA: 10450012,
  REQ_YESTERDAY_CAN_GET: 10450013,
} as const;
export const FIGHT_FRIEND = 10450014;
export const RESUME_FIGHT = 10450015;

/** The window of the arena's pages. */
export const Arena_Const = { TAB_ARENA_NAME: 'arena' } as const;
export const ARENA_MAIN_BUTTON = 314;

/** What the popup shows. */
export enum ArenaPanel {
  victory = 1,
  vip = 2,
  vs = 3,
  matching = 4,
  victoryFriend = 5,
}

/** How a fight has ended. Any other value is a loss. */
export enum ArenaResult {
  won = 1,
  draw = 2,
}

/** The player's standing. */
export interface ArenaStanding extends Pt_arena_data {
  /** Honour that waits for yesterday's tier. */
  yesterday_award: number;
  /** It was taken, or there was none. */
  rank_award_flag: boolean;
}

export interface ChallengeDatas {
  /** Left today. */
  challenge_num: number;
  challenge_total: number;
  buy_num: number;
  buy_total: number;
  race_data: Pt_race_data;
  arena_data: ArenaStanding;
}

export interface EnemyDatas {
  role_name: string;
  win_num: number;
  play_num: number;
  /** The first stands for the player. */
  role_hero_data: readonly Pt_fighter_data[];
}

export interface RewardDatas {
  is_win: number;
  total_score: number;
  /** Highest score of the tier. */
  level_score: number;
  /** Tier. */
  config_id: number;
  rank_id: number;
  add_score: number;
  /** Places gained, below 0 lost. */
  change_rank: number;
}

/** All that the server has told of the arena. */
export interface ArenaItem {
  readonly challengeDatas: ChallengeDatas;
  readonly enemyDatas: EnemyDatas;
  readonly rewardDatas: RewardDatas;
  readonly battleDatas: { enter_time: number };
  seasonData: readonly Pt_rank_item[];
  seasonLastData: readonly Pt_rank_item[];
  seasonLastData_End_Time: number;
}

export const newStanding = (): ArenaStanding => ({
  rank: 1,
  rank_score: 0,
  rank_num: 0,
  last_daily_time: 0,
  yesterday_award: 0,
  rank_award_flag: false,
});

export const newArenaItem = (): ArenaItem => ({
  challengeDatas: {
    challenge_num: 0,
    challenge_total: 0,
    buy_num: 0,
    buy_total: 0,
    race_data: { race_date_begin: 0, race_date_end: 0, race_time: 0, race_vic_time: 0 },
    arena_data: newStanding(),
  },
  enemyDatas: { role_name: '', win_num: 0, play_num: 0, role_hero_data: [] },
  rewardDatas: {
    is_win: 0,
    total_score: 0,
    level_score: 0,
    config_id: 0,
    rank_id: 0,
    add_score: 0,
    change_rank: 0,
  },
  battleDatas: { enter_time: 0 },
  seasonData: [],
  seasonLastData: [],
  seasonLastData_End_Time: 0,
});
