/*
 * Draws one cell for each pack the gift shop cache holds, and handles buying a pack or looking at
 * the bonus gift of its grid. Showing the view draws the cached rows first and then requests fresh
 * ones. Each row carries only a pack id and its remaining stock; the name, price and contents are
 * looked up in the config by that id. A successful purchase requests the rows again instead of
 * changing them here.
 */
import { text } from '#src/Bus/Common/text';
import { drawItem } from '#src/Bus/Shop/itemCells';
import { showPrice } from '#src/Bus/Shop/payment';
import { ShopKind, showOffer } from '#src/Bus/Shop/purchase';
import { LanguageId } from '#src/config/LanguageId';
import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import type { Pt_goods_msg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { GiftShopViewUI } from '#src/ui/scenes/shop/GiftShopViewUI';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ON_AMBER, SHORT_ON_AMBER } from '#src/ui/text/textColors';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ExtraGiftTip } from './ExtraGiftTip';

declare global {
  interface Views {
    GiftShopView: GiftShopView;
  }
}

type Gift = Tables['cfg_marketGift'];

const GREEN = '#62E643';

/** The gift shop, which shows the current pack of each grid. */
export class GiftShopView extends UIPanel<GiftShopViewUI> {
  static readonly _name = 'GiftShopView';
  static readonly ress = GiftShopViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GiftShopViewUI();
    cellsOf(this.ui.list_gift, {
      draw: drawOffer,
      buttons: { buy: ({ goods_id }) => buyOffer(goods_id), extra: ({ goods_id }) => showExtra(goods_id) },
    });
  }

  override onLanguage(): void {
    this.ui.txt_time.text = text(LanguageId.SHOP_GIFT_SHOP_TIME);
  }

  override afterShow(): void {
    void m.common_tab.showETabViewByType(TabViewType.Shop, GiftShopView._name);
    this.onUpdateUI();
    m.giftShop.proxy.shopReq();
    // Prices are coloured by what the player can afford, so a change of coins has to redraw the
    // cells even when the rows stay the same.
    this.whileShown(m.YMain.coinItemChange, this.redraw);
  }

  override onUpdateUI(): void {
    this.ui.list_gift.array = m.giftShop.cache.shops;
  }

  private redraw(): void {
    this.ui.list_gift.refresh();
  }
}

/**
 * A row whose id has no config returns early and leaves the cell as it was. The first item of the
 * pack supplies its name, icon and frame.
 */
function drawOffer(cell: CellOf<GiftShopViewUI['list_gift']>, { goods_id, goods_value }: Pt_goods_msg): void {
  const gift = m.st.getMarketGiftData(goods_id);
  if (!gift) return;
  const isSoldOut = goods_value === 0;
  const { explain = '', item, price, discount } = gift;
  const pack = m.st.GetItemData(item[0]?.[0] ?? 0);
  cell.title.text = explain;
  cell.name.text = pack?.name ?? '';
  cell.icon.skin = pack?.src ?? '';
  cell.frame.skin = rareFrameSrc[pack?.rare ?? 1] ?? '';
  cellsOf(cell.content, { draw: drawItem });
  cell.content.array = contentOf(gift);

  const cost = discount?.[0];
  // The first discount pair is [currency, amount], so [[1, 5]] costs 5 of currency 1. Without a
  // discount both fall back to 0, and the pack counts as free.
  const [currency = 0, amount = 0] = cost ?? [];
  const button = cell.buy;
  showPrice(cell.oldprice, price?.[0]);
  showPrice(cell.price, cost, m.YMain.isMoneyEnough(currency, amount, false) ? ON_AMBER : SHORT_ON_AMBER);
  cell.dot.visible = amount === 0;
  cell.priceBox.visible = !isSoldOut;
  button.visible = !isSoldOut;
  for (const mark of [cell.soldOut, cell.mask]) mark.visible = isSoldOut;

  // Has to come after the price box is set above, because it hides that box again for a bonus gift
  // that is ready to collect.
  showProgress(cell, gift, isSoldOut);
}

