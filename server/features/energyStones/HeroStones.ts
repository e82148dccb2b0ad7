import type { Hero } from '#server/features/heroes/Hero';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import type { Pair } from '#src/config/rows/Row';
import { type Stone, stoneRow } from './StoneBag';

/** A socket for a stone. `level` is the stone's strengthening level, from 0. */
interface Hole {
  stone?: Stone;
  level: number;
}

/** This hole is open for every hero from the start. */
export const FIRST_HOLE = 2;

/** The hero's open holes by number, from 1. */
export const holesOf = keptState(
  'energyStones.holes',
  (_: Hero) => new Map<number, Hole>([[FIRST_HOLE, { level: 0 }]]),
);

export const holeOf = (hero: Hero, id: number): Hole => holesOf(hero).get(id) ?? refuse(Code.notOpen);

export const wornStones = (hero: Hero): Stone[] => [...holesOf(hero).values()].flatMap(({ stone }) => stone ?? []);

export const holeMessage = (id: number, { stone, level }: Hole) => ({
  id: stone?.id ?? 0,
  item_id: stone?.kind ?? 0,
  strong_lv: level,
  hole_id: id,
});

const tiers = [4, 3, 2, 1] as const;

/** Returns the hero's active sets, each with the highest tier reached. */
function setsOf({ game }: Player, hero: Hero) {
  const worn = new Set(wornStones(hero).map(({ kind }) => kind));
  if (worn.size === 0) return [];
  return [...game.tables.cfg_energystoneConbination.rows.values()].flatMap((set) => {
    const count = set.energystone_id.filter((kind) => worn.has(kind)).length;
    const tier = tiers.find((one) => (set[`num_${one}`] || Number.POSITIVE_INFINITY) <= count);
    return tier ? { set, tier } : [];
  });
}

export const setMessages = (player: Player, hero: Hero) =>
  setsOf(player, hero).map(({ set, tier }) => ({ combination_id: set.id, combination_lvl: tier }));

export const heroStonesMessage = (player: Player, hero: Hero) => ({
  hero_id: hero.id,
  stone_list: Array.from(holesOf(hero), ([id, hole]) => holeMessage(id, hole)),
  combination_info: setMessages(player, hero),
});

export const strengthenRow = ({ game }: Player, level: number) => game.tables.cfg_energystoneStrengthen.row(level);

export const stoneAttributes = (player: Player, hero: Hero): Pair[] => [
  ...[...holesOf(hero).values()].flatMap(({ stone, level }) =>
    stone
      ? [
          ...stoneRow(player, stone).energystone_attribute,
          ...(player.game.tables.cfg_energystoneStrengthen.rowUpTo(level + 1)?.attribute ?? []),
        ]
      : [],
  ),
  ...setsOf(player, hero).flatMap(({ set, tier }) => set[`attribute_${tier}`] ?? []),
];

/** Returns the cost of a stone's levels, which is refunded when it is taken out. */
export const spentOn = (player: Player, { level }: Hole): Pair[] =>
  sumPairs(Array.from({ length: level }, (_, i) => strengthenRow(player, i + 1)?.cost ?? []).flat());
