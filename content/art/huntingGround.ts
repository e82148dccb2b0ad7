/*
 * Paints three bosses in a landscape back to front: sky, two ridges, low sun, ground, the bosses,
 * sparks and a thin dark veil. One function draws every scene from a set of colours and names; the
 * exported ones only supply that set, and draw anew on each call. The seed is fixed and the
 * colours do not affect how many random values are drawn, so the scenes share the same ridges and
 * sparks.
 */
import { Canvas, type Drawing, polygon } from './Canvas';
import { randomOf } from './random';
import { modelPicture } from './rendered';

const [width, height] = [660, 480];
const horizon = 250;

interface Hunt {
  /** The two at the sides, then the one in front. */
  readonly bosses: readonly [left: string, right: string, middle: string];
  /** Top, middle and horizon of the sky. */
  readonly sky: readonly [string, string, string];
  /** Far and near. */
  readonly hills: readonly [string, string];
  /**
   * Six-digit hex, since alpha digits are appended to it.
   */
  readonly sun: string;
  readonly ground: string;
  readonly sparks: string;
}

const dusk = {
  sky: ['#0c1119', '#2a1f30', '#9a4a2c'],
  hills: ['#4a2a30', '#2c1a22'],
  sun: '#ff9a4c',
  ground: '#6a3a26',
  sparks: '#ffc76a',
} as const;

/** Middle of the feet, size and turn of each boss. */
const places = [
  { x: 128, feet: 284, size: 220, yaw: 25 },
  { x: 540, feet: 290, size: 210, yaw: -30 },
  { x: 336, feet: 314, size: 238, yaw: -20 },
];

/** Bosses in their hunting ground, for the part of a boss list that its rows leave free. */
function huntingGround({ bosses, sky, hills, sun, ground, sparks }: Hunt): Drawing {
  const canvas = new Canvas(width, height);
  const random = randomOf(23);
  // 0.54 of 480 is 259, so the third colour lies about at the horizon; the ground later covers
  // what is below.
  canvas.rect(0, 0, width, height, {
    fill: canvas.linear([sky[0], [0.3, sky[1]], [0.54, sky[2]], '#1a1014']),
  });
  for (const { low, high, fill } of [
    { low: 50, high: 120, fill: hills[0] },
    { low: 20, high: 70, fill: hills[1] },
  ]) {
    const tops: (readonly [number, number])[] = [];
    for (let x = 0; x < width; x += random(34, 60)) {
      const y = horizon - random(low, high);
      // The second point is at most 32 to the right of its peak and the next peak at least 34, so
      // the points stay in order from left to right.
      tops.push([x, y], [x + random(20, 32), y + random(-6, 12)]);
    }
    canvas.path(polygon([[0, horizon + 10], ...tops, [width, horizon + 10]]), { fill });
  }
  canvas.ellipse(width / 2, horizon, 420, 190, {
    fill: canvas.radial([`${sun}dd`, [0.5, `${sun}55`], `${sun}00`]),
    blend: 'screen',
  });
  // Covers the foot of the hills and the lower half of the sun's glow.
  canvas.rect(0, horizon, width, height - horizon, { fill: canvas.linear([ground, '#1a1014']) });
  // `bosses` and `places` share their order; the middle one comes last and so stands in front of
  // the two at the sides.
  for (const [index, { x, feet, size, yaw }] of places.entries()) {
    canvas.ellipse(x, feet - 10, size * 0.42, 18, { fill: '#000000', opacity: 0.5, filter: canvas.blur(6) });
    canvas.place(modelPicture(`boss_${bosses[index]}`, [size, size], { yaw }), x - size / 2, feet - size);
  }
  for (let i = 0; i < 60; i++) {
    canvas.circle(random(0, width), random(60, height), random(0.8, 2.6), {
      fill: sparks,
      opacity: random(0.2, 0.8),
    });
  }
  return canvas.rect(0, 0, width, height, { fill: '#0b1420', opacity: 0.15 }).drawing;
}

export const worldHunt = (): Drawing =>
  huntingGround({ ...dusk, bosses: ['elderTree', 'doomColossus', 'crimsonHound'] });

export const wantedHunt = (): Drawing =>
  huntingGround({
    bosses: ['shadowVine', 'desertGun', 'championApe'],
    sky: ['#0a101c', '#1c2440', '#46508a'],
    hills: ['#2a3052', '#181d36'],
    sun: '#8ca4ff',
    ground: '#3a3f5c',
    sparks: '#c4d4ff',
  });

export const jungleHunt = (): Drawing =>
  huntingGround({
    bosses: ['sporeGiant', 'coreWatcher', 'glowApe'],
    sky: ['#08120f', '#123026', '#3f7a3c'],
    hills: ['#1f4630', '#12291f'],
    sun: '#9cf05c',
    ground: '#2f4a2c',
    sparks: '#d2ff8a',
  });
