/** Activated drones make all heroes stronger. Those in slots lend their skills to the leader. */

import { sortBy } from 'es-toolkit';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { sumPairs } from '#server/game/sumPairs';
import {
  activationCost,
  CERTAIN,
  DroneState,
  EquipFlag,
  GRADE_BREAK,
  isGradeBreak,
  MATERIAL_SLOTS,
  SLOT_LEVELS_ROW,
  slotLevelsOf,
  successChance,
} from '#src/config/drones';
import { DroneMsg, type Pt_concealed_weapon } from '#src/proto';
import { addSteps, takeItems } from './bag';
import { isFunctionOpen } from './functions';
import { addAttributes, addSkills, everybodyChanged } from './heroes/attributes';
import { heroesOf, highestLevel } from './heroes/Hero';

/** Row of cfg_functionopen. */
const FUNCTION = 382501;
/**
 * Real slots are numbered from 1, so 0 is free to mean none.
 */
const NO_SLOT = 0;

/**
 * The row stays the same, while an upgrade replaces the step. No two drones share a slot other
 * than NO_SLOT; the equip handler sees to that.
 */
interface Drone {
  readonly row: Tables['cfg_uav'];
  step: Tables['cfg_uavstrength'];
  slot: number;
}

/** The activated drones by their ids. */
export const dronesOf = keptState('drones.activated', (_: Player) => new Map<number, Drone>());

/**
 * Refuses an id that is not activated, so callers can use the result without a check.
 */
const droneOf = (player: Player, id: number): Drone => dronesOf(player).get(id) ?? refuse(Code.droneInactive);

/** The skill gains a level with every grade break. */
const skillLevelOf = ({ step }: Drone): number => Math.max(1, step.lv);

/**
 * The names cross over here: the message's class is the step's lv, its lv is the step's rank, and
 * its type is the slot.
 */
const messageOf = (drone: Drone): Pt_concealed_weapon => ({
  weapon_id: drone.row.id,
  activaty_state: drone.slot === NO_SLOT ? DroneState.active : DroneState.equipped,
  class: drone.step.lv,
  lv: drone.step.rank,
  skill_id: drone.row.skill,
  skill_lv: skillLevelOf(drone),
  type: drone.slot,
});

const listOf = (player: Player): Pt_concealed_weapon[] => Array.from(dronesOf(player).values(), messageOf);

/**
 * Slot numbers are positions in the list plus one. Levels of 10, 0 and 30 give a player whose
 * highest level is 30 the slots 1 and 3, since a level of 0 keeps a slot shut.
 */
function openSlots(player: Player): number[] {
  const levels = slotLevelsOf(player.game.st.generalCfgItem(SLOT_LEVELS_ROW));
  return levels.flatMap((level, index) => (level && highestLevel(player) >= level ? [index + 1] : []));
}

// Drones count here whether or not they are in a slot.
addAttributes((_, player) => [...dronesOf(player).values()].flatMap(({ step }) => step.attributes));

// Only the leader gets the skills, or each would fire once for every hero.
addSkills((hero, player) => {
  if (hero !== heroesOf(player)[0]) return [];
  const slotted = [...dronesOf(player).values()].filter(({ slot }) => slot !== NO_SLOT);
  // Sorted because the map keeps the order of activation, not that of the slots.
  return sortBy(slotted, ['slot']).map((drone) => ({ cfg_skill_id: drone.row.skill, lvl: skillLevelOf(drone) }));
});

/** Cores activate drones and break through grades. */
addSteps((player) => {
  const { cfg_uav, cfg_uavstrength } = player.game.tables;
  const steps = [...cfg_uavstrength.rows.values()];
  return [...cfg_uav.rows.values()].flatMap((row) => {
    const { step: reached } = dronesOf(player).get(row.id) ?? {};
    const own = steps.filter(({ uav_id }) => uav_id === row.id);
    // The first row stands for the activation, and later ones count only where the grade breaks
    // from the row before. Steps in between are paid with ores and left out.
    return own
      .filter((step, index) => index === 0 || isGradeBreak(own[index - 1]!, step))
      .map((step) => ({ cost: [activationCost(row)], isDone: reached !== undefined && step.id <= reached.id }));
  });
});

