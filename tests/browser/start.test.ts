/*
 * Checks the first screen before anyone signs in.
 */
import { expect, test } from 'vitest';
import { openGame } from './game';

test('the page shows a first screen, built from its scene file', async () => {
  const { stage } = await openGame();
  const bar = await stage.find('img_bar');
  // With -1 digits, the centre may be less than 5 away from 187.5.
  expect(bar.x).toBeCloseTo(375 / 2, -1);
  expect(await stage.text('txt_tips')).toBe('正在进入游戏');
});
