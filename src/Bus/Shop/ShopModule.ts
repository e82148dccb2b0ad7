import { NatureShop } from '#src/Bus/Mall/NatureShop';
import { PureWaterShop } from '#src/Bus/Mall/PureWaterShop';
import { ReChargeView } from '#src/Bus/Recharge/ReChargeView';
import { VIP_VIEW } from '#src/Bus/Vip/VipModule';
import { VipUIView } from '#src/Bus/Vip/VipUIView';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { ViewIdConst } from '#src/config/viewIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY, LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { keepFresh, refetchLater } from '#src/framework/network/keepFresh';
import type { Pt_goods_msg } from '#src/proto';
import { ETabUIView } from '#src/ui/tab/ETabUIView';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { Toast } from '#src/ui/tips/Toast';
import { GeneShopView } from './GeneShopView';
import { type GoodsEntry, type GoodsRow, getShopItemData, isKnown, rowsFrom } from './goodsList';
import { PropShopView } from './PropShopView';
import { isAffordable } from './payment';
import { ShopModel } from './ShopModel';
import { shopTabs } from './shopPages';

declare global {
  interface Modules {
    shop: ShopModule;
  }
}

const prop = { first: 10_001, end: 20_000 };
const gene = { first: 20_001, end: 30_000 };
const UNLIMITED = 999;

/** The shop window: the goods on its pages and their remaining purchase limits. */
@Injectable(moduleInjector)
export class ShopModule extends Module {
  static override readonly _name = 'shop';

  readonly model = new ShopModel();
  /** Purchase counts of limited goods. */
  HasBuyList: readonly Pt_goods_msg[] = [];
  /** How many more the player can use, for items of which he needs only so many. */
  needs: ReadonlyMap<number, number> = new Map();
  geneData: readonly GoodsEntry[] = [];
  /** Whether each class has a gene that the player can buy now. */
  readonly geneShopRedDic = new Map<number, boolean>();
  geneShopRedState = false;
  /** The view to notify of a new VIP level. */
  vipView: VipUIView | undefined;
  private propView: PropShopView | undefined;
  private geneView: GeneShopView | undefined;
  /** The view to notify of purchases. */
  reChargeView: ReChargeView | undefined;

  override afterStart(): void {
    for (const view of [GeneShopView, PropShopView, ReChargeView, VipUIView]) m.uiMgr.registUI(view);
    m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
    m.gEventMgr.on(LOGIN_END_EVENT, () => this.refreshGeneShopList(), this);
  }

  override afterLogin(): void {
    // VIP levels count before their page opens.
    this.model.reciveVipLvChange();
    m.common_tab.registETabView({ type: TabViewType.Shop, isShowTabBar: true, tabBtns: shopTabs() });
  }

  onFuncOpen({ view_id }: { readonly view_id: ViewId }): void {
    if (view_id === ViewIdConst.UI_SHOP) {
      m.YMain.coinItemChange.add(this.upGeneJobRed, this);
      // Some goods are sold again every day.
      refetchLater(this.refreshPropShopList);
      refetchLater(this.refreshGeneShopList);
    }
    if (view_id === VIP_VIEW) this.onReviceVipLvChange();
  }

  onReviceVipLvChange(): void {
    keepFresh(this.model.requestVipLvData, this.model);
  }

  // ── Opening the pages ──

  readonly showReChargeView = (): void => {
    if (m.env.isBanshu) {
      Toast.Show(m.st.getLanguage(LanguageId.SHOP_FUNC_OPEN_TIPS));
      return;
    }
    // This is opened from any window, so close another tabbed window or its page would stay below this one.
    if (!m.common_tab.isShowETabViewByType(TabViewType.Shop)) m.common_tab.hideETabView();
    void m.uiMgr.showUI(ReChargeView);
  };
  /** Opens the item shop, at an item if one is given. */
  readonly showPropShopView = async (itemId?: number): Promise<void> => {
    m.common_tab.hideETabView();
    await m.common_tab.showETabViewByType(TabViewType.Shop, PropShopView._name);
    if (itemId) m.uiMgr.shownUI(PropShopView)?.showItem(itemId);
  };
  readonly showGeneShopView = (): Promise<void> => {
    m.uiMgr.hideUI(ETabUIView);
    return m.common_tab.showETabViewByType(TabViewType.Shop, GeneShopView._name);
  };
  readonly showNatureShopView = (): void => {
    m.common_tab.hideETabView();
    void m.uiMgr.showUI(NatureShop);
  };
  readonly showWaterShopView = (): void => {
    m.common_tab.hideETabView();
    void m.uiMgr.showUI(PureWaterShop);
  };
  readonly showGiftShopView = () => m.giftShop.showGiftShopView();

