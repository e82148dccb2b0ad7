/*
 * Assembles lamps, plants, furniture, vehicles and other props from boxes, lathed profiles, tubes,
 * lofts and single textured tiles. A builder returns a fresh list of solids, which place can
 * scale, turn and set down in a scene. Builders with random variation make their own source from
 * the seed and read it in order, so the order of the draws is part of the result. Some builders
 * rest on others: trees and planters are made of blobs, and the café table calls chair. The paints
 * at the top are made once at load and shared.
 */
import { Vector3 } from 'three';
import { chance } from '../kit/chance';
import { type Paint, paint } from '../kit/Paints';
import { textured } from '../kit/Scenery';
import { ball, box, column, lathe, loft, type Point, plate, Solid, tube } from '../kit/Solid';
import type { Module } from '../textures/trim';
import { shine, tile } from './walls';

// Things for streets and forests, each standing on the ground at the origin, its front towards −z.

const steel = paint(0x75818f);
const dark = paint(0x39414d);
const pale = paint(0xc9c4b8);
const warm = paint(0xffdd9a, { glow: 1 });
const cyan = paint(0x7df0ff, { glow: 1 });
const amber = paint(0xffb03a, { glow: 1 });

/**
 * The order matters: scaling and turning happen about the origin, and the move comes last so that
 * it is neither scaled nor turned. With size 2, yaw 0 and x 3, a point at 0.5 ends at 0.5 * 2 + 3
 * = 4.
 */
export const place = (solids: readonly Solid[], x: number, z: number, yaw = 0, size = 1, y = 0): Solid[] =>
  solids.map((solid) => (size === 1 ? solid : solid.scale(size)).turn(0, yaw, 0).move(x, y, z));

/**
 * The arm bends towards −z and carries the head out to z −0.95. The glowing panel sits slightly
 * lower than its housing, so its underside stays visible.
 */
export const streetLamp = (): Solid[] => [
  lathe(
    [
      [0.2, 0],
      [0.2, 0.14],
      [0.13, 0.2],
      [0.075, 0.32],
      [0.055, 3.3],
    ],
    dark,
    8,
  ),
  tube(
    [
      [0, 3.2, 0],
      [0, 3.62, 0],
      [0, 3.86, -0.3],
      [0, 3.9, -0.8],
    ],
    [0.05, 0.045, 0.04],
    dark,
    { sides: 6, up: [1, 0, 0] },
  ),
  box(0.26, 0.09, 0.74, dark).move(0, 3.9, -0.95),
  box(0.18, 0.04, 0.62, warm).move(0, 3.85, -0.95),
  box(0.13, 0.5, 0.03, amber).move(0, 1.7, -0.07),
];

export function tree(seed: number, leaves: readonly Paint[] = summer, size = 1): Solid[] {
  const random = chance(seed);
  const bark = paint(0x7a5a42);
  // Between −0.25 and 0.25. The trunk, the branch and the crown all use it, so they lean together.
  const lean = (random() - 0.5) * 0.5;
  // Five blobs circle the trunk and the sixth caps them. For the sixth the conditions skip the
  // draws for distance, radius and height, so it always has radius 1.15 and stands at y 3.65.
  const crown = Array.from({ length: 6 }, (_, index) => {
    const angle = (index / 5) * Math.PI * 2 + random();
    const out = index === 5 ? 0 : 0.75 + random() * 0.3;
    const radius = index === 5 ? 1.15 : 0.78 + random() * 0.3;
    const [x, y, z] = [
      Math.cos(angle) * out + lean,
      2.9 + (index === 5 ? 0.75 : random() * 0.55),
      Math.sin(angle) * out,
    ];
    // A tree uses the seeds from seed * 9 to seed * 9 + 5, which leaves no overlap with the next
    // whole seed. The leaves list must not be empty, or there is no paint to pick.
    return blob(radius, leaves[Math.floor(random() * leaves.length)]!, seed * 9 + index).move(x, y, z);
  });
  // The foot of the trunk is at the origin, so the final scaling grows the tree upwards from the
  // ground instead of lifting it.
  return [
    tube(
      [
        [0, 0, 0],
        [lean * 0.2, 0.9, 0],
        [lean * 0.7, 1.9, 0],
        [lean, 2.9, 0],
      ],
      [0.2, 0.13, 0.1, 0.06],
      bark,
      { sides: 7, up: [1, 0, 0] },
    ),
    tube(
      [
        [lean * 0.5, 1.5, 0],
        [0.4 + lean, 2.2, 0.2],
        [0.7 + lean, 2.8, 0.3],
      ],
      [0.07, 0.05, 0.03],
      bark,
      { sides: 5, up: [1, 0, 0] },
    ),
    ...crown,
  ].map((solid) => solid.scale(size));
}

