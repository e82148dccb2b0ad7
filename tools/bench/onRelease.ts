import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import { build } from 'vite';
import { launchBrowser } from '#tests/browser/browser';
import { setClockToNoon } from '#tests/browser/noon';
import { startServer } from '#tests/browser/server';
import { LOCAL_MODE, temporaryFolder } from '../steps.mjs';

/** Makes a production build, serves it and starts a browser for the measurement. */
export async function onRelease<T>(measure: (browser: Browser, address: string) => Promise<T>): Promise<T> {
  const folder = temporaryFolder(join(tmpdir(), 'game-bench-'));
  await build({ mode: LOCAL_MODE, build: { outDir: folder, emptyOutDir: true }, logLevel: 'error' });
  // At other times some modes are closed.
  setClockToNoon();
  const server = await startServer(['--built', folder]);
  const browser = await launchBrowser();
  try {
    return await measure(browser, server.address);
  } finally {
    await browser.close();
    server.end();
  }
}
