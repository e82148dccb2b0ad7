/*
 * Builds landscape objects by stacking prisms, usually over a shadow that is painted first.
 * Functions that take colours or sizes return a `Thing`; the other objects are one already. Pieces
 * are painted in the order in which they should cover each other, mostly from the ground up.
 * Variation comes from the `random` passed in, so adding, removing or reordering a draw also
 * changes what is drawn later from the same generator.
 */
import type { Canvas } from '../Canvas';
import type { randomOf } from '../random';
import { mix, type Rgb, rgb } from './light';
import { block, type Place, prism, ring, shade } from './solids';

type Random = ReturnType<typeof randomOf>;

/** Draws one landscape object. */
export type Thing = (canvas: Canvas, place: Place, random: Random) => void;

/**
 * The list must not be empty, and `random` must stay below its upper bound. For three values, a
 * draw of 2.9 gives index 2.
 */
const pick = <Value>(random: Random, values: readonly Value[]): Value => values[Math.floor(random(0, values.length))]!;
/**
 * Takes two draws: the first chooses a dark or a warm light tint, the second mixes in up to 14
 * percent of it.
 */
const vary = (color: Rgb, random: Random): Rgb =>
  mix(color, random(0, 1) < 0.5 ? [20, 28, 48] : [255, 240, 210], random(0, 0.14));

/** A crown of leaves in two or three tiers. */
export const tree =
  (leaves: readonly string[], size = 1): Thing =>
  (canvas, place, random) => {
    const scale = size * random(0.8, 1.25);
    const color = vary(rgb(pick(random, leaves)), random);
    const turn = random(0, 1);
    shade(canvas, place, 24 * scale);
    prism(canvas, { ...place, base: ring(5, 4 * scale), height: 16 * scale, color: rgb('#5c4231'), taper: 0.8 });
    // Widens upwards: 15 times 1.4 is 21, the radius of the tier above, and both share `turn`, so
    // their corners meet at height 25. It starts at 12, inside the trunk, which ends at 16.
    prism(canvas, { ...place, z: 12 * scale, base: ring(6, 15 * scale, turn), height: 13 * scale, color, taper: 1.4 });
    prism(canvas, { ...place, z: 25 * scale, base: ring(6, 21 * scale, turn), height: 20 * scale, color, taper: 0.5 });
  };

export const pine =
  (leaves: readonly string[]): Thing =>
  (canvas, place, random) => {
    const scale = random(0.8, 1.3);
    const color = vary(rgb(pick(random, leaves)), random);
    shade(canvas, place, 20 * scale);
    prism(canvas, { ...place, base: ring(5, 4 * scale), height: 12 * scale, color: rgb('#4d3829') });
    // Each tier is 24 high and starts before the one below ends, at 9, 24 and 38, so no trunk
    // shows between them. The same number also serves as the turn, which keeps the tiers' corners
    // from lining up.
    for (const [z, radius] of [
      [9, 19],
      [24, 15],
      [38, 10],
    ] as const) {
      prism(canvas, {
        ...place,
        z: z * scale,
        base: ring(7, radius * scale, z),
        height: 24 * scale,
        color,
        taper: 0.08,
      });
    }
  };

/** A bare, burnt trunk. */
export const stump: Thing = (canvas, place, random) => {
  const height = random(18, 40);
  shade(canvas, place, 10);
  prism(canvas, { ...place, base: ring(5, 4.5), height, color: rgb('#5a4638'), taper: 0.4 });
  // The side stub starts at half the trunk's height. On a trunk of 18 its tip reaches 21 and
  // stands above the trunk; on one of 40 it ends at 32.
  prism(canvas, {
    x: place.x + 4,
    y: place.y,
    z: height * 0.5,
    base: ring(4, 2.4),
    height: 12,
    color: rgb('#5a4638'),
    taper: 0.4,
  });
};

export const rock =
  (colors: readonly string[], size = 1): Thing =>
  (canvas, place, random) => {
    const radius = random(12, 26) * size;
    const color = vary(rgb(pick(random, colors)), random);
    shade(canvas, place, radius * 1.1);
    const turn = random(0, 2);
    // Stretches each corner separately. The range is narrow enough to keep the six corners in
    // clockwise order, which `prism` depends on.
    const base = ring(6, radius, turn).map(([x, y]) => [x * random(0.8, 1.2), y * random(0.8, 1.2)] as const);
    prism(canvas, { ...place, base, height: radius * random(0.5, 0.9), color, taper: 0.62 });
    // Larger rocks get a second, smaller piece, which takes one more random draw.
    if (size > 1.3) {
      const z = radius * 0.6;
      prism(canvas, {
        ...place,
        z,
        base: ring(6, radius * 0.55, turn),
        height: radius * random(0.4, 1),
        color,
        taper: 0.5,
      });
    }
  };

