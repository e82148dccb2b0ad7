/** The shops for goods, genes and gift packs. */

import { uniq } from 'es-toolkit';
import { demand, pay } from '#server/features/assets';
import { giveItems, sell, stillNeeded } from '#server/features/bag/index';
import { isFunctionOpen } from '#server/features/functions';
import { giveGenes } from '#server/features/genes/gains';
import { requireLevels } from '#server/features/heroes/Hero';
import { ownsClass } from '#server/features/heroes/lineUp';
import { hasWonStage } from '#server/features/stageProgress';
import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { noteGift, offersOf } from './gifts';
import { boughtNow, leftNow, notePurchase, purchasesOf } from './limits';
import './mystery';
import { ShopMsg } from '#src/proto';
import { isUsable } from './uses';

/** Row of cfg_functionopen. */
const SHOPS = 380902;
/**
 * Upper bound for the count in a single request, whatever the goods' own limit is.
 */
const MOST_AT_ONCE = 999;

/**
 * Scales the amounts and keeps the ids: [[7, 100]] times 3 becomes [[7, 300]].
 */
const times = (pairs: readonly Pair[], count: number): Pair[] => pairs.map(([id, amount]) => [id, amount * count]);

/**
 * All conditions come before the exchange, and the purchase is noted last, so a refused one
 * doesn't use up the limit.
 */
function buyGoods(player: Player, row: Tables['cfg_marketItemgene'], count: number): void {
  const { hero_id, buy_lv, gene_commodity, item = [], discount = [] } = row;
  if (buy_lv) requireLevels(player, buy_lv);
  if (hero_id && !hero_id.some((classId) => ownsClass(player, classId))) refuse(Code.noSuchClass);
  if (count > leftNow(player, row)) refuse(Code.noTriesLeft);
  // The first gene alone decides which stage must be won. Without a gene or an `instanceplot`
  // there is no such condition.
  const stage = gene_commodity && player.game.st.GetGeneItemData(gene_commodity[0]![0])?.instanceplot;
  if (stage && !hasWonStage(player, stage)) refuse(Code.notOpen);
  // Only the first pair is charged. Without a discount the price is an empty list.
  const price = discount.slice(0, 1);
  if (gene_commodity) {
    // The price is demanded before the genes are given and paid after them, so a refusal in either
    // step comes before the payment.
    demand(player, times(price, count));
    const genes = gene_commodity.map(([gene, level]) => [gene, 0, level, count] as const);
    giveGenes(player, genes);
    pay(player, times(price, count));
  } else sell(player, item[0] ?? refuse(Code.badRequest), price, count);
  notePurchase(player, row, count);
}

function buyGift(player: Player, id: number, count: number): void {
  // Only the pack that a grid currently offers can be bought. One that waits behind an unsold pack
  // is refused.
  const offer = offersOf(player).find(({ gift }) => gift.id === id) ?? refuse(Code.badRequest);
  if (count > offer.left) refuse(Code.noTriesLeft);
  const { item, discount = [] } = offer.gift;
  const price = times(discount.slice(0, 1), count);
  demand(player, price);
  giveItems(player, times(item, count));
  pay(player, price);
  // Lowers what is left of this pack. Once it reaches 0, the grid moves on to its next pack, if it
  // has one.
  noteGift(player, offer.gift, count);
}

handle(ShopMsg.CS_SHOP_BUY_CARGO, (player, { id, value: count }) => {
  if (!isFunctionOpen(player, SHOPS)) refuse(Code.notOpen);
  // A negative count would pass the limit checks and turn the price around: 100 times -2 is -200.
  if (count < 1 || count > MOST_AT_ONCE) refuse(Code.badRequest);
  const goods = player.game.st.getMakertGenensData(id);
  // Goods come first, so a number is taken for a gift pack only if no goods have it.
  if (goods) buyGoods(player, goods, count);
  else buyGift(player, id, count);
  did(player, Deed.buy);
});

handle(ShopMsg.CS_SHOP_SHOPING_INFO, (player) => {
  const { st } = player.game;
  const bought = Array.from(purchasesOf(player), ([goods_id, { at }]) => {
    const row = st.getMakertGenensData(goods_id);
    // Purchases from an earlier period count as 0, as do goods without a row, and are filtered out
    // below. `at` is in milliseconds, the message in seconds.
    return { goods_id, goods_value: row ? boughtNow(player, row) : 0, timestamp: Math.floor(at / 1000) };
  });
  // Several rows can sell the same item, but the client needs one entry per item.
  const sold = uniq([...st.getAllPropShopData().values()].flatMap(({ item }) => item?.[0]?.[0] ?? []));
  // An unusable item is reported as 0 needed, whereas one with unlimited need is left out of the
  // list.
  const needs = sold.map((base_id) => ({ base_id, num: isUsable(player, base_id) ? stillNeeded(player, base_id) : 0 }));
  return {
    buy_list: bought.filter(({ goods_value }) => goods_value > 0),
    need_list: needs.filter(({ num }) => num !== Number.POSITIVE_INFINITY),
  };
});

// Here `goods_value` is the number left, not the number bought as in the shop information above.
handle(ShopMsg.giftOffers, (player) => ({
  buy_list: offersOf(player).map(({ gift, left }) => ({
    goods_id: gift.id,
    goods_value: left,
    timestamp: player.game.seconds,
  })),
}));
