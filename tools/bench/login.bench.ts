import { setTimeout } from 'node:timers/promises';
import type { Browser } from 'playwright-core';
import { GamePage, PHONE } from '#tests/browser/GamePage';
import { newPlayer } from '#tests/browser/newPlayer';
import { signIn, typeAccount } from '#tests/browser/steps';
import type { BenchLine } from './BenchLine';
import { type Line, mobile, slow, throttle } from './lines';
import { onRelease } from './onRelease';
import { median } from './scriptTime';

/** Time that a player spends on the login page. */
const STAY_MS = 10_000;

interface Phone extends Line {
  /** How often it is measured. The transfers of a slow line take the same time on a busy machine. */
  readonly runs: number;
  /** How many times slower than this machine the device is. */
  readonly slowness?: number;
}

const thisMachine: Phone = { name: 'this machine', runs: 3 };
const onMobile: Phone = { ...mobile, runs: 3, slowness: 4 };
const onSlow: Phone = { ...slow, runs: 1, slowness: 4 };

const scenes = {
  'the first story': 'm.story_m?.playing && m.story_m.executeList.size > 0 && !m.preLoad.isShowLoading()',
  'the city': 'm.YMain?.isLoginEnd && !m.preLoad.isShowLoading()',
};
type Scene = keyof typeof scenes;

/** Most of the wait that may be left after the stay, as a share of the wait of a player who enters at once. */
const limits: readonly (readonly [Phone, Scene, share: number])[] = [
  [thisMachine, 'the first story', 0.5],
  [thisMachine, 'the city', 0.4],
  [onMobile, 'the first story', 0.4],
  [onMobile, 'the city', 0.4],
  [onSlow, 'the first story', 0.35],
  [onSlow, 'the city', 0.35],
];

/** The wait for the game, for players who have and who have not spent some time on the login page. */
export function benchLogin(): Promise<BenchLine[]> {
  return onRelease(async (browser, address) => {
    const lines: BenchLine[] = [];
    for (const [line, scene, limit] of limits) {
      const waits: Record<'hurried' | 'calm', number[]> = { hurried: [], calm: [] };
      // In turns, so that a busy moment of the machine meets both.
      for (let run = 0; run < line.runs; run++) {
        waits.hurried.push(await enter(browser, address, line, scene, 0));
        waits.calm.push(await enter(browser, address, line, scene, STAY_MS));
      }
      const share = median(waits.calm) / median(waits.hurried);
      lines.push({
        name: `Wait for ${scene} on ${line.name} after ${STAY_MS / 1000} s on the login page`,
        value: `${(share * 100).toFixed(0)} % of the wait without them (${(median(waits.calm) / 1000).toFixed(1)} s)`,
        limit: `${limit * 100} %`,
        ok: share <= limit,
      });
    }
    return lines;
  });
}

let players = 0;

/**
 * Opens the game and returns the milliseconds from the tap on the enter button to the scene. Who enters at once waits from
 * the moment the login page is ready: on a fast line, the page has loaded nearly all before his tap. A new player comes on a
 * device that has never seen the game. One with a role has played on it before: it keeps what the page has stored, but
 * all files are loaded again, as after a new release or on a phone that was short of space.
 */
async function enter(browser: Browser, address: string, line: Phone, scene: Scene, stay: number): Promise<number> {
  const account = `Bench${++players}`;
  const device = await browser.newContext({ viewport: { width: 375, height: 667 }, hasTouch: true, userAgent: PHONE });
  const open = () => GamePage.open(device, 'about:blank', { fillsPixels: false });
  const hasRole = scene === 'the city';
  if (hasRole) {
    (await newPlayer(address, account, `旅人${players}`)).socket.close();
    const game = await open();
    await game.page.goto(address);
    await signIn(game, account);
    await game.stage.click('btn_enter');
    await game.page.waitForFunction(scenes[scene]);
    await game.page.close();
  }
  const game = await open();
  const { page, stage } = game;
  const devtools = await device.newCDPSession(page);
  await devtools.send('Network.clearBrowserCache');
  await throttle(devtools, line);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: line.slowness ?? 1 });
  await page.goto(address);
  await stage.find('btn_openLogin');
  const ready = await page.evaluate(() => performance.now());
  if (stay > 0) await signInByTaps(game, account, stay, !hasRole);
  else await signInAtOnce(game, account, !hasRole);
  await stage.find('btn_enter');
  await page.evaluate(() => addEventListener('pointerup', () => performance.mark('tap'), true));
  await stage.click('btn_enter');
  const shown = await page.waitForFunction(`${scenes[scene]} && performance.now()`, undefined, { polling: 'raf' });
  const tap = await page.evaluate(() => performance.getEntriesByName('tap').at(-1)!.startTime);
  const wait = Number(await shown.jsonValue()) - (stay > 0 ? tap : ready);
  await device.close();
  return wait;
}

/** A device shows each notice once. */
async function signInByTaps(game: GamePage, account: string, stay: number, hasNotice: boolean): Promise<void> {
  await setTimeout(stay);
  if (hasNotice) {
    await signIn(game, account);
    return;
  }
  await game.stage.click('btn_openLogin');
  await typeAccount(game, account);
}

/** Signs in as the app of a channel does. The taps would take seconds, in which the page loads ahead. */
async function signInAtOnce({ page, stage }: GamePage, account: string, hasNotice: boolean): Promise<void> {
  await page.evaluate((name) => {
    m.platform.data.openId = name;
    m.login.reqHistServerList();
  }, account);
  if (hasNotice) await stage.click('closeBtn');
}
