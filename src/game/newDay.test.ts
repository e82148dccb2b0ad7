/** Checks that pages left open overnight show the new day's counts. */
import { expect, test } from 'vitest';
import { stage } from '#engine';
import { keptStates } from '#server/game/keptState';
import { nextGameDay } from '#src/config/gameDay';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { openDevelopedClient, pass, textsOf } from './testClient';

test.each([
  ['the tower', 'challenges.1.usedToday', () => m.dungons.showPanel()],
  ['the experience dungeon', 'challenges.13.usedToday', () => m.dungeons_exp_m.showDungeonsExpUIView()],
  ['the arena', 'challenges.101.usedToday', () => m.arena_m.showArenaUIView()],
  ['the jungle', 'bosses.jungle.entries', () => m.RadJungle_m.showRadBossView()],
])('%s', async (_, count, open) => {
  const { player, server, gm, idle } = await openDevelopedClient();
  // A count of 1 that lasts until the next game day gives the old day something to show. With
  // nothing used, the texts before and after could be equal, and the check that they differ would
  // fail.
  keptStates.get(player)!.set(count, { state: { count: 1 }, until: nextGameDay(server.game.now()) });
  const settle = async () => {
    await idle();
    pass(20);
    await idle();
  };
  const shown = async () => {
    await open();
    await settle();
    return textsOf(stage);
  };
  const before = await shown();
  await gm('pass_time 1');
  m.gEventMgr.event(NEW_DAY_EVENT);
  await settle();
  const after = textsOf(stage);
  expect(after).not.toEqual(before);
  // Closing the tab view makes the next `shown()` open the page afresh, so the last check compares
  // the page left open with a new one.
  m.common_tab.hideETabView();
  expect(after).toEqual(await shown());
});
