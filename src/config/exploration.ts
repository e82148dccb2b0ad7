/** Rules of the exploration that client and server both apply. */

import type { TableSet } from './tableSet';

/** The kind of a card: the column `group` of its row, and `event_result` of the reply to taking it. */
export enum SkarnvelChoiceType {
  PVE = 1,
  PVP,
  WISH,
  CURE,
  STORE,
  AWARD_BOX,
  BRIBE,
  GO_BACK,
  HELP,
  QUIT,
  BOSS,
}

/** The column `type` of cfg_expeditionNPCEvent. */
export enum SkarnvelEvent {
  Battle = 1,
  Box,
  Choose,
}

/** The column `type` of cfg_expeditionEvent. */
export enum PatrolEventType {
  reward = 1,
  battle,
}

/** The first value of a wish. */
export enum WishKind {
  attribute = 1,
  skill,
}

export const EXPLORATION_COPY = 16;
export const EXPLORATION_FUNCTION: FuncId = 384201;
export const EXPLORATION_VIEW: ViewId = 401001;

/** Rows of cfg_general. */
export const ExplorationSetting = { boxLevels: 68, patrol: 69, patrolGoods: 74, fightSeconds: 87 } as const;

/** The camera starts at this depth on the exploration's road, and the scenery repeats after `length`. */
export const explorationRoad = { start: -21.553, length: 100 } as const;

/** The places of events on the patrol map, by their `index` from 1. */
export const patrolSlots = [
  [94, 330],
  [212, 536],
  [375, 248],
  [449, 422],
  [615, 358],
] as const;

const SECONDS_PER_DIAMOND = 300;

export const isFightCard = (kind: number | undefined): boolean =>
  kind === SkarnvelChoiceType.PVE || kind === SkarnvelChoiceType.PVP || kind === SkarnvelChoiceType.BOSS;

/** Returns the wish of a card by its number from 1, with the language ids of its texts. */
export function wishOf(row: Tables['cfg_instanceRougelikeChoice'] | undefined, number: number) {
  const index = number - 1;
  const values = [row?.buff_1, row?.buff_2, row?.buff_3][index];
  if (!row || !values) return undefined;
  const [kind = 0, id = 0, rate = 0] = values;
  const [name = 0, description = 0] = [row.buff_1_dec, row.buff_2_dec, row.buff_3_dec][index] ?? [];
  return { kind, id, rate, name, description, icon: row.buff_icon?.[index] };
}

/** Returns the entries of a setting's `value2`, each as a list of numbers. */
export const settingEntries = (tables: TableSet, id: number): number[][] =>
  (tables.cfg_general.row(id)?.value2 ?? []).map((entry) => [entry].flat().map(Number));

/** Returns the minutes of a full patrol, the minutes that the energy pays for, and what those cost. */
export function patrolOffer(tables: TableSet, energy: number) {
  const [[fullMinutes = 0] = [], [perMinute = 1] = []] = settingEntries(tables, ExplorationSetting.patrol);
  const minutes = Math.min(Math.floor(energy / perMinute), fullMinutes);
  return { fullMinutes, minutes, cost: minutes * perMinute };
}

/** Finishing a patrol at once costs one diamond for every started five minutes. */
export const finishPrice = (secondsLeft: number): number => Math.ceil(Math.max(0, secondsLeft) / SECONDS_PER_DIAMOND);
