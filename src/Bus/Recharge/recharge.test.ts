/*
 * Checks the rules for first purchases on a hand-built cache, then the payment flow and the first
 * recharge's gift on a test client. The purchases run through the real module and proxy, so the
 * expected bonuses, toasts and red dots depend on the whole path from order to pushed delivery.
 */
import { expect, test, vi } from 'vitest';
import { FirstChargeGiftView } from '#src/Bus/Active/FirstChargeGift/FirstChargeGiftView';
import { MainButton } from '#src/config/buttonIds';
import type { FixtureRows } from '#src/config/fixture';
import type { PayCallback } from '#src/framework/env/Env';
import { openClient, press } from '#src/game/testClient';
import { gainsOf } from './ReChargeTip';
import { ERechageType, RechargeCache } from './RechargeCache';

const { all, money, firstMoney } = ERechageType;
/**
 * Only 101 has a first bonus and a rebate, 102 has goods alone, and 501 is of another type, to
 * show that buying a `money` product leaves `firstMoney` untouched.
 */
const rows: FixtureRows = {
  cfg_item: [{ id: 1, type: 13 }],
  cfg_recharge: [
    { id: 101, type: money, charge_count: 99, gain: 60, first: 60, rebate: 5, good_name: '钻石', unit_name: '颗' },
    { id: 102, type: money, charge_count: 600, gift: [[7, 1]] },
    { id: 103, type: money, charge_count: 600 },
    { id: 501, type: firstMoney, charge_count: 600 },
  ],
};

test('a product counts as bought whether it was bought before or after the login', async () => {
  // The cache looks up product types through `m.st`, so a client must be open even for a cache
  // that is built by hand.
  await openClient(rows);
  const cache = new RechargeCache();
  expect(cache.isFirst(money, 101)).toBe(true);
  cache.updateFirstInfo(all, [101]);
  const first = () => [
    cache.isFirst(money, 101),
    cache.isFirst(money, 102),
    cache.isFirst(money),
    cache.isFirst(firstMoney),
  ];
  // There is no `money` list yet, so each answer comes from the `all` list {101}: 101 is bought,
  // 102 is not, some `money` product is, and 501 is not.
  expect(first()).toEqual([false, true, false, true]);
  // This creates the `money` list. It must start from the `all` list and become {101, 102}; with
  // 102 alone, 101 would count as new again.
  cache.updateFirstOne(102);
  expect(first(), 'what was bought before the login stays bought').toEqual([false, false, false, true]);
  expect([cache.isFirst(all), new RechargeCache().isFirst(all)]).toEqual([false, true]);
  // A new `all` list drops the `money` list {101, 102}. If that list survived, it would hide 103.
  cache.updateFirstInfo(all, [101, 102, 103]);
  expect(cache.isFirst(money, 103), 'and so does what was bought while the connection was lost').toBe(false);
});

test('a payment goes through the channel if it takes payments, and otherwise through the server', async () => {
  const client = await openClient(rows);
  const { recharge } = m;
  // Before the first purchase the gain is 60 + 60 for the first time = 120. Afterwards it is 60 +
  // 5 rebate = 65.
  expect(gainsOf(m.st.getRechargeData(101)!)).toEqual([[1, 120]]);

  const paid = vi.fn();
  recharge.proxy.reqRecharge(101, paid);
  await vi.waitFor(() => expect(paid).toHaveBeenCalledTimes(1));
  // The success callback does not write to the cache. The purchase gets there through the pushed
  // recharge result.
  expect(recharge.cache.isFirst(money, 101)).toBe(false);
  expect(gainsOf(m.st.getRechargeData(101)!)).toEqual([[1, 65]]);
  expect(gainsOf(m.st.getRechargeData(102)!), 'without a bonus only the goods').toEqual([[7, 1]]);

  const sheet = vi.fn((_order: object, _done: PayCallback) => {});
  // From here on `pay` finds a payment function and hands it the record instead of confirming the
  // order with the server.
  m.env.env.sdk!.recharge = sheet;
  recharge.proxy.reqRecharge(101, paid);
  await vi.waitFor(() => expect(sheet).toHaveBeenCalled());
  const [order, done] = sheet.mock.calls[0]!;
  expect(Object.keys(order)).toEqual([
    'doid',
    'dpt',
    'dcn',
    'dsid',
    'dsname',
    'dext',
    'drid',
    'drname',
    'drlevel',
    'dmoney',
    'dradio',
  ]);
  // The price of 99 is divided by 100, and the ids of server and product are sent as strings.
  expect(order).toMatchObject({
    dpt: '钻石',
    dcn: '颗',
    dsid: '1',
    dext: '101',
    drname: '安安',
    dmoney: 0.99,
    dradio: 10,
  });
  // Any result other than 1 is ignored: no toast and no callback.
  done(0);
  expect(paid).toHaveBeenCalledTimes(1);
  done(1);
  expect(paid).toHaveBeenCalledTimes(2);
  // One toast comes from the payment through the server and one from the channel's result 1.
  expect(client.toast.mock.calls).toEqual([['充值成功！'], ['充值成功！']]);
});

test("whoever pays as soon as the shop opens can reach the first recharge's gift, also after a reload", async () => {
  const { idle, reload } = await openClient({}, {}, ['open_function 380902']);
  const giftButton = () => [m.main_m.isBtnActive(MainButton.firstCharge), m.active_m.FirstChargeRedDot()];
  expect(giftButton(), 'the gift is shown later to others').toEqual([false, false]);
  const [product] = m.st.table.cfg_recharge.rows.values();
  // `reqRecharge` also resolves when an order fails, so the test waits for the success callback
  // instead.
  await new Promise<void>((done) => m.recharge.proxy.reqRecharge(product!.id, () => done()));
  await idle();
  expect(giftButton()).toEqual([true, true]);
  await reload();
  expect(giftButton()).toEqual([true, true]);
  await m.main_m.onBtnClick(m.main_m.getButton(MainButton.firstCharge));
  press(m.uiMgr.getUI(FirstChargeGiftView)!.ui.btn_claim);
  await idle();
  expect([m.active_m.getHasGot(0), m.active_m.FirstChargeRedDot()]).toEqual([true, false]);
});
