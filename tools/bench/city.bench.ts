import { setTimeout } from 'node:timers/promises';
import type { Browser, CDPSession, Page } from 'playwright-core';
import { MAIN_CITY_MAP } from '#src/map/mapIds';
import { SceneMsg } from '#src/proto';
import { GamePage } from '#tests/browser/GamePage';
import { newPlayer } from '#tests/browser/newPlayer';
import { meetOthers, signIn } from '#tests/browser/steps';
import { type BenchLine, growthLine } from './BenchLine';
import { countNodes, countOnCard } from './counts';
import { slow, throttle } from './lines';
import { onRelease } from './onRelease';
import { median, scriptClock } from './scriptTime';

const ARENA_MAP = 404301;
const FRAME_LIMIT_MS = 6;
const ENTRY_LIMIT_MS = 300;
/** Entries into the city before the measurement, and during it. */
const WARM_UP = 3;
const ENTRIES = 100;
const QUARTER = ENTRIES / 4;
/** Each round takes one second. */
const ROUNDS = 9;
const PLACES = [
  { x: -16.5, y: 15.5 },
  { x: -24.5, y: 20.5 },
];

/** The production build in a real browser: a walking leader, traders and two other players in the city. */
export function benchCity(): Promise<BenchLine[]> {
  return onRelease(async (browser, address) => {
    const lines = [await firstScreen(browser, address)];
    const game = await openGame(browser, address);
    const { page, errors } = game;
    await enterCity(game);
    lines.push(await download(page, 'the city', 4.5));
    await meetOthers(game);
    const devtools = await page.context().newCDPSession(page);
    lines.push(await frameTime(page));
    // The citizens greet one newcomer after the other. Each greeting adds nodes to the chat, and this is the last one.
    await page.waitForFunction(`m.YMain.getTotalChanelTxt().some(({ msg_txt }) => msg_txt?.startsWith('旅人，'))`);
    lines.push(...(await entries(page, devtools)));
    if (errors.length > 0) throw new Error(errors.join('\n'));
    return lines;
  });
}

async function openGame(browser: Browser, address: string): Promise<GamePage> {
  for (const nickname of ['安安', '波波']) {
    const other = await newPlayer(address, `Bench${nickname}`, nickname);
    await other.ask(SceneMsg.enter, { map_id: MAIN_CITY_MAP });
  }
  (await newPlayer(address, 'Bench', '旅人')).socket.close();
  return GamePage.open(browser, address, { query: { antialias: 'off', resolution: '0.25' } });
}

async function enterCity(game: GamePage): Promise<void> {
  await game.ready();
  await signIn(game, 'Bench');
  await game.stage.click('btn_enter');
  await game.stage.find('mainTask');
}

/** On a slow line, what the page requests while it draws its first picture hardly arrives before that. */
async function firstScreen(browser: Browser, address: string): Promise<BenchLine> {
  const { page } = await GamePage.open(browser, 'about:blank', { fillsPixels: false });
  await throttle(await page.context().newCDPSession(page), slow);
  await page.goto(address);
  await page.waitForFunction(() => performance.getEntriesByName('first screen').length > 0);
  const line = await download(page, 'the first screen', 1.5);
  await page.close();
  return line;
}

/** Measures the bytes that have arrived so far on a first visit. */
async function download(page: Page, until: string, limit: number): Promise<BenchLine> {
  const bytes = await page.evaluate(() => {
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    return files.reduce((sum, { transferSize }) => sum + transferSize, 0);
  });
  const megabytes = bytes / 1e6;
  return {
    name: `Download until ${until}`,
    value: `${megabytes.toFixed(2)} MB`,
    limit: `${limit} MB`,
    ok: megabytes <= limit,
  };
}

async function frameTime(page: Page): Promise<BenchLine> {
  const clock = await scriptClock(page);
  const look = async () => ({ frames: await page.evaluate(() => engine.stage.frame), milliseconds: await clock() });
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    await page.evaluate((place) => m.ecsCtrl.gotoTarPos(place, () => {}), PLACES[round % PLACES.length]!);
    const before = await look();
    await setTimeout(1000);
    const after = await look();
    times.push((after.milliseconds - before.milliseconds) / (after.frames - before.frames));
  }
  const time = median(times);
  return {
    name: 'Script time of a frame in the city',
    value: `${time.toFixed(2)} ms`,
    limit: `${FRAME_LIMIT_MS} ms`,
    ok: time <= FRAME_LIMIT_MS,
  };
}

/** Goes back and forth between two maps. */
async function entries(page: Page, devtools: CDPSession): Promise<BenchLine[]> {
  await page.evaluate(countOnCard);
  const enter = (map: number) =>
    page.evaluate(async (id) => {
      const start = performance.now();
      if (!(await m.ecsCtrl.onEnterSafeMap(id))) throw new Error(`map ${id} could not be entered`);
      return performance.now() - start;
    }, map);
  const look = async () => {
    // By then, the covers that catch stray taps have left the stage.
    await setTimeout(1000);
    return { nodes: await countNodes(devtools), ...(await page.evaluate(() => onCard)) };
  };

  const times: number[] = [];
  const counts: Awaited<ReturnType<typeof look>>[] = [];
  for (let i = 1; i <= WARM_UP + ENTRIES; i++) {
    await enter(ARENA_MAP);
    times.push(await enter(MAIN_CITY_MAP));
    if (i >= WARM_UP && (i - WARM_UP) % QUARTER === 0) counts.push(await look());
  }
  const time = median(times);
  return [
    {
      name: 'Entering the city again',
      value: `${time.toFixed(0)} ms`,
      limit: `${ENTRY_LIMIT_MS} ms`,
      ok: time <= ENTRY_LIMIT_MS,
    },
    ...(['nodes', 'textures', 'geometries'] as const).map((kind) => {
      const growth = counts.slice(1).map((count, i) => count[kind] - counts[i]![kind]);
      // A leak grows in every quarter. In one of them, much may also come or go by chance, such as unused pictures.
      const more = 4 * growth.sort((a, b) => a - b)[1]!;
      // Some slack, since moving objects and smoke come and go.
      const limit = ENTRIES / 20;
      return growthLine(`${kind} after ${ENTRIES} entries`, more, limit);
    }),
  ];
}
