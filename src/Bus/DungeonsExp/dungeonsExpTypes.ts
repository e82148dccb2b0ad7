import type { ChallengeCounts } from '#src/Bus/Common/challengeOffer';
import { type InspireCounts, noInspires } from '#src/Bus/Common/inspires';

/** What the player knows of the dungeon and of the run. */
export interface DungeonExpItem {
  /** `enter_time` is that of the last entry, in seconds of the server. */
  readonly challengeDatas: ChallengeCounts & { enter_time: number };
  /** `id` is the run's layer, 0 before the first one. */
  readonly battleDatas: InspireCounts & { id: number; enter_time: number };
  readonly bufferDatas: InspireCounts;
  readonly rewardDatas: RunReward;
}

export interface RunReward {
  /** Until the report what the client has counted, then what the server gives. */
  total_exp: number;
  kill_monster_num: number;
  /** The wave, from 1. */
  phase_id: number;
  /** The best run before. */
  old_max_exp: number;
  is_over: boolean;
  isNewRecord: boolean;
}

export const newReward = (): RunReward => ({
  total_exp: 0,
  kill_monster_num: 0,
  phase_id: 1,
  old_max_exp: 0,
  is_over: false,
  isNewRecord: false,
});

export const newDungeonExpItem = (): DungeonExpItem => ({
  challengeDatas: { challenge_num: 0, challenge_total: 0, buy_num: 0, buy_total: 0, enter_time: 0 },
  battleDatas: { id: 0, enter_time: 0, ...noInspires() },
  bufferDatas: noInspires(),
  rewardDatas: newReward(),
});

/** Panels of the result popup. */
export enum ExpPopupType {
  victory = 1,
  vip = 2,
}
