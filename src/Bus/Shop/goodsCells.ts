import { type DisplayNode, Label } from '#engine';
import { geneFrame } from '#src/Bus/Common/geneLook';
import { LanguageId } from '#src/config/LanguageId';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import { MiscUtil } from '#src/framework/util/MiscUtil';
import { showNode, showSkin, showText } from '#src/ui/children';
import type { GoodsEntry, GoodsRow } from './goodsList';
import { priceColor, showPrice } from './payment';

/** "每日限购5次(2/5)"; nothing without a limit of days or weeks. */
function limitText({ id, daily_purchase, weekly_purchase }: GoodsRow, unit: string): string {
  const limit = daily_purchase || weekly_purchase;
  if (!limit) return '';
  const heading = m.st.getLanguage(daily_purchase ? LanguageId.SHOP_DAY_LIMIT : LanguageId.SHOP_WEEK_LIMIT);
  return `${heading}${limit}${unit}(${m.shop.findhasBuyNum(id)}/${limit})`;
}

const color = (node: DisplayNode, name: string, value: string): void => {
  const label = node.getChildByName(name);
  if (label instanceof Label) label.color = value;
};

function showItem(normal: DisplayNode, { item }: GoodsRow): void {
  const row = item?.[0] && m.st.GetItemData(item[0][0]);
  const count = item?.[0]?.[1] ?? 1;
  showText(normal, 'title', `${row?.name ?? ''}${count > 1 ? `×${count}` : ''}`);
  color(normal, 'title', QualityColor[row?.rare ?? 1] ?? '');
  showSkin(normal, 'icon', row?.src ?? '');
  showSkin(normal, 'rare', rareFrameSrc[row?.rare ?? 1] ?? '');
}

function showGene(normal: DisplayNode, [geneId, level]: readonly [gene: number, level: number]): void {
  const row = m.st.GetGeneItemData(geneId);
  showText(normal, 'title', row?.name ?? '');
  color(normal, 'title', QualityColor[1]!);
  showSkin(normal, 'icon1', row?.icon ?? '');
  showSkin(normal, 'rare1', geneFrame(level));
}

/** With the seconds that are left until a sold out one comes back. */
export function drawGoods(cell: DisplayNode, { data, bSoldOut }: GoodsEntry, isProp: boolean, left?: number): void {
  const normal = cell.getChildByName('normal')!;
  const [gene] = data.gene_commodity ?? [];
  for (const name of ['icon', 'rare']) showNode(normal, name, !gene);
  for (const name of ['icon1', 'rare1']) showNode(normal, name, Boolean(gene));
  if (gene) showGene(normal, gene);
  else showItem(normal, data);

  const limit = limitText(data, isProp ? m.st.getLanguage(LanguageId.SHOP_PROP_COUNT_INFO) : '');
  showText(normal, 'limit', limit);
  showNode(normal, 'limit', limit !== '');
  showPrice(normal.getChildByName('oldprice'), isProp ? data.original?.[0] : undefined);
  showPrice(normal.getChildByName('curprice'), data.discount?.[0], priceColor(data.discount));
  normal.gray = bSoldOut;

  const reset = cell.getChildByName('reset')!;
  reset.visible = bSoldOut;
  const words = m.st.getLanguage(isProp ? LanguageId.SHOP_PROP_RESER_HEAD : LanguageId.SHOP_RESET);
  if (bSoldOut) showText(reset, 'time', `${MiscUtil.formatSecondsToTime(Math.max(0, left ?? 0))}${words}`);
}
