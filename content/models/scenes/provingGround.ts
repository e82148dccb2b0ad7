/*
 * Builds a walled training yard as a stage: a floor of flat faces, a gated wall with sheds behind
 * it, and two mirrored sides of props. Builders such as pylon and target return solids around
 * their own origin, which place then moves into the world, while patch, ring and the cable add the
 * fight frame's centre themselves. Solids and lamps are gathered in one Scenery, which is settled
 * before packStage gets it; the floor is passed separately.
 */
import { Vector3 } from 'three';
import { fightFrame } from '#content/maps/frame';
import { chance } from '../kit/chance';
import { glowing, paint } from '../kit/Paints';
import { type Daylight, Scenery, textured } from '../kit/Scenery';
import { ball, box, type Face, lathe, type Solid, tube } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import type { Module } from '../textures/trim';
import { dark, steel } from './paints';
import { place } from './place';
import { dummy, weaponRack } from './practice';
import { crates, flag } from './street';
import { board, tile } from './walls';

const { x: midX, z: midZ } = fightFrame;
/** Distance from the centre of the yard to the wall with the gate. */
const WALL = 17;
const SLAB = 3;
/**
 * Edge of the square around the middle, which therefore runs from −34 to 34. The base patch, the
 * packed area and the ground corners all derive from it and so stay aligned.
 */
const AREA = 68;

const morning: Daylight = {
  sun: new Vector3(0.5, 0.74, -0.45).normalize().toArray(),
  sunColor: [0.78, 0.7, 0.56],
  skyColor: [0.48, 0.54, 0.66],
  groundColor: [0.46, 0.42, 0.36],
};

const white = paint(0xffffff);
const olive = paint(0x5f6f48);
const red = paint(0xc8483a);
const chalk = paint(0xf0ead8);
const charged = glowing(0x62dcff);

/** A rectangle of the floor, by its near corner and relative to the middle. */
const patch = (
  x: number,
  z: number,
  [width, depth]: readonly [number, number],
  y: number,
  look: Module,
  tint = white,
) => tile(new Vector3(midX + x, y, midZ + z), new Vector3(0, 0, depth), new Vector3(width, 0, 0), look, tint);

/** A painted ring around the place where the boss stands. */
function ring(from: number, to: number, color: number): Face[] {
  const sectors = 40;
  // All corners share this one texture coordinate, so the texture does not vary over the ring and
  // only the paint colours it.
  const [uv] = patch(0, 0, [1, 1], 0, 'plain').uv!;
  const at = (sector: number, radius: number): Vector3 => {
    // Angle 0 points along +z and grows towards +x: sector 10 of 40 is 90°, which lands at midX +
    // radius. Sector 40 comes round to sector 0 and closes the ring.
    const angle = (sector / sectors) * Math.PI * 2;
    return new Vector3(midX + Math.sin(angle) * radius, 0.035, midZ + 4 + Math.cos(angle) * radius);
  };
  return Array.from({ length: sectors }, (_, sector) => {
    // Going outwards first and then on to the next sector winds the corners so that the face
    // points up, as in patch.
    const corners = [at(sector, from), at(sector, to), at(sector + 1, to), at(sector + 1, from)];
    return { corners, paint: paint(color), lift: 0, uv: corners.map(() => uv!) };
  });
}

/** Concrete slabs with a target painted on them, and a steel lane from the gate. */
function floor(): Face[] {
  const random = chance(18);
  const shades = [0xffffff, 0xf2ece0, 0xe4e2dc, 0xece4d2].map((color) => paint(color));
  const faces = [patch(-AREA / 2, -AREA / 2, [AREA, AREA], -0.05, 'plain', paint(0xb09a70))];
  for (let x = -15; x < 15; x += SLAB) {
    for (let z = -15; z < WALL; z += SLAB) {
      // Slabs are placed by their low corner, so this picks x = −3 and 0 with z = 9, 12 and 15:
      // six steel plates from −3 to 3. These borders are multiples of SLAB from the loop's start;
      // another size could miss them.
      const isLane = z >= 9 && x >= -SLAB && x < SLAB;
      const shade = shades[Math.floor(random() * shades.length)]!;
      faces.push(patch(x, z, [SLAB, SLAB], 0.01, isLane ? 'plates' : 'stone', shade));
    }
  }
  for (let z = 9; z < WALL; z += 0.5) faces.push(...[-3.5, 3].map((x) => patch(x, z, [0.5, 0.5], 0.02, 'hazard')));
  for (let x = -9; x < 9; x += 0.5) faces.push(patch(x, -4.5, [0.5, 0.5], 0.02, 'hazard'));
  // The innermost ring starts at 0.02, because a radius of 0 would fold two corners of each face
  // into one point. All rings lie at one height, so their radii must not overlap.
  return [...faces, ...ring(0.02, 1.2, 0xc8483a), ...ring(2.4, 3, 0xc8483a), ...ring(4.4, 4.7, 0xf4efe0)];
}

