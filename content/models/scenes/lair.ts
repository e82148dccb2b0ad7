/*
 * Builds a round arena with a glowing reactor on its far side and packs it as a stage. Places on
 * the circle are given as an angle and a radius, which a helper turns into world coordinates
 * around the lair's middle. The floor is made as plain faces and the rest as solids in a Scenery;
 * each part has its own random generator, so a change to one leaves the other as it was. Lamps are
 * added after the solids, and the scenery is settled before packing.
 */
import { Vector3 } from 'three';
import { lairMiddle, lairRadius } from '#content/maps/lair';
import type { NodeSource } from '#src/engine/d3/format/index';
import { rock } from '../figures/gear';
import { chance } from '../kit/chance';
import { beam, shining } from '../kit/light';
import { glowing, type Paint, paint } from '../kit/Paints';
import { type Daylight, Scenery, textured } from '../kit/Scenery';
import { box, type Face, lathe, type Solid, tube } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import type { Module } from '../textures/trim';
import { place } from './place';
import { tile } from './walls';
import { mushrooms, wreck } from './wilds';

const { x: midX, z: midZ } = lairMiddle;

/** Moonlight falls in from above; what leaks out of the reactor lights the rest. */
const night: Daylight = {
  sun: new Vector3(-0.45, 0.82, -0.36).normalize().toArray(),
  sunColor: [0.62, 0.62, 0.72],
  skyColor: [0.42, 0.44, 0.6],
  groundColor: [0.42, 0.32, 0.42],
};

const stones = [paint(0x6d6478), paint(0x585266), paint(0x7f7488)];
const bone = paint(0xe4d8c0);
const steel = paint(0x7b8694);
const dark = paint(0x3a4250);
const lava = glowing(0xe8642a);
const toxic = glowing(0x6fb84a);

/**
 * Angles are in radians: 0 points to +z, where the reactor stands, and a quarter turn points to
 * +x. The camera is on the -z side, near an angle of pi.
 */
const at = (angle: number, radius: number, y = 0): Vector3 =>
  new Vector3(midX + Math.sin(angle) * radius, y, midZ + Math.cos(angle) * radius);

/**
 * Must stay divisible by 4, the widest step that floor takes; otherwise the last plate of an inner
 * ring would run past the full circle.
 */
const SECTORS = 28;
/** Old plates that the heat has coloured, in rings with a warning around the boss's own ground. */
const rings: readonly (readonly [from: number, to: number, module: Module])[] = [
  [0.02, 3, 'street'],
  [3, 6, 'plates'],
  [6, 6.6, 'hazard'],
  [6.6, 9.5, 'plates'],
  [9.5, 12.5, 'street'],
  [12.5, lairRadius + 0.6, 'plates'],
];

function floor(): Face[] {
  const random = chance(9);
  const faces: Face[] = [];
  const shades = [0xd8ccd8, 0xc4b8d0, 0xe0ccc0, 0xb8acc8];
  rings.forEach(([edge, to, module], ring) => {
    // Each ring lies a little over the next one, which has more corners.
    const from = edge * 0.9;
    // The six rings go down from 0.025 to 0.015, so no two share a plane where they overlap, and
    // the last still clears the sheet at 0.012.
    const y = 0.025 - ring * 0.002;
    // This unit tile is built only for its texture coordinates; its corners are not used.
    const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), module);
    // Wide sectors in the middle, so that the plates keep their shape.
    const width = to < 4 ? 4 : to < 8 ? 2 : 1;
    // The ring that ends at 3 gets 7 plates, those that end at 6 and 6.6 get 14, and the outer
    // ones 28.
    for (let sector = 0; sector < SECTORS; sector += width) {
      const [one, two] = [sector, sector + width].map((side) => (side / SECTORS) * Math.PI * 2) as [number, number];
      // The corners go outwards along one edge, on to the next angle and back in. That order makes
      // the plate face up.
      faces.push({
        corners: [at(one, from, y), at(one, to, y), at(two, to, y), at(two, from, y)],
        paint: paint(shades[Math.floor(random() * shades.length)]!),
        lift: 0,
        uv: uv!,
      });
    }
  });
  const plain = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), 'plain').uv!;
  // A single polygon beneath the rings. It closes the hole of radius 0.018 in the middle and shows
  // through wherever plates leave a crack.
  const under = Array.from({ length: SECTORS }, (_, sector) =>
    at((sector / SECTORS) * Math.PI * 2, lairRadius + 0.4, 0.012),
  );
  // Every corner gets the same texture coordinate, so the sheet has one even tone however large it
  // is.
  faces.push({ corners: under, paint: paint(0x8c8098), lift: 0, uv: under.map(() => plain[0]!) });
  // The ground beyond the arena. lair repeats this square of 68 as its area and ground, so the
  // numbers belong together.
  const [left, near, size] = [midX - 34, midZ - 34, 68];
  faces.push({
    corners: [
      new Vector3(left, -0.3, near),
      new Vector3(left, -0.3, near + size),
      new Vector3(left + size, -0.3, near + size),
      new Vector3(left + size, -0.3, near),
    ],
    paint: paint(0x463e52),
    lift: 0,
    uv: plain.map(() => plain[0]!),
  });
  return faces;
}

