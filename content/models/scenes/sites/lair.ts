/*
 * Builds a dim cave around a nest of twigs, with a huge glowing skull behind it and ribs along
 * both sides. NEST is the nest's place along z and ties the painted ground to the ring of twigs;
 * the skull, ribs and lights have positions of their own. Glowing crystals from rim light the
 * edges, and claw marks and bones are spread over the ground in front.
 */
import { range } from 'es-toolkit';
import { glowing, paint } from '#content/models/kit/Paints';
import type { SceneFiles } from '#content/models/kit/stage';
import { coats, fade, noise, paintedFloor, slabs, stroke } from './floors';
import { ModeSite, rim } from './ModeSite';
import {
  addButtes,
  addCliffs,
  addSparks,
  bone,
  crystals,
  pebble,
  pick,
  ribcage,
  rod,
  skull,
  strew,
  tusk,
} from './props';

const stones = [paint(0x6a5c7c), paint(0x564a6a), paint(0x7c6c88)];
const twigs = [paint(0x8a6440), paint(0xb08a52), paint(0x6a4a34)];
const EMBER = 0xff7a38;
const NEST = 4.2;

const floor = paintedFloor('sand', (x, z) => {
  // Noise on x bends the joints, which would otherwise be straight. The shade is one value for a
  // whole slab, so each slab gets its own tone.
  const { joint, shade } = slabs(x + noise(x, z, 1) * 0.4, z, 1.7);
  const fromNest = Math.hypot(x, z - NEST) + noise(x, z, 0.7) * 0.9;
  // The nest's coat has full cover up to 3.2, which hides the slabs and joints below it. The
  // darker middle goes on top of that.
  return coats(
    0x665a76,
    [0x8a7678, shade * 0.7],
    [0x2c2438, fade(joint, 0.14, 0.03) * 0.85],
    [0x4a3c52, fade(noise(x, z, 3), 0.5, 0.7) * 0.7],
    [0x8c6a48, fade(fromNest, 3.9, 3.2)],
    [0x5a3a30, fade(fromNest, 2.8, 1) * 0.8],
  );
});

/** The den of a personal boss: a nest in a cave, between the ribs of a giant and the bones of its prey. */
export function lair(): SceneFiles {
  const site = new ModeSite({
    sun: [0.35, 0.85, -0.3],
    sunColor: [0.42, 0.42, 0.52],
    skyColor: [0.44, 0.42, 0.58],
    groundColor: [0.4, 0.3, 0.38],
  });
  addCliffs(site, stones, 4, 3);
  addButtes(site, stones);
  site.put(skull(glowing(EMBER)), 0, 9.9, 0, 3, 0.1);
  for (const side of [1, -1]) {
    site.shine([side * 0.7, 1.7, 9.2], EMBER, 0.6);
    // Towards the camera the ribs get shorter, from 4.2 to 2.4, and stand further apart, from 3.7
    // to 4.69 m off the centre, which opens the cage to the fighters.
    for (const rib of range(4)) {
      site.put(
        [tusk(4.2 - rib * 0.6, 0.3 - rib * 0.03)],
        side * (3.7 + rib * 0.33),
        8.6 - rib * 2,
        side * (60 + rib * 10),
      );
    }
  }
  // Steps of 137.5 degrees, the golden angle, spread the twigs evenly without spokes. Each is
  // first turned by -30 to 29 degrees about its own middle, then moved 2.5 to 2.95 m out and swung
  // around the nest, so the order of the calls matters.
  for (const index of range(70)) {
    const twig = rod([-0.6, 0.03, 0], [0.6, 0.08 + (index % 3) * 0.05, 0], 0.035, pick(twigs, index), 3);
    const laid = twig.turn(0, ((index * 37) % 60) - 30, 0).move(0, 0, 2.5 + (index % 4) * 0.15);
    site.put([laid], 0, NEST, index * 137.5);
  }
  for (const { x, z, seed } of rim(11, -0.1)) {
    const color = seed % 2 ? 0xc060ff : EMBER;
    // Leaves the space around the skull and the camera's end free of crystals and their lights.
    if (z > 8 || z < -4) continue;
    site.put(crystals(color, seed), x, z, 0, 0.9);
    site.shine([x, 0.7, z], color, 0.9);
  }
  // Three curved scratches, 1.6 m long. The sine makes them 0.02 m wide at the ends and 0.14 m in
  // the middle.
  const claws = [-0.3, 0, 0.3].map((x) =>
    stroke(
      range(5).map((step) => [x + step * step * 0.02, step * 0.4]),
      (share) => 0.02 + 0.12 * Math.sin(share * Math.PI),
      paint(0x2a2030),
    ),
  );
  site.put(claws, 1.6, -2, 30);
  site.put(claws, -1.4, -4.4, -50);
  // Beside the nest, since the team runs in across the whole width below it.
  site.put(ribcage(), 3.1, 7, -60, 0.9);
  site.put(skull(), -3.1, 7.2, -50, 0.8);
  strew(site, 22, bone);
  strew(site, 50, (seed) => [pebble(pick(stones, seed), seed)]);
  site.lamp([0, 4, 3], 0xffc8a0, 10, 0.8);
  addSparks(site, 18, EMBER);
  return site.pack({ name: 'lair', floor, haze: 0x1c142a });
}
