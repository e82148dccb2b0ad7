/*
 * Paints a launch deck back to front on one canvas: sky, city, deck with converging lines, landing
 * pad, gate posts and a vignette over everything. The helpers draw straight on the canvas they
 * get, so their order decides what covers what. Stars and towers come from one seeded generator,
 * while the rest has fixed coordinates.
 */
import { Canvas, cut, type Drawing, polygon } from './Canvas';
import { gleam, ink } from './colors';
import { randomOf } from './random';

const [width, height] = [680, 460];
const horizon = 290;
const light = '#66ecff';

/** A launch deck on the city wall at dusk, with a landing pad in its middle. */
export function hangar(): Drawing {
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, horizon, { fill: canvas.linear(['#0a1630', '#1b3c66', [0.8, '#4f6f96'], '#d89a68']) });
  skyline(canvas);
  canvas.rect(0, horizon, width, height - horizon, { fill: canvas.linear(['#26384a', '#1a2836', '#0d151e']) });
  for (let i = -8; i <= 8; i++) {
    canvas.path(`M${340 + i * 46} ${horizon}L${340 + i * 140} ${height}`, { stroke: '#5a7890', opacity: 0.25 });
  }
  canvas.rect(0, horizon - 3, width, 5, { fill: '#5d7488' });
  pad(canvas);
  // The post is written for the left edge only; the second pass mirrors it, with x becoming 680 -
  // x.
  for (const transform of ['', `translate(${width} 0) scale(-1 1)`])
    canvas.group({ transform }, () => gatePost(canvas));
  canvas.rect(0, 0, width, height, {
    fill: canvas.radial(['#00000000', [0.65, '#00000000'], `${ink}bb`], [0.5, 0.5], 0.75),
  });
  return canvas.drawing;
}

function skyline(canvas: Canvas): void {
  // Stars and towers draw from this one sequence, so an added, removed or moved call changes what
  // comes after it.
  const random = randomOf(21);
  for (let i = 0; i < 40; i++) {
    canvas.circle(random(0, width), random(0, 130), random(0.5, 1.2), { fill: '#ffffff', opacity: random(0.2, 0.7) });
  }
  // Far row first, so that the broader, darker near towers cover it.
  for (const { count, tallest, fill } of [
    { count: 26, tallest: 96, fill: '#34486a' },
    { count: 17, tallest: 60, fill: '#1a2942' },
  ]) {
    for (let i = 0; i < count; i++) {
      const [x, tall] = [(i * width) / count, random(18, tallest)];
      canvas.rect(x, horizon - tall, width / count - random(0, 7), tall, { fill });
      // Even the smallest tower, 18 tall and about 19 wide, holds its window, whose far edges lie
      // at most 17 in.
      canvas.rect(x + random(3, 14), horizon - tall + random(5, 14), 3, 3, { fill: '#ffd48a', opacity: 0.8 });
    }
  }
}

function pad(canvas: Canvas): void {
  const [x, y] = [340, 372];
  canvas.ellipse(x, y + 9, 236, 56, { fill: canvas.linear(['#5d7488', '#111a24']) });
  canvas.ellipse(x, y, 236, 54, { fill: canvas.linear(['#31475a', '#16222e']), stroke: '#7f9ab0', strokeWidth: 2 });
  canvas.ellipse(x, y, 190, 42, { stroke: gleam, strokeWidth: 3, opacity: 0.85 });
  canvas.ellipse(x, y, 170, 36, { fill: canvas.radial([`${light}77`, `${light}00`]) });
  canvas.path('M296 354L286 390M384 354L394 390M292 371H388', { stroke: '#dff8ff', strokeWidth: 7, opacity: 0.7 });
  const glow = canvas.shadow(0, 0, 4, light);
  for (let i = 0; i < 14; i++) {
    const angle = (i / 14) * 2 * Math.PI;
    // The lamps sit between the inner ring (190 by 42) and the rim (236 by 54); the first is at
    // (555, 372).
    canvas.ellipse(x + 215 * Math.cos(angle), y + 48 * Math.sin(angle), 5, 2.5, { fill: '#eafcff', filter: glow });
  }
}

function gatePost(canvas: Canvas): void {
  // The foot slants down towards the outer edge, from y 304 to 340, to suit the deck's
  // perspective.
  const post = polygon([
    [0, 0],
    [150, 0],
    [58, 70],
    [58, horizon + 14],
    [0, horizon + 50],
  ]);
  canvas.path(post, { fill: canvas.linear(['#131e2b', '#2c3f53'], 0), stroke: '#5d7488', strokeWidth: 2 });
  canvas.rect(44, 90, 4, 150, { fill: light, radius: 2, filter: canvas.shadow(0, 0, 5, light) });
  for (const y of [84, 140, 196]) canvas.path(cut(6, y, 28, 46, 5), { fill: '#0c1620', stroke: '#3a5268' });
  for (const y of [258, 276, 294])
    canvas.path(`M0 ${y + 16}L56 ${y - 8}`, { stroke: gleam, strokeWidth: 7, opacity: 0.7 });
}
