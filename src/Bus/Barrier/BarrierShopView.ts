/*
 * Lists the offers held in the barrier cache together with the player's diamonds and gold. Each
 * refresh rebuilds the whole display from the cache and the current balances. It runs on opening,
 * after a successful request, and whenever the balances change. Offers are stored as award row
 * ids, which offerCell turns into cells.
 */
import { itemLook } from '#src/Bus/Common/itemLook';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { TopCoinSkin, TopCoinType } from '#src/config/currency';
import { ResConfig } from '#src/config/ResConfig';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import type { RecordOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { BarrierShopUI } from '#src/ui/scenes/barrier/BarrierShopUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { showItemTip } from './BarrierReward';
import { awardRow } from './barrierTypes';

const { headicon } = ResConfig.engineUIRes.atlas;

interface OfferCell extends RecordOf<BarrierShopUI['list_shop'], 'frame' | 'icon' | 'num' | 'name' | 'coin' | 'price'> {
  readonly id: number;
  readonly item: number;
  readonly isAffordable: boolean;
}

/** The shop with the offers unlocked by fights. */
export class BarrierShopView extends UIPanel<BarrierShopUI> {
  static readonly _name = 'BarrierShopView';
  static readonly ress = [...BarrierShopUI.ress, headicon];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new BarrierShopUI();
    popUpOf(this.ui.popView, () => this.onHide());
    cellsOf(this.ui.list_shop, {
      draw: ({ btn_buy }, { isAffordable }: OfferCell) => {
        // An offer the player cannot pay for stays visible with its button disabled.
        btn_buy.enabled = isAffordable;
      },
      buttons: {
        btn_buy: ({ id }) => this.refreshAfter(m.barrier.proxy.shopBuyReq(id)),
        icon: ({ item }) => showItemTip(item),
      },
    });
  }

  override afterShow(): void {
    this.refresh();
    // A change of balance affects more than the two totals: it can also enable or disable the buy
    // buttons, so everything is redrawn.
    this.whileShown(m.YMain.coinItemChange, this.refresh);
    // A new day runs the whole method again and so asks for the new stock.
    this.whileShown(NEW_DAY_EVENT, this.afterShow);
    void this.refreshAfter(m.barrier.proxy.shopReq());
  }

  private async refreshAfter(request: Promise<boolean>): Promise<void> {
    // A failed request or purchase leaves the display as it was.
    if (await request) this.refresh();
  }

  private refresh(): void {
    const { txt_diamond, txt_gold, txt_count, list_shop, box_empty } = this.ui;
    txt_diamond.text = FormatUtil.numTranfer(m.YMain.getMoney(TopCoinType.diamond));
    txt_gold.text = FormatUtil.numTranfer(m.YMain.getMoney(TopCoinType.gold_coin));
    // The same id may occur several times and then gives several cells. Ids without a complete
    // offer are dropped, so the count below covers just what is listed.
    const offers = m.barrier.cache.shopList.flatMap(offerCell);
    txt_count.text = String(offers.length);
    list_shop.array = offers;
    list_shop.visible = offers.length > 0;
    box_empty.visible = offers.length === 0;
  }
}

/**
 * Returning an empty array instead of a cell makes flatMap skip the id.
 */
function offerCell(id: number): OfferCell | [] {
  const { sell_item, sell_price } = awardRow(id) ?? {};
  if (!sell_item || !sell_price) return [];
  // For sell_item [10, 5] and sell_price [1, 60] the cell offers five of item 10 for 60 of
  // currency 1. It is affordable from a balance of exactly 60.
  const [item, count] = sell_item;
  const [currency, price] = sell_price;
  return {
    id,
    item,
    ...itemLook(item),
    num: `x${FormatUtil.numTranfer(count)}`,
    name: m.st.GetItemData(item)?.name ?? '',
    coin: TopCoinSkin[currency] ?? '',
    price: String(price),
    isAffordable: m.YMain.getMoney(currency) >= price,
  };
}
