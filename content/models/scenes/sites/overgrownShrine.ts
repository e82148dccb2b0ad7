/*
 * Builds a jungle clearing in which a paved way leads to a stepped gate. The floor painter lays
 * the paving, and the exported function sets the gate at z = 10, broken columns beside the way and
 * several rings of plants round it. The conditions on those rings matter most: they keep plants
 * off the gate, the way and the camera's view while the background is closed with ever larger
 * shrubs.
 */
import { range } from 'es-toolkit';
import { glowing, paint } from '#content/models/kit/Paints';
import { box, lathe, type Solid } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { coats, fade, noise, paintedFloor, puddle, slabs } from './floors';
import { addToadstools, leafRosette, rootedTrunk, shrub } from './forest';
import { ModeSite, rim } from './ModeSite';
import { addSparks, block, crag, pebble, pick, strew, tuft } from './props';

const leaves = [paint(0x58a040), paint(0x3f8848), paint(0x84b848)];
const stone = paint(0xb4b49c);
const moss = paint(0x74a048);

const floor = paintedFloor('sand', (x, z) => {
  const { joint, shade } = slabs(x, z, 1.1);
  // The way is widened by up to 1.3 around z = 2, which makes a clearing, and the noise frays its
  // edge. The value is a weight that multiplies the slab coat, so grass shows through the joints
  // and beyond the edge.
  const paved = fade(Math.abs(x) - 1.3 * fade(Math.abs(z - 2), 5, 1) + noise(x, z, 1.2) * 2, 3.1, 2.7);
  return coats(
    0x5c9038,
    [0x3c7038, fade(noise(x, z, 1.6), 0.45, 0.65)],
    [shade > 0.5 ? 0xa8a478 : 0x8c9470, paved * fade(joint, 0.06, 0.16)],
    [0x24482c, fade(noise(x + z * 0.4, z, 0.9) + Math.abs(x) * 0.05, 0.66, 0.76) * 0.45],
  );
});

/**
 * height is the level of the shaft's top above the ground, not its length, because the shaft
 * starts on the base at 0.3. It has to stay above that value.
 */
const brokenColumn = (height: number): Solid[] => [
  block(1, 0.3, 1, stone, 0.05),
  lathe(
    [
      [0.38, 0.3],
      [0.34, height],
    ],
    stone,
    8,
    { crease: 20 },
  ),
  crag([0.42, 0.3, 0.42], moss, 2).move(0, height, 0),
];

/** The exploration's jungle: a paved way to a gate that the forest has taken. */
export function overgrownShrine(): SceneFiles {
  const site = new ModeSite({
    sun: [0.45, 0.8, -0.3],
    sunColor: [0.66, 0.6, 0.36],
    skyColor: [0.48, 0.58, 0.56],
    groundColor: [0.42, 0.52, 0.34],
  });
  // Slabs turn to moss where slab + step divides by three, which runs diagonally over the steps:
  // slab 0 on the first, -1 and 2 on the second. The top step ends at 0.54, and the columns start
  // at 0.5, so they stand slightly sunk in it.
  site.put(
    [
      ...range(3).flatMap((step) =>
        range(-2, 3).map((slab) =>
          block(1.1, 0.18, 1, (slab + step) % 3 ? stone : moss).move(slab * 1.14, step * 0.18, step * 0.6 - 1.2),
        ),
      ),
      ...[-1.5, 1.5].flatMap((x) => brokenColumn(2.9).map((solid) => solid.move(x, 0.5, 0))),
      box(4.4, 0.5, 0.9, stone, 0.08).turn(0, 0, 4).move(0, 3.6, 0),
      ...range(8).map((vine) =>
        box(0.1, 0.7 + (vine % 3) * 0.5, 0.06, pick(leaves, vine)).move(vine * 0.5 - 1.8, 3.1, -0.5),
      ),
    ],
    0,
    10,
  );
  for (const side of [1, -1]) {
    // The sign of side makes the pairs unequal. The rear columns are 2.1 and 1.1 high, the front
    // ones 0.6 and 1.2, so the taller one changes sides.
    site.put(brokenColumn(1.6 + side * 0.5), side * 4.2, 6);
    site.put(brokenColumn(0.9 - side * 0.3), side * 4.4, 1);
    addToadstools(site, side * 3.3, 8, 1, 0.9);
  }
  for (const { x, z, far, seed } of rim(12, 3)) if (far > 0.3) site.put(rootedTrunk(paint(0x7a5d44), seed), x, z);
  for (const { x, z, far, seed } of rim(26, 1.3)) {
    // Leaves a lane of three metres to each side of the middle, both before the gate and towards
    // the camera.
    if (Math.abs(x) > 3) site.put(shrub(leaves, seed), x, z, 0, 0.8 + far * 0.5);
  }
  for (const { x, z, seed } of rim(24, 5)) site.put(shrub(leaves, seed), x, z, 0, z > -4 ? 2.6 : 1.5);
  // Adding 3 turns x from -3 to 3 into seeds from 0 to 6, so none is negative.
  for (const x of range(-3, 4)) site.put(shrub(leaves, x + 3), x * 3, 18, 0, 3.4);
  // A tall phone sees over the shrubs.
  for (const x of range(-3, 4)) site.put(shrub(leaves, x + 5), x * 5, 25, 0, 7);
  // The steps begin at about z = 8.3, and the limit of 8 keeps the rosettes in front of them.
  for (const { x, z, yaw, seed } of rim(18, 0.1)) if (z < 8) site.put(leafRosette(pick(leaves, seed)), x, z, yaw, 0.9);
  // Each pad is moved out first and then turned, so it travels round the middle of the pool
  // instead of spinning in place. The distances run from 0.2 to 0.65, well inside the water's
  // 1.25.
  const pads = range(4).map((pad) =>
    puddle(pad, 0.16, leaves[2]!, 2)
      .move(0.15 * pad + 0.2, 0, 0)
      .turn(0, pad * 110, 0),
  );
  // Bank and water share seed 1, so their outlines match and an even border remains. The last
  // argument rises with each layer that overlaps, from the bank to the water and then the pads.
  site.put([puddle(1, 1.4, paint(0x4c5c40)), puddle(1, 1.25, glowing(0x48a8a8), 1), ...pads], -3.2, 4, 0, 0.7);
  strew(site, 90, (seed) =>
    seed % 3 ? tuft(pick(leaves, seed)) : [pebble(paint(pick([0xf8e070, 0xf890a8], seed)), seed, 0.07)],
  );
  addSparks(site, 20, 0xfff0a0);
  return site.pack({ name: 'overgrownShrine', floor, haze: 0x5c8c68 });
}
