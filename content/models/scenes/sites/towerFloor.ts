/*
 * Builds one storey of a broken tower, open at the front and on one side, with the storeys below
 * it and the city around. The edge constants place the floor paint, slabs, rubble and walls, so
 * they must agree with each other. Helpers build props around their own origin, and `towerFloor`
 * places them in a ModeSite that it packs last. Every random look comes from a fixed seed, so the
 * scene is the same each time, but it depends on the order of the draws.
 */
import { range } from 'es-toolkit';
import { chance } from '#content/models/kit/chance';
import { glowing, paint } from '#content/models/kit/Paints';
import { textured } from '#content/models/kit/Scenery';
import { ball, box, type Point, type Solid, tube } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { blob } from '../plants';
import { coats, crack, fade, mark, noise, paintedFloor } from './floors';
import { ModeSite } from './ModeSite';
import { addSparks, block, crag, iron, pebble, pick, rod, rust, tusk, white } from './props';
import { neighbour, windows } from './skyline';

const concrete = paint(0x9a9ca4);
const flesh = [paint(0x8a4a9c), paint(0x6a3a84)];
const SPORE = 0xe070ff;
const STOREY = 3;
/** The slab's edges. The facade has fallen away on the camera's side and on the right. */
const [front, right, back] = [-4.9, -4.2, 9.1];

/**
 * Tiles are counted from the broken corner, 0.875 wide, so 16 of them fit the 14 metres each way.
 * The later coats lie over them: grime, a purple stain around (4.5, 8) where the larger growth
 * stands, and damage along the nearer of the two broken edges. The noise taken from that distance
 * makes the damaged border ragged.
 */
const floor = paintedFloor(
  'stone',
  (x, z) =>
    coats(
      (Math.floor((x - right) / 0.875) + Math.floor((z - front) / 0.875)) % 2 ? 0xb8b4ac : 0x8c9ca4,
      [0x5c5a60, fade(noise(x, z, 2), 0.5, 0.72) * 0.8],
      [0x6a3c7c, fade(Math.hypot(x - 4.5, z - 8) + noise(x, z, 0.8) * 3, 5.4, 4) * 0.9],
      [0x48444c, fade(Math.min(x - right, z - front) - noise(x, z, 0.7) * 1.4, 0.1, -0.3) * 0.8],
    ),
  { edge: 3.5, across: [right, right + 14], ahead: [front, back] },
);

/**
 * A `block` stands on y = 0 while a `box` is centred on its origin, so the crag moves up by the
 * full height to cover the broken top. The four bars start at the foot inside the concrete and
 * come out 0.8 above it.
 */
const pillar = (height: number, seed: number): Solid[] => [
  block(0.7, height, 0.7, concrete, 0.05),
  textured(block(0.74, 0.4, 0.74, white), 'hazard').move(0, 0.2, 0),
  crag([0.42, 0.4, 0.42], concrete, seed).move(0, height, 0),
  ...range(4).map((bar) =>
    rod([0.2, height, 0.2], [0.3 + bar * 0.05, height + 0.8, 0.25], 0.025, rust).turn(0, bar * 90, 0),
  ),
];

const desk = (): Solid[] => [
  box(1.5, 0.07, 0.75, paint(0xc8a070)).move(0, 0.72, 0),
  ...[-0.55, 0.55].map((x) => block(0.36, 0.7, 0.66, paint(0x7c8898)).move(x, 0, 0)),
  textured(box(0.6, 0.4, 0.05, glowing(0xffffff)), 'screen').move(0, 1.02, 0.15),
  block(0.44, 0.45, 0.44, paint(0xb04a3c), 0.06).turn(0, 30, 0).move(0.1, 0, -0.75),
];

/**
 * Only the middle drawer gets the extra 0.4 of depth. Centred on the cabinet's front, it reaches
 * 0.25 out of it, against 0.05 for the others.
 */
const cabinet = (): Solid[] => [
  block(0.7, 1.4, 0.6, paint(0x6c8c88)),
  ...range(3).map((drawer) =>
    box(0.58, 0.34, 0.1 + (drawer % 2) * 0.4, paint(0x8cb0a8)).move(0, 0.28 + drawer * 0.42, -0.3),
  ),
];

/**
 * Five clusters side by side, each with two lumps, a tusk, a glowing ball and a root. All draws
 * come from one generator, so an added, removed or reordered `random()` changes everything after
 * it. Tusks lean from 30 to −30 degrees and roots fan out from 50 to −50, as the index goes from 0
 * to 4.
 */
function growth(seed: number): Solid[] {
  const random = chance(seed);
  return range(5).flatMap((index) => [
    ...range(2).map((lump) =>
      blob(0.3 + random() * 0.25, pick(flesh, index + lump), seed + index + lump * 9).move(
        index * 0.5 - 1,
        0.15 + lump * random(),
        random() * 0.5 + lump * 0.4,
      ),
    ),
    tusk(0.9 + random(), 0.1, paint(0xd0b8d8))
      .turn(0, 0, 30 - index * 15)
      .move(index * 0.45 - 0.9, 0.3, 0.5),
    ball(0.1 + random() * 0.08, glowing(SPORE), 6).move(index * 0.5 - 1.1, 0.35 + random() * 0.2, -0.1),
    tube(
      range(6).map((step): Point => [(random() - 0.5) * 0.4, 0.03, -step * 0.5]),
      [0.16, 0.13, 0.1, 0.07, 0.05, 0.01],
      pick(flesh, index),
      { sides: 5, up: [0, 1, 0], crease: 80 },
    )
      .turn(0, 50 - index * 25, 0)
      .move(index * 0.4 - 0.8, 0, 0),
  ]);
}

