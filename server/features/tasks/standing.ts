import { sumBy } from 'es-toolkit';
import { heroesOf } from '#server/features/heroes/Hero';
import { clearedStages } from '#server/features/stageProgress';
import { Deed } from '#server/game/moments';
import type { Player } from '#server/game/Player';

/**
 * Deeds that count whenever they were done, with what the player has of them now. A feature adds its own, so that no task
 * asks for something that can't be done a second time.
 */
export const standing = new Map<number, (player: Player) => number>([
  [Deed.stage, clearedStages],
  [Deed.createHero, (player) => heroesOf(player).length - 1],
  [Deed.levelUp, (player) => sumBy(heroesOf(player), ({ level }) => level - 1)],
]);
