/*
 * Builds a chapter of eight seaside sites that lead from an open pier to a dim glowing pool. Each
 * plan is handed a StageSite by chapterScene and fills it with flat decals, solids and lamps.
 * Decals depend on call order, because chapterScene raises a later one above those it overlaps.
 * Positions are local to the site, and the camera stands on the negative z side, so a smaller z is
 * nearer to the viewer. The small builders at the top return solids around the origin, which the
 * plans then place.
 */
import { Vector3 } from 'three';
import { glowing } from '#content/models/kit/Paints';
import type { Solid } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { crates } from '../street';
import { shine } from '../walls';
import { chapterScene, type SitePlan } from './chapterScene';
import {
  alarm,
  carriage,
  container,
  IRON,
  lampLight,
  outfall,
  pipe,
  rubble,
  STEEL,
  shrub,
  track,
  tuft,
  VOID,
  WHITE,
  wall,
  YELLOW,
} from './debris';
import type { StageSite, Surface } from './StageSite';
import {
  archway,
  both,
  collar,
  disc,
  dome,
  drum,
  facade,
  hoop,
  letters,
  limb,
  lump,
  moved,
  panel,
  railing,
  rod,
  sign,
  slab,
  stairs,
  times,
  turned,
  turnedBody,
} from './shapes';

/**
 * Also serves as the chapter's ground, the land beyond the floor and the ditch, so a change here
 * recolours all of them together.
 */
const SEA = 0x2c94bc;
const SHALLOWS = 0x58c4cc;
const REEF = 0x5c7080;
const ENAMEL = 0xdce8ec;
const TEAL = 0x2f8f9e;
const GLOW = 0x6ff0ff;
const CORALS = [0xff7a78, 0xffb060, 0xc878e0];
/**
 * A finished paint. GLOW stays a bare number for calls such as specimenTube, which make their own
 * paint from it.
 */
const glow = glowing(GLOW);
const tiles: Surface = ['stone', 0xc8e8f8];
/**
 * A builder rather than a plant: it yields leaves once it is called with a seed, and strew is
 * given it uncalled.
 */
const kelp = tuft(0x2f9a78, 0.8, 0.08);

/**
 * The seed picks the colour by its remainder and turns the whole clump, so it must be a whole
 * number from zero up; a negative remainder would find no colour. Seed 4 gives CORALS[1] and a
 * turn of 80 degrees. The tip of the second twig drops from 0.6 to 0.4 over the five branches,
 * which keeps the clump uneven.
 */
const coral = (seed: number): Solid[] =>
  times(5, (branch) => {
    const color = CORALS[seed % 3]!;
    const twigs = [
      rod(color, 0.06, [0, 0, 0], [0.2, 0.3, 0]),
      rod(color, 0.045, [0.2, 0.3, 0], [0.22, 0.6 - branch * 0.05, 0]),
      rod(color, 0.04, [0.2, 0.3, 0], [0.42, 0.42, 0]),
    ];
    return turned(twigs, 0, branch * 72 + seed * 20, 0);
  });

/**
 * Five tapering arms, 72 degrees apart, close the full circle. The remainder of two leaves the
 * third coral colour out.
 */
const starfish = (seed: number): Solid[] =>
  times(5, (arm) =>
    drum(CORALS[seed % 2]!, 0.07, 0.26, 0, 0, 0, 0.01)
      .turn(90, arm * 72, 0)
      .move(0, 0.05, 0),
  );

/** Scatters coral, kelp and starfish. */
function seaLife(site: StageSite): void {
  site.strew(7, coral);
  site.strew(12, kelp, 0.85);
  site.strew(4, starfish);
}

