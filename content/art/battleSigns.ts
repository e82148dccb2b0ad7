/*
 * Sets a line of text on a dark band that fades out at both sides, between two thin golden edges.
 * The 100 points above the band stay empty.
 */
import { Canvas, type Drawing } from './Canvas';
import { ink } from './colors';
import { lettering } from './lettering';

/** Shown while the heroes look for the stage boss. */
export function searchSign(): Drawing {
  const [width, height] = [460, 170];
  const canvas = new Canvas(width, height);
  const band = canvas.between([0, 0], [width, 0], ['#0b131c00', [0.25, '#0b131ce0'], [0.75, '#0b131ce0'], '#0b131c00']);
  canvas.rect(0, 100, width, 56, { fill: band });
  const edge = canvas.between([0, 0], [width, 0], ['#ffc86100', [0.5, '#ffc861'], '#ffc86100']);
  canvas.rect(0, 100, width, 2, { fill: edge }).rect(0, 154, width, 2, { fill: edge });
  const words = '正在搜寻首领';
  const size = 36;
  // Measures the line before centring it. Size and the final 4 must match the next call, or the
  // width would belong to a different line.
  const { width: long } = lettering(words, size, 0, 0, 4);
  const { letters } = lettering(words, size, (width - long) / 2, 141, 4);
  // Outlines first, faces second, so that no outline covers a neighbouring letter.
  for (const { path, transform } of letters) canvas.path(path, { fill: ink, stroke: ink, strokeWidth: 160, transform });
  for (const { path, transform } of letters) canvas.path(path, { fill: '#ffe9b8', transform });
  return canvas.drawing;
}