/**
 * The default leaves of tree are looked up at each call, so this constant may stand below the
 * function, but tree must not run before the module has reached it.
 */
const summer = [paint(0x7fae55), paint(0x6b9c4b), paint(0x93bd5f)];
export const blossom = [paint(0xf2a7b4), paint(0xe88fa4), paint(0xf7c3c4)];

/** A round clump of leaves, lighter above. */
export function blob(radius: number, color: Paint, seed: number, sides = 8): Solid {
  const random = chance(seed);
  // Small blobs with six sides or fewer make do with three rings, which saves faces. The heights
  // are shares of the radius from the bottom up.
  const rings = (sides > 6 ? [-0.92, -0.5, 0.05, 0.55, 0.93] : [-0.5, 0.1, 0.75]).map((y) => {
    // Follows the outline of a ball: at −0.92 the ring has 0.39 of the full radius, at 0.05 nearly
    // all of it. A height beyond 1 would give NaN.
    const wide = Math.sqrt(1 - y * y);
    return Array.from({ length: sides }, (_, index) => {
      const angle = ((index + (random() - 0.5) * 0.5) / sides) * Math.PI * 2;
      // The distance varies from 0.9 to 1.14 of the ideal and the height from 0.86 to 0.96, so the
      // clump is uneven and a little flattened.
      const out = radius * wide * (0.9 + random() * 0.24);
      return new Vector3(Math.cos(angle) * out, radius * y * (0.86 + random() * 0.1), Math.sin(angle) * out);
    });
  });
  const solid = loft(rings, color, { crease: 35 });
  return solid.with((face) => {
    // Averages the corner heights and divides by the radius, which must therefore not be 0. The
    // result runs from about −0.9 at the bottom to 0.9 at the top, which shifts the lift by up to
    // 0.18 either way before the random part.
    const middle = face.corners.reduce((sum, { y }) => sum + y, 0) / face.corners.length / radius;
    return { ...face, lift: middle * 0.2 + (random() - 0.5) * 0.1 };
  });
}

export function planter(width: number, depth: number, seed: number, flowers = true): Solid[] {
  const random = chance(seed);
  const blooms = [0xff8d6b, 0xffd166, 0xf4f1e8, 0xe978b0].map((color) => paint(color));
  // The number of bushes follows the area: 3 by 1 gives 5.1, so five.
  const count = Math.round(width * depth * 1.7);
  return [
    box(width, 0.42, depth, pale, 0.06).move(0, 0.21, 0),
    box(width - 0.2, 0.06, depth - 0.2, paint(0x5d4a36)).move(0, 0.42, 0),
    ...Array.from({ length: count }, (_, index) => {
      // Taking 0.5 off each side keeps the middle of every bush at least 0.25 inside the rim.
      const [x, z] = [(random() - 0.5) * (width - 0.5), (random() - 0.5) * (depth - 0.5)];
      // The factor 50 keeps the blob seeds of neighbouring planters apart as long as a planter
      // holds no more than 50 bushes.
      const bush = blob(0.27 + random() * 0.15, summer[index % 3]!, seed * 50 + index, 6).move(x, 0.5, z);
      // Every second bush stays plain. This return comes before the flower draws, so the flowers
      // argument also changes where later bushes stand.
      if (!flowers || index % 2) return bush;
      return Solid.join(
        bush,
        ball(0.07, blooms[Math.floor(random() * 4)]!, 5).move(x + 0.08, 0.76, z - 0.1),
        ball(0.06, blooms[Math.floor(random() * 4)]!, 5).move(x - 0.12, 0.7, z - 0.05),
      );
    }),
  ];
}

/**
 * The back boards lean by 10 degrees, and the upper one is set further back by 0.18 * 0.2 = 0.036,
 * which keeps both in nearly the same sloping plane.
 */
