/*
 * Makes the parts of an underground nest and hands them to roadScene, together with the item list,
 * light, fog and sky. Each maker returns solids around the origin, and those that take a seed use
 * it for the shape, the flesh colour or both. The growths share one set of paints: fleshOf cycles
 * through the flesh tones, while bile and pulse glow. The lamps are chosen separately by kind, in
 * colours that match the glowing parts.
 */
import { range } from 'es-toolkit';
import { Vector3 } from 'three';
import { nestItems } from '#content/maps/nest';
import { chance } from '../kit/chance';
import { glowing, paint } from '../kit/Paints';
import { ball, box, lathe, type Point, type Solid, tube } from '../kit/Solid';
import type { SceneFiles } from '../kit/stage';
import { blob } from './plants';
import { roadScene } from './roads';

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
 * The remainder wraps any whole index from 0 up, so 4 gives the second tone. A negative or
 * fractional index would find no paint.
 */
const fleshOf = (index: number) => flesh[index % flesh.length]!;

/** Flat enough for the fighters to walk over. */
const track = (): Solid[] => [
  ...range(-18, 18).map((step) => box(2.7, 0.05, 0.3, sleeper).move(0, 0.04, step * 0.9)),
  ...[-0.85, 0.85].map((x) => box(0.1, 0.08, 33, rail).move(x, 0.08, 0)),
];

/**
 * The floor is at y 0.7, and the warning strip lies directly on it near the −z edge. The wall
 * closes the +z side.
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
 * Six profile points make five bands, with one paint for each from the bottom up, so only the tip
 * glows.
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
  // The seed gives three to five eggs: seed 7 leaves 7 % 3 = 1 and so makes four.
  const clutch = range(3 + (seed % 3)).map((index) => {
    const angle = index * 2.4 + seed;
    // The square root keeps the eggs about equally dense as they spiral outwards. Egg 0 stands in
    // the middle, egg 1 at 0.51 and egg 4 at 1.02.
    const away = 0.36 * Math.sqrt(index * 2);
    return egg()
      .scale(0.7 + random() * 0.5)
      .move(Math.sin(angle) * away, 0.08, Math.cos(angle) * away);
  });
  return [blob(1.2, fleshOf(seed), seed).scale(1, 0.18, 1), ...clutch];
}

/**
 * The bile is narrower but scaled less flat, so it stands out above the flesh around it.
 */
const slime = (seed: number): Solid[] => [
  blob(0.85, fleshOf(1), seed, 11).scale(1.3, 0.07, 0.8),
  blob(0.62, bile, seed, 11).scale(1.3, 0.14, 0.8),
];

/** Tendrils that creep over the floor towards −z. */
function veins(seed: number): Solid[] {
  const random = chance(seed);
  return range(3).map((strand) => {
    const long = 2 + random() * 1.8;
    const path = range(7).map((step): Point => {
      const share = step / 6;
      // The strands start 0.5 apart and end 1.9 apart, each point shifted sideways by up to 0.25.
      // With long at 3 the path runs from z 0.6 to −2.4.
      return [(strand - 1) * (0.5 + 1.4 * share) + (random() - 0.5) * 0.5, 0.03, 0.6 - share * long];
    });
    // Neighbouring strands get different tones, because flesh holds three and strand adds 0, 1 or
    // 2.
    return tube(path, [0.2, 0.11, 0.02], fleshOf(seed + strand), { sides: 6, up: [0, 1, 0] });
  });
}

function growth(seed: number): Solid[] {
  const random = chance(seed);
  return range(4).flatMap((index) => {
    const [x, y, z] = [(random() - 0.5) * 2, 0.5 + random() * 0.9, (random() - 0.5) * 1.2];
    const radius = 0.7 + random() * 0.4;
    // The glowing ball goes 0.7 of the radius towards −z, so it breaks through the front of its
    // blob instead of being buried in it.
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

export const nest = (): SceneFiles =>
  roadScene({
    name: 'nest',
    light: {
      sun: new Vector3(-0.3, 0.88, -0.36).normalize().toArray(),
      sunColor: [0.46, 0.56, 0.54],
      skyColor: [0.4, 0.48, 0.5],
      groundColor: [0.38, 0.32, 0.38],
    },
    items: nestItems,
    makers: { track, platform, pillar, eggs, slime, veins, growth, heart },
    // Only hearts and eggs give light, and other kinds return undefined. The heart's lamp stands 4
    // in front of it, clear of the mouth and the ribs, so that it lights them from outside.
    lampOf: ({ kind, x, z }) => {
      if (kind === 'heart') return { at: [x, 2, z - 4], color: 0xff5a78, reach: 10, strength: 1.2 };
      return kind === 'eggs' ? { at: [x, 1.4, z], color: 0x9ae040, reach: 3.8, strength: 0.55 } : undefined;
    },
    ground: 'street',
    strips: [['mud', 2, 0.8]],
    tints: [0xc8d4d0, 0xbcc8c8, 0xb4bcc0],
    straight: true,
    fog: { start: 24, range: 50, color: [0.1, 0.12, 0.14] },
    sky: { horizon: 0x1c2226, middle: 0x12161a, zenith: 0x080a0e, glow: 0x5a2438, at: [-8, -8, 40] },
  });
