/*
 * Draws the digits 0 to 9 once, when the module loads, and stores each under its image name.
 */
import { Canvas, type Drawing } from './Canvas';
import { lettering } from './lettering';

/** A digit of the VIP level. */
function digit(value: number): Drawing {
  const canvas = new Canvas(18, 26);
  // This first call only measures the text. The second starts half the width left of 8.5, which
  // centres the digit there: a width of 10 starts at 3.5.
  const { width } = lettering(String(value), 26);
  const { letters } = lettering(String(value), 26, 8.5 - width / 2, 22.5);
  const fill = canvas.between([0, -760], [0, 40], ['#ffffff', '#ffe9a0', '#ffb13a']);
  for (const { path, transform } of letters) {
    canvas.path(path, { fill: '#3d0a06', stroke: '#3d0a06', strokeWidth: 110, transform });
    canvas.path(path, { fill, transform });
  }
  return canvas.drawing;
}

export const vipDigits = Object.fromEntries(
  Array.from({ length: 10 }, (_, value) => [`ty_fclip_VIP_${value}`, digit(value)]),
);
