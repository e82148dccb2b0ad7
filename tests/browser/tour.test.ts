import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, test } from 'vitest';
import { launchBrowser } from './browser';
import { type RunningServer, startServer } from './server';
import { Tour } from './tour/Tour';
import { sharesOf } from './tour/ways';

const PLAYERS = 3;
/** Generous, for a busy machine. An idle one needs a tenth of this. */
const TIME_OUT_MS = 20 * 60_000;

let browser: Browser;
let server: RunningServer;

// The tour joins guilds, climbs boards and talks in the chat, so it has a server of its own.
beforeAll(async () => {
  const { BUILT } = process.env;
  [browser, server] = await Promise.all([launchBrowser(), startServer(BUILT ? ['--built', BUILT] : [])]);
});

afterAll(async () => {
  await browser.close();
  server.end();
});

test.concurrent.for(sharesOf(PLAYERS).map((rows, index) => ({ rows, share: index + 1 })))(
  'share $share of the screens opens by taps, works and leads back to the city',
  { timeout: TIME_OUT_MS },
  async ({ rows }, { expect }) => {
    const tour = await Tour.start(browser, server.address);
    const faults: string[] = [];
    for (const row of rows) {
      for (const fault of await tour.visit(row)) faults.push(`${row.id} ${row.name}: ${fault}`);
    }
    await tour.game.page.close();
    expect([...faults, ...server.complaints.splice(0)]).toEqual([]);
  },
);
