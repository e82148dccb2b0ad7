import { expect } from 'vitest';
import type { GamePage } from './GamePage';

/** Logged for a lost connection, and for a window that is closed while it still loads. */
const expected = ['closeNet', '已经关闭了'];

/** Waits until the player can go on after a lost connection, without a dialog. */
export async function isBack({ page, errors }: GamePage): Promise<void> {
  await page.waitForFunction(`m.netMgr.isConnected && !m.YMain.isLoggingIn && !m.uiMgr.isShowing('WaitChangeUIView')`);
  expect(await page.evaluate(`m.uiMgr.isShowing('TipsDialogUIViewV2')`)).toBe(false);
  expect(errors.splice(0).filter((error) => !expected.some((text) => error.includes(text)))).toEqual([]);
}
