/*
 * Builds hairstyles as lists of solids: a `hairCap` that covers the skull, with pointed locks laid
 * over it. The locks are tables of path points and widths, which `strands` turns into geometry and
 * `mirrored` completes for the other side. The lists still have to go through `onHead` to reach
 * the head of a particular build. `tail` is the exception, a single solid that is already in model
 * space and must not be moved that way.
 */
import type { Paint } from '../kit/Paints';
import { type Point, Solid } from '../kit/Solid';
import { hairCap, lock } from './head';

// A strand of hair. Like everything on a head, it is relative to the head joint.

type Strand = readonly [path: readonly Point[], width: number];

/**
 * Leaving out `up` passes undefined on, so the default of `lock` applies.
 */
const strands = (color: Paint, list: readonly Strand[], up?: Point): Solid[] =>
  list.map(([path, width]) => lock(path, width, color, up));

/**
 * Keeps the given strands and adds copies with x negated. Strands on the middle line belong
 * outside this call, since their copy would land exactly on the original; that is why some styles
 * add them in a separate list or after the mirrored ones.
 */
const mirrored = (list: readonly Strand[]): Strand[] => [
  ...list,
  ...list.map(([path, width]): Strand => [path.map(([x, y, z]): Point => [-x, y, z]), width]),
];

/** Locks over the forehead, parted on one side. */
const fringe: readonly Strand[] = [
  [
    [
      [0.035, 0.265, 0.04],
      [0.062, 0.24, 0.105],
      [0.078, 0.185, 0.112],
      [0.088, 0.13, 0.092],
    ],
    0.034,
  ],
  [
    [
      [0.03, 0.27, 0.045],
      [0.03, 0.25, 0.112],
      [0.04, 0.2, 0.128],
      [0.058, 0.15, 0.118],
    ],
    0.032,
  ],
  [
    [
      [0.03, 0.272, 0.045],
      [-0.01, 0.25, 0.117],
      [-0.028, 0.205, 0.13],
      [-0.03, 0.155, 0.124],
    ],
    0.034,
  ],
  [
    [
      [0.02, 0.27, 0.04],
      [-0.045, 0.245, 0.105],
      [-0.07, 0.19, 0.112],
      [-0.082, 0.135, 0.095],
    ],
    0.034,
  ],
];

/**
 * Shortens the shared fringe by dropping the last point of each path and raising the rest by
 * 0.012. The first lock then ends at a height of 0.197 instead of 0.13. `lock` tapers by the
 * points it is given, so the shorter ones still end in a tip.
 */
export const shortHair = (color: Paint): Solid[] => [
  hairCap(color, 0.018, 0.035, 0.188),
  ...strands(
    color,
    fringe.map(([path, width]) => [path.slice(0, 3).map(([x, y, z]): Point => [x, y + 0.012, z]), width] as const),
  ),
];

/** Hair that stands up like flames. */
export const spikyHair = (color: Paint, size = 1): Solid[] => [
  hairCap(color, 0.018, 0.04, 0.19),
  ...strands(
    color,
    mirrored([
      [
        [
          [0.05, 0.21, 0.06],
          [0.07, 0.27, 0.1],
          [0.075, 0.3 * size + 0.03, 0.15],
        ],
        0.036,
      ],
      [
        [
          [0.075, 0.2, 0],
          [0.11, 0.25, 0],
          [0.15, 0.3 * size + 0.02, -0.02],
        ],
        0.04,
      ],
      [
        [
          [0.06, 0.22, -0.06],
          [0.09, 0.26, -0.11],
          [0.11, 0.27 * size + 0.03, -0.18],
        ],
        0.042,
      ],
      [
        [
          [0.03, 0.24, 0.02],
          [0.045, 0.3, 0.02],
          [0.06, 0.36 * size + 0.01, 0.01],
        ],
        0.04,
      ],
      [
        [
          [0.05, 0.14, -0.09],
          [0.07, 0.13, -0.14],
          [0.08, 0.1, -0.19],
        ],
        0.04,
      ],
      [
        [
          [0.02, 0.26, 0.05],
          [0.018, 0.28, 0.11],
          [0.04, 0.235, 0.135],
        ],
        0.03,
      ],
    ]),
  ),
  ...strands(color, [
    [
      [
        [0, 0.25, 0],
        [0, 0.32, -0.02],
        [0.01, 0.385 * size, -0.05],
      ],
      0.042,
    ],
    [
      [
        [0, 0.22, -0.08],
        [0, 0.25, -0.15],
        [0, 0.24, -0.22],
      ],
      0.046,
    ],
  ]),
];

