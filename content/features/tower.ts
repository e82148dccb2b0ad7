import type { landOf } from '#content/maps/monsters';
import { against, HIGHEST_LEVEL, heroesAtLevel, levelsWorth } from './balance';
import { gates, inhabitantsOf, layerLevels, never } from './experienceDungeon';

type Kind = ReturnType<typeof landOf>['boss'];

/** The price of one more challenge in diamonds, bought at the tower or as a ticket. */
export const EXTRA_CLIMB = 15;

const LEVELS = 10;
/** Total experience from all levels of a tier, in level-ups per hero. */
export const LEVEL_UPS = 1.2;
/** The next climb starts this many levels below the best one. */
const BACK = 3;

/** HP and attack, in percent of a small monster's. */
const power = { normal: [45, 100], elite: [170, 115], boss: [280, 130] } as const;

/**
 * Difficulty within a tier: anyone passes its lowest levels, while the highest need a team that is about to outgrow it.
 */
const steepness = (index: number): number => 0.55 + 0.08 * index;

/** Returns the monsters of a level. */
function guards(
  tier: number,
  level: number,
): readonly (readonly [Kind, number, readonly [hp: number, attack: number]])[] {
  const { normals, elite, boss } = inhabitantsOf(tier);
  const [first, second] = level % 2 ? normals : [normals[1], normals[0]];
  if (level === LEVELS)
    return [
      [boss, 1, power.boss],
      [first, 2, power.normal],
    ];
  if (level % 4 === 0)
    return [
      [elite, 1, power.elite],
      [first, 2, power.normal],
    ];
  return [[first, level < 4 ? 3 : 2, power.normal], ...(level < 4 ? [] : [[second, 2, power.normal] as const])];
}

/** The levels of the tower, tier by tier. Monsters grow from the level that opens a tier to the one that closes it. */
export const tower = gates.flatMap((open, tier) => {
  const close = gates[tier + 1] ?? never;
  const [first, last] = [layerLevels[tier]!, layerLevels[tier + 1] ?? HIGHEST_LEVEL];
  return Array.from({ length: LEVELS }, (_, index) => {
    const level = index + 1;
    const id = 100 * (tier + 1) + level;
    const here = guards(tier, level);
    const gain = (levelsWorth(first, LEVEL_UPS) * level) / ((LEVELS * (LEVELS + 1)) / 2);
    const count = here.reduce((sum, [, many]) => sum + many, 0);
    const lv = Math.round(first + ((last - first) * index) / LEVELS);
    return {
      id,
      tier: tier + 1,
      level,
      open,
      close,
      isLast: level === LEVELS,
      start: Math.max(1, level - BACK),
      monsters: here.map(([kind, many, [hp, attack]], i) => ({
        id: 5_700_000 + 10 * id + i,
        kind,
        count: many,
        power: against(heroesAtLevel(first), [hp * steepness(index), attack * steepness(index)]),
        lv,
        range_hate: 10,
        monsterexp: Math.ceil(gain / count),
      })),
    };
  });
});
