/*
 * Fills the shop's recharge page with one cell for each product sold for money. afterShow loads
 * the config rows, and each cell combines its row with the player's first-purchase state to choose
 * price, gifts and bonus badge. A tap passes the row on to ReChargeTip. onUpdateUI merely redraws
 * the cells, which is enough when the first-purchase state changes, because the rows stay the
 * same.
 */
import type { DisplayNode, Label, NodePointerEvent } from '#engine';
import { drawGift } from '#src/Bus/Shop/itemCells';
import { TopCoinType } from '#src/config/currency';
import type { Pair } from '#src/config/rows/Row';
import { cellsOf } from '#src/ui/cells';
import { type CellList, type CellOf, childrenOf, type NodeWith } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { ReChargeViewUI } from '#src/ui/scenes/shop/ReChargeViewUI';
import { RechargeTipUI } from '#src/ui/scenes/shop/RechargeTipUI';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ReChargeTip } from './ReChargeTip';
import { ERechageType } from './RechargeCache';

declare global {
  interface Views {
    ReChargeView: ReChargeView;
  }
}

type ProductCell = CellOf<ReChargeViewUI['list_goods']>;

type Product = Tables['cfg_recharge'];

/** The page that sells diamonds for real money. */
export class ReChargeView extends UIPanel<ReChargeViewUI> {
  static readonly _name = 'ReChargeView';
  /**
   * Lists the pop-up's resources as well, since a tap on a product opens it from this page.
   */
  static readonly ress = [...ReChargeViewUI.ress, ...RechargeTipUI.ress];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new ReChargeViewUI();
    cellsOf(this.ui.list_goods, {
      draw: drawProduct,
      tap: (product) => void m.uiMgr.showAndUpdateUI(ReChargeTip, product),
    });
    m.shop.registReChargeView(this);
  }

  override afterShow(): void {
    m.YMain.setCoinsShow([TopCoinType.gold_coin, TopCoinType.diamond]);
    void m.common_tab.showETabViewByType(TabViewType.Shop, ReChargeView._name);
    this.ui.list_goods.array = m.st.getAllRechargeData(ERechageType.money);
  }

  override onUpdateUI(): void {
    this.ui.list_goods.refresh();
  }
}

function drawProduct(cell: ProductCell, { id, gain, src, charge_count, ...extras }: Product): void {
  const isFirst = m.recharge.cache.isFirst(ERechageType.money, id);
  cell.gain.text = `x${gain ?? 0}`;
  cell.src.skin = src ?? '';
  // `charge_count` is in hundredths of the price, so 600 is shown as ¥ 6.
  cell.price.text = `¥ ${charge_count / 100}`;
  drawGifts(cell.gifts, isFirst, extras);
  drawBonus(cell.bonus, isFirst, extras);
}

function drawGifts(
  box: NodeWith<{ caption: Label; items: CellList<Parameters<typeof drawGift>[0]> }>,
  isFirst: boolean,
  { first_item, gift }: Partial<Product>,
): void {
  // Gifts for a first purchase replace the regular ones. An empty `first_item` still counts as
  // defined, so the box is then hidden instead of showing the regular gifts; gainsOf chooses the
  // same way.
  const isForFirst = isFirst && first_item !== undefined;
  const items: readonly Pair[] = (isForFirst ? first_item : gift) ?? [];
  box.visible = items.length > 0;
  const { caption, items: list } = childrenOf(box);
  caption.text = isForFirst ? '首充送：' : '赠送：';
  // Each product cell has a gift list of its own, reached through its box, so the drawing function
  // is set here and not in afterInit.
  cellsOf(list, { draw: drawGift });
  list.array = items;
  EngineUtil.bindClickEvent(box, keepTap, null, false, [], true);
}

/** A tap on a gift opens its tip and must not select the product. */
const keepTap = (event: NodePointerEvent): void => event.stopPropagation();

/** Draws the badge with the bonus diamonds. */
function drawBonus(
  badge: NodeWith<{ first: DisplayNode; again: DisplayNode; caption: Label; num: Label }>,
  isFirst: boolean,
  { first, rebate }: Partial<Product>,
): void {
  // Follows the choice in gainsOf: a missing or zero `first` falls back to the rebate, and the
  // badge then uses the wording for repeated purchases.
  const isForFirst = isFirst && Boolean(first);
  const bonus = isForFirst ? first : rebate;
  // With neither bonus the badge is hidden, so its "+0" isn't seen.
  badge.visible = Boolean(bonus);
  const parts = childrenOf(badge);
  parts.first.visible = isForFirst;
  parts.again.visible = !isForFirst;
  parts.caption.text = isForFirst ? '首充加赠' : '额外赠送';
  parts.num.text = `+${bonus ?? 0}`;
}
