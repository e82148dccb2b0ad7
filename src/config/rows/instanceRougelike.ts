import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceRougelike: InstanceRougelikeRow;
  }
}

/** A stage of the exploration. */
export type InstanceRougelikeRow = Row<
  'cfg_instanceRougelike',
  {
    id: number;
    instance_type?: number;
    choice_num?: number;
    choice_fixed?: Cell;
    choice_random?: Cell;
  }
>;
