import { Canvas, type Drawing, polygon } from './Canvas';
import { randomOf } from './random';
import { modelPicture } from './rendered';

const [width, height] = [660, 480];
const horizon = 250;

/** Back to front: the boss, the middle of its feet and its size. */
const bosses = [
  ['boss_elderTree', 128, 284, 220, 25],
  ['boss_siegeWalker', 540, 290, 210, -30],
  ['boss_crimsonHound', 336, 372, 290, -20],
] as const;

/** Bosses in the wasteland at dusk, for the part of a boss list that its rows leave free. */
export function huntingGround(): Drawing {
  const canvas = new Canvas(width, height);
  const random = randomOf(23);
  canvas.rect(0, 0, width, height, {
    fill: canvas.linear(['#0c1119', [0.3, '#2a1f30'], [0.54, '#9a4a2c'], '#1a1014']),
  });
  for (const { low, high, fill } of [
    { low: 50, high: 120, fill: '#4a2a30' },
    { low: 20, high: 70, fill: '#2c1a22' },
  ]) {
    const tops: (readonly [number, number])[] = [];
    for (let x = 0; x < width; x += random(34, 60)) {
      const y = horizon - random(low, high);
      tops.push([x, y], [x + random(20, 32), y + random(-6, 12)]);
    }
    canvas.path(polygon([[0, horizon + 10], ...tops, [width, horizon + 10]]), { fill });
  }
  canvas.ellipse(width / 2, horizon, 420, 190, {
    fill: canvas.radial(['#ffb05cdd', [0.5, '#ff7a3c55'], '#ff7a3c00']),
    blend: 'screen',
  });
  canvas.rect(0, horizon, width, height - horizon, { fill: canvas.linear(['#6a3a26', '#1a1014']) });
  for (const [model, x, feet, size, yaw] of bosses) {
    canvas.ellipse(x, feet - 10, size * 0.42, 18, { fill: '#000000', opacity: 0.5, filter: canvas.blur(6) });
    canvas.place(modelPicture(model, [size, size], { yaw }), x - size / 2, feet - size);
  }
  for (let i = 0; i < 60; i++) {
    canvas.circle(random(0, width), random(60, height), random(0.8, 2.6), {
      fill: '#ffc76a',
      opacity: random(0.2, 0.8),
    });
  }
  return canvas.rect(0, 0, width, height, { fill: '#0b1420', opacity: 0.15 }).drawing;
}
