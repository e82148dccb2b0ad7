/*
 * Describes the rows of cfg_mysterystoregoods.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_mysterystoregoods: MysterystoregoodsRow;
  }
}

export type MysterystoregoodsRow = Row<
  'cfg_mysterystoregoods',
  {
    id: number;
    group?: number;
    role_limit?: number;
    name: string;
    /**
     * Like price, this is one required pair, not a list of pairs.
     */
    counts: Pair;
    price: Pair;
    rate?: number;
    discount?: Cell;
    rare?: number;
  }
>;