export const bench = (): Solid[] => [
  ...[-0.16, 0.02, 0.2].map((z) => textured(box(1.8, 0.06, 0.15, paint(0xd8a06a)), 'plain').move(0, 0.46, z)),
  ...[0.68, 0.86].map((y) =>
    box(1.8, 0.13, 0.05, paint(0xd8a06a))
      .turn(10, 0, 0)
      .move(0, y, 0.32 + (y - 0.68) * 0.2),
  ),
  ...[-0.7, 0.7].flatMap((x) => [
    box(0.08, 0.46, 0.5, dark).move(x, 0.22, 0.03),
    box(0.07, 0.6, 0.06, dark).turn(10, 0, 0).move(x, 0.7, 0.34),
  ]),
];

/** A market stall with its goods under an awning. */
export function stall(awning: Module, seed: number): Solid[] {
  const random = chance(seed);
  const goods = [0xe9573f, 0xf6a83b, 0x8cc152, 0xf5d76e, 0x7bc8d8, 0xc86fb0].map((color) => paint(color));
  const cloth: Solid[] = [];
  // From the front eave at y 2.25 and z −1.25 this leads to the ridge at y 2.87 and z 0.
  const slope = new Vector3(0, 0.62, 1.25);
  cloth.push(
    new Solid([tile(new Vector3(1.6, 2.25, -1.25), new Vector3(-3.2, 0, 0), slope, awning, paint(0xffffff), 0.05)], 5),
  );
  // Mirrors the front half by starting at the other corner with both directions reversed in z and
  // x, so the outer side still looks up and the two halves meet at the ridge.
  cloth.push(
    new Solid([tile(new Vector3(-1.6, 2.25, 1.25), new Vector3(3.2, 0, 0), new Vector3(0, 0.62, -1.25), awning)], 5),
  );
  // A narrow strip in front, 0.27 high, that ends at the eave and hides the edge of the roof.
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
  // The two triangles of an end differ only in corner order, which gives one face outwards and one
  // inwards.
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
    // The boxes stand 0.72 apart, at −1.08, −0.36, 0.36 and 1.08. Each is 0.66 wide, so a gap of
    // 0.06 remains.
    const x = -1.08 + index * 0.72;
    // Drawn once before the fruits, so all eight in a box share a colour.
    const color = goods[Math.floor(random() * goods.length)]!;
    // The remainder by 3 picks the column and the remainder by 6 the row, so fruits 6 and 7 return
    // to the front row, 0.12 higher. Fruit 4 lands in column 1 and row 1, at x, 1.06, −0.65.
    const fruits = Array.from({ length: 8 }, (_, fruit) =>
      ball(0.1 + random() * 0.03, color, 6).move(
        x - 0.2 + (fruit % 3) * 0.2,
        1.06 + (fruit > 5 ? 0.12 : 0),
        -0.85 + Math.floor((fruit % 6) / 3) * 0.2,
      ),
    );
    // The box is tilted before it is moved, so it turns about its own middle. The fruits are
    // already in stall coordinates and are not tilted.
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

export const crates = (seed: number): Solid[] => {
  const random = chance(seed);
  return Array.from({ length: 4 }, (_, index) => {
    const edge = 0.62 + random() * 0.2;
    // Three crates stand side by side, 0.92 apart, and the last goes on top. Here y is the height
    // of the underside.
    const [x, y, z] = index === 3 ? [0.2, 0.78, 0.05] : [(index - 1) * 0.92, 0, random() * 0.3];
    // Half the edge is added because a box is centred on its own origin: an edge of 0.7 on the
    // ground has its middle at 0.35. The turn is at most 17 degrees to either side.
    return textured(box(edge, edge, edge, paint(index % 2 ? 0xffffff : 0xd8c8a8), 0), 'crate')
      .turn(0, (random() - 0.5) * 34, 0)
      .move(x, y + edge / 2, z);
  });
};

/**
 * Posts stand at both ends and about every 2 between. A length of 6 has three gaps and so four
 * posts, at −3, −1, 1 and 3. The length must be at least 1: below that the number of gaps rounds
 * to 0, and dividing by it gives no valid position.
 */
export const barrier = (length: number): Solid[] => [
  box(length, 0.3, 0.42, pale, 0.05).move(0, 0.15, 0),
  box(length, 0.09, 0.16, steel).move(0, 1.06, 0),
  box(length, 0.5, 0.045, paint(0x8fc3d6)).move(0, 0.68, 0),
  box(length - 0.1, 0.05, 0.44, amber).move(0, 0.27, 0),
  ...Array.from({ length: Math.round(length / 2) + 1 }, (_, index) =>
    box(0.13, 0.86, 0.15, dark).move(-length / 2 + (index * length) / Math.round(length / 2), 0.62, 0),
  ),
];

/**
 * The front of the body is at z −0.375, and the lit window lies 0.01 before it so that the two
 * surfaces don't coincide.
 */
export const vendingMachine = (color: number): Solid[] => [
  box(1.05, 1.95, 0.75, paint(color), 0.06).move(0, 1, 0),
  new Solid(
    [tile(new Vector3(0.42, 0.72, -0.385), new Vector3(-0.84, 0, 0), new Vector3(0, 1.05, 0), 'shopCool', shine)],
    1,
  ),
  box(0.7, 0.2, 0.05, dark).move(0, 0.42, -0.37),
  box(1, 0.12, 0.06, cyan).move(0, 1.87, -0.37),
];

/** Small lights on a line between two places. */
export function lightChain(from: Point, to: Point, sag: number, seed: number): Solid[] {
  // The last step picks from these by (index + seed) % 4, so the seed only shifts where the colour
  // cycle starts. It should be a whole number from 0 up.
  const colors = [warm, amber, paint(0xff8f6b, { glow: 1 }), cyan];
  // The straight distance in steps of 0.8, without the extra length of the sag.
  const count = Math.round(new Vector3(...from).distanceTo(new Vector3(...to)) / 0.8);
  // A point on the hanging line for a share from 0 to 1. The sine is 0 at both ends, so the line
  // meets from and to, and 1 in the middle, where it hangs down by the full sag.
  const at = (share: number): Point => [
    from[0] + (to[0] - from[0]) * share,
    from[1] + (to[1] - from[1]) * share - Math.sin(share * Math.PI) * sag,
    from[2] + (to[2] - from[2]) * share,
  ];
  const line = tube(
    Array.from({ length: 9 }, (_, index) => at(index / 8)),
    [0.012],
    dark,
    { sides: 3, up: [0, 1, 0] },
  );
  // Lights sit between the ends and not on them. Over a distance of 4 the count is 5, which puts
  // four lights at shares 0.2, 0.4, 0.6 and 0.8. Places closer than about 1.2 get a bare line. The
  // second move hangs each light just under the line.
  return [
    line,
    ...Array.from({ length: count - 1 }, (_, index) =>
      box(0.1, 0.13, 0.1, colors[(index + seed) % 4]!, 0.035)
        .move(...at((index + 1) / count))
        .move(0, -0.08, 0),
    ),
  ];
}

/** A car that hovers: parked, or passing between the towers. */
export const hoverCar = (color: number): Solid[] => {
  const body = paint(color);
  // Each row gives a section's place along z, half its width and its height above the low edge
  // passed to ring. The tallest hull section reaches 0.32 + 0.62 = 0.94, so the cabin, which
  // starts at 0.9, sinks slightly into the hull and leaves no gap. The front is at −z, with warm
  // lamps there and red ones behind.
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
      box(0.36, 0.1, 0.06, paint(0xff5038, { glow: 1 })).move(x, 0.68, 2.02),
    ]),
    ...[-1, 1].flatMap((x) => [-1.25, 1.25].map((z) => box(0.42, 0.26, 0.9, dark, 0.08).move(x * 0.98, 0.42, z))),
  ];
};

