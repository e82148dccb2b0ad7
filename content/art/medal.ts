/*
 * Centres a number on an icon that fills a square canvas.
 */
import { Canvas, type Drawing } from './Canvas';
import { ink } from './colors';
import { icon, type Tone, tones } from './icons';
import { lettering } from './lettering';

/** A rank's number in a laurel wreath. */
export function medal(number: number, tone: Tone): Drawing {
  const size = 84;
  const canvas = new Canvas(size, size);
  canvas.place(icon('laurels', tone, size), 0, 0);
  const figure = String(number);
  // This pass only measures; the next one uses the width to centre the text.
  const { width } = lettering(figure, 40);
  const { letters } = lettering(figure, 40, size / 2 - width / 2 - 1, 54);
  // All outlines come before all fills, so no outline covers a neighbouring digit.
  for (const { path, transform } of letters) canvas.path(path, { fill: ink, stroke: ink, strokeWidth: 170, transform });
  for (const { path, transform } of letters) canvas.path(path, { fill: tones[tone][0], transform });
  return canvas.drawing;
}
