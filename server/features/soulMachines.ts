/** Soul machines make all heroes stronger. They gain experience from the items fed to them. */

import { sum } from 'es-toolkit';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { SoulMachineMsg } from '#src/proto';
import { addNeed, takeItems } from './bag';
import { addAttributes, addSkills, everybodyChanged } from './heroes/attributes';

/**
 * Progress of one machine. Bonuses follow from `row` alone, so experience has no effect until it
 * completes a level.
 */
interface Machine {
  /** The machine's level, as a row of cfg_soulmachinestrengthen. */
  row: number;
  /**
   * Experience towards the next level. What earlier levels cost has been subtracted, and it is 0
   * once the last level is reached by feeding.
   */
  exp: number;
}

/** The player's machines by machine id. */
const machinesOf = keptState('soulMachines.machines', ({ game }: Player) => {
  // Each machine starts at the first of its rows in table order, without experience.
  const machines = new Map<number, Machine>();
  for (const { id, soulmachine_id } of game.tables.cfg_soulmachinestrengthen.rows.values()) {
    if (!machines.has(soulmachine_id)) machines.set(soulmachine_id, { row: id, exp: 0 });
  }
  return machines;
});

const messageOf = ({ row, exp }: Machine) => ({ strengthen_id: row, current_exp: exp });

/** Returns the levels that count, as rows. If the table has lost some, a machine keeps the highest one left. */
const levelsOf = (player: Player): Tables['cfg_soulmachinestrengthen'][] =>
  Array.from(machinesOf(player), ([id, { row }]) => {
    // All machines share one table, so the nearest row below a lost one may belong to another
    // machine. Such a machine counts for nothing.
    const level = player.game.tables.cfg_soulmachinestrengthen.rowUpTo(row);
    return level?.soulmachine_id === id ? level : [];
  }).flat();

addAttributes((_, player): Pair[] => levelsOf(player).flatMap(({ attributes }) => attributes ?? []));

/** Gives each skill at the highest level that a machine has reached. */
addSkills((_, player) => {
  const { st } = player.game;
  const levels = new Map<number, number>();
  for (const top of levelsOf(player)) {
    let { id } = top;
    // Walks down from the reached level until an id has no row. This relies on a machine's levels
    // having consecutive ids, with a gap before the next machine's.
    for (let level: typeof top | undefined = top; level; level = st.getSoulMachineStrengItem(--id)) {
      // The first value found is the highest level's, so lower rows must not overwrite it. If row
      // 12 gives a skill level 3 and row 11 gives it level 2, 3 stays.
      for (const [skill, reached] of level.skill_lv ?? []) if (!levels.has(skill)) levels.set(skill, reached);
    }
  }
  return Array.from(levels, ([cfg_skill_id, lvl]) => ({ cfg_skill_id, lvl }));
});

/** As many as would do if no other food were used. */
addNeed((player, { id }) => {
  const { st } = player.game;
  // With 30 experience, two levels to go at 100 and 200, and food worth 50, 270 are left, which
  // takes 6 items.
  const counts = [...machinesOf(player)].flatMap(([machineId, { row, exp }]) => {
    const [, worth] = st.getSoulMachineItem(machineId)?.materials.find(([item]) => item === id) ?? [];
    if (!worth) return [];
    let left = -exp;
    for (let next = row; st.getSoulMachineStrengItem(next + 1); next++) {
      left += st.getSoulMachineStrengItem(next)?.exp ?? 0;
    }
    return Math.ceil(left / worth);
  });
  // Undefined means that no machine eats the item, whereas 0 means that those eating it are fully
  // raised.
  return counts.length > 0 ? sum(counts) : undefined;
});

handle(SoulMachineMsg.CS_SOUL_EQUIP_FETCH, (player) => ({
  soul_machine_info: Array.from(machinesOf(player).values(), messageOf),
}));

handle(SoulMachineMsg.CS_SOUL_EQUIP_UP, (player, { strengthen_id, item_id = [], num = 1 }) => {
  const { st } = player.game;
  const { soulmachine_id = 0 } = st.getSoulMachineStrengItem(strengthen_id) ?? {};
  const machine = machinesOf(player).get(soulmachine_id);
  const worth = new Map((st.getSoulMachineItem(soulmachine_id)?.materials ?? []).map(([id, exp = 0]) => [id, exp]));
  const isFood = item_id.length > 0 && item_id.every((id) => worth.has(id));
  // The request must name the machine's present row, so one sent again after a level was gained is
  // refused. An empty food list needs its own check, as `every` accepts it.
  if (!machine || machine.row !== strengthen_id || !isFood || num < 1) return refuse(Code.badRequest);
  if (!st.getSoulMachineStrengItem(strengthen_id + 1)) refuse(Code.highestLevel);
  // Taken before the machine changes, so that a throw here leaves it as it was. `num` applies to
  // each listed item.
  takeItems(
    player,
    item_id.map((id) => [id, num] as const),
  );

  machine.exp += item_id.reduce((sum, id) => sum + worth.get(id)! * num, 0);
  // One feeding can pass several levels: 250 experience against costs of 100 and 120 gains two and
  // leaves 30.
  while (st.getSoulMachineStrengItem(machine.row + 1)) {
    const { exp = 0 } = st.getSoulMachineStrengItem(machine.row) ?? {};
    if (machine.exp < exp) break;
    machine.exp -= exp;
    machine.row++;
  }
  // Surplus at the last level is dropped.
  if (!st.getSoulMachineStrengItem(machine.row + 1)) machine.exp = 0;
  if (machine.row !== strengthen_id) everybodyChanged(player);
  did(player, Deed.soulMachine);
  return { soul_machine_info: messageOf(machine) };
});
