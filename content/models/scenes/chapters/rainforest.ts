/*
 * Describes eight jungle sites as plans and passes them to `chapterScene` together with light,
 * fog, ground and a border. A plan holds settings and a `build` function, so a site's geometry is
 * made only when `build` receives a `StageSite` to fill. Each `build` starts with `thicket` as the
 * backdrop, adds its own set pieces, and ends with `undergrowth`. Small makers such as
 * `toadstool`, `trunk` and `log` return solids around their own origin, and `site.put` then places
 * them. The foreground and the way to the site run toward −z, while the backdrop lies at +z.
 */
import { Vector3 } from 'three';
import { glowing } from '#content/models/kit/Paints';
import { textured } from '#content/models/kit/Scenery';
import { middleOf, type Point, type Solid } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { banner, bonfire, logBench, tent } from '../campGear';
import { crates, lightChain } from '../street';
import { chapterScene, type SitePlan } from './chapterScene';
import { barrel, crags, floodlight, lampLight, rubble, sandbags, shrub, tuft, VOID } from './debris';
import type { StageSite } from './StageSite';
import {
  archway,
  both,
  disc,
  dome,
  drum,
  limb,
  lump,
  railing,
  rod,
  sign,
  slab,
  stairs,
  times,
  turned,
  turnedBody,
} from './shapes';

const BARK = 0x7a5c48;
const PLANK = 0xb08452;
/**
 * Indexed with `% 3` in loops, so the length must stay three: a fourth colour would not be picked
 * there, and with two some bushes would get `undefined`.
 */
const LEAVES = [0x2f8a5c, 0x49a058, 0x24766a];
const STONE = 0x7c948c;
const BONE = 0xece2cc;
const [MINT, BLUE, PINK] = [0x6affd0, 0x5ac8ff, 0xf07aff];
/**
 * `undergrowth` walks this list by index and passes the same index to `toadstools`, so the order
 * decides which lamp colour meets which cluster.
 */
const GLOWS = [MINT, BLUE, PINK];
const ferns = tuft(0x4fae62, 1, 0.16);
const grass = tuft(0x7cc05a);

/**
 * The cap starts at 0.75 of the height and the stem ends at 0.8, so the two overlap without a gap.
 * `lift` rises with a face's height: for `high` 0.5, a face with its middle at y 0.45 gets (0.9 −
 * 1) × 2 = −0.2. This assumes a foot at y 0, so a raised toadstool must be moved afterwards, as
 * `log` does.
 */
const toadstool = (color: number, high: number, x = 0, z = 0): Solid[] => [
  drum(0xd8e4d0, high * 0.13, high * 0.8, x, 0, z, high * 0.08),
  dome(glowing(color), high * 0.5, high * 0.3, x, high * 0.75, z, 7).with((face) => ({
    ...face,
    lift: (middleOf(face).y / high - 1) * 2,
  })),
];

/**
 * Three toadstools of one colour, 0.5, 0.37 and 0.24 high, stand on a circle of radius 0.26, 2.4
 * radians apart. `seed` must be a whole number from 0 up, or the colour lookup gives `undefined`.
 * A fifth toadstool would get a negative height: 0.5 − 4 × 0.13 = −0.02.
 */
const toadstools = (seed: number): Solid[] =>
  times(3, (index) =>
    toadstool(GLOWS[seed % 3]!, 0.5 - index * 0.13, Math.sin(index * 2.4) * 0.26, Math.cos(index * 2.4) * 0.26),
  );

/**
 * Only the underside and the spots glow; the cap itself keeps its plain colour. The other measures
 * follow from `high`, so one number resizes the whole plant.
 */
