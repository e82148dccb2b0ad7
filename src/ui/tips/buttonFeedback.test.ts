/*
 * Checks that centring the pivot keeps the top left corner of a button in place.
 */
import { expect, test } from 'vitest';
import { Box, set } from '#engine';
import { buttonFeedback } from './buttonFeedback';

// Bottom 50 and height 60 in a screen 1000 high give y = 890.
test.each([
  { x: 20, y: 890 },
  { left: 20, bottom: 50 },
])('a button at %o stays in its place when it is made to shrink around its middle', (place) => {
  const screen = set(new Box(), { width: 750, height: 1000 });
  const button = screen.addChild(set(new Box(), { width: 150, height: 60, ...place }));
  button.place();
  buttonFeedback.AllBtnControl(button);
  expect([button.x - button.pivotX, button.y - button.pivotY]).toEqual([20, 890]);
});
