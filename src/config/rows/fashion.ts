import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_fashion: FashionRow;
  }
}

export type FashionRow = Row<
  'cfg_fashion',
  {
    id: number;
    name: string;
    detail?: string;
    /** [class, model], for fashions whose dyes have no models of their own. */
    mod_id?: readonly Pair[];
    activation_cost?: readonly Pair[];
    valid?: number;
    icon: string;
    closet_icon?: string;
  }
>;
