/*
 * Supplies the solids and lamps for the factory road and hands them to roadScene together with the
 * item list. The makers table links an item's kind to a builder, and most builders vary their
 * shape or colours through a seed. lampOf is separate from the builders and derives lights from an
 * item's kind and position. A new kind therefore needs a maker, and an entry in lampOf if it
 * should cast light.
 */
import { Vector3 } from 'three';
import { factoryItems } from '#content/maps/factory';
import { chance } from '../kit/chance';
import { glowing, type Paint, paint } from '../kit/Paints';
import { box, type Face, lathe, Solid, tube } from '../kit/Solid';
import type { SceneFiles } from '../kit/stage';
import { roadScene } from './roads';
import { barrier, crates, streetLamp } from './street';
import { shine, tile } from './walls';
import { fallenPipe } from './wilds';

const dark = paint(0x414a55);
const steel = paint(0x8793a0);
/**
 * This name is a paint here; the makers' pipe entry refers to fallenPipe.
 */
const pipe = paint(0xb06a3c);
const yellow = paint(0xe0a52e);
const hot = glowing(0xffa040);
const toxic = glowing(0xa4ff5a);

/** A hall whose windows glow day and night, with chimneys behind. */
function hall(seed: number): Solid[] {
  const random = chance(seed);
  // The height is 7, 8 or 9. With seed 7 the hall is 8 high and its shutter is in bay 2, since 7
  // modulo 5 is 2.
  const [long, high] = [14.6, 7 + (seed % 3)];
  const faces: Face[] = [];
  const bays = 5;
  for (let bay = 0; bay < bays; bay++) {
    // Bays are 2.92 wide and run along +z from −7.3. With the edge along +z and the other upward,
    // the tiles face −x, the side where lampOf puts the hall's light.
    const corner = (y: number): Vector3 => new Vector3(-4, y, -long / 2 + (bay * long) / bays);
    const right = new Vector3(0, 0, long / bays);
    faces.push(
      tile(corner(0), right, new Vector3(0, 3.2, 0), bay === seed % bays ? 'shutter' : 'vent'),
      tile(corner(3.2), right, new Vector3(0, high - 3.2, 0), 'hall', random() < 0.4 ? shine : undefined),
    );
  }
  // Together with the front, just the −z end and the roof get tiles, so a hall has to be placed
  // with those sides in view.
  faces.push(
    tile(new Vector3(4, 0, -long / 2), new Vector3(-8, 0, 0), new Vector3(0, high, 0), 'hall'),
    tile(new Vector3(-4, high, long / 2), new Vector3(8, 0, 0), new Vector3(0, 0, -long), 'roof'),
  );
  // The shaft starts one metre below the roof, so its lower end is hidden inside the hall.
  const chimney = (x: number, z: number, top: number): Solid[] => [
    lathe(
      [
        [0.9, high - 1],
        [0.72, top],
        [0.86, top + 0.1],
        [0.86, top + 0.6],
        [0.6, top + 0.6],
      ],
      [dark, steel, steel, dark],
      12,
    ).move(x, 0, z),
    lathe(
      [
        [0.75, top - 1.1],
        [0.75, top - 0.7],
      ],
      yellow,
      12,
      { caps: 'none' },
    ).move(x, 0, z),
  ];
  // The glowing bar covers the seam between lower and upper tiles at 3.2, and the six pillars
  // cover the bay edges. Changing either split means moving them too.
  return [
    new Solid(faces, 5),
    box(8.4, 0.4, long + 0.3, steel).move(0, high + 0.1, 0),
    box(0.3, 0.3, long, hot).move(-4.1, 3.2, 0),
    ...Array.from({ length: bays + 1 }, (_, bay) =>
      box(0.4, high, 0.4, dark).move(-4.05, high / 2, -long / 2 + (bay * long) / bays),
    ),
    ...chimney(1, -3, high + 5),
    ...chimney(1.6, 3.4, high + 3.4),
  ];
}

/** Three pipes on stilts, with valves. */
const pipes = (seed: number): Solid[] => {
  const long = 14;
  // The pipe runs along x, and the argument called x ends up as its depth in z.
  const line = (y: number, x: number, radius: number, color: Paint): Solid =>
    tube(
      [
        [-long / 2, y, x],
        [long / 2, y, x],
      ],
      [radius],
      color,
      { sides: 9, up: [0, 1, 0] },
    );
  // The valve rings are built upright and turned by 90 degrees so that the pipe passes through
  // them. The seed slides both along the pipe: seed 3 puts them at −2.4 and 3.6, and from seed 20
  // the right one reaches the pipe's end at 7.
  return [
    line(2.9, 0, 0.34, pipe),
    line(2.7, 0.75, 0.2, steel),
    line(3.5, 0.5, 0.16, yellow),
    ...[-5, 0, 5].flatMap((x) => [
      box(0.2, 2.5, 0.2, dark).move(x, 1.25, -0.3),
      box(0.2, 2.5, 0.2, dark).move(x, 1.25, 1),
      box(0.26, 0.2, 1.7, dark).move(x, 2.42, 0.36),
    ]),
    ...[-3, 3].map((x) =>
      lathe(
        [
          [0.4, -0.12],
          [0.42, -0.1],
          [0.42, 0.1],
          [0.4, 0.12],
        ],
        steel,
        10,
      )
        .turn(0, 0, 90)
        .move(x + seed * 0.2, 2.9, 0),
    ),
    tube(
      [
        [2, 2.9, 0],
        [2, 2.9, -0.6],
        [2, 2.2, -0.75],
        [2, 0, -0.75],
      ],
      [0.18],
      pipe,
      { sides: 8, up: [1, 0, 0] },
    ),
  ];
};