function giantToadstool(site: StageSite, cap: number, glow: number, high: number, x: number, z: number): void {
  const wide = high * 0.55;
  // The foot is set at 1.1 times `x`, so stems lean toward the middle of the site, more so the
  // farther out they stand. At x 3 the foot is at 3.3. The glowing disc under the cap is 2% wider
  // than the cap and shows as a bright rim.
  site.add(
    limb(0xd8e0cc, high * 0.14, high * 0.08, [x * 1.1, -0.1, z], [x * 1.08, high * 0.4, z], [x, high * 0.8, z]),
    dome(cap, wide, high * 0.34, x, high * 0.75, z, 14),
    drum(glowing(glow), wide * 0.9, 0.1, x, high * 0.75 - 0.09, z, wide * 1.02),
    times(8, (spot) => {
      // Odd spots sit near the rim and even ones near the top. Eight steps of 0.8 radians end at
      // 5.6, short of a full turn, so the last spot does not land on the first.
      const out = spot % 2 ? 0.75 : 0.42;
      // Follows the cap's elliptical profile, but slightly lower than its 0.75 and 0.34, so that
      // the base of a spot is buried in the cap. For `out` 0.42 the base is at about 1.03 of
      // `high`, where the curve is at 1.06.
      const y = high * (0.74 + 0.32 * Math.sqrt(1 - out * out));
      return dome(
        glowing(glow),
        wide * 0.13,
        wide * 0.09,
        x + Math.sin(spot * 0.8) * wide * out,
        y,
        z + Math.cos(spot * 0.8) * wide * out,
        6,
      );
    }),
  );
  site.lamp(glow, x, high * 0.5, z - 1, high * 2, 0.6);
}

/** A trunk with roots. Its crown is above the picture. */
const trunk = (radius: number, roots = 4): Solid[] => [
  turnedBody([BARK], [radius * 1.3, radius, radius * 0.9, radius * 0.85, radius], 9, 9).creased(20),
  ...times(roots, (root) =>
    limb(
      root % 2 ? BARK : 0x5a7a48,
      radius * 0.36,
      0.06,
      [0, radius * 1.5, -radius * 0.7],
      [0, radius * 0.4, -radius * 1.4],
      [0.2, 0, -radius * 2.3],
    ).turn(0, (root / (roots - 1) - 0.5) * 190, 0),
  ),
];

/** A creeper that hangs from above, with a glowing fruit at its end. */
const creeper = (color: number, x: number, y: number, z: number): Solid[] => [
  rod(0x3f8a4a, 0.04, [x + 0.2, 9, z], [x, y, z]),
  turnedBody([glowing(color)], [0.01, 0.13, 0.02], 0.36, 5).move(x, y - 0.3, z),
];

/** Trees and bushes behind a site. */
function thicket(site: StageSite, z: number): void {
  // Zero roots gives an empty root list, so the division by `roots - 1` in `trunk` is not reached.
  // A single root would divide zero by zero there.
  for (let index = 0; index < 4; index++)
    site.put(trunk(site.between(0.5, 0.8), 0), index * 3.4 - 5, z + site.between(0.5, 2));
  // Three depths hide the end of the scene: creepers in front, nine low bushes around `z`, and
  // twelve big bushes behind. The big ones form two rows of six, with the upper row at y 4.4 and
  // one unit farther back.
  site.add(
    times(9, (index) =>
      shrub(LEAVES[index % 3]!, site.between(1, 1.5), index * 1.5 - 6, 0.5, z + site.between(-0.5, 0.5)),
    ),
    times(12, (index) =>
      shrub(LEAVES[index % 3]!, 2.6, (index % 6) * 2.8 - 7, index < 6 ? 1.2 : 4.4, z + 4 + Math.floor(index / 6)),
    ),
    times(5, (index) => creeper(GLOWS[index % 3]!, index * 2 - 4, site.between(3.4, 4.6), z - 1.5)),
  );
}

/** Ferns, fallen leaves and glowing things around the fight. */
function undergrowth(site: StageSite): void {
  site.strew(16, ferns, 0.85);
  site.strew(10, grass);
  site.strew(7, toadstools);
  site.dot(26, (x, z) => site.patch(site.random() < 0.5 ? 0x8cb858 : 0xc8a850, x, z, 0.14, 0.08));
  site.dot(14, (x, z) => site.add(slab(glowing(MINT), 0.05, 0.05, 0.05, x, site.between(0.3, 1.6), z)));
  // The clusters alternate sides and step away from the site: z falls in −2.5 to −5, then −6.5 to
  // −9, then −10.5 to −13. The ranges don't overlap, so the lamps stay spread along the way.
  GLOWS.forEach((color, index) => {
    const [x, z] = [(index % 2 ? 1 : -1) * site.between(2.7, 3.4), -index * 4 - site.between(2.5, 5)];
    site.put(toadstools(index), x, z, 0, 1.15);
    site.lamp(color, x, 1, z, 4.5, 0.7);
  });
}