/** Lets the sea in from both sides. */
function flood(site: StageSite, from: number): void {
  // The centres are drawn once, before any painting, so that all three colours of a blot share one
  // centre. Even indexes lie on the negative x side and odd ones on the positive, and z runs from
  // -0.5 to -20. A blot's centre is about from + 2.6 out and its widest radius is 2.9, so the
  // water reaches roughly 0.3 inside the given distance.
  const blots = Array.from(
    { length: 14 },
    (_, index) => [(index % 2 ? 1 : -1) * (from + 2.6 + site.between(-0.5, 0.5)), -0.5 - index * 1.5] as const,
  );
  // Colour is the outer loop for a reason: blots on one side are only 3 apart and overlap, so
  // finishing them one by one would lay the foam of each across the deep water of its neighbour.
  // Painted this way they merge, with a foam rim 0.1 wide and shallows 0.8 wide.
  for (const [color, radius] of [
    [0xe8fcff, 2.9],
    [SHALLOWS, 2.8],
    [SEA, 2],
  ] as const) {
    for (const [x, z] of blots) site.patch(color, x, z, radius, radius, 0.18);
  }
  for (const side of [1, -1]) site.ripples(SHALLOWS, side * (from + 2.4), -9, 3, 16);
}

/**
 * Fills the back of a site with water from z = from onwards. Anything flat that should cross the
 * water has to be marked after this call.
 */
function openSea(site: StageSite, from: number): void {
  site.mark(0xe8fcff, 0, from, 16, 0.3);
  site.mark(SHALLOWS, 0, from + 1, 16, 2);
  // The centre and depth are worked out so that the deep water starts at from + 1 and ends at 12,
  // the far edge of the floor. With from = -1.6 the centre is 5.7 and the depth 12.6, which spans
  // -0.6 to 12.
  site.mark(SEA, 0, (from + 13) / 2, 16, 11 - from);
  // Breaks up the straight line between shallow and deep water with eight overlapping patches,
  // which reach about 0.5 into the shallows.
  for (let x = -7; x < 8; x += 2) site.patch(SEA, x, from + 1.2, 1.5, 0.7);
  site.ripples(SEA, 0, from + 6, 15, 11);
}

/** A specimen in a glowing tube. */
const specimenTube = (color: number, radius: number, high: number): Solid[] => [
  drum(IRON, radius * 1.25, 0.4, 0, 0, 0, radius * 1.1),
  drum(glowing(color), radius, high, 0, 0.4).lift(-0.2),
  drum(ENAMEL, radius * 1.15, 0.36, 0, high + 0.4, 0, radius * 0.8),
  lump(0x184050, radius * 0.36, high * 0.16, 0, 0.4 + high * 0.62, -radius * 0.85),
  ...times(3, (arm) => {
    // Spreads three tentacles below the lump. They hang at the front surface of the tube, at
    // -radius, because at its centre they would be buried in the glowing drum.
    const x = (arm - 1) * radius * 0.3;
    return limb(
      0x184050,
      radius * 0.1,
      0.01,
      [x * 0.5, 0.4 + high * 0.55, -radius],
      [x * 1.3, 0.4 + high * 0.35, -radius],
      [x * 0.6, 0.4 + high * 0.15, -radius],
    );
  }),
  ...both((side) => slab(STEEL, 0.08, high, 0.1, side * radius * 0.8, 0.4, -radius * 0.62)),
];

