import type { Pair, Row } from './Row';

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
    /** Cards that are always dealt. */
    choice_fixed?: readonly number[];
    /** Cards with their weights. They fill the stage up to `choice_num` and replace refreshed cards. */
    choice_random?: readonly Pair[];
  }
>;