/**
 * `bend` is the largest sideways swing of the path. `from` is where the first patch lies; a site
 * with an opening in its ground has to start farther out.
 */
function trail(site: StageSite, bend: number, from = -1): void {
  for (let z = from; z > -22; z -= 1.8) site.patch(['mud', 0xffffff], Math.sin(z * 0.45) * bend, z, 2.1, 1.9);
}

const outpost: SitePlan = {
  build(site) {
    thicket(site, 4.5);
    trail(site, 0.3);
    // Four equal radii and a tiny last one keep the stake straight for three quarters of its
    // height and then sharpen it. Each call draws its own height, which makes the top of the fence
    // uneven.
    const stake = (x: number): Solid =>
      turnedBody([0x9a7450, 0x9a7450, 0x9a7450, 0xd8b07a], [0.2, 0.2, 0.2, 0.2, 0.02], site.between(2, 2.5), 6).move(
        x,
        0,
        0,
      );
    // The innermost stakes stand at ±1.7 and the gate posts at ±1.4, which leaves the middle open
    // for the trail. A spacing of 0.42 is just over a stake's width of 0.4.
    site.add(
      both((side) => [
        ...times(10, (index) => stake(side * (1.7 + index * 0.42))),
        drum(BARK, 0.26, 3.4, side * 1.4, 0, -0.1),
        slab(lampLight, 0.2, 0.3, 0.2, side * 1.4, 2, -0.45),
      ]),
      sign('曙光 07', 0xffe8b0, 0x5a4030, 0.6, 0, 3, -0.4),
    );
    // The legs lean inward from 0.9 to 0.75 and end at 4.2, inside the cone roof that starts at
    // 4.1.
    const tower = [
      ...both((x) => both((z) => rod(BARK, 0.1, [x * 0.9, 0, z * 0.9], [x * 0.75, 4.2, z * 0.75]))),
      textured(slab(0xffffff, 1.9, 0.8, 1.9, 0, 2.5), 'wood'),
      drum(0xb8503c, 1.5, 0.7, 0, 4.1, 0, 0.05),
    ];
    site.put(tower, -3, 1.6);
    site.put(sandbags(3), -3, -1.6, -10);
    site.put(crates(3), 3.4, -1.2, 10, 0.8);
    floodlight(site, 3, 0.8);
    site.lamp(0xffc070, 0, 2, -1.4, 6);
    undergrowth(site);
  },
};

const creek: SitePlan = {
  daylight: 0.82,
  build(site) {
    thicket(site, 5);
    site.put(crags(STONE, 5, 2.1), 0, 2.4);
    // Six strands of water run over the edge and widen as they fall: the outer ones go from x
    // ±0.85 at the top to about ±1.06 at the foot. The pale domes cover the place where they meet
    // the ground.
    site.add(
      times(6, (index) => {
        const x = index * 0.34 - 0.85;
        return limb(
          glowing(index % 2 ? 0x48d8e0 : 0x9cf6f0),
          0.22,
          0.26,
          [x, 3.1, 2],
          [x, 3, 0.6],
          [x * 1.1, 1.8, 0],
          [x * 1.25, 0, -0.2],
        );
      }),
      times(8, (index) => dome(glowing(0xe0fffa), 0.34, 0.3, index * 0.36 - 1.26, 0, -0.6 - (index % 2) * 0.2, 6)),
      both((side) => [lump(STONE, 0.9, 1.2, side * 2.1, 0.4, -0.2), shrub(0x49a058, 0.7, side * 2, 2.9, 1)]),
    );
    // The stream's centre line: 16 points from z −1.4 to −20.9 that swing up to 1.5 to either
    // side. Water, ripples, stones and lamps all read it, so a change here moves them together.
    const course = Array.from({ length: 16 }, (_, step): Point => [Math.sin(step * 0.62) * 1.5, 0, -1.4 - step * 1.3]);
    // Bank, bright edge and water, from wide to narrow. Each layer is finished along the whole
    // course before the next begins, so no bank patch is laid after the water of a neighbouring
    // point.
    for (const [color, wide] of [
      [0x7c8a78, 1.75],
      [0x9cf6f0, 1.3],
      [0x2cc4d0, 1.18],
    ] as const) {
      site.patch(color, 0, -1.2, wide + 1.4, wide + 0.5, 0.1);
      for (const [x, , z] of course) site.patch(color, x, z, wide, wide + 0.2, 0.1);
    }
    course.forEach(([x, , z], step) => {
      site.ripples(0x48d8e0, x, z, 1.5, 1.4);
      // Odd steps get a stone and even steps a lamp. The remainder by 4 switches the stone's side:
      // step 1 goes to +1.4, step 3 to −1.4.
      if (step % 2) site.put([lump(STONE, 0.3, 0.16)], x + (step % 4 === 1 ? 1.4 : -1.4), z);
      else site.lamp(MINT, x, 1.2, z, 4, 0.55);
    });
    site.haze(MINT, 0, 0, -0.4, 1.6, 2.2, 2.2);
    undergrowth(site);
  },
};