const pier: SitePlan = {
  build(site) {
    // A depth of 38 around -7 covers -26 to 12, the whole extent of the floor.
    site.mark(SEA, 0, -7, 16, 38);
    site.dot(12, (x, z) => site.patch(0x40acc4, x * 1.2, z + 3, 1.8, 1));
    for (const z of [6, -4, -14]) site.ripples(SEA, 0, z, 14, 10);
    // The two dark strips are the shadows of the planks and must come before them. They are
    // slightly larger and shifted: the walkway covers x from -2.3 to 2.3 and its shadow -2.65 to
    // 2.15, so a sliver shows along one side.
    site.mark(0x1c6488, -0.25, -12.2, 4.8, 28);
    site.mark(0x1c6488, 0, -8.3, 16, 6.2);
    site.mark(['wood', 0xd8e0f0], 0, -8, 16, 6);
    site.mark(['wood', 0xffffff], 0, -12, 4.6, 28);
    for (const side of [1, -1]) {
      // Posts stand just outside the planks, which end at 2.3. Those at 1.8 and -0.8 are 1 high,
      // while those nearer to the camera are cut to 0.45.
      for (const z of [1.8, -0.8, -2.8, -4.8, -11.4, -13.6])
        site.add(
          drum(0x6a5040, 0.17, z > -2 ? 1 : 0.45, side * 2.35, 0, z),
          collar(0xe0d0a0, 0.19, 0.04, side * 2.35, 0.3, z),
        );
    }
    for (const [x, z, size] of [
      [2.6, 4, 2.2],
      [4.2, -0.8, 1.2],
      [3.3, -3.6, 0.45],
      [-3.2, -3.4, 0.55],
      [-3, 8, 1.5],
      [-3, -12.4, 0.4],
    ] as const) {
      // The foam is wider than the rock, so a pale rim stays visible around it.
      site.patch(0xe8fcff, x, z, size * 1.25, size * 1.15);
      site.add(lump(REEF, size, size * 0.6, x, size * 0.15, z));
      // The 9 keeps the seed from going negative: x lies between -3.2 and 4.2 here, which gives
      // seeds from 6 to 13.
      site.put(coral(Math.round(x + 9)), x - size * 0.5, z - size * 0.7);
    }
    const lighthouse = [
      turnedBody([WHITE, 0xd8483a, WHITE, 0xd8483a], [0.8, 0.72, 0.64, 0.57, 0.5], 2.2),
      drum(IRON, 0.72, 0.1, 0, 2.2),
      drum(lampLight, 0.36, 0.5, 0, 2.3),
      drum(0xd8483a, 0.55, 0.4, 0, 2.8, 0, 0.02),
    ];
    // The final 1 raises the tower onto the largest rock, which lies at 2.6, 4.
    site.put(lighthouse, 2.2, 3.2, 0, 1, 1);
    // The hull is built upright, 4.2 long, then laid along x and shifted by half its length so
    // that it is centred. Its axis is only 0.25 up while its radius reaches 0.8, so the lower part
    // lies below the water.
    const submarine = [
      turnedBody([YELLOW], [0.1, 0.6, 0.8, 0.8, 0.7, 0.2], 4.2, 10).turn(0, 0, 90).move(2.1, 0.25, 0),
      slab(YELLOW, 1, 0.8, 0.7, 0, 0.9, 0, 0.2),
      drum(IRON, 0.05, 0.7, 0.2, 1.7),
      ...times(3, (port) => disc(glow, 0.17, port * 0.7 - 0.7, 0.5, -0.74)),
    ];
    site.put(submarine, -2.2, 3.4, -18);
    site.put(crates(2), -1.2, 0.8, 0, 0.65);
    site.add(hoop(0xf06a30, 0.28, 0.09).move(2.35, 0.7, -1.02));
    site.put(starfish(1), 1.6, -11.4);
  },
};

