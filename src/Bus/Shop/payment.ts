import type { Image, Label } from '#engine';
import { TopCoinSkin, TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { childrenOf, type NodeWith } from '#src/ui/children';
import { ON_AMBER, SHORT_ON_AMBER } from '#src/ui/text/textColors';
import { Toast } from '#src/ui/tips/Toast';

export const COLOR_GENE_SHOP_CAN_BUY = ON_AMBER;
export const COLOR_GENE_SHOP_NO_BUY = SHORT_ON_AMBER;

/** Returns the player's diamonds or honour; any other currency counts as gold. */
function heldOf(currency: number): number {
  const { Diamond, honner, goldCoin } = m.YMain;
  if (currency === TopCoinType.diamond) return Diamond;
  return currency === TopCoinType.honner ? honner : goldCoin;
}

/** Only the first pair of a price counts. An empty price is free. */
export const isAffordable = (price: readonly Pair[] | undefined, count = 1): boolean => {
  const [first] = price ?? [];
  return !first || heldOf(first[0]) >= first[1] * count;
};

/** Returns whether the player can pay. If not, shows how to get more of the currency. */
export function demandPrice(price: readonly Pair[] | undefined, count: number): boolean {
  if (isAffordable(price, count)) return true;
  const currency = price?.[0]?.[0];
  if (currency === TopCoinType.diamond) GameUtil.dimondNotEnough();
  else if (currency === TopCoinType.honner) Toast.Show(m.st.getLanguage(LanguageId.SHOP_NOT_ENOUGH_PRESENT));
  else GameUtil.goldNotEough();
  return false;
}

/** Fills a box with a currency's `icon` and the amount `num`. Without a price the box is hidden. */
export function showPrice(box: NodeWith<{ icon: Image; num: Label }>, price: Pair | undefined, color?: string): void {
  box.visible = price !== undefined;
  if (!price) return;
  const [currency, amount] = price;
  const { icon, num } = childrenOf(box);
  icon.skin = TopCoinSkin[currency] ?? '';
  num.text = FormatUtil.numTranfer(amount);
  if (color) num.color = color;
}

export const priceColor = (price: readonly Pair[] | undefined): string =>
  isAffordable(price) ? COLOR_GENE_SHOP_CAN_BUY : COLOR_GENE_SHOP_NO_BUY;
