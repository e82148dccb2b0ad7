/*
 * Connects the gift shop to the server, its tab and the main screen. The proxy fetches the offers
 * and stores them in the cache, and the module then refreshes whatever displays them.
 */
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { TopCoinType } from '#src/config/currency';
import { ViewIdConst } from '#src/config/viewIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { NetProxy } from '#src/framework/network/NetProxy';
import { askFor } from '#src/framework/network/replies';
import { ShopMsg } from '#src/proto';
import { ETabBtn } from '#src/ui/tab/ETabBtn';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { GiftShopCache } from './GiftShopCache';
import { GiftShopView } from './GiftShopView';

declare global {
  interface Modules {
    giftShop: GiftShopModule;
  }
}

const { honner, gold_coin, diamond } = TopCoinType;

export class GiftShopProxy extends NetProxy<GiftShopCache> {
  readonly shopReq = async (): Promise<void> => {
    const shop = await askFor(ShopMsg.giftOffers, { id: 0 });
    // Without a reply, the previous offers stay in place.
    if (!shop) return;
    // The cache must be filled first, since the red dots refreshed by the next call are computed
    // from it.
    this._cache.updateShop(shop.buy_list);
    m.giftShop.updateShop();
  };
}

/** Gift packs sold for in-game currencies. */
@Injectable(moduleInjector)
export class GiftShopModule extends Module {
  static override readonly _name = 'giftShop';

  readonly cache = new GiftShopCache();
  readonly proxy = new GiftShopProxy(this.cache);

  override afterLogin(): void {
    whenOpen(ViewIdConst.UI_SHOP, () => keepFresh(this.proxy.shopReq, this.proxy));
    const coins = [honner, gold_coin, diamond];
    // Evaluated on each check, so the tab follows the current offers.
    const isDotted = (): boolean => this.cache.shopRed;
    m.common_tab.registETabBtn(
      ETabBtn.createById(ViewIdConst.UI_SHOP, TabViewType.Shop, GiftShopView, coins, isDotted),
    );
  }

  /**
   * The view is redrawn only while it is shown, but the tab and the main button are refreshed in
   * any case.
   */
  updateShop(): void {
    m.uiMgr.shownUI(GiftShopView)?.onUpdateUI();
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.shop);
  }

  /**
   * An arrow property, so it can be passed on as a callback without losing `this`.
   */
  readonly showGiftShopView = (): Promise<void> =>
    m.common_tab.showETabViewByType(TabViewType.Shop, GiftShopView._name);
  readonly getGiftShopTabRedDot = (): boolean => this.cache.shopRed;
}
