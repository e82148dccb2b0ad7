import type { Player } from '#server/game/Player';

/**
 * Deeds that a player who has upgraded everything can't do any more, with the check for it. Daily tasks then count them
 * as done.
 */
export const outgrown = new Map<number, (player: Player) => boolean>();
