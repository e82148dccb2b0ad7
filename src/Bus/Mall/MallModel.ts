import { onPush } from '#src/framework/network/onPush';
import { askFor } from '#src/framework/network/replies';
import {
  MysteryShopMsg,
  type Pt_Itemfresh,
  type Pt_ItemList,
  type Pt_ShopInfo,
  type Sc_10050001,
  type Sc_10050004,
} from '#src/proto';
import { catchSecondTap } from '#src/ui/layers/strayTaps';

type Contents = Pick<Sc_10050001, 'item_list' | 'item_fresh' | 'fresh_num'>;

/** The stock of the mystery shops. */
export class MallModel {
  /** These three maps hold each shop's goods, refresh cost and refresh count, by shop id. */
  readonly shopList = new Map<number, readonly Pt_ItemList[]>();
  readonly freshList = new Map<number, Pt_Itemfresh | null>();
  readonly freshNum = new Map<number, number>();
  private hasFirstList = false;

  reciveMallTypeInfo(): void {
    onPush(MysteryShopMsg.ListenGetCanOpenShop, (push) => this.onShops(push));
  }

  async requestMallData(shopId: number): Promise<void> {
    const reply = await askFor(MysteryShopMsg.GetShopInfo, { shop_id: shopId });
    if (reply) this.take(shopId, reply);
  }

  async requestRefreshMallGoods(shopId: number): Promise<void> {
    const reply = await askFor(MysteryShopMsg.GetshopRefresh, { shop_id: shopId });
    if (!reply) return;
    // The second tap of a double tap would pay for another refresh.
    catchSecondTap();
    this.take(shopId, reply);
  }

  async requestMallGoodsBuy(shopId: number, goodsId: number): Promise<void> {
    const reply = await askFor(MysteryShopMsg.Getpurchase, { shop_id: shopId, id: goodsId });
    const now = reply?.item_info;
    if (!now) return;
    const slots = this.shopList.get(shopId) ?? [];
    this.shopList.set(
      shopId,
      slots.map((slot) => (slot.id === now.id ? now : slot)),
    );
    m.Mall_m.updateOneItem(shopId, now);
  }

  private take(shopId: number, { item_list, item_fresh, fresh_num }: Contents): void {
    this.freshNum.set(shopId, fresh_num);
    this.shopList.set(shopId, item_list);
    this.freshList.set(shopId, item_fresh);
    m.Mall_m.updateShopList(shopId);
    m.Mall_m.updateFresh(shopId);
  }

  /** After the first message, a single shop stands for all shops of its type up to its level. */
  private onShops({ shop_info }: Sc_10050004): void {
    const [only] = shop_info;
    const shops = this.hasFirstList && only && shop_info.length === 1 ? allUpTo(only) : [...shop_info];
    this.hasFirstList = true;
    m.Mall_m.setShopTypeInfo(shops.sort((a, b) => a.shop_lvl - b.shop_lvl));
  }
}

const allUpTo = ({ shop_type, shop_lvl }: Pt_ShopInfo): Pt_ShopInfo[] =>
  [...m.st.getAllMall().values()]
    .filter(({ type, lvl = 0 }) => type === shop_type && lvl <= shop_lvl)
    .map(({ id, type, lvl = 0 }) => ({ shop_id: id, shop_type: type, shop_lvl: lvl }));
