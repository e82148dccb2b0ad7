/*
 * Fills one cell of either shop from a goods entry. The exported function decides between a gene
 * and an item, lets a helper set the title and pictures, and then adds the limit, the prices and
 * the sold out state. Pictures, limit and reset are shown or hidden on every call, since a list
 * reuses its cells for other goods.
 */
import type { Image } from '#engine';
import { geneFrame } from '#src/Bus/Common/geneLook';
import { LanguageId } from '#src/config/LanguageId';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import { MiscUtil } from '#src/framework/util/MiscUtil';
import type { CellOf } from '#src/ui/children';
import type { PropShopViewUI } from '#src/ui/scenes/shop/PropShopViewUI';
import type { GoodsEntry, GoodsRow } from './goodsList';
import { priceColor, showPrice } from './payment';

/** Only the gene shop's cells have the images for genes. */
type GoodsCell = CellOf<PropShopViewUI['geneList']> & { readonly icon1?: Image; readonly rare1?: Image };

/** Returns a text such as "每日限购5次(2/5)" for goods with a daily or weekly limit. */
function limitText({ id, daily_purchase, weekly_purchase }: GoodsRow, unit: string): string {
  // A daily limit wins over a weekly one, here as well as in the heading.
  const limit = daily_purchase || weekly_purchase;
  if (!limit) return '';
  const heading = m.st.getLanguage(daily_purchase ? LanguageId.SHOP_DAY_LIMIT : LanguageId.SHOP_WEEK_LIMIT);
  return `${heading}${limit}${unit}(${m.shop.findhasBuyNum(id)}/${limit})`;
}

function showItem(cell: GoodsCell, { item }: GoodsRow): void {
  // Only the first item of a pack is shown. A pair of [7, 10] gives the name of item 7 followed by
  // x10, while a count of 1 adds nothing.
  const row = item?.[0] && m.st.GetItemData(item[0][0]);
  const count = item?.[0]?.[1] ?? 1;
  cell.title.text = `${row?.name ?? ''}${count > 1 ? `x${count}` : ''}`;
  cell.title.color = QualityColor[row?.rare ?? 1] ?? '';
  cell.icon.skin = row?.src ?? '';
  cell.rare.skin = rareFrameSrc[row?.rare ?? 1] ?? '';
}

function showGene(cell: GoodsCell, [geneId, level]: readonly [gene: number, level: number]): void {
  const row = m.st.GetGeneItemData(geneId);
  cell.title.text = row?.name ?? '';
  // All genes share this title colour; their level shows in the frame instead.
  cell.title.color = QualityColor[1]!;
  if (cell.icon1) cell.icon1.skin = row?.icon ?? '';
  if (cell.rare1) cell.rare1.skin = geneFrame(level);
}

export function drawGoods(cell: GoodsCell, { data, bSoldOut, nReSetTime = 0 }: GoodsEntry, isProp: boolean): void {
  const [gene] = data.gene_commodity ?? [];
  for (const picture of [cell.icon, cell.rare]) picture.visible = !gene;
  for (const picture of [cell.icon1, cell.rare1]) if (picture) picture.visible = Boolean(gene);
  if (gene) showGene(cell, gene);
  else showItem(cell, data);

  const limit = limitText(data, isProp ? m.st.getLanguage(LanguageId.SHOP_PROP_COUNT_INFO) : '');
  cell.limit.text = limit;
  cell.limit.visible = limit !== '';
  showPrice(cell.oldprice, isProp ? data.original?.[0] : undefined);
  showPrice(cell.curprice, data.discount?.[0], priceColor(data.discount));
  cell.normal.gray = bSoldOut;

  cell.reset.visible = bSoldOut;
  const words = m.st.getLanguage(isProp ? LanguageId.SHOP_PROP_RESER_HEAD : LanguageId.SHOP_RESET);
  // Goods that are sold out come with a countdown, so the default of 0 isn't what gets written
  // here.
  if (bSoldOut) cell.time.text = `${MiscUtil.formatSecondsToTime(nReSetTime)}${words}`;
}
