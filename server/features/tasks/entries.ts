import type { Player } from '#server/game/Player';

interface Entries {
  readonly left: number;
  /** On top of those that everybody has. */
  readonly bought?: number;
}

/** Today's entries into copies that count them, by the row of cfg_instance. A feature adds its own, for the daily tasks. */
export const entries = new Map<number, (player: Player) => Entries>();
