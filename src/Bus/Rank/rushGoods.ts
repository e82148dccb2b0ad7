import { sortBy } from 'es-toolkit';
import { type ItemLook, itemLook } from '#src/Bus/Common/itemLook';
import type { Pair } from '#src/config/rows/Row';
import type { Pt_ranking_activity_info } from '#src/proto';

/** An offer in a race's shop. */
export interface RushGoods extends ItemLook {
  /** Counted from 0. */
  readonly index: number;
  readonly itemId: number;
  readonly name: string;
  readonly price: string;
  readonly coin: string;
  /** Whether it costs real money. */
  readonly isPaid: boolean;
  readonly isBought: boolean;
}

type Offer = Pick<RushGoods, 'price' | 'coin' | 'isPaid'> & { readonly item: Pair };

/** Parses either [item, currency, price] or the id of a `cfg_recharge` row. */
function offerOf([first = 0, currency, price]: readonly number[]): Offer | undefined {
  if (currency !== undefined) {
    const coin = m.st.getCurrencyData(currency)?.src ?? '';
    return { item: [first, 1], price: String(price), coin, isPaid: false };
  }
  const product = m.st.getRechargeData(first);
  const item = product?.gift?.[0];
  return item && { item, price: `${(product.charge_count ?? 0) / 100}元`, coin: '', isPaid: true };
}

/** Returns the race's offers, with those still available first. */
export function rushGoods({ current_id, index_id }: Pt_ranking_activity_info): RushGoods[] {
  const packages = m.rank_m.getRankItem(current_id)?.diamond_packages ?? [];
  const goods = packages.flatMap((entry, index): RushGoods[] => {
    const offer = offerOf(entry);
    if (!offer) return [];
    const [itemId, count] = offer.item;
    const look = { ...itemLook(itemId), num: String(count) };
    return [
      { ...offer, ...look, index, itemId, name: m.st.GetItemName(itemId), isBought: index_id.includes(index + 1) },
    ];
  });
  return sortBy(goods, [({ isBought }) => Number(isBought)]);
}