/** A block of flats with lights in its windows; a ruin has lost its roof and most of them. */
export const house =
  (walls: readonly string[], { floors = [2, 5], ruined = false, light = '#ffd27a' } = {}): Thing =>
  (canvas, place, random) => {
    // The fallbacks fill in for a shorter list: `[4]` means 4 to 5 floors.
    const [from = 2, to = 5] = floors;
    // Rounding makes the end values half as likely as those between: from 2 to 5, a 3 comes up
    // twice as often as a 2.
    const rows = Math.round(random(from, to));
    const [width, depth] = [random(38, 60), random(32, 46)];
    const color = vary(rgb(pick(random, walls)), random);
    // At 0.5 the wide front turns to the lower left and is lit brighter; at -0.42 it turns to the
    // lower right and is darker.
    const turn = pick(random, [0.5, -0.42]);
    // Tied to the number of window rows, so that windows keep their size however tall the house
    // is.
    const height = rows * 15;
    shade(canvas, place, width * 0.75, 0.42);
    const windows = { rows, columns: 3, color: rgb(light), lit: ruined ? 0.1 : 0.6 };
    const roof = ruined ? rgb('#2a3040') : mix(color, [200, 214, 232], 0.3);
    prism(canvas, { ...place, base: block(width, depth, turn), height, color, roof, windows });
    // A remnant of the upper floor stands left of the centre. Both endings take one draw, so a
    // ruin and a whole house advance `random` equally.
    if (ruined) {
      const part = { x: place.x - width * 0.18, y: place.y, z: height };
      prism(canvas, {
        ...part,
        base: block(width * 0.45, depth * 0.8, turn),
        height: random(8, 20),
        color,
        taper: 0.8,
      });
      return;
    }
    const top = { x: place.x + random(-6, 6), y: place.y - 2, z: height };
    prism(canvas, {
      ...top,
      base: block(width * 0.36, depth * 0.4, turn),
      height: 8,
      color: mix(color, [20, 28, 48], 0.25),
    });
  };

export const hut =
  (roofs: readonly string[]): Thing =>
  (canvas, place, random) => {
    const turn = pick(random, [0.5, -0.42]);
    const [width, depth] = [random(30, 40), random(26, 32)];
    shade(canvas, place, width * 0.7);
    const windows = { rows: 1, columns: 2, color: rgb('#ffd27a'), lit: 0.7 };
    prism(canvas, { ...place, base: block(width, depth, turn), height: 17, color: rgb('#b9a58c'), windows });
    const color = vary(rgb(pick(random, roofs)), random);
    // Starts at 17, the height of the walls, and is 18 percent wider so that the eaves stick out.
    // The taper of 0.25 leaves a short ridge.
    prism(canvas, { ...place, z: 17, base: block(width * 1.18, depth * 1.18, turn), height: 16, color, taper: 0.25 });
  };

export const tank: Thing = (canvas, place, random) => {
  const radius = random(18, 28);
  const color = vary(rgb(pick(random, ['#8d93a8', '#a7785a', '#76809a'])), random);
  shade(canvas, place, radius * 1.2, 0.42);
  prism(canvas, { ...place, base: ring(12, radius), height: radius * 1.1, color });
  // Sits exactly on the wall: with radius 20 the wall ends at 22 and the cap at 28.
  prism(canvas, { ...place, z: radius * 1.1, base: ring(12, radius), height: radius * 0.3, color, taper: 0.45 });
};

/** A chimney that still smokes. */
export const chimney: Thing = (canvas, place, random) => {
  const height = random(80, 130);
  shade(canvas, place, 26, 0.42);
  prism(canvas, { ...place, base: block(44, 34), height: 20, color: rgb('#5f6478') });
  prism(canvas, { ...place, z: 16, base: ring(10, 12), height, color: rgb('#9a8f96'), taper: 0.66 });
  for (const share of [0.62, 0.86]) {
    // Follows the shaft, whose taper of 0.66 takes away 0.34 of its radius, plus 0.8 to stand out.
    // At share 0.62 this is about 10.3. The two numbers have to change together.
    const radius = 12 * (1 - share * 0.34) + 0.8;
    prism(canvas, { ...place, z: 16 + height * share, base: ring(10, radius), height: 7, color: rgb('#c2493a') });
  }
  // The mouth of the shaft in picture coordinates; 16 is where the shaft starts, inside its base
  // block.
  const top = place.y - (place.z ?? 0) - height - 16;
  // The puffs drift right by 0, 16, 36, 60 and 88 while they rise, grow and fade.
  for (let puff = 0; puff < 5; puff++) {
    const fill = canvas.radial(['#cdc9dc88', '#a9a6bf44', '#a9a6bf00']);
    canvas.circle(place.x + puff * (14 + puff * 2), top - 6 - puff * 13, 14 + puff * 8, {
      fill,
      opacity: 1 - puff * 0.14,
    });
  }
};

