/*
 * Draws the digits 0 to 9 as separate pictures on equal canvases, so a running clock doesn't jump
 * when a digit changes.
 */
import { Canvas, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { lettering } from '../lettering';

/** A large digit for countdowns and clocks. All digits have the same width. */
function figure(text: string): Drawing {
  const [width, height] = [64, 84];
  const canvas = new Canvas(width, height);
  // The digit is laid out twice: once to measure it, then at the position that centres it. With a
  // width of 40 it starts at (64 - 40) / 2 - 2 = 10.
  const { width: room } = lettering(text, 76);
  const { letters } = lettering(text, 76, (width - room) / 2 - 2, 68);
  for (const { path, transform } of letters) canvas.path(path, { fill: ink, stroke: ink, strokeWidth: 130, transform });
  // The ends of the gradient are in the units of the glyph path, like the stroke width of 130
  // above, because `transform` scales both.
  const face = canvas.between([0, -760], [0, 40], ['#fff6cf', '#ffc04b', '#d9661a']);
  for (const { path, transform } of letters) canvas.path(path, { fill: face, transform });
  return canvas.drawing;
}

export default Object.fromEntries([...'0123456789'].map((digit) => [`fclip_climb_${digit}`, figure(digit)]));
