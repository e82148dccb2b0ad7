/*
 * Builds a night clearing whose light comes from a pool of slime at the far end. The floor
 * function paints the ground under it, and the site is then filled from the pool and trunk
 * outwards, with rings of plants from rim. Tests on x and z thin those rings out where they would
 * stand in the way of the fight.
 */
import { range } from 'es-toolkit';
import { glowing, paint } from '#content/models/kit/Paints';
import type { SceneFiles } from '#content/models/kit/stage';
import { coats, crack, fade, noise, paintedFloor, puddle } from './floors';
import { addLeak, addToadstools, forestNight, leafRosette, nightLeaves, rootedTrunk, shrub, TOXIC } from './forest';
import { ModeSite, rim } from './ModeSite';
import { addSparks, crystals, pick, strew, tuft } from './props';

const bark = paint(0x5c5060);

const floor = paintedFloor('lawn', (x, z) => {
  // The factor 0.7 stretches the lawn along z: without noise it is full up to 3.6 m sideways, but
  // up to about 5.1 m from z = 2 lengthwise.
  const out = Math.hypot(x, (z - 2) * 0.7) + noise(x, z, 1.4) * 1.6;
  // The term with Math.max ends the trail: at z = 5 it alone adds 2, where the fade reaches 0. The
  // last coat has the colour of the haze, so the ground melts into it between z = 11 and 15.
  return coats(
    0x1e5a48,
    [0x3e864c, fade(out, 5.6, 3.6)],
    [0x285c4c, fade(noise(x, z, 1.8), 0.5, 0.62) * 0.8],
    [
      0x4a4a3c,
      fade(Math.abs(x - Math.sin(z * 0.6) * 0.5) + noise(x, z, 0.8) * 1.4 + Math.max(0, z) * 0.4, 2, 1.4) * 0.8,
    ],
    [0x6ea040, fade(Math.hypot(x, z - 8), 5, 1)],
    [0x0c2c30, fade(z, 11, 15)],
  );
});

/** The arena of the jungle's bosses: a glowing clearing under an ancient tree. */
export function clearing(): SceneFiles {
  const site = new ModeSite(forestNight);
  site.put(rootedTrunk(bark, 1), 0, 11.6, 0, 2);
  // Both puddles need the same seed to share one outline. Layer 1 puts the brighter one 5 mm
  // higher, so it doesn't flicker against the other.
  site.put([puddle(1, 2.9, glowing(0x2c8a48)), puddle(1, 2.5, glowing(0x7ce848), 1)], 0, 10);
  site.put(crystals(TOXIC, 2), 0, 9.4, 0, 1.9);
  site.shine([0, 1.4, 9], TOXIC, 2.4);
  // The yaws run from 130 to 230 degrees, a fan around 180, so the cracks spread from the pool
  // towards the fighters.
  for (const index of range(6))
    site.put(crack(index, 4 + (index % 3), 0.16, glowing(0x7ce848)), 0, 8, 130 + index * 20);
  for (const { x, z, far, seed } of rim(12, 2)) {
    if (far > 0.3 && Math.abs(x) > 3) site.put(rootedTrunk(bark, seed), x, z);
  }
  for (const { x, z, far, seed } of rim(26, 1.2)) {
    if (Math.abs(x) > 2.6) site.put(shrub(nightLeaves, seed), x, z, 0, 0.8 + far * 0.5);
  }
  for (const { x, z, seed } of rim(20, 5)) site.put(shrub(nightLeaves, seed), x, z, 0, z > -4 ? 2.8 : 1.6);
  for (const { x, z, yaw, seed } of rim(20, 0)) {
    // On the camera's side they would hide the feet of fighters.
    if (z < 8) site.put(leafRosette(pick(nightLeaves, seed)), x, z < -4 ? z - 2 : z, yaw, 0.9);
  }
  addToadstools(site, 3.9, 7.8, 0, 2.3);
  addToadstools(site, -4.1, 7.2, 2, 2);
  addToadstools(site, 4.6, 2.6, 2, 1);
  addToadstools(site, -4.4, 0, 0, 0.9);
  addToadstools(site, 4.3, -1.4, 0, 0.8);
  addLeak(site, -2.3, -5.8, -70, 0.9);
  // Taking seed % 3 asks for the first three leaf colours only, and each fifth tuft glows.
  strew(site, 70, (seed) => tuft(seed % 5 ? pick(nightLeaves, seed % 3) : glowing(0x60e8c0)));
  addSparks(site, 50, 0xb8ff70);
  return site.pack({ name: 'clearing', floor, haze: 0x0c2c30 });
}
