import type { WebSocketRoute } from 'playwright-core';
import { expect, test } from 'vitest';
import type { GamePage } from './GamePage';
import { openGame } from './game';
import { createRole } from './players';
import { PATIENCE_MS } from './StageProbe';
import { seesTip, signIn } from './steps';

/** Intercepts the page's future connections to the game server, so that they can be cut. */
async function holdLine({ page }: GamePage) {
  const ends: WebSocketRoute[] = [];
  await page.routeWebSocket(
    ({ searchParams }) => searchParams.has('page'),
    (near) => void ends.push(near, near.connectToServer()),
  );
  return { cut: () => Promise.all(ends.splice(0).map((end) => end.close())) };
}

/** Returns the state that must survive a reconnect. */
const belongings = ({ page }: GamePage) =>
  page.evaluate(`({
    name: m.YMain.nickName,
    hero: m.role_m.getRoleByIndex(0).h_name,
    gold: m.YMain.goldCoin,
    experience: m.YMain.expPool,
    task: m.task_m.mainTask.t_tabid,
  })`);

test('the progress of a player survives a lost connection and a closed page', async () => {
  await createRole('Traveller', '旅人');
  const game = await openGame();
  const { page, stage } = game;
  const line = await holdLine(game);
  await signIn(game, 'Traveller');
  await stage.click('btn_enter');
  await stage.find('mainTask');

  stage.dismisses.add('shipBtn');
  await line.cut();
  await stage.click('btn_cancel');
  expect(game.errors.splice(0)).toEqual([expect.stringContaining('closeNet')]);
  await page.waitForFunction('m.netMgr.isConnected');
  await stage.click('mainTask');
  await stage.click('leaveBtn');
  await page.waitForFunction('m.task_m.mainTask.cur_num === 1');
  await stage.click('mainTask');
  await page.waitForFunction('m.task_m.mainTask.t_tabid === 310002');

  // Opens the rename dialog the way the equipment page does.
  await page.evaluate(`{
    const { h_id, role_id } = m.role_m.getRoleByIndex(0);
    m.role_m.setCurShowRoleId(h_id, role_id);
    void m.role_m.showChangeName();
  }`);
  await stage.type('name_input', '老兵');
  await stage.click('name_sure');
  await seesTip(game, '操作成功');
  const before = await belongings(game);
  expect(before).toMatchObject({ name: '旅人', hero: '老兵', task: 310002 });

  const address = page.url();
  await page.goto('about:blank');
  await page.goto(address);
  await game.ready();
  await stage.click('btn_openLogin');
  await stage.click('btn_login');
  await stage.click('btn_enter');
  await stage.find('mainTask');
  await expect.poll(() => belongings(game), { timeout: PATIENCE_MS }).toEqual(before);
});