/**
 * Six paints cover the sections between seven profile points. An odd seed swaps steel and yellow
 * and makes the band toxic instead of hot. The band's radius is 0.01 larger than the wall's, which
 * keeps it visible.
 */
const tank = (seed: number): Solid[] => [
  lathe(
    [
      [1.3, 0],
      [1.3, 0.2],
      [1.2, 0.26],
      [1.2, 2.3],
      [1.05, 2.7],
      [0.5, 2.95],
      [0.1, 3],
    ],
    [dark, dark, seed % 2 ? steel : yellow, seed % 2 ? yellow : steel, steel, dark],
    16,
    { crease: 35 },
  ),
  lathe(
    [
      [1.21, 1.1],
      [1.21, 1.34],
    ],
    seed % 2 ? toxic : hot,
    16,
    { caps: 'none' },
  ),
  ...[0, 1, 2, 3, 4, 5, 6].map((step) => box(0.4, 0.05, 0.06, dark).move(0, 0.4 + step * 0.34, -1.26)),
  ...[-0.2, 0.2].map((x) => box(0.05, 2.6, 0.06, dark).move(x, 1.4, -1.26)),
];

function barrels(seed: number): Solid[] {
  const random = chance(seed);
  const colors = [paint(0xd2792e), paint(0x4f7f8c), paint(0x9a4a3c)];
  // The seed decides the count as well as the colours: seed 5 gives three barrels with colours 2,
  // 0 and 1. At most three stand together, so no colour repeats within a group.
  return [0, 1, 2].slice(0, 1 + (seed % 3)).flatMap((index) => {
    // A spacing of 0.72 exceeds the widest diameter, 0.64, so neighbours stay apart whatever their
    // random depth.
    const [x, z] = [index * 0.72, (random() - 0.5) * 0.7];
    // Drawn after the depth for every barrel, leaking or not, so that a leak does not shift the
    // values of the next one.
    const leaks = random() < 0.3;
    return [
      lathe(
        [
          [0.3, 0],
          [0.32, 0.04],
          [0.3, 0.08],
          [0.3, 0.42],
          [0.32, 0.45],
          [0.3, 0.48],
          [0.3, 0.84],
          [0.32, 0.88],
          [0.28, 0.88],
        ],
        colors[(seed + index) % 3]!,
        10,
        { crease: 30 },
      ).move(x, 0, z),
      ...(leaks
        ? [
            lathe(
              [
                [0.7, 0.045],
                [0.02, 0.05],
              ],
              toxic,
              9,
            )
              .scale(1, 1, 0.7)
              .move(x - 0.4, 0, z - 0.3),
          ]
        : []),
    ];
  });
}

/** Steel floors between halls that never sleep. */
export const factory = (): SceneFiles =>
  roadScene({
    name: 'factory',
    light: {
      sun: new Vector3(-0.5, 0.76, -0.42).normalize().toArray(),
      sunColor: [0.7, 0.58, 0.44],
      skyColor: [0.6, 0.62, 0.68],
      groundColor: [0.56, 0.52, 0.48],
    },
    items: factoryItems,
    makers: {
      hall,
      pipes,
      tank,
      crates,
      barrel: barrels,
      lamp: () => streetLamp(),
      // The arrow drops whatever roadScene passes in, so each fence has the fixed length of 11.6.
      fence: () => barrier(11.6),
      pipe: fallenPipe,
    },
    // Just the kind and position are read, so the lamp's offset points toward −x even if an item
    // is turned. A lamp item at x = 10 shines from 9.05; kinds other than lamp and hall give no
    // light.
    lampOf: ({ kind, x, z }) => {
      if (kind === 'lamp') return { at: [x - 0.95, 3.7, z], color: 0xffa850, reach: 10, strength: 1.2 };
      return kind === 'hall' ? { at: [x - 5, 3, z], color: 0xff9a48, reach: 9, strength: 0.6 } : undefined;
    },
    ground: 'street',
    strips: [
      ['hazard', 6, 0],
      ['plates', 5.4, 0],
    ],
    tints: [0xffffff, 0xf0f2f6, 0xe6eaf0],
    straight: true,
    fog: { start: 20, range: 62, color: [0.52, 0.52, 0.56] },
    sky: { horizon: 0xa8a098, middle: 0x848894, zenith: 0x5a6270, glow: 0xe0a878, at: [-8, -8, 40] },
  });
