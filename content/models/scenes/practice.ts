/*
 * Builds a training dummy and a weapon rack from simple solids in fixed positions, with no random
 * variation. The dummy is stacked along the y axis, and its red band is slightly wider than the
 * straw body, so it shows outside it. The red disc is lathed upright, then turned to face −z and
 * moved to the chest.
 */
import { paint } from '../kit/Paints';
import { ball, box, lathe, plate, Solid } from '../kit/Solid';
import { dark, steel } from './paints';

/** A training dummy of straw and wood. */
export const dummy = (): Solid[] => [
  lathe(
    [
      [0.3, 0],
      [0.32, 0.08],
      [0.1, 0.16],
    ],
    dark,
    8,
  ),
  lathe(
    [
      [0.07, 0.1],
      [0.07, 0.75],
    ],
    paint(0x8a6440),
    6,
  ),
  lathe(
    [
      [0.16, 0.7],
      [0.25, 0.82],
      [0.27, 1.2],
      [0.2, 1.42],
      [0.08, 1.46],
    ],
    [paint(0xd8b26a), paint(0xe0bd76), paint(0xd8b26a), paint(0xc99f58)],
    9,
  ),
  box(1.24, 0.1, 0.1, paint(0x8a6440)).move(0, 1.26, 0),
  ball(0.17, paint(0xe0bd76), 9).move(0, 1.64, 0),
  lathe(
    [
      [0.275, 0.98],
      [0.285, 1.04],
    ],
    paint(0xc4473a),
    9,
    { caps: 'none' },
  ),
  lathe(
    [
      [0.1, 0],
      [0.08, 0.02],
    ],
    paint(0xc4473a),
    10,
  )
    .turn(-90, 0, 0)
    .move(0, 1.14, -0.25),
];

/**
 * Weapons with an odd index get a pointed blade and the others a block for a head. Shaft and head
 * are joined before the turn, so they tilt as one piece about the foot of the shaft, and the move
 * then sets that foot in its place along the rack.
 */
export const weaponRack = (): Solid[] => [
  ...[-0.9, 0.9].map((x) => box(0.12, 1.3, 0.5, paint(0x8a6440)).move(x, 0.65, 0)),
  ...[0.45, 1.15].map((y) => box(1.9, 0.09, 0.12, paint(0xa67c50)).move(0, y, 0)),
  ...[-0.6, -0.2, 0.2, 0.6].map((x, index) =>
    Solid.join(
      box(0.05, 1.7, 0.05, paint(0x5e4634)).move(0, 0.85, 0),
      index % 2
        ? plate(
            [
              [-0.09, 0],
              [0.09, 0],
              [0, 0.42],
            ],
            0.05,
            steel,
            0.015,
          ).move(0, 1.66, 0)
        : box(0.3, 0.22, 0.14, steel, 0.04).move(0, 1.72, 0),
    )
      .turn(-9, 0, 0)
      .move(x, 0, -0.1),
  ),
];
