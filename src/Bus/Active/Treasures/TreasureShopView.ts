/*
 * Lists every row of the shop's config with the purchases still left, which are the row's limit
 * minus what the server reports as bought. Tapping an offer opens a tip whose button sends the
 * purchase. The view does not alter its list itself: it rebuilds all offers whenever the treasures
 * or the player's coins change, so limits and price colours stay in step.
 */
import { text } from '#src/Bus/Common/text';
import { TopCoinSkin, TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { TreasureShopViewUI } from '#src/ui/scenes/Treasures/TreasureShopViewUI';
import { ON_AMBER, SHORT_ON_AMBER } from '#src/ui/text/textColors';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { drawItemLook } from './drawItemLook';
import { showTipWithButton, TREASURES_CHANGED_EVENT, timeLeftText } from './treasureState';

interface Offer {
  readonly cfg_data: Tables['cfg_treasureshop'];
  /** Remaining purchases. */
  readonly num: number;
}

function drawOffer(cell: CellOf<TreasureShopViewUI['list_goods']>, { cfg_data, num }: Offer): void {
  const {
    goods_id,
    frequency,
    price: [currency, amount],
  } = cfg_data;
  // Every currency other than diamonds is compared with the gold coins.
  const owned = currency === TopCoinType.diamond ? m.YMain.Diamond : m.YMain.goldCoin;
  drawItemLook(cell, goods_id);
  cell.title.text = m.st.GetItemName(goods_id);
  // Shows what was bought, not what is left: a limit of 5 with 3 remaining reads 2/5.
  cell.limit.text = `限购(${frequency - num}/${frequency})`;
  cell.coin.skin = TopCoinSkin[currency] ?? '';
  cell.price.text = String(amount);
  // Owning exactly the price counts as enough.
  cell.price.color = owned >= amount ? ON_AMBER : SHORT_ON_AMBER;
  cell.soldOut.visible = num <= 0;
}

function offer({ cfg_data: { id, goods_id }, num }: Offer): void {
  // A sold-out offer stays in the list, but tapping it does nothing.
  if (num > 0) void showTipWithButton(goods_id, text(LanguageId.SHOP_BUY), () => void m.active_m.reqTreasuresBuy(id));
}

/** The wandering merchant, who sells a limited number of each of his goods. */
export class TreasureShopView extends UIPanel<TreasureShopViewUI> {
  static readonly _name = 'TreasureShopView';
  static readonly ress = [
    ...TreasureShopViewUI.ress,
    'uiRes/imgs/img_merchant_bg.png',
    'hero_pics/npc_shangren.png',
    ResConfig.engineUIRes.atlas.headicon,
  ];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;
  override isPage = true;

  override afterInit(): void {
    this.ui = new TreasureShopViewUI();
    cellsOf(this.ui.list_goods, { draw: drawOffer, tap: offer });
  }

  override afterShow(): void {
    this.onUpdateUI();
    this.showTime();
    // The direct call above fills in the time at once; the loop only keeps it current.
    this.loopWhileShown(1000, this.showTime);
    this.whileShown(TREASURES_CHANGED_EVENT, this.onUpdateUI);
    // A change in coins alters no limit, but the price colours depend on it.
    this.whileShown(m.YMain.coinItemChange, this.onUpdateUI);
  }

  override onUpdateUI(): void {
    const purchases = m.active_m.treasuresData?.mall_list ?? [];
    this.ui.list_goods.array = Array.from(m.st.table.cfg_treasureshop.rows.values(), (cfg_data): Offer => {
      // Goods missing from the server's list have not been bought, so before any data arrives
      // every offer shows its full limit.
      const bought = purchases.find(({ base_id }) => base_id === cfg_data.id)?.num ?? 0;
      return { cfg_data, num: cfg_data.frequency - bought };
    });
  }

  private showTime(): void {
    this.ui.txt_time.text = timeLeftText();
  }
}
