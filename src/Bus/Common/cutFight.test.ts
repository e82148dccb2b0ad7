/*
 * Leaves each of three fight views open while the page loads anew, then checks that the next load
 * tells of the cut fight and a further one doesn't. A view hidden in the regular way leaves
 * nothing to tell.
 */
import { expect, test, vi } from 'vitest';
import { TreasuresBattleView } from '#src/Bus/Active/Treasures/TreasuresBattleView';
import { HangoutsBattle } from '#src/Bus/Hangouts/HangoutsBattle';
import { BattleUIView } from '#src/battle/screens/BattleUIView';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { openDevelopedClient, override } from '#src/game/testClient';

test.each([
  ['stage', BattleUIView],
  ['lair', HangoutsBattle],
  ['cave', TreasuresBattleView],
] as const)('who loads the page anew during a fight is told once that it is over: %s', async (_, view) => {
  const showTipsDialog = vi.fn(async () => {});
  const { reload, idle, stored } = await openDevelopedClient({}, { common_tips: { showTipsDialog } });
  const openPage = async () => {
    // Hiding a view clears the mark of its fight, so the storage is copied before the reload and
    // written back after it.
    const left = [...stored];
    // This also hides the views, which a closed page has no time for.
    await reload();
    for (const [key, value] of left) stored.set(key, value);
    override({ YMain: { isLoginEnd: true } });
    m.gEventMgr.event(LOGIN_END_EVENT);
    await idle();
    // `splice(0)` empties the recorded calls, so each load is judged by its own dialogs alone.
    return JSON.stringify(showTipsDialog.mock.calls.splice(0)).includes('你已退出战斗');
  };
  await m.uiMgr.showUI(view);
  expect(await openPage()).toBe(true);
  expect(await openPage()).toBe(false);
  await m.uiMgr.showUI(view);
  m.uiMgr.hideUI(view);
  expect(await openPage(), 'after the end of a fight').toBe(false);
});