/**
 * Lies along +z with its cut end at the origin. The axis is at 0.8 of the radius, so the log sinks
 * a little into the ground. The dark disc is 0.03 in front of the pale one, otherwise the hollow
 * would be hidden. Moss and toadstools are spread over four equal lengths.
 */
const log = (radius: number, long: number): Solid[] => [
  rod(BARK, radius, [0, radius * 0.8, 0], [0, radius * 0.8, long]).creased(20),
  disc(0xd8b07a, radius * 0.88, 0, radius * 0.8, 0),
  disc(VOID, radius * 0.62, 0, radius * 0.8, -0.03),
  ...times(4, (index) => dome(0x6fae4e, radius * 0.6, radius * 0.3, 0, radius * 1.62, ((index + 0.5) * long) / 4, 6)),
  ...times(4, (index) =>
    toadstool(GLOWS[index % 3]!, 0.5, 0.1, ((index + 0.2) * long) / 4).map((part) => part.move(0, radius * 1.7, 0)),
  ),
];

const fallenTrees: SitePlan = {
  build(site) {
    thicket(site, 5);
    trail(site, 1.3);
    site.put(log(1.25, 6), 1.5, -0.3, 18);
    // Tilted before it is placed, so it pivots on its cut end and the far end rises by about 9 ×
    // sin 19° ≈ 2.9.
    site.put(turned(log(0.65, 9), -19, 0, 0), -4.6, -0.4, 72);
    site.put(log(0.5, 5), -1.6, -1.2, -68);
    // The pale inner drum is 0.02 higher than the bark, which keeps the cut face visible on top of
    // the stump.
    site.put([drum(BARK, 0.8, 0.9, 0, 0, 0, 0.6), drum(0xd8b07a, 0.52, 0.92)], 3.9, -1.8);
    site.put(log(0.26, 3), 2.4, -8.5, 20);
    site.put(log(0.26, 3), -0.9, -13.4, -70);
    // Each board is turned before it is moved, so it tilts around its own lower edge and not
    // around the site's origin. The angles are −20, 4 and 28 degrees.
    site.add(
      rod(PLANK, 0.06, [-0.5, 0, -0.9], [-0.6, 1.9, -0.9]),
      times(3, (index) =>
        slab(0xe0c088, 0.8, 0.2, 0.05)
          .turn(0, 0, index * 24 - 20)
          .move(-0.55, 1 + index * 0.3, -1),
      ),
    );
    site.lamp(MINT, 1.4, 1.4, -1.6, 5, 0.6);
    undergrowth(site);
  },
};

const swamp: SitePlan = {
  floor: ['moss', 0xd0d8ff],
  daylight: 0.85,
  build(site) {
    thicket(site, 5.5);
    for (const [x, z, wide] of [
      [0, -0.6, 4.6],
      [2.6, -6.4, 2.3],
      [-2.5, -8.6, 2],
      [0.8, -13, 3],
    ] as const) {
      // The mud reaches 0.6 beyond the pool in both directions and remains visible as a shore.
      site.patch(['mud', 0xb0a8c8], x, z, wide + 0.6, wide * 0.6 + 0.6);
      site.pool(0x8058b8, x, z, wide, wide * 0.6);
      for (let index = 0; index < 5; index++) {
        const [across, along] = [x + site.between(-0.6, 0.6) * wide, z + site.between(-0.35, 0.35) * wide];
        // Indices 1 and 3 become glowing bubbles, and 0, 2 and 4 become floating leaves.
        if (index % 2) site.add(dome(glowing(0xe0a8ff), 0.12, 0.12, across, 0, along, 6));
        else site.patch(0x6cc070, across, along, 0.32, 0.32, 0.1);
      }
      site.lamp(PINK, x, 1.4, z, 4.5, 0.45);
    }
    giantToadstool(site, 0x8a4ab8, PINK, 3.9, 1.1, 1.6);
    giantToadstool(site, 0x3a68c0, BLUE, 2.7, -2.2, 0.2);
    giantToadstool(site, 0x2a9a84, MINT, 1.6, 3, -1.2);
    giantToadstool(site, 0x8a4ab8, PINK, 1.2, -3.6, -1.6);
    undergrowth(site);
  },
};

