/*
 * Checks with simulated pointer input when GoodsPages turns a page. A capacity of 70 makes two
 * pages of 35 cells, so the scroll value is 0 or 647. A swipe of 79 springs back, one of 80 turns,
 * and swipes beyond either end change nothing.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { stage } from '#engine';
import { openClient, pass } from '#src/game/testClient';
import { BagViewUI } from '#src/ui/scenes/Bag/BagViewUI';
import { GoodsPages } from './GoodsPages';

/** A point on the panel. */
const [X, Y] = [600, 400];
const tap = vi.fn();
let ui: BagViewUI;

beforeEach(async () => {
  await openClient({ cfg_item: [{ id: 10, src: 'ore.png' }] });
  ui = stage.addChild(new BagViewUI());
  const pages = new GoodsPages(ui, { capacity: 70, dots: 2, tap });
  pages.fill([], () => undefined);
  pages.rewind();
  pass(20);
});

/**
 * Moves in three steps with time passing between them, then waits long enough for the panel to
 * settle before anything is checked.
 */
function swipe(distance: number): void {
  stage.pointer.press(X, Y);
  for (const share of [0.3, 0.6, 1]) {
    stage.pointer.move(X + distance * share, Y);
    pass(20);
  }
  stage.pointer.release(X + distance, Y);
  pass(1000);
}

const shown = () => [ui.list_panel.hScrollBar!.value, ui.page_list.selectedIndex];

it('turns the page after a long swipe, and returns to the same page after a short one', () => {
  swipe(-79);
  expect(shown()).toEqual([0, 0]);
  swipe(-80);
  expect(shown()).toEqual([647, 1]);
  swipe(-200);
  expect(shown(), 'the last one').toEqual([647, 1]);
  swipe(300);
  expect(shown()).toEqual([0, 0]);
  swipe(300);
  expect(shown(), 'the first one').toEqual([0, 0]);
});
