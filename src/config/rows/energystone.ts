import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_energystone: EnergystoneRow;
  }
}

export type EnergystoneRow = Row<
  'cfg_energystone',
  {
    id: number;
    /** 1 to 3, the hole that it fits. */
    part: number;
    type: number;
    /** A hero never wears two stones of one subclass. */
    subclass: number;
    rare: number;
    name: string;
    sort?: number;
    lv_limit: number;
    resolve_item: readonly Pair[];
    energystone_attribute: readonly Pair[];
    /** Id of its set. */
    conbination_property: number;
  }
>;
