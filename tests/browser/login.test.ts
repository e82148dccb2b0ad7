/*
 * Drives the login screen through typing an account, choosing a server and entering, with each
 * test on a page of its own. Failures are staged by intercepting requests, and openGame fails a
 * test whose page still holds logged errors at its end.
 */
import { expect, test } from 'vitest';
import { openGame } from './game';
import { sees, seesTip, signIn, typeAccount } from './steps';

test('a new player types an account name, reads the notice and cannot enter a closed server', async () => {
  const game = await openGame();
  const { stage } = game;
  await stage.click('btn_openLogin');
  await typeAccount(game, 'a b');
  await seesTip(game, '账号包含空格');
  await typeAccount(game, 'Player7');
  await stage.find('txt_notice');
  await stage.click('closeBtn');
  const open = await stage.reads('svrName', (text) => text !== '选择服务器');

  await stage.click('selectedSvrBox');
  await stage.click('clip_state');
  await stage.gone('list_server');
  // Waits for a name other than the one remembered above, which proves that the choice has taken
  // effect.
  await stage.reads('svrName', (text) => text !== open);
  await stage.click('btn_enter');
  await seesTip(game, '服务器未开启');
});

test('a returning player finds the account name filled in, and does not see the notice again', async () => {
  const game = await openGame();
  const { stage } = game;
  await signIn(game);
  await game.page.reload();
  await game.ready();
  await stage.click('btn_openLogin');
  await stage.reads('nameInput', 'Player7');
  await stage.click('btn_login');
  await stage.find('btn_enter');
  // Checked only after the enter button is there, since this looks once and does not wait.
  expect(await stage.shows('txt_notice')).toBe(false);
});

test('after a failed request, opening the server list loads it again', async () => {
  const game = await openGame();
  const { stage } = game;
  await stage.find('btn_openLogin');
  await game.page.route('**/api/**', (route) => route.abort());
  await stage.click('btn_openLogin');
  await typeAccount(game, 'Player7');
  await seesTip(game, '历史服务器列表返回：网络错误');
  await stage.reads('svrName', '选择服务器');
  await game.page.unroute('**/api/**');
  // The aborted requests may have logged errors, which would fail the test when openGame checks
  // the list at its end.
  game.errors.length = 0;
  await stage.click('selectedSvrBox');
  await stage.click('closeBtn');
  await stage.reads('svrName', (text) => text !== '选择服务器');
});

test('a player who enters before the game program has loaded sees the loading screen', async () => {
  const game = await openGame();
  let letPass = () => {};
  // The promise runs its callback at once, so letPass is already the real resolver when the route
  // below is set.
  const isFree = new Promise<void>((resolve) => {
    letPass = resolve;
  });
  await game.page.route(/\/game(\/main\.ts|-[\w-]+\.js)/, async (route) => {
    await isFree;
    await route.continue();
  });
  // The route must exist before this reload, so that the request for the program is held until
  // letPass is called.
  await game.page.reload();
  await game.ready();
  await signIn(game);
  await game.stage.click('btn_enter');
  await sees(game, 'img_bar');
  letPass();
  await game.page.waitForFunction(() => 'appMain' in globalThis);
});