/** The wall of the pens, with the gate through which a boss is let in. */
function pens(): Solid[] {
  const sections = [-4, -3, -2, -1, 1, 2, 3, 4].flatMap((index) => {
    // Index 1 gives x = 5.6, a section from 3.6 to 7.6, and index 2 continues from there. Leaving
    // out index 0 opens the gate from −3.6 to 3.6. Each section's post covers its end nearest the
    // gate.
    const x = index * 4 + Math.sign(index) * 1.6;
    return [
      textured(box(4, 4.6, 1.2, white), 'concrete').move(x, 2.3, 0),
      box(4, 0.7, 1.3, olive).move(x, 3.4, 0),
      box(0.6, 5.2, 1.8, dark, 0.08).move(x - Math.sign(index) * 2, 2.6, 0),
    ];
  });
  const bars = Array.from({ length: 11 }, (_, bar) => box(0.16, 4.6, 0.16, steel).move((bar - 5) * 0.62, 2.3, -0.3));
  const lintel = [-3, -2, -1, 0, 1, 2, 3].map((x) => textured(box(1, 0.8, 1.9, white), 'hazard').move(x, 4.9, 0));
  const alarms = [-3.6, 3.6].map((x) => ball(0.3, glowing(0xff5a3c), 8).move(x, 5.45, -0.4));
  const inside = box(7, 4.6, 0.2, paint(0x1c2028)).move(0, 2.3, 0.5);
  const sheds = [-13, 0, 13].flatMap((x) => [
    textured(box(11, 5, 9, white), 'shutter').move(x, 2.5, 7),
    box(11.6, 0.4, 9.6, olive, 0.1).move(x, 5.2, 7),
  ]);
  return [...sections, ...bars, ...lintel, ...alarms, inside, ...sheds];
}

/** One of the coils that keep a boss in the yard. */
const pylon = (): Solid[] => [
  box(1.1, 0.5, 1.1, dark, 0.1).move(0, 0.25, 0),
  box(0.4, 2.8, 0.4, steel, 0.06).move(0, 1.8, 0),
  ...[1.7, 2.2, 2.7].map((y) =>
    lathe(
      [
        [0.2, y - 0.1],
        [0.46, y],
        [0.2, y + 0.1],
      ],
      charged,
      10,
    ),
  ),
  ball(0.3, steel, 8).move(0, 3.35, 0),
];

/** A shooting target on two legs; it faces the camera. */
const target = (): Solid[] => [
  ...[-0.45, 0.45].map((x) => box(0.1, 1.5, 0.1, dark).move(x, 0.75, 0.1)),
  ...[0.8, 0.6, 0.4, 0.18].map((radius, index) =>
    lathe(
      [
        [radius, 0],
        [radius, 0.06 + index * 0.02],
      ],
      index % 2 ? red : chalk,
      16,
    )
      .turn(-90, 0, 0)
      .move(0, 1.7, 0),
  ),
];

/**
 * Each row is centred, so one bag fewer shifts it by half a step: four bags lie at ±0.4 and ±1.2,
 * three at 0 and ±0.8. The steps are slightly smaller than the bags, so neighbours and rows
 * overlap instead of leaving gaps.
 */
const sandbags = (): Solid[] =>
  [4, 3, 2].flatMap((count, row) =>
    Array.from({ length: count }, (_, bag) =>
      box(0.82, 0.32, 0.5, paint((bag + row) % 2 ? 0xb8a070 : 0xa68f60), 0.12).move(
        (bag - (count - 1) / 2) * 0.8,
        0.16 + row * 0.29,
        0,
      ),
    ),
  );

/** Returns the props on one side of the yard (−1 or 1). */
function equipment(side: number): Solid[] {
  // Mirrors the position and yaw by the side, but not the shape of the prop itself.
  const put = (solids: Solid[], x: number, z: number, yaw = 0, size = 1) =>
    place(solids, midX + side * x, midZ + z, side * yaw, size);
  // These points bypass put, so they apply the side and the frame's centre themselves. The cable
  // starts inside the base of the pylon at z = 12.4 and ends inside the wall.
  const cable = tube(
    [
      [4.6, 0.08, 12.6],
      [4.3, 0.08, 14],
      [4.9, 0.08, 15.2],
      [4.5, 0.08, WALL],
    ].map(([x, y, z]) => [midX + side * x!, y!, midZ + z!] as const),
    [0.1],
    dark,
    { sides: 6, up: [0, 1, 0] },
  );
  return [
    cable,
    ...put(pylon(), 4.6, 12.4),
    ...put(pylon(), 9.5, 7),
    ...put(target(), 6.6, 14.2, 12),
    ...put(dummy(), 5.9, 10.4, 20, 1.2),
    ...put(dummy(), 7.2, 11.4, -10, 1.2),
    ...put(side > 0 ? weaponRack() : crates(3), 8.6, 14.6, 15, 1.2),
    ...put(flag(0x3f7a4a), 4.4, WALL - 1.4, 180, 1.1),
    ...put(sandbags(), 4.5, -5.8, 8),
    ...put(sandbags(), 9.6, 1, 80),
    ...board(midX + side * 7.6, 2.2, midZ + WALL - 0.7, 180, 3, 1.5, side > 0 ? 'signFist' : 'signHawk'),
  ];
}

/** The army's yard for training against captured bosses. */
export function provingGround(): SceneFiles {
  const scenery = new Scenery(morning);
  scenery.add(...place(pens(), midX, midZ + WALL), ...equipment(-1), ...equipment(1));
  for (const side of [-1, 1]) {
    scenery.lamps.push({ at: [midX + side * 4.6, 2.2, midZ + 11.6], color: 0x62dcff, reach: 4, strength: 0.4 });
  }
  scenery.settle();
  const [left, near] = [midX - AREA / 2, midZ - AREA / 2];
  return packStage({
    name: 'provingGround',
    scenery,
    floor: floor(),
    area: { x: left, z: near, size: AREA },
    ground: [
      [left, near],
      [left + AREA, near + AREA],
    ],
    camera: { pos: [midX, 14, midZ - 15], rot: [-40, 180, 0], fieldOfView: 40 },
    fog: { start: 40, range: 110, color: [0.74, 0.74, 0.7] },
    sky: { horizon: 0xe0d8c0, middle: 0x9cc0dc, zenith: 0x5a8cc8, glow: 0xffe0a8, at: [midX, -8, midZ] },
    more: [],
  });
}
