/*
 * Paints a lab scene from back to front: panel, shelves, glow, rings, tick marks and bubbles. The
 * rings and ticks share the centre `x`, `y`, which `shelves` does not use. A fixed seed gives the
 * same bubbles on every call.
 */
import { Canvas, cut, type Drawing } from './Canvas';
import { ink } from './colors';
import { outline } from './icons';
import { randomOf } from './random';

const [width, height] = [680, 430];
const [x, y] = [width / 2, 190];
const light = '#52e0a4';

/** A lab bench with a spotlight for the selected reagent. */
export function reagentLab(): Drawing {
  const canvas = new Canvas(width, height);
  const frame = cut(0, 0, width, height, 18);
  canvas.path(frame, {
    fill: canvas.linear(['#0a1a20', '#123a3a', '#0c2429', '#081116']),
    stroke: ink,
    strokeWidth: 3,
  });
  shelves(canvas);
  canvas.ellipse(x, y, 300, 190, { fill: canvas.radial([`${light}77`, [0.5, `${light}22`], `${light}00`]) });
  for (const [radius, strokeWidth, opacity] of [
    [150, 1.5, 0.4],
    [136, 6, 0.2],
    [118, 1.5, 0.7],
  ] as const) {
    canvas.circle(x, y, radius, { stroke: light, strokeWidth, opacity });
  }
  for (let i = 0; i < 60; i++) {
    // Each tick is drawn at the top and then turned by 6 degrees per step around the centre. Every
    // fifth one is longer and paler, which makes twelve, and both lengths fit between the rings of
    // radius 118 and 136.
    canvas.rect(x - 1, y - 132, 2, i % 5 ? 5 : 12, {
      fill: i % 5 ? light : '#f2fff8',
      opacity: 0.75,
      transform: `rotate(${i * 6} ${x} ${y})`,
    });
  }
  canvas.ellipse(x, 318, 190, 26, { fill: canvas.radial([`${light}aa`, `${light}00`]) });
  const random = randomOf(5);
  for (let i = 0; i < 46; i++) {
    // The order of the `random` calls is part of the picture: an extra call here would change the
    // circles that follow.
    const size = random(1, 4);
    canvas.circle(random(150, 530), random(30, 400), size, {
      stroke: '#c8ffe6',
      strokeWidth: 1,
      opacity: random(0.2, 0.7),
    });
  }
  return canvas.drawing;
}

/** Shelves of glassware in the shade on both sides. The page's help button is in the upper right corner. */
function shelves(canvas: Canvas): void {
  // The position in this list sets the place, so `undefined` keeps the upper right slot empty
  // without moving the others. Index 3, `vial`, goes to the right column in the second row, at
  // (570, 162).
  const glasses = ['test-tubes', undefined, 'fizzing-flask', 'vial', 'water-flask', 'bubbling-flask'];
  for (const [index, sign] of glasses.entries()) {
    if (!sign) continue;
    const [left, top] = [index % 2 ? 570 : 34, 34 + Math.floor(index / 2) * 128];
    canvas.path(outline(sign), {
      fill: '#8ff0c8',
      opacity: 0.16,
      transform: `translate(${left} ${top}) scale(0.15)`,
    });
    canvas.rect(left - 14, top + 84, 104, 4, { fill: '#4a8f83', opacity: 0.5 });
  }
}
