/** The patrol map and the objects shown on exploration cards. */

import { glowing, type Paint, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, Solid, tube } from '#content/models/kit/Solid';
import { patrolSlots } from '#src/config/exploration';
import { Canvas, type Drawing, type Point } from './Canvas';
import { landscape } from './maps/landscape';
import { winding } from './maps/pictures';
import { regions } from './maps/regions';
import { solidPicture } from './solidPicture';

const map = { width: 680, height: 640 };
const stops: Point[] = [
  [-30, 300],
  [110, 400],
  [215, 560],
  [340, 470],
  [470, 480],
  [470, 370],
  [400, 310],
  [500, 270],
  [620, 410],
  [720, 440],
];
const route = winding(stops);

export function patrolMap(): Drawing {
  const { width, height } = map;
  const land = landscape({
    ...map,
    seed: 16,
    route,
    grain: 22,
    spacing: 52,
    regionAt: (x, y) =>
      x + 0.4 * y < 380 ? regions.jungle : x - 0.3 * y < 400 ? regions.outskirts : regions.wasteland,
    isTaken: (x, y) => patrolSlots.some(([left, top]) => Math.hypot(x - left - 30, y - top - 60) < 44),
  });
  const canvas = new Canvas(width, height).place(land, 0, 0);
  const dusk = canvas.linear(['#070d1cdd', [0.2, '#1a103a33'], [0.5, '#ff9a4a11'], [0.88, '#070d1c00'], '#070d1c99']);
  return canvas.rect(0, 0, width, height, { fill: dusk }).drawing;
}

/** The route drawn over the map during a patrol. */
export function patrolPath(): Drawing {
  const canvas = new Canvas(map.width, map.height);
  let last: Point = [-99, -99];
  for (const [x, y] of route) {
    if (Math.hypot(x - last[0], y - last[1]) < 18) continue;
    last = [x, y];
    canvas.circle(x, y, 9, { fill: canvas.radial(['#5ce1ffcc', '#5ce1ff00']) });
    canvas.circle(x, y, 4, { fill: '#eaffff', stroke: '#0b6480', strokeWidth: 1.5 });
  }
  return canvas.drawing;
}

const metal = (color: number): Paint => paint(color, { metal: 0.8 });
const [iron, pale] = [metal(0x4a5666), paint(0xe9edf0)];
/** Faces are depth-sorted by their centres, so each object is built from small blocks. */
const picture = (parts: readonly Solid[], size: number): Drawing =>
  solidPicture(Solid.join(...parts), [size, size], -28);

/** A block of slices, so that small things in front of it are drawn over it. */
const block = (width: number, height: number, depth: number, color: Paint): Solid[] =>
  Array.from({ length: 48 }, (_, index) =>
    box(width / 12, height / 4, depth, color).move(
      ((index % 12) - 5.5) * (width / 12),
      (Math.floor(index / 12) + 0.5) * (height / 4),
      0,
    ),
  );

export function supplyChest(body: number, light: number, size: number): Drawing {
  const lid = block(1.28, 0.24, 0.86, paint(body)).map((slice) => slice.lift(0.12).move(0, 0.62, 0));
  const bands = [-0.42, 0.42].flatMap((x) => [
    box(0.14, 0.6, 0.06, iron).move(x, 0.3, 0.44),
    box(0.14, 0.26, 0.06, iron).move(x, 0.75, 0.47),
    ...[-0.33, -0.11, 0.11, 0.33].map((z) => box(0.14, 0.04, 0.24, iron).move(x, 0.92, z)),
  ]);
  const lock = [
    box(0.3, 0.34, 0.06, iron, 0.02).move(0, 0.56, 0.5),
    box(0.14, 0.16, 0.04, glowing(light)).move(0, 0.56, 0.58),
  ];
  const seam = block(1.2, 0.06, 0.8, glowing(light)).map((slice) => slice.move(0, 0.56, 0));
  return picture([...block(1.2, 0.56, 0.8, paint(body)), ...seam, ...lid, ...bands, ...lock], size);
}

export function medicalCase(size: number): Drawing {
  const green = glowing(0x3fd06a);
  const handle = tube(
    [
      [-0.26, 0.86, 0],
      [-0.22, 1.06, 0],
      [0.22, 1.06, 0],
      [0.26, 0.86, 0],
    ],
    [0.045, 0.045, 0.045, 0.045],
    iron,
    { sides: 6, up: [0, 0, 1] },
  );
  return picture(
    [
      ...block(1.2, 0.12, 0.44, iron),
      ...block(1.2, 0.74, 0.42, pale).map((slice) => slice.move(0, 0.12, 0)),
      handle,
      box(0.5, 0.16, 0.04, green).move(0, 0.48, 0.36),
      box(0.16, 0.5, 0.04, green).move(0, 0.48, 0.36),
    ],
    size,
  );
}

export function fieldRadio(size: number): Drawing {
  const aerial = tube(
    [
      [0.36, 0.76, 0],
      [0.46, 1.36, 0],
    ],
    [0.035, 0.018],
    metal(0xb9c4d0),
    { sides: 6 },
  );
  return picture(
    [
      ...block(1.1, 0.76, 0.44, paint(0x6f8248)),
      aerial,
      ball(0.07, glowing(0xff5c4d), 8).move(0.46, 1.38, 0),
      box(0.5, 0.24, 0.03, glowing(0x7df0ff)).move(-0.14, 0.54, 0.36),
      ...[0.14, 0.22, 0.3].map((y) => box(0.5, 0.04, 0.03, paint(0x222a30)).move(-0.14, y, 0.36)),
      ...[0.24, 0.54].map((y) => ball(0.1, metal(0xe0a040), 10).move(0.34, y, 0.3)),
    ],
    size,
  );
}

export function wishBeacon(size: number): Drawing {
  const crystal = (high: number, color: number): Solid =>
    lathe(
      [
        [0.01, 0],
        [high * 0.26, high * 0.32],
        [high * 0.22, high * 0.7],
        [0.01, high],
      ],
      metal(color),
      6,
    ).lift(0.2);
  const stand = lathe(
    [
      [0.56, 0],
      [0.56, 0.08],
      [0.44, 0.14],
      [0.4, 0.26],
    ],
    iron,
    8,
  );
  const light = lathe(
    [
      [0.34, 0.3],
      [0.34, 0.33],
    ],
    glowing(0xd9b0ff),
    8,
  );
  const shards = [-1, 1].map((side) =>
    crystal(0.42, 0x6fd8ff)
      .turn(0, 0, -side * 18)
      .move(side * 0.46, 0.56, 0.1),
  );
  return picture([stand, light, crystal(1.05, 0xb07cff).move(0, 0.4, 0), ...shards], size);
}