/** Across the length of a vehicle. */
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
  // Builds a part list for each side. Multiplying sideways offsets by x mirrors them, and so does
  // the sign of the shoulder's roll about z. Turns about the x axis stay the same, since a mirror
  // across the middle doesn't change them.
  const both = (make: (x: 1 | -1) => Solid[]): Solid[] => ([1, -1] as const).flatMap(make);
  // The mirrored legs, shoulders and arms come first, then the parts on the centre line from the
  // hips up to the head. The glowing strips are set further towards −z than the parts behind them,
  // so they stay visible.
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

export const hedge = (length: number, seed: number): Solid[] => {
  const random = chance(seed);
  // Boxes stand every 0.9 but are 1.06 wide, so neighbours overlap by 0.16 and the row looks
  // closed. A length of 2.7 gives three, centred at −0.9, 0 and 0.9. A multiple of 0.9 fills the
  // length evenly.
  return Array.from({ length: Math.round(length / 0.9) }, (_, index) => {
    const high = 0.62 + random() * 0.12;
    // Moving up by half the height puts the underside on the ground whatever height was drawn.
    return box(1.06, high, 0.66, summer[0]!, 0.12)
      .move(-length / 2 + 0.45 + index * 0.9, high / 2, 0)
      .lift((random() - 0.5) * 0.1);
  });
};

