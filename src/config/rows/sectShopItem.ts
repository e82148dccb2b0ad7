/*
 * Types the guild shop's articles, identified by `item`, since there is no `id` column.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_sectShopItem: SectShopItemRow;
  }
}

export type SectShopItemRow = Row<
  'cfg_sectShopItem',
  {
    item: number;
    contribution_cost: readonly Pair[];
    limit_num?: number;
    sect_shop_lvl?: number;
  }
>;
