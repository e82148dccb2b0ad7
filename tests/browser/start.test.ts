import { expect, test } from 'vitest';
import { openGame } from './game';

test('the page starts both programs and draws', async () => {
  const { page } = await openGame();
  expect(await page.evaluate(() => engine.stage.lastDrawnFrame)).toBeGreaterThan(0);
});
