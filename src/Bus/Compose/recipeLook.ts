/*
 * Shows a recipe's product, success rate and price on a page. `drawRecipe` draws the whole and
 * leaves the price to `drawPrice`, which can also be called alone when a batch count changes.
 */
import type { Image, Label } from '#engine';
import { TopCoinSkin, TopCoinType } from '#src/config/currency';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import type { NodeWith } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';

/** The nodes in which both kinds of page show the selected recipe. */
interface RecipeNodes {
  readonly iconBg: Image;
  readonly icon: Image;
  readonly probabilityText: Label;
  readonly gold_coin: NodeWith<{ icon: Image; num: Label }>;
}

export function drawRecipe(nodes: RecipeNodes, name: Label, recipe: Tables['cfg_compound']): void {
  const { iconBg, icon, probabilityText } = nodes;
  const item = m.st.GetItemData(recipe.item_id);
  iconBg.skin = rareFrameSrc[item?.rare ?? 0] ?? '';
  icon.skin = item?.src ?? '';
  name.text = item?.name ?? '';
  name.color = QualityColor[item?.rare ?? 0] ?? QualityColor[0]!;
  probabilityText.visible = recipe.show_prob === 1;
  // The probability is in hundredths of a percent, so 5000 reads as 50%, and a missing one as 0%.
  probabilityText.text = `成功率 ${(recipe.probability ?? 0) / 100}%`;
  drawPrice(nodes, recipe);
}

export function drawPrice({ gold_coin }: RecipeNodes, { cost }: Tables['cfg_compound'], times = 1): void {
  // A recipe without a cost hides the price. A cost of 100 for 3 times shows 300.
  const [kind, amount] = cost ?? [0, 0];
  gold_coin.visible = kind > 0 && amount > 0;
  childrenOf(gold_coin).icon.skin = TopCoinSkin[kind] ?? TopCoinSkin[TopCoinType.gold_coin]!;
  childrenOf(gold_coin).num.text = String(amount * times);
}
