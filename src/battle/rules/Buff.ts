import type { Pair } from '#src/config/rows/Row';
import type { Entity } from '#src/ecs/core';

/** Columns `function_type`, `gain_type` and `overlay_type` of the state table. */
export enum BuffFunctionType {
  NONE,
  /** Applies once and is removed. */
  oneTime,
  /** Lasts for a time and may apply repeatedly. */
  intervalTime,
}

export enum BuffGainType {
  NONE,
  hurt,
  gain,
  sub,
  slow,
  ctrl,
  cure,
}

/** How a second buff with the same id affects the first. */
export enum BuffOverlayType {
  NONE,
  replace,
  overlayLayer,
  overlayLayerTime,
  switch,
}

type StateV2Row = Tables['cfg_stateV2'];

/** An active buff: its table row plus runtime state. Times are in milliseconds. */
export interface Buff extends StateV2Row {
  attValue: number;
  isForever: boolean;
  nowTime: number;
  /** Time until it applies again. */
  nowInterval: number;
  /** Number of stacks. */
  nowOverlayCont: number;
  /** Amount of the last application. */
  nowAddAttValue: number;
  /** Attribute bonuses that the caster gets while the amount is calculated. */
  tempAttArr?: readonly Pair[];
  addValue: number;
  casterId?: number;
  /** The caster may have left the fight since. */
  caster?: Entity;
  castSkillId?: number;
  castSkillLv?: number;
  /** Previous values of the overridden skill field, by skill id. */
  skillOldAttMap?: Map<number, unknown>;
  /** Key of the effect on the carrier's model. */
  efKey?: string;
}

/** A buff that a skill applies to a fighter. */
export interface BuffSpec {
  /** Row of the state table. */
  id: number;
  skillId: number;
  skillLv: number;
  tempAttArr?: readonly Pair[];
  addValue?: number;
}

/** A fighter's buffs, plus indexes of their ids by category. All lists are in order of arrival. */
export interface BuffState {
  buffMap: Map<number, Buff>;
  immunityAbleArr: number[];
  sortTypeMap: Map<number, number[]>;
  gainTypeMap: Map<number, number[]>;
  overlayTypeMap: Map<number, number[]>;
}

export function createBuffState(): BuffState {
  return {
    buffMap: new Map(),
    immunityAbleArr: [],
    sortTypeMap: new Map(),
    gainTypeMap: new Map(),
    overlayTypeMap: new Map(),
  };
}
