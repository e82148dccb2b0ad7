import type { Pair } from './rows/Row';

type Drone = Tables['cfg_uav'];
type Step = Tables['cfg_uavstrength'];

export const MATERIAL_SLOTS = 5;
/** The success chance of an upgrade that cannot fail, in percent. */
export const CERTAIN = 100;
/** Row of `cfg_general` with a pair of [marker, hero level] for each equipment slot. */
export const SLOT_LEVELS_ROW = 15;
/** Ends the material list of a request that asks for a grade break. */
export const GRADE_BREAK = 0;

export const DroneState = { inactive: 0, active: 1, equipped: 2 } as const;

export enum EquipFlag {
  replace = 1,
  equip = 2,
  takeOff = 3,
}

/** Returns the hero level that opens each slot, or undefined where the row names none. */
export const slotLevelsOf = (row: Tables['cfg_general'] | undefined): (number | undefined)[] =>
  (row?.value2 ?? []).map((pair) => (Array.isArray(pair) && pair[0] && Number(pair[1])) || undefined);

/** Returns the percentage that one material adds to the chance of leaving `step`. */
export function luckOf({ ores }: Drone, step: Step | undefined, itemId: number): number {
  const [, points = 0] = ores.filter(([id, worth]) => id === itemId && worth).at(-1) ?? [];
  return Math.floor((CERTAIN * points) / (step?.limit || 1));
}

export function successChance(drone: Drone, step: Step | undefined, itemIds: readonly number[]): number {
  const total = itemIds.reduce((sum, id) => sum + luckOf(drone, step, id), 0);
  return Math.min(CERTAIN, total);
}

/** A step's `lv` is its grade and `rank` its level. Going from level 0 into the first grade is a plain level-up. */
export const isGradeBreak = (step: Step, next: Step): boolean => step.rank !== 0 && next.lv !== step.lv;

/** Returns the item and count that activate a drone, and that each grade break costs again. */
export const activationCost = ({ activate }: Drone): Pair => activate[0] ?? [0, 0];
