/*
 * Sends several players through shares of the game's screens at the same time and expects an empty
 * list of faults from each. They share one browser, and the shares also have a server in common.
 * The player who stays away for a week gets the other server, so that the moved clock can't
 * disturb the rest.
 */
import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, test } from 'vitest';
import { launchBrowser } from './browser';
import { type RunningServer, startServer } from './server';
import { Tour, type TourOptions } from './tour/Tour';
import { type Row, sharesOf } from './tour/ways';
import { spendWeekAway } from './tour/weekAway';

const PLAYERS = 3;

/** Rows of `cfg_uiview` that look different after a week: equipment, daily tasks and barrier. */
const CHANGED_IN_A_WEEK = [390401, 391002, 392901];

let browser: Browser;
let server: RunningServer;
/** The server whose clock is moved. */
let later: RunningServer;

// The tour joins guilds, climbs boards and talks in the chat, so it has servers of its own.
beforeAll(async () => {
  const { BUILT } = process.env;
  const options = BUILT ? ['--built', BUILT] : [];
  [browser, server, later] = await Promise.all([launchBrowser(), startServer(options), startServer(options)]);
});

afterAll(async () => {
  await browser.close();
  server.end();
  later.end();
});

/**
 * Visits the rows one after another in a single tour, as each visit starts from where the last one
 * ended.
 */
async function faultsOf(rows: readonly Row[], { address, complaints }: RunningServer, options?: TourOptions) {
  const tour = await Tour.start(browser, address, options);
  const faults: string[] = [];
  for (const row of rows) {
    for (const fault of await tour.visit(row)) faults.push(`${row.id} ${row.name}: ${fault}`);
  }
  await tour.game.page.close();
  // `splice(0)` empties the server's list, so each complaint is reported once, by whichever share
  // on that server finishes first after it.
  return { scenes: tour.game.scenes, faults: [...faults, ...complaints.splice(0)] };
}

test.concurrent.for(sharesOf(PLAYERS).map((rows, index) => ({ rows, share: index + 1 })))(
  'share $share of the screens opens by taps, works and leads back to the city',
  async ({ rows }, { expect }) => {
    expect((await faultsOf(rows, server)).faults).toEqual([]);
  },
);

test.concurrent('a player who returns after a week skips layers of the barrier and makes up for missed tasks', async ({
  expect,
}) => {
  const [rows = []] = sharesOf(1, CHANGED_IN_A_WEEK);
  const { scenes, faults } = await faultsOf(rows, later, { past: spendWeekAway });
  expect(faults).toEqual([]);
  const changes = ['barrier/BarrierMopup', 'DailyTask/DailyRetrieveItem'];
  // An empty list of faults doesn't prove that these two popups came up, so the scenes shown must
  // include both; others may be among them.
  expect([...scenes]).toEqual(expect.arrayContaining(changes.map((name) => `Scenes/${name}.scene`)));
});
