/*
 * Builds a crater with a cracked, glowing meteor behind it and a small camp in front. Scorched
 * ground, lava seams and a lamp are all centred on IMPACT, a distance along z, while the rock and
 * its crystals stand further back at about z = 11. The floor is painted by a function of its own,
 * so moving the crater means changing IMPACT, but moving the meteor means changing several literal
 * positions.
 */
import { range } from 'es-toolkit';
import { beam } from '#content/models/kit/light';
import { glowing, paint } from '#content/models/kit/Paints';
import type { SceneFiles } from '#content/models/kit/stage';
import { banner } from '../campGear';
import { coats, crack, fade, noise, paintedFloor, puddle } from './floors';
import { ModeSite, rim } from './ModeSite';
import {
  addButtes,
  addCliffs,
  addSparks,
  crag,
  crystal,
  drum,
  pebble,
  pick,
  rust,
  sandbags,
  sandstone,
  strew,
  tankTrap,
} from './props';

const slag = [paint(0x4e3c3a), paint(0x66483c)];
const LAVA = 0xff7a24;
const IMPACT = 4.5;

/**
 * The edge of 4.5 is the side of a floor tile and has no tie to IMPACT. It covers the ground with
 * 10 by 12 tiles, where the default of 3 would take 14 by 17.
 */
const floor = paintedFloor(
  'dry',
  (x, z) => {
    const out = Math.hypot(x, z - IMPACT);
    // Noise that changes fast with the angle and slowly with the distance gives streaks that point
    // away from the impact. The angle is measured from -z, so its jump between π and -π falls
    // behind the crater.
    const ray = noise(Math.atan2(x, IMPACT - z) * 6, out * 0.08, 1);
    // A ray pushes the scorch outwards by up to 7 m: with ray at 0.5 it is full up to 3.9 m and
    // gone at 6.9 m.
    return coats(
      0xbc8a5c,
      [0x9c6440, fade(noise(x, z, 2.5), 0.4, 0.7)],
      [0x54382e, fade(out - ray * 7, 3.4, 0.4) * 0.9],
      [0x30221f, fade(out, 4.4, 2.4)],
      [0xa8401c, fade(out, 2.6, 0.4) * 0.8],
    );
  },
  { edge: 4.5 },
);

/** The world boss stands where a meteor came down, and the hunters have dug in at the crater's mouth. */
export function crater(): SceneFiles {
  const site = new ModeSite({
    sun: [0.6, 0.68, -0.3],
    sunColor: [0.78, 0.62, 0.42],
    skyColor: [0.5, 0.46, 0.54],
    groundColor: [0.56, 0.4, 0.3],
  });
  addCliffs(site, sandstone, 2.2, 2.4);
  for (const { x, z, yaw, far, seed } of rim(26, 0.2)) {
    if (far > 0.3) site.put([crag([0.7, 0.5 + far * 1.2, 0.3], pick(slag, seed), seed).turn(30, 0, 0)], x, z, yaw);
  }
  site.put([crag([2.5, 3.6, 2], slag[0]!, 4)], 0, 11);
  addButtes(site, sandstone);
  for (const index of range(9)) {
    // They break out of the meteor's top and foot in turn.
    const [tilt, out, high] = index % 2 ? [-64, 1.2, 0.3] : [-30, 0.4, 2.5];
    // The shard is tilted and moved out before put turns it, so the yaws from -96 to 96 degrees
    // fan the shards around the side that faces the fighters.
    const shard = crystal(0.3, 1.6 + (index % 3) * 0.5, LAVA).turn(tilt, 0, 0);
    site.put([shard.move(0, 0, -out)], 0, 10.8, (index - 4) * 24, 1, high);
  }
  site.put([puddle(2, 2.6, glowing(0xe8541c)), puddle(5, 2.1, glowing(0xffb040), 1)], 0, 10.2);
  site.shine([0, 1.4, 8.8], LAVA, 2.6);
  site.glow(
    beam(
      [
        [2.9, 0, 0.3],
        [3.6, 4, 0],
      ],
      LAVA,
    ).translate(0, 0, 10.6),
  );
  // Eleven steps of 32.7 degrees nearly close the circle.
  for (const index of range(11)) {
    const length = 3.4 + ((index * 7) % 4) * 0.9;
    // The same index and length give both cracks the same path. The narrow bright one lies a layer
    // higher, which leaves a dark red border on either side.
    const seam = [...crack(index, length, 0.3, glowing(0x9c2c10)), ...crack(index, length, 0.13, glowing(0xffa838), 1)];
    // The move comes before the yaw, so each seam starts 1 m away from the impact.
    site.put(
      seam.map((solid) => solid.move(0, 0, 1)),
      0,
      IMPACT,
      index * 32.7 + 10,
    );
  }
  site.lamp([0, 1.5, IMPACT], LAVA, 7, 0.8);
  site.put(sandbags(4), 4, -5.2, -24);
  site.put(sandbags(4), -4, -5.2, 24);
  site.put(tankTrap(), 4.2, -2.2, 20, 0.8);
  site.put(drum(rust), -4.3, -2.2, 0, 0.85);
  site.put(banner(), 4.6, 1.4, 20, 0.7);
  site.put(banner(), -4.6, 1.4, -20, 0.7);
  strew(site, 70, (seed) => [pebble(pick([...slag, ...sandstone], seed), seed)]);
  addSparks(site, 30, 0xffa040, [0, 10]);
  return site.pack({ name: 'crater', floor, haze: 0xc8906a });
}
