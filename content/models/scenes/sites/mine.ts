/*
 * Builds an ore mine with a bending railway, a timbered entrance at the back and glowing burrows.
 * The curve in trackAt is the shared reference: the gravel on the floor, the sleepers, the rails
 * and the cart all take their sideways position from it, so a change there moves them together.
 * The local builders return solids around their own origin, and the exported function sets them
 * down in a ModeSite, pairs the glowing ones with lights and packs the result.
 */
import { range } from 'es-toolkit';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, type Point, type Solid, tube } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { coats, fade, noise, paintedFloor, slabs, steps } from './floors';
import { ModeSite } from './ModeSite';
import {
  addCliffs,
  addLantern,
  block,
  crag,
  crate,
  crystals,
  iron,
  pebble,
  pick,
  rod,
  rust,
  strew,
  timber,
} from './props';

const stones = [paint(0x74625a), paint(0x5e5050), paint(0x887262)];
/**
 * ORE and SWARM stay plain numbers instead of paints, because the same value colours both the
 * solids and the lights that go with them.
 */
const ORE = 0x48d8ff;
const SWARM = 0xb4e838;

/** Returns the sideways offset of the track. */
const trackAt = (z: number): number => -2.2 * fade(z, 5, -9);

/**
 * Joints are multiplied by a second noise, so cracks show only in patches. The last coat measures
 * the distance from trackAt(z) and adds noise to it, which gives the gravel a ragged edge that
 * follows the rails.
 */
const floor = paintedFloor('sand', (x, z) =>
  coats(
    0x8a6c54,
    [0x62504a, fade(noise(x, z, 2.2), 0.42, 0.62)],
    [0x3a2e2c, fade(slabs(x, z, 1.1).joint, 0.1, 0.02) * fade(noise(x, z, 3), 0.4, 0.6) * 0.7],
    [0x54504e, fade(Math.abs(x - trackAt(z)) + noise(x, z, 0.5) * 0.6, 1.6, 1.2) * 0.9],
  ),
);

/**
 * Each sleeper turns by the sideways change of the track over one metre, times about 57 degrees
 * per radian. A change of -0.2 gives roughly -11 degrees, close enough for so gentle a bend. The
 * turn must come before the move, or the sleeper would swing round the site's origin.
 */
const track = (): Solid[] => [
  ...steps(-10, 12, 0.8).map((z) =>
    block(1.7, 0.035, 0.24, timber)
      .turn(0, (trackAt(z + 0.5) - trackAt(z - 0.5)) * 57, 0)
      .move(trackAt(z), 0, z),
  ),
  ...[-0.55, 0.55].map((side) =>
    tube(
      range(-10, 13).map((z): Point => [trackAt(z) + side, 0.05, z]),
      [0.055],
      paint(0xb8bcc4),
      { sides: 4, up: [0, 1, 0] },
    ),
  ),
];

/** Two posts and a cap that hold up the roof. */
const timbering = (width: number, height: number): Solid[] => [
  box(width + 0.9, 0.4, 0.46, timber, 0.04).move(0, height, 0),
  ...[1, -1].flatMap((side) => [
    block(0.38, height, 0.38, timber, 0.04).move((side * width) / 2, 0, 0),
    rod([(side * width) / 2, height - 0.9, 0], [side * (width / 2 - 0.8), height, 0], 0.14, timber),
  ]),
];

/**
 * Four sides make the lathe a square tub, which the scale then lengthens along z. The profile
 * climbs the outside, crosses the rim at 0.98 and drops to 0.8 in the middle, where the stone
 * paint forms the load. The wheels are short rods of radius 0.2 at height 0.2, so they just touch
 * the ground.
 */
