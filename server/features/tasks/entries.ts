import type { Player } from '#server/game/Player';

interface Entries {
  readonly left: number;
  /** Entries bought on top of the free ones. */
  readonly bought?: number;
}

/**
 * Today's entries into each copy that counts them, by row of cfg_instance. Features register theirs for the daily
 * tasks.
 */
export const entries = new Map<number, (player: Player) => Entries>();
