import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_closet: ClosetRow;
  }
}

/** A tier of the wardrobe collection. */
export type ClosetRow = Row<
  'cfg_closet',
  {
    collect_number: number;
    collect_attributes: readonly Pair[];
  }
>;
