import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { TestProject } from 'vitest/node';
import { setClockToNoon } from './noon';
import { startServer } from './server';
import { readShown, unseenScenes } from './shownScenes';

declare module 'vitest' {
  interface ProvidedContext {
    address: string;
  }
}

/** One server for all runs; `BUILT` names the folder of a production build to try in place of the sources. */
export default async function setup(project: TestProject): Promise<() => void> {
  setClockToNoon();
  const folder = mkdtempSync(join(tmpdir(), 'game-runs-'));
  process.env.SHOWN_SCENES = join(folder, 'shownScenes');
  writeFileSync(process.env.SHOWN_SCENES, '');
  const { BUILT } = process.env;
  const server = await startServer(BUILT ? ['--built', BUILT] : []);
  project.provide('address', server.address);
  return () => {
    server.end();
    // Only the whole suite shows most of them.
    if (project.vitest.state.getFiles().length > 10) console.log(unseenScenes(readShown()));
    rmSync(folder, { recursive: true });
  };
}
