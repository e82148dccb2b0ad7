import { expect, test } from 'vitest';
import { openClient } from '#src/game/testClient';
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
