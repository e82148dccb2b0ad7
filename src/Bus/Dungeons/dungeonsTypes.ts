import type { ChallengeCounts } from '#src/Bus/Common/challengeOffer';
import { type InspireCounts, noInspires } from '#src/Bus/Common/inspires';

/** The climb in progress. */
export interface Climb extends InspireCounts {
  /** The level to fight. */
  instance_id: number;
  /** Levels skipped at its start. */
  jump: number;
  /** Remaining uses of the victory ray, and whether one applies to this level. */
  sur_winray: number;
  use_winray: boolean;
  total_exp: number;
  /** The best level ever reached. */
  top_instance_id: number;
  /** Number of challenges that the climb uses; 0 if the server does not send it. */
  times: number;
}

/** Result of the last level. */
export interface LevelEnd {
  is_over: boolean;
  next_instance_id: number;
  instance_type: number;
  total_exp: number;
}

export interface ClimbRecords {
  readonly challenge: ChallengeCounts;
  readonly battle: Climb;
  readonly reward: LevelEnd;
  readonly buffer: InspireCounts;
}

export const newClimbRecords = (): ClimbRecords => ({
  challenge: { challenge_num: 0, challenge_total: 0, buy_num: 0, buy_total: 0 },
  battle: {
    instance_id: 0,
    jump: 0,
    sur_winray: 0,
    use_winray: false,
    total_exp: 0,
    top_instance_id: 0,
    times: 0,
    ...noInspires(),
  },
  reward: { is_over: false, next_instance_id: 0, instance_type: 0, total_exp: 0 },
  buffer: noInspires(),
});

/** Panels of the popup. */
export enum ClimbPopupType {
  victory = 1,
  jump = 2,
  victoryRay = 3,
}
