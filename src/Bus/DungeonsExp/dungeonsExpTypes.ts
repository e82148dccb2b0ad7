import type { ChallengeCounts } from '#src/Bus/Common/challengeOffer';
import { type InspireCounts, noInspires } from '#src/Bus/Common/inspires';

/** The state of the dungeon and the current run. */
export interface DungeonExpItem {
  /** `enter_time` is the last entry, as a server time in seconds. */
  readonly challengeDatas: ChallengeCounts & { enter_time: number };
  /** `id` is the run's layer, 0 before the first one. */
  readonly battleDatas: InspireCounts & { id: number; enter_time: number };
  readonly bufferDatas: InspireCounts;
  readonly rewardDatas: RunReward;
}

export interface RunReward {
  /** The client's own count until the run is reported, then the server's value. */
  total_exp: number;
  kill_monster_num: number;
  /** The current wave, starting at 1. */
  phase_id: number;
  /** Experience of the previous best run. */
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
