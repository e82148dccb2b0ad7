/*
 * Fills one shop cell from a server slot. The item row gives name, frame and icon, the goods row
 * gives count and price, and the slot tells whether it is sold.
 */
import type { Box, Image, Label } from '#engine';
import { TopCoinSkin } from '#src/config/currency';
import { rareFrameSrc } from '#src/config/quality';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_ItemList } from '#src/proto';
import { titleOf } from '../slots';

interface Cell {
  readonly txt_title: Label;
  readonly img_bg: Image;
  readonly img_icon: Image;
  readonly txt_price: Label;
  readonly img_gold: Image;
  readonly box_price: Box;
  readonly img_soldOut: Box;
  readonly img_soldout_mask: Image;
}

/** Fills a cell of a shop that sells for one rare currency. */
export function showSlot(cell: Cell, { id, item_id, item_bought }: Pt_ItemList): void {
  const item = m.st.GetItemData(item_id);
  const goods = m.st.getMallGoodsItem(id);
  // Without a goods row or price both values become 0.
  const [currency = 0, price = 0] = goods?.price ?? [];
  // A missing count is shown as 1, so the title still ends in "*1".
  cell.txt_title.text = titleOf(item?.name ?? '', goods?.counts[1]);
  cell.img_bg.skin = rareFrameSrc[item?.rare ?? 1] ?? '';
  cell.img_icon.skin = item?.src ?? '';
  cell.txt_price.text = FormatUtil.numTranfer(price);
  cell.img_gold.skin = TopCoinSkin[currency] ?? '';
  const isBought = Boolean(item_bought);
  // Sets both states, so a refilled cell loses old marks.
  for (const mark of [cell.img_soldOut, cell.img_soldout_mask]) mark.visible = isBought;
  cell.box_price.visible = !isBought;
}
