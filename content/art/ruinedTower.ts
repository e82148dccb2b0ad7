/*
 * Paints a night scene from back to front: sky, moon, two rows of skyline, the tower, the ground
 * strip and four rendered monsters on both sides of it. The skyline and the tower's windows take
 * their values in turn from one random generator, so an extra draw in the skyline also changes
 * which windows are lit.
 */
import { Canvas, type Drawing, polygon } from './Canvas';
import { ink } from './colors';
import { randomOf } from './random';
import { modelPicture } from './rendered';

const [width, height] = [680, 230];
const tower = { x: 268, y: 14, width: 144, floors: 9, floor: 24 };

/** The tower block overrun by mutants, at night. */
export function ruinedTower(): Drawing {
  const canvas = new Canvas(width, height);
  const random = randomOf(7);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#120f2a', '#33235c', '#7a3d78']) });
  canvas.ellipse(118, 64, 40, 40, { fill: '#ffe6c4', filter: canvas.shadow(0, 0, 18, '#ffb98a') });
  for (const { count, low, high, fill } of [
    { count: 22, low: 40, high: 90, fill: '#2a1d4d' },
    { count: 15, low: 24, high: 74, fill: '#170f30' },
  ]) {
    for (let i = 0; i < count; i++) {
      const tall = random(low, high);
      // The extra 30 takes each block down to the picture's lower edge whatever its height, and
      // the random cut from its width leaves an uneven gap to the next.
      canvas.rect((i * width) / count, height - 30 - tall, width / count - random(0, 8), tall + 30, { fill });
    }
  }
  house(canvas, random);
  canvas.rect(0, height - 16, width, 16, { fill: ink });
  for (const [model, x, size, yaw] of [
    ['mon_liegou', 30, 110, 50],
    ['mon_juyuan', 140, 160, 25],
    ['mon_tengyao', 396, 150, -25],
    ['mon_fushechong', 536, 110, -40],
  ] as const) {
    // Small monsters are set lower: at size 110 the picture ends 10 below the canvas edge, at 150
    // or 160 it ends 2 above it.
    canvas.place(modelPicture(model, [size, size], { yaw }), x, height - size + (size < 120 ? 10 : -2));
  }
  return canvas.drawing;
}

/** The building, with glowing windows and a broken top. */
function house(canvas: Canvas, random: ReturnType<typeof randomOf>): void {
  const { x, y, width: wide, floors, floor } = tower;
  const top = [
    [0, 34],
    [26, 12],
    [44, 26],
    [70, 0],
    [98, 20],
    [120, 8],
    [wide, 40],
  ].map(([right = 0, down = 0]) => [x + right, y + down] as const);
  const walls = polygon([...top, [x + wide, height], [x, height]]);
  canvas.path(walls, { fill: canvas.linear(['#4d4a72', '#2a2648', '#15112b']), stroke: '#8f86c4', strokeWidth: 2 });
  for (let level = 1; level < floors; level++) {
    const line = y + 20 + level * floor;
    canvas.rect(x, line + 17, wide, 2.5, { fill: '#0d0a1d', opacity: 0.8 });
    for (let i = 0; i < 6; i++) {
      // A lit window takes two more draws, for colour and opacity, and a dark one takes none, so
      // changing 0.55 shifts the pattern of the windows that follow.
      const isLit = random(0, 1) < 0.55;
      const fill = isLit ? (random(0, 1) < 0.3 ? '#b6ff6a' : '#ffc45e') : '#0f0c20';
      canvas.rect(x + 10 + i * 22, line, 14, 12, { fill, opacity: isLit ? random(0.6, 1) : 0.9 });
    }
  }
}
