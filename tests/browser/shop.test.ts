/*
 * Buys in the shop through the page itself: goods first, then a recharge that leads on to the VIP
 * page. The role is made over a plain socket, and the page signs in to the same account
 * afterwards.
 */
import { test } from 'vitest';
import { openGame } from './game';
import { otherPlayer } from './players';
import { sees, seesTip, signIn } from './steps';

test('a player buys goods, pays for diamonds without spending money, and becomes a VIP', async () => {
  const player = await otherPlayer('ShopPlayer', '大买家');
  await player.gm('open_function 380102');
  player.socket.close();
  const game = await openGame();
  const { stage } = game;
  await signIn(game, 'ShopPlayer');
  await stage.click('btn_enter');
  await sees(game, 'text=商城');
  await stage.click('text=商城');
  await sees(game, 'text=超值礼包');

  // Only the switch between pages goes by script; the purchases are made by taps.
  const openPage = (key: string) => game.page.evaluate(`m.common_tab.showETabViewByType('Shop', '${key}')`);
  await openPage('PropShopView');
  await sees(game, 'text=缺什么，就带什么走');
  await stage.click('text=纳米材料x10');
  await stage.click('text=购买');
  await seesTip(game, '购买成功');

  // The first recharge has an offer of its own.
  await openPage('ReChargeView');
  await sees(game, 'text=首充豪礼');
  await stage.click('btn_tier2');
  await sees(game, 'text=确认支付');
  await stage.click('btn_confirm');
  await sees(game, 'text=贵宾升级');
  await stage.click('btn_check');
  await sees(game, 'text=贵宾1尊享特权');

  // The same key now leads to the ordinary recharge, because the first one is used up.
  await openPage('ReChargeView');
  await sees(game, 'text=钻石充值');
});
