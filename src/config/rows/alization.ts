/*
 * Adds the `cfg_alization` row to the global `Tables`. Only `w1` is required; the other fields may
 * be absent, a number, a string or a nested list.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_alization: AlizationRow;
  }
}

export type AlizationRow = Row<
  'cfg_alization',
  {
    w1: number;
    w2?: Cell;
    w3?: Cell;
    m1?: Cell;
    m2?: Cell;
    m3?: Cell;
    a1?: Cell;
    a2?: Cell;
    a3?: Cell;
    t1?: Cell;
    t2?: Cell;
    t3?: Cell;
    t4?: Cell;
    r1?: Cell;
    r2?: Cell;
    z1?: Cell;
    z2?: Cell;
    x?: Cell;
    y?: Cell;
  }
>;
