/** The patrol map and the objects shown on exploration cards. */

import { rock } from '#content/models/figures/gear';
import { glowing, type Paint, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, plate, Solid, tube } from '#content/models/kit/Solid';
import { patrolSlots } from '#src/config/exploration';
import { Canvas, type Drawing, type Point } from './Canvas';
import { landscape } from './maps/landscape';
import { winding } from './maps/pictures';
import { regions } from './maps/regions';
import { solidPicture } from './solidPicture';

/**
 * The size in which the stops are given. `patrolMap` adds land to it, while `patrolPath` keeps to
 * it.
 */
const map = { width: 680, height: 640 };
/** More land above and below the map, which tall phones show. */
const beyond = 120;
/**
 * The first and last stops lie outside the width of 680, so the route enters and leaves across the
 * edges.
 */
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
/**
 * Computed once and shared, so that the road in the land and the dots drawn over it follow the
 * same line.
 */
const route = winding(stops);

export function patrolMap(): Drawing {
  const { width } = map;
  // 880 in total: 640 for the map and 120 on either side.
  const height = map.height + 2 * beyond;
  // The land is drawn in the coordinates of the taller picture, so the route is moved down by
  // `beyond`, and the two callbacks below take it off again.
  const land = landscape({
    width,
    height,
    seed: 16,
    route: route.map(([x, y]) => [x, y + beyond]),
    grain: 22,
    spacing: 52,
    regionAt: (x, y) => {
      const down = y - beyond;
      // The borders slant. At 200 below the map's top, x = 250 gives 330 and is jungle, x = 400
      // gives 340 and is outskirts, and x = 500 gives 440 and is wasteland.
      if (x + 0.4 * down < 380) return regions.jungle;
      return x - 0.3 * down < 400 ? regions.outskirts : regions.wasteland;
    },
    // Marks a circle of radius 44 around a point 30 to the right of and 60 below each slot's
    // corner. Slots are given in map coordinates.
    isTaken: (x, y) => patrolSlots.some(([left, top]) => Math.hypot(x - left - 30, y - beyond - top - 60) < 44),
  });
  const canvas = new Canvas(width, height).place(land, 0, 0);
  // Laid over the finished land, so it tints the whole picture: darkest at the top and bottom,
  // with a faint warm tone in the middle.
  const dusk = canvas.linear(['#070d1ccc', [0.32, '#1a103a33'], [0.5, '#ff9a4a11'], [0.88, '#070d1c00'], '#070d1c99']);
  return canvas.rect(0, 0, width, height, { fill: dusk }).drawing;
}

/** The route drawn over the map during a patrol. */
export function patrolPath(): Drawing {
  // Without the extra land, so this picture belongs 120 below the top of the one from `patrolMap`.
  const canvas = new Canvas(map.width, map.height);
  let last: Point = [-99, -99];
  for (const [x, y] of route) {
    // Measured from the last dot drawn, not the last point passed, so close points are thinned
    // out. The gap of 18 is twice the halo's radius, which keeps successive halos from
    // overlapping. The far-off first value of `last` lets the route's first point through.
    if (Math.hypot(x - last[0], y - last[1]) < 18) continue;
    last = [x, y];
    canvas.circle(x, y, 9, { fill: canvas.radial(['#5ce1ffcc', '#5ce1ff00']) });
    canvas.circle(x, y, 4, { fill: '#eaffff', stroke: '#0b6480', strokeWidth: 1.5 });
  }
  return canvas.drawing;
}

const metal = (color: number): Paint => paint(color, { metal: 0.8 });
/**
 * Built when the module loads, so it has to come after `metal`.
 */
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
  // The bands sit at 0.44 on the body and 0.47 on the lid because the lid is deeper, 0.86 against
  // 0.8. Their lower parts would otherwise float or their upper parts sink in.
  const bands = [-0.42, 0.42].flatMap((x) => [
    box(0.14, 0.6, 0.06, iron).move(x, 0.3, 0.44),
    box(0.14, 0.26, 0.06, iron).move(x, 0.75, 0.47),
    ...[-0.33, -0.11, 0.11, 0.33].map((z) => box(0.14, 0.04, 0.24, iron).move(x, 0.92, z)),
  ]);
  // The lit part is placed further forward than its iron plate, so that depth sorting draws it on
  // top.
  const lock = [
    box(0.3, 0.34, 0.06, iron, 0.02).move(0, 0.56, 0.5),
    box(0.14, 0.16, 0.04, glowing(light)).move(0, 0.56, 0.58),
  ];
  // Fills the gap between the body's top at 0.56 and the lid's offset of 0.62.
  const seam = block(1.2, 0.06, 0.8, glowing(light)).map((slice) => slice.move(0, 0.56, 0));
  return picture([...block(1.2, 0.56, 0.8, paint(body)), ...seam, ...lid, ...bands, ...lock], size);
}

