import type { DisplayNode, Image, Label } from '#engine';
import { TopCoinSkin, TopCoinType } from '#src/config/currency';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import { showSkin, showText } from '#src/ui/children';

/** What both kinds of pages show of the chosen recipe. */
interface RecipeNodes {
  readonly iconBg: Image;
  readonly icon: Image;
  readonly probabilityText: Label;
  readonly gold_coin: DisplayNode;
}

export function drawRecipe(nodes: RecipeNodes, name: Label, recipe: Tables['cfg_compound']): void {
  const { iconBg, icon, probabilityText, gold_coin } = nodes;
  const item = m.st.GetItemData(recipe.item_id);
  iconBg.skin = rareFrameSrc[item?.rare ?? 0] ?? '';
  icon.skin = item?.src ?? '';
  name.text = item?.name ?? '';
  name.color = QualityColor[item?.rare ?? 0] ?? QualityColor[0]!;
  probabilityText.visible = recipe.show_prob === 1;
  probabilityText.text = `成功率 ${(recipe.probability ?? 0) / 100}%`;
  const [kind, amount] = recipe.cost ?? [0, 0];
  gold_coin.visible = kind > 0 && amount > 0;
  showSkin(gold_coin, 'icon', TopCoinSkin[kind] ?? TopCoinSkin[TopCoinType.gold_coin]!);
  showText(gold_coin, 'num', String(amount));
}
