/*
 * Grows trees, planters and hedges out of one building block, the blob, a rough ball lofted from
 * jittered rings. Each builder draws positions and sizes from its own random source and gives
 * every blob a seed derived from its own, so the clumps differ from each other. The leaf paints
 * are shared, and tree also accepts another set.
 */
import { Vector3 } from 'three';
import { chance } from '../kit/chance';
import { type Paint, paint } from '../kit/Paints';
import { ball, box, loft, Solid, tube } from '../kit/Solid';
import { pale } from './paints';

// Plants. Each stands on the ground at the origin.

export function tree(seed: number, leaves: readonly Paint[] = summer, size = 1): Solid[] {
  const random = chance(seed);
  const bark = paint(0x7a5a42);
  const lean = (random() - 0.5) * 0.5;
  // Blobs 0 to 4 form a ring, 72 degrees apart before the random shift. Blob 5 is the larger one
  // on top, with no distance from the axis. Adding lean keeps the crown over the tip of the trunk.
  const crown = Array.from({ length: 6 }, (_, index) => {
    const angle = (index / 5) * Math.PI * 2 + random();
    const out = index === 5 ? 0 : 0.75 + random() * 0.3;
    const radius = index === 5 ? 1.15 : 0.78 + random() * 0.3;
    const [x, y, z] = [
      Math.cos(angle) * out + lean,
      2.9 + (index === 5 ? 0.75 : random() * 0.55),
      Math.sin(angle) * out,
    ];
    // Multiplying by 9 keeps the six blob seeds of neighbouring trees apart: tree 1 uses 9 to 14
    // and tree 2 uses 18 to 23.
    return blob(radius, leaves[Math.floor(random() * leaves.length)]!, seed * 9 + index).move(x, y, z);
  });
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
 * Stands below tree, which reads it as a default when called, so no tree may be made before the
 * module has run this line.
 */
const summer = [paint(0x7fae55), paint(0x6b9c4b), paint(0x93bd5f)];

export const blossom = [paint(0xf2a7b4), paint(0xe88fa4), paint(0xf7c3c4)];

/** A round clump of leaves, lighter above. */
export function blob(radius: number, color: Paint, seed: number, sides = 8): Solid {
  const random = chance(seed);
  const rings = (sides > 6 ? [-0.92, -0.5, 0.05, 0.55, 0.93] : [-0.5, 0.1, 0.75]).map((y) => {
    // The radius of a unit ball at height y, so y must stay between −1 and 1. At 0.55 it is about
    // 0.84.
    const wide = Math.sqrt(1 - y * y);
    return Array.from({ length: sides }, (_, index) => {
      // A corner shifts by at most a quarter of a step, so neighbours can't swap places and fold
      // the ring.
      const angle = ((index + (random() - 0.5) * 0.5) / sides) * Math.PI * 2;
      const out = radius * wide * (0.9 + random() * 0.24);
      return new Vector3(Math.cos(angle) * out, radius * y * (0.86 + random() * 0.1), Math.sin(angle) * out);
    });
  });
  const solid = loft(rings, color, { crease: 35 });
  return solid.with((face) => {
    // The mean height of the face as a share of the radius. A face at 0.5 gets a lift between 0.05
    // and 0.15.
    const middle = face.corners.reduce((sum, { y }) => sum + y, 0) / face.corners.length / radius;
    return { ...face, lift: middle * 0.2 + (random() - 0.5) * 0.1 };
  });
}

export function planter(width: number, depth: number, seed: number, flowers = true): Solid[] {
  const random = chance(seed);
  const blooms = [0xff8d6b, 0xffd166, 0xf4f1e8, 0xe978b0].map((color) => paint(color));
  // A planter of 2 by 1 gives 3.4, so three bushes.
  const count = Math.round(width * depth * 1.7);
  return [
    box(width, 0.42, depth, pale, 0.06).move(0, 0.21, 0),
    box(width - 0.2, 0.06, depth - 0.2, paint(0x7d6246)).move(0, 0.42, 0),
    ...Array.from({ length: count }, (_, index) => {
      const [x, z] = [(random() - 0.5) * (width - 0.5), (random() - 0.5) * (depth - 0.5)];
      const bush = blob(0.27 + random() * 0.15, summer[index % 3]!, seed * 50 + index, 6).move(x, 0.5, z);
      // Only bushes with an even index carry flowers. Leaving flowers out also skips their draws,
      // so later bushes land elsewhere.
      if (!flowers || index % 2) return bush;
      return Solid.join(
        bush,
        ball(0.07, blooms[Math.floor(random() * 4)]!, 5).move(x + 0.08, 0.76, z - 0.1),
        ball(0.06, blooms[Math.floor(random() * 4)]!, 5).move(x - 0.12, 0.7, z - 0.05),
      );
    }),
  ];
}

export const hedge = (length: number, seed: number): Solid[] => {
  const random = chance(seed);
  // A length of 2 gives three clumps, centred at −0.67, 0 and 0.67. Below 0.31 the count is 0 and
  // the hedge is empty.
  const count = Math.round(length / 0.62);
  return Array.from({ length: count }, (_, index) =>
    blob(0.5 + random() * 0.07, summer[index % 2]!, seed * 70 + index, 7)
      .scale(1, 0.92, 0.86)
      .move(((index + 0.5) / count - 0.5) * length, 0.36, 0),
  );
};