const huntersCamp: SitePlan = {
  daylight: 0.85,
  build(site) {
    thicket(site, 5);
    site.patch(['mud', 0xffffff], 0, -1, 5.5, 4);
    trail(site, 0.5);
    site.put(tent(0), 2.5, 1.4, 22, 0.95);
    site.put(tent(3), -2.9, 1.2, -26, 0.85);
    site.put(bonfire(), 0, -1.1, 0, 0.65);
    site.put(logBench(), 2.3, -1.9, -35, 0.8);
    site.put(banner(), -4.6, -0.8);
    site.put(barrel(0x8a6a40), -2.6, -1.8);
    site.add(
      drum(BARK, 0.16, 3.4, -0.1, 0, 1.6),
      lump(BONE, 0.5, 0.45, -0.1, 3, 1.3),
      both((side) => [
        limb(BONE, 0.14, 0.02, [side * 0.3, 3.1, 1.3], [side, 3.3, 1.2], [side * 1.1, 4.1, 1.2]),
        disc(VOID, 0.1, side * 0.2 - 0.1, 3.05, 0.86),
      ]),
      both((side) => lightChain([-0.1, 2.8, 1.5], [side * 5, 2.8, -0.6], 0.4, 1)),
    );
    // Prints alternate between two columns. `z` is negative, so the remainder is −1 or 0: at z −4
    // it is −1 and x is 0.55, at −4.8 it is 0 and x is 0.9. Rounding absorbs the drift from
    // repeatedly subtracting 0.8.
    for (let z = -4; z > -14; z -= 0.8) site.patch(0x4a3828, 0.9 + (Math.round(z / 0.8) % 2) * 0.35, z, 0.1, 0.17, 0);
    site.lamp(0xffa040, 0, 1.4, -1.4, 9, 1.2);
    undergrowth(site);
  },
};

const ropeBridge: SitePlan = {
  // These limits must agree with `deck`, which spans z −2 to 10, and with the rocks that line the
  // edges.
  hole: (x, z) => Math.abs(x) < 6 && z > -2 && z < 10,
  build(site) {
    // Farther back than at the other sites, because the opening reaches to z 10.
    thicket(site, 11);
    // Maps a share of the span to a point on the sagging bridge: 0 and 1 are the two rims at
    // height `up`, and 0.5 gives z 4, hanging 0.9 lower. Planks, ropes and hangers all use it, so
    // they sag together.
    const deck = (share: number, x: number, up = 0): Point => [
      x,
      up - Math.sin(share * Math.PI) * 0.9,
      -2 + share * 12,
    ];
    // The water's top is at −3.1, exactly where the glints lie. Planks divide by 19 so that the
    // twentieth reaches the far rim. The nine rope hangers divide by 9 and stop short of it, where
    // a post stands instead.
    site.add(
      times(6, (index) => slab(glowing(0x1c7c8c), 2, 0.1, 13, index * 2 - 5, -3.2, 4.5)),
      times(30, () =>
        slab(glowing(0x7ce8e0), site.between(0.3, 0.9), 0.02, 0.08, site.between(-5.5, 5.5), -3.1, site.between(2, 9)),
      ),
      times(7, (index) => lump(STONE, 1.4, 2, index * 2 - 6, -1.8, 10.2)),
      times(8, (index) => lump(STONE, 0.7, 0.25, (index % 2 ? 1 : -1) * (1.9 + index * 0.5), 0, -2)),
      times(20, (index) =>
        slab(PLANK, 2.2, 0.08, 0.48)
          .lift(site.between(-0.15, 0.2))
          .turn(0, site.between(-4, 4), 0)
          .move(...deck(index / 19, 0)),
      ),
      both((side) => [
        ...times(5, (index) => lump(STONE, 1.5, 2, side * 6.8, -1.6, index * 2.6 - 1)),
        ...[-2, 10].flatMap((z) => [
          drum(BARK, 0.26, 2, side * 1.45, 0, z, 0.2),
          dome(glowing(MINT), 0.24, 0.34, side * 1.45, 2, z, 7),
        ]),
        ...[1.6, 0.1].map((up) =>
          limb(0x4fa04a, 0.09, 0.09, ...[0, 0.25, 0.5, 0.75, 1].map((share) => deck(share, side * 1.25, up))),
        ),
        ...times(9, (index) => [
          rod(0x4fa04a, 0.035, deck(index / 9, side * 1.15), deck(index / 9, side * 1.25, 1.6)),
          shrub(0x5cb85a, 0.2, ...deck(index / 9, side * 1.25, 1.6)),
        ]),
        ...railing(BARK, [side * 1.6, 0, -2.1], [side * 5.6, 0, -2.1], 0.7),
      ]),
    );
    site.lamp(MINT, 0, 2, -2.6, 5, 0.6);
    // Starts at −3.8, since a patch at the default −1 would lie inside the opening.
    trail(site, 0.4, -3.8);
    undergrowth(site);
  },
};

