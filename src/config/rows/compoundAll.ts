/*
 * Types the recipe categories in the global `Tables`. A category refers to its recipes, the rows
 * of `cfg_compound`, through `group_id`.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_compoundAll: CompoundAllRow;
  }
}

/** A category of recipes. */
export type CompoundAllRow = Row<
  'cfg_compoundAll',
  {
    id: number;
    name: string;
    open_id: number;
    type_name?: string;
    sort: number;
    /** Recipe ids. */
    group_id: readonly number[];
    show?: number;
    batch?: number;
  }
>;
