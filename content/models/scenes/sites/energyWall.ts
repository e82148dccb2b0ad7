/*
 * Builds a desert site that a wall of light cuts off at z = 8.6, with coils, rays and floor lines
 * that lead up to it on both sides. One function decides where the desert gives way to metal
 * plates, and both the painted floor and the plates follow it.
 */
import { glowing, paint } from '#content/models/kit/Paints';
import type { SceneFiles } from '#content/models/kit/stage';
import { addCoil, addForceField, addRay, alloy, casing, hexPlates } from './energy';
import { coats, fade, noise, paintedFloor, stroke } from './floors';
import { ModeSite } from './ModeSite';
import { addCliffs, addSparks, crate, pebble, pick, sandbags, strew, tankTrap } from './props';

const FIELD = 0x38c8ff;
const stones = [paint(0x8a7468), paint(0x74645e)];
/** The plates end raggedly where the desert has buried them. */
const platesFrom = (x: number, z: number): number => z + noise(x, z, 2) * 7 - 3;

const floor = paintedFloor('sand', (x, z) =>
  coats(
    0xb89470,
    [0x86705e, fade(noise(x * 0.5, z * 1.6, 1.6), 0.45, 0.65)],
    [0x1c6478, fade(platesFrom(x, z), -0.4, 1.6)],
  ),
);

/** The barrier's outer zone: a wall of light across the desert. */
export function energyWall(): SceneFiles {
  const site = new ModeSite({
    sun: [0.55, 0.72, -0.35],
    sunColor: [0.5, 0.42, 0.36],
    skyColor: [0.46, 0.5, 0.64],
    groundColor: [0.42, 0.38, 0.4],
  });
  addCliffs(site, stones, 0.8, 6);
  // The test runs at the middle of a hexagon, so a plate is there whole or not at all.
  site.add(...hexPlates((x, z) => (platesFrom(x, z) > 0 ? (z > 8.5 ? casing : paint(0x7c889c)) : undefined)));
  addForceField(site, 8.6, FIELD);
  for (const side of [1, -1]) {
    addCoil(site, side * 3.9, 8, FIELD, 1.25);
    addCoil(site, side * 4.5, 2.6, FIELD, 0.6);
    // The ends meet the glowing balls of the two coils, which sit at 2.9 times the size: 1.74 and
    // about 3.63. Move or resize a coil and its ray must follow.
    addRay(site, [side * 4.5, 1.75, 2.6], [side * 3.9, 3.6, 8], FIELD);
    // The glowing line lies one layer above the wider metal one, or the two would share a height.
    for (const [width, color, layer] of [
      [0.3, alloy, 1],
      [0.12, glowing(FIELD), 2],
    ] as const) {
      const line = [
        [side * 4.3, 2.6],
        [side * 3.2, 3.8],
        [side * 3.2, 8.2],
      ] as const;
      site.add(stroke(line, width, color, layer));
    }
    site.put(tankTrap(), side * 4.2, -1 + side, side * 30, 0.8);
  }
  site.put(sandbags(4), 2.4, -5.7, -15);
  site.put(crate(), -2.9, -5.5, 20, 0.9);
  strew(site, 50, (seed) => [pebble(pick(stones, seed), seed)], [-8, -2.5]);
  addSparks(site, 26, FIELD, [2, 8]);
  return site.pack({ name: 'energyWall', floor, haze: 0x1c3050 });
}
