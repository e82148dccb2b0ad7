import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';

export interface Career {
  /** The player's military rank; all heroes have it. */
  rank: number;
  /** Place of the current task among those of the rank. */
  place: number;
  /** The heroes were strong enough for the task, so it has begun. */
  isJoined: boolean;
  isPaid: boolean;
}

export const newTask = { place: 0, isJoined: false, isPaid: false };
export const careerOf = keptState('military.career', (_: Player): Career => ({ rank: 1, ...newTask }));

/** For whoever shows it or depends on it. */
export const militaryRank = (player: Player): number => careerOf(player).rank;
