import { Vector3 } from 'three';
import type { NodeSource } from '../../../src/engine/d3/format';
import { lairMiddle, lairRadius } from '../../maps/lair';
import { rock } from '../figures/gear';
import { chance } from '../kit/chance';
import { beam, shining } from '../kit/light';
import { glowing, paint } from '../kit/Paints';
import { type Daylight, Scenery, textured } from '../kit/Scenery';
import { box, type Face, lathe, type Solid, tube } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import { place } from './place';
import { tile } from './walls';
import { mushrooms, wreck } from './wilds';

const { x: midX, z: midZ } = lairMiddle;

/** Moonlight falls in from above; what leaks out of the reactor lights the rest. */
const night: Daylight = {
  sun: new Vector3(-0.45, 0.82, -0.36).normalize().toArray(),
  sunColor: [0.5, 0.52, 0.62],
  skyColor: [0.42, 0.44, 0.6],
  groundColor: [0.42, 0.32, 0.42],
};

const stones = [paint(0x6d6478), paint(0x585266), paint(0x7f7488)];
const bone = paint(0xe4d8c0);
const steel = paint(0x7b8694);
const dark = paint(0x3a4250);
const lava = glowing(0xe8642a);
const toxic = glowing(0x6fb84a);

const at = (angle: number, radius: number, y = 0): Vector3 =>
  new Vector3(midX + Math.sin(angle) * radius, y, midZ + Math.cos(angle) * radius);

/** Old plates that the heat has coloured, in rings, and bare ground beyond. */
function floor(): Face[] {
  const random = chance(9);
  const faces: Face[] = [];
  const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), 'plates');
  const shades = [0xb8aec4, 0xa69cb4, 0xc8b8b4, 0x9a92ac];
  const rings = [0.02, 2.6, 5.2, 7.8, 10.4, 12.6, lairRadius + 0.6];
  rings.slice(1).forEach((to, ring) => {
    const sectors = Math.max(8, Math.round((to * Math.PI * 2) / 2.6));
    for (let sector = 0; sector < sectors; sector++) {
      const [one, two] = [(sector / sectors) * Math.PI * 2, ((sector + 1) / sectors) * Math.PI * 2];
      const from = rings[ring]!;
      faces.push({
        corners: [at(one, from, 0.02), at(one, to, 0.02), at(two, to, 0.02), at(two, from, 0.02)],
        paint: paint(shades[Math.floor(random() * shades.length)]!),
        lift: 0,
        uv: uv!,
      });
    }
  });
  const plain = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), 'plain').uv!;
  const under = Array.from({ length: 40 }, (_, sector) => at((sector / 40) * Math.PI * 2, lairRadius + 0.4, 0.012));
  faces.push({ corners: under, paint: paint(0x5c5468), lift: 0, uv: under.map(() => plain[0]!) });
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
  const glow = lathe(
    [
      [3.56, 1.5],
      [3.42, 2.1],
    ],
    lava,
    18,
    { caps: 'none' },
  );
  const core = lathe(
    [
      [2.2, 4.1],
      [0.02, 4.3],
    ],
    lava,
    18,
    { caps: 'none' },
  );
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
    const high = isFar ? 3 + random() * 4 : 0.8 + random() * 0.6;
    const { x, z } = at(angle, lairRadius + 2.2 + random() * 1.4 + (isFar ? 1 : 0));
    solids.push(
      rock([2 + random(), high, 1.7 + random()], stones[index % 3]!, index + 3)
        .turn(0, (angle * 180) / Math.PI, 0)
        .move(x, high * 0.35, z),
    );
    if (!isFar) continue;
    const back = at(angle, lairRadius + 7 + random() * 3);
    solids.push(
      rock([3.4, high * 1.5 + 2, 2.6], stones[(index + 1) % 3]!, index + 60).move(back.x, high * 0.8, back.z),
    );
  }
  solids.push(...place(reactor(), midX, midZ + lairRadius + 3.4, 0, 1.15));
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
  for (const [angle, radius] of [
    [0.5, 11.2],
    [-0.55, 11.8],
    [0.16, 12.2],
    [-2.7, 12.4],
    [2.2, 12.3],
  ] as const) {
    const { x, z } = at(angle, radius);
    solids.push(
      lathe(
        [
          [1.1 + random() * 0.7, 0.04],
          [0.02, 0.05],
        ],
        angle > 0 ? toxic : lava,
        11,
      )
        .scale(1, 1, 0.7)
        .move(x, 0, z),
    );
  }
  return solids;
}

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
