/*
 * Follows real-money purchases from the order to the delivered goods, together with the VIP grades
 * and supply cards that depend on them. The tests start their own servers from shared fixture
 * rows, send client messages, and compare result codes, pushed messages, mails and the player's
 * state. Payment goes either through the client's confirm message or through the HTTP route, which
 * answers with codes of its own. Expected amounts are often written as sums, with what a new
 * player owns first: 100 diamonds and 20 of item NANO.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { amountOf } from '#server/features/assets';
import { bagOf } from '#server/features/bag/index';
import { vipStateOf } from '#server/features/vip/grades';
import { restore, snapshot } from '#server/saves/snapshot';
import { startTestServer } from '#server/testServer';
import { EXCLUSIVE_GRADE } from '#src/config/cards';
import type { FixtureRows } from '#src/config/fixture';
import { CardMsg, LoginMsg, MailMsg, PaymentMsg, VipMsg } from '#src/proto';

const [NANO, CARD] = [200102, 200104];
const [DIAMOND, GOLD] = [1, 2];
const DAY = 86_400_000;

const rows: FixtureRows = {
  cfg_item: [
    { id: DIAMOND, type: 13 },
    { id: GOLD, type: 13 },
    { id: NANO, overlay_num: 99 },
    { id: CARD, overlay_num: 99 },
    { id: 7, overlay_num: 1 },
  ],
  cfg_general: [
    { id: 1, value: 4 },
    { id: 23, value: 2 },
  ],
  cfg_recharge: [
    { id: 101, type: 1, charge_count: 600, gain: 60, first: 60, rebate: 5, first_item: [[NANO, 3]], vip_exp: 600 },
    { id: 102, type: 1, charge_count: 600, gift: [[7, 9]] },
    { id: 201, type: 2, charge_count: 1800 },
  ],
  cfg_armamentsupply: [
    {
      id: 1,
      name: '',
      day: 7,
      recharge_id: 201,
      buy_reward_prop: [[DIAMOND, 180]],
      daily_reward_prop: [[GOLD, 30]],
      v4_only: [[GOLD, 1000]],
    },
  ],
  cfg_viplv: [0, 1, 2].map((lvl) => ({
    lvl,
    exp_need: 500,
    experience_item: [[CARD, 100]],
    gift_item: [NANO, 5, 50],
    item: [[GOLD, 10 * lvl]],
  })),
};

test('an order brings what it offered, even if a new release has changed the product meanwhile', async () => {
  const { enter, game } = await startTestServer(rows);
  const client = await enter('ann');
  const { order_id } = await client.ask(PaymentMsg.CS_RQUEST_ORDER, { product_id: 101 });
  // The second server stands for the new release: product 101 now brings 7 diamonds and no bonus
  // for a first purchase.
  const next = await startTestServer({ ...rows, cfg_recharge: [{ id: 101, type: 1, charge_count: 1200, gain: 7 }] });
  // The unpaid order moves over with the saved state, and its copy of the old product row with it.
  restore(next.game, snapshot(game));
  const again = await next.enter('ann');
  const { role_info } = await again.login('ann');
  const diamonds = role_info!.asset.find(({ asset_type }) => asset_type === DIAMOND)!.asset_num;
  expect(await again.try(PaymentMsg.confirmOrder, { order_id })).toBe(1);
  const { asset } = (await again.login('ann')).role_info!;
  // The old row gives 60 diamonds and 60 more for the first purchase. The new row would have given
  // 7.
  expect(asset.find(({ asset_type }) => asset_type === DIAMOND)?.asset_num).toBe(diamonds + 120);
});

test('an order is delivered once, with a bonus for the first purchase, and raises the VIP grade', async () => {
  const { enter, game, post } = await startTestServer(rows);
  const [client, other] = [await enter('ann'), await enter('bob')];
  const order = async (product_id: number) => (await client.ask(PaymentMsg.CS_RQUEST_ORDER, { product_id })).order_id;
  // Pays over HTTP and returns the code from the reply's body: 10200 for success, where the client
  // message gives 1.
  const pay = async (order_id: string) => (await (await post('index/gamevro/pay', { order_id })).json()).status.code;
  // Waits for an asset push that contains diamonds, as other assets are pushed through the same
  // message.
  const diamonds = async () =>
    (
      await client.pushed(LoginMsg.unpdateCurrentProto, ({ asset }) => asset.some((a) => a.asset_type === DIAMOND))
    ).asset.find((asset) => asset.asset_type === DIAMOND)?.asset_num;

  const first = await order(101);
  expect(await other.try(PaymentMsg.confirmOrder, { order_id: first }), 'the order of another player').toBe(6);
  // The second payment finds a paid order (32), which differs from an unknown id (6). This works
  // because paid orders are kept for a while.
  expect([await pay(first), await pay(first), await pay('x')]).toEqual([10200, 32, 6]);
  expect(await client.pushed(PaymentMsg.SC_RECHARGE_RESULT)).toMatchObject({
    notice_list: [{ product_id: 101, flag: true }],
  });
  // The product brings 600 experience. Grade 1 takes 500 of it, and 100 remain.
  expect(await client.pushed(VipMsg.CS_GET_VIPINFO)).toMatchObject({ level: 1, exp: 100 });
  // 100 at the start, 60 for the product and 60 for its first purchase.
  expect(await diamonds()).toBe(220);
  expect(bagOf(game.worlds.get(1)!.playerByName('ann')!).count(NANO), 'three for the first purchase').toBe(23);
  expect(await client.try(PaymentMsg.confirmOrder, { order_id: await order(101) })).toBe(1);
  // A repeated purchase brings the rebate instead of the first bonus: 220 + 60 + 5.
  expect(await diamonds()).toBe(285);
  expect(await client.try(PaymentMsg.confirmOrder, { order_id: await order(102) })).toBe(1);
  // Product 101 was bought twice but is listed once, as bought products are a set.
  expect((await client.ask(PaymentMsg.boughtProducts, { type: 0 })).id).toEqual([101, 102]);
  const { mail_list } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  const { goods } = await client.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: mail_list.at(-1)!.id });
  // The product brings nine of item 7, which does not stack. Two fit into the bag and the other
  // seven come by mail.
  expect(goods, 'the bag has room for two').toMatchObject([{ base_id: 7, num: 7 }]);
});

test('cards raise the VIP experience; each grade sells its gift once', async () => {
  const { enter, game } = await startTestServer(rows);
  const client = await enter('ann');
  const use = (type: number, goods_id = CARD) => client.try(VipMsg.CS_USE_EXPdAN, { type, goods_id });
  const gift = (level: number) => client.try(VipMsg.CS_GET_VIP_GIFT, { level });
  // One card is used up for 100 experience, as `experience_item` says. Item NANO is no such card,
  // and type 1 is refused with the same code as the gift of grade 1 below.
  expect([await use(0), await use(0, NANO), await use(1)]).toEqual([1, 26, 23]);
  expect((await client.ask(VipMsg.CS_GET_VIPINFO, {})).exp).toBe(100);
  expect([await gift(1), await gift(0), await gift(0)]).toEqual([23, 1, 32]);
  const player = game.worlds.get(1)!.playerByName('ann')!;
  // `gift_item` is an item, its number and a price in diamonds: 5 of NANO for 50.
  expect([bagOf(player).count(NANO), amountOf(player, DIAMOND)]).toEqual([20 + 5, 100 - 50]);
});

test('a supply card gives a reward every day, and mails the unclaimed ones', async () => {
  const { enter, clock, game } = await startTestServer(rows);
  // Noon keeps the test away from 05:00, when the game day changes.
  clock.now = new Date(2026, 0, 6, 12).getTime();
  const client = await enter('ann');
  const buy = async () => {
    const { order_id } = await client.ask(PaymentMsg.CS_RQUEST_ORDER, { product_id: 201 });
    return client.try(PaymentMsg.confirmOrder, { order_id });
  };
  const claim = () => client.try(CardMsg.claimDaily, { card_id: 1 });
  const cards = async () => (await client.ask(CardMsg.list, {})).card_info.map((card) => ({ ...card }));
  // Without a card there is nothing to claim (28). After the purchase the reward can be claimed
  // once a day.
  expect([await claim(), await buy(), await claim(), await claim()]).toEqual([28, 1, 1, 32]);
  const player = game.worlds.get(1)!.playerByName('ann')!;
  // The purchase gives 180 diamonds at once and the claim gives 30 gold. The 1000 gold are what
  // the player started with, not the `v4_only` part, for which his grade is too low.
  expect([amountOf(player, DIAMOND), amountOf(player, GOLD)]).toEqual([100 + 180, 1000 + 30]);
  // `flag` tells whether today's reward is claimed, and the current day counts among the days
  // left.
  expect(await cards()).toEqual([{ card_id: 1, leave_days: 7, flag: true }]);
  clock.now += DAY;
  expect(await cards()).toEqual([{ card_id: 1, leave_days: 6, flag: false }]);
  await buy();
  // A second card extends the first: 6 days left and 7 new ones.
  expect(await cards()).toEqual([{ card_id: 1, leave_days: 13, flag: false }]);
  clock.now += 13 * DAY;
  expect([await cards(), await claim()]).toEqual([[], 28]);
  const { mail_list } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  expect(mail_list).toHaveLength(1);
  const { asset, goods } = await client.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: mail_list[0]!.id });
  // Two cards cover 14 days. One was claimed, and the other 13 arrive together in a single mail.
  expect([asset, goods], 'all days but the first').toMatchObject([[{ asset_type: GOLD, asset_num: 13 * 30 }], []]);
});

test('a supply card has no day more when the clocks are set back', async () => {
  // The zone is fixed because the test needs a change of clocks: in Berlin an hour is repeated on
  // 25 October 2026. The stub is removed afterwards so that other tests keep their own zone.
  vi.stubEnv('TZ', 'Europe/Berlin');
  onTestFinished(() => void vi.unstubAllEnvs());
  const { enter, clock } = await startTestServer(rows);
  // Months count from 0, so this is 23 October. From 05:30 on that day to 05:00 on the 30th are
  // 168.5 hours here, and rounding them up to days of 24 hours would give 8 instead of 7.
  clock.now = new Date(2026, 9, 23, 5, 30).getTime();
  const client = await enter('ann');
  const { order_id } = await client.ask(PaymentMsg.CS_RQUEST_ORDER, { product_id: 201 });
  await client.ask(PaymentMsg.confirmOrder, { order_id });
  expect((await client.ask(CardMsg.list, {})).card_info).toMatchObject([{ leave_days: 7 }]);
});

test('the exclusive part of a card comes by mail if the player reaches its VIP level after the claim', async () => {
  const { enter, game } = await startTestServer(rows);
  const client = await enter('ann');
  const { order_id } = await client.ask(PaymentMsg.CS_RQUEST_ORDER, { product_id: 201 });
  await client.ask(PaymentMsg.confirmOrder, { order_id });
  await client.ask(CardMsg.claimDaily, { card_id: 1 });
  // Asks for the cards before counting the mails, so that a mail sent on that request is included.
  const gifts = async () => {
    await client.ask(CardMsg.list, {});
    const { mail_list } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
    return mail_list.length;
  };
  const before = await gifts();
  // The grade is set directly in the state, without a purchase that could bring mails of its own
  // and spoil the count.
  vipStateOf(game.worlds.get(1)!.playerOfAccount('ann')!).grade = EXCLUSIVE_GRADE;
  // The first call finds the one new mail; the second shows that asking again does not send
  // another.
  expect([await gifts(), await gifts()], 'once').toEqual([before + 1, before + 1]);
});
