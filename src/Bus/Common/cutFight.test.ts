import { expect, test } from 'vitest';
import { TreasuresBattleView } from '#src/Bus/Active/Treasures/TreasuresBattleView';
import { HangoutsBattle } from '#src/Bus/Hangouts/HangoutsBattle';
import { BattleUIView } from '#src/battle/screens/BattleUIView';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { openDevelopedClient } from '#src/game/testClient';

test.each([
  ['stage', BattleUIView],
  ['lair', HangoutsBattle],
  ['cave', TreasuresBattleView],
] as const)('who loads the page anew during a fight is told once that it is over: %s', async (_, view) => {
  const { reload, tips, idle, stored } = await openDevelopedClient();
  const openPage = async () => {
    const left = [...stored];
    // This also hides the views, which a closed page has no time for.
    await reload();
    for (const [key, value] of left) stored.set(key, value);
    m.gEventMgr.event(LOGIN_END_EVENT);
    await idle();
    return tips();
  };
  await m.uiMgr.showUI(view);
  expect(await openPage()).toEqual(['连接曾中断，你已退出战斗，可再次挑战']);
  expect(await openPage()).toEqual([]);
  await m.uiMgr.showUI(view);
  m.uiMgr.hideUI(view);
  expect(await openPage(), 'after the end of a fight').toEqual([]);
});
