/**
 * Tactics are formations with levels. The active one makes all heroes stronger and gives each the skill of its
 * position.
 */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, heroJoined } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { TacticsMsg } from '#src/proto';
import { addSteps, takeItems } from './bag';
import { addAttributes, addSkills, everybodyChanged } from './heroes/attributes';
import { heroesOf } from './heroes/Hero';

type Row = Tables['cfg_tactics'];

interface Tactic {
  /** The row of its current level. */
  row: Row;
  /** Position → hero. */
  places: Map<number, number>;
}

const POSITIONS = [1, 2, 3, 4, 5];

/** The unlocked tactics by type, and the active one. */
const tacticsOf = keptState('tactics.tactics', (_: Player) => ({ known: new Map<number, Tactic>(), inUse: 0 }));

/**
 * An id that is in no row is refused here, so callers can use the result without checking it.
 */
const rowOf = ({ game }: Player, id: number): Row => game.st.getTacticsItem(id) ?? refuse(Code.badRequest);

/** Returns an unlocked tactic by the row id of its current level. */
function tacticOf(player: Player, id: number): Tactic {
  // The id only leads to the type. The tactic must also stand at exactly this level, so the id of
  // a level already left behind is refused like that of a locked tactic.
  const tactic = tacticsOf(player).known.get(rowOf(player, id).type);
  return tactic?.row.id === id ? tactic : refuse(Code.notOpen);
}

const inUse = (player: Player): Tactic | undefined => {
  const { known, inUse: type } = tacticsOf(player);
  return known.get(type);
};

/** Puts each hero without a position into the first free one. */
function takePlaces(player: Player, { places }: Tactic): void {
  // A hero keeps the position it has. Free positions are looked up again for each hero because the
  // loop fills them: with places 1→7 and 2→9 and heroes 7, 9 and 12, hero 12 goes to position 3.
  // Once all five are taken, further heroes stay without one.
  const placed = new Set(places.values());
  for (const { id } of heroesOf(player)) {
    const free = POSITIONS.find((position) => !places.has(position));
    if (free && !placed.has(id)) places.set(free, id);
  }
}

heroJoined.on(({ player }) => {
  // Inactive tactics are filled too, so that a later switch finds their places ready.
  for (const tactic of tacticsOf(player).known.values()) takePlaces(player, tactic);
});

addAttributes((_, player) => inUse(player)?.row.attribute_all);

addSkills((hero, player) => {
  const { row, places } = inUse(player) ?? {};
  if (!row) return [];
  const { all_skill: [common] = [], all_skill_lv = 1, skill_add = [], skill_add_lv = 1 } = row;
  // Each entry is a pair of position and skill. The hero gets the skill of the position it holds
  // in the active tactic, and a hero without a position gets only the common one.
  const own = skill_add.find(([position]) => places?.get(position) === hero.id);
  return [
    ...(common ? [{ cfg_skill_id: common, lvl: all_skill_lv }] : []),
    ...(own ? [{ cfg_skill_id: own[1], lvl: skill_add_lv }] : []),
  ];
});

// Each level of each type is one step. With a tactic at level 3, its rows for levels 1 to 3 are
// done and the one for level 4 is not. A locked type counts as level 0.
addSteps((player) =>
  [...player.game.tables.cfg_tactics.rows.values()].map(({ type, lv, stuff }) => ({
    cost: stuff,
    isDone: lv <= (tacticsOf(player).known.get(type)?.row.lv ?? 0),
  })),
);

handle(TacticsMsg.CS_TACTICS_INFO, (player) => ({
  tactics: Array.from(tacticsOf(player).known.values(), ({ row, places }) => ({
    tactics_id: row.id,
    pos_info: Array.from(places, ([pos_id, hero_id]) => ({ pos_id, hero_id })),
  })),
  tactics_id: inUse(player)?.row.id ?? 0,
}));

handle(TacticsMsg.CS_TATICS_SET, (player, { tactics_id }) => {
  // The type is stored, not the row id, so the tactic stays active when an upgrade gives it
  // another row.
  tacticsOf(player).inUse = tacticOf(player, tactics_id).row.type;
  everybodyChanged(player);
  return { tactics_id };
});

handle(TacticsMsg.CS_TATICS_UPGRADE, (player, { old_tactics_id, new_tactics_id }) => {
  const next = rowOf(player, new_tactics_id);
  const { known } = tacticsOf(player);
  const before = known.get(next.type);
  // Levels go up one at a time, and the client must name the level it starts from. Unlocking needs
  // old id 0 and a row of level 1. A repeated request fails because the old id no longer matches.
  if ((before?.row.id ?? 0) !== old_tactics_id || next.lv !== (before?.row.lv ?? 0) + 1) refuse(Code.badRequest);
  // Payment comes before any change, so a refusal here leaves the tactic as it was.
  takeItems(player, next.stuff ?? []);
  if (before) before.row = next;
  else {
    // A new tactic starts with the heroes already there, but does not become the active one.
    const tactic: Tactic = { row: next, places: new Map() };
    takePlaces(player, tactic);
    known.set(next.type, tactic);
  }
  everybodyChanged(player);
  did(player, Deed.tactic);
  return { new_tactics_id };
});

handle(TacticsMsg.CS_TATICS_POS_CHANGE, (player, { tactics_id, pos1, pos2 }) => {
  const { places } = tacticOf(player, tactics_id);
  if (pos1 === pos2 || ![pos1, pos2].every((position) => POSITIONS.includes(position))) refuse(Code.badRequest);
  // The first position must hold a hero, while the second may be empty. With 1→7 and 2→9 the two
  // heroes swap. With only 1→7, the hero moves to 2 and position 1 becomes free.
  const leaving = places.get(pos1) ?? refuse(Code.badRequest);
  const staying = places.get(pos2);
  places.delete(pos1);
  places.set(pos2, leaving);
  if (staying) places.set(pos1, staying);
  everybodyChanged(player);
});
