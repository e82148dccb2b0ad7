/*
 * Types a row of cfg_tree and adds it to the global Tables. Besides the id, only the cost and the
 * gold are required, so code that reads a crit or v column must handle undefined.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_tree: TreeRow;
  }
}

export type TreeRow = Row<
  'cfg_tree',
  {
    id: number;
    /** Cost in diamonds. */
    consume: number;
    gold: number;
    crit_two?: number;
    crit_three?: number;
    crit_five?: number;
    crit_ten?: number;
    v1?: number;
    v2?: number;
    v3?: number;
    v4?: number;
    v5?: number;
    v6?: number;
    v7?: number;
    v8?: number;
    v9?: number;
    v10?: number;
    v11?: number;
    v12?: number;
    v13?: number;
    v14?: number;
    v15?: number;
  }
>;
