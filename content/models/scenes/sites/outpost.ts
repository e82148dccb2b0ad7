/*
 * Builds a military outpost round a landing pad, with a bunker, a watchtower and a radar at the
 * back. Three local builders make these landmarks round their own origin, and the exported
 * function sets them down and then fills rings of places that rim supplies. The far value of a
 * place grows towards the back, and it decides which places stay empty and how tall a wall gets.
 * The pad is split in two: its grey disc belongs to the floor painter, its markings to the site.
 */
import { range } from 'es-toolkit';
import { glowing, paint } from '#content/models/kit/Paints';
import { textured } from '#content/models/kit/Scenery';
import { ball, box, lathe, type Solid } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { pine } from '../campGear';
import { board } from '../walls';
import { coats, crack, fade, noise, paintedFloor, ring, stroke } from './floors';
import { ModeSite, rim } from './ModeSite';
import { block, crate, drum, iron, pebble, rod, rust, sandbags, strew, tankTrap, tuft, tyre, white } from './props';

const olive = paint(0x6c7c54);
const concrete = paint(0xb0aca0);
const yellow = paint(0xe8c040);
const grass = paint(0x7c9c48);

/**
 * The nested Math.abs gives two ruts, 0.8 to either side of a winding centre line, and the sine of
 * z * 16 varies their strength between 0.2 and 0.8 like tread marks. The grey pad comes after them
 * and covers them. Its centre at z = 2.4 must match the place of the painted markings in
 * outpost().
 */
const floor = paintedFloor('sand', (x, z) =>
  coats(
    0xa88c64,
    [0x6c8440, fade(Math.hypot(x, (z - 2) * 0.5) + noise(x, z, 1.4) * 2.4, 4.4, 5)],
    [
      0x786448,
      fade(Math.abs(Math.abs(x - Math.sin(z * 0.3) * 0.6) - 0.8), 0.26, 0.12) * (0.5 + 0.3 * Math.sin(z * 16)),
    ],
    [0x7c7c78, fade(Math.hypot(x, z - 2.4), 3.1, 3)],
    [0x4c4844, fade(noise(x, z, 1.3), 0.6, 0.8) * 0.5],
  ),
);

/**
 * One leg and the two crossed braces of one face are built once and repeated by quarter turns. The
 * legs lean inwards, from 0.9 at the ground to 0.7 under the roof at 3.5.
 */
const watchtower = (): Solid[] => [
  ...range(4).flatMap((side) =>
    [
      rod([0.9, 0, 0.9], [0.7, 3.5, 0.7], 0.09, iron),
      rod([0.9, 0.2, 0.9], [-0.76, 2, 0.76], 0.05, rust),
      rod([-0.9, 0.2, 0.9], [0.76, 2, 0.76], 0.05, rust),
    ].map((solid) => solid.turn(0, side * 90, 0)),
  ),
  block(1.9, 0.7, 1.9, olive, 0.05).move(0, 2.1, 0),
  block(2.2, 0.12, 2.2, rust).move(0, 3.5, 0),
  ball(0.22, glowing(0xfff0c0), 8).move(0, 3, -0.9),
];

/**
 * The front wall lies at z = -1.5. Shutter and windows are centred at or just before it, so they
 * stand out by 0.07 and 0.05 and do not share a plane with the wall.
 */
const bunker = (): Solid[] => [
  textured(block(4.6, 2.1, 3, white), 'concrete').lift(0.2),
  block(5, 0.3, 3.4, concrete, 0.08).move(0, 2.1, 0),
  textured(block(1.5, 1.6, 0.1, white), 'shutter').move(0, 0, -1.52),
  ...[-1.55, 1.55].map((x) => box(1, 0.24, 0.1, glowing(0xffc060)).move(x, 1.3, -1.5)),
  ...board(0, 2.55, -1.78, 180, 1.8, 0.9, 'signDawn'),
];

/**
 * Dish and feed rod are built upright round the same axis, then tilted and raised as one. Tilting
 * after the move would swing them off the base, which ends at 1.4.
 */
const radar = (): Solid[] => [
  block(1.2, 1.4, 1.2, olive, 0.08),
  ...[
    lathe(
      [
        [0.1, -0.1],
        [1.1, 0.4],
        [0.6, 0.14],
        [0, 0.05],
      ],
      [paint(0x9aa29c), paint(0xb4bab2), paint(0x8a928c)],
      16,
    ),
    rod([0, 0, 0], [0, 1, 0], 0.04, rust),
  ].map((solid) => solid.turn(-50, 0, 0).move(0, 1.9, 0)),
];

/** The scene of task fights: Outpost Seven, with its number on the landing pad. */
export function outpost(): SceneFiles {
  const site = new ModeSite({
    sun: [0.55, 0.72, -0.35],
    sunColor: [0.66, 0.58, 0.42],
    skyColor: [0.52, 0.56, 0.64],
    groundColor: [0.5, 0.48, 0.38],
  });
  // Seen from −z, the side of −x is on the right. The bar of the digit therefore ends on the right
  // at x = -0.8, and the second stroke runs from there down to the left.
  const seven = [
    [0.85, 1.2],
    [-0.8, 1.2],
  ] as const;
  site.put(
    [
      ring(2.6, 0.16, yellow),
      stroke(seven, 0.4, yellow),
      stroke(
        [
          [-0.62, 1.1],
          [0.3, -1.4],
        ],
        0.42,
        yellow,
        1,
      ),
    ],
    0,
    2.4,
  );
  site.put(crack(2, 2.6, 0.08, paint(0x3c3834), 2), 2.6, 1, -50);
  site.put(bunker(), 0, 10.6);
  site.put(watchtower(), 4.1, 8.4, 15);
  site.put(radar(), -4.2, 9.6, 40, 0.85);
  // Sandbags leave out the rearmost places, where the bunker stands.
  for (const { x, z, yaw, far } of rim(22, 0.3)) if (far < 0.85) site.put(sandbags(3), x, z, yaw);
  for (const { x, z, yaw, far } of rim(26, 3.4)) {
    // Walls start beyond far = 0.2, which keeps the camera's side open, and they grow towards the
    // back: 1.7 high at 0.5.
    if (far > 0.2) site.put([textured(block(2.6, 1 + far * 1.4, 0.4, white), 'concrete')], x, z, yaw);
  }
  for (const { x, z, far, seed } of rim(24, 6.5)) if (far > 0.2) site.put(pine(seed), x, z, 0, 1.2);
  site.put(crate(), 4.1, 5, 70);
  site.put(crate(), -3.1, -5.4, 10);
  site.put(drum(paint(0xb84434)), -4.1, 5.6);
  site.put(drum(olive), -4.3, 4.8);
  site.put(tyre(), -2.2, 7.9);
  site.put(tankTrap(), 2.9, -5.6, 10, 0.8);
  // Every third seed gives a tuft, so 60 seeds make 20 tufts and 40 pebbles.
  strew(site, 60, (seed) => (seed % 3 ? [pebble(concrete, seed, 0.08)] : tuft(grass, 0.3)));
  for (const { x, z, seed } of rim(40, -0.3)) site.put(tuft(grass), x, z, seed * 40);
  return site.pack({ name: 'outpost', floor, haze: 0xa8bcb8 });
}
