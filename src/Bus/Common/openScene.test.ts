/*
 * Runs openHome against stubbed globals while a login is under way, then fires the reconnect event
 * and compares how many entries and dialogs there were.
 */
import { expect, test, vi } from 'vitest';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { openClient, override } from '#src/game/testClient';
import { openHome } from './openScene';

test.each([
  ['home', false, 2],
  ['into the fight that runs', true, 1],
])('a way home that a login refuses leads %s after it, without a question', async (_, isReconnect, entries) => {
  const { idle } = await openClient();
  const showTipsDialog = vi.fn(async () => {});
  override({
    YMain: { isLoggingIn: true, isReconnect },
    main_m: { noField: true },
    battle_m: { isGoingAIBattle: false },
    common_tips: { showTipsDialog },
  });
  // The mock records a call before it runs the body, so the first call counts 1 and gives false,
  // and the second gives true.
  const open = vi.fn(async () => open.mock.calls.length > 1);
  const way = openHome(open);
  await idle();
  expect(open).toHaveBeenCalledOnce();
  m.gEventMgr.event(RECONNECTED_EVENT);
  await way;
  expect([open.mock.calls.length, showTipsDialog.mock.calls.length]).toEqual([entries, 0]);
});