const sleepingTree: SitePlan = {
  build(site) {
    thicket(site, 5);
    // No roots from `trunk` here: the big ones are shaped by hand below, so that they curl around
    // the front of the site.
    site.put(trunk(2.2, 0), 0, 2.6);
    // The face has to stay ahead of the bark, whose front is at about z 0.47 at eye height. The
    // middle point of each eye is lower than its ends, which draws a closed lid.
    site.add(
      both((side) => [
        limb(BARK, 0.8, 0.1, [side * 1.8, 2, 2], [side * 2.9, 0.7, 0.4], [side * 3.3, 0.1, -2], [side * 2.9, 0, -5]),
        limb(0x5a7a48, 0.6, 0.1, [side * 2, 1.4, 2.6], [side * 4, 0.6, 1.6], [side * 5.6, 0, -0.6]),
        limb(glowing(0xffe08a), 0.06, 0.06, [side * 0.4, 3, 0.22], [side * 0.85, 2.75, 0.2], [side * 1.3, 3, 0.5]),
        limb(0x6fae4e, 0.2, 0.1, [side * 0.3, 3.4, 0.3], [side * 0.9, 3.55, 0.35], [side * 1.5, 3.3, 0.7]),
        ...times(3, (index) => dome(glowing(BLUE), 0.42, 0.14, side * (2 + index * 0.05), 2.4 + index * 0.55, 1.3, 7)),
        ...times(2, (index) => shrub(LEAVES[index]!, 1.3, side * (2.6 + index * 1.6), 5 - index * 0.6, 0.6)),
      ]),
      lump(BARK, 0.36, 0.6, 0, 2.4, 0.2),
      archway(glowing(0xffc860), 1.3, 1.4, 0, 0.3, 1.2),
    );
    site.lamp(0xffc860, 0, 1, -1.4, 7, 1);
    trail(site, 0.3);
    // Five roots fan out over the ground, from 0.7 to 1.1 times `x`, and end at varied distances.
    for (let x = -3; x <= 3; x += 1.5)
      site.vein(0x5a4232, [x * 0.7, -0.4], [x * 1.1, site.between(-11, -6)], 0.45, 0.6);
    site.dot(30, (x, z) => site.patch(0xf0d070, x, z, 0.1, 0.07));
    undergrowth(site);
  },
};

