import { ArenaMsg, type Pt_arena_data, type Pt_fighter_data, type Pt_race_data, type Pt_rank_item } from '#src/proto';

/** The arena's messages. */
export const Arena_PROTO = {
  REQ_MAIN_DATA: ArenaMsg.REQ_MAIN_DATA,
  REQ_START_PP: ArenaMsg.REQ_START_PP,
  REQ_CANCEL_PP: ArenaMsg.REQ_CANCEL_PP,
  REQ_INTO_FIGHT: ArenaMsg.REQ_INTO_FIGHT,
  REQ_FIGHT_COMMAND: ArenaMsg.REQ_FIGHT_COMMAND,
  REQ_FIGHT_RESULT: ArenaMsg.REQ_FIGHT_RESULT,
  REQ_GET_YESTERDAY_AWARD: ArenaMsg.REQ_GET_YESTERDAY_AWARD,
  REQ_GET_RANK: ArenaMsg.REQ_GET_RANK,
  REQ_GET_LAST_RANK: ArenaMsg.REQ_GET_LAST_RANK,
  REQ_RECONNECT: ArenaMsg.REQ_RECONNECT,
  REQ_BUY_CHALLENGE_NUM: ArenaMsg.REQ_BUY_CHALLENGE_NUM,
  REQ_EXIT_ARENA: ArenaMsg.REQ_EXIT_ARENA,
  REQ_YESTERDAY_CAN_GET: ArenaMsg.REQ_YESTERDAY_CAN_GET,
} as const;

/** Name of the arena's tabbed window. */
export const Arena_Const = { TAB_ARENA_NAME: 'arena' } as const;

/** The panels of the arena popup. */
export enum ArenaPanel {
  victory = 1,
  vip = 2,
  vs = 3,
  matching = 4,
  victoryFriend = 5,
}

/** Outcome of a fight. Any other value is a loss. */
export enum ArenaResult {
  won = 1,
  draw = 2,
}

/** The player's standing. */
export interface ArenaStanding extends Pt_arena_data {
  /** Unclaimed honour for yesterday's tier. */
  yesterday_award: number;
  /** True if the reward was claimed or there was none. */
  rank_award_flag: boolean;
}

export interface ChallengeDatas {
  /** Challenges left today. */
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
  /** The first hero represents the player. */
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
  /** Ranks gained; negative if ranks were lost. */
  change_rank: number;
}

/** All arena data received from the server. */
export interface ArenaItem {
  readonly challengeDatas: ChallengeDatas;
  readonly enemyDatas: EnemyDatas;
  readonly rewardDatas: RewardDatas;
  readonly battleDatas: { enter_time: number };
  seasonData: readonly Pt_rank_item[];
  seasonLastData: readonly Pt_rank_item[];
  /** The player's own row, also if the board ends before it. */
  seasonLastOwn: Pt_rank_item | undefined;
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
  seasonLastOwn: undefined,
  seasonLastData_End_Time: 0,
});

/** Opacity of a dead hero's portrait in the team panel. */
export const FALLEN_ALPHA = 0.3;
