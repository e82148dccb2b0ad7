/** Opens long lists again after the player has scrolled through them. */
import { expect, test } from 'vitest';
import type { List } from '#engine';
import { rivalsOf } from '#server/features/duels/rivals';
import { sendMessage } from '#server/features/social/privateChats';
import { apply } from '#server/features/social/relations';
import { GroupPVPPointReward } from '#src/Bus/groupPVP/ui/GroupPVPPointReward';
import { SignInUIView } from '#src/Bus/SignIn/SignInUIView';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { openDevelopedClient, pass } from './testClient';
import { withCuts } from './testCuts';

const barOf = (list: List) => list.scrollBar!;

test('a list whose first rows are new or can be claimed opens at its top, wherever it was left', async () => {
  const { player, world, idle } = await openDevelopedClient();
  const rivals = rivalsOf(world);
  for (const rival of rivals.slice(0, 20)) {
    apply(rival, player);
    sendMessage(rival, player, '你好');
  }
  // Adds the pages of the running season.
  m.gEventMgr.event(LOGIN_END_EVENT);
  await idle();
  const { uiMgr } = m;
  const lists: readonly (readonly [window: string, page: string, list: () => List])[] = [
    ['Socail', 'SocialChatListView', () => uiMgr.getUI('SocialChatListView')!.ui.list],
    ['Socail', 'SocialApplyView', () => uiMgr.getUI('SocialApplyView')!.ui.list],
    ['GroupPVPView', 'GroupPVPPointReward', () => uiMgr.getUI(GroupPVPPointReward)!.ui.rank_list],
  ];
  for (const [window, page, list] of lists) {
    const open = async () => {
      await m.common_tab.showETabViewByType(window, page);
      await idle();
      pass(20);
      return barOf(list());
    };
    const bar = await open();
    bar.value = bar.max;
    m.common_tab.hideETabView();
    expect([page, bar.value > 0, (await open()).value]).toEqual([page, true, 0]);
  }
});

test.each([
  ['the first days', 3, 0],
  ['the last days', 27, 1],
])('the calendar opens at the next day to sign: %s', async (_, sign_num, place) => {
  const { line } = await openDevelopedClient();
  line.hold();
  const { ui } = (await m.uiMgr.showAndUpdateUI(SignInUIView, { sign_num, repair_num: 0, reward_num: [], flag: 0 }))!;
  const { value, max } = barOf(ui.list_days);
  expect([max > 0, value]).toEqual([true, place * max]);
});

test('a ranking stays where the player reads after a reconnect', async () => {
  const client = await openDevelopedClient();
  const line = await withCuts(client);
  await m.common_tab.showETabViewByType('rankView', 'TotalRankView102');
  await client.idle();
  const bar = barOf(m.uiMgr.getUI('TotalRankView')!.ui.rank_list);
  bar.value = bar.max / 2;
  const before = bar.value;
  await line.cut();
  await line.reconnect();
  await client.idle();
  pass(20);
  expect([before > 0, bar.value]).toEqual([true, before]);
});