const throne: SitePlan = {
  floor: ['moss', 0xe8d8e0],
  daylight: 0.8,
  build(site) {
    thicket(site, 5);
    // Spreads petals over 190 degrees, so nine stand 23.75 apart. `count` must be at least 2, or
    // the share divides by zero. The order matters: flatten first, then turn around the base, then
    // raise to 1.5.
    const petals = (count: number, color: number, long: number, z: number): Solid[] =>
      times(count, (index) =>
        turnedBody([color], [0.1, 0.5, 0.68, 0.5, 0.02], long, 6)
          .scale(1, 1, 0.25)
          .turn(-12, 0, (index / (count - 1) - 0.5) * 190)
          .move(0, 1.5, z),
      );
    // The last stair is 0.64 high and ends at z 0.4, where the platform of the same height begins.
    // The larger petals stand behind the smaller ones, and the glowing heart is in front of both.
    site.add(
      stairs(STONE, 4.4, 4, 0, -1),
      slab(STONE, 4.4, 0.64, 2.4, 0, 0, 1.6),
      petals(9, 0xb02c5c, 3, 2.2),
      petals(6, 0xf06a90, 2.1, 1.8),
      dome(glowing(0xffd060), 0.75, 0.5).turn(-80, 0, 0).move(0, 1.7, 1.4),
      both((side) =>
        times(3, (index) => {
          const [x, z] = [side * (2.6 + index * 0.8), 0.6 - index];
          // A thorn starts 0.2 away from its turning point, so the turn swings it out to the left
          // or right of the stalk before it is moved to its height.
          const thorns = times(3, (thorn) =>
            drum(0xe8d8a8, 0.09, 0.5, 0, 0.2, 0, 0.01)
              .turn(0, 0, thorn % 2 ? 70 : -70)
              .move(x + side * 0.2, 0.8 + thorn * 0.6, z),
          );
          return [
            limb(
              index % 2 ? 0x3a7a48 : 0x5a3a68,
              0.36,
              0.04,
              [x, -0.1, z],
              [x + side * 0.3, 1.5, z],
              [x - side * 0.2, 3.2 - index * 0.3, z],
              [x - side * 0.9, 3.1 - index * 0.5, z],
            ),
            ...thorns,
          ];
        }),
      ),
    );
    // Ten slabs lead to the steps. Those nearer than z −10 are 6 wide, and from −10 on they are 4.
    for (let z = -2; z > -22; z -= 2)
      site.mark(['stone', 0xa8c4b4], site.between(-0.3, 0.3), z, z > -10 ? 6 : 4, 1.9, site.between(-2, 2));
    for (let x = -4; x <= 4; x += 2) {
      site.vein(0x2f6a40, [x * 0.5, -1.2], [x, -11], 0.4, 0.7);
      site.vein(glowing(0xff70b0), [x * 0.4, -1.2], [x * 0.9 + 0.6, -6], 0.07, 0.6);
    }
    site.dot(26, (x, z) => site.patch(0xf06a90, x, z, 0.17, 0.1));
    site.lamp(0xff90b0, 0, 2, -1.4, 8, 0.9);
    site.strew(6, rubble(STONE));
    undergrowth(site);
  },
};

/** 辐射丛林: a jungle at dusk that glows by itself. */
export const rainforest = (): SceneFiles =>
  chapterScene({
    name: 'rainforest',
    light: {
      sun: new Vector3(-0.35, 0.75, -0.56).normalize().toArray(),
      sunColor: [0.46, 0.52, 0.4],
      skyColor: [0.56, 0.76, 0.88],
      groundColor: [0.5, 0.66, 0.66],
    },
    ground: ['moss', 0xd0ffff],
    beyond: 0x40644a,
    ditch: 0x2cc4d0,
    fog: { start: 26, range: 36, color: [0.1, 0.36, 0.4] },
    // `index` varies the pieces between borders: it turns the trunk by 9 degrees per step and
    // seeds the grass and ferns.
    border(site, index) {
      site.put(trunk(0.85), 0, 1.2, index * 9 - 30);
      // Bushes alternate sides and grow with distance, from 1.2 at z 1.6 to 2.8 at z 8.8, so the
      // rear ones show over those in front.
      site.add(
        times(5, (bush) =>
          shrub(LEAVES[bush % 3]!, 1.2 + bush * 0.4, bush % 2 ? 1.3 : -1.3, 0.4 + bush * 0.5, 1.6 + bush * 1.8),
        ),
      );
      // Halving `x` and stretching `z` squeezes the scattered spots into a longer, narrower strip.
      site.dot(9, (x, z) => site.put(grass(index), x / 2, z * 1.3));
      site.strew(4, toadstools);
      for (const x of [-1.8, 1.6]) site.put(ferns(index), x, -1, 0, 1.6);
      for (let z = -3; z > -22; z -= 3.5) site.patch(['lawn', 0x98c8b8], site.between(-0.5, 0.5), z, 1.8, 2.4, 0.45);
    },
    sites: [outpost, creek, fallenTrees, swamp, huntersCamp, ropeBridge, sleepingTree, throne],
  });
