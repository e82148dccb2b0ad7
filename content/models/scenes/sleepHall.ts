/*
 * Builds the hall, its lights, its mist and the camera flights as one packed stage. The `capsules`
 * table drives much of it: each entry yields an open capsule, a lamp, a beam and three flights.
 * `shell` and `rows` return plain solids, which `sleepHall` collects in a Scenery before it adds
 * lamps, settles it and packs the stage. The hall runs along z, with the open capsules at z = 0
 * and the rows of sleepers reaching away from them on both sides.
 */
import { Vector3 } from 'three';
import type { NodeSource } from '#src/engine/d3/format/index';
import { cloud, fading, shineOf, smokeOf } from '../effects/parts';
import { chance } from '../kit/chance';
import { flightClip, type View } from '../kit/flight';
import { beam, shining } from '../kit/light';
import { glowing, type Paint, paint } from '../kit/Paints';
import { Scenery, textured } from '../kit/Scenery';
import { box, type Face, lathe, type Point, type Solid } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import { tile } from './walls';

// The hall where the sleepers lie, eleven years after the disaster: at its end four open capsules on two floors.

const steel = paint(0x8a97a8);
const dark = paint(0x2b3441);
const black = paint(0x151b25);
const cyan = glowing(0x6fe8ff);
const dimCyan = glowing(0x2b7f9c);
const amber = glowing(0xffb03a);
const red = glowing(0xff4a38);

/**
 * Height of the second floor. The upper capsules, the sleepers, the walkways and the ledge in the
 * end wall all use it, so they move together.
 */
const upper = 2.95;
/** The four selectable heroes: position and capsule light colour. */
export const capsules: readonly (readonly [name: string, at: Point, color: number])[] = [
  ['nvqiangshou', [-1.02, upper, 0], 0xffa64a],
  ['cike', [1.02, upper, 0], 0xb070ff],
  ['kongzhizhe', [-1.02, 0.06, 0], 0x4fe0e8],
  ['bianyiquanshi', [1.02, 0.06, 0], 0xff5a48],
];

/** The view of all four capsules while the player chooses. */
const choice: View = [
  [0, 2.7, 10.3],
  [0, 2.7, 0],
];
/**
 * A view is the camera's position and then the point it looks at. The last view is `choice`, so
 * this flight ends exactly where the flights to each hero begin.
 */
const entrance: readonly View[] = [
  [
    [-2.6, 0.5, 30],
    [-3.6, 2.2, 22],
  ],
  [
    [-1.2, 1.1, 24],
    [0.5, 1.9, 10],
  ],
  [
    [0.9, 1.7, 17],
    [0, 2.3, 0],
  ],
  choice,
];
/**
 * Scaling x by 0.72 keeps the camera nearer the hall's middle than its target, so it looks
 * slightly outwards. For the first hero it stands at about (−0.73, 4.29, 4.1) and looks at (−1.02,
 * 3.71, 0).
 */
const nearTo = ([x, y]: Point): View => [
  [x * 0.72, y + 1.34, 4.1],
  [x, y + 0.76, 0],
];
/** Close to the face of the hero who has woken. */
const face = ([x, y]: Point): View => [
  [x * 0.8, y + 1.62, 2],
  [x, y + 1.42, 0],
];

/**
 * The flights join without a jump because each starts from a view that another ends on: choice to
 * near, then back to choice or on to the face. The hero's name is part of the clip name, so
 * renaming an entry in `capsules` renames three clips.
 */
const flights = [
  flightClip('createbegincam', 9, entrance, 'holder'),
  // The short camera move for players who skip the intro.
  flightClip('createskipcam', 0.7, [[[0, 2.9, 11.4], choice[1]], choice], 'holder'),
  ...capsules.flatMap(([name, at]) => [
    flightClip(`createshowcam_${name}`, 1.5, [choice, nearTo(at)], 'holder'),
    flightClip(`createshowbackcam_${name}`, 1.2, [nearTo(at), choice], 'holder'),
    flightClip(`createkickdoorcam_${name}`, 1.3, [nearTo(at), face(at)], 'holder'),
  ]),
];

/** An open capsule that faces along z. */
function capsule(light: Paint): Solid[] {
  // `x` is −1 or 1 and mirrors the whole post. The light strip and the dark plate are at z = 0.29,
  // just beyond the post's front at 0.275, so they are not swallowed by it.
  const post = (x: number): Solid[] => [
    box(0.3, 2.62, 0.95, steel, 0.07).move(x * 0.86, 1.25, -0.2),
    box(0.05, 2.2, 0.04, light).move(x * 0.76, 1.2, 0.29),
    box(0.16, 0.5, 0.05, dark, 0.02).move(x * 0.9, 0.5, 0.29),
  ];
  // The light ring at the end lies at 0.006 to 0.007, slightly above the black disc that it
  // crosses. At the same height the two surfaces would flicker.
  return [
    ...post(-1),
    ...post(1),
    box(1.56, 0.3, 1.05, steel, 0.08).move(0, 2.5, -0.18),
    box(0.9, 0.05, 0.05, light).move(0, 2.44, 0.36),
    textured(box(1.46, 2.4, 0.12, paint(0x56637a)), 'plates').move(0, 1.2, -0.66),
    ...[0.5, 1.05, 1.6, 2.15].map((y) => box(1.1, 0.035, 0.03, light).move(0, y, -0.58)),
    lathe(
      [
        [0.66, -0.1],
        [0.66, -0.02],
        [0.6, 0],
        [0.02, 0.005],
      ],
      [dark, steel, black],
      28,
      { crease: 30 },
    ).move(0, 0, -0.05),
    lathe(
      [
        [0.6, 0.006],
        [0.54, 0.007],
      ],
      light,
      28,
      { caps: 'none' },
    ).move(0, 0, -0.05),
  ];
}

