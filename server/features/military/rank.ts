import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';

export interface Career {
  /** The player's military rank; all heroes have it. */
  rank: number;
  /** Index of the current task among the rank's tasks. */
  place: number;
  /** Whether the task has started, which needs strong enough heroes. */
  isJoined: boolean;
  isPaid: boolean;
}

export const newTask = { place: 0, isJoined: false, isPaid: false };
export const careerOf = keptState('military.career', (_: Player): Career => ({ rank: 1, ...newTask }));

export const militaryRank = (player: Player): number => careerOf(player).rank;
