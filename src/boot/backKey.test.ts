import { beforeEach, expect, test, vi } from 'vitest';
import { setManagers } from '#src/framework/testManagers';
import { catchBackKey, showExitDialog } from './backKey';

const back = vi.fn();
const listen = vi.fn();
const DESKTOP = 'Mozilla/5.0 (X11; Linux x86_64)';
const PHONE = 'Mozilla/5.0 (Linux; Android 14) Mobile';

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  vi.stubGlobal('addEventListener', listen);
  vi.stubGlobal('history', { state: null, length: 2, back });
});

test.each([
  ['on the login page', true],
  ['in the game', false],
])('the Back key %s leaves at once: %s', (_, leaves) => {
  const showTipsDialog = vi.fn();
  setManagers({ common_tips: { showTipsDialog }, login: { isViewShow: leaves } });
  showExitDialog();
  expect([back.mock.calls.length, showTipsDialog.mock.calls.length]).toEqual([Number(leaves), Number(!leaves)]);
});

test.each([
  ['a computer', DESKTOP, false],
  ['a phone', PHONE, true],
])('Back on %s', (_, userAgent, isCaught) => {
  vi.stubGlobal('navigator', { userAgent, maxTouchPoints: 0 });
  catchBackKey();
  expect(listen.mock.calls.length > 0).toBe(isCaught);
});