/** A closed capsule with a silhouette behind the glass. `state` is 0 for asleep, 1 for waking and 2 for lost. */
function sleeper(state: 0 | 1 | 2): Solid[] {
  const lamp = [cyan, amber, red][state]!;
  // The table has entries for states 0 and 1 only, so state 2 must be dealt with first. Its glass
  // is plain paint and does not glow.
  const glass = state === 2 ? paint(0x252b35) : glowing([0x1f6f8c, 0x7a5a24][state]!);
  // The silhouette starts at z = 0.48, right on the front of the glass, and is left out for a lost
  // sleeper.
  return [
    box(1.2, 2.5, 0.9, steel, 0.12).move(0, 1.25, 0),
    box(0.86, 1.9, 0.06, glass, 0.02).move(0, 1.34, 0.45),
    ...(state === 2
      ? []
      : [box(0.4, 1.1, 0.02, black, 0).move(0, 1.1, 0.49), box(0.2, 0.26, 0.02, black, 0).move(0, 1.84, 0.49)]),
    box(0.9, 0.06, 0.08, lamp).move(0, 2.36, 0.46),
    box(0.5, 0.14, 0.08, dark, 0.02).move(0, 0.24, 0.47),
    box(0.08, 0.05, 0.03, lamp).move(0.12, 0.25, 0.52),
  ];
}

/**
 * Half the hall's width, its length along z, and the depth that places the black wall behind the
 * open capsules.
 */
const [half, far, back] = [4.6, 34, -2.4];

function rows(): Solid[] {
  const random = chance(11);
  const solids: Solid[] = [];
  for (const side of [-1, 1]) {
    for (let place = 0; place < 15; place++) {
      for (const floor of [0, upper]) {
        // The second number is drawn only if the first does not give 2. That makes 18% lost, about
        // 16% waking (0.82 × 0.2) and about 66% asleep.
        const state = random() < 0.18 ? 2 : random() < 0.2 ? 1 : 0;
        const z = 3.4 + place * 1.9;
        // The sleeper is built facing +z. The turn comes before the move, so each one turns in
        // place and faces the middle of the hall from its own wall.
        solids.push(...sleeper(state).map((part) => part.turn(0, -side * 90, 0).move(side * (half - 0.3), floor, z)));
      }
    }
    // Boxes are centred, so `far / 2 + 1.5` makes these run from z = 1.5 to 35.5. The two pipes
    // are lathes that grow from y = 0, so once laid down by the 90 degree turn they only need
    // their starting point, z = 1.
    solids.push(
      box(0.24, 0.14, far, steel, 0.03).move(side * (half - 0.85), upper - 0.12, far / 2 + 1.5),
      box(0.05, 0.05, far, dimCyan).move(side * (half - 0.99), upper - 0.12, far / 2 + 1.5),
      box(1.2, 0.1, far, dark).move(side * (half - 0.3), upper - 0.1, far / 2 + 1.5),
      box(0.06, 0.05, far, steel).move(side * (half - 0.92), upper + 0.9, far / 2 + 1.5),
      ...[0.3, 0.7].map((y) =>
        lathe(
          [
            [0.16, 0],
            [0.16, far],
          ],
          steel,
          8,
        )
          .turn(90, 0, 0)
          .move(side * (half - 0.2), 5.9 + y * 0.9, 1),
      ),
    );
  }
  return solids;
}

function shell(): Solid[] {
  const solids: Solid[] = [];
  for (const side of [-1, 1]) {
    solids.push(textured(box(0.3, 7.4, far + 6, paint(0x4c586a)), 'steel').move(side * (half + 0.4), 3.7, far / 2 - 2));
  }
  for (let z = 0; z < far; z += 3.8) {
    solids.push(
      box(2 * half + 1, 0.4, 0.5, dark, 0.06).move(0, 7.05, z + 2),
      box(1.8, 0.06, 0.2, z % 7.6 ? cyan : glowing(0xdff4ff)).move(0, 6.82, z + 2),
    );
  }
  // The end wall, around the open capsules.
  for (const x of [-3.5, 3.5]) {
    solids.push(
      textured(box(2.7, 7.4, 0.5, paint(0x66748a)), 'plates').move(x, 3.7, -0.9),
      box(0.1, 6.6, 0.1, amber).move(x * 0.66, 3.4, -0.5),
    );
  }
  solids.push(
    box(2 * half + 1, 1.4, 0.6, dark, 0.08).move(0, 6.5, -0.9),
    box(4.6, 0.34, 1.5, steel, 0.06).move(0, upper - 0.2, -0.1),
    box(4.4, 0.06, 0.06, amber).move(0, upper - 0.2, 0.68),
    box(2 * half, 7.4, 0.3, black).move(0, 3.7, back + 0.5),
  );
  // Only x and y are used, so a capsule stays at z = 0 in its wall whatever depth its entry gives.
  for (const [, [x, y], color] of capsules) solids.push(...capsule(glowing(color)).map((part) => part.move(x, y, 0)));
  return solids;
}

