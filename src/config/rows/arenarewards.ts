import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_arenarewards: ArenarewardsRow;
  }
}

/** An award for a band of places in the arena. */
export type ArenarewardsRow = Row<
  'cfg_arenarewards',
  {
    id: number;
    ranking: readonly [first: number, last: number];
    award: number;
  }
>;
