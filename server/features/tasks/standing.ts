import { sumBy } from 'es-toolkit';
import { heroesOf, highestLevel } from '#server/features/heroes/Hero';
import { clearedStages } from '#server/features/stageProgress';
import { Deed } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { aimOf } from './awards';
import { timesDone } from './feats';

/** Deeds that are measured by what the player has now, not by how often they were done. A feature adds its own. */
export const standing = new Map<number, (player: Player) => number>([
  [Deed.stage, clearedStages],
  [Deed.createHero, (player) => heroesOf(player).length - 1],
  [Deed.levelUp, (player) => sumBy(heroesOf(player), ({ level }) => level - 1)],
  [Deed.heroLevel, highestLevel],
]);

/** Returns how much of a task's goal the player has reached, before or after the task began. */
export function reached(player: Player, row: Tables['cfg_mission']): number {
  const kind = row.target1_type ?? 0;
  return Math.min(standing.get(kind)?.(player) ?? timesDone(player, kind), aimOf(row));
}
