import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_expeditionEvent: ExpeditionEventRow;
  }
}

/** An event on patrol. */
export type ExpeditionEventRow = Row<
  'cfg_expeditionEvent',
  {
    id: number;
    /** 1 immediate reward, 2 fight. */
    type: number;
    name: string;
    detail: string;
    path?: string;
    percentage?: number;
    award?: readonly Pair[];
    instance_type?: number;
    map_id?: number;
    /** Each entry starts with a monster id. */
    monsters_id?: readonly (readonly number[])[];
    win_gold_award?: readonly Pair[];
    win_drop_award?: readonly Pair[];
    fail_gold_award?: readonly Pair[];
    fail_drop_award?: readonly Pair[];
    event_cd?: number;
  }
>;