  // ── Pages to notify ──

  registPropView(view: PropShopView): void {
    this.propView = view;
    void this.refreshPropShopList();
  }
  registGeneView(view: GeneShopView): void {
    this.geneView = view;
    void this.refreshGeneShopList();
  }
  registReChargeView(view: ReChargeView): void {
    this.reChargeView = view;
  }
  registVipUIView(view: VipUIView): void {
    this.vipView = view;
  }

  // ── Goods ──

  readonly refreshPropShopList = async (): Promise<void> => {
    const reply = await this.model.requestCheckShopingInfo();
    if (!reply) return;
    const rows = rowsFrom(prop.first, prop.end).filter((row) => this.neededOf(row) > 0);
    this.propView?.updateData(getShopItemData(rows, reply.buy_list));
  };

  readonly refreshGeneShopList = async (): Promise<void> => {
    const reply = await this.model.requestCheckShopingInfo();
    if (!reply) return;
    this.geneData = getShopItemData(rowsFrom(gene.first, gene.end, true), reply.buy_list);
    this.upGeneJobRed();
  };

  findhasBuyNum(goodsId: number): number {
    return this.HasBuyList.filter(({ goods_id }) => goods_id === goodsId).at(-1)?.goods_value ?? 0;
  }

  /** Returns how many more can be bought now. */
  remainBuyNum(goodsId: number): number {
    const row = m.st.getMakertGenensData(goodsId);
    const { permanent_purchase, weekly_purchase, daily_purchase, buy } = row ?? {};
    const limit = permanent_purchase || weekly_purchase || daily_purchase || buy;
    return Math.min(limit ? limit - this.findhasBuyNum(goodsId) : UNLIMITED, row ? this.neededOf(row) : UNLIMITED);
  }

  /** Returns how many more packs of the goods are useful. Of the last one, it may be a part. */
  private neededOf({ item }: GoodsRow): number {
    const [kind, pieces] = item?.[0] ?? [0, 1];
    return Math.ceil((this.needs.get(kind) ?? UNLIMITED) / pieces);
  }

  /** Returns all class ids, with those of the player's heroes first. */
  getHeroData(): number[] {
    const own = m.role_m.getLineUp().map(({ role_id }) => role_id);
    const all: number[] = [];
    for (let id = 1; id <= 99 && m.st.table.cfg_hero.row(id); id++) all.push(id);
    return [...new Set([...own, ...all])];
  }

  readonly isGeneEnough = isAffordable;

  // ── Red dots ──

  readonly ShopShowRedDot = (): boolean => m.giftShop.getGiftShopTabRedDot() || this.geneShopRedState;
  getGeneShopRedState(): boolean {
    return this.geneShopRedState;
  }
  getGeneJobRed(classId: number): boolean {
    return this.geneShopRedDic.get(classId) ?? false;
  }

  /** A class gets a red dot if its first goods can be bought. */
  readonly upGeneJobRed = (): void => {
    this.geneShopRedState = false;
    for (const { role_id } of m.role_m.getLineUp()) {
      const first = this.geneData.find(
        ({ bSoldOut, data }) => !bSoldOut && data.hero_id?.includes(role_id) && isKnown(data),
      );
      const isRed = first !== undefined && isAffordable(first.data.discount);
      this.geneShopRedDic.set(role_id, isRed);
      this.geneShopRedState ||= isRed;
    }
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.shop);
    this.geneView?.updateData(this.geneData);
    this.geneView?.upView();
  };
}
