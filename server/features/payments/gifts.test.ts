/*
 * Plays the first-purchase gift and the timed gift packs through client messages against a test
 * server with a few fixture rows. `start` opens the server, enters one player and returns helpers
 * that buy a product and count potions in the bag. The steps within a test build on each other,
 * since purchases and claims change what the next request may do. Time passes by moving the
 * server's clock, and expected numbers such as 1, 28 or 32 are result codes.
 */
import { expect, test } from 'vitest';
import { bagOf } from '#server/features/bag/index';
import { startTestServer } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { GiftPackMsg, PaymentMsg, ShopMsg } from '#src/proto';

const [DIAMOND, GOLD, POTION] = [1, 2, 200104];
const DAY = 86_400_000;

const rows: FixtureRows = {
  cfg_item: [
    { id: DIAMOND, type: 13 },
    { id: GOLD, type: 13 },
    { id: POTION, overlay_num: 99 },
  ],
  cfg_marketItemgene: [{ id: 5, item: [[POTION, 1]], discount: [[GOLD, 1]] }],
  cfg_recharge: [
    { id: 201, type: 2, charge_count: 100 },
    { id: 311, type: 3, charge_count: 100 },
    { id: 501, type: 5, charge_count: 600, gain: 60 },
  ],
  cfg_first_recharge: [1, 2, 3].map((date) => ({ date, add_diamond: [501], award: [[POTION, date]] })),
  cfg_timeLimlitedGift: [
    { id: 11, name: '', trigger_type: 5, trigger_parameters: [17, 2], gift_content: [[POTION, 9]], last_time: 60 },
  ],
};

async function start() {
  const server = await startTestServer(rows);
  const client = await server.enter('ann');
  // Orders and pays in one step. If the order itself is refused there is no id, and the code of
  // that refusal is returned instead.
  const buy = async (product_id: number) => {
    const { res, order_id } = await client.ask(PaymentMsg.CS_RQUEST_ORDER, { product_id });
    return order_id ? client.try(PaymentMsg.confirmOrder, { order_id }) : res.result;
  };
  const potions = () => bagOf(server.game.worlds.get(1)!.playerByName('ann')!).count(POTION);
  return { ...server, client, buy, potions };
}

test('the first purchase, even of a card, gives a gift on each of three days', async () => {
  const { client, clock, buy, enter, potions } = await start();
  const before = potions();
  const claim = (id: number) => client.try(PaymentMsg.claimFirstCharge, { id });
  // Before any purchase the current day is 0, so day 1 is too early (78). Day 4 has no row at all
  // (6).
  expect([await claim(1), await claim(4)]).toEqual([78, 6]);
  // The card starts the gift. Product 501 is then refused at the order (32), because the gift can
  // be started once. Day 1 can be claimed once, and day 2 is still too early.
  expect([await buy(201), await buy(501), await claim(1), await claim(1), await claim(2)]).toEqual([1, 32, 1, 32, 78]);
  clock.now += DAY;
  // `left_num` is the mask of claimed days: 1 for day 1 plus 2 for day 2.
  expect((await client.ask(PaymentMsg.claimFirstCharge, { id: 2 })).left_num).toBe(3);
  client.socket.close();
  const again = await enter('ann');
  // It is still the second day after entering again, and the claims were kept.
  expect([
    await again.try(PaymentMsg.claimFirstCharge, { id: 3 }),
    await again.try(PaymentMsg.claimFirstCharge, { id: 2 }),
  ]).toEqual([78, 32]);
  expect(potions() - before, 'one, then two').toBe(3);
});

test('a timed gift pack is offered after its trigger, sold once, and expires', async () => {
  const { client, clock, buy, enter, potions } = await start();
  const packs = async () =>
    (await client.ask(GiftPackMsg.CS_TIME_LIMLITED_ACTIVE, {})).gift_package.map(({ id, is_first }) => [id, is_first]);
  const shop = () => client.ask(ShopMsg.CS_SHOP_BUY_CARGO, { id: 5, value: 1 });
  await shop();
  // The trigger parameters [17, 2] ask for two purchases in the shop. After one there is no offer,
  // and the pack cannot be ordered (28).
  expect([await packs(), await buy(311)]).toEqual([[], 28]);
  await shop();
  // The filter skips pushes with an empty list, such as the one at login.
  const offer = await client.pushed(GiftPackMsg.CS_TIME_LIMLITED_ACTIVE, ({ gift_package }) => gift_package.length > 0);
  expect(offer.gift_package).toMatchObject([{ id: 11, is_first: 1 }]);
  const before = potions();
  // `is_first` was 1 in the push at the trigger and is 0 in a list that is asked for. Product 311
  // stands for pack 11, which leaves the list once bought.
  expect([await packs(), await buy(311), await packs(), await buy(311)]).toEqual([[[11, 0]], 1, [], 28]);
  expect(potions() - before).toBe(9);
  await shop();
  expect(await packs(), 'not offered again').toEqual([]);

  const other = await enter('bob');
  for (let i = 0; i < 2; i++) await other.ask(ShopMsg.CS_SHOP_BUY_CARGO, { id: 5, value: 1 });
  // The order is placed within the pack's 60 seconds and paid after 61. A new order is refused by
  // then, but this one is still delivered.
  const { order_id = '' } = await other.ask(PaymentMsg.CS_RQUEST_ORDER, { product_id: 311 });
  clock.now += 61_000;
  expect((await other.ask(GiftPackMsg.CS_TIME_LIMLITED_ACTIVE, {})).gift_package).toEqual([]);
  expect(await other.try(PaymentMsg.CS_RQUEST_ORDER, { product_id: 311 })).toBe(28);
  expect(await other.try(PaymentMsg.confirmOrder, { order_id }), 'ordered in time').toBe(1);
});