const colonnade: SitePlan = {
  floor: tiles,
  build(site) {
    openSea(site, -1.6);
    // Laid after the sea so that the paved walk, from z -2 to 10, runs out across it between the
    // posts.
    site.mark(tiles, 0, 4, 3.6, 12);
    flood(site, 2.3);
    site.add(
      times(4, (index) => {
        // Gives arches at -0.4, 2.2, 4.8 and 7.4. The hoops have the same radius as the posts'
        // distance from the middle, 2, and start at 1.8, just below the post tops at 1.9, so the
        // parts join without a gap.
        const z = index * 2.6 - 0.4;
        const posts = both((side) => [
          slab(ENAMEL, 0.5, 1.9, 0.5, side * 2, 0, z),
          slab(0x3f8a78, 0.6, 0.5, 0.6, side * 2, 0, z),
          slab(glow, 0.1, 1, 0.06, side * 2, 0.7, z - 0.27),
        ]);
        return [
          ...posts,
          hoop(ENAMEL, 2, 0.3, 0.5).move(0, 1.8, z),
          hoop(glow, 1.74, 0.04, 0.5).move(0, 1.8, z - 0.05),
        ];
      }),
      both((side) => [
        ...railing(TEAL, [side * 2, 0, 0], [side * 2, 0, 7.4]),
        drum(ENAMEL, 0.36, 1.2 + side * 0.4, side * 4, 0, 0.4),
        lump(REEF, 1, 0.6, side * 4.4, 0.1, 3),
      ]),
      times(5, (index) =>
        limb(
          0x2f9a78,
          0.07,
          0.02,
          [index * 0.6 - 1.3, 3.6, -0.7],
          [index * 0.6 - 1.3, 2.5 + (index % 3) * 0.25, -0.72],
        ),
      ),
    );
    for (const side of [1, -1]) site.mark(TEAL, side * 1.3, -8, 0.16, 34);
    site.pool(SHALLOWS, -0.6, -6.6, 1.2, 0.6);
    site.ring(TEAL, 0, -11.8, 0.9, 0.14);
    seaLife(site);
  },
};

const greenhouse: SitePlan = {
  floor: ['stone', 0xc0e8d8],
  build(site) {
    openSea(site, -2);
    // Each horizontal ring takes its radius from the sphere, the root of 3.3² - y²: at y = 1.5
    // that is about 2.94, so it meets the ribs. The glass is a hair smaller, at 3.28, to stay
    // inside the frame. Its filter keeps everything behind z = 0.8 but only scattered panes in
    // front, chosen by a sine of the position, so the same panes are gone on each build and the
    // plants can be seen.
    const frame = [
      ...times(6, (rib) => hoop(ENAMEL, 3.3, 0.08, 0.5).turn(0, rib * 30 + 15, 0)),
      ...[0.3, 1.5, 2.6].map((y) => collar(ENAMEL, Math.sqrt(3.3 ** 2 - y * y), 0.07, 0, y)),
      dome(0x8cdce0, 3.28, 3.28, 0, 0, 0, 12)
        .creased(5)
        .filter(({ x, y, z }) => z > 0.8 || Math.sin(x * 2.3 + y * 3.1) > 0.62),
      drum(TEAL, 0.5, 0.4, 0, 3.2, 0, 0.2),
    ];
    site.put(turned(frame, 0, 0, 7), 0, 2.4);
    // Steps of 2.4 radians, about 137.5 degrees, spread the shrubs over an ellipse without lining
    // them up.
    site.add(
      times(8, (index) =>
        shrub(
          [0x3f9a58, 0x62b058][index % 2]!,
          0.85,
          Math.sin(index * 2.4) * 1.8,
          0.5 + (index % 3) * 0.45,
          2.2 + Math.cos(index * 2.4) * 1.3,
        ),
      ),
      times(9, (index) =>
        dome(
          glowing([0xff90c0, 0xffe070][index % 2]!),
          0.2,
          0.18,
          index * 0.5 - 2,
          1 + (index % 3) * 0.45,
          0.5 + (index % 3) * 0.3,
          6,
        ),
      ),
      both((side) =>
        limb(0x3f9a58, 0.24, 0.04, [side, 1, 2], [side * 2.2, 3.4, 1.4], [side * 3.4, 2.6, 0.6], [side * 3.4, 0.8, 0]),
      ),
    );
    flood(site, 2.7);
    for (const side of [1, -1]) {
      for (const z of [-4.4, -8, -11.6]) {
        site.mark(ENAMEL, side * 2.4, z, 1.2, 2.4);
        // The soil is 0.25 smaller each way than the bed beneath it, which leaves a rim of 0.125
        // on every side.
        site.mark(['mud', 0xffffff], side * 2.4, z, 0.95, 2.15);
        // The bed's z doubles as the seed, so both plants in a bed and those in the bed opposite
        // share one shape.
        for (const along of [-0.6, 0.5]) site.put(tuft(0x58b858, 0.7, 0.14)(z), side * 2.4, z + along);
      }
    }
    site.pool(SHALLOWS, 0.3, -7, 1.4, 1);
    site.dot(14, (x, z) => site.patch(0x58b068, x, z, 0.3, 0.3, 0.1));
    site.strew(5, coral);
  },
};