/** A floor of the ruined tower, high above the city at night. */
export function towerFloor(): SceneFiles {
  const site = new ModeSite({
    sun: [-0.6, 0.72, -0.3],
    sunColor: [0.46, 0.5, 0.62],
    skyColor: [0.46, 0.48, 0.62],
    groundColor: [0.4, 0.36, 0.46],
  });
  // Four storeys going down, at 0, −3, −6 and −9. The windows are two rows of 1.3, so they hang
  // from y − 0.4 to y − 3 and just fill the space down to the next slab.
  for (const level of range(4)) {
    const y = -level * STOREY;
    site.add(box(14, 0.4, 14, concrete).move(right + 7, y - 0.22, front + 7));
    site.add(windows(10, 2, level, 1.3).move(right + 7, y - 0.4, front + 0.2));
  }
  const random = chance(3);
  // Rubble along the two broken edges: steps 0 to 10 follow the front, steps 11 to 25 the right
  // edge. The bars point along −z, and the yaw of 90 turns them to −x, so on both edges they stick
  // out over the drop.
  for (const step of range(26)) {
    const [x, z, yaw] = step < 11 ? [right + step * 0.8, front, 0] : [right, front + (step - 11) * 0.95, 90];
    const stump = box(0.5 + random() * 0.4, 0.3, 0.4 + random() * 0.6, concrete).turn(-random() * 14, random() * 50, 0);
    const bar = rod([0.4, -0.1, 0], [0.45, random() * 0.5 - 0.2, -0.8], 0.025, rust);
    site.put([stump.move(0, -0.14, 0), bar], x, z, yaw);
  }
  // The third argument of `neighbour` places would be easy to mistake: each entry is x, roof
  // height, z. All heights are negative, so the roofs stay below this floor. The index seeds the
  // windows, so a new entry in the middle changes the towers after it.
  for (const [index, [x, y, z]] of (
    [
      [-7.4, -4, 8],
      [-7.6, -3, 15],
      [-3.4, -2, 20],
      [-11, -6, 22],
      [1, -3, 25],
      [-7, -9, 1.5],
      [-12, -8, 13],
      [6, -1, 21],
      [-6, -5, 30],
    ] as const
  ).entries()) {
    site.put(neighbour(index), x, z, 0, 1, y);
  }
  // The back wall climbs away from the broken edge: heights 1, 2.1, then 3, where STOREY caps it.
  // Bay 0 is plain, bay 2 is the door and the rest are ruins. The second wall runs the whole
  // depth, since five pieces of 2.8 make 14.
  for (const bay of range(5)) {
    const height = Math.min(STOREY, 1 + bay * 1.1);
    const wall = textured(block(2.2, height, 0.3, white), bay === 2 ? 'door' : bay ? 'ruin' : 'concrete');
    site.put([wall, crag([0.9, 0.4, 0.2], concrete, bay).move(0, height, 0)], right + 1.4 + bay * 2.2, back - 0.6);
    site.put([textured(block(2.8, 2.6, 0.3, paint(0xb8d0d0)), 'wall')], 5.2, front + 1.4 + bay * 2.8, 90);
  }
  site.add(box(0.8, 0.22, 0.1, glowing(0x50ff90)).move(2, 2.5, 8.5));
  site.shine([2, 2.4, 8.3], 0x50ff90, 0.7);
  site.put(pillar(2.6, 1), -3.9, 7.2);
  site.put(pillar(1.1, 2), -4.2, 2);
  site.put(pillar(2.8, 3), 4.5, 2);
  // Each glow is placed by hand beside its prop, so a prop that moves needs its `shine` moved as
  // well.
  site.put(growth(1), 4, 7.4, 40, 1.3);
  site.shine([3.8, 1.4, 6.8], SPORE, 1.4);
  site.put(growth(4), 4.2, -2.6, 80, 0.7);
  site.shine([3.9, 0.8, -2.8], SPORE, 0.8);
  site.put(desk(), 4.2, 4.4, 70);
  site.put(desk(), -1.6, 7.8, -10);
  site.shine([-1.6, 1.1, 7.6], 0x60d8ff, 0.7);
  site.put(cabinet(), 4.3, 0.2, 60);
  site.put(cabinet(), 0.2, 8.2, 0);
  // Leans on the first pillar. Its lower end is at 0.1, its own thickness, so that it rests on the
  // floor.
  site.add(rod([-3.4, 2.4, 7.2], [-1.8, 0.1, 6.4], 0.1, iron));
  for (const index of range(6))
    site.put(crack(index, 3, 0.1, paint(0x34323a)), right, index * 2.2 - 4, 60 + index * 10);
  const sheet = mark(
    [
      [0, 0],
      [0, 0.34],
      [0.25, 0.34],
      [0.25, 0],
    ],
    white,
    1,
  );
  // Every third seed lays the shared paper sheet, the others a pebble. A pebble draws one more
  // number for its size, so another ratio also shifts the places of all later pieces.
  const debris = chance(8);
  for (const seed of range(70)) {
    const thing = seed % 3 ? pebble(concrete, seed, 0.06 + debris() * 0.12) : sheet;
    site.put([thing], right + 0.3 + debris() * 8, front + 0.4 + debris() * 13, seed * 47);
  }
  site.lamp([0.5, 3.5, 1.5], 0xffe0b0, 9, 0.7);
  addSparks(site, 14, SPORE);
  return site.pack({ name: 'towerFloor', floor, haze: 0x1c2444, lit: [3, 24, 22] });
}
