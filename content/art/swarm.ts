/*
 * Paints rows of monsters in front of a glow in the middle, framed by two dark rocks. The small
 * back row comes before the large front row, and sparks and rocks go on last, so the rocks overlap
 * the outer monsters.
 */
import { Canvas, type Drawing, polygon } from './Canvas';
import { ink } from './colors';
import { randomOf } from './random';
import { modelPicture } from './rendered';

const [width, height] = [680, 230];

/** Rows of monsters, back to front. */
const rows = [
  { y: 70, size: 60, step: 56, models: ['mon_fushechong', 'mon_tengyao', 'mon_liegou'] },
  {
    y: 68,
    size: 124,
    step: 128,
    models: ['mon_liegou', 'mon_tengyao', 'mon_juyuan', 'mon_fushechong'],
  },
] as const;

/** Monsters that pour out of a glowing mine. */
export function swarm(): Drawing {
  const canvas = new Canvas(width, height);
  const random = randomOf(11);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#180d18', '#4a1a1c', '#8a3313']) });
  canvas.ellipse(width / 2, 96, 250, 84, {
    fill: canvas.radial(['#ffe2a0', [0.3, '#ff9a3c'], '#ff6a1e00']),
    blend: 'screen',
  });
  // Covers the glow below y 112 and so forms the horizon.
  canvas.rect(0, 112, width, height, { fill: canvas.linear(['#7a3418', '#190a0b']) });
  for (const { y, size, step, models } of rows) {
    // Fills the row for as long as a whole picture fits: 11 monsters of size 60, then 5 of size
    // 124.
    for (let x = 24, i = 0; x + size < width; x += step, i++) {
      const yaw = x + size / 2 < width / 2 ? -25 : 25;
      canvas.place(modelPicture(models[i % models.length]!, [size, size], { yaw }), x, y + random(-8, 4));
    }
  }
  for (let i = 0; i < 46; i++) {
    const [x, y, size] = [random(0, width), random(20, 190), random(0.8, 2.8)];
    canvas.ellipse(x, y, size, size, { fill: '#ffc76a', opacity: random(0.35, 0.95) });
  }
  // The right rock is mirrored through width - x but draws its own edge, so the two sides differ.
  for (const side of [0, 1]) {
    const edge = [0, 40, 70, 104, 150, 190, 230].map((y) => [random(14, 70), y] as const);
    const rock = polygon([[0, 0], ...edge, [0, height]].map(([x = 0, y = 0]) => [side ? width - x : x, y]));
    canvas.path(rock, { fill: canvas.linear(['#1a1420', ink]), stroke: '#6b3a2c', strokeWidth: 1.5 });
  }
  return canvas.drawing;
}