const sunkenTrain: SitePlan = {
  floor: ['stone', 0xb0d0e8],
  daylight: 0.9,
  build(site) {
    openSea(site, -1.8);
    // The tilt and the final -0.35 sink one end of the carriage.
    site.put(turned(carriage(ENAMEL, 0xf08a28, glowing(0x48c8e0)), -6, 0, -11), 0.2, 1, -10, 1, -0.35);
    site.add(
      times(4, (index) =>
        hoop(TEAL, 3, 0.2, 0.5)
          .turn(0, 70, 0)
          .move(index * 2.8 - 4.2, 0.6, 1.8),
      ),
      rod(TEAL, 0.12, [-7, 3.6, 1.8], [7, 3.6, 1.8]),
      drum(IRON, 0.06, 2.6, 2.7, 0, -2.1),
      sign('深渊', glow, 0x123650, 0.5, 2.7, 2.4, -2.2),
      lump(REEF, 1.6, 1, -4, 0.2, 0),
      times(3, (index) => moved(coral(index), index * 1.3 - 2, 2.7 - index * 0.26, 0.6)),
    );
    site.mark(YELLOW, 0, -2.5, 16, 0.3);
    // The order matters: the channel, then the track bed inside it, then pools that cover parts of
    // the bed. The rails are solids, higher than any decal, so they still rise out of the water.
    site.channel(SHALLOWS, 0, -7, 16, 3.4);
    track(site, -7);
    for (const x of [-2.6, 2.2]) site.pool(SHALLOWS, x, -7, 1.7, 1.4);
    for (const z of [-5, -9]) site.mark(YELLOW, 0, z, 16, 0.25);
    site.pool(SHALLOWS, -1, -12.4, 2, 1);
    seaLife(site);
  },
};

const sampleStore: SitePlan = {
  floor: ['plates', 0xd8f4ff],
  daylight: 0.85,
  build(site) {
    site.put(wall(['steel', 'shutter'], 0xc8ecf8, 7, 4), 0, 2);
    const fluids = [GLOW, 0x9aff7a, 0xff90d0, 0xffd060];
    // The colour index shifts by two for each shelf and by one for each rack. For seed 0 the
    // shelves read 0123, 2301 and 0123, so equal jars never stand directly above each other or at
    // the same place in adjacent racks.
    const rack = (seed: number): Solid[] => [
      ...both((side) => slab(0xf08a28, 0.1, 3.6, 0.8, side * 1.1)),
      ...times(3, (shelf) => [
        slab(STEEL, 2.2, 0.08, 0.8, 0, 0.3 + shelf * 1.1),
        ...times(4, (jar) => {
          // 0.38 is the height of the lowest shelf, 0.3, plus its thickness of 0.08, so the jars
          // stand on the board.
          const [x, y] = [jar * 0.5 - 0.75, 0.38 + shelf * 1.1];
          return [
            drum(glowing(fluids[(jar + shelf * 2 + seed) % 4]!), 0.18, 0.5, x, y, -0.2),
            drum(ENAMEL, 0.2, 0.1, x, y + 0.5, -0.2),
          ];
        }),
      ]),
    ];
    // Adding 2 turns the steps into seeds 0 to 4, since a negative seed could produce an invalid
    // colour index.
    for (const step of [-2, -1, 0, 1, 2]) site.put(rack(step + 2), step * 2.4, 0.8);
    site.add(sign('DNA 05', glow, 0x123650, 0.55, 0, 3.9, 0.3));
    site.put(container(0x90d8e8), -4.2, -1.4, -20, 0.7);
    site.put(specimenTube(0x9aff7a, 0.45, 1.2), 3, -1.6);
    site.mark(['hazard', 0xffffff], 0, -0.5, 16, 0.3);
    flood(site, 2.8);
    // Each spill, its fallen jar and its lamp share one colour. The index + 1 skips the first
    // fluid, whose colour lights the whole room below.
    for (const [index, [x, z]] of (
      [
        [1.6, -4.6],
        [-1.7, -8],
        [1.3, -12],
      ] as const
    ).entries()) {
      site.pool(fluids[index + 1]!, x, z, 0.8, 0.5);
      // The jar is laid on its side and raised by 0.15, its own radius, so that it rests on the
      // floor.
      site.put(
        turned([drum(glowing(fluids[index + 1]!), 0.15, 0.45), drum(ENAMEL, 0.17, 0.1, 0, 0.45)], 90, 0, 0),
        x * 1.3,
        z,
        50 + index * 70,
        1,
        0.15,
      );
      site.lamp(fluids[index + 1]!, x, 1, z, 3.5, 0.4);
    }
    site.lamp(GLOW, 0, 2, -1.4, 7, 0.6);
    seaLife(site);
  },
};

