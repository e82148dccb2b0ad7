/** Opens long lists again after the player has scrolled through them. */
import { expect, test } from 'vitest';
import type { List } from '#engine';
import { rivalsOf } from '#server/features/duels/rivals';
import { sendMessage } from '#server/features/social/privateChats';
import { apply } from '#server/features/social/relations';
import { GroupPVPPointReward } from '#src/Bus/groupPVP/ui/GroupPVPPointReward';
import { SignInUIView } from '#src/Bus/SignIn/SignInUIView';
import type { DetailsView } from '#src/Bus/Tip/DetailsView';
import { LanguageId } from '#src/config/LanguageId';
import { PROP_SHOP_VIEW_ID } from '#src/config/viewIds';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { openDevelopedClient, pass, press, pressDetailButton, tapCell, textsOf } from './testClient';
import { withCuts } from './testCuts';
import { Visitor } from './testVisitor';
import { openableWindows } from './testWindows';

/**
 * Assumes that the list has a bar; one without would make the test throw where it reads the value.
 */
const barOf = (list: List) => list.scrollBar!;

test('a list whose first rows are new or can be claimed opens at its top, wherever it was left', async () => {
  const { player, world, idle } = await openDevelopedClient();
  const rivals = rivalsOf(world);
  // Twenty applications and twenty chats make both social lists long enough to scroll.
  for (const rival of rivals.slice(0, 20)) {
    apply(rival, player);
    sendMessage(rival, player, '你好');
  }
  // Adds the pages of the running season.
  m.gEventMgr.event(LOGIN_END_EVENT);
  await idle();
  const { uiMgr } = m;
  // The third entry is a function because the list can be looked up only once its page is open.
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
    // The entries are evaluated from left to right: whether the bar had left the top is read
    // first, and only then does the page open again. Without that check, a list too short to
    // scroll would pass with 0.
    expect([page, bar.value > 0, (await open()).value]).toEqual([page, true, 0]);
  }
});

// `place` is the expected position as a share of the bar's range. After 3 signed days it is 0, the
// top; after 27 it is 1, so the value must equal `max`.
test.each([
  ['the first days', 3, 0],
  ['the last days', 27, 1],
])('the calendar opens at the next day to sign: %s', async (_, sign_num, place) => {
  const { line } = await openDevelopedClient();
  line.hold();
  const { ui } = (await m.uiMgr.showAndUpdateUI(SignInUIView, { sign_num, repair_num: 0, reward_num: [], flag: 0 }))!;
  const { value, max } = barOf(ui.list_days);
  // `max > 0` matters most in the first row, where the expected 0 would also fit a list that can't
  // scroll.
  expect([max > 0, value]).toEqual([true, place * max]);
});

test('a ranking stays where the player reads after a reconnect', async () => {
  const client = await openDevelopedClient();
  const line = await withCuts(client);
  await m.common_tab.showETabViewByType('rankView', 'TotalRankView102');
  await client.idle();
  const bar = barOf(m.uiMgr.getUI('TotalRankView')!.ui.rank_list);
  // The middle differs from both ends, so a jump to the top or the bottom would show.
  bar.value = bar.max / 2;
  // Read back rather than computed, in case the bar rounds what it is given.
  const before = bar.value;
  await line.cut();
  await line.reconnect();
  await client.idle();
  pass(20);
  expect([before > 0, bar.value]).toEqual([true, before]);
});

test('a link to where an item is sold shows it among the goods, at the first opening and the next', async () => {
  const { idle } = await openDevelopedClient();
  const goods = () => m.uiMgr.getUI('PropShopView')!.ui.geneList;
  // Goes the way of a player: details of the item, the button for its sources, the entry of the
  // shop. It closes the shop again and returns the texts of the first two goods, where the item
  // has to be.
  const follow = async (name: string) => {
    const item = [...m.st.table.cfg_item.rows.values()].find((row) => row.name === name)!;
    // The promise is kept and awaited only after the idle time and the frames, which the window
    // may need to finish.
    const built = (await m.tip_m.showDetail()).items(item.id);
    await idle();
    pass(100);
    const { ui } = (await built) as DetailsView;
    pressDetailButton(m.st.getLanguage(LanguageId.EQU_ACESS));
    pass(100);
    const { list_access } = ui;
    // The entries stand in the order of `acquire`: if the shop's id is the second one there, cell
    // 1 is tapped.
    tapCell(list_access, item.acquire!.indexOf(PROP_SHOP_VIEW_ID));
    await idle();
    pass(20);
    m.common_tab.hideETabView();
    return textsOf(goods().cells[0]!).join() + textsOf(goods().cells[1]!).join();
  };
  // One page serves the three names, so the second and third find a shop that was already open
  // with another item in view.
  for (const name of ['精炼核心', '纳米材料', '改装零件']) expect(await follow(name)).toContain(name);
});

test('a hero without a mecha is led to the one that the shop sells', async () => {
  const { idle } = await openDevelopedClient();
  const { ui } = (await m.uiMgr.showUI('MechaMainView'))!;
  await idle();
  press(ui.outerMechaView.findDeep('box_shop')!);
  await idle();
  pass(20);
  // As with the links above, the wanted one has to be among the first two goods.
  const [first, second] = m.uiMgr.getUI('PropShopView')!.ui.geneList.cells;
  expect([...textsOf(first!), ...textsOf(second!)]).toContain('民兵外骨骼');
});

test.each(['StorageUIView', 'PrayStorageUIView', 'EnergyStoneBagView', 'BoosterBagView'] as const)(
  '%s shows its first page when it opens, and when something is taken or arrives',
  async (view) => {
    const visitor = new Visitor(await openDevelopedClient());
    const window = openableWindows().find((one) => one.view === view)!;
    await visitor.open(window);
    const shown = m.uiMgr.getUI(view)!;
    // Fetched once and also read after the window has opened again, so the test relies on the view
    // keeping its panel.
    const bar = shown.ui.list_panel.hScrollBar!;
    // The check makes sure that there is more than one page; otherwise a later 0 would say
    // nothing.
    const scroll = () => {
      bar.value = bar.max;
      expect(bar.value).toBeGreaterThan(0);
    };
    scroll();
    // Stands for the update that follows when something is taken or arrives.
    shown.onUpdateUI();
    expect(bar.value).toBe(0);
    scroll();
    m.common_tab.hideETabView();
    await visitor.open(window);
    expect(bar.value).toBe(0);
  },
);
