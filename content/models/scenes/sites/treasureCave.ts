/*
 * Fills a ModeSite with cliffs, heaps of gold, chests and fires, and packs it as a scene. Helpers
 * build each prop around its own origin, and `treasureCave` sets its place, turn and size. `coin`
 * is the smallest part: heaps are covered with coins, chests hold a shrunken heap, and loose coins
 * are strewn over the floor. Seeds pick the paints and tilts, so the cave is the same each time.
 */
import { range } from 'es-toolkit';
import { chance } from '#content/models/kit/chance';
import { glowing, paint } from '#content/models/kit/Paints';
import { box, lathe, type Solid, tube } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { tongue } from '../campGear';
import { coats, fade, noise, paintedFloor, ring, slabs } from './floors';
import { ModeSite, rim } from './ModeSite';
import { addCliffs, addSparks, block, crystals, iron, pick, strew } from './props';

const stones = [paint(0x4c5a78), paint(0x3e4866), paint(0x5c6884)];
const golds = [paint(0xffc838), paint(0xf0a420), paint(0xffe478)];
const gems = [0xff4868, 0x48e0c0, 0xb070ff];
const GLEAM = 0xffc040;

/**
 * `out` grows from a point at z = 1.2, and more slowly along z, so the clear middle is longer than
 * it is wide. Gold first shows in the joints, from about 3 to 4.4, and covers the slabs from 5 to
 * 5.8. The joints are darkened before that, so the gold lies over the dark.
 */
const floor = paintedFloor('sand', (x, z) => {
  const { joint, shade } = slabs(x, z, 1.4);
  const out = Math.hypot(x, (z - 1.2) * 0.62) + noise(x, z, 1.2) * 1.8;
  return coats(
    0x4e5672,
    [0x6e6e78, shade],
    [0x262a40, fade(joint, 0.13, 0.03)],
    [0xb88428, fade(joint, 0.13, 0.03) * fade(out, 3, 4.4)],
    [0xc88c28, fade(out, 5, 5.8)],
  );
});

const coin = (seed: number): Solid =>
  lathe(
    [
      [0.12, 0],
      [0.12, 0.035],
    ],
    pick(golds, seed),
    6,
    { caps: 'high', crease: 100 },
  ).lift(0.25);

/**
 * The mound and its coins share `heightAt`, a cosine bell that gives 0.7 in the middle, 0.35
 * halfway and 0 at the rim. A change to the curve therefore moves the coins too.
 */
function hoard(seed: number): Solid[] {
  const random = chance(seed);
  const heightAt = (out: number): number => 0.35 * (1 + Math.cos(out * Math.PI));
  const mound = lathe(
    [1, 0.75, 0.5, 0.25, 0].map((out) => [out * 1.2, heightAt(out)]),
    golds[1]!,
    9,
    { caps: 'none' },
  );
  // The square root spreads the coins evenly over the area instead of crowding them in the middle,
  // and the golden angle of 137.5 degrees keeps them from forming rows. Each coin is tilted before
  // it moves outwards, so it tilts around itself and not around the heap.
  const coins = range(26).map((index) => {
    const out = Math.sqrt((index + 0.5) / 26);
    return coin(index)
      .scale(0.85)
      .turn(10 + random() * 40, 0, random() * 40 - 20)
      .move(0, heightAt(out) + 0.04, out * 1.2)
      .turn(0, index * 137.5, 0);
  });
  return [mound.lift(-0.18), ...coins];
}