/** A claw of the giant that has died here long ago. */
function rib(seed: number): Solid[] {
  const high = 5 + (seed % 3);
  // The curve lies in the plane x = 0. With up along x it can never run parallel to the path,
  // which would leave the tube's cross-section without a direction.
  return [
    tube(
      [
        [0, -0.2, 0],
        [0, high * 0.45, 0.9],
        [0, high * 0.85, 0.2],
        [0, high, -1.6],
      ],
      [0.42, 0.36, 0.24, 0.04],
      bone,
      { sides: 8, up: [1, 0, 0], crease: 40 },
    ),
  ];
}

/** What the boss has come out of: a burst reactor that still glows. */
function reactor(): Solid[] {
  // Five profile points make four bands, hence four paints. The top stays open at a radius of 2.2.
  const shell = lathe(
    [
      [3.4, -0.3],
      [3.5, 1.2],
      [3.1, 3.4],
      [2.5, 4.6],
      [2.2, 4.4],
    ],
    [dark, steel, dark, steel],
    18,
    { caps: 'none', crease: 30 },
  );
  // This band sits about 0.1 outside the shell: at a height of 1.5 the shell's radius is near 3.45
  // and the band's 3.56. Flush with the shell it would flicker.
  const glow = lathe(
    [
      [3.56, 1.5],
      [3.42, 2.1],
    ],
    lava,
    18,
    { caps: 'none' },
  );
  // A nearly flat disc that fills the shell's mouth 0.3 below the rim, so that the glow is seen
  // from above.
  const core = lathe(
    [
      [2.2, 4.1],
      [0.02, 4.3],
    ],
    lava,
    18,
    { caps: 'none' },
  );
  // Two hoses on each side. The second starts 1 lower and is thinner, 0.24 against 0.34, but both
  // end at the same point on the ground.
  const hoses = [-1, 1].flatMap((side) =>
    [0, 1].map((index) =>
      tube(
        [
          [side * 3.2, 2.4 - index, 0],
          [side * 5, 2.2 - index, -0.6 - index],
          [side * 6.4, 0.3, -1.4 - index],
          [side * 8.4, 0.1, -0.6],
        ],
        [0.34 - index * 0.1],
        index ? dark : paint(0xa5633c),
        { sides: 8, up: [0, 1, 0] },
      ),
    ),
  );
  // One strut every 40 degrees. It is turned before it is moved, so it spins about its own axis
  // and not about the reactor.
  const struts = Array.from({ length: 9 }, (_, index) => {
    const angle = (index / 9) * Math.PI * 2;
    return textured(box(0.4, 5, 0.4, paint(0xffffff)), 'rust')
      .turn(0, (angle * 180) / Math.PI, 0)
      .move(Math.sin(angle) * 3.5, 2.2, Math.cos(angle) * 3.5);
  });
  return [shell, glow, core, ...hoses, ...struts];
}

