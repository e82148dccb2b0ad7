/*
 * Builds a night trail through the jungle with a glowing patch at each stand in campStands. The
 * floor and the loop over the stands share that list, so paint, cracks, lamp and toadstools stay
 * together. Rows from verge then close in the sides, and the light is the one that the clearing
 * uses.
 */
import { campStands } from '#content/maps/camps';
import { glowing, paint } from '#content/models/kit/Paints';
import type { SceneFiles } from '#content/models/kit/stage';
import { campExtent, campLight, campSite, offTrail, verge } from './camp';
import { coats, crack, fade, noise, paintedFloor } from './floors';
import { addLeak, addToadstools, forestNight, leafRosette, nightLeaves, rootedTrunk, shrub, TOXIC } from './forest';
import { addSparks, pick, strew, tuft } from './props';

const floor = paintedFloor(
  'lawn',
  (x, z) => {
    const fromBoss = Math.min(...campStands.map(([across, ahead]) => Math.hypot(x - across, z - ahead)));
    // The share of x makes the dark green spread towards the sides: on the centre line it needs a
    // noise above 0.55, but 10 m out 0.15 is enough.
    return coats(
      0x34784c,
      [0x205848, fade(noise(x, z, 2) + Math.abs(x) * 0.04, 0.55, 0.75)],
      [0x6c6848, fade(offTrail(x, z) + noise(x, z, 0.8), 1.6, 1.2)],
      [0x6ea040, fade(fromBoss + noise(x, z, 0.7), 2.6, 1.6)],
    );
  },
  campExtent,
);

/** The trail into the irradiated jungle, with a glowing patch for each boss. */
export function jungleCamp(): SceneFiles {
  const site = campSite(forestNight);
  campStands.forEach(([x, z], stand) => {
    // Five cracks at 72 degrees make a full star, which stand * 20 turns so that neighbours
    // differ.
    for (const index of [0, 1, 2, 3, 4])
      site.put(crack(index + stand, 2, 0.12, glowing(0x9cf058)), x, z, index * 72 + stand * 20);
    site.lamp([x, 1.6, z], TOXIC, 4.5, 0.6);
    addToadstools(site, x * 1.95, z + 1.4, stand, 1.3 + stand * 0.08);
    // The side across the trail gets a leaking drum at odd stands and a small group of toadstools
    // at even ones. The seed stand + 1 asks for the next colour after that of the large group.
    if (stand % 2) addLeak(site, -x * 1.7, z, -x * 30, 0.8);
    else addToadstools(site, -x * 1.85, z, stand + 1, 0.8);
  });
  // Low leaves stand nearest to the trail and the largest shrubs furthest out, so the front rows
  // don't hide the ones behind.
  for (const { x, z, yaw, seed } of verge(2.8, 0.5)) site.put(leafRosette(pick(nightLeaves, seed)), x, z, yaw);
  for (const { x, z, seed } of verge(2.6, 2.4)) site.put(shrub(nightLeaves, seed), x, z, 0, 1.4);
  for (const { x, z, seed } of verge(5, 6)) site.put(shrub(nightLeaves, seed), x, z, 0, 3);
  for (const { x, z, seed } of verge(9, 3.6)) site.put(rootedTrunk(paint(0x5c5060), seed), x, z);
  // Adding 8 keeps the seeds from going below 0. These five big shrubs form a row across the site
  // at z = 63.
  for (const x of [-8, -4, 0, 4, 8]) site.put(shrub(nightLeaves, x + 8), x, 63, 0, 4.6);
  strew(site, 160, (seed) => tuft(seed % 5 ? pick(nightLeaves, seed % 3) : glowing(0x60e8c0)), [-8, 54]);
  addSparks(site, 130, 0xb8ff70, [-6, 54]);
  return site.pack({ name: 'jungleCamp', floor, haze: 0x0c2c30, lit: campLight });
}
