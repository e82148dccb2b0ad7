import { Canvas, cut, type Drawing, polygon } from './Canvas';
import { ink } from './colors';
import { inset } from './plates';

/** An empty item slot. */
export const emptySlot = (): Drawing => inset(92, 92, [10]);

/** A ribbon at an item's corner, for two stacked characters of text. */
export function ribbon(): Drawing {
  const [width, height] = [30, 60];
  const canvas = new Canvas(width, height);
  const shape = polygon([
    [1, 1],
    [width - 1, 1],
    [width - 1, height - 1],
    [width / 2, height - 9],
    [1, height - 1],
  ]);
  canvas.path(shape, { fill: canvas.linear(['#e5533f', '#a51d1d', '#6e0f14']), stroke: ink, strokeWidth: 2 });
  return canvas.drawing;
}

/** The plate below a hero's head. */
export function namePlate(isChosen: boolean): Drawing {
  const [width, height] = [96, 34];
  const canvas = new Canvas(width, height);
  const colors = isChosen ? ['#ffe9a8', '#ffbf45', '#c97a12'] : ['#4a6078', '#2a3a4c', '#182330'];
  canvas.path(cut(1, 1, width - 2, height - 2, 8), { fill: canvas.linear(colors), stroke: ink, strokeWidth: 2 });
  return canvas.drawing;
}
