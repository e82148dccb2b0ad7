/*
 * Builds a straight gallery and packs it as a stage. Walls, tanks, emitters and the door are
 * placed through `inHall`, from an offset to the side and a distance ahead, whereas the cages come
 * straight from the pens' map cells. `cages` is worked out once and feeds both the floor pads and
 * the light fields, which keeps the two aligned.
 */
import { range } from 'es-toolkit';
import { hall, inHall, pens } from '#content/maps/trial';
import { beam, shining } from '../kit/light';
import { Scenery } from '../kit/Scenery';
import type { Face } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import {
  addTank,
  alarm,
  blastDoor,
  coldLight,
  cyan,
  emitter,
  floorFace,
  floorRing,
  haze,
  lightRing,
  pit,
  type Spot,
  wallPanel,
} from './containment';
import { place } from './place';

const { yaw, halfWidth, from, to } = hall;
const PLATE = 2.3;
const WALL = halfWidth + PLATE;

/**
 * Map x runs against scene x, and the half steps move from a cell's corner to its middle: pen (3,
 * 4) lands at [-3.5, 4.5]. The last pen is taken as the boss's, so the order of `pens` matters.
 */
const cages = pens.map(({ x, y }, index) => {
  const isBoss = index === pens.length - 1;
  const at: Spot = [-x - 0.5, y + 0.5];
  return { at, radius: isBoss ? 2.6 : 1.5, light: isBoss ? alarm : cyan };
});

function floor(): Face[] {
  const plates = range(-3, 3).flatMap((column) =>
    range(-8, 5).map((row) => {
      const [left, near] = [column * PLATE, row * PLATE];
      const corners = [
        inHall(left, near),
        inHall(left, near + PLATE),
        inHall(left + PLATE, near + PLATE),
        inHall(left + PLATE, near),
      ];
      // Columns run from −3 to 2, and the half centres them: −2 to 1 give at most 1.5 and form the
      // walkway, the outer two give 2.5.
      const isWalkway = Math.abs(column + 0.5) < 2;
      // The remainder may be −1 for negative sums, which still counts as true, so the chequered
      // pattern carries on across zero.
      return floorFace(corners, isWalkway ? 'plates' : 'street', (column + row) % 2 ? 0xd4ecf4 : 0xb8d8e4);
    }),
  );
  const pads = cages.flatMap(({ at, radius }) => [
    ...floorRing(at, [0.02, radius], 16, 'plain', 0x3c5868, 0.02),
    ...floorRing(at, [radius, radius + 0.3], 16, 'hazard', 0xffffff, 0.02),
  ]);
  return [pit([hall.x, hall.z], 34), ...plates, ...pads];
}

/** The gallery in which a layer's creatures wait, each in a ring of light. */
export function trialHall(): SceneFiles {
  const scenery = new Scenery(coldLight);
  const fluids = [-1, 1].flatMap((side) =>
    range(6).map((index) => {
      // The step of 3.3 equals the panels' first measure, and the emitters below use it too,
      // shifted by 1.6 to stand about halfway between tanks.
      const ahead = from + 1 + index * 3.3;
      scenery.add(...place(wallPanel(3.3, 3.6), ...inHall(side * WALL, ahead), yaw + side * 90));
      return addTank(scenery, inHall(side * (halfWidth + 0.6), ahead), yaw + side * 40, 2 * index + (side + 1) / 2);
    }),
  );
  scenery.add(...place(blastDoor(), ...inHall(0, to + 0.6), yaw));
  for (const side of [-1, 1]) scenery.add(...place(wallPanel(3.6, 5), ...inHall(side * 5.4, to + 0.6), yaw));
  for (const ahead of range(6)) {
    for (const side of [-1, 1])
      scenery.add(...place(emitter(cyan), ...inHall(side * 4.3, from + 2.6 + ahead * 3.3), yaw));
  }
  // Besides returning the nodes, this adds a ring and a lamp per cage to the scenery, so it has to
  // run before the scenery is packed. The lamp's reach grows with the cage: 4 for a radius of 1.5,
  // 5.1 for the boss's 2.6.
  const fields = cages.map(({ at: [x, z], radius, light }, index) => {
    scenery.add(lightRing(radius - 0.1, light).move(x, 0, z));
    scenery.lamps.push({ at: [x, 1.6, z], color: light.color, reach: radius + 2.5, strength: 0.5 });
    const rings = [
      [radius - 0.1, 0.04, 0.4],
      [radius - 0.1, 1.1, 0],
    ] as const;
    return { name: `field${index}`, pos: [x, 0, z] as const, geometry: beam(rings, light.color), material: shining() };
  });
  scenery.settle();
  return packStage({
    name: 'trialHall',
    scenery,
    floor: floor(),
    area: { x: hall.x - 24, z: hall.z - 24, size: 48 },
    ground: [
      [hall.x - 24, hall.z - 24],
      [hall.x + 24, hall.z + 24],
    ],
    camera: { pos: [hall.x - 12.9, 14.3, hall.z - 11.6], rot: [-36, 228, 0], fieldOfView: 46 },
    ...haze,
    more: [...fluids, ...fields],
  });
}
