import type { Pair } from '../../config/rows/Row';

/** A buff that a fighter carries. Times are in milliseconds. */
export interface Buff {
  id: number;
  nowTime: number;
  nowInterval: number;
  /** Layers. */
  nowOverlayCont: number;
  /** Amount of the last application. */
  nowAddAttValue: number;
  addValue: number;
  casterId?: number;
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

/** What a skill puts on a fighter. */
export interface BuffSpec {
  /** Row of the state table. */
  id: number;
  skillId: number;
  skillLv: number;
  /** Attributes that the caster has more while the buff's amount is worked out. */
  tempAttArr?: readonly Pair[];
  addValue?: number;
}
