import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_arenarewards: ArenarewardsRow;
  }
}

/** The reward for a range of arena ranks. */
export type ArenarewardsRow = Row<
  'cfg_arenarewards',
  {
    id: number;
    ranking: readonly [first: number, last: number];
    award: number;
  }
>;
