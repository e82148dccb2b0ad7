/*
 * Checks where `ListSign` puts its sign, and when it hides it, for an empty, a short and a nearly
 * full list.
 */
import { expect, test } from 'vitest';
import { Image, List, Sprite, set, stage } from '#engine';
import { ListSign } from './ListSign';

class Row extends Sprite {
  constructor() {
    super();
    this.size(100, 100);
  }
}

// Two rows use 200 of 800, so the 200 high sign starts at 200 + (600 - 200) / 2 = 400. Seven leave
// 100, too little.
test.each([
  { rows: 0, shown: false },
  { rows: 2, shown: true, y: 400 },
  { rows: 7, shown: false },
])('the sign of a page with $rows rows is centred below them or hidden', ({ rows, shown, y }) => {
  const page = stage.addChild(new Sprite());
  const sign = page.addChild(set(new Image(), { width: 200, height: 200 }));
  const list = page.addChild(set(new List(), { y: 0, width: 100, height: 800, repeatX: 1, itemRender: Row }));
  list.array = Array.from({ length: rows }, () => ({}));
  set(sign.addComponent(ListSign), { list });
  for (let frames = 0; frames < 2; frames++) stage.update(16);
  expect(sign.visible).toBe(shown);
  if (y) expect(sign.y).toBe(y);
  page.destroy();
});
