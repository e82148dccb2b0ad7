import { range } from 'es-toolkit';
import { yardMiddle, yardRadius } from '#content/maps/modes';
import { Scenery } from '../kit/Scenery';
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

const around = (degrees: number, radius: number): Spot => {
  const angle = (degrees * Math.PI) / 180;
  return [midX + Math.sin(angle) * radius, midZ + Math.cos(angle) * radius];
};

/** Each ring reaches a little below the one within, which has fewer corners. */
const floor = () => [
  pit(middle, 34),
  ...floorRing(middle, [0.02, 2.6], 12, 'plain', 0x4c6c7c, 0.026),
  ...floorRing(middle, [2.4, 5], 12, 'plates', 0xd4ecf4, 0.022),
  ...floorRing(middle, [4.6, 7.6], 24, 'plates', 0xb8d8e4, 0.018),
  ...floorRing(middle, [7.4, 8.1], 48, 'hazard', 0xffffff, 0.014),
  ...floorRing(middle, [7.9, 11], 24, 'plates', 0xd4ecf4, 0.01),
  ...floorRing(middle, [10.6, yardRadius + 2], 24, 'street', 0xb8d8e4, 0.006),
];

/** The round chamber in which the passes of the team trial are fought. */
export function trialChamber(): SceneFiles {
  const scenery = new Scenery(coldLight);
  scenery.add(
    ...[lightRing(2.5, alarm), lightRing(7.3, cyan), lightRing(10.8, cyan)].map((ring) => ring.move(midX, 0, midZ)),
    ...place(blastDoor(), ...around(0, yardRadius + 0.6)),
  );
  // The camera looks over the near side, which has no wall.
  const fluids = [-1, 1].flatMap((side) =>
    range(7).map((index) => {
      const angle = side * (20 + index * 14);
      scenery.add(...place(wallPanel(3.8, 5.4), ...around(angle, yardRadius + 1.2), angle));
      return addTank(scenery, around(angle, yardRadius - 0.4), angle, 2 * index + (side + 1) / 2, 1.25);
    }),
  );
  scenery.lamps.push({ at: [midX, 3, midZ + yardRadius - 2], color: alarm.color, reach: 8, strength: 0.7 });
  scenery.lamps.push({ at: [midX, 7, midZ + 1], color: 0xd8f4ff, reach: 13, strength: 0.45 });
  scenery.settle();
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
