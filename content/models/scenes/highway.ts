/*
 * Builds a stretch of road whose content recurs after one length, so that the view at z matches
 * the view at z + length. Props are placed by plant, which puts a second copy one length farther
 * on where that still lies before the far end, and floor restarts its random numbers with the same
 * period. Props and lamps gather in one Scenery, which is settled before packing. The camera
 * carries the hero's anchor as a child.
 */
import { Euler, MathUtils, Quaternion, Vector3 } from 'three';
import { explorationRoad } from '#src/config/exploration';
import type { NodeSource } from '#src/engine/d3/format/index';
import { chance } from '../kit/chance';
import { paint } from '../kit/Paints';
import { Scenery, textured } from '../kit/Scenery';
import { box, type Face, type Point, type Solid } from '../kit/Solid';
import { softSpot } from '../kit/softSpot';
import { packStage, type SceneFiles } from '../kit/stage';
import type { Module } from '../textures/trim';
import { amber, cyan, dark, steel } from './paints';
import { place } from './place';
import { tree } from './plants';
import { crates, streetLamp } from './street';
import { board, tile } from './walls';
import { boulder, bushes, fern, mushrooms, ruin, wreck } from './wilds';

const { start, length } = explorationRoad;
/** The scenery extends past the camera's last position as far as the fog allows it to see. */
const [near, far] = [-24, 156];
/**
 * Half the width of the asphalt. The floor picks its tiles by it and the guard rails stand 0.25
 * outside it.
 */
const HALF_ROAD = 3;
const white = paint(0xffffff);
const autumn = [paint(0xd9822e), paint(0xc4552c), paint(0xe6b040)];

const eye: Point = [0, 2.7, start];
/**
 * Pitch, yaw and roll in degrees. heroPlace undoes this same turn, so the anchor follows a change
 * made here.
 */
const gaze: Point = [-16, 180, 0];
/** Offset from the camera to the hero's feet. */
const toHero: Point = [0, -2.66, 10];

/** A sign bridge over the road. */
const gantry = (sign: Module): Solid[] => [
  ...[1, -1].flatMap((side) => [
    textured(box(0.36, 5, 0.36, white), 'rust').move(side * 4.2, 2.5, 0),
    textured(box(0.7, 0.9, 0.7, white), 'hazard').move(side * 4.2, 0.45, 0),
    box(0.1, 2.6, 0.06, cyan).move(side * 4.2, 2.7, -0.2),
  ]),
  ...[4.2, 4.9].map((y) => box(8.8, 0.14, 0.2, dark).move(0, y, 0)),
  ...board(0, 4.5, -0.2, 180, 2.8, 1.4, sign, steel, 0.08),
];

/** A length of guard rail with a reflector. */
const rail = (): Solid[] => [
  box(0.08, 0.26, 4, steel).move(0, 0.62, 0),
  ...[-1.8, 0, 1.8].map((z) => box(0.12, 0.66, 0.12, dark).move(0, 0.33, z)),
  box(0.14, 0.1, 0.1, amber).move(0, 0.8, -1.8),
];

function plant(scenery: Scenery): void {
  // One generator feeds the whole planting, so an extra draw shifts the places of the props that
  // come after it.
  const random = chance(41);
  const between = (from: number, to: number): number => from + random() * (to - from);
  /** Returns a prop's position in each repeat of the road. */
  const repeats = (z: number): number[] => [z, z + length].filter((at) => at < far);
  // Both copies get the same solids, yaw and size, because a difference between them would show as
  // a jump when the road starts over.
  const put = (solids: readonly Solid[], x: number, z: number, yaw = 0, size = 1): void => {
    for (const at of repeats(z)) scenery.add(...place(solids, x, at, yaw, size));
  };
  // Props alternate between the two sides, and each has its own slot along the road, so chance
  // cannot heap them up. Of 30 trees, the one with index 3 lands between 3/30 and 4/30 of the
  // length past near.
  const scatter = (make: (seed: number) => Solid[], count: number, from: number, to: number, size = 1): void => {
    for (let index = 0; index < count; index++) {
      const x = (index % 2 ? 1 : -1) * between(from, to);
      put(make(index + 1), x, near + ((index + random()) * length) / count, between(0, 360), size * between(0.85, 1.2));
    }
  };
  scatter((seed) => tree(seed, autumn), 30, 5.4, 10, 1.3);
  scatter(boulder, 10, 4.6, 7);
  scatter(bushes, 18, 4.2, 6, 0.8);
  scatter(fern, 10, 2.9, 3.5, 0.6);
  scatter(mushrooms, 6, 3.7, 4.4);
  // Eight steps of 12.5 cover 100 units, with ruins and street lamps changing sides from step to
  // step. The first street lamp stands at z = -21, the last at 66.5.
  for (let index = 0; index < 8; index++) {
    const side = index % 2 ? 1 : -1;
    put(ruin(index + 1), side * between(12, 15), near + 6 + index * 12.5, side * 35, 1.3);
    const z = near + 3 + index * 12.5;
    put(streetLamp(), side * 3.7, z, side * 90);
    // The light needs its own loop over the repeats, since put copies only solids.
    for (const at of repeats(z))
      scenery.lamps.push({ at: [side * 3, 3.4, at], color: 0xffc070, reach: 9, strength: 0.7 });
  }
  // A rail is 4 long, so neighbours at this step join up; about three in ten are left out. The
  // loop ends after one length because put adds the copies beyond it.
  for (let z = near + 2; z < near + length; z += 4) {
    for (const side of [1, -1]) if (random() < 0.7) put(rail(), side * (HALF_ROAD + 0.25), z);
  }
  put(gantry('signDawn'), 0, 31);
  put(gantry('signStar'), 0, 72);
  for (const [index, z] of [-3, 27, 52].entries())
    put(wreck(index), index % 2 ? 2.4 : -2.4, z, index % 2 ? 12 : 168, 0.9);
  for (const [index, z] of [-8, 38, 61].entries()) put(crates(index), index % 2 ? -2.5 : 2.5, z, 20 * index, 0.7);
}

