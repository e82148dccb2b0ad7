import { expect, test } from 'vitest';
import { PHONE } from './GamePage';
import { openGame } from './game';
import { ScreenKeyboard } from './ScreenKeyboard';

test('what a player types arrives', async () => {
  const game = await openGame({ size: [360, 640], touch: true, userAgent: PHONE });
  const { page, stage } = game;
  const keyboard = await ScreenKeyboard.of(game);
  await keyboard.tap('btn_openLogin');
  await keyboard.open('nameInput');
  await keyboard.compose('Ann7');
  await keyboard.tap('btn_login');
  await stage.find('txt_notice');
  expect(await page.evaluate('m.platform.data.openId')).toBe('Ann7');
});
