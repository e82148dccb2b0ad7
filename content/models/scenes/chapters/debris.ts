/*
 * Supplies the props that the chapters have in common, along with their colours. Most builders
 * return solids around the origin for a site to place, while floodlight and track draw on a
 * StageSite directly. Builders that vary take a seed and make one random source from it per call,
 * so inserting or reordering a draw changes everything drawn after it.
 */
import { Vector3 } from 'three';
import { chance } from '#content/models/kit/chance';
import { glowing, paint } from '#content/models/kit/Paints';
import { textured } from '#content/models/kit/Scenery';
import { box, Solid } from '#content/models/kit/Solid';
import type { Module } from '#content/models/textures/trim';
import { hoverCar } from '../machines';
import { blob } from '../plants';
import type { StageSite } from './StageSite';
import { both, collar, disc, dome, drum, facade, limb, lump, panel, rod, slab, type Tone, times } from './shapes';

// Props that several chapters share. Each stands on the origin.

export const IRON = 0x39414d;
export const STEEL = 0x8793a0;
export const RUST = 0xa05a34;
export const YELLOW = 0xe8b030;
export const WHITE = 0xf0ece0;
/**
 * This and the next two are paints, which fit where a Tone is accepted. Parameters typed as
 * number, such as the water of an outfall, need a bare colour.
 */
export const VOID = glowing(0x0b0e14);
export const alarm = glowing(0xff4a38);
export const lampLight = glowing(0xffdd9a);

/** Returns a builder for a few broken stones. */
export const rubble =
  (color: number) =>
  (seed: number): Solid[] => {
    const random = chance(seed);
    // The first stone is the large one at the centre; the other three are 0.12 to 0.28 in size and
    // lie within 0.6 of it on each axis. Shrinking the upper corners to 0.7 tapers the box, and
    // raising it by only 0.2 of its size leaves its base in the ground.
    return times(4, (index) => {
      const size = index ? 0.12 + random() * 0.16 : 0.42;
      return box(size * 1.3, size * 0.7, size, paint(color))
        .map((corner) => corner.multiplyScalar(corner.y > 0 ? 0.7 : 1))
        .lift(random() * 0.24 - 0.12)
        .turn(random() * 40, random() * 180, random() * 30)
        .move(index ? random() * 1.2 - 0.6 : 0, size * 0.2, index ? random() * 1.2 - 0.6 : 0);
    });
  };

/** Returns a builder for leaves that spread from one root: grass if they are narrow, ferns or kelp if they are wide. */
export const tuft =
  (tone: Tone, long = 0.5, wide = 0.045) =>
  (seed: number): Solid[] => {
    const random = chance(seed);
    const color = typeof tone === 'number' ? paint(tone) : tone;
    return times(7, (leaf) => {
      const [out, high] = [long * (0.5 + random() * 0.5), long * (0.5 + random() * 0.4)];
      // A leaf is a kite from root to tip, widest at three quarters of its height and halfway out.
      const corners = [
        new Vector3(),
        new Vector3(-wide, high * 0.75, out * 0.5),
        new Vector3(0, high, out),
        new Vector3(wide, high * 0.75, out * 0.5),
      ];
      // Drawn once per leaf, outside the map, so that both of its sides get the same value.
      const lift = random() * 0.3;
      // The second face has its corners reversed, which makes the thin leaf visible from behind
      // too.
      const sides = [corners, corners.toReversed()].map((side) => ({ corners: side, paint: color, lift }));
      // Seven steps of 51 degrees come to 357, nearly a full circle, and the random part hides the
      // regular spacing.
      return new Solid(sides, 5).turn(0, leaf * 51 + random() * 30, 0);
    });
  };

/**
 * The seed comes from the position, made whole and non-negative: 1, 0.5, 2.2 gives 71.9 and so 72.
 * Moving a shrub therefore also changes its shape.
 */
export const shrub = (color: number, radius: number, x: number, y: number, z: number): Solid =>
  blob(radius, paint(color), Math.round(Math.abs(x * 31 + z * 17 + y * 7)), 6).move(x, y, z);

/**
 * The band is 0.015 wider than the barrel, or it would be hidden inside it.
 */
