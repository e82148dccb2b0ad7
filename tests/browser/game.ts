import type { Browser } from 'playwright-core';
import { afterAll, expect, inject, onTestFinished } from 'vitest';
import { launchBrowser } from './browser';
import { GamePage, type PageOptions } from './GamePage';

let browser: Promise<Browser> | undefined;
afterAll(async () => (await browser)?.close());

/** Opens a window with the game. It fills no pixels by default, and stays open until the file's tests have ended. */
export async function openPage(
  { query, ...options }: PageOptions = {},
  address = inject('address'),
): Promise<GamePage> {
  browser ??= launchBrowser();
  return GamePage.open(await browser, address, {
    query: { antialias: 'off', resolution: '0.5', ...query },
    framesPerSecond: 15,
    ...options,
  });
}

/** Opens a window for one test, which fails if the page logs an error. A failure saves a screenshot in shots/. */
export async function openGame(options?: PageOptions): Promise<GamePage> {
  const game = await openPage(options);
  onTestFinished(async ({ task }) => {
    if (task.result?.state === 'fail') await game.shot(`shots/failed ${task.name}.png`);
    await game.page.close();
    expect(game.errors, 'errors in the page').toEqual([]);
  });
  return game.ready();
}
