/*
 * Builds a battlefield around a breached wall at dusk. `battlefield` lays out the wall halves,
 * cover, rubble and burning drums relative to the middle of the yard, and moves everything into
 * the world in its last step. `breach` adds the lamps of the fires in world coordinates, settles
 * the scenery and packs it with a tiled floor.
 */
import { Vector3 } from 'three';
import { fightFrame } from '#content/maps/frame';
import { yardMiddle } from '#content/maps/modes';
import { rock } from '../figures/gear';
import { chance } from '../kit/chance';
import { paint } from '../kit/Paints';
import { type Daylight, Scenery, textured } from '../kit/Scenery';
import { ball, box, lathe, type Solid } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import { banner, pole, tongue } from './campGear';
import { dark, steel, warm } from './paints';
import { place } from './place';
import { crates } from './street';
import { tiledFloor } from './tiles';
import { wreck } from './wilds';

const { x: midX, z: midZ } = yardMiddle;
/**
 * Half the side of the square ground, which is 72 across.
 */
const REACH = 36;
/** Distance from the centre to the wall. */
const WALL = 8;
/** The middle of the view, relative to the middle of the wall. Props on the near side keep clear of the fighters. */
const VIEW = fightFrame.x - midX;

/** The sun sets behind the defenders. */
const dusk: Daylight = {
  sun: new Vector3(0.55, 0.55, -0.6).normalize().toArray(),
  sunColor: [0.85, 0.6, 0.42],
  skyColor: [0.42, 0.44, 0.56],
  groundColor: [0.42, 0.34, 0.3],
};

const concrete = paint(0xa8a49c);
const sacking = paint(0xb8a070);
const white = paint(0xffffff);
/** Colours of the guild banners. */
const colours = [0xb8352c, 0x2f6fae, 0x3f8a52];
/** Burning drums, relative to the middle. */
const fires = [
  [-3.4, 6],
  [3.4, 6],
  [VIEW - 4.5, -1.6],
  [VIEW + 4.5, -1.6],
] as const;

/** One half of the wall, which gets lower towards the gap. */
function wall(side: number): Solid[] {
  // Nine columns of blocks, 2 wide and 2 apart, so neighbours touch. The first is centred 3.4 from
  // the middle, which leaves a gap 4.8 wide between the halves. Heights climb from 1.7 to 6.8 at
  // the fourth column and stay there.
  const solids: Solid[] = [];
  [1, 2, 3, 4, 4, 4, 4, 4, 4].forEach((courses, column) => {
    const x = side * (3.4 + column * 2);
    for (let course = 0; course < courses; course++) {
      solids.push(
        textured(box(2, 1.7, 2.2, white), course === 1 ? 'hazard' : 'concrete').move(x, 0.85 + course * 1.7, 0),
      );
    }
    const top = courses * 1.7;
    if (courses < 4) {
      solids.push(rock([0.9, 0.6, 0.9], concrete, column + 5 + side).move(x + side * 0.2, top + 0.1, 0));
      // Bent bars that start 0.3 inside the top block and lean towards the gap, each by a
      // different amount.
      for (const z of [-0.8, 0, 0.7])
        solids.push(pole([x - side * 0.7, top - 0.3, z], [x - side * (1.3 + z * 0.4), top + 1, z], 0.04, dark));
    } else solids.push(box(1.2, 0.7, 2.4, steel, 0.08).move(x, top + 0.35, 0));
    // Even columns end here, so anything meant for every column must come before this line. The
    // others get a pillar over the seam with the next column, sunk 0.1 into the wall's near face,
    // with a light on top.
    if (column % 2 === 0) return;
    solids.push(
      box(0.5, top, 0.6, dark, 0.06).move(x + side, top / 2, -1.3),
      ball(0.2, warm, 7).move(x + side, top + 0.2, -1.3),
    );
  });
  return solids;
}

/**
 * Rows are centred, so bags lie over the joints below: four sit at ±0.37 and ±1.11, three at 0 and
 * ±0.74. Rows rise by 0.26 while bags are 0.28 high, which closes the gaps.
 */
const sandbags = (): Solid[] =>
  [4, 3, 2].flatMap((count, row) =>
    Array.from({ length: count }, (_, index) =>
      box(0.72, 0.28, 0.46, sacking, 0.1)
        .lift((index % 2) * 0.05)
        .move((index - (count - 1) / 2) * 0.74, 0.14 + row * 0.26, 0),
    ),
  );