export const barrel = (color: number, x = 0, z = 0, content: Tone = IRON): Solid[] => [
  drum(color, 0.32, 0.88, x, 0, z),
  drum(IRON, 0.335, 0.08, x, 0.4, z),
  drum(content, 0.26, 0.02, x, 0.88, z),
];

export const tyre = (): Solid[] => [collar(0x2c2e32, 0.3, 0.15, 0, 0.1)];

/**
 * The white stripe follows the cone's slope just outside it: at height 0.22 the cone's radius is
 * about 0.097 and the stripe's 0.105.
 */
export const cone = (): Solid[] => [
  slab(0xd8562a, 0.36, 0.04, 0.36),
  drum(0xf06a30, 0.15, 0.5, 0, 0, 0, 0.03),
  drum(WHITE, 0.105, 0.1, 0, 0.22, 0, 0.08),
];

/** Plates, beams and a wheel. */
export function scrap(seed: number): Solid[] {
  const random = chance(seed);
  // An odd seed adds a wheel, an even one a block.
  const parts = [
    textured(slab(0xffffff, 0.9, 0.05, 0.6), 'rust'),
    slab(0x5d5650, 0.12, 0.12, 1.2),
    seed % 2 ? collar(STEEL, 0.22, 0.08) : slab(0xb8452f, 0.4, 0.2, 0.3),
  ];
  return parts.map((part) => part.turn(random() * 24, random() * 360, 0).move(random() - 0.5, 0.1, random() - 0.5));
}

/** A burnt-out car without its lights. */
export const deadCar = (color: number): Solid[] =>
  hoverCar(color).map((solid) =>
    solid
      .with((face) => (face.paint.glow ? { ...face, paint: paint(0x35383a) } : face))
      .turn(2, 0, 5)
      .move(0, -0.24, 0),
  );

/**
 * The middle row has one bag fewer and is centred again, so its bags lie over the gaps. For a
 * count of 3 the rows sit at -0.68, 0, 0.68 and then -0.34, 0.34.
 */
export const sandbags = (count: number): Solid[] =>
  times(3, (row) =>
    times(count - (row % 2), (bag) =>
      dome(0xb8a67c, 0.42, 0.3, (bag - (count - 1 - (row % 2)) / 2) * 0.68, row * 0.2, 0, 6).lift(
        ((bag + row) % 3) * 0.07,
      ),
    ),
  );

/**
 * Narrowing the top makes the sides lean inwards. At height 0.5 the front has receded to about
 * -0.19, so panels at -0.21 stay in front of it.
 */
export const roadblock = (): Solid[] => [
  slab(0xb9b4a8, 1.9, 0.85, 0.6).map((corner) => corner.setZ(corner.y > 0.5 ? corner.z * 0.4 : corner.z)),
  ...times(3, (index) => panel('hazard', 0xffffff, 0.6, 0.3, (index - 1) * 0.6, 0.5, -0.21)),
];

export const container = (color: number): Solid[] => [
  textured(slab(color, 3.4, 1.6, 1.6), 'shutter'),
  slab(color, 3.5, 0.08, 1.7, 0, 1.56).lift(-0.25),
  ...both((side) => slab(IRON, 0.12, 1.6, 1.68, side * 1.7)),
];

/** A house with a broken top. Its front is at the origin. */
export function block(modules: readonly Module[], tint: number, bays: number, floors: number, seed = 1): Solid[] {
  const random = chance(seed);
  const edge = 2.2;
  return times(bays, (bay) => {
    // Drops at most one floor from a bay, which makes the broken skyline, and keeps at least one.
    const levels = Math.max(1, floors - Math.floor(random() * 1.7));
    // Bays run from positive to negative x: three bays stand at 2.2, 0 and -2.2.
    const x = ((bays - 1) / 2 - bay) * edge;
    // Needs at least one module, since the pick indexes into the list.
    const front = times(levels, (level) =>
      panel(modules[Math.floor(random() * modules.length)]!, tint, edge, edge, x, level * edge),
    );
    // The body starts 0.02 behind the front panels, so the two don't share a plane.
    return [
      ...front,
      textured(slab(tint, edge, levels * edge, 4, x, 0, 2.02), 'concrete'),
      slab(0x8f8c84, edge, 0.22, 0.5, x, levels * edge, 0.1),
      slab(0x9a968c, 0.24, levels * edge, 0.24, x + edge / 2),
    ];
  });
}