const labZero: SitePlan = {
  floor: ['stone', 0xdcf4ff],
  daylight: 0.85,
  build(site) {
    site.put(wall(['steel'], 0xf0ffff, 7, 4), 0, 2.6);
    site.put(specimenTube(GLOW, 1.1, 2.7), 0, 0.9);
    for (const side of [1, -1]) {
      site.put(specimenTube(side > 0 ? 0x9aff7a : 0xff90d0, 0.55, 1.8), side * 2.4, 0.2);
      site.put(
        [slab(ENAMEL, 1.5, 0.8, 0.8, 0, 0, 0, 0.08), panel('screen', shine, 1.2, 0.7).turn(25, 0, 0).move(0, 0.8, 0)],
        side * 3.4,
        -1.6,
        side * 30,
      );
      // The cables run at a height of 0.05 with a radius of 0.07, so they sink slightly into the
      // floor but still clear the decals.
      site.add(
        panel(side > 0 ? 'advertGene' : 'screen', shine, 1.7, 1.7, side * 3.7, 2, 2.5),
        limb(IRON, 0.13, 0.13, [side * 0.6, 3.3, 0.9], [side * 1.6, 3.7, 0.6], [side * 2.4, 2.5, 0.2]),
        limb(
          0x24404c,
          0.07,
          0.07,
          [side, 0.05, 0],
          [side * 2.6, 0.05, -3],
          [side * 3.1, 0.05, -8],
          [side * 2.2, 0.05, -15],
        ),
      );
    }
    // Disc, ring and digits are painted from the bottom up. The glowing collar is a solid at 0.02,
    // the height at which the site's decals end.
    site.patch(0x68a0b8, 0, -7, 2.8, 2.8, 0);
    site.ring(TEAL, 0, -7, 2.9, 0.2);
    site.write('00', WHITE, 0, -7, 2.2);
    site.add(collar(glow, 2.5, 0.03, 0, 0.02, -7));
    site.mark(['hazard', 0xffffff], 0, -2.6, 16, 0.3);
    site.pool(SHALLOWS, 1.8, -11.4, 2, 1.2);
    site.pool(SHALLOWS, -2.4, -3.8, 1.5, 0.8);
    // Deriving the angle from x gives each scrap its own direction.
    site.dot(10, (x, z) => site.mark(0xffffff, x, z, 0.22, 0.3, x * 90));
    site.lamp(GLOW, 0, 2, -1.4, 8, 0.8);
    seaLife(site);
  },
};