/**
 * Each beam is tilted before it is turned, so the three cross at one point. Half a beam reaches
 * 0.85 × cos 48° ≈ 0.57 down, which brings its foot to the ground from 0.55.
 */
const tankTrap = (): Solid[] =>
  [0, 120, 240].map((yaw) => box(0.16, 1.7, 0.16, dark).turn(48, 0, 0).turn(0, yaw, 0).move(0, 0.55, 0));

const drum = (): Solid[] => [
  lathe(
    [
      [0.4, 0],
      [0.43, 0.3],
      [0.4, 0.36],
      [0.43, 0.66],
      [0.4, 1],
    ],
    paint(0x5a4a44),
    10,
    { crease: 20 },
  ),
  ...[0, 120, 240].map((yaw) =>
    tongue(0.18, 0.5 + yaw / 800, 0xff6a1e)
      .move(0, 0.95, 0.18)
      .turn(0, yaw, 0),
  ),
  tongue(0.22, 1.05, 0xffc650).move(0, 0.95, 0),
];

function battlefield(): Solid[] {
  const random = chance(12);
  // Both sides share these lines, mirrored by `side`. Banner positions are looked up by colour
  // index, so a fourth colour needs a fourth entry in both lists.
  const solids = [-1, 1].flatMap((side) => [
    ...place(wall(side), 0, WALL),
    ...place(sandbags(), VIEW + side * 4.1, -6.3, side * -18),
    ...place(sandbags(), side * 8.6, 2.6, side * -62),
    ...place(tankTrap(), side * 6.4, 5.4, side * 30),
    ...place(tankTrap(), side * 2.4, WALL + 6, side * 50),
    ...place(crates(side + 3), VIEW + side * 5.1, -4.4, side * 20),
    ...colours.flatMap((color, index) =>
      place(banner(color), [VIEW + side * 4.7, side * 4.6, side * 6.6][index]!, [1.4, 6.4, 6.4][index]!),
    ),
  ]);
  // Cubing the draw makes most stones small: a draw of 0.5 gives 0.25, while the largest come near
  // 0.95. They spread from 1.25 before the wall's line to 3.75 behind it.
  for (let seed = 0; seed < 46; seed++) {
    const size = 0.15 + random() ** 3 * 0.8;
    const [x, z] = [(random() - 0.5) * 8, WALL + (random() - 0.25) * 5];
    solids.push(rock([size * 1.3, size * 0.8, size], concrete, seed + 20).move(x, size * 0.3, z));
  }
  for (let seed = 0; seed < 14; seed++) {
    const height = 3 + random() * 4;
    solids.push(
      rock([3, height, 2.6], paint(0x8a5c48), seed + 90).move(
        (seed - 6.5) * 4.2,
        height * 0.3,
        WALL + 15 + random() * 5,
      ),
    );
  }
  solids.push(...place(wreck(3), -1.5, WALL + 9, 70), ...fires.flatMap(([x, z]) => place(drum(), x, z)));
  // Must stay last, since all positions above are relative to the middle.
  return place(solids, midX, midZ);
}

export function breach(): SceneFiles {
  const scenery = new Scenery(dusk);
  scenery.add(...battlefield());
  // Lamps do not go through `place`, so the middle is added here. Sharing `fires` keeps each light
  // above its drum.
  for (const [x, z] of fires)
    scenery.lamps.push({ at: [midX + x, 2, midZ + z], color: 0xff8a3c, reach: 6, strength: 0.8 });
  scenery.settle();
  const random = chance(5);
  const shades = [0xd0ccc8, 0xc4c0c0, 0xbcb8b8];
  return packStage({
    name: 'breach',
    scenery,
    floor: tiledFloor(yardMiddle, REACH, 3, (_, z) => {
      if (z > WALL) return ['dry', 0xd8c0b0];
      return ['concrete', shades[Math.floor(random() * shades.length)]!];
    }),
    area: { x: midX - REACH, z: midZ - REACH, size: 2 * REACH },
    ground: [
      [midX - REACH, midZ - REACH],
      [midX + REACH, midZ + REACH],
    ],
    camera: { pos: [midX, 14, midZ - 15], rot: [-40, 180, 0], fieldOfView: 40 },
    fog: { start: 32, range: 50, color: [0.42, 0.22, 0.16] },
    sky: { horizon: 0xb8603a, middle: 0x5a3448, zenith: 0x201c38, glow: 0xffa050, at: [midX, -8, midZ] },
  });
}
