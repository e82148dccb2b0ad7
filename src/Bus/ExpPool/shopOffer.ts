import { TopCoinSkin } from '#src/config/currency';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';

/** The page of the shop that sells these items. */
const SHOP: ViewId = 390905;

/** An item that the player has or can buy. */
export interface Offer {
  readonly itemId: number;
  readonly held: number;
  /** Undefined if no shop sells the item. */
  readonly goodsId: number | undefined;
  readonly price: Pair | undefined;
}

/** `id` is either a shop goods id or an item id. */
export function offerOf(id: number): Offer {
  const goods = m.st.getMakertGenensData(id);
  const itemId = goods?.item?.[0]?.[0] ?? id;
  return { itemId, held: m.bag_m.getBagNumByItemId(itemId), goodsId: goods?.id, price: goods?.discount?.[0] };
}

/** Resolves with whether the item was bought. Before the shop opens, the player is told when it does. */
export async function buy({ goodsId }: Offer): Promise<boolean> {
  return goodsId !== undefined && m.funcOpen.isOpenOrExplain(SHOP) && m.shop.model.requestBuyGoods(goodsId);
}

/** Returns the data for an offer's price box. */
export const priceLook = ({ price }: Offer): { icon: string; price: string } => ({
  icon: TopCoinSkin[price?.[0] ?? 0] ?? '',
  price: FormatUtil.numTranfer(price?.[1]),
});
