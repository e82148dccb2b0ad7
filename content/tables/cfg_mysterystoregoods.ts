/*
 * Flattens the shops' goods groups into one row per offer. A group's key and an offer's position
 * give the row its id, while name and rarity are looked up in the goods table by item id.
 */
import { goods } from '#content/features/goods';
import { currency, goodsIds as item } from '#content/features/shopGoods';
import { talentItems } from '#content/features/talents';

const { diamond, gold, talent, water } = currency;

/** [item, count, currency, price, weight] */
type Offer = readonly [item: number, count: number, kind: number, price: number, rate?: number];

/** Groups of goods that a shop's slots draw from. */
const groups: Readonly<Record<number, readonly Offer[]>> = {
  11: [[item.sample, 3, diamond, 99]],
  12: [
    [item.nano, 30, gold, 500],
    [item.catalyst, 10, gold, 900],
    [item.crystal, 10, gold, 900],
    [item.alloy, 10, gold, 1100],
    [item.potion, 5, gold, 1000],
    [item.mystery, 1, diamond, 15, 5],
    [item.ticket, 2, diamond, 25],
    [item.warrant, 1, diamond, 24],
    [item.injection, 1, diamond, 25, 3],
    [item.ruby, 2, gold, 900],
    [200141, 1, gold, 900, 3],
    [200143, 3, gold, 700],
  ],
  31: [
    [talentItems.box, 1, talent, 30, 30],
    [talentItems.shortReset, 1, talent, 60, 5],
    [item.sample, 1, talent, 30],
    [item.pureAffinity, 2, talent, 25],
    [item.affinity, 10, talent, 30],
    [item.catalyst, 20, talent, 40],
    [item.strength, 1, talent, 50],
    [200181, 1, talent, 40],
    [200182, 1, talent, 40],
    [200183, 1, talent, 80, 4],
    [200184, 1, talent, 80, 2],
    [item.injection, 1, talent, 120, 3],
  ],
  41: [
    [item.nano, 50, water, 25],
    [item.alloy, 10, water, 30],
    [item.crystal, 10, water, 25],
    [item.strongPotion, 2, water, 40],
    [item.ticket, 1, water, 20],
    [200171, 2, water, 20],
    [200172, 2, water, 20],
    [200173, 3, water, 15],
    [item.mystery, 1, water, 60, 4],
    [200132, 1, water, 100, 3],
  ],
};

/**
 * A linear search, undefined for an unknown item. Its callers then fall back to an empty name and
 * to not rare.
 */
const rowOf = (id: number) => goods.find((row) => row.id === id);
/**
 * Goods without a rare value count as 0 and stay below the threshold of 4.
 */
const isRare = (id: number): boolean => (rowOf(id)?.rare ?? 0) >= 4;

/**
 * Object.entries yields keys as text, hence Number(group). The sixth offer of group 12 gets id
 * 1206, so inserting an offer in the middle renumbers those after it, and a group can hold at most
 * 99 before running into the next hundred. Offers without a weight get 10.
 */
export default Object.entries(groups).flatMap(([group, offers]) =>
  offers.map(([itemId, count, kind, price, rate = 10], index) => ({
    id: 100 * Number(group) + index + 1,
    group: Number(group),
    name: rowOf(itemId)?.name ?? '',
    counts: [itemId, count] as const,
    price: [kind, price] as const,
    rate,
    ...(isRare(itemId) && { rare: 1 }),
  })),
) satisfies Tables['cfg_mysterystoregoods'][];
