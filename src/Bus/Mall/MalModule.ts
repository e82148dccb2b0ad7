import { TopCoinType } from '#src/config/currency';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import type { Pt_ItemList, Pt_ShopInfo } from '#src/proto';
import { ETabBtn } from '#src/ui/tab/ETabBtn';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { MallModel } from './MallModel';
import { MallUIView } from './MallUIView';

declare global {
  interface Modules {
    Mall_m: MalModule;
  }
}

/** The page of a mystery shop. */
export interface MysteryPage {
  isShow(): boolean;
  updateShopList(): void;
  updateFresh(): void;
  updateOneItem(slot: Pt_ItemList): void;
}

/** Shops with a view of their own: the shop type and its row of `cfg_uiview`. */
const nature = { type: 3, viewId: 390901 };
const water = { type: 4, viewId: 390906 };

/** The mystery shops. The server decides which are open. */
@Injectable(moduleInjector)
export class MalModule extends Module {
  static override readonly _name = 'Mall_m';

  readonly model = new MallModel();
  natureShopId = 0;
  waterShopId = 0;
  /** The shop whose page was chosen last. */
  shopId = 0;
  private page: MysteryPage | undefined;
  private readonly known = new Set<number>();

  readonly ListenGetCanOpenShop = (): void => {
    this.model.reciveMallTypeInfo();
    m.gEventMgr.on(NEW_DAY_EVENT, this.restock, this);
  };

  /** The server has new goods every day. */
  private restock(): void {
    if (this.page?.isShow()) void this.model.requestMallData(this.shopId);
  }

  /** Adds the new shops. They are sorted by level, so the highest one of a type wins. */
  setShopTypeInfo(shops: readonly Pt_ShopInfo[]): void {
    for (const { shop_id, shop_type } of shops) {
      if (this.known.has(shop_id)) continue;
      this.known.add(shop_id);
      if (shop_type === nature.type) {
        this.natureShopId = shop_id;
        m.YMain.set_is_open(nature.viewId, true);
      } else if (shop_type === water.type) {
        this.waterShopId = shop_id;
        m.YMain.set_is_open(water.viewId, true);
      } else {
        this.addTab(shop_id);
      }
    }
  }

  onTabSelected(key: string, page: MysteryPage): void {
    this.shopId = Number(key);
    this.page = page;
    void this.model.requestMallData(this.shopId);
  }

  readonly openMall = (): Promise<void> => m.common_tab.showETabViewByType(TabViewType.Mall);

  // ── Page data ──

  updateShopList(shopId: number): void {
    this.shownPage(shopId)?.updateShopList();
  }
  updateFresh(shopId: number): void {
    this.shownPage(shopId)?.updateFresh();
  }
  updateOneItem(shopId: number, slot: Pt_ItemList): void {
    this.shownPage(shopId)?.updateOneItem(slot);
  }

  readonly natureDot = (): boolean => false;
  readonly dotFunc = (): boolean => false;

  private shownPage(shopId: number): MysteryPage | undefined {
    return shopId === this.shopId && this.page?.isShow() ? this.page : undefined;
  }

  private addTab(shopId: number): void {
    const { shop_name = '', shop_icon } = m.st.getMallItem(shopId) ?? {};
    const coins = [TopCoinType.diamond, TopCoinType.gold_coin];
    const { Mall } = TabViewType;
    const tab = ETabBtn.create(Mall, MallUIView, shop_name, shop_icon, shop_name, coins, undefined, '', String(shopId));
    tab.selectedFunc = (key: string, page: MallUIView) => this.onTabSelected(key, page);
    m.common_tab.registETabBtn(tab);
  }
}
