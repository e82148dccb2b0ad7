import { expect, test } from 'vitest';
import { amountOf, Currency } from '#server/features/assets';
import { readContent } from '#server/game/content';
import { Deed, did } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { startTestServer } from '#server/testServer';
import { productOfPack } from '#src/config/limitedGifts';
import { BagMsg, EquipMsg, type Id, PaymentMsg, ShopMsg, TreasureMsg } from '#src/proto';
import { bagOf } from './stores';

const BIKE_CARD = 200402;
const SHUTTLE_CARD = 200403;
const FASHION_PATTERN = 200502;
const DRILL = 200311;
/** The mount among the grand prizes of the first treasure board, and in a pack for those who fight personal bosses. */
const PRIZE_CARD = 200404;
const PACK = 15;

test('no offer sells what the player has no use for, and a card that comes all the same can be sold', async () => {
  const { enter, game } = await startTestServer({}, { ...readContent('public'), allowsGm: true });
  const client = await enter('ann');
  await client.gm('develop');
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  const bag = bagOf(player);
  for (const kind of [BIKE_CARD, FASHION_PATTERN, DRILL]) bag.takeKinds([[kind, bag.count(kind)]]);

  const buy = (kind: number, value = 1) => {
    const { id } = [...game.st.getAllPropShopData().values()].find(({ item }) => item?.[0]?.[0] === kind)!;
    return client.try(ShopMsg.CS_SHOP_BUY_CARGO, { id, value });
  };
  const needs = async () => {
    const { need_list } = await client.ask(ShopMsg.CS_SHOP_SHOPING_INFO, {});
    const counts = new Map(need_list.map(({ base_id, num }) => [base_id, num]));
    return [SHUTTLE_CARD, FASHION_PATTERN, DRILL].map((kind) => counts.get(kind));
  };
  const isComposed = async (kind: number) => {
    const { compound_list } = await client.ask(EquipMsg.REQ_SMALLCALD, {});
    return compound_list.some(({ small_card_id }) => game.tables.cfg_compound!.row(small_card_id)?.item_id === kind);
  };
  const choosePrize = (type_id: number) =>
    client.try(TreasureMsg.choosePrizes, {
      top_prize: { layer: 1, location_list: [{ type_id, place: 0, number: 1 }] },
    });
  const order = () => client.try(PaymentMsg.CS_RQUEST_ORDER, { product_id: productOfPack(PACK) });
  const idOf = (kind: number): Id => bag.all.find((stack) => stack.kind === kind)!.id;
  const activate = (kind: number) => client.try(BagMsg.REQ_ACTIVE_RIDE_CARD, { id: idOf(kind), use_num: 1 });

  expect(await needs(), 'one mount, a pattern for each hero, and drills for nine holes each').toEqual([1, 5, 225]);
  await client.gm(`get_item ${FASHION_PATTERN} 3`);
  expect([await buy(FASHION_PATTERN, 3), await buy(FASHION_PATTERN, 2)]).toEqual([Code.moreThanNeeded, Code.success]);
  await client.gm(`get_item ${SHUTTLE_CARD} 2`);
  expect(await buy(SHUTTLE_CARD), 'a card in the bag is enough').toBe(Code.notNeeded);
  expect(await activate(SHUTTLE_CARD)).toBe(Code.success);
  await client.pushed(EquipMsg.REQ_SMALLCALD);
  expect([await buy(SHUTTLE_CARD), await needs()]).toEqual([Code.notNeeded, [0, 0, 225]]);

  for (let fight = 0; fight < 3; fight++) did(player, Deed.personalBoss);
  expect([await isComposed(BIKE_CARD), await order()]).toEqual([true, Code.success]);
  for (const card of [BIKE_CARD, PRIZE_CARD]) await client.gm(`get_item ${card} 1`);
  expect([await isComposed(BIKE_CARD), await choosePrize(PRIZE_CARD), await order()]).toEqual([
    false,
    Code.notNeeded,
    Code.notNeeded,
  ]);

  expect(await activate(SHUTTLE_CARD)).toBe(Code.mountKnown);
  const gold = amountOf(player, Currency.gold);
  expect(await client.try(BagMsg.SaleGoodsProto, { id: idOf(SHUTTLE_CARD), num: 1 })).toBe(Code.success);
  expect(amountOf(player, Currency.gold)).toBeGreaterThan(gold);
});
