/*
 * Starts the browser for the tests from a list of candidates, tried in order until one launches.
 * If none does, the error carries the reason of each.
 */
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { type Browser, chromium, type LaunchOptions } from 'playwright-core';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'chrome'];
/** Browsers that Playwright finds where their installers put them, on every system. */
const CHANNELS = ['chrome', 'msedge'];

const args = ['--no-first-run', '--disable-background-networking', '--disable-component-update', '--disable-sync'];

function candidates(): LaunchOptions[] {
  const { CHROMIUM, PATH = '' } = process.env;
  // A browser named here is the only candidate, so a wrong path fails instead of starting another
  // one.
  if (CHROMIUM) return [{ executablePath: CHROMIUM }];
  // Names come before folders: chromium in the last folder of PATH wins over google-chrome in the
  // first.
  const places = NAMES.flatMap((name) => PATH.split(delimiter).map((folder) => join(folder, name)));
  const executablePath = places.find((place) => existsSync(place));
  return executablePath ? [{ executablePath }] : CHANNELS.map((channel) => ({ channel }));
}

export async function launchBrowser(): Promise<Browser> {
  const reasons: string[] = [];
  for (const candidate of candidates()) {
    try {
      return await chromium.launch({ ...candidate, args });
    } catch (error) {
      reasons.push((error as Error).message);
    }
  }
  throw new Error(`No Chromium, Chrome or Edge could be started:\n${reasons.join('\n')}`);
}