export const crestHair = (color: Paint, stubble: Paint): Solid[] => [
  hairCap(stubble, 0.005, 0.05, 0.19),
  ...strands(
    color,
    [0, 1, 2, 3, 4, 5].map((index): Strand => {
      // Fans six locks over the head from front to back, with angles from -0.5 to 1.6 radians.
      // Zero points straight up, negative angles lean forward, and the last lock points almost
      // straight back.
      const angle = -0.5 + index * 0.42;
      const [y, z] = [Math.cos(angle), -Math.sin(angle)];
      // Goes `out` from a centre 0.15 above the head joint, then shifts the point backwards by
      // `back` and down by 0.3 of it. The growing shift makes the locks sweep back: the tip of the
      // first one lands near y 0.341 and z 0.057.
      const at = (out: number, back: number): Point => [0, 0.15 + y * out - back * 0.3, z * out * 0.95 - back];
      return [[at(0.1, 0), at(0.16, 0.01), at(0.235, 0.05)], 0.046];
    }),
    [1, 0, 0],
  ),
];

/**
 * `length` is the height of the front tips relative to the head joint, so a smaller value gives
 * longer hair. The tips get lower towards the back: the default of 0.02 puts them at 0.02, 0.01, 0
 * and -0.005.
 */
export const bob = (color: Paint, length = 0.02): Solid[] => [
  hairCap(color, 0.02, 0.0, 0.19),
  ...strands(color, [
    ...fringe,
    ...mirrored([
      [
        [
          [0.082, 0.2, 0.05],
          [0.108, 0.12, 0.062],
          [0.106, 0.05, 0.062],
          [0.092, length, 0.07],
        ],
        0.036,
      ],
      [
        [
          [0.09, 0.2, 0],
          [0.118, 0.11, 0.01],
          [0.116, 0.04, 0.012],
          [0.1, length - 0.01, 0.03],
        ],
        0.044,
      ],
      [
        [
          [0.08, 0.18, -0.05],
          [0.105, 0.1, -0.06],
          [0.1, 0.03, -0.06],
          [0.08, length - 0.02, -0.04],
        ],
        0.05,
      ],
      [
        [
          [0.03, 0.16, -0.1],
          [0.04, 0.08, -0.12],
          [0.04, 0.02, -0.115],
          [0.03, length - 0.025, -0.09],
        ],
        0.052,
      ],
    ]),
  ]),
];

/** Hair tied up at the back. The ponytail is separate, on the hair bones. */
export const boundHair = (color: Paint, tie: Paint): Solid[] => [
  hairCap(color, 0.016, 0.045, 0.192),
  ...strands(color, [
    ...fringe.slice(0, 3),
    ...mirrored([
      [
        [
          [0.08, 0.2, 0.06],
          [0.1, 0.13, 0.075],
          [0.095, 0.05, 0.08],
          [0.084, 0.0, 0.088],
        ],
        0.02,
      ],
    ]),
  ]),
  lock(
    [
      [0, 0.2, -0.09],
      [0, 0.215, -0.125],
      [0, 0.205, -0.15],
    ],
    0.03,
    tie,
    [1, 0, 0],
    1,
  ),
];

/** A ponytail in model space, for the bones "hairA" and "hairB". */
export const tail = (color: Paint, end = 1.22, width = 0.07): Solid =>
  Solid.join(
    lock(
      [
        [0, 1.8, -0.13],
        [0, 1.79, -0.19],
        [0.01, 1.68, -0.235],
        [0.012, 1.5, -0.225],
        [0, 1.34, -0.2],
        [-0.008, end, -0.23],
      ],
      width,
      color,
      [1, 0, 0],
      0.6,
    ),
    lock(
      [
        [0.01, 1.79, -0.15],
        [0.035, 1.74, -0.21],
        [0.045, 1.6, -0.225],
        [0.04, 1.46, -0.24],
      ],
      width * 0.6,
      color,
      [1, 0, 0],
      0.6,
    ),
    lock(
      [
        [-0.01, 1.79, -0.15],
        [-0.035, 1.74, -0.21],
        [-0.042, 1.62, -0.225],
        [-0.045, 1.5, -0.25],
      ],
      width * 0.6,
      color,
      [1, 0, 0],
      0.6,
    ),
  );

/**
 * Here a larger `length` does mean longer hair, as the tips hang below the head joint by 0.6, 0.9
 * and 1.2 times its value from the sides to the middle. The default of 0.05 puts them at -0.03,
 * -0.045 and -0.06. The thin pair above the mouth ignores it, and the middle strand is added after
 * mirroring so that it occurs once.
 */
export const beard = (color: Paint, length = 0.05): Solid[] =>
  strands(
    color,
    [
      ...mirrored([
        [
          [
            [0.088, 0.09, 0.035],
            [0.082, 0.04, 0.06],
            [0.06, 0.0, 0.088],
            [0.045, -length * 0.6, 0.1],
          ],
          0.03,
        ],
        [
          [
            [0.055, 0.05, 0.09],
            [0.045, 0.012, 0.108],
            [0.025, -length * 0.9, 0.115],
          ],
          0.032,
        ],
        [
          [
            [0.006, 0.052, 0.115],
            [0.028, 0.048, 0.114],
            [0.05, 0.03, 0.1],
          ],
          0.013,
        ],
      ]),
      [
        [
          [0, 0.024, 0.108],
          [0, -0.01, 0.118],
          [0, -length * 1.2, 0.118],
        ],
        0.036,
      ],
    ],
    [0, 0, 1],
  );
