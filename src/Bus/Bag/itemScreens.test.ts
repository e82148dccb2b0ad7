/*
 * Runs item use from the bag model through to the screens and the server's answers. The cases are
 * materials that open another screen, a mount card that has become useless, and an item that
 * raises a hero's level. Each test also checks the tips, because a refusal has to reach the player
 * with its reason.
 */
import { uniq } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { giveItems } from '#server/features/bag/index';
import { ExpPoolUIView } from '#src/Bus/ExpPool/ExpPoolUIView';
import { openClient, openDevelopedClient, override, pass, press, textsOf } from '#src/game/testClient';
import { NetReturnCode } from '#src/proto/netIds';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { BagItemType } from './bagTypes';
import { EasyUseUIView } from './EasyUseUIView';

/** Pages that are selected by their opener's parameters, or whose row names no view. */
const pages: Readonly<Record<number, ViewName>> = { 391203: 'ComposeUIView' };

test('"使用" on a material opens the screen that takes it', async () => {
  const { idle, tips } = await openDevelopedClient();
  const items = [...m.st.table.cfg_item!.rows.values()];
  // Many items can lead to the same screen, so each screen id is tried once, with the first item
  // that names it.
  for (const viewId of uniq(items.flatMap(({ open_ui }) => open_ui ?? []))) {
    const view = pages[viewId] ?? m.st.getUIViewItem(viewId)?.view;
    if (!view) continue;
    m.bag_m.useBagItem(0, { id: 1, tab_id: items.find(({ open_ui }) => open_ui === viewId)!.id });
    // The view opens asynchronously, so the check is repeated until it shows. The view's name is
    // the message, which tells which screen failed.
    await vi.waitFor(() => expect(m.uiMgr.isShowing(viewNamed(view)), view).toBe(true));
    await idle();
    m.common_tab.hideETabView();
  }
  expect(tips()).toEqual([]);
});

test('a card for a mount that the player already has is refused with the reason', async () => {
  const { player, idle, tips } = await openDevelopedClient();
  // QuickUse holds its offers back until the login has ended, so without this the card would not
  // be offered.
  override({ YMain: { isLoginEnd: true } });
  const card = [...m.st.table.cfg_item!.rows.values()].find(({ type }) => type === BagItemType.rideCard)!;
  // Two cards are needed: the first activates the mount, and the second is the one that is left
  // over and refused.
  giveItems(player, [[card.id, 2]]);
  await idle();
  const { ui } = m.uiMgr.getUI(EasyUseUIView)!;
  expect(ui.g_name.text).toBe(card.name);
  press(ui.use_sure);
  await idle();
  expect(ui.g_name.text, 'the other one is no longer offered').not.toBe(card.name);
  // Discards the tips so far, so that the last check sees just the refusal.
  tips();
  m.bag_m.useBagItem(0, m.bag_m.getBagItemByItemId(card.id));
  await idle();
  expect(tips()).toEqual([expect.stringContaining(m.netMgr.getErrByCode(NetReturnCode.ERR_RIDE_ACTIVATE)!)]);
});

test('an item that raises a hero shows on the open page, and at the highest level it is refused', async () => {
  // Both heroes start at level 9, so one use takes a hero to 10. Of the three items two are used
  // up, and the third is for the attempt at the highest level.
  const { player, idle, gm, tips } = await openClient({}, {}, ['add_hero 2', 'open_function 400501', 'set_level 9']);
  const item = [...m.st.table.cfg_item!.rows.values()].find(({ type }) => type === BagItemType.levelUp)!;
  giveItems(player, [[item.id, 3]]);
  void m.levelAward_m.getLevelAwardAward(1);
  const { role_list } = (await m.uiMgr.showUI(ExpPoolUIView))!.ui;
  await idle();
  // Gives each hero's level with whether its row shows the cost for that level, then the red dot.
  // The cost is computed from the current level, so a row that was not redrawn gives false.
  const look = () => [
    ...m.role_m.getRolesArr().map(({ grade }, row) => {
      const price = `消耗${m.st.GetRoleRankExp(grade)}经验`;
      return [grade, textsOf(role_list.getCell(row)!).includes(price)];
    }),
    m.levelAward_m.displayRedDot(),
  ];
  const use = async (row: number) => {
    m.bag_m.useBagItem(m.role_m.getRoleByIndex(row)!.h_id, m.bag_m.getBagItemByItemId(item.id));
    await idle();
    pass(20);
  };
  expect(look()).toEqual([[9, true], [9, true], false]);
  await use(1);
  // Using the item on the second hero changes that row alone, and reaching level 10 turns on the
  // red dot.
  expect(look()).toEqual([[9, true], [10, true], true]);
  await use(0);
  expect(look()).toEqual([[10, true], [10, true], true]);

  // The last row of the level table gives the highest level.
  await gm(`set_level ${[...m.st.table.cfg_herolvl!.rows.values()].at(-1)!.lvl}`);
  const left = m.bag_m.getNumByTabId(item.id);
  tips();
  await use(0);
  expect(tips()).toEqual([expect.stringContaining('已达最高等级')]);
  // A refused use must not consume the item.
  expect(m.bag_m.getNumByTabId(item.id)).toBe(left);
});