function surroundings(): Solid[] {
  const random = chance(31);
  const solids: Solid[] = [];
  const count = 30;
  for (let index = 0; index < count; index++) {
    const angle = (index / count) * Math.PI * 2;
    // The camera looks over the near side.
    const isFar = Math.cos(angle) > -0.35;
    // Rocks on the far side are 3 to 7 high, those on the camera's side at most 1.4, so they do
    // not hide the arena.
    const high = isFar ? 3 + random() * 4 : 0.8 + random() * 0.6;
    const { x, z } = at(angle, lairRadius + 2.2 + random() * 1.4 + (isFar ? 1 : 0));
    solids.push(
      rock([2 + random(), high, 1.7 + random()], stones[index % 3]!, index + 3)
        .turn(0, (angle * 180) / Math.PI, 0)
        .move(x, high * 0.35, z),
    );
    // The higher second row stands only on the far side, where it closes the view behind the
    // first.
    if (!isFar) continue;
    const back = at(angle, lairRadius + 7 + random() * 3);
    solids.push(
      rock([3.4, high * 1.5 + 2, 2.6], stones[(index + 1) % 3]!, index + 60).move(back.x, high * 0.8, back.z),
    );
  }
  // lair computes the same z again for its lamps and the glow; move all of them together.
  solids.push(...place(reactor(), midX, midZ + lairRadius + 3.4, 0, 1.15));
  // Three ribs on either side. The factor 1.9 spreads the listed angles: 0.42 becomes about 0.8
  // radians.
  [0.42, 0.62, 0.84, -0.42, -0.62, -0.84].forEach((angle, index) => {
    const { x, z } = at(angle * 1.9, lairRadius + 0.7);
    solids.push(...place(rib(index), x, z, (angle * 1.9 * 180) / Math.PI + 180));
  });
  for (const [angle, seed] of [
    [1.9, 0],
    [-1.75, 1],
    [2.5, 3],
    [-2.4, 4],
    [1.2, 6],
    [-1.25, 7],
  ] as const) {
    const { x, z } = at(angle, lairRadius - 0.2);
    solids.push(...place(mushrooms(seed * 3 + 1), x, z, 0, 1.3));
  }
  const car = at(-2.05, lairRadius + 0.2);
  solids.push(...place(wreck(4), car.x, car.z, 70));
  for (const [angle, radius, size] of [
    [0.62, 11.6, 0.9],
    [-0.7, 12, 1.1],
    [1.5, 12.4, 0.8],
    [-2.7, 12.4, 1],
    [2.2, 12.3, 0.8],
  ] as const) {
    const { x, z } = at(angle, radius);
    // Flattening and turning come before the move, so they act around the pool's own middle and do
    // not shift its place.
    const pool = (radius: number, color: Paint, y: number): Solid =>
      lathe(
        [
          [radius, y],
          [0.02, y + 0.005],
        ],
        color,
        13,
      )
        .scale(1, 1, 0.7)
        .turn(0, angle * 90, 0)
        .move(x, 0, z);
    // The darker pool is a quarter wider and lies 0.01 lower, which leaves a rim around the bright
    // one. Both are above the highest floor ring at 0.025.
    solids.push(pool(size * 1.25, dark, 0.03), pool(size, angle > 0 ? toxic : lava, 0.04));
  }
  // Twelve small stones along the far half, from about -1.5 to 1.5 radians. Every third one is
  // bone.
  for (let index = 0; index < 12; index++) {
    const { x, z } = at(-1.5 + index * 0.27 + random() * 0.1, lairRadius - 1.4 - random() * 0.8);
    const size = 0.25 + random() * 0.3;
    solids.push(
      rock([size, size * 0.8, size], index % 3 ? stones[index % 3]! : bone, index + 90).move(x, size * 0.3, z),
    );
  }
  return solids;
}

/**
 * A cone of light that widens from 2.6 to 5 over a height of 9, while its last value falls to 0 so
 * that the upper edge does not show.
 */
const glow = (name: string, pos: readonly [number, number, number], color: number): NodeSource => ({
  name,
  pos: [...pos],
  geometry: beam(
    [
      [2.6, 0, 0.5],
      [3.4, 3, 0.22],
      [5, 9, 0],
    ],
    color,
    18,
  ),
  material: shining(),
});

export function lair(): SceneFiles {
  const scenery = new Scenery(night);
  scenery.add(...surroundings());
  const reactorAt = midZ + lairRadius + 3.4;
  scenery.lamps.push({ at: [midX, 4, reactorAt - 5], color: 0xff8a3c, reach: 14, strength: 1.1 });
  scenery.lamps.push({ at: [midX, 7, midZ + 2], color: 0xffc8a0, reach: 13, strength: 0.5 });
  // Lamps at positive angles are green and the others orange, the same split as for the pools.
  for (const angle of [-2.4, -1.5, -0.8, 0.8, 1.5, 2.4]) {
    const { x, z } = at(angle, lairRadius - 1);
    scenery.lamps.push({ at: [x, 1.6, z], color: angle > 0 ? 0x8aff6a : 0xff9a50, reach: 7, strength: 0.6 });
  }
  scenery.settle();
  return packStage({
    name: 'lair',
    scenery,
    floor: floor(),
    area: { x: midX - 34, z: midZ - 34, size: 68 },
    ground: [
      [midX - 34, midZ - 34],
      [midX + 34, midZ + 34],
    ],
    camera: { pos: [midX, 14, midZ - 15], rot: [-40, 180, 0], fieldOfView: 40 },
    fog: { start: 34, range: 80, color: [0.2, 0.14, 0.26] },
    sky: { horizon: 0x4a3058, middle: 0x2a2044, zenith: 0x120e28, glow: 0xd8743c, at: [midX, -8, midZ] },
    more: [glow('glow', [midX, 4.6, reactorAt], 0xff8a3c)],
  });
}
