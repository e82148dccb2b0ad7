/*
 * Builds the barrier core around one point: core positions the floor's glow, the bands of the
 * plates, the sun with its rings, its lamp and the ends of the rays. The props go through ModeSite
 * in its local coordinates, and pack finishes the scene once all of them are added.
 */
import { range } from 'es-toolkit';
import { glowing, paint } from '#content/models/kit/Paints';
import { textured } from '#content/models/kit/Scenery';
import { ball, lathe } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { addCoil, addForceField, addRay, alloy, casing, hexPlates } from './energy';
import { coats, fade, paintedFloor, ring } from './floors';
import { ModeSite, rim } from './ModeSite';
import { addSparks, block, white } from './props';

const FIELD = 0xffa030;
const core = [0, 2, 9.6] as const;

const floor = paintedFloor('plain', (x, z) => coats(0x7c2820, [0xffb040, fade(Math.hypot(x, z - core[2]), 15, 3)]));

/**
 * The profile returns to its first point, so its four strips match the four paints in order:
 * bottom, outside, top and the glowing inside that faces the sun.
 */
const gimbal = (radius: number) =>
  lathe(
    [
      [radius, -0.14],
      [radius + 0.16, -0.14],
      [radius + 0.16, 0.14],
      [radius, 0.14],
      [radius, -0.14],
    ],
    [casing, alloy, casing, glowing(FIELD)],
    24,
    { caps: 'none' },
  );

/** The barrier's last zone: the caged sun that powers it. */
export function barrierCore(): SceneFiles {
  const site = new ModeSite({
    sun: [-0.2, 0.92, -0.3],
    sunColor: [0.34, 0.32, 0.32],
    skyColor: [0.52, 0.5, 0.58],
    groundColor: [0.6, 0.4, 0.3],
  });
  site.add(...hexPlates((x, z) => paint(Math.floor(Math.hypot(x, z - core[2]) / 2.8) % 2 ? 0x585c6c : 0x6c6c7c)));
  const sun = [ball(1.25, glowing(0xffe8a0), 14), gimbal(1.6).turn(-20, 0, 30), gimbal(1.95).turn(-20, 0, -35)];
  site.put(sun, 0, core[2], 0, 1, core[1]);
  site.put([ring(2.4, 0.7, casing, 30, 1), ring(2.4, 0.16, glowing(FIELD), 30, 2)], 0, core[2]);
  site.shine(core, FIELD, 3);
  addForceField(site, 12, 0xd85020);
  for (const side of [1, -1]) {
    addCoil(site, side * 3.9, 7.6, FIELD);
    addRay(site, [side * 3.9, 2.9, 7.6], core, FIELD);
    addCoil(site, side * 4.4, 1.6, FIELD, 0.55);
    addCoil(site, side * 2.7, -5.7, FIELD, 0.4);
  }
  for (const { x, z, yaw, far } of rim(26, 1.2)) {
    // Squaring far keeps the blocks at the sides low: 0.5 gives a height of 1.35, while 1 would
    // give 3.6.
    const height = 0.6 + far * far * 3;
    const vents = range(3).map((slit) => block(1, 0.08, 0.1, glowing(FIELD)).move(0, (height * (slit + 1)) / 4, -0.6));
    // Drops the four rearmost spots, which would crowd the core at z = 9.6.
    if (z < 9)
      site.put(
        [
          block(1.7, height, 1.2, casing, 0.1),
          textured(block(1.3, 0.1, 0.8, white), 'vent').move(0, height, 0),
          ...vents,
        ],
        x,
        z,
        yaw,
      );
  }
  site.add(block(26, 9, 1, paint(0x38242c)).move(0, 0, 13.4));
  addSparks(site, 36, FIELD, [0, 9]);
  return site.pack({ name: 'barrierCore', floor, haze: 0x281418, lit: [5, 32, 8] });
}
