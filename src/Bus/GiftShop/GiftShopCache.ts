import { once } from 'es-toolkit';
import type { Pt_goods_msg } from '#src/proto';

type Gift = Tables['cfg_marketGift'];

/** Row of cfg_general: the grid whose packs are sold individually. */
const TURN_GRID = 105;

/** The gift packs on offer. */
export class GiftShopCache {
  /** `goods_value` is the number that can still be bought. */
  shops: readonly Pt_goods_msg[] = [];
  private readonly grids = once(() => {
    const grids = new Map<number | undefined, Gift[]>();
    for (const gift of m.st.getAllMarketGiftData().values()) {
      grids.set(gift.shop_grid, [...(grids.get(gift.shop_grid) ?? []), gift]);
    }
    return grids;
  });

  updateShop(offers: readonly Pt_goods_msg[]): void {
    this.shops = offers;
  }

  getShopGoods(id: number): Pt_goods_msg | undefined {
    return this.shops.find(({ goods_id }) => goods_id === id);
  }

  isTurnGift(id: number): boolean {
    return m.st.getMarketGiftData(id)?.shop_grid === m.st.generalCfg(TURN_GRID);
  }

  /** Returns the packs in a pack's grid, which are sold one after another. */
  getGridShops(id: number): readonly Gift[] {
    const gift = m.st.getMarketGiftData(id);
    if (!gift) return [];
    return this.isTurnGift(id) ? [gift] : (this.grids().get(gift.shop_grid) ?? []);
  }

  /** Returns how many packs of the grid have been bought. */
  getBuyProcess(id: number): number {
    if (this.isTurnGift(id)) return this.getShopGoods(id)?.goods_value ? 0 : 1;
    const grid = this.getGridShops(id);
    return m.st.getMarketGiftData(id)?.type_id ? grid.length - 1 : grid.findIndex((gift) => gift.id === id);
  }

  /** Whether a free pack is available. */
  get shopRed(): boolean {
    return this.shops.some(({ goods_id, goods_value }) => {
      const gift = m.st.getMarketGiftData(goods_id);
      return goods_value > 0 && gift && (gift.type_id || gift.discount?.[0]?.[1] === 0);
    });
  }
}
