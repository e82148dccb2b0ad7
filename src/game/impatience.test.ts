import { expect, test } from 'vitest';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { openClient, openDevelopedClient } from './testClient';

test.each([
  ['mailbox', () => m.email_m.showEmailView()],
  ['arena', () => m.arena_m.showArenaUIView()],
  ['experience dungeon', () => m.dungeons_exp_m.showDungeonsExpUIView()],
  ['bloodlines', () => m.blood_m.showBloodLineUIView()],
])('a player who closes the %s while it opens is not held up', async (_, open) => {
  const { line } = await openDevelopedClient();
  const opening = open();
  await Promise.resolve();
  m.common_tab.hideETabView();
  await opening;
  expect([line.sent, m.common_tab.shownType]).toEqual([[], undefined]);
});

test.each<[view: string, open: () => Promise<unknown>]>([
  ['RankRushView', () => m.rank_m.showRushRankView()],
  ['GroupPVPView', () => m.groupPvp.showView()],
  ['HangoutsMain', () => m.hangouts_m.showPanel()],
  ['EnergyStoneInsertView', () => m.energystone_m.showEnergyStoneInsertView()],
  ['BarrierSecView', () => m.barrier.showView()],
  ['ProtraitFrameView', () => m.protraitFrame.showView()],
])('%s stays away if the player opens another window before its reply arrives', async (view, open) => {
  const { idle, line } = await openDevelopedClient();
  line.hold();
  const opening = open();
  await m.bag_m.showBag();
  await line.release();
  await opening;
  await idle();
  expect([m.uiMgr.isShowing('BagUIView'), m.uiMgr.isShowing(viewNamed(view))]).toEqual([true, false]);
});

test('the list of buffs has its way out before the server has replied', async () => {
  const { line } = await openClient();
  line.hold();
  await m.equip_m.openBuffMenuView();
  expect(m.uiMgr.isShowing('ETabUIView')).toBe(true);
  await line.release();
});