const floodgate: SitePlan = {
  floor: ['plates', 0xa8d0f0],
  daylight: 0.8,
  build(site) {
    site.put(wall(['plates'], 0xa0c8e8, 7, 4), 0, 1);
    // The gate is layered towards the camera: wall at 1, hazard strip at 0.96, arch at 0.9, yellow
    // ring at 0.6, bolts at 0.4 and wheel at 0.3. Swapping depths would hide parts. Bolts and
    // spokes are turned around the origin before they move to the gate's centre at 1.9; moved
    // first, they would swing away from it. Each spoke runs through the hub, so three of them at
    // 60 degrees make six arms.
    site.add(
      archway(VOID, 4.6, 4, 0, 0.9),
      disc(0x6c8ca0, 2, 0, 1.9, 0.9, 0.4),
      hoop(YELLOW, 2.15, 0.22).move(0, 1.9, 0.6),
      hoop(glow, 1.45, 0.05).move(0, 1.9, 0.46),
      times(8, (bolt) =>
        slab(IRON, 0.34, 0.8, 0.3, 0, 1.6)
          .turn(0, 0, bolt * 45 + 22)
          .move(0, 1.9, 0.4),
      ),
      hoop(0xd8483a, 0.7, 0.09).move(0, 1.9, 0.3),
      times(3, (spoke) =>
        slab(0xd8483a, 0.1, 1.4, 0.1, 0, -0.7)
          .turn(0, 0, spoke * 60)
          .move(0, 1.9, 0.3),
      ),
      pipe(TEAL, 0.25, 14, 4.7, 0.6),
      both((side) => [
        dome(alarm, 0.2, 0.3)
          .turn(-90, 0, 0)
          .move(side * 2.4, 3.7, 1),
        letters(side > 0 ? '深' : '渊', glow, 0.9, side * 3.1, 2.9, 0.95),
        ...moved(outfall(0.5, 1.4, 0x7cdcf0), side * 3.1, 0, 1),
      ]),
      facade(['hazard'], 0xffffff, 28, 1, 0.5).move(0, 0, 0.96),
    );
    for (const side of [1, -1]) {
      site.channel(SEA, side * 3.4, -12.5, 2.6, 27);
      // Follows the channel, whose inner edge is at 2.1, so that the stripe from 1.85 to 2.15
      // covers that edge.
      site.mark(['hazard', 0xffffff], side * 2, -12.5, 0.3, 27);
      for (let z = -2; z > -16; z -= 3) site.add(dome(glow, 0.12, 0.12, side * 1.65, 0, z, 6));
      // side + 1 yields seed 2 or 0, which avoids a negative seed.
      site.put(coral(side + 1), side * 2.4, -0.6, 0, 1.8);
    }
    site.mark(['grate', 0xd0f0ff], 0, -12.5, 2, 27);
    site.pool(SHALLOWS, 0, -0.8, 2.2, 1.2);
    for (const z of [-1, -8]) site.lamp(GLOW, 0, 2.2, z, 7, 0.7);
    seaLife(site);
  },
};

/**
 * The direct sun is scaled by the square of the daylight, so 0.72 leaves roughly half of it and
 * the lamps carry the scene.
 */
