/*
 * Plays through the ordinary shop, the gift packs and the mystery shops on a test server fed with
 * the small tables below. Requests go through the client of the player who entered, and `try`
 * yields a result code: 1 for success, another number for the reason of a refusal. Each test
 * starts its own server, so nothing carries over between them. Within a test the order matters,
 * because later expectations count on earlier purchases, money spent and time passed.
 */
import { expect, test } from 'vitest';
import { bagOf } from '#server/features/bag/index';
import { timesDone } from '#server/features/tasks/feats';
import { startTestServer } from '#server/testServer';
import { Deed } from '#src/config/deeds';
import type { FixtureRows } from '#src/config/fixture';
import { LoginMsg, MysteryShopMsg, ShopMsg } from '#src/proto';

const [NANO, POTION] = [200102, 200104];
const [DIAMOND, GOLD] = [1, 2];
const HOUR = 3_600_000;

/**
 * Base row: 100 gold buys two NANO. The rows below spread it and add one restriction each, so that
 * a refusal can be traced to a single cause.
 */
const goods: Partial<Tables['cfg_marketItemgene']> = { type: 1, discount: [[GOLD, 100]], item: [[NANO, 2]] };
const pack: Partial<Tables['cfg_marketGift']> = { item: [[NANO, 1]], discount: [[DIAMOND, 10]] };
const mystery: Partial<Tables['cfg_mysterystoregoods']> = { name: '', price: [GOLD, 100], counts: [POTION, 1] };

const rows: FixtureRows = {
  cfg_general: [
    { id: 1, value: 9 },
    { id: 105, value: 1 },
  ],
  cfg_marketItemgene: [
    { ...goods, id: 10001, daily_purchase: 2, daily_reply: 0 },
    { ...goods, id: 10002, permanent_purchase: 1 },
    { ...goods, id: 10003, buy: 1, buy_time: 3600 },
    { ...goods, id: 10004, weekly_purchase: 1, weekly_reply: [1, 0] },
    { ...goods, id: 10005, buy_lv: [1, 50] },
    { ...goods, id: 10006, discount: [[DIAMOND, 101]] },
    { ...goods, id: 20001, hero_id: [2] },
    { ...goods, id: 20002, hero_id: [1], gene_commodity: [[41005, 1]] },
  ],
  cfg_gene: [{ id: 41005, name: '', skill_id: [], instanceplot: 200001 }],
  cfg_marketGift: [
    { ...pack, id: 50101, shop_grid: 1, discount: [[DIAMOND, 0]] },
    { ...pack, id: 50201, shop_grid: 2 },
    { ...pack, id: 50202, shop_grid: 2 },
    { ...pack, id: 50203, shop_grid: 2, type_id: 1, discount: [[DIAMOND, 0]] },
  ],
  cfg_mysterystore: [
    { id: 1, type: 1, lvl: 1, count: 2, goods_random: 1, cost_item: [NANO, 5] },
    {
      id: 31,
      type: 3,
      lvl: 1,
      count: 2,
      goods_stable: [2],
      count_fixed: [1],
      goods_random: 1,
      currency_cost: [[1, 0]],
    },
    { id: 41, type: 4, lvl: 1, count: 1, goods_random: 1, open_id: 380906 },
    { id: 51, type: 5, lvl: 1, count: 1, goods_random: 1, open_id: 380908 },
  ],
  cfg_mysterystoregoods: [
    { ...mystery, id: 101, group: 1 },
    { ...mystery, id: 102, group: 1 },
    { ...mystery, id: 103, group: 1 },
    { ...mystery, id: 201, group: 2, price: [GOLD, 9999] },
  ],
};

test('purchase limits of shop goods reset with their period', async () => {
  const { enter, clock } = await startTestServer(rows);
  // A Tuesday, half an hour before midnight. One hour later the daily limit has lapsed but the
  // weekly one has not, and six more days lead past the next Monday.
  clock.now = new Date(2026, 0, 6, 23, 30).getTime();
  const client = await enter('ann');
  const buy = (id: number, value = 1) => client.try(ShopMsg.CS_SHOP_BUY_CARGO, { id, value });
  const counts = async () =>
    Object.fromEntries(
      (await client.ask(ShopMsg.CS_SHOP_SHOPING_INFO, {})).buy_list.map((b) => [b.goods_id, b.goods_value]),
    );

  expect(await buy(10001, 3), 'more than the limit').toBe(42);
  // The refused purchase of three must use up nothing, or the two allowed per day could not be
  // bought now.
  expect([await buy(10001, 2), await buy(10001)]).toEqual([1, 42]);
  expect([await buy(10002), await buy(10003), await buy(10004)]).toEqual([1, 1, 1]);
  // In order: a level outside the range of `buy_lv`, a price of 101 diamonds that the player
  // cannot pay, goods for a hero the player lacks, a quantity of zero, and an id without a row.
  // The last two share the code for a bad request.
  expect([await buy(10005), await buy(10006), await buy(20001), await buy(10002, 0), await buy(9)]).toEqual([
    23, 20, 15, 6, 6,
  ]);
  expect(await buy(20002), 'a gene of a later stage').toBe(40);
  expect(await counts()).toEqual({ 10001: 2, 10002: 1, 10003: 1, 10004: 1 });
  clock.now += HOUR;
  // Item 10001 is reset by the day, and 10003 because the hour equals its `buy_time` of 3600
  // seconds. The permanent and the weekly count stay.
  expect(await counts(), 'past midnight').toEqual({ 10002: 1, 10004: 1 });
  clock.now += 6 * 24 * HOUR;
  expect(await counts(), 'past Monday').toEqual({ 10002: 1 });
  // Five units were sold at 100 gold each: two of 10001 and one each of 10002, 10003 and 10004.
  expect((await client.pushed(LoginMsg.unpdateCurrentProto)).asset).toMatchObject([
    { asset_type: GOLD, asset_num: 500 },
  ]);
});

