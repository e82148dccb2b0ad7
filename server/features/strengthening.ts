/** Strengthening of equipment slots. A slot keeps its level whatever the hero wears there. */

import { uniq } from 'es-toolkit';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { EquipMsg } from '#src/proto';
import { addNextCosts, takeItems } from './bag';
import { setPlaceLevels } from './equipment/panel';
import { wornBy } from './equipment/worn';
import { addAttributes, heroChanged } from './heroes/attributes';
import { type Hero, heroesOf, heroOf } from './heroes/Hero';
import { outgrown } from './tasks/outgrown';

type Level = Tables['cfg_itemequipstrengthen'];

/** Rows of cfg_itemequipstrengthen by hero, then by slot. Slots that were never strengthened have no entry. */
const levelsOf = keptState('strengthening.levels', (_: Player) => new Map<number, Map<number, number>>());

/**
 * Stores a new map for a hero who has none, so callers can write to the result and the change is
 * kept.
 */
function placesOf(player: Player, { id }: Hero): Map<number, number> {
  const levels = levelsOf(player);
  const places = levels.get(id) ?? new Map<number, number>();
  levels.set(id, places);
  return places;
}

const rowsOf = ({ game }: Player) => game.tables.cfg_itemequipstrengthen;

/** Returns a slot's level, or the highest one left if the table has lost some. */
function levelUpTo(player: Player, place: number, id: number): Level | undefined {
  // Slots share the table, so the nearest row left may be for other slots. The level then counts
  // as missing.
  const row = rowsOf(player).rowUpTo(id);
  return row?.parts.includes(place) ? row : undefined;
}

/**
 * A slot that was never strengthened stands at the first row made for it. This is where its first
 * cost and level limit come from, though the row isn't stored.
 */
function levelOf(player: Player, hero: Hero, place: number): Level | undefined {
  const reached = placesOf(player, hero).get(place);
  const rows = rowsOf(player);
  if (reached) return levelUpTo(player, place, reached);
  return [...rows.rows.values()].find(({ parts }) => parts.includes(place));
}

setPlaceLevels((player, hero, place) => placesOf(player, hero).get(place) ?? 0);

// Only stored slots count, so the starting row that `levelOf` assumes gives no attributes. A slot
// counts even while nothing is worn there.
addAttributes((hero, player): Pair[] =>
  [...placesOf(player, hero)].flatMap(([place, id]) => {
    const { attribute = [], addition = [] } = levelUpTo(player, place, id) ?? {};
    return [...attribute, ...addition];
  }),
);

handle(EquipMsg.wornPieces, (player, { hid }) => {
  const hero = heroOf(player, hid);
  return {
    equip_list: Array.from(wornBy(player, hero), ([pos, { kind }]) => ({ pos, item_id: kind })),
    pos_strong: Array.from(placesOf(player, hero), ([pos, strong_id]) => ({ pos, strong_id })),
  };
});

// Looks just at slots in use, since the handler refuses empty ones, and at the first cost of a
// row, the only one it takes.
addNextCosts((player) =>
  heroesOf(player).flatMap((hero) =>
    Array.from(wornBy(player, hero).keys(), (place) => levelOf(player, hero, place)?.item?.slice(0, 1)),
  ),
);

outgrown.set(Deed.strengthen, (player) => {
  const places = uniq([...rowsOf(player).rows.values()].flatMap(({ parts }) => parts));
  const isHighest = (hero: Hero, place: number): boolean => !levelOf(player, hero, place)?.item;
  // Without the check on `places`, an empty table would make `every` true and the deed count as
  // outgrown.
  return places.length > 0 && heroesOf(player).every((hero) => places.every((place) => isHighest(hero, place)));
});

handle(EquipMsg.strengthen, (player, { hid, pos }) => {
  const hero = heroOf(player, hid);
  if (!wornBy(player, hero).has(pos)) refuse(Code.noSuchItem);
  const row = levelOf(player, hero, pos) ?? refuse(Code.badRequest);
  const [cost] = row.item ?? [];
  // Levels follow each other by id, so a slot at row 7 moves to row 8.
  const next = rowsOf(player).row(row.id + 1);
  // A row without a cost ends the ladder even if another row follows it.
  if (!cost || !next) return refuse(Code.highestLevel);
  if (hero.level < (row.level_limit ?? 0)) refuse(Code.levelTooLow, row.level_limit ?? 0);
  // Paid after all checks and before the level is stored, so that a throw here changes nothing.
  takeItems(player, [cost]);
  placesOf(player, hero).set(pos, next.id);
  heroChanged(player, hero);
  did(player, Deed.strengthen);
  return { hid, pos, strong_id: next.id };
});