const originPool: SitePlan = {
  floor: ['stone', 0x80a8d0],
  daylight: 0.72,
  build(site) {
    // The middle rocks stand at z = 6 and the outer ones at 4, which bends the row around the
    // pool.
    site.add(times(6, (index) => lump(0x3c5478, 2.6, 4.4, index * 2.8 - 7, 1.6, 6.5 - Math.abs(index - 2.5))));
    // The nested drums are 0.4, 0.42 and 0.44 high, so each inner surface shows above the outer
    // one instead of sharing its plane.
    site.add(
      drum(ENAMEL, 3, 0.4, 0, 0, 1.4),
      drum(glowing(0x48e0e8), 2.7, 0.42, 0, 0, 1.4),
      drum(glowing(0xb8fff8), 1.3, 0.44, 0, 0, 1.4),
      stairs(ENAMEL, 2.4, 2, 0, -2),
      times(13, (rung) => {
        // One point yields both strands of the helix: the second is its mirror image through the
        // axis at z = 1.4. Each rung turns by 0.55 radians, so the twelve steps make a little over
        // one full turn while y climbs from 0.7 to 4.3.
        const [x, y, z] = [Math.sin(rung * 0.55) * 0.8, 0.7 + rung * 0.3, Math.cos(rung * 0.55) * 0.8];
        const ends = both((side) =>
          dome(glowing(side > 0 ? 0xffffff : 0xff90e0), 0.16, 0.24, side * x, y - 0.1, 1.4 + side * z, 6),
        );
        return [rod(glow, 0.04, [x, y, 1.4 + z], [-x, y, 1.4 - z]), ...ends];
      }),
      both((side) =>
        times(3, (index) => {
          // The tentacles get lower towards the camera, with tips at 3.6, 2.8 and 2, so that the
          // front ones don't hide the pool.
          const [x, z] = [side * (2.4 + index * 0.6), 2.6 - index * 1.7];
          return [
            limb(
              0x2c7080,
              0.36,
              0.05,
              [x, 0, z],
              [x * 1.15, 1.4, z],
              [x * 0.95, 3 - index * 0.5, z],
              [x * 0.65, 3.6 - index * 0.8, z],
            ),
            dome(glow, 0.14, 0.24, x * 0.65, 3.5 - index * 0.8, z, 6),
          ];
        }),
      ),
    );
    site.haze(GLOW, 0, 0.4, 1.4, 1.5, 5, 1.1);
    flood(site, 3);
    for (const radius of [2.8, 1.6]) site.ring(0xb8e8f0, 0, -6.6, radius, 0.1);
    // Five veins fan out from the steps: the one for x = 4 runs from 1.6 to 3.2.
    for (let x = -4; x <= 4; x += 2) site.vein(glow, [x * 0.4, -1.6], [x * 0.8, site.between(-12, -7)], 0.08, 0.5);
    site.lamp(GLOW, 0, 2, -0.6, 9, 1.1);
    site.lamp(0xb090ff, 0, 2, -9, 7, 0.6);
    site.strew(5, rubble(REEF));
    seaLife(site);
  },
};

/** 深蓝遗迹: the institute on the coast that the sea has taken. */
export const coast = (): SceneFiles =>
  chapterScene({
    name: 'coast',
    light: {
      sun: new Vector3(0.45, 0.72, -0.52).normalize().toArray(),
      sunColor: [0.54, 0.52, 0.42],
      skyColor: [0.56, 0.7, 0.84],
      groundColor: [0.5, 0.66, 0.76],
    },
    ground: ['plain', SEA],
    beyond: SEA,
    ditch: SEA,
    fog: { start: 27, range: 44, color: [0.3, 0.58, 0.74] },
    // Also fills the empty sites at both ends of the row, where chapterScene passes 20 and 29;
    // between sites the index runs from 0 to 8. It is never negative, as coral needs.
    border(site, index) {
      site.mark(SEA, 0, -7, 4.4, 38);
      site.dot(4, (x, z) => site.add(lump(REEF, 0.4, 0.2, x / 3, 0, z / 2 - 12)));
      site.ripples(SEA, 0, -8, 2.2, 20);
      site.mark(0x1c6488, 0, -8.3, 9.6, 6.2);
      // Matches the depth, position and tint of the pier's cross deck, so the boardwalk continues
      // over the border. Border decals lie above those of the sites, so the planks cover the edges
      // of both neighbours.
      site.mark(['wood', 0xd8e0f0], 0, -8, 9.6, 6);
      site.add(lump(REEF, 1.6, 2.2, 0, 0.6, 1.6), lump(REEF, 2.2, 2 + (index % 3), 0.4, 0.6, 7));
      site.put(coral(index), 0.8, -0.4, 0, 2);
      site.put(kelp(index), -1, -0.4, 0, 2);
    },
    sites: [pier, colonnade, greenhouse, sunkenTrain, sampleStore, labZero, floodgate, originPool],
  });
