/*
 * Assembles a round arena about the yard's middle and packs it as a stage. Solids and lamps gather
 * in one `Scenery`, while the floor is built apart as a list of faces and the tanks' return values
 * travel separately as `more`. Positions on the circle come from `around`, so walls, tanks and
 * door follow `yardRadius` when it changes. The floor's inner rings and the spokes have fixed
 * radii and do not.
 */
import { range } from 'es-toolkit';
import { yardMiddle, yardRadius } from '#content/maps/modes';
import { Scenery } from '../kit/Scenery';
import { box } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import {
  addTank,
  alarm,
  blastDoor,
  coldLight,
  cyan,
  floorRing,
  haze,
  lightRing,
  pit,
  type Spot,
  wallPanel,
} from './containment';
import { place } from './place';

const { x: midX, z: midZ } = yardMiddle;
const middle: Spot = [midX, midZ];

/**
 * Angle 0 points to +z and 90 to +x, because the sine drives x and the cosine z. With radius 10,
 * 90 degrees gives [midX + 10, midZ].
 */
const around = (degrees: number, radius: number): Spot => {
  const angle = (degrees * Math.PI) / 180;
  return [midX + Math.sin(angle) * radius, midZ + Math.cos(angle) * radius];
};

/** The three blades and the hub of the radiation sign. */
const warningSign = () => [
  ...floorRing(middle, [0.65, 2.1], 24, 'plain', 0xe0b040, 0.034).filter((_, sector) => (sector + 2) % 8 < 4),
  ...floorRing(middle, [0.02, 0.42], 24, 'plain', 0xe0b040, 0.034),
];

/** Strips of light that run from the middle to the hazard ring. */
const spokes = () =>
  range(6).map((index) =>
    box(0.09, 0.03, 4.2, cyan)
      .move(0, 0.03, 5.15)
      .turn(0, 30 + 60 * index, 0)
      .move(midX, 0, midZ),
  );

/** Each ring extends slightly under the next inner one, which has fewer corners. */
const floor = () => [
  pit(middle, 34),
  ...warningSign(),
  ...floorRing(middle, [0.02, 2.6], 24, 'plain', 0x30444e, 0.026),
  ...floorRing(middle, [2.4, 3], 24, 'hazard', 0xffffff, 0.022),
  ...floorRing(middle, [2.8, 5], 12, 'plates', 0xffffff, 0.02).filter((_, sector) => sector % 2 === 0),
  ...floorRing(middle, [2.8, 5], 12, 'shutter', 0xc8dce4, 0.02).filter((_, sector) => sector % 2 === 1),
  ...floorRing(middle, [4.6, 7.6], 24, 'steel', 0xd4ecf4, 0.017),
  ...floorRing(middle, [7.4, 8.1], 48, 'hazard', 0xffffff, 0.014),
  ...floorRing(middle, [7.9, 11], 24, 'plates', 0xd4ecf4, 0.01),
  ...floorRing(middle, [10.6, yardRadius + 2], 24, 'street', 0xb8d8e4, 0.006),
];

/** The round chamber in which the passes of the team trial are fought. */
export function trialChamber(): SceneFiles {
  const scenery = new Scenery(coldLight);
  scenery.add(
    ...[lightRing(2.5, alarm), lightRing(7.3, cyan), lightRing(10.8, cyan)].map((ring) => ring.move(midX, 0, midZ)),
    ...spokes(),
    ...place(blastDoor(), ...around(0, yardRadius + 0.6)),
  );
  // The camera looks over the near side, which has no wall.
  const fluids = [-1, 1].flatMap((side) =>
    range(7).map((index) => {
      // Runs from 20 to 104 degrees on both sides. That leaves room for the door at 0 and an open
      // arc of 152 degrees around −z, where the camera stands.
      const angle = side * (20 + index * 14);
      scenery.add(...place(wallPanel(3.8, 5.4), ...around(angle, yardRadius + 1.2), angle));
      // The fourth argument differs for every tank: even numbers 0 to 12 on side −1, odd numbers 1
      // to 13 on side 1.
      return addTank(scenery, around(angle, yardRadius - 0.4), angle, 2 * index + (side + 1) / 2, 1.25);
    }),
  );
  scenery.lamps.push({ at: [midX, 3, midZ + yardRadius - 2], color: alarm.color, reach: 8, strength: 0.7 });
  scenery.lamps.push({ at: [midX, 7, midZ + 1], color: 0xd8f4ff, reach: 13, strength: 0.8 });
  scenery.settle();
  // `area` and `ground` describe the same square of 48 units around the middle, so change their
  // 24s and the 48 together.
  return packStage({
    name: 'trialChamber',
    scenery,
    floor: floor(),
    area: { x: midX - 24, z: midZ - 24, size: 48 },
    ground: [
      [midX - 24, midZ - 24],
      [midX + 24, midZ + 24],
    ],
    camera: { pos: [midX, 14, midZ - 15], rot: [-40, 180, 0], fieldOfView: 40 },
    ...haze,
    more: fluids,
  });
}