function floor(): Face[] {
  const faces: Face[] = [];
  // The first edge runs towards -x and the second towards +z, so that their cross product points
  // up. Turning one of them round would reverse the order of the corners.
  const flat = (x: number, y: number, z: number, width: number, depth: number, module: Module, color: number) =>
    faces.push(
      tile(new Vector3(x + width, y, z), new Vector3(-width, 0, 0), new Vector3(0, 0, depth), module, paint(color)),
    );
  const tints = [0xffffff, 0xf4eee6, 0xe8e2dc];
  for (let z = near; z < far; z += 2) {
    // Seeding by the offset within one length gives the rows at z and z + length the same tints
    // and gaps. The rows advance by 2 and the dashes by 4, so length has to be a multiple of 4 for
    // the pattern to meet itself.
    const random = chance((z - near) % length);
    for (let x = -27; x < 27; x += 2) {
      // A tile is 2 wide, so x + 1 is its middle. The middles -2, 0 and 2 become road, 4 on either
      // side becomes mud, and from 6 outwards it is moss.
      const fromMiddle = Math.abs(x + 1);
      const module = fromMiddle < HALF_ROAD ? 'road' : fromMiddle < HALF_ROAD + 2 ? 'mud' : 'moss';
      flat(x, 0.01, z, 2, 2, module, tints[Math.floor(random() * tints.length)]!);
    }
    // Dashes 1.8 long leave gaps of 2.2. They lie 0.015 above the tiles, as faces in one plane
    // would flicker.
    if ((z - near) % 4 === 0) flat(-0.07, 0.025, z, 0.14, 1.8, 'plain', 0xe8c870);
    for (const x of [-2.75, 2.65]) if (random() < 0.8) flat(x, 0.025, z, 0.1, 2, 'plain', 0xd8d4c8);
  }
  return faces;
}

/** The hero's anchor is a child of the camera, so that the hero travels with it. It cancels the camera's rotation. */
function heroPlace(): NodeSource {
  // toHero is measured along the world's axes, but a child's position is read along its parent's.
  // Turning the offset by the inverse rotation makes the camera's own turn cancel out: the feet
  // end up at 2.7 - 2.66 = 0.04 above the ground, 10 ahead of the camera along z. The order YXZ
  // must be the same in both conversions.
  const [pitch, yaw] = gaze.map(MathUtils.degToRad);
  const back = new Quaternion().setFromEuler(new Euler(pitch, yaw, 0, 'YXZ')).invert();
  const { x, y, z } = new Euler().setFromQuaternion(back, 'YXZ');
  return {
    name: 'r_cike_01',
    children: [softSpot('shadow', 1.5, 0.48)],
    pos: new Vector3(...toHero).applyQuaternion(back).toArray(),
    rot: [MathUtils.radToDeg(x), MathUtils.radToDeg(y), MathUtils.radToDeg(z)],
  };
}

/** The exploration's road: an old highway through autumn woods at dusk. It repeats, so the camera can run for ever. */
export function highway(): SceneFiles {
  const scenery = new Scenery({
    sun: new Vector3(0.62, 0.62, -0.48).normalize().toArray(),
    sunColor: [0.82, 0.56, 0.34],
    skyColor: [0.52, 0.5, 0.66],
    groundColor: [0.44, 0.36, 0.32],
  });
  plant(scenery);
  scenery.settle();
  // The area is a square as wide as the road is long: near - far is -180, so x starts at -90 and
  // the 180 units are centred on the road.
  return packStage({
    name: 'highway',
    scenery,
    floor: floor(),
    area: { x: (near - far) / 2, z: near, size: far - near },
    detail: 5,
    ground: [
      [-27, near],
      [27, far],
    ],
    camera: { name: 'TPSCamera3', pos: eye, rot: gaze, fieldOfView: 50, children: [heroPlace()] },
    fog: { start: 16, range: 60, color: [0.93, 0.66, 0.52] },
    sky: { horizon: 0xeda885, middle: 0x9a6fa0, zenith: 0x3a3f78, glow: 0xffd49a, at: [0, -4, start + length / 2] },
  });
}
