import { beforeEach, expect, test, vi } from 'vitest';
import { setManagers } from '#src/framework/testManagers';
import { catchBackKey, showExitDialog } from './backKey';

const back = vi.fn();
const execFunc = vi.fn();
let page: EventTarget;
const DESKTOP = 'Mozilla/5.0 (X11; Linux x86_64)';
const PHONE = 'Mozilla/5.0 (Linux; Android 14) Mobile';

beforeEach(() => {
  vi.clearAllMocks();
  // Leaving sets a timer that would close the tab a second later. The faked clock is not moved on,
  // so that never happens here.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  // A new target for each case drops the listeners that an earlier one has added.
  page = new EventTarget();
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page));
  const pushState = (state: object) => Object.assign(history, { state });
  vi.stubGlobal('history', { state: null, length: 2, back, pushState });
});

test.each([
  ['on the login page', true],
  ['in the game', false],
])('the Back key %s leaves at once: %s', (_, leaves) => {
  const showTipsDialog = vi.fn();
  setManagers({ common_tips: { showTipsDialog }, login: { isViewShow: leaves } });
  showExitDialog();
  // Exactly one of the two happens: [1, 0] on the login page, [0, 1] in the game.
  expect([back.mock.calls.length, showTipsDialog.mock.calls.length]).toEqual([Number(leaves), Number(!leaves)]);
});

test.each([
  ['a computer leaves the page', DESKTOP, false],
  ['a phone asks first, from the first touch on', PHONE, true],
])('Back on %s', (_, userAgent, asks) => {
  vi.stubGlobal('navigator', { userAgent, maxTouchPoints: 0 });
  setManagers({ env: { execFunc } });
  catchBackKey();
  page.dispatchEvent(new Event('pointerup'));
  // On a computer no listener is added, so the touch leaves the state null.
  expect(history.state).toEqual(asks ? { catchesBack: true } : null);
  page.dispatchEvent(new Event('popstate'));
  expect(execFunc.mock.calls).toEqual(asks ? [['exitDialog']] : []);
});
