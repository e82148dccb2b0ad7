/*
 * Lists general items with their prices and countdowns, and can scroll to one that a link asks
 * for. The goods come from m.shop through updateData, which may run before the scene is built or
 * while the view is hidden, so afterInit and afterShow apply the stored entries again. As
 * countdowns end, tick shortens these entries and asks for new ones.
 */
import { timer } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { PropShopViewUI } from '#src/ui/scenes/shop/PropShopViewUI';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { drawGoods } from './goodsCells';
import type { GoodsEntry } from './goodsList';
import { buyGoods, ShopKind, showOffer } from './purchase';

declare global {
  interface Views {
    PropShopView: PropShopView;
  }
}

/** The shop for general items. */
export class PropShopView extends UIPanel<PropShopViewUI> {
  static readonly _name = 'PropShopView';
  static readonly ress = PropShopViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Undefined until the first reply, which differs from an empty list: only undefined makes
   * afterShow request the goods.
   */
  private entries: readonly GoodsEntry[] | undefined;
  /** The item that a link has led to, until the goods have arrived. */
  private sought = 0;

  constructor() {
    super();
    m.shop.registPropView(this);
  }

  override afterInit(): void {
    this.ui = new PropShopViewUI();
    cellsOf(this.ui.geneList, {
      draw: (cell, entry: GoodsEntry) => drawGoods(cell, entry, true),
      tap: (entry) => this.offer(entry),
    });
    // Draws goods whose reply came before the scene existed, when updateData could only store
    // them.
    if (this.entries) this.updateData(this.entries);
  }

  override afterShow(): void {
    void m.common_tab.showETabViewByType(TabViewType.Shop, PropShopView._name);
    if (this.entries) this.updateData(this.entries);
    else void m.shop.refreshPropShopList();
    this.whileShown(m.YMain.coinItemChange, this.refreshPrices);
  }

  override afterHide(): void {
    // Forgets an item that is still waited for, so that a later reply doesn't scroll to it.
    this.sought = 0;
  }

  /** Scrolls to an item. */
  showItem(itemId: number): void {
    this.sought = itemId;
    if (this.entries) this.showSought(this.entries);
  }

  private showSought(entries: readonly GoodsEntry[]): void {
    // Any item of a pack can match, not just the first. If none does, the list stays where it is,
    // and the search is dropped all the same.
    const place = entries.findIndex(({ data }) => data.item?.some(([id]) => id === this.sought));
    if (place >= 0) this.ui.geneList.scrollTo(place);
    this.sought = 0;
  }

  private refreshPrices(): void {
    this.ui.geneList.refresh();
  }

  updateData(entries: readonly GoodsEntry[]): void {
    this.entries = entries;
    if (!this.ui) return;
    this.ui.geneList.array = entries;
    // This comes after the array is set, because the place found is an index into the new entries.
    if (this.sought) this.showSought(entries);
    timer.clear(this, this.tick);
    if (entries.some(({ bSoldOut }) => bSoldOut)) this.loopWhileShown(1000, this.tick);
  }

  /** Shows the restock times, and refetches the list when one is over. */
  private tick(): void {
    const { entries = [] } = this;
    // Goods that can be bought have undefined here and stay. Those at 0 are dropped, so the list
    // gets shorter only once for them and the request isn't repeated each second.
    this.entries = entries.filter(({ nReSetTime }) => nReSetTime !== 0);
    this.ui.geneList.array = this.entries;
    if (this.entries.length < entries.length) void m.shop.refreshPropShopList();
  }

  private offer(entry: GoodsEntry): void {
    const { id } = entry.data;
    // The lower of the remaining limit and the need counts. With a daily limit of 5 and 2 bought,
    // 3 are left; if the player needs 7 pieces and a pack holds 5, two packs are enough, so most
    // is 2.
    const offer = { kind: ShopKind.prop, id, most: m.shop.remainBuyNum(id) };
    if (entry.bSoldOut) void showOffer(offer);
    else {
      const label = m.st.getLanguage(LanguageId.SHOP_PROP_BUY_DINNER);
      const buy = async (count: number): Promise<void> => {
        if (await buyGoods(entry, count)) void m.shop.refreshPropShopList();
      };
      void showOffer({ ...offer, label, buy });
    }
  }
}
