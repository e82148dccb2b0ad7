/*
 * Opens the title window with two titles of different types and taps the types in turn, so that
 * the first title cell is redrawn several times. The last tap leaves title 2 there, and one tap on
 * its display box must send one request, for id 2.
 */
import { setImmediate as nextTurn } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import { openClient, override, pass, press } from '#src/game/testClient';
import { childrenOf } from '#src/ui/children';
import { EpithetMain } from './EpithetMain';

test('a tap on a reused cell sends one request, for the title that the cell shows now', async () => {
  await openClient({ cfg_title: [1, 2].map((id) => ({ id, title_type: id, title_path: '' })) });
  override({ common_tab: { showETabViewByType: vi.fn() } });
  vi.spyOn(m.epithet, 'send_EpithetInfo').mockResolvedValue(true);
  const wear = vi.spyOn(m.epithet, 'send_Wear_Display').mockResolvedValue(false);
  const { list, epithets } = (await m.uiMgr.showUI(EpithetMain))!.ui;
  await nextTurn();
  for (const kind of [0, 1, 0, 1]) {
    pass(100);
    press(list.getCell(kind)!);
    pass(100);
  }
  press(childrenOf(epithets.getCell(0)!).cb_display);
  expect(wear.mock.calls.map(([id]) => id)).toEqual([2]);
});