function buyOffer(giftId: number): void {
  const gift = m.st.getMarketGiftData(giftId);
  if (gift) buy(gift);
}

function showExtra(giftId: number): void {
  // The bonus gift, if a grid has one, is its last pack, so any pack of the grid leads to it.
  void m.uiMgr.showAndUpdateUI(ExtraGiftTip, m.giftShop.cache.getGridShops(giftId).at(-1));
}

/** The bonus gift lists its contents directly; other packs use their item's drop. */
function contentOf({ type_id, item }: Gift): readonly Pair[] {
  if (type_id) return item;
  const dropId = m.st.GetItemData(item[0]?.[0] ?? 0)?.dropid;
  return dropId ? (m.st.getGiftAllItemsAndGenes(dropId).items ?? []) : [];
}

/**
 * Counts the purchases that lead to the bonus gift. In a grid of packs 3, 4 and 5, where 5 has a
 * type_id, two purchases are needed. With 4 on offer one is done and one is left; with 5 on offer
 * both are done and the button collects the gift.
 */
function showProgress(cell: CellOf<GiftShopViewUI['list_gift']>, gift: Gift, isSoldOut: boolean): void {
  const { cache } = m.giftShop;
  const grid = cache.getGridShops(gift.id);
  const last = grid.at(-1);
  const extra = last?.type_id ? last : undefined;
  // The bonus gift is not a purchase itself, so it gets no step. A grid without one has a step for
  // every pack.
  const needed = extra ? grid.length - 1 : grid.length;
  // A sold-out pack fills all the steps, whatever the cache counts.
  const bought = isSoldOut ? needed : cache.getBuyProcess(gift.id);
  const isExtra = extra !== undefined && !isSoldOut && bought >= needed;

  const button = cell.buy;
  cell.price.visible = !isExtra;
  button.label = isExtra ? text(LanguageId.SHOP_GIFT_CAN_GET) : '';
  if (isExtra) cell.priceBox.visible = false;

  const line = cell.progress;
  RichTextUtil.setStyle(line, { width: line.width, height: line.height, fontSize: 22, color: '#C3D0DE' });
  line.innerHTML = extra ? progressText(isSoldOut, isExtra, needed - bought) : '';

  const { steps } = cell;
  cellsOf(steps, {
    draw: (step, isDone: boolean) => {
      step.on.visible = isDone;
    },
  });
  // With needed 3 and bought 1 this gives true, false, false.
  steps.array = Array.from({ length: needed }, (_, i) => i < bought);

  // Offers the preview only while the bonus gift is still to be earned.
  cell.extra.visible = extra !== undefined && !isSoldOut && !isExtra;
}

function progressText(isSoldOut: boolean, isExtra: boolean, left: number): string {
  if (isSoldOut) return text(LanguageId.SHOP_GIFT_HAD_GET);
  if (isExtra) return text(LanguageId.SHOP_GIFT_CAN_GET_BIG_GIFT);
  const count = `<span style='color:${GREEN}'>${left}</span>`;
  return `${text(LanguageId.SHOP_GIFT_BUY_1)}${count}${text(LanguageId.SHOP_GIFT_BUY_2)}`;
}

function buy({ id, type_id, discount }: Gift): void {
  const request = async (count: number): Promise<void> => {
    // A refused purchase ends here, without a toast or a new request for the rows.
    if (!(await m.shop.model.requestBuyGoods(id, count))) return;
    Toast.Show(text(LanguageId.SHOP_GIFT_BUY_SUCCESS));
    void m.giftShop.proxy.shopReq();
  };
  // The bonus gift is requested once, with neither the offer window nor a money check.
  if (type_id) {
    request(1);
    return;
  }
  const [currency = 0, amount = 0] = discount?.[0] ?? [];
  const pay = (count: number): void => {
    // The check covers the whole order: 3 packs at 5 need 15.
    if (m.YMain.isMoneyEnough(currency, count * amount, true, true)) request(count);
  };
  void showOffer({ kind: ShopKind.gift, id, label: text(LanguageId.SHOP_PROP_BUY_DINNER), buy: pay });
}