const cart = (): Solid[] => [
  lathe(
    [
      [0.6, 0.25],
      [0.78, 0.9],
      [0.84, 0.98],
      [0.7, 0.98],
      [0, 0.8],
    ],
    [rust, iron, iron, stones[1]!],
    4,
    { crease: 10 },
  ).scale(0.9, 1, 1.25),
  ...[-0.42, 0.42].flatMap((z) =>
    [1, -1].map((side) => rod([side * 0.4, 0.2, z], [side * 0.52, 0.2, z], 0.2, iron, 8)),
  ),
  ...[-0.3, 0.3].flatMap((z, seed) => crystals(ORE, seed).map((solid) => solid.scale(0.6).move(0, 0.8, z))),
];

/** A hole that the swarm has dug, low enough to walk over. */
const burrow = (): Solid[] => [
  lathe(
    [
      [0.95, 0],
      [0.7, 0.16],
      [0.56, 0.1],
      [0.46, 0.03],
      [0, 0.02],
    ],
    [stones[2]!, stones[1]!, glowing(0x6a8a20), glowing(0x141808)],
    9,
    { caps: 'none', crease: 20 },
  ),
  ...range(3).map((egg) =>
    ball(0.13, glowing(SWARM), 6)
      .scale(1, 1.3, 1)
      .move(0, 0.16, 0.9)
      .turn(0, egg * 22, 0),
  ),
];

/** The experience dungeon: an ore mine that the swarm has riddled with holes. */
export function mine(): SceneFiles {
  const site = new ModeSite({
    sun: [-0.3, 0.9, -0.3],
    sunColor: [0.36, 0.34, 0.34],
    skyColor: [0.46, 0.46, 0.56],
    groundColor: [0.4, 0.32, 0.3],
  });
  // The gap of 2 leaves out rocks of the innermost row behind the centre, where the entrance
  // stands.
  addCliffs(site, stones, 3.6, 2);
  site.add(...track());
  // The nearly black panel stands 0.9 behind the frame and is slightly larger than the opening, so
  // it fills the view through it as the dark of the tunnel.
  site.put([...timbering(3.2, 2.7), block(3.4, 2.8, 0.1, glowing(0x0c0a10)).move(0, 0, 0.9)], 0, 8.8);
  site.put([crag([2.6, 2, 1.4], stones[0]!, 3)], 0, 10.4, 0, 1, 3.2);
  for (const side of [1, -1]) {
    for (const z of [5, 0.4]) site.put(timbering(2.4, 2.4), side * 4.9, z, side * 80);
    addLantern(site, side * 2.3, 8);
    addLantern(site, side * 4.1, 2.6);
  }
  addLantern(site, 3.1, -4.6, 0xffc060, 0.7);
  // The size sets the scale, the seed and the light together. For 1.5 the seed is 15, the light
  // hangs at 0.9 and its strength is 1.2.
  for (const [x, z, size] of [
    [3.9, 7.2, 1.5],
    [-4.2, 6.6, 1.7],
    [4, -0.8, 1],
    [-3.7, -1.8, 1.1],
  ] as const) {
    site.put(crystals(ORE, Math.round(size * 10)), x, z, 0, size);
    site.shine([x, size * 0.6, z], ORE, size * 0.8);
  }
  for (const [x, z] of [
    [2.6, 5.6],
    [-2.5, 4.4],
    [2.8, 1.2],
  ] as const) {
    site.put(burrow(), x, z, z * 50);
    site.lamp([x, 0.8, z], SWARM, 2.4, 0.6);
  }
  site.put(cart(), trackAt(-5), -5, 12, 0.9);
  site.put(crate('wood'), 2, -5.2, 20, 0.9);
  // Seeds that divide by nine, from 0 to 72, give nine small ore crystals among 71 pebbles.
  strew(site, 80, (seed) =>
    seed % 9 ? [pebble(pick(stones, seed), seed)] : crystals(ORE, 1).map((one) => one.scale(0.22)),
  );
  site.lamp([0, 4, 1.5], 0xffd8a8, 10, 0.8);
  return site.pack({ name: 'mine', floor, haze: 0x18141a });
}
