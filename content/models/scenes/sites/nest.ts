/*
 * Builds an overgrown underground station: a straight track between two platforms that ends at a
 * glowing mass. The builders return solids round their own origin with the front towards −z, and
 * most take a seed that varies shape and flesh colour. The exported function mirrors them along
 * both sides through a small row helper, which also hands out the seeds, and adds lights where
 * something glows. Paints are shared by the whole module, and pack must follow the last addition.
 */
import { range } from 'es-toolkit';
import { chance } from '#content/models/kit/chance';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, type Point, type Solid, tube } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { blob } from '../plants';
import { coats, fade, noise, paintedFloor } from './floors';
import { ModeSite } from './ModeSite';
import { addSparks, bone, pebble, strew } from './props';

const concrete = paint(0x8a9490);
const tiles = paint(0x6fa098);
const rail = paint(0x9aa4ac);
const sleeper = paint(0x5a5048);
const warning = paint(0xd8b030);
const flesh = [paint(0x9a3c58), paint(0x7a2c4c), paint(0xb4586a)];
const shell = paint(0xa8b878);
const bile = glowing(0x9ae040);
const pulse = glowing(0xff5a78);

/**
 * Wraps round the three flesh paints, so fleshOf(4) is the second one. The index must not be
 * negative, since the remainder would be negative too and find no paint.
 */
const fleshOf = (index: number) => flesh[index % flesh.length]!;

/** A railway track, flat enough for the fighters to walk over. */
const track = (): Solid[] => [
  ...range(-18, 18).map((step) => box(2.7, 0.04, 0.3, sleeper).move(0, 0.01, step * 0.9)),
  ...[-0.85, 0.85].map((x) => box(0.1, 0.08, 33, rail).move(x, 0.03, 0)),
];

/**
 * The yellow strip is centred at 0.72 and 0.04 thick, so it lies exactly on the slab's top at 0.7.
 * The length of 12 equals the spacing of the platforms in nest(), which makes them join without a
 * gap.
 */
const platform = (): Solid[] => [
  box(12, 0.7, 4, concrete).move(0, 0.35, 0),
  box(12, 0.04, 0.3, warning).move(0, 0.72, -1.7),
  box(12, 6, 0.5, tiles).move(0, 3, 2.2),
];

/** A tiled pillar that a tendril has wound round. */
const pillar = (seed: number): Solid[] => [
  box(0.8, 3.4, 0.8, tiles, 0.06).move(0, 2.2, 0),
  box(0.86, 0.3, 0.86, warning).move(0, 1.5, 0),
  tube(
    range(14).map((step): Point => [0.56 * Math.sin(seed + step), 0.6 + step * 0.24, 0.56 * Math.cos(seed + step)]),
    [0.2, 0.14, 0.05],
    fleshOf(seed),
    { sides: 6 },
  ),
];

/**
 * Six profile points make five bands, painted from the bottom up: a flesh foot, three bands of
 * shell and a glowing tip.
 */
const egg = (): Solid =>
  lathe(
    [
      [0.2, 0],
      [0.36, 0.22],
      [0.38, 0.46],
      [0.28, 0.74],
      [0.17, 0.84],
      [0.01, 0.88],
    ],
    [fleshOf(0), shell, shell, shell, bile],
    9,
  );

function eggs(seed: number): Solid[] {
  const random = chance(seed);
  const clutch = range(3 + (seed % 3)).map((index) => {
    // Steps of 2.4 radians with a distance that grows by the square root spread the eggs evenly
    // like seeds in a flower head. The first egg sits in the centre, the second 0.51 away and a
    // fifth 1.02 away, still within the 1.2 of the flesh beneath.
    const angle = index * 2.4 + seed;
    const away = 0.36 * Math.sqrt(index * 2);
    return egg()
      .scale(0.7 + random() * 0.5)
      .move(Math.sin(angle) * away, 0.08, Math.cos(angle) * away);
  });
  return [blob(1.2, fleshOf(seed), seed).scale(1, 0.18, 1), ...clutch];
}

/**
 * Both blobs share a seed but differ in size and flatness. The inner one is about 0.09 high
 * against 0.06 for the outer, so the glowing pool shows above its fleshy rim.
 */
const slime = (seed: number): Solid[] => [
  blob(0.85, fleshOf(1), seed, 11).scale(1.3, 0.07, 0.8),
  blob(0.62, bile, seed, 11).scale(1.3, 0.14, 0.8),
];

/** Tendrils that creep over the floor towards −z. */
function veins(seed: number): Solid[] {
  const random = chance(seed);
  return range(3).map((strand) => {
    // The length is drawn before the seven sideways shifts of the same strand. A draw added or
    // moved here changes the values that follow it.
    const long = 2 + random() * 1.8;
    const path = range(7).map((step): Point => {
      const share = step / 6;
      // The strands start 0.5 apart and end 1.9 apart, each point shifted by up to 0.25. For
      // strand 2 the last point lies near x = 1.9 and at z = 0.6 - long.
      return [(strand - 1) * (0.5 + 1.4 * share) + (random() - 0.5) * 0.5, 0.03, 0.6 - share * long];
    });
    return tube(path, [0.2, 0.11, 0.02], fleshOf(seed + strand), { sides: 6, up: [0, 1, 0] });
  });
}

