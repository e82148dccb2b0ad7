import type { Player } from '#server/game/Player';

/**
 * Deeds that count whenever they were done, with what the player has of them now. A feature adds its own, so that no task
 * asks for something that can't be done a second time.
 */
export const standing = new Map<number, (player: Player) => number>();