test('the gift packs of a shop slot are offered one after the other, and end with a free one', async () => {
  const { enter, game } = await startTestServer(rows);
  const client = await enter('ann');
  const bag = bagOf(game.worlds.get(1)!.playerByName('ann')!);
  const before = bag.count(NANO);
  const offers = async () =>
    (await client.ask(ShopMsg.giftOffers, {})).buy_list.map((b) => [b.goods_id, b.goods_value]);
  const buy = (id: number, value = 1) => client.try(ShopMsg.CS_SHOP_BUY_CARGO, { id, value });
  // The second number is how many can still be bought. Slot 2 has three packs but shows the first
  // one only.
  expect(await offers()).toEqual([
    [50101, 1],
    [50201, 1],
  ]);
  expect([await buy(50203), await buy(50201, 2)], 'not its turn, too many').toEqual([6, 42]);
  expect([await buy(50101), await buy(50201), await buy(50202), await buy(50203)]).toEqual([1, 1, 1, 1]);
  // Once the last pack of a slot is bought, it stays in the list with nothing left instead of
  // vanishing.
  expect(await offers()).toEqual([
    [50101, 0],
    [50203, 0],
  ]);
  expect(await buy(50203)).toBe(42);
  // Four packs with one NANO each. The refused requests have delivered nothing.
  expect(bag.count(NANO) - before).toBe(4);
});

test('a mystery shop sells each item once, and can be refreshed', async () => {
  const { enter } = await startTestServer(rows);
  const client = await enter('ann');
  expect((await client.pushed(MysteryShopMsg.ListenGetCanOpenShop)).shop_info.map(({ shop_id }) => shop_id)).toEqual([
    1, 31, 41, 51,
  ]);
  const { item_list, fresh_num } = await client.ask(MysteryShopMsg.GetShopInfo, { shop_id: 31 });
  // One place is fixed to group 2 by `goods_stable` and `count_fixed`; the other of the two is
  // drawn from group 1. Expecting 101 there relies on a predictable draw on the test server.
  expect([item_list.map(({ id }) => id), fresh_num]).toEqual([[201, 101], 0]);
  const buy = (id: number) => client.try(MysteryShopMsg.Getpurchase, { shop_id: 31, id });
  // Sold already, not on offer, and too expensive at 9999 gold: each has its own code.
  expect([await buy(101), await buy(101), await buy(102), await buy(201)]).toEqual([1, 830, 26, 21]);
  expect(await client.ask(MysteryShopMsg.GetshopRefresh, { shop_id: 31 })).toMatchObject({
    fresh_num: 1,
    item_list: [{ item_bought: 0 }, { item_bought: 0 }],
  });
  const refresh = () => client.try(MysteryShopMsg.GetshopRefresh, { shop_id: 1 });
  // Each refresh of shop 1 costs 5 NANO, so four of them use up 20 and the fifth finds fewer than
  // 5.
  for (let paid = 0; paid < 20; paid += 5) expect(await refresh()).toBe(1);
  expect(await refresh(), 'the material is used up').toBe(22);
});

test('a purchase in a mystery shop counts as one in the shop only if it is a tab of that window', async () => {
  const { enter, game } = await startTestServer(rows);
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerByName('ann')!;
  for (const shop_id of [41, 51]) {
    const { item_list } = await client.ask(MysteryShopMsg.GetShopInfo, { shop_id });
    await client.ask(MysteryShopMsg.Getpurchase, { shop_id, id: item_list[0]!.id });
  }
  const deeds = [Deed.talentShop, Deed.buy, Deed.trade];
  // Two purchases were made, one per shop, yet each deed has happened once. If both shops counted
  // alike, a deed would stand at 2 or 0.
  expect(deeds.map((deed) => timesDone(player, deed))).toEqual([1, 1, 1]);
});
