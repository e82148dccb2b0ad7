import { once } from 'node:events';
import { expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { TestClient } from '#server/TestClient';
import { enterCity } from './enterCity';
import { fightModes, type Step } from './fights/modes';
import { interruptions } from './fights/playFight';
import { type GamePage, PHONE } from './GamePage';
import { openGame } from './game';
import { isBack } from './isBack';
import { createRole } from './players';
import { PATIENCE_MS } from './StageProbe';
import { seesTip, signIn } from './steps';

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
  await signIn(game, 'Traveller');
  await stage.click('btn_enter');
  await stage.find('mainTask');

  stage.dismisses.add('shipBtn');
  await game.cutLine();
  await isBack(game);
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
  // A page that is slow to end still sees its connection close.
  game.errors.length = 0;
  await page.goto(address);
  await game.ready();
  await stage.click('btn_openLogin');
  await stage.click('btn_login');
  await stage.click('btn_enter');
  await stage.find('mainTask');
  await expect.poll(() => belongings(game), { timeout: PATIENCE_MS }).toEqual(before);
});

const { stage: stageFight } = fightModes;

/** Places in the game: how the player gets there, what proves that the game goes on, and the line's delay. */
const places: readonly { enter: readonly Step[]; goOn: readonly Step[]; delay: number }[] = [
  { enter: [], goOn: ['text=邮件', 'closeBtn'], delay: 700 },
  // The bag closes when the other device logs in, since it would not show what changes there.
  { enter: ['text=背包'], goOn: ['text=邮件', 'closeBtn'], delay: 1500 },
  { enter: stageFight!.enter, goOn: [({ stage }) => stage.appears(stageFight!.result)], delay: 2500 },
];

test('a player gets back from everywhere: after a look at another app, and with one press on a slow line', async () => {
  const game = await openGame({ userAgent: PHONE, touch: true, size: [360, 640] });
  const account = await enterCity(game, stageFight!.player);
  for (const button of interruptions) game.stage.dismisses.add(button);
  const play = async (steps: readonly Step[]) => {
    for (const step of steps) await (typeof step === 'string' ? game.stage.click(step) : step(game));
  };

  /** Another device logs in with the account and leaves again. The page then waits for an answer. */
  const sendOff = async () => {
    const other = new TestClient(new WebSocket(`ws://${new URL(game.page.url()).host}`));
    await once(other.socket, 'open');
    await other.login(account);
    await game.stage.find('btn_cancel');
    other.socket.close();
  };
  for (const { enter, goOn, delay } of places) {
    await play(enter);
    await game.lookAway(1000);
    await isBack(game);
    await sendOff();
    await game.slowLine(delay);
    await game.stage.click('btn_cancel');
    await isBack(game);
    await game.slowLine(0);
    await play(goOn);
  }
});