/** A wall of tiles with a body behind it. */
export const wall = (modules: readonly Module[], tint: number, columns: number, rows: number, top = IRON): Solid[] => [
  facade(modules, tint, columns, rows),
  slab(top, columns * 2, rows * 2 + 0.15, 1, 0, 0, 0.52),
];

/** A pipe along x with flanges. */
export const pipe = (color: number, radius: number, length: number, y: number, z: number): Solid[] => [
  rod(color, radius, [-length / 2, y, z], [length / 2, y, z]),
  ...times(Math.floor(length / 3), (index) => {
    // A length of 14 gives four flanges, at -5.1, -2.1, 0.9 and 3.9. A pipe shorter than 3 gets
    // none.
    const x = index * 3 - length / 2 + 1.9;
    return rod(IRON, radius + 0.06, [x - 0.07, y, z], [x + 0.07, y, z]);
  }),
];

/** The mouth of a drain, and what pours out of it. */
export const outfall = (radius: number, y: number, water: number): Solid[] => [
  disc(STEEL, radius, 0, y, 0, 0.7),
  disc(VOID, radius * 0.8, 0, y, -0.68),
  ...times(3, (index) => {
    const x = (index - 1) * radius * 0.36;
    // The water leaves below the centre but inside the dark opening, whose radius is 0.8 of the
    // rim's. For a radius of 0.5 at height 1.4 the lip is at 1.125.
    const lip = y - radius * 0.55;
    const stream = glowing(water);
    return limb(stream, radius * 0.24, radius * 0.3, [x, lip, -0.6], [x, lip - 0.15, -1], [x, 0, -1.3]).lift(
      index * 0.1 - 0.15,
    );
  }),
];

/** Adds a lamp on a pole that lights the ground in front of it. */
export function floodlight(site: StageSite, x: number, z: number, color = 0xffdd9a): void {
  site.add(drum(IRON, 0.07, 3.2, x, 0, z), slab(IRON, 0.8, 0.42, 0.24, x, 3.1, z));
  site.add(both((side) => slab(glowing(color), 0.3, 0.3, 0.06, x + side * 0.19, 3.16, z - 0.13)));
  // The light falls 2 in front of the pole and is drawn towards the middle of the site: a pole at
  // x = 4 lights 2.8.
  site.lamp(color, x * 0.7, 2.6, z - 2, 7, 0.7);
}

/** Lays a railway track across the site. */
export function track(site: StageSite, z: number): void {
  site.mark(['road', 0xb0a498], 0, z, 16, 2.4);
  // The sleepers must follow the bed to lie on top of it. The loop lays 21 of them, the last at
  // about 7.4.
  for (let x = -7.6; x < 8; x += 0.75) site.mark(0x5a4332, x, z, 0.28, 1.9);
  site.add(both((side) => slab(0xaab0b4, 16, 0.09, 0.09, 0, 0, z + side * 0.6)));
}

/** A railway carriage along x, with its doors open. */
export const carriage = (body: number, stripe: number, windows: Tone): Solid[] => [
  slab(body, 9, 2.3, 2.2, 0, 0.35, 0, 0.3),
  slab(IRON, 8.4, 0.5, 1.8),
  slab(stripe, 8.7, 0.28, 2.24, 0, 0.95),
  ...[-3.6, -2.5, -0.55, 0.55, 2.5, 3.6].map((x) => slab(windows, 0.9, 0.7, 2.24, x, 1.45)),
  ...both((side) => [
    slab(IRON, 0.85, 1.75, 2.28, side * 1.52, 0.5),
    slab(STEEL, 1.6, 0.22, 1.1, side * 2, 2.65, 0, 0.06),
  ]),
];

/** A row of large rocks along x. */
export const crags = (color: number, count: number, size: number): Solid[] =>
  times(count, (index) => {
    // Centres the row on x = 0: three rocks of size 2 stand at -2.3, 0 and 2.3. Heights vary
    // between 0.7 and 1.5 times the size through a sine of the index, so the row needs no seed.
    const x = (index - (count - 1) / 2) * size * 1.15;
    return lump(
      color,
      size,
      size * (1.1 + 0.4 * Math.sin(index * 2.4)),
      x,
      size * 0.4,
      Math.sin(index * 1.7) * size * 0.3,
    );
  });
