import { expect, inject, onTestFinished, test } from 'vitest';
import { openBrokenLine } from './brokenLine';
import { enterCity } from './enterCity';
import type { GamePage } from './GamePage';
import { openPage } from './game';

/** Opens the game on a line that breaks off the downloads of the paths that `breaks` names. */
async function openOn(breaks: (path: string) => boolean): Promise<GamePage> {
  const line = await openBrokenLine(inject('address'), breaks);
  onTestFinished(() => line.end());
  return openPage({}, line.address);
}

// The sources are thousands of files, which no player loads.
test.runIf(process.env.BUILT)('a first visit reaches the city although every download breaks off once', async () => {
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