login.on((player) => player.push(DroneMsg.REQ_MAIN_DATA, { weapon_list: listOf(player) }));

handle(DroneMsg.REQ_MAIN_DATA, (player) => ({ weapon_list: listOf(player) }));
handle(DroneMsg.REQ_EQUIP_DATA, (player) => ({ info_list: openSlots(player) }));

handle(DroneMsg.REQ_MAIN_ACTIVE, (player, { id }) => {
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
  const { cfg_uav, cfg_uavstrength } = player.game.tables;
  const row = cfg_uav.row(id);
  // A new drone starts at the first row that the table lists for it.
  const step = [...cfg_uavstrength.rows.values()].find(({ uav_id }) => uav_id === id);
  if (!row || !step) return refuse(Code.badRequest);
  if (dronesOf(player).has(id)) refuse(Code.droneActive);
  // Taken only after all checks, and before the drone is stored.
  takeItems(player, [activationCost(row)]);
  dronesOf(player).set(id, { row, step, slot: NO_SLOT });
  everybodyChanged(player);
  did(player, Deed.drone);
});

/** Uses the materials up, whether or not the roll succeeds. */
function rollLevel(player: Player, { row, step }: Drone, itemIds: readonly number[]): void {
  if (itemIds.length === 0) refuse(Code.noDroneMaterial);
  const areMaterials = itemIds.every((itemId) => row.ores.some(([ore]) => ore === itemId));
  if (!areMaterials || itemIds.length > MATERIAL_SLOTS) refuse(Code.badRequest);
  // The list holds one unit per entry, so the same ore named three times is taken as an amount of
  // 3.
  takeItems(player, sumPairs(itemIds.map((itemId) => [itemId, 1])));
  // The refusal ends the request before the caller moves the drone to its next step, so a failed
  // roll leaves the step as it was.
  if (player.game.random() * CERTAIN >= successChance(row, step, itemIds)) refuse(Code.droneUpgradeFailed);
}

handle(DroneMsg.REQ_UPGRADE_DATA, (player, { id, info_list = [], xid }) => {
  const drone = droneOf(player, id);
  const next = player.game.tables.cfg_uavstrength.row(drone.step.id + 1);
  // Steps of a drone have consecutive ids. If the next id is absent or belongs to another drone,
  // this one is at its top.
  if (next?.uav_id !== id) return refuse(Code.highestLevel);
  const itemIds = info_list.map(Number);
  const breaksGrade = isGradeBreak(drone.step, next);
  // The client must name the step it expects, so a repeated request for a step already reached is
  // refused. The GRADE_BREAK mark must come last exactly when the next step breaks a grade.
  if (xid !== next.id || breaksGrade !== (itemIds.at(-1) === GRADE_BREAK)) refuse(Code.badRequest);
  // A break has a fixed price and no roll; other steps use ores and may fail.
  if (breaksGrade) takeItems(player, [activationCost(drone.row)]);
  else rollLevel(player, drone, itemIds);
  drone.step = next;
  everybodyChanged(player);
  return { class: next.lv, lv: next.rank, skill_lv: skillLevelOf(drone) };
});

handle(DroneMsg.REQ_EQUIP_OPERATION, (player, { type: slot, weapon_id, flag }) => {
  const drone = droneOf(player, weapon_id);
  const info_list = openSlots(player);
  if (!info_list.includes(slot)) refuse(Code.droneSlotLocked);
  const takesOff = flag === EquipFlag.takeOff;
  // Taking off requires the drone to be in this very slot, and putting on requires that it is not.
  if (!(flag in EquipFlag) || takesOff !== (drone.slot === slot)) refuse(Code.badRequest);
  // Clears the slot for both cases: when taking off, the occupant is the drone itself. Putting a
  // drone from slot 1 into an occupied slot 2 leaves the former occupant without a slot and slot 1
  // empty.
  for (const other of dronesOf(player).values()) if (other.slot === slot) other.slot = NO_SLOT;
  if (!takesOff) drone.slot = slot;
  everybodyChanged(player);
  return { new_info: listOf(player), info_list };
});