/**
 * Six columns by 21 rows, from x = −6 to 6 and z = −4 to 38. The test takes the tile's centre, so
 * only the two columns beside the middle get 'street'. Each tile starts at its +x corner and runs
 * towards −x, then +z; that order makes it face up, and swapping it would turn it face down.
 */
function floor(): Face[] {
  const faces: Face[] = [];
  for (let x = -6; x < 6; x += 2) {
    for (let z = -4; z < 38; z += 2) {
      const module = Math.abs(x + 1) < 2 ? 'street' : 'plates';
      faces.push(
        tile(new Vector3(x + 2, 0.01, z), new Vector3(-2, 0, 0), new Vector3(0, 0, 2), module, paint(0x9aa8bc)),
      );
    }
  }
  return faces;
}

const light = ([name, [x, y, z], color]: (typeof capsules)[number]): NodeSource => ({
  name: `light_${name}`,
  pos: [x, y, z],
  geometry: beam(
    [
      [0.62, 0, 0.34],
      [0.64, 0.7, 0.14],
      [0.66, 2.3, 0],
    ],
    color,
    24,
  ),
  material: shining(),
});

/** Cold air creeps over the floor. */
const fogs = [3, 11, 20].map((z) =>
  cloud(
    `cold${z}`,
    smokeOf('smoke', 0xbfe6ff, 0.2),
    {
      rate: 3,
      max: 14,
      shape: 'box',
      extent: [3, 0.1, 4],
      speed: [0.1, 0.25],
      life: [3, 5],
      size: [1.6, 2.8],
      spin: [-8, 8],
      colors: fading(0xcdeeff, 0x9fd0ea),
    },
    { pos: [0, 0.25, z] },
  ),
);

/**
 * Solids and lamps go in first, then `settle`, then `packStage`; keep this order when adding to
 * the hall. The `ground` corners repeat the limits of the loops in `floor`, and `area` covers that
 * rectangle with some room to spare, so all three change together.
 */
export function sleepHall(): SceneFiles {
  const scenery = new Scenery({
    sun: [0.1, 0.95, 0.3],
    sunColor: [0.05, 0.06, 0.08],
    skyColor: [0.5, 0.58, 0.72],
    groundColor: [0.3, 0.36, 0.46],
  });
  scenery.add(...shell(), ...rows());
  for (const [, [x, y], color] of capsules) {
    scenery.lamps.push({ at: [x, y + 1.5, 0.6], color, reach: 3.6, strength: 0.9 });
  }
  // Lamps at z = 4, 9, 14, 19, 24 and 29. Even places put the low lamp at x = 3 in orange, odd
  // ones at x = −3 in blue. The step of 5 is what makes side and colour alternate together.
  for (let z = 4; z < far; z += 5) {
    scenery.lamps.push({ at: [0, 5.6, z], color: 0xaad8ff, reach: 8, strength: 0.7 });
    scenery.lamps.push({
      at: [z % 2 ? -3 : 3, 1, z],
      color: z % 10 === 4 ? 0xff7a50 : 0x50c8f0,
      reach: 4,
      strength: 0.6,
    });
  }
  scenery.settle();
  return packStage({
    name: 'createrole',
    scenery,
    floor: floor(),
    area: { x: -8, z: -6, size: 46 },
    detail: 7,
    ground: [
      [-6, -4],
      [6, 38],
    ],
    camera: { pos: [0, 2, 9], rot: [0, 0, 0], fieldOfView: 40 },
    fog: { start: 12, range: 34, color: [0.05, 0.09, 0.14] },
    sky: { horizon: 0x0c141e, middle: 0x0c141e, zenith: 0x0c141e, glow: 0x0c141e, at: [0, -8, 0] },
    more: [
      ...capsules.map(light),
      ...fogs,
      cloud(
        'motes',
        shineOf('dot'),
        {
          rate: 10,
          max: 40,
          shape: 'box',
          extent: [3.5, 2.4, 5],
          speed: [0.02, 0.08],
          life: [3, 5],
          size: [0.02, 0.05],
          colors: fading(0xcdf2ff, 0x8fdcff),
        },
        { pos: [0, 3, 5] },
      ),
    ],
    flights,
  });
}
