import { expect, test, vi } from 'vitest';
import { FIELD_VIEW_ID } from '#src/config/viewIds';
import { openDevelopedClient, override } from '#src/game/testClient';

const BAG = 390501;

test('a link to the field closes the window in which it was tapped', async () => {
  await openDevelopedClient();
  const showMatchUI = vi.fn(async () => true);
  override({ battle_m: { showMatchUI } });
  await m.main_m.openViewById(BAG);
  await vi.waitFor(() => expect(m.uiMgr.isShowing('ETabUIView')).toBe(true));

  await m.main_m.openViewById(FIELD_VIEW_ID);

  expect(showMatchUI).toHaveBeenCalledOnce();
  expect([m.uiMgr.isShowing('ETabUIView'), m.uiMgr.isShowing('BagUIView')]).toEqual([false, false]);
});