/** A table under a parasol, with chairs around it. */
export const cafeTable = (color: number, seed: number): Solid[] => {
  const cloth = paint(color);
  const cream = paint(0xf4ead6);
  // The ten sides match the ten sectors used for the stripes below. If one number changes, the
  // other has to follow.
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
      // Adding two corners gives the direction of the middle of their edge, well inside a panel.
      // Towards −z the angle is a quarter of a turn after the shift by π, so 2.5 rounds down to
      // sector 2 and the cloth colour stays. Odd sectors turn cream. Without the clone, add would
      // move a corner of the canopy itself.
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
 * Built around its own middle with the back at z −0.25. The café table moves it out along −z
 * before turning it to its place, which leaves the back on the outside and the seat towards the
 * table.
 */
const chair = (color: Paint): Solid[] => [
  box(0.46, 0.06, 0.44, color).move(0, 0.45, 0),
  box(0.46, 0.44, 0.05, color).turn(-10, 0, 0).move(0, 0.74, -0.25),
  ...[-0.19, 0.19].flatMap((x) => [-0.17, 0.17].map((z) => box(0.04, 0.45, 0.04, dark).move(x, 0.22, z))),
];

/** Straw and wood that takes every blow. */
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

/** A cloth on a pole, with the city's mark. */
export const flag = (color: number): Solid[] => [
  lathe(
    [
      [0.18, 0],
      [0.18, 0.12],
      [0.06, 0.2],
      [0.045, 5],
    ],
    steel,
    7,
  ),
  box(1.3, 0.05, 0.05, steel).move(-0.6, 4.85, 0),
  plate(
    [
      [0, 0],
      [-1.15, 0],
      [-1.15, -2.3],
      [-0.575, -2.7],
      [0, -2.3],
    ],
    0.03,
    paint(color),
  )
    .move(-0.05, 4.8, 0)
    .map((corner) => corner.setZ(corner.z + Math.sin(corner.y * 2.2) * 0.07)),
  plate(
    [
      [-0.3, -0.3],
      [0.3, -0.3],
      [0, 0.26],
    ],
    0.05,
    paint(0xffe3a0),
  ).move(-0.62, 3.7, 0),
  ball(0.09, amber, 6).move(0, 5.05, 0),
];

/**
 * Three profiles stacked without gaps: the post up to 0.64, the glowing band up to 0.7 and the cap
 * above. The band's radius of 0.125 is a little more than the 0.12 of its neighbours, so it stands
 * out from them.
 */
export const bollard = (): Solid[] => [
  lathe(
    [
      [0.16, 0],
      [0.16, 0.06],
      [0.11, 0.1],
      [0.11, 0.62],
      [0.12, 0.64],
    ],
    dark,
    8,
  ),
  lathe(
    [
      [0.125, 0.64],
      [0.125, 0.7],
    ],
    amber,
    8,
  ),
  lathe(
    [
      [0.12, 0.7],
      [0.03, 0.78],
    ],
    dark,
    8,
  ),
];

/** A screen of light that tells the way. */
export const infoScreen = (): Solid[] => [
  box(0.9, 0.2, 0.5, dark, 0.05).move(0, 0.1, 0),
  box(0.2, 1.05, 0.14, steel, 0.04).turn(-8, 0, 0).move(0, 0.62, 0.05),
  new Solid(
    [tile(new Vector3(0.8, 1.1, -0.02), new Vector3(-1.6, 0, 0), new Vector3(0, 1.05, 0.1), 'screen', shine)],
    1,
  ),
  box(1.68, 1.13, 0.05, dark).turn(5, 0, 0).move(0, 1.62, 0.09),
];
