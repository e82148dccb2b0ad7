import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_sectShop: SectShopRow;
  }
}

/** A level of the guild shop. */
export type SectShopRow = Row<
  'cfg_sectShop',
  {
    id: number;
    sect_money_cost?: number;
    sect_lvl_need?: number;
    item_sell?: readonly number[];
  }
>;
