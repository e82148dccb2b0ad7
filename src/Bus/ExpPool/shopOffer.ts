import { TopCoinSkin } from '#src/config/currency';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';

/** An item that the player has or can buy. */
export interface Offer {
  readonly itemId: number;
  readonly held: number;
  /** None for an item that no shop has. */
  readonly goodsId: number | undefined;
  readonly price: Pair | undefined;
}

/** Of goods, or of an item itself. */
export function offerOf(id: number): Offer {
  const goods = m.st.getMakertGenensData(id);
  const itemId = goods?.item?.[0]?.[0] ?? id;
  return { itemId, held: m.bag_m.getBagNumByItemId(itemId), goodsId: goods?.id, price: goods?.discount?.[0] };
}

/** What fills the box with an offer's price. */
export const priceLook = ({ price }: Offer): { icon: string; price: string } => ({
  icon: TopCoinSkin[price?.[0] ?? 0] ?? '',
  price: FormatUtil.numTranfer(price?.[1]),
});