function chest(): Solid[] {
  const wood = paint(0xb0382c);
  // A lid or a band over it. Corners below the middle are pulled up to 0, which leaves a flattened
  // half cylinder. It then moves by −0.36 so that its rear edge lies on the x axis, turns 105
  // degrees around that edge, and goes to the top rear edge of the box. Turning before the first
  // move would swing it around its middle.
  const arch = (x: number, half: number, radius: number, color = wood): Solid =>
    tube(
      [
        [x - half, 0, 0],
        [x + half, 0, 0],
      ],
      [radius],
      color,
      { sides: 10, up: [0, 1, 0] },
    )
      .map((corner) => corner.setY(Math.max(corner.y, 0) * 0.8))
      .move(0, 0, -0.36)
      .turn(105, 0, 0)
      .move(0, 0.56, 0.36);
  return [
    block(1.1, 0.55, 0.72, wood),
    arch(0, 0.55, 0.36),
    ...[-0.45, 0.45].flatMap((x) => [block(0.14, 0.57, 0.76, golds[0]!).move(x, 0, 0), arch(x, 0.07, 0.39, golds[0])]),
    box(0.2, 0.24, 0.06, golds[2]!).move(0, 0.38, -0.38),
    ...hoard(1).map((solid) => solid.scale(0.42, 0.4, 0.3).move(0, 0.55, 0)),
  ];
}

/**
 * Rows of 3, 2 and 1. Subtracting half of `count - 1` centres each row, so the two in the second
 * row sit at −0.145 and 0.145, over the gaps below.
 */
const ingots = (): Solid[] =>
  [3, 2, 1].flatMap((count, row) =>
    range(count).map((index) =>
      block(0.24, 0.15, 0.55, pick(golds, index + row))
        .move((index - (count - 1) / 2) * 0.29, row * 0.15, 0)
        .lift(0.2),
    ),
  );

const brazier = (): Solid[] => [
  lathe(
    [
      [0.4, 0],
      [0.22, 0.3],
      [0.18, 1.3],
      [0.5, 1.65],
    ],
    [iron, stones[2]!, golds[1]!],
    8,
  ),
  tongue(0.36, 0.7, 0xff8028).move(0, 1.6, 0),
  tongue(0.22, 1, 0xffd860).move(0, 1.6, -0.14),
];

/** A cave in which gold lies in heaps around its keeper. */
export function treasureCave(): SceneFiles {
  const site = new ModeSite({
    sun: [0.3, 0.85, -0.42],
    sunColor: [0.46, 0.42, 0.36],
    skyColor: [0.46, 0.5, 0.64],
    groundColor: [0.6, 0.44, 0.24],
  });
  addCliffs(site, stones, 4, 3.4);
  // Odd seeds also get crystals, pulled towards the middle so that they stand in front of their
  // heap.
  for (const { x, z, far, seed } of rim(16, 0.45)) {
    site.put(hoard(seed), x, z, 0, 0.85 + far * 0.7);
    site.lamp([x, 2, z], GLEAM, 4, 0.25);
    if (seed % 2) site.put(crystals(pick(gems, seed), seed), x * 0.88, z * 0.92, 0, 0.5 + far * 0.6);
  }
  // At the chest's centre, 1.4 in front of this heap's middle, the gold is about 1.06 high. The
  // chest's base is at 0.7, so it sits sunk in the heap.
  site.put(hoard(40), 0, 10.4, 0, 2.6);
  site.put(chest(), 0, 9, 0, 2, 0.7);
  site.shine([0, 2.2, 8.6], GLEAM, 2);
  site.put(chest(), 4, 3.4, 50, 1, 0.2);
  site.put(chest(), -2.4, -5.9, -25, 1);
  site.halo([-2.4, 0.8, -5.9], GLEAM, 1);
  site.put(ingots(), 2, -5.2, 30);
  site.put(ingots(), -3.6, 2.4, -20);
  for (const side of [1, -1]) {
    site.put(brazier(), side * 3, 7);
    site.shine([side * 3, 2, 7], 0xff9838, 1.1);
  }
  site.put([ring(2.3, 0.1, glowing(0xc8922c)), ring(2.05, 0.04, glowing(0xc8922c))], 0, 3.6);
  strew(site, 60, (seed) => [coin(seed).scale(0.7).lift(-0.3)]);
  site.lamp([0, 4, 1], 0xffe0b0, 10, 0.6);
  addSparks(site, 44, 0xffe8a0);
  return site.pack({ name: 'treasureCave', floor, haze: 0x141828 });
}
