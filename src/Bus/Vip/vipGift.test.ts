import { expect, test } from 'vitest';
import { openClient } from '#src/game/testClient';
import { VipChangeTip } from './VipChangeTip';
import { VIP_VIEW } from './VipModule';

test('the red dot shows while the player can pay for the gift of a VIP level', async () => {
  const { unlock, gm } = await openClient({}, {}, ['add_vip_exp 40000']);
  await unlock(VIP_VIEW);
  const dots: boolean[] = [];
  for (const grade of [1, 2, 3, 4]) {
    dots.push(m.vip.showRedot());
    await m.shop.model.requestVipGift(grade);
  }
  expect([...dots, m.vip.showRedot()]).toEqual([true, true, true, true, false]);
  expect([m.vip.vipGrade, m.YMain.Diamond], 'the gift of level 5 costs 150 diamonds').toEqual([5, 100]);
  await gm('get_item 1 50');
  expect(m.vip.showRedot()).toBe(true);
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
