/*
 * Builds a desert gorge and returns it as scene files. The floor's colours are a function of x and
 * z that is set up once when the module loads, while each call fills a new ModeSite with rock,
 * bones, a wreck and scatter, and packs it at the end.
 */
import { paint } from '#content/models/kit/Paints';
import type { SceneFiles } from '#content/models/kit/stage';
import { hoverCar } from '../machines';
import { place } from '../place';
import { coats, fade, noise, paintedFloor, slabs } from './floors';
import { ModeSite, rim } from './ModeSite';
import {
  addButtes,
  addCliffs,
  bone,
  cactus,
  drum,
  pebble,
  pick,
  ribcage,
  rust,
  skull,
  strew,
  tuft,
  tyre,
} from './props';

const strata = [paint(0xd8a070), paint(0xc08458), paint(0xe4b888)];

const floor = paintedFloor('sand', (x, z) => {
  // The bed winds up to 1.4 m to either side of x = 0. It is full where the sum is 2.2 or less and
  // gone from 2.8 on: x = 2, z = 0 and a noise of 0.5 give 2.6, so bed is about 0.26.
  const bed = fade(Math.abs(x - Math.sin(z * 0.35) * 1.4) + noise(x, z, 1.3) * 1.2, 2.8, 2.2);
  const ripple = Math.sin((z + x * 0.5 + noise(x, z, 1.5) * 1.6) * 9);
  // Multiplying the joints by bed keeps the cracks in the mud from running up the banks.
  return coats(
    0xdcae78,
    [0xc08c58, fade(ripple, 0.2, 1) * 0.6],
    [0xbc9870, bed],
    [0x7c5c40, bed * fade(slabs(x, z, 0.8).joint, 0.1, 0.02) * 0.8],
  );
});

/** The exploration's wasteland: a dry river between cliffs, with the bones of a giant. */
export function canyon(): SceneFiles {
  const site = new ModeSite({
    sun: [-0.5, 0.78, -0.35],
    sunColor: [0.66, 0.54, 0.36],
    skyColor: [0.5, 0.5, 0.6],
    groundColor: [0.6, 0.46, 0.34],
  });
  addCliffs(site, strata, 2.2, 4.2);
  addButtes(site, strata);
  site.put([...ribcage(), ...place(skull(), 0, -1.6, 0, 0.9)], -0.6, 10.2, 55, 2.3);
  // Rust replaces each glowing paint, so the wreck has no burning lights.
  const wreck = hoverCar(0x4c9498).map((solid) =>
    solid.with((face) => (face.paint.glow ? { ...face, paint: rust } : face)),
  );
  site.put(
    wreck.map((solid) => solid.turn(12, 0, 14)),
    3.7,
    6.4,
    150,
    0.8,
    -0.1,
  );
  site.put(skull(), -2.5, -5.5, -30);
  site.put(tyre(), 4, 4.4);
  site.put(drum(rust), 3, -5.4, 0, 1, -0.3);
  for (const { x, z, far, seed } of rim(9, 0))
    if (Math.abs(x) > 3.6) site.put(cactus(), x, z, seed * 20, 0.6 + far * 0.6);
  // Of twenty seeds in a row, fifteen give a pebble, four a tuft and one, the multiple of 20, a
  // bone.
  strew(site, 80, (seed) =>
    seed % 4 ? [pebble(pick(strata, seed), seed)] : seed % 20 ? tuft(paint(0xb8a050)) : bone(),
  );
  return site.pack({ name: 'canyon', floor, haze: 0xe8c498 });
}
