import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceSingleRole: InstanceSingleRoleRow;
  }
}

/** A layer of the barrier. */
export type InstanceSingleRoleRow = Row<
  'cfg_instanceSingleRole',
  {
    id: number;
    difficulty?: number;
    name: string;
    layer: number;
    map_id: number;
    /** Each entry starts with a monster id. */
    monster_id: readonly (readonly number[])[];
    /** One of these is drawn for a victory. */
    award?: readonly number[];
  }
>;
