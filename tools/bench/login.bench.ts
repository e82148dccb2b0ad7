import { setTimeout } from 'node:timers/promises';
import type { Browser } from 'playwright-core';
import { GamePage, PHONE } from '#tests/browser/GamePage';
import { newPlayer } from '#tests/browser/players';
import { signIn } from '#tests/browser/steps';
import type { BenchLine } from './BenchLine';
import { onRelease } from './onRelease';
import { median } from './scriptTime';

/** Time that a player spends on the login page. */
const STAY_MS = 10_000;

interface Line {
  readonly name: string;
  /** How often it is measured. The transfers of a slow line take the same time on a busy machine. */
  readonly runs: number;
  /** Bytes per second. */
  readonly speed?: number;
  readonly latency?: number;
  /** How many times slower than this machine the device is. */
  readonly slowness?: number;
}

const thisMachine: Line = { name: 'this machine', runs: 3 };
const mobile: Line = { name: '4G', runs: 1, speed: 9e6 / 8, latency: 60, slowness: 4 };
const slow: Line = { name: 'a slow line', runs: 1, speed: 1.6e6 / 8, latency: 150, slowness: 4 };

const scenes = {
  'the first story': 'm.story_m?.playing && m.story_m.executeList.size > 0 && !m.preLoad.isShowLoading()',
  'the city': 'm.YMain?.isLoginEnd && !m.preLoad.isShowLoading()',
};
type Scene = keyof typeof scenes;

/** Most of the wait that may be left after the stay, as a share of the wait of a player who enters at once. */
const limits: readonly (readonly [Line, Scene, share: number])[] = [
  [thisMachine, 'the first story', 0.6],
  [thisMachine, 'the city', 0.5],
  [mobile, 'the first story', 0.6],
  [mobile, 'the city', 0.5],
  [slow, 'the first story', 0.5],
  [slow, 'the city', 0.5],
];

/** The wait from the tap on the enter button, for players who have and who have not spent some time on the login page. */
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

/** Opens the game on a device without its files and returns the milliseconds from the last tap to the scene. */
async function enter(browser: Browser, address: string, line: Line, scene: Scene, stay: number): Promise<number> {
  const account = `Bench${++players}`;
  const hasRole = scene === 'the city';
  if (hasRole) (await newPlayer(address, account, `旅人${players}`)).socket.close();
  const game = await GamePage.open(browser, 'about:blank', { userAgent: PHONE, touch: true, fillsPixels: false });
  const { page, stage } = game;
  const devtools = await page.context().newCDPSession(page);
  const { speed = -1, latency = 0, slowness = 1 } = line;
  await devtools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency,
    downloadThroughput: speed,
    uploadThroughput: speed,
  });
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowness });
  if (hasRole) {
    await page.addInitScript((name) => {
      localStorage.setItem('usrName', name);
      localStorage.setItem('pwd', '-');
    }, account);
  }
  await page.goto(address);
  await stage.find('btn_openLogin');
  await setTimeout(stay);
  await signIn(game, account);
  await stage.find('btn_enter');
  await page.evaluate(() => addEventListener('pointerup', () => performance.mark('tap'), true));
  await stage.click('btn_enter');
  const shown = await page.waitForFunction(`${scenes[scene]} && performance.now()`, undefined, { polling: 'raf' });
  const tap = await page.evaluate(() => performance.getEntriesByName('tap').at(-1)!.startTime);
  const wait = Number(await shown.jsonValue()) - tap;
  await page.close();
  return wait;
}
