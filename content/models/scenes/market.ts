/*
 * Builds a stall and a café table as lists of solids set around the origin, with y as the height
 * above the ground. Each makes one random source from its seed and reads it in order, so adding or
 * removing a draw changes what is drawn after it. The stall has its valance, goods and lamps on
 * the −z side. Its roof is made of single tiles, whose edge directions decide which way they face.
 */
import { Vector3 } from 'three';
import { chance } from '../kit/chance';
import { type Paint, paint } from '../kit/Paints';
import { ball, box, lathe, Solid } from '../kit/Solid';
import type { Module } from '../textures/trim';
import { cyan, dark, warm } from './paints';
import { tile } from './walls';

/** A market stall with its goods under an awning. */
export function stall(awning: Module, seed: number): Solid[] {
  const random = chance(seed);
  const goods = [0xe9573f, 0xf6a83b, 0x8cc152, 0xf5d76e, 0x7bc8d8, 0xc86fb0].map((color) => paint(color));
  const cloth: Solid[] = [];
  // Each half of the roof rises 0.62 over a run of 1.25, from the eave at y 2.25 to the ridge at y
  // 2.87 and z 0.
  const slope = new Vector3(0, 0.62, 1.25);
  cloth.push(
    new Solid([tile(new Vector3(1.6, 2.25, -1.25), new Vector3(-3.2, 0, 0), slope, awning, paint(0xffffff), 0.05)], 5),
  );
  // The back half starts at the opposite corner and runs the other way across, so both halves turn
  // their outer side upwards. Reversing only one of its two edges would flip it.
  cloth.push(
    new Solid([tile(new Vector3(-1.6, 2.25, 1.25), new Vector3(3.2, 0, 0), new Vector3(0, 0.62, -1.25), awning)], 5),
  );
  // The valance reaches from y 1.98 up to 2.25, where its top edge meets the front eave at z
  // −1.25.
  cloth.push(
    new Solid(
      [
        tile(
          new Vector3(1.6, 1.98, -1.26),
          new Vector3(-3.2, 0, 0),
          new Vector3(0, 0.27, 0.01),
          awning,
          paint(0xffffff),
          0.1,
        ),
      ],
      5,
    ),
  );
  // Each gable is one triangle given twice with the corners in reverse order, so it has a face
  // towards either side.
  const ends = [-1.6, 1.6].map(
    (x) =>
      new Solid(
        [
          {
            corners: [new Vector3(x, 2.25, -1.25), new Vector3(x, 2.87, 0), new Vector3(x, 2.25, 1.25)],
            paint: paint(0xe8dcc2),
            lift: 0,
          },
          {
            corners: [new Vector3(x, 2.25, 1.25), new Vector3(x, 2.87, 0), new Vector3(x, 2.25, -1.25)],
            paint: paint(0xe8dcc2),
            lift: 0,
          },
        ],
        5,
      ),
  );
  const boxes = Array.from({ length: 4 }, (_, index) => {
    const x = -1.08 + index * 0.72;
    const color = goods[Math.floor(random() * goods.length)]!;
    // Fruits 0 to 5 make a layer of three by two, and the last two lie 0.12 higher. Fruit 7 has
    // column 7 % 3 = 1 and row floor((7 % 6) / 3) = 0, so it lies at x, 1.18, −0.85.
    const fruits = Array.from({ length: 8 }, (_, fruit) =>
      ball(0.1 + random() * 0.03, color, 6).move(
        x - 0.2 + (fruit % 3) * 0.2,
        1.06 + (fruit > 5 ? 0.12 : 0),
        -0.85 + Math.floor((fruit % 6) / 3) * 0.2,
      ),
    );
    return Solid.join(box(0.66, 0.2, 0.56, paint(0xb98650)).turn(-14, 0, 0).move(x, 0.93, -0.74), ...fruits);
  });
  return [
    box(3, 0.84, 0.9, paint(0x8f6844), 0.04).move(0, 0.42, -0.5),
    box(3.12, 0.07, 1.06, paint(0xc8945c)).move(0, 0.86, -0.5),
    ...[-1, 1].flatMap((x) => [-1.12, 1.12].map((z) => box(0.09, 2.3, 0.09, dark).move(x * 1.5, 1.15, z))),
    ...cloth,
    ...ends,
    ...boxes,
    box(2.6, 1.5, 0.3, paint(0x7a5a3c)).move(0, 0.75, 1),
    ...[-1, 0, 1].map((x) =>
      lathe(
        [
          [0.03, 0.17],
          [0.14, 0.1],
          [0.15, -0.06],
          [0.05, -0.14],
        ],
        warm,
        7,
      ).move(x * 1.05, 1.84, -1.1),
    ),
  ];
}

/** A table under a parasol, with chairs around it. */
export const cafeTable = (color: number, seed: number): Solid[] => {
  const cloth = paint(color);
  const cream = paint(0xf4ead6);
  const canopy = lathe(
    [
      [1.5, 2.28],
      [1.52, 2.32],
      [0.06, 2.86],
    ],
    cloth,
    10,
    { crease: 12 },
  );
  const random = chance(seed);
  return [
    canopy.with((face) => {
      // The sum of two corners points towards the middle of their edge, which keeps the angle away
      // from the seams between panels. A middle towards +x gives angle 0, then 0.5 of a turn, then
      // sector 5, which is odd and so cream. The clone matters because add changes the vector it
      // is called on.
      const { x, z } = face.corners[0]!.clone().add(face.corners[1]!);
      return Math.floor(((Math.atan2(z, x) + Math.PI) / (Math.PI * 2)) * 10) % 2 ? { ...face, paint: cream } : face;
    }),
    lathe(
      [
        [0.04, 0.1],
        [0.035, 2.9],
      ],
      dark,
      6,
    ),
    lathe(
      [
        [0.36, 0],
        [0.34, 0.08],
        [0.06, 0.12],
      ],
      dark,
      8,
    ),
    lathe(
      [
        [0.5, 0.72],
        [0.52, 0.77],
        [0.02, 0.775],
      ],
      paint(0xd9a468),
      12,
    ),
    ...[0.16, -0.2].map((x, index) =>
      lathe(
        [
          [0.045, 0.78],
          [0.055, 0.9],
        ],
        index ? cyan : paint(0xf3efe6),
        6,
      ).move(x, 0, index * 0.2 - 0.1),
    ),
    ...[20, 140, 260].flatMap((angle) =>
      chair(cloth).map((solid) =>
        solid
          .turn(0, (random() - 0.5) * 30, 0)
          .move(0, 0, -0.92)
          .turn(0, angle, 0),
      ),
    ),
  ];
};

/**
 * The backrest is on the −z side, so once cafeTable has moved the chair by −0.92 the back is
 * outermost and the seat faces the table.
 */
const chair = (color: Paint): Solid[] => [
  box(0.46, 0.06, 0.44, color).move(0, 0.45, 0),
  box(0.46, 0.44, 0.05, color).turn(-10, 0, 0).move(0, 0.74, -0.25),
  ...[-0.19, 0.19].flatMap((x) => [-0.17, 0.17].map((z) => box(0.04, 0.45, 0.04, dark).move(x, 0.22, z))),
];