/** The wreck of a walking machine. */
export const wreck: Thing = (canvas, place, random) => {
  const color = vary(rgb(pick(random, ['#9c6a45', '#7d7f88', '#8a5a3c'])), random);
  const dark = mix(color, [20, 24, 40], 0.45);
  const side = random(0, 1) < 0.5 ? 1 : -1;
  // Mirrors the offsets only. The turned blocks multiply their angle by `side` as well, or they
  // would not match the flipped layout.
  const at = (x: number, y: number) => ({ x: place.x + side * x, y: place.y + y, z: place.z });
  shade(canvas, place, 46, 0.42);
  prism(canvas, { ...at(-34, -4), base: block(14, 14, 0.7), height: 44, color: dark, taper: 0.8 });
  prism(canvas, { ...at(0, 0), base: block(46, 34, 0.4 * side), height: 26, color, taper: 0.82 });
  prism(canvas, { ...at(4, 0), z: (place.z ?? 0) + 26, base: ring(8, 15), height: 13, color: dark, taper: 0.6 });
  prism(canvas, { ...at(34, 10), base: block(42, 12, -0.5 * side), height: 11, color: dark });
  // A point 8 in front of the centre, raised by 26, the height of the body.
  canvas.circle(place.x + side * 6, place.y + 8 - 26 - (place.z ?? 0), 3, { fill: '#ff7a3c' });
};

export const mesa =
  (colors: readonly string[]): Thing =>
  (canvas, place, random) => {
    const radius = random(34, 56);
    const turn = random(0, 2);
    shade(canvas, place, radius * 1.25, 0.42);
    let [z, size] = [place.z ?? 0, radius];
    for (const [i, color] of colors.entries()) {
      const height = random(14, 24);
      // Widens corners by up to a sixth in a fixed pattern that shifts with each layer, so the
      // layers differ without extra draws.
      const base = ring(8, size, turn + i * 0.2).map(([x, y], k) => [x * (1 + ((k * 7 + i) % 5) / 24), y] as const);
      prism(canvas, { ...place, z, base, height, color: rgb(color), taper: 0.9 });
      z += height;
      // Smaller than the taper of 0.9, which leaves a ledge: a layer of radius 50 ends at 45 and
      // the next starts at 42.
      size *= 0.84;
    }
  };

/** A glowing crystal. */
export const crystal =
  (color: string): Thing =>
  (canvas, place, random) => {
    // Appending the opacity requires `color` to be a six-digit hex value.
    canvas.ellipse(place.x, place.y, 46, 32, { fill: canvas.radial([`${color}88`, `${color}00`]), blend: 'screen' });
    for (const [dx, dy, size] of [
      [-9, -4, 0.7],
      [9, -2, 0.6],
      [0, 2, 1],
    ] as const) {
      const height = random(22, 36) * size;
      const at = { x: place.x + dx, y: place.y + dy, z: place.z };
      const body = mix(rgb(color), [255, 255, 255], 0.3);
      // Widens from 7 to 8.4 times the size, exactly the base of the tip that goes on top.
      prism(canvas, { ...at, base: ring(5, 7 * size, dx), height, color: body, taper: 1.2 });
      prism(canvas, {
        ...at,
        z: (place.z ?? 0) + height,
        base: ring(5, 8.4 * size, dx),
        height: 10 * size,
        color: body,
        taper: 0.02,
      });
    }
  };

/** A broken hall of the old research station. */
export const dome: Thing = (canvas, place, random) => {
  const radius = random(26, 40);
  shade(canvas, place, radius * 1.2, 0.4);
  const color = vary(rgb('#b7c8d4'), random);
  const windows = { rows: 1, columns: 1, color: rgb('#6ff0ff'), lit: 0.8 };
  prism(canvas, { ...place, base: ring(12, radius), height: 12, color, windows });
  let [z, size] = [12, radius * 0.96];
  for (const [height, taper] of [
    [13, 0.9],
    [11, 0.76],
    [7, 0.45],
  ] as const) {
    prism(canvas, {
      ...place,
      z: (place.z ?? 0) + z,
      base: ring(12, size),
      height,
      color: mix(color, rgb('#5d9fc0'), 0.35),
      taper,
    });
    z += height;
    // The next tier starts as wide as this one ended. A radius of 30 gives 28.8, 25.9 and 19.7,
    // closing at about 8.9.
    size *= taper;
  }
};

export const pillar: Thing = (canvas, place, random) => {
  shade(canvas, place, 13);
  prism(canvas, { ...place, base: block(20, 18), height: 5, color: rgb('#93a9b4') });
  prism(canvas, { ...place, z: (place.z ?? 0) + 5, base: ring(8, 6), height: random(16, 52), color: rgb('#c3d3da') });
};
