/*
 * Draws the rating pictures once, while the module loads, so the colours and sizes must stand
 * above the table. `rating` measures its letters, centres them and paints three passes.
 */
import { Canvas, type Drawing, type Stop } from './Canvas';
import { ink } from './colors';
import { lettering } from './lettering';

/** Metal colours of the ratings, lowest first. */
const steel = ['#f4f8fc', '#a9bccf', '#5a7088'];
const green = ['#f2ffd9', '#8fe04a', '#2f8a1e'];
const blue = ['#e6f7ff', '#57b8ff', '#1c5fc0'];
const violet = ['#fbeaff', '#c47bff', '#6a24bd'];
const gold = ['#fff9d8', '#ffc23d', '#d0600f'];
const fire = ['#fff1c9', '#ff7a2e', '#b3121f'];

const size = { width: 220, height: 130 };
const height = 118;

/** A run's rating in large slanted letters. All ratings have the same picture size, since they share one image node. */
function rating(letters: string, face: readonly Stop[]): Drawing {
  const canvas = new Canvas(size.width, size.height);
  // This layout only measures. The size and the spacing of -4, which pulls letters together, must
  // match the second call.
  const { width } = lettering(letters, height, 0, 0, -4);
  const left = (size.width - width) / 2 - 4;
  const { letters: shapes } = lettering(letters, height, left, 108, -4);
  const fill = canvas.between([0, -800], [0, 40], face);
  // Separate loops keep one letter's outline off its neighbour's face. Strokes lie half outside
  // the glyph, so ink reaches 75 glyph units out and white 22, leaving a dark border of 53.
  for (const { path, transform } of shapes) canvas.path(path, { fill: ink, stroke: ink, strokeWidth: 150, transform });
  for (const { path, transform } of shapes) {
    canvas.path(path, { fill: '#ffffff', stroke: '#ffffff', strokeWidth: 44, transform });
  }
  for (const { path, transform } of shapes) canvas.path(path, { fill, transform });
  return canvas.drawing;
}

export const ratings = {
  F: rating('F', steel),
  E: rating('E', steel),
  D: rating('D', green),
  C: rating('C', blue),
  B: rating('B', blue),
  A: rating('A', violet),
  S: rating('S', gold),
  doubleS: rating('SS', gold),
  '3S': rating('SSS', fire),
};
