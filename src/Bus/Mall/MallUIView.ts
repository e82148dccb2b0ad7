/*
 * Draws the mystery shop whose mall tab is chosen. The page holds no stock: it reads goods and
 * refresh cost from the mall model under `m.Mall_m.shopId`, which the module sets when a tab is
 * selected, before it requests the data. When a reply arrives, the module calls the update methods
 * here if that shop is still the chosen one and its page is shown.
 */
import { TopCoinSkin } from '#src/config/currency';
import { rareFrameSrc } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Pt_ItemList } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { MallViewUI } from '#src/ui/scenes/shop/MallViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GoodsBgRareSkin } from './MallConst';
import type { MysteryPage } from './MalModule';
import { offerSlot, titleOf } from './slots';

declare global {
  interface Views {
    MallUIView: MallUIView;
  }
}

const COLOR_GREEN = '#2ce309';
const COLOR_RED = '#FD3F3F';

/** A tab of the mall: one of its mystery shops. */
export class MallUIView extends UIPanel<MallViewUI> implements MysteryPage {
  static readonly _name = 'MallUIView';
  static readonly ress = MallViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new MallViewUI();
    const { list_goods, btn_ok, box_cost } = this.ui;
    cellsOf(list_goods, { draw: drawSlot, tap: offerSlot });
    // Reads the shop id at the tap, since it changes with the chosen tab.
    EngineUtil.bindClickEvent(btn_ok, () => m.Mall_m.model.requestRefreshMallGoods(m.Mall_m.shopId));
    EngineUtil.bindClickEvent(childrenOf(box_cost).icon, () => {
      const itemId = this.material?.item_id;
      if (itemId) void GameUtil.openItemsTip(itemId);
    });
  }

  override afterShow(): void {
    // The cost shows how many of the item the player holds, so it is redrawn when item counts
    // change.
    this.whileShown(m.bag_m.item_num_change, this.updateFresh);
  }

  updateShopList(): void {
    this.ui.list_goods.array = m.Mall_m.model.shopList.get(m.Mall_m.shopId) ?? [];
  }

  updateOneItem(): void {
    // The model has already put the bought slot into its list, so redrawing from there is enough.
    this.updateShopList();
  }

  /** Shows the item cost of a refresh. */
  updateFresh(): void {
    const { box_cost } = this.ui;
    const { material } = this;
    // There is no cost entry until the shop's data has arrived, and the entry may also be null;
    // both hide the cost box.
    box_cost.visible = Boolean(material);
    if (!material) return;
    const item = m.st.GetItemData(material.item_id);
    const held = m.bag_m.getNumByTabId(material.item_id);
    // The server's entry names the item, but the amount needed comes from the shop's table row.
    const needed = m.st.getMallItem(m.Mall_m.shopId)?.cost_item?.[1] ?? 0;
    const { rare, icon, num } = childrenOf(box_cost);
    rare.skin = rareFrameSrc[item?.rare ?? 1] ?? '';
    icon.skin = item?.src ?? '';
    num.text = `${held}/${needed}`;
    // Holding exactly enough counts as enough: 3/3 is green, 2/3 is red.
    num.color = held >= needed ? COLOR_GREEN : COLOR_RED;
  }

  private get material() {
    return m.Mall_m.model.freshList.get(m.Mall_m.shopId);
  }
}

function drawSlot(cell: CellOf<MallViewUI['list_goods']>, { id, item_id, item_bought }: Pt_ItemList): void {
  const item = m.st.GetItemData(item_id);
  const goods = m.st.getMallGoodsItem(id);
  // A price is a pair of currency and amount; goods without a table row show a price of 0.
  const [currency = 0, price = 0] = goods?.price ?? [];
  const isBought = Boolean(item_bought);
  cell.price.text = String(price);
  cell.name.text = titleOf(goods?.name ?? '', goods?.counts[1]);
  cell.icon.skin = item?.src ?? '';
  // A quality without a background of its own gets that of quality 1.
  cell.bg.skin = GoodsBgRareSkin[item?.rare ?? 0] || GoodsBgRareSkin[1]!;
  cell.goldIcon.skin = TopCoinSkin[currency] ?? '';
  cell.rare.visible = Boolean(goods?.rare);
  // Both states are written on every draw, so a cell reused for another slot does not keep its old
  // marks.
  for (const mark of [cell.soldOut, cell.soldoutmask]) mark.visible = isBought;
  for (const part of [cell.price, cell.name, cell.rare, cell.icon, cell.bg, cell.goldIcon]) part.gray = isBought;
}
