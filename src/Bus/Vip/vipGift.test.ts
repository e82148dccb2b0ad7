/*
 * Tests gifts and level-ups from the player's side, with experience added by server commands and
 * the VIP page unlocked when a test needs it. The tests cover the red dot around purchases, a
 * level gained before the unlock, the summed rewards of several levels and the level that the page
 * keeps.
 */
import { expect, test } from 'vitest';
import { pay } from '#server/features/assets';
import { openClient, press } from '#src/game/testClient';
import { VipMsg } from '#src/proto';
import { VipChangeTip } from './VipChangeTip';
import { VIP_VIEW } from './VipModule';
import { VipUIView } from './VipUIView';

test('the red dot shows while the player can pay for the gift of a VIP level', async () => {
  const { unlock, gm, player, idle } = await openClient({}, {}, ['add_vip_exp 40000']);
  await unlock(VIP_VIEW);
  const dots: boolean[] = [];
  for (const grade of [1, 2, 3, 4]) {
    // Read before each purchase, so every reading still has an unbought gift. The reading after
    // the loop stands for gift 5.
    dots.push(m.vip.showRedot());
    await m.shop.model.requestVipGift(grade);
  }
  expect([m.vip.vipGrade, ...dots, m.vip.showRedot()]).toEqual([5, true, true, true, true, true]);
  const [, , price] = m.st.getVipLVData(5)!.gift_item!;
  // Leaves the player one diamond short: a price of 500 leaves 499. The single diamond added below
  // reaches the price exactly.
  pay(player, [[1, m.YMain.Diamond - price + 1]]);
  await idle();
  expect(m.vip.showRedot()).toBe(false);
  await gm('get_item 1 1');
  expect(m.vip.showRedot()).toBe(true);
});

test('who pays before the VIP page opens has his level at once', async () => {
  const { gm, unlock } = await openClient();
  await gm('add_vip_exp 3000');
  // The level counts before the unlock, but no level-up popup appears.
  expect([m.YMain.get_is_open(VIP_VIEW), m.vip.vipGrade, m.uiMgr.isShowing(VipChangeTip)]).toEqual([false, 2, false]);
  await unlock(VIP_VIEW);
  expect(m.vip.vipGrade).toBe(2);
});

test('the level-up popup adds up the rewards of all VIP levels gained at once', async () => {
  const { unlock, gm } = await openClient();
  await unlock(VIP_VIEW);
  await gm('add_vip_exp 3000');
  const { list_gains } = m.uiMgr.getUI(VipChangeTip)!.ui;
  expect([m.vip.vipGrade, list_gains.array]).toEqual([
    2,
    [
      [1, 60],
      [2, 3000],
      [200112, 3],
    ],
  ]);
});

test('the page stays at the VIP level that the player looks at', async () => {
  const { unlock, gm, line, idle } = await openClient({}, {}, ['add_vip_exp 40000']);
  await unlock(VIP_VIEW);
  const [[card]] = m.st.getVipLVData(m.vip.vipGrade)!.experience_item!;
  await gm(`get_item ${card} 1`);
  const { ui } = (await m.uiMgr.showUI(VipUIView))!;
  await idle();
  // The page opens at level 1, the lowest with a dot, so two presses lead to level 3. Using a card
  // must not move it, which the level in the gift request proves.
  for (let taps = 0; taps < 2; taps++) press(ui.btn_right);
  await m.shop.model.requestUseeXPDan(0, card);
  press(ui.btn_buy);
  expect(line.bodies(VipMsg.CS_GET_VIP_GIFT)).toEqual([{ level: 3 }]);
});
