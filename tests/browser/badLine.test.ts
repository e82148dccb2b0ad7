/*
 * Plays the game through a line that cuts chosen downloads, to check that it recovers or tells the
 * player what went wrong. A test hands openOn a rule over request paths. The line asks it again
 * for each GET request, so a test steers what gets through by changing the variables its rule
 * reads.
 */
import { expect, inject, onTestFinished, test } from 'vitest';
import { ExpDungeonMsg } from '#src/proto';
import { openBrokenLine } from './brokenLine';
import { createAccount, enterCity } from './enterCity';
import { fightModes } from './fights/modes';
import { playSteps } from './fights/playFight';
import type { GamePage } from './GamePage';
import { openPage } from './game';
import { seesTip, signIn } from './steps';

/** Opens the game on a line that breaks off the downloads of the paths that `breaks` names. */
async function openOn(breaks: (path: string) => boolean): Promise<GamePage> {
  const line = await openBrokenLine(inject('address'), breaks);
  onTestFinished(() => line.end());
  return openPage({}, line.address);
}

// The sources are thousands of files, which no player loads.
test.runIf(process.env.BUILT)('a first visit reaches the city although every download breaks off once', async () => {
  // Remembers the paths asked for, so that a second request for one gets through. The page itself
  // at '/' is spared, since without it no code could try again.
  const broken = new Set<string>();
  const game = await openOn((path) => {
    const isFirst = path !== '/' && !broken.has(path);
    broken.add(path);
    return isFirst;
  });
  await game.ready();
  await enterCity(game, []);
  await game.stage.find('mainTask');
  expect(broken.size).toBeGreaterThan(50);
});

test('a fight whose scene never arrives costs no challenge, and the player reads why', async () => {
  const game = await openOn((path) => /\/mine\b.*\.ls$/.test(path));
  await enterCity(await game.ready());
  const left = async () => (await game.ask(ExpDungeonMsg.challenges, { id: 0 })).challenge_num;
  const before = await left();
  // Starts waiting before the steps, so that a tip that shows during them is not missed.
  const tip = seesTip(game, '网络不稳定，加载失败，请重试');
  await playSteps(game, fightModes.experience.enter);
  await tip;
  // Without the first check, 0 challenges before and after would pass too.
  expect([before > 0, await left()]).toEqual([true, before]);
  await game.stage.find('btn_challenge');
});

test('a login whose scene lacks its pictures asks the player to try again', async () => {
  // The rule reads this at each request, so setting it to false mends the line before btn_confirm
  // is clicked.
  let isBroken = true;
  const game = await openOn((path) => isBroken && /\/trim\b/.test(path));
  await signIn(await game.ready(), await createAccount(game, ['develop']));
  await game.stage.click('btn_enter');
  await game.stage.find('btn_confirm');
  expect(await game.page.evaluate('m.YMain.isLoginEnd')).toBe(false);
  isBroken = false;
  await game.stage.click('btn_confirm');
  await game.page.waitForFunction('m.YMain?.isLoginEnd');
});
