/*
 * Builds a night camp around a fire and packs it as one stage. The planned items from the map and
 * a ring of stakes, trees and plants go into one Scenery, and the lamps are pushed onto the same
 * object. The scenery is settled once the last solid and lamp are in, and packStage then receives
 * it with the floor, camera, fog, sky and the two fire clouds.
 */
import { Vector3 } from 'three';
import { aroundFire, campItems, campMiddle, campRadius } from '#content/maps/guildCamp';
import { cloud, fading, shineOf } from '../effects/parts';
import { rock } from '../figures/gear';
import { chance } from '../kit/chance';
import { paint } from '../kit/Paints';
import { type Daylight, Scenery } from '../kit/Scenery';
import type { Point, Solid } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import { banner, bonfire, kitchen, logBench, pine, pylon, stake, tent } from './campGear';
import { place } from './place';
import { crates, lightChain } from './street';
import { tiledFloor } from './tiles';
import { bushes, fern } from './wilds';

const { x: midX, z: midZ } = campMiddle;
/**
 * Half the side of the square floor, so the stage covers 64 by 64 around the middle of the camp.
 */
const REACH = 32;

/** A blue night, so that the fire is what lights the camp. */
const night: Daylight = {
  sun: new Vector3(-0.5, 0.8, -0.2).normalize().toArray(),
  sunColor: [0.22, 0.28, 0.42],
  skyColor: [0.32, 0.38, 0.58],
  groundColor: [0.3, 0.26, 0.3],
};

/**
 * Keyed by an item's kind. guildCamp looks kinds up with a non-null assertion, so a new kind in
 * campItems needs an entry here or the call throws. The banner is wrapped so that it does not
 * receive the seed.
 */
const makers: Readonly<Record<string, (seed: number) => Solid[]>> = {
  bonfire,
  log: logBench,
  kitchen,
  tent,
  pylon,
  crates,
  banner: () => banner(),
};

const at = (degrees: number, radius: number, y: number): Point => {
  const { x, z } = aroundFire(degrees, radius);
  return [x, y, z];
};

function surroundings(): Solid[] {
  // The turns, offsets and sizes below share this one generator, so a put inserted in the middle
  // changes what the later ones draw.
  const random = chance(41);
  const solids: Solid[] = [];
  const put = (parts: Solid[], degrees: number, radius: number, size = 1): void => {
    const { x, z } = aroundFire(degrees, radius);
    solids.push(...place(parts, x, z, random() * 360, size));
  };
  // The palisade leaves a gate on the camera's side.
  for (let degrees = -170; degrees <= 170; degrees += 2.2) put([stake(degrees * 10 + 2000)], degrees, campRadius);
  // 29 pines stand from -126 to 126 degrees. Odd seeds are set 3 farther out, which gives two
  // staggered rows, and the side around the gate stays open.
  for (let degrees = -126, seed = 0; degrees <= 126; degrees += 9, seed++) {
    put(pine(seed), degrees, campRadius + 2.4 + (seed % 2) * 3 + random(), 1 + random() * 0.5);
  }
  // Multiples of 30 degrees get bushes and the steps between them ferns; a second, smaller fern
  // goes nearer to the fire.
  for (let degrees = 0; degrees < 360; degrees += 15) {
    put(degrees % 30 ? fern(degrees) : bushes(degrees), degrees + random() * 8, campRadius - 1.1, 0.8);
    put(fern(degrees + 1), degrees + random() * 12, 7.5 + random() * 3, 0.45);
  }
  // Stepping stones lead from the gate to the fire.
  for (let step = 0; step < 12; step++) {
    put([rock([0.42, 0.05, 0.36], paint(0x9a948c), step + 70)], 180 + (step % 2 ? 3 : -3), 4.4 + step * 0.75);
  }
  // The three chains share their ends at 17 and -17 degrees, so they hang as one line from 78 to
  // -74 degrees.
  solids.push(...lightChain(at(17, 7, 3.6), at(-17, 7, 3.6), 0.6, 1));
  solids.push(...lightChain(at(17, 7, 3.6), at(78, 7.35, 2.8), 0.6, 2));
  solids.push(...lightChain(at(-17, 7, 3.6), at(-74, 7.35, 2.8), 0.6, 3));
  return solids;
}

const rising = { shape: 'cone', looping: true } as const;

/**
 * With a rate of 22 and a life of up to 1.1, about 24 flames live at once; for the sparks it is 10
 * * 2.6 = 26. Both stay under their max of 30. The sparks name their shape after the spread, which
 * replaces the cone.
 */
const flames = [
  cloud(
    'flames',
    shineOf('flame'),
    {
      ...rising,
      extent: 0.45,
      angle: 6,
      rate: 22,
      max: 30,
      life: [0.7, 1.1],
      speed: 0.2,
      gravity: -3.2,
      size: [0.9, 1.5],
      colors: fading(0xffb040, 0xff5a14),
    },
    { pos: [midX, 0.8, midZ] },
  ),
  cloud(
    'sparks',
    shineOf('dot'),
    {
      ...rising,
      shape: 'sphere',
      extent: 0.6,
      rate: 10,
      max: 30,
      life: [1.6, 2.6],
      speed: [0.2, 0.6],
      gravity: -1.1,
      size: [0.1, 0.2],
      colors: fading(0xffe090, 0xff7a20),
    },
    { pos: [midX, 1.5, midZ] },
  ),
];

export function guildCamp(): SceneFiles {
  const scenery = new Scenery(night);
  scenery.add(...surroundings());
  for (const { kind, x, z, yaw, seed = 0 } of campItems) {
    scenery.add(...place(makers[kind]!(seed), x, z, yaw));
    if (kind === 'banner') scenery.lamps.push({ at: [x, 4.2, z], color: 0xffc880, reach: 7, strength: 0.5 });
    if (kind === 'pylon') scenery.lamps.push({ at: [x, 3, z], color: 0x60e0ff, reach: 5, strength: 0.7 });
  }
  scenery.lamps.push({ at: [midX, 2.8, midZ], color: 0xff9a48, reach: 12, strength: 1.7 });
  scenery.settle();
  return packStage({
    name: 'guildCamp',
    scenery,
    floor: tiledFloor(campMiddle, REACH, 4, (x, z) => [Math.hypot(x, z) < campRadius + 2 ? 'mud' : 'moss', 0xffffff]),
    area: { x: midX - REACH, z: midZ - REACH, size: 2 * REACH },
    ground: [
      [midX - REACH, midZ - REACH],
      [midX + REACH, midZ + REACH],
    ],
    camera: { pos: [midX - 12.9, 14.25, midZ - 11.6], rot: [-40, 228, 0], fieldOfView: 40 },
    fog: { start: 28, range: 50, color: [0.06, 0.08, 0.18] },
    sky: { horizon: 0x1c2850, middle: 0x101838, zenith: 0x080c20, glow: 0x38487c, at: [midX, -8, midZ] },
    more: flames,
  });
}
