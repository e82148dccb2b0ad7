import type { Pair } from '#src/config/rows/Row';
import type { StateV2Row } from '#src/config/rows/stateV2';
import type { Entity } from '#src/ecs/core';

/** Columns `function_type`, `gain_type` and `overlay_type` of the state table. */
export enum BuffFunctionType {
  NONE,
  /** Acts on arrival and is gone. */
  oneTime,
  /** Lasts, and may act again and again. */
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

/** What a second buff of the same id does to the first. */
export enum BuffOverlayType {
  NONE,
  replace,
  overlayLayer,
  overlayLayerTime,
  switch,
}

/** A buff that a fighter carries: its row, with what changes meanwhile. Times are in milliseconds. */
export interface Buff extends StateV2Row {
  attValue: number;
  isForever: boolean;
  nowTime: number;
  /** Until it acts again. */
  nowInterval: number;
  /** Layers. */
  nowOverlayCont: number;
  /** Amount of the last application. */
  nowAddAttValue: number;
  /** Attributes that the caster has more while the amount is worked out. */
  tempAttArr?: readonly Pair[];
  addValue: number;
  casterId?: number;
  /** Who may have left the fight since. */
  caster?: Entity;
  castSkillId?: number;
  castSkillLv?: number;
  /** What the skills' overridden field held before, by their ids. */
  skillOldAttMap?: Map<number, unknown>;
  /** Key of the effect on the carrier's model. */
  efKey?: string;
}

/** What a skill puts on a fighter. */
export interface BuffSpec {
  /** Row of the state table. */
  id: number;
  skillId: number;
  skillLv: number;
  tempAttArr?: readonly Pair[];
  addValue?: number;
}

/** The buffs of one fighter, and their ids by what other buffs ask for. All lists keep the order of arrival. */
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