function growth(seed: number): Solid[] {
  const random = chance(seed);
  return range(4).flatMap((index) => {
    const [x, y, z] = [(random() - 0.5) * 2, 0.5 + random() * 0.9, (random() - 0.5) * 1.2];
    const radius = 0.7 + random() * 0.4;
    // The glowing ball sits above the lump's centre and towards −z, by 0.7 of the radius, so it is
    // set into the side that faces the front. On a lump of radius 0.7 it stands out by about 0.13.
    return [
      blob(radius, fleshOf(index), seed + index).move(x, y, z),
      ball(0.2, pulse, 7).move(x, y + 0.4, z - radius * 0.7),
    ];
  });
}

/** The mass that blocks the tunnel, held by ribs, with a glowing mouth. */
const heart = (): Solid[] => [
  blob(3, fleshOf(1), 5, 12).scale(1.2, 1, 0.8).move(0, 1.6, 1),
  ball(1.3, pulse, 12).scale(1, 1.1, 0.6).move(0, 1.4, -1.1),
  ...range(-3, 4).map((rib) =>
    tube(
      [
        [rib * 1.05, 0, -2.6 + Math.abs(rib) * 0.3],
        [rib * 0.95, 1.5, -2.1 + Math.abs(rib) * 0.3],
        [rib * 0.7, 3.1, -1.4 + Math.abs(rib) * 0.2],
        [rib * 0.3, 4.4, 0.2],
      ],
      [0.26, 0.17, 0.1],
      paint(0xd8ccb0),
      { sides: 7, up: [1, 0, 0] },
    ),
  ),
];

/**
 * In the last coat Math.max ignores z below 1, so near the camera only the distance from the
 * middle counts. Further back both count, and the flesh closes in on the track: at x = 0 and z = 8
 * the distance is already 4.9 before noise.
 */
const floor = paintedFloor('stone', (x, z) =>
  coats(
    0x687c7c,
    [0x44504c, fade(noise(x, z, 1.8), 0.45, 0.7)],
    [0x403c38, fade(Math.abs(x) + noise(x, z, 0.5) * 0.5, 2, 1.7)],
    [0x6c2c44, fade(Math.hypot(x * 1.15, Math.max(0, z - 1) * 0.7) + noise(x, z, 1) * 2.4, 5, 5.8) * 0.9],
  ),
);

/** The zombies' nest: an underground station that the swarm has grown over. */
export function nest(): SceneFiles {
  const site = new ModeSite({
    sun: [-0.3, 0.88, -0.36],
    sunColor: [0.4, 0.48, 0.46],
    skyColor: [0.44, 0.52, 0.54],
    groundColor: [0.38, 0.32, 0.38],
  });
  site.add(...track());
  site.put(heart(), 0, 11.4, 0, 0.85);
  // The heart is scaled and set at z = 11.4, which puts the front of its mouth near 9.8. The light
  // hangs ahead of that, so it falls on the surface instead of starting inside it.
  site.shine([0, 1.4, 9], 0xff5a78, 2);
  for (const side of [1, -1]) {
    // Shifts z by half a metre each way, so the two sides are not mirror images: -8 becomes -7.5
    // on the right and -8.5 on the left. The seeds are 3, 5, 7 on side 1 and 1, 3, 5 on side -1.
    // The added 2 keeps them positive, which fleshOf needs.
    const row = (places: readonly number[], put: (z: number, seed: number) => void): void => {
      for (const [index, z] of places.entries()) put(z + side * 0.5, 2 * index + side + 2);
    };
    row([-8, 4, 16], (z) => site.put(platform(), side * 6.6, z, side * 90));
    row([0, 4.4, 8.8], (z, seed) => site.put(pillar(seed), side * 5.2, z));
    row([-5.6, -1, 3, 7], (z, seed) => {
      // z already includes the shift, so the first clutch arrives as -5.1 or -6.1 and is the one
      // placed closer in. At 2.7 its flesh still ends short of the sleepers.
      const x = side * (z < -4 ? 2.7 : 4.2);
      site.put(eggs(seed), x, z, 0, 0.85);
      site.lamp([x, 1.4, z], 0x9ae040, 3.8, 0.55);
    });
    row([6.4], (z, seed) => site.put(slime(seed), side * 2.5, z, 0, 0.7));
    // Veins creep towards their own −z, and the quarter turn by side points that at the track from
    // both sides.
    row([-3, 1, 5], (z, seed) => site.put(veins(seed), side * 4.2, z, side * 90, 0.8));
    row([2, 6.6], (z, seed) => site.put(growth(seed), side * 5.7, z, side * 70));
    site.put(growth(side + 2), side * 3.8, 11.4, 0, 1.5);
    site.put(growth(side + 6), side * 3.4, 16, 0, 3.2);
  }
  strew(site, 44, (seed) => (seed % 4 ? [pebble(concrete, seed, 0.1)] : bone()));
  site.lamp([0, 4, 1], 0xd8f0e8, 10, 0.6);
  addSparks(site, 20, 0xb0f060);
  return site.pack({ name: 'nest', floor, haze: 0x1a1e24 });
}
