import {
  MysteryShopMsg,
  type Pt_Itemfresh,
  type Pt_ItemList,
  type Pt_ShopInfo,
  type Sc_10050001,
  type Sc_10050004,
} from '#src/proto';

type Contents = Pick<Sc_10050001, 'item_list' | 'item_fresh' | 'fresh_num'>;

/** The stock of the mystery shops. */
export class MallModel {
  /** These three maps hold each shop's goods, refresh cost and refresh count, by shop id. */
  readonly shopList = new Map<number, readonly Pt_ItemList[]>();
  readonly freshList = new Map<number, Pt_Itemfresh | null>();
  readonly freshNum = new Map<number, number>();
  private hasFirstList = false;

  reciveMallTypeInfo(): void {
    m.netMgr.tagLogOn(MysteryShopMsg.ListenGetCanOpenShop, (...push) => this.onShops(...push), '监听神秘商店上线推送:');
  }

  requestMallData(shopId: number): void {
    m.netMgr.tagLogReq(MysteryShopMsg.GetShopInfo, { shop_id: shopId }, (isFine, reply, code) => {
      if (isFine) this.take(shopId, reply);
      else m.netMgr.showNetError(code);
    });
  }

  requestRefreshMallGoods(shopId: number): void {
    m.netMgr.tagLogReq(MysteryShopMsg.GetshopRefresh, { shop_id: shopId }, (isFine, reply, code) => {
      if (isFine) this.take(shopId, reply);
      else m.netMgr.showNetError(code);
    });
  }

  requestMallGoodsBuy(shopId: number, goodsId: number): void {
    m.netMgr.tagLogReq(MysteryShopMsg.Getpurchase, { shop_id: shopId, id: goodsId }, (isFine, reply, code) => {
      if (!isFine) {
        m.netMgr.showNetError(code);
        return;
      }
      const now = reply.item_info;
      if (!now) return;
      const slots = this.shopList.get(shopId) ?? [];
      this.shopList.set(
        shopId,
        slots.map((slot) => (slot.id === now.id ? now : slot)),
      );
      m.Mall_m.updateOneItem(shopId, now);
    });
  }

  private take(shopId: number, { item_list, item_fresh, fresh_num }: Contents): void {
    this.freshNum.set(shopId, fresh_num);
    this.shopList.set(shopId, item_list);
    this.freshList.set(shopId, item_fresh);
    m.Mall_m.updateShopList(shopId);
    m.Mall_m.updateFresh(shopId);
  }

  /** After the first message, a single shop stands for all shops of its type up to its level. */
  private onShops(isFine: boolean, reply: Sc_10050004 | undefined, code?: number): void {
    if (!isFine || !reply) {
      m.netMgr.showNetError(code);
      return;
    }
    const { shop_info } = reply;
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