export function medicalCase(size: number): Drawing {
  const green = glowing(0x3fd06a);
  // The ends stand at 0.86, the top of the case: a base of 0.12 and a body of 0.74. Changing those
  // heights means moving the handle.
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
  // Starts at 0.76, the height of the body, and ends just below the ball at 1.38.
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

export function lighthouse(size: number): Drawing {
  const red = paint(0xd8483c);
  // Pairs of radius and height from the ground up. The narrow part with radius 0.17 between 1.07
  // and 1.3 holds the light, and the beams at 1.19 come out of its middle.
  const tower = lathe(
    [
      [0.42, 0],
      [0.4, 0.12],
      [0.3, 0.13],
      [0.275, 0.34],
      [0.25, 0.55],
      [0.225, 0.76],
      [0.2, 0.96],
      [0.3, 1],
      [0.3, 1.06],
      [0.17, 1.07],
      [0.17, 1.3],
      [0.26, 1.31],
      [0.01, 1.54],
    ],
    [iron, iron, pale, red, pale, red, iron, iron, iron, glowing(0xffe27a), red],
    12,
  );
  // Begins at 0.2, just outside the lamp's radius, and widens outwards.
  const beam = plate(
    [
      [0.2, -0.05],
      [0.74, -0.2],
      [0.74, 0.2],
      [0.2, 0.05],
    ],
    0.01,
    glowing(0xffeeb0),
  );
  // Mirroring adds the beam on the other side. The turn of 28 offsets the -28 in `picture`, so the
  // flat beams face the viewer, and it comes before the lift.
  const beams = Solid.join(beam, beam.mirror()).turn(0, 28, 0).move(0, 1.19, 0);
  return picture([tower, beams, box(0.12, 0.2, 0.02, iron).move(0, 0.24, 0.34).turn(0, 20, 0)], size);
}

/** A tongue of flame that rises from the origin. */
const flame = (height: number, color: number): Solid =>
  plate(
    (
      [
        [-0.16, 0],
        [0.16, 0],
        [0.32, 0.2],
        [0.33, 0.62],
        [0.2, 0.46],
        [0.04, 1],
        [-0.14, 0.56],
        [-0.26, 0.72],
        [-0.33, 0.22],
      ] as const
    ).map(([x, y]) => [x * height, y * height]),
    0.01,
    glowing(color),
  );

/** Turns a flat solid to face the viewer of `picture`, `depth` in front of the origin. */
const facing = (solid: Solid, depth: number): Solid => solid.move(0, 0, depth).turn(0, 28, 0);

export function fallenStar(size: number): Drawing {
  // Three flames from back to front, at depths -1.1, -0.85 and -0.6. Each is paler and smaller
  // than the last, so the outer colours stay visible as a rim.
  const trail = [0x3f7cf0, 0x6fd8ff, 0xeaffff].map((color, layer) =>
    facing(
      flame(1.5 - layer * 0.22, color)
        .scale(1 - layer * 0.08, 1.15, 1)
        .move(0, -0.36, 0)
        .turn(0, 0, -42),
      layer * 0.25 - 1.1,
    ),
  );
  const star = plate(
    Array.from({ length: 8 }, (_, index) => {
      // Alternating radii of 0.25 and 0.07, 45 degrees apart, make a star with four points.
      const radius = index % 2 ? 0.07 : 0.25;
      return [Math.sin((index * Math.PI) / 4) * radius, Math.cos((index * Math.PI) / 4) * radius];
    }),
    0.01,
    glowing(0xffe27a),
  );
  const stone = rock([0.46, 0.44, 0.44], metal(0x77708e), 5).move(0, 0.16, 0);
  return picture([...trail, stone, facing(star.move(0, 0.27, 0), 0.6)], size);
}

export function watchFire(size: number): Drawing {
  // Three legs, 120 degrees apart, lean inwards and end at 0.62, above the bowl's lowest point at
  // 0.52.
  const legs = [30, 150, 270].map((yaw) =>
    tube(
      [
        [0, 0, 0.46],
        [0, 0.3, 0.3],
        [0, 0.62, 0.16],
      ],
      [0.05],
      metal(0x8894a2),
    ).turn(0, yaw, 0),
  );
  const bowl = lathe(
    [
      [0.12, 0.52],
      [0.36, 0.66],
      [0.42, 0.8],
      [0.47, 0.81],
      [0.47, 0.88],
      [0.4, 0.88],
      [0.01, 0.8],
    ],
    [iron, iron, metal(0xe0a040), metal(0xe0a040), metal(0xe0a040), glowing(0xa8300c)],
    10,
  );
  // Heights of 0.9, 0.65 and 0.4, each 0.1 further forward, leave the darker flames visible around
  // the paler ones. Their foot at 0.86 is just below the rim at 0.88.
  const fire = [0xf0541e, 0xffa82c, 0xfff2b0].map((color, layer) =>
    facing(flame(0.9 - layer * 0.25, color).move(0, 0.86, 0), layer * 0.1),
  );
  return picture([...legs, bowl, ...fire], size);
}
