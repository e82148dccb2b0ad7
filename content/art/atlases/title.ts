/*
 * Builds one name plate per entry of `titles`, keyed by the entry's `picture`, so a repeated key
 * keeps the last plate. Feathers go down first, then the plate that hides their roots, then the
 * words. The tone colours all three parts, and the canvas stays 260 by 72 whatever the length of
 * the words.
 */
import { titles } from '#content/features/honours';
import { Canvas, type Drawing, polygon } from '../Canvas';
import { ink } from '../colors';
import { type Tone, tones } from '../icons';
import { lettering } from '../lettering';

/** A title on a winged plate, shown above a character's head. */
export function honour(words: string, tone: Tone): Drawing {
  const [width, height] = [260, 72];
  const canvas = new Canvas(width, height);
  const [light, , color, deep] = tones[tone];
  const middle = width / 2;
  // The factor -1 or 1 mirrors the three feathers around the middle. The longest pair reaches from
  // x = 12 to x = 248, just inside the canvas.
  for (const side of [-1, 1]) {
    for (const [i, length] of [118, 100, 84].entries()) {
      const y = 22 + i * 12;
      const feather = polygon([
        [middle + side * 40, y - 6],
        [middle + side * length, y - 14 + i * 3],
        [middle + side * (length - 14), y + 2],
        [middle + side * 40, y + 8],
      ]);
      canvas.path(feather, { fill: canvas.linear([light!, color!, deep!]), stroke: ink, strokeWidth: 1.5 });
    }
  }
  const plate = polygon([
    [40, 36],
    [56, 14],
    [width - 56, 14],
    [width - 40, 36],
    [width - 56, 58],
    [56, 58],
  ]);
  canvas.path(plate, { fill: ink, filter: canvas.shadow(0, 2, 2, '#000000', 0.7) });
  canvas.path(plate, {
    fill: canvas.linear([deep!, '#0f1620']),
    stroke: canvas.linear([light!, color!, deep!]),
    strokeWidth: 2.5,
  });
  // The first call only measures the words. The second places them: a width of 100 makes them
  // start at 130 - 50 - 2 = 78. Size 34 must be the same in both calls.
  const line = lettering(words, 34);
  const { letters } = lettering(words, 34, middle - line.width / 2 - 2, 48);
  const face = canvas.between([0, -860], [0, 100], ['#ffffff', light!, color!]);
  for (const { path, transform } of letters) canvas.path(path, { fill: ink, stroke: ink, strokeWidth: 130, transform });
  for (const { path, transform } of letters) canvas.path(path, { fill: face, transform });
  return canvas.drawing;
}

export default Object.fromEntries(titles.map(({ name, picture, tone }) => [picture, honour(name, tone)]));
