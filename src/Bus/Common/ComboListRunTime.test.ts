/*
 * Checks when the picture below a list's rows is shown, and how it is placed.
 */
import { expect, it } from 'vitest';
import { Box, set, stage } from '#engine';
import { ComboListRunTime } from './ComboListRunTime';

// Two rows end at 200, so the picture starts at 210 and gets 500 - 210 = 290. Four rows would
// leave 90, less than the 130 required.
it.each([
  { rows: 2, rest: { visible: true, y: 210, height: 290 } },
  { rows: 4, rest: { visible: false } },
])('a picture fills the space below $rows rows, if that is worth it', ({ rows, rest }) => {
  const list = new ComboListRunTime<object>();
  // The list finds its picture by its own name plus "_rest", among the children of its parent.
  const picture = set(new Box(), { name: 'bosses_rest', width: 100 });
  const itemRender = { type: 'box', props: { width: 100, height: 100 } } as const;
  set(list, { name: 'bosses', itemRender, repeatX: 1, width: 100, height: 500, vScrollBarSkin: '' });
  const page = stage.addChild(new Box());
  page.addChild(picture);
  page.addChild(list);
  // Without a details box the list draws no rows and never places the picture.
  list.combox = set(new Box(), { width: 100, height: 50 });
  list.array = Array.from({ length: rows }, () => ({}));
  stage.update(16);
  expect(picture).toMatchObject(rest);
  page.destroy();
});
