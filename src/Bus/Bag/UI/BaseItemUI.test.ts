/*
 * Fills one cell twice, from an array and then from its data source, and checks that count,
 * background, icon and tap follow the latest item.
 */
import { expect, test, vi } from 'vitest';
import { GameUtil } from '#src/framework/game/GameUtil';
import { openClient, press, textsOf } from '#src/game/testClient';
import { BaseItemUI } from './BaseItemUI';

test('an item cell shows counts above one, and a tap opens the tip of its current item', async () => {
  await openClient({ cfg_item: [{ id: 5, src: 'ore.png', rare: 2 }] });
  const openTip = vi.spyOn(GameUtil, 'openItemsTip').mockResolvedValue();
  const cell = new BaseItemUI();
  // 万 stands for 10,000, so 123,456 is shortened to 12万.
  cell.updateByArr([4, 123_456]);
  expect([textsOf(cell), cell.img_numBg.visible]).toEqual([['12万'], true]);
  cell.dataSource = [5, 1];
  cell.updateByDataSource();
  expect([textsOf(cell), cell.img_numBg.visible, cell.img_icon.skin]).toEqual([[], false, 'ore.png']);
  press(cell);
  expect(openTip).toHaveBeenCalledExactlyOnceWith(5);
});
