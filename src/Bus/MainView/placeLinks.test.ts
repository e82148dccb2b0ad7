/*
 * Checks links that lead to the city or the field, with the module of the target place replaced by
 * a stub: what happens to the window they were tapped in, and what the main screen shows when the
 * way fails.
 */
import { expect, test, vi } from 'vitest';
import { FIELD_VIEW_ID, MAIN_CITY_VIEW_ID } from '#src/config/viewIds';
import { openDevelopedClient, override } from '#src/game/testClient';
import { MainViewState } from './mainTypes';

const BAG = 390501;

test('a link to the field closes the window in which it was tapped', async () => {
  await openDevelopedClient();
  const showMatchUI = vi.fn(async () => true);
  override({ battle_m: { showMatchUI } });
  await m.main_m.openViewById(BAG);
  // The bag is a tab of `ETabUIView`, so the test waits for that window before it follows the
  // link.
  await vi.waitFor(() => expect(m.uiMgr.isShowing('ETabUIView')).toBe(true));

  await m.main_m.openViewById(FIELD_VIEW_ID);

  expect(showMatchUI).toHaveBeenCalledOnce();
  expect([m.uiMgr.isShowing('ETabUIView'), m.uiMgr.isShowing('BagUIView')]).toEqual([false, false]);
});

test('whoever has won all stages is offered none when the way from the field to the city fails', async () => {
  await openDevelopedClient();
  // `show` returns false, which makes `openViewById` call the way back that `setAside` returned.
  override({ maincity_m: { show: async () => false } });
  await m.main_m.showMainView(MainViewState.FIELD);
  m.main_m.hideMainChallengeBtn();

  await m.main_m.openViewById(MAIN_CITY_VIEW_ID);

  const { ui } = m.uiMgr.getUI('TopFrameUIView')!;
  expect([m.main_m.curViewState, ui.mapBox.visible, ui.goChallenge_box.visible]).toEqual([
    MainViewState.FIELD,
    true,
    false,
  ]);
});
