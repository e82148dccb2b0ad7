/*
 * Builds a hovering car and a walking machine out of simple solids. Each function returns a flat
 * list around its own origin, with y = 0 as the ground and -z as the front, and leaves the placing
 * to its caller. The car's two hulls are lofted through cross-sections from a shared helper; the
 * machine is made from one description of a side, used twice, plus the parts in the middle.
 */
import { Vector3 } from 'three';
import { glowing, paint } from '../kit/Paints';
import { box, column, loft, plate, type Solid } from '../kit/Solid';
import { amber, cyan, dark, warm } from './paints';

/** A car that hovers: parked, or passing between the towers. */
export const hoverCar = (color: number): Solid[] => {
  const body = paint(color);
  // Each row holds z, half the width and the height above the hull's base. The cabin starts at
  // 0.9, slightly below the body's top of about 0.94, so the joint has no gap. The lowest part
  // ends at 0.26, which is what makes the car hover. The helper ring is declared further down,
  // which works because it is read only when a car is built.
  return [
    loft(
      [
        [-2.1, 0.62, 0.34],
        [-1.9, 0.86, 0.5],
        [-0.6, 0.95, 0.62],
        [0.8, 0.95, 0.62],
        [1.8, 0.84, 0.56],
        [2.05, 0.66, 0.4],
      ].map(([z, half, high]) => ring(z!, half!, 0.32, high!)),
      body,
      { crease: 40 },
    ),
    loft(
      [
        [-1, 0.72, 0.1],
        [-0.3, 0.74, 0.5],
        [0.7, 0.72, 0.52],
        [1.4, 0.66, 0.12],
      ].map(([z, half, high]) => ring(z!, half!, 0.9, high!)),
      paint(0x2c4658),
      { crease: 40 },
    ),
    box(1.9, 0.08, 3.4, cyan).move(0, 0.3, 0),
    ...[-0.62, 0.62].flatMap((x) => [
      box(0.36, 0.1, 0.06, warm).move(x, 0.62, -2.06),
      box(0.36, 0.1, 0.06, glowing(0xff5038)).move(x, 0.68, 2.02),
    ]),
    ...[-1, 1].flatMap((x) => [-1.25, 1.25].map((z) => box(0.42, 0.26, 0.9, dark, 0.08).move(x * 0.98, 0.42, z))),
  ];
};

/** A cross-section of a vehicle. */
const ring = (z: number, half: number, low: number, high: number): Vector3[] =>
  [
    [-1, 0],
    [-1, 0.6],
    [-0.72, 1],
    [0.72, 1],
    [1, 0.6],
    [1, 0],
  ].map(([x, y]) => new Vector3(x! * half, low + y! * high, z));

/** An old walking machine, kneeling a little while it is mended. */
export const mech = (): Solid[] => {
  const armour = paint(0xd08a34);
  const plateOf = paint(0xe3dccb);
  // Runs the description for x = 1 and x = -1. Positions across the body and tilts about z must be
  // multiplied by x to be mirrored; tilts about x are the same on both sides.
  const both = (make: (x: 1 | -1) => Solid[]): Solid[] => ([1, -1] as const).flatMap(make);
  // Parts are turned before they are moved, so each tilts about its own centre. The shoulder
  // block, for instance, leans by -10 degrees at x = 1.72 and by 10 at -1.72. The shin and thigh
  // lean in opposite directions, 14 and -18, which bends the knee.
  return [
    ...both((x) => [
      box(0.9, 0.36, 1.5, dark, 0.1).move(x * 0.95, 0.18, -0.1),
      box(0.74, 1.25, 0.8, armour, 0.14)
        .turn(14, 0, 0)
        .move(x * 0.95, 0.95, 0.06),
      box(0.5, 0.5, 0.6, dark, 0.12).move(x * 0.95, 1.6, -0.12),
      box(0.7, 1.1, 0.74, plateOf, 0.14)
        .turn(-18, 0, 0)
        .move(x * 0.9, 2.1, 0.06),
      box(0.96, 0.8, 1.1, armour, 0.18)
        .turn(0, 0, x * -10)
        .move(x * 1.72, 3.82, 0),
      box(0.5, 1.1, 0.56, dark, 0.12).move(x * 1.86, 3.1, 0),
      box(0.74, 1.2, 0.84, plateOf, 0.16)
        .turn(-22, 0, 0)
        .move(x * 1.9, 2.3, -0.3),
      ...[-0.2, 0, 0.2].map((z) => box(0.16, 0.44, 0.14, dark, 0.04).move(x * 1.9, 1.56, -0.5 + z)),
      box(0.12, 0.5, 0.62, amber).move(x * 2.2, 3.84, 0),
    ]),
    box(1.5, 0.6, 1, dark, 0.14).move(0, 2.62, 0),
    column(
      [
        { at: [0, 2.85, 0], size: [0.8, 0.6], power: 4 },
        { at: [0, 3.3, -0.05], size: [1.15, 0.85], power: 4 },
        { at: [0, 4.05, -0.05], size: [1.2, 0.85], power: 4 },
        { at: [0, 4.35, 0.05], size: [0.85, 0.6], power: 4 },
      ],
      plateOf,
      12,
      { crease: 40 },
    ),
    plate(
      [
        [-0.62, 0.34],
        [0.62, 0.34],
        [0.44, -0.34],
        [-0.44, -0.34],
      ],
      0.2,
      armour,
      0.05,
    ).move(0, 3.6, -0.9),
    box(0.5, 0.16, 0.1, cyan).move(0, 3.7, -1.02),
    box(0.66, 0.5, 0.62, armour, 0.12).move(0, 4.62, -0.1),
    box(0.5, 0.11, 0.1, cyan).move(0, 4.64, -0.42),
    box(1.2, 1, 0.5, dark, 0.12).move(0, 3.7, 0.95),
  ];
};
