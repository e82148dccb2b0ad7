/*
 * Builds the scene files for a desert chapter by handing eight site plans, a border, light and fog
 * to chapterScene. The small makers near the top return one Solid or an array of them, modelled
 * around the origin; the plans then turn, scale and place these through the StageSite they are
 * given. Standing models go through site.add or site.put, while flat details go through calls such
 * as mark, patch, vein and write. Fronts face -z, so where layers overlap, the one with the
 * smaller z is seen first. Shared touches live in cliffs, drift and dune, so a change there shows
 * in several sites at once.
 */
import { Vector3 } from 'three';
import { glowing, paint } from '#content/models/kit/Paints';
import { textured } from '#content/models/kit/Scenery';
import type { Solid } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { tongue } from '../campGear';
import { mech } from '../machines';
import { crates, lightChain } from '../street';
import { shine } from '../walls';
import { chapterScene, type SitePlan } from './chapterScene';
import {
  alarm,
  barrel,
  container,
  deadCar,
  IRON,
  RUST,
  rubble,
  STEEL,
  scrap,
  tuft,
  tyre,
  VOID,
  WHITE,
  YELLOW,
} from './debris';
import type { StageSite } from './StageSite';
import {
  both,
  collar,
  disc,
  dome,
  drum,
  facade,
  hoop,
  limb,
  lump,
  mast,
  moved,
  panel,
  rod,
  sign,
  slab,
  stairs,
  times,
  turned,
  turnedBody,
} from './shapes';

/**
 * Six colours for the six bands between the seven radii in butte, so the two lists must grow
 * together. The canyon's arch borrows the first three only.
 */
const STRATA = [0xc07848, 0xe0a870, 0xb0623c, 0xd8945c, 0xecc08c, 0xc07848];
const SAND = 0xdcae78;
const BONE = 0xf0e6d0;
const ember = glowing(0xff9a3c);
/**
 * tuft gives back a maker rather than a finished model; strew calls it for the pieces it scatters.
 */
const dryGrass = tuft(0xb09a50);

/** A pillar of layered rock that the wind has carved. */
const butte = (radius: number, high: number, x: number, z: number): Solid =>
  turnedBody(
    STRATA,
    [1.25, 1, 1.04, 0.84, 0.92, 0.78, 0.86].map((share) => share * radius),
    high,
    7,
  )
    .map((corner) => corner.setX(corner.x + Math.sin(corner.y * 1.3 + corner.z + x) * radius * 0.12))
    .creased(15)
    .turn(0, x * 40, 0)
    .move(x, 0, z);

/**
 * Four buttes at x = -6, -2, 2 and 6, with a random height and up to 2 of random depth. butte also
 * feeds x into its carving and into its turn of x * 40 degrees, here -240, -80, 80 and 240, so
 * equal radii still give different rocks.
 */
const cliffs = (site: StageSite, z: number): void =>
  site.add(times(4, (index) => butte(2.7, site.between(5.5, 8), index * 4 - 6, z + site.between(0, 2))));

/**
 * The height is a quarter of the radius, so a dune of radius 2.8 rises 0.7. Sinking it by 0.03
 * keeps its rim from lying level with the floor.
 */
const dune = (radius: number, x: number, z: number): Solid => dome(SAND, radius, radius * 0.25, x, -0.03, z);

/** A dead mecha in another paint. Only its visor may still glow. */
const hulk = (armour: number, isAwake = false): Solid[] =>
  mech().map((solid) =>
    solid.with((face) => {
      // Glowing faces are settled first and never reach the colour test below. Without isAwake
      // they turn dark grey, so a sleeping hulk gives off no light.
      if (face.paint.glow) return { ...face, paint: isAwake ? alarm : paint(0x3a3634) };
      // Two colours of the mech are matched by their exact value: one takes the armour colour, the
      // other rust. Any other face yields false here and is returned unchanged. If mech changes
      // either colour, this line must follow. An armour of 0 would count as false too and leave
      // the face as it was.
      const color = face.paint.color === 0xe3dccb ? armour : face.paint.color === 0xd08a34 && RUST;
      return color ? { ...face, paint: paint(color) } : face;
    }),
  );

/**
 * The gear stands upright in the x-y plane, so callers tip it to lay it down. Each tooth is first
 * set above the centre and then turned about it in steps of 45 degrees, which spreads the eight
 * round the rim. They start at 0.9 of the radius and end at 1.24, so a gear of radius 0.8 reaches
 * 0.99.
 */
const gear = (color: number, radius: number): Solid[] => [
  disc(color, radius, 0, 0, 0.1, 0.2),
  disc(IRON, radius * 0.4, 0, 0, 0, 0.14),
  ...times(8, (tooth) => slab(color, radius * 0.36, radius * 0.34, 0.18, 0, radius * 0.9).turn(0, 0, tooth * 45)),
];

/** A machine's hand that reaches out of the sand. */
const hand = (color: number): Solid[] => [
  slab(IRON, 0.7, 1, 0.6, 0, -0.2),
  slab(color, 1.2, 1, 0.5, 0, 0.7, 0, 0.12),
  ...times(4, (finger) => [
    slab(IRON, 0.22, 0.6, 0.24, finger * 0.3 - 0.45, 1.65),
    slab(color, 0.25, 0.6, 0.28)
      .turn(-35 - finger * 8, 0, 0)
      .move(finger * 0.3 - 0.45, 2.2, 0),
  ]),
  slab(color, 0.28, 0.8, 0.3).turn(-20, 0, -45).move(0.5, 1, -0.1),
];

/**
 * side is 1 and then -1, which mirrors the arms and also staggers them: the right one leaves the
 * trunk at 1.1 and ends at 1.8, the left one runs from 0.7 to 1.4.
 */
const cactus = (): Solid[] => [
  limb(0x6f9450, 0.2, 0.14, [0, 0, 0], [0, 2.1, 0]),
  ...both((side) =>
    limb(
      0x6f9450,
      0.16,
      0.1,
      [0, 0.9 + side * 0.2, 0],
      [side * 0.5, 1 + side * 0.2, 0],
      [side * 0.55, 1.6 + side * 0.2, 0],
    ),
  ),
];

/** Ripples in the sand, stones, dry grass and bits of machines. */
function drift(site: StageSite): void {
  site.dot(9, (x, z) => {
    // Three ripples per spot start further left and further back by row but share the same end in
    // x, so they draw together towards the right.
    for (const row of [0, 0.3, 0.6]) site.vein(0xc4925e, [x - row, z + row], [x + 1.8, z + row + 0.3], 0.08, 0.12);
  });
  site.strew(8, rubble(0xc88858));
  site.strew(10, dryGrass);
  site.strew(7, scrap);
}

/**
 * Prints two parallel rows of tread marks along -z. The sine depends on z alone, so both rows sway
 * together by up to 0.7 and stay 1.6 apart.
 */
function tracks(site: StageSite, x: number): void {
  for (let z = -1; z > -18; z -= 0.45) {
    for (const side of [0.8, -0.8]) site.mark(0xb08454, x + side + Math.sin(z * 0.25) * 0.7, z, 0.5, 0.18);
  }
}

const redRoad: SitePlan = {
  floor: ['sand', 0xf0b8a0],
  build(site) {
    // The mirrored pairs are not exact copies, because butte carves and turns by the signed x.
    site.add(both((side) => [butte(2.4, 6, side * 5.4, 7), butte(3, 8, side * 2.4, 15)]));
    // Centred on z = -7 and 38 long, the road runs from 12 to -26, so it passes between the buttes
    // behind the sign as well as across the floor in front.
    site.mark(['road', 0xffe0d0], 0, -7, 4.4, 38);
    // Dashes 1.3 long at steps of 2.4 leave gaps of 1.1.
    for (let z = 10; z > -24; z -= 2.4) site.mark(0xf0d080, 0, z, 0.16, 1.3);
    // Drifts in the same paint as this plan's floor sit at x = 2.3 or -2.3, right on the road's
    // edges at 2.2, and so break up its straight border.
    for (let z = 8; z > -20; z -= 1.7)
      site.patch(['sand', 0xf0b8a0], site.random() < 0.5 ? 2.3 : -2.3, z, site.between(0.6, 1.4), 0.9);
    // The board is tilted by 6 degrees while still at the origin and moved afterwards. The other
    // way round, the turn would swing it away from the beam it hangs on.
    site.add(
      both((side) => textured(slab(0xffffff, 0.3, 4, 0.3, side * 2.7, 0, 1), 'rust')),
      slab(IRON, 5.8, 0.16, 0.2, 0, 3.7, 1),
      moved(turned(sign('荒野 12KM', WHITE, 0x2f7a60, 0.62), 0, 0, 6), 0.2, 3.3, 0.8),
    );
    // The pitch of -78 degrees lays the mech down before put turns it by 70, and the lift of 0.6
    // raises the lying body from the ground.
    site.put(turned(hulk(0xb8a488), -78, 0, 0), -0.4, 3.6, 70, 0.9, 0.6);
    site.put(deadCar(0x5f8a84), 3.3, -1.2, 35, 0.85);
    site.put(cactus(), -3.2, -1.2);
    site.write('12', 0xe8e0d0, 1.1, -11.6, 1.3);
    site.strew(3, tyre);
    site.strew(8, rubble(0xb86848));
    site.strew(12, dryGrass);
  },
};

const canyon: SitePlan = {
  build(site) {
    // Mirrored walls of rock joined by a natural arch. Its seven lumps run from x = -2.4 to 2.4 in
    // steps of 0.8, less than their size of 0.85, so they overlap without gaps. The sine lifts the
    // middle one to 3.9 while the ends stay at 3.2. Below lie a skull and its two horns, all set
    // about x = -1.9.
    site.add(
      both((side) => [
        butte(1.4, 6, side * 3.3, 0.8),
        butte(1.9, 8, side * 5.4, 2.4),
        butte(1.6, 7, side * 2.9, 6),
        butte(0.55, 1.5, side * 3.4, -1.8),
      ]),
      times(7, (index) =>
        lump(STRATA[index % 3]!, 0.85, 0.6, index * 0.8 - 2.4, 3.2 + Math.sin((index / 6) * Math.PI) * 0.7, 0.8),
      ),
      butte(3, 8, 0, 15),
      lump(BONE, 0.4, 0.3, -1.9, 0.2, -1.4),
      both((side) =>
        limb(
          BONE,
          0.1,
          0.02,
          [side * 0.3 - 1.9, 0.3, -1.4],
          [side * 0.7 - 1.9, 0.4, -1.4],
          [side * 0.7 - 1.9, 0.9, -1.5],
        ),
      ),
    );
    site.put(turned(hand(0x8a9a8c), 0, 0, 18), 0.6, 3, 0, 0.8);
    // The middle line of the dry stream. Both loops below take their x from it, so the sand and
    // the cracks follow the same bends, at most 0.8 off centre.
    const bedX = (z: number): number => Math.sin(z * 0.4) * 0.8;
    for (let z = 8; z > -20; z -= 2) site.patch(['sand', 0xc8a088], bedX(z), z, 2, 1.9);
    for (let z = 5; z > -19; z -= 1.2) {
      const side = z % 2 > 0.4 ? 1.2 : -1.2;
      site.vein(0x8a5230, [bedX(z) + side, z], [bedX(z - 1) - side * 0.6, z - 1.1], 0.14, 0.7);
    }
    drift(site);
  },
};

const scrapMarket: SitePlan = {
  build(site) {
    cliffs(site, 8);
    site.put(container(0x68b0b0), 1.9, 2.6);
    site.put(container(0xf09060), -1.9, 2.8, 5);
    // The lift of 1.64 stacks this container on the two before it, across the gap between them.
    site.put(container(0xf0d070), 0.2, 2.7, -4, 1, 1.64);
    site.add(
      sign('SHOP', glowing(0xffd36a), 0x3a2418, 0.7, 0.2, 2.7, 1.6),
      lightChain([-5, 3.6, 0], [5, 3.6, 0], 0.4, 2),
    );
    // One stall per side, modelled at the origin and turned as a whole by put, so counter, awning
    // and goods stay together. The side also picks the awning's colour. The gear on the counter
    // reaches about 0.3 from its centre at y = 1, which rests it on the 0.75 high top.
    for (const side of [1, -1]) {
      const stall = [
        ...both((post) => drum(IRON, 0.05, 2, post * 1.05, 0, -0.6)),
        panel(side > 0 ? 'awningRed' : 'awningBlue', 0xffffff, 2.4, 1.7)
          .turn(68, 0, 0)
          .move(0, 1.9, -0.8),
        textured(slab(0xffffff, 2, 0.75, 0.8, 0, 0, -0.5), 'rust'),
        ...moved(gear(YELLOW, 0.24), 0.6, 1, -0.7),
        slab(0x68b0b0, 0.45, 0.35, 0.4, 0, 0.75, -0.6, 0.06),
        drum(glowing(0x7df0ff), 0.1, 0.36, -0.6, 0.75, -0.7),
      ];
      site.put(stall, side * 2.4, -0.3, side * 16);
      site.add(
        drum(IRON, 0.07, 3.7, side * 5, 0, 0),
        times(3, (index) => collar(0x2c2e32, 0.32, 0.16, side * 4.2, 0.12 + index * 0.24, -1.8)),
      );
      // The rug and the gear on it repeat the same position, z = -4.9 on the right and -8.1 on the
      // left, and must be moved together. The gear is turned by 90 degrees to lie flat.
      site.mark([side > 0 ? 'awningGold' : 'awningRed', 0xe0d0c0], side * 2.7, -6.5 + side * 1.6, 1.4, 2, side * 12);
      site.put(turned(gear(STEEL, 0.36), 90, 0, 0), side * 2.7, -6.5 + side * 1.6, 0, 1, 0.12);
    }
    site.put(crates(2), 0, 0.6, 0, 0.7);
    // Walkway plates 1.4 deep at steps of 1.5 nearly touch; the random shift and a turn of up to
    // 14 degrees make them look thrown down.
    for (let z = -1.6; z > -18; z -= 1.5)
      site.mark(
        [site.random() < 0.5 ? 'plates' : 'rust', 0xffecd8],
        site.between(-0.8, 0.8),
        z,
        1.7,
        1.4,
        site.between(-14, 14),
      );
    drift(site);
  },
};

const mechaGraves: SitePlan = {
  floor: ['sand', 0xe8e0e0],
  build(site) {
    cliffs(site, 10);
    // The only hulk here that is awake. Its negative lift of -2 buries the lower part, as the
    // lifts of the next two do to a lesser depth.
    site.put(turned(hulk(0x8a9a8c, true), -12, 0, 12), 1.6, 1.2, 16, 1.25, -2);
    site.put(turned(hulk(0xb8a488), 16, 0, -20), -2.6, 3, -30, 1, -0.7);
    site.put(turned(hulk(0x7a88a0), -25, 0, 30), 5, 5, 10, 1.1, -1.6);
    site.put(turned(hand(0xb8a488), 0, 0, -14), -2.8, -1.5, -10, 0.85);
    site.put(turned(gear(RUST, 0.8), 14, 0, 0), 3.5, -1.8, 25, 1, 0.3);
    // Each dune covers the place where something enters the sand: the awake hulk at (1.6, 1.2),
    // the second hulk near (-2.6, 3) and the hand at (-2.8, -1.5). Whoever moves one of those has
    // to move its dune as well.
    site.add(dune(2.8, 1.6, 1.2), dune(2.2, -2.6, 2.6), dune(1, -2.8, -1.5));
    site.lamp(0xff4a38, 1, 2.6, -0.6, 4, 0.6);
    for (const [x, z] of [
      [1.7, -6],
      [-1.6, -11.5],
    ] as const) {
      // A dry patch follows on the same centre but smaller, 1.1 against 1.6, which leaves a rim of
      // the first colour around it.
      site.patch(0xb08c64, x, z, 1.6, 1.3);
      site.patch(['dry', 0x887c78], x, z, 1.1, 0.9);
    }
    site.pool(0x484050, -1.4, -3.6, 0.9, 0.5);
    // The seed picks the metal: odd gives rust, even gives steel. At 72 degrees the gear lies
    // almost flat, with one edge raised.
    site.strew(6, (seed) => moved(turned(gear(seed % 2 ? RUST : STEEL, 0.34), 72, 0, 0), 0, 0.12, 0));
    drift(site);
  },
};

const dryLake: SitePlan = {
  floor: ['dry', 0xffffff],
  build(site) {
    cliffs(site, 11);
    // A round bowl of ten sides becomes a hull by stretching: the top radius of 1.45 grows to
    // about 3.6 along x and shrinks to 1.3 along z. That is why the lifebuoy hangs at z = -1.35,
    // just outside the planks.
    const hull = turnedBody([RUST, RUST, 0x4f7f8c], [0.7, 1.15, 1.35, 1.45], 1.7, 10).scale(2.5, 1, 0.9).creased(25);
    const boat = [
      hull,
      slab(WHITE, 2, 1.2, 1.4, 0.6, 1.7, 0, 0.08),
      slab(0x2c4658, 1.7, 0.36, 1.44, 0.6, 2.3),
      drum(0xc0452f, 0.3, 0.9, 0.9, 2.9),
      drum(IRON, 0.06, 2.2, -1.6, 1.7),
      hoop(0xf06a30, 0.26, 0.08).move(-0.8, 1.3, -1.35),
    ];
    site.put(turned(boat, -14, 0, 7), 0.5, 1.6, -14, 1, -0.2);
    site.add(dune(2, 2.4, 1), limb(IRON, 0.05, 0.05, [-2.6, 1.2, 0.4], [-2.9, 0.1, -0.6], [-2.2, 0.05, -2]));
    // Half hoops whose radius peaks at the third rib: 0.55, 0.65, 0.75, 0.65, 0.55, 0.45. The
    // spine and skull are set to the same z range, so the ribs can't be moved alone.
    const ribs = times(6, (rib) => hoop(BONE, 0.75 - Math.abs(rib - 2) * 0.1, 0.06, 0.5).move(0, 0, rib * 0.36 - 1));
    const skeleton = [...ribs, rod(BONE, 0.07, [0, 0.6, -1.2], [0, 0.4, 1.5]), lump(BONE, 0.45, 0.36, 0, 0.25, -1.5)];
    site.put(skeleton, -3.4, -1.4, 60);
    // Places the same array a second time at half size, which relies on put leaving the solids it
    // is handed unchanged.
    site.put(skeleton, 2.2, -12, -50, 0.5);
    site.dot(9, (x, z) => site.patch(['stone', 0xfff8ec], x, z, site.between(0.5, 1.2), 0.5, 0.5));
    site.pool(0x68a8a8, -1.8, -7.6, 1.2, 0.7);
    // Cracks wander up to 3 sideways but run exactly 2 towards -z.
    site.dot(6, (x, z) => site.vein(0x6a4a30, [x, z], [x + site.between(-3, 3), z - 2], 0.16));
    site.strew(12, dryGrass);
    site.strew(4, scrap);
  },
};

const weatherStation: SitePlan = {
  build(site) {
    cliffs(site, 9);
    // The tower is stacked by sums: the band starts at 1.7 and is 0.3 high, so the dome sits at 2.
    // The band's radius of 2.16 against 2.1 lets it stand out from the wall. The windsock is
    // turned by -98 degrees, 8 past level, so its narrow end points to +x and droops.
    site.add(
      drum(0xd8d0c0, 2.1, 1.9, 0.6, 0, 2),
      drum(0xd8622a, 2.16, 0.3, 0.6, 1.7, 2),
      dome(WHITE, 2, 1.9, 0.6, 2, 2, 14).creased(10),
      hoop(IRON, 1.95, 0.2, 0.5).turn(0, 70, 0).move(0.6, 2, 2),
      slab(STEEL, 1.4, 1.7, 0.8, 0.6, 0, 0.1),
      panel('door', 0xffffff, 1.3, 1.6, 0.6, 0, -0.32),
      panel('screen', shine, 0.7, 0.5, -0.6, 0.9, 0.1),
      dune(1.8, 2.8, 0.6),
      times(2, (index) => [
        panel('solar', 0xffffff, 1.2, 1.2)
          .turn(48, 0, 0)
          .move(2.7 + index * 1.3, 0.4, -1.9),
        drum(IRON, 0.06, 0.8, 2.7 + index * 1.3, 0, -1.4),
      ]),
      turnedBody([0xf06a30, WHITE, 0xf06a30, WHITE], [0.26, 0.22, 0.18, 0.14, 0.1], 1.3, 7)
        .turn(0, 0, -98)
        .move(-2.6, 3.9, -0.4),
      dome(alarm, 0.14, 0.2, -2.6, 4.1, -0.4, 6),
    );
    // Carries the windsock and the red light added above, which share its x and z and sit near its
    // top at 4.1. Change them together.
    site.put(mast(STEEL, 0.5, 0.12, 4.1, 4), -2.6, -0.4);
    // Three grates at z = -1.2, -2.3 and -3.4, lined up with the door at x = 0.6.
    for (let z = -1.2; z > -4; z -= 1.1) site.mark(['grate', 0xffe8d0], 0.6, z, 2, 1);
    site.patch(['concrete', 0xfff0dc], 0, -7.6, 2.8, 2.8, 0.06);
    // Ring, letter and concrete share the centre (0, -7.6); the sand patches after them lie over
    // opposite edges of the pad.
    site.ring(YELLOW, 0, -7.6, 2.4, 0.16);
    site.write('H', WHITE, 0, -7.6, 2.4);
    for (const side of [1, -1]) site.patch(['sand', 0xffffff], side * 2.5, -7.6 + side * 1.4, 1.4, 1, 0.5);
    drift(site);
  },
};

const fort: SitePlan = {
  build(site) {
    cliffs(site, 7);
    tracks(site, 0);
    // A thin dark strip at z = 0.86, just before the plates at 0.9, splits the gate into two
    // leaves. On each side eight sheets 0.7 wide stand 0.6 apart; their depth alternates between
    // 0.4 and 0.5 so that overlapping sheets don't share a plane. Sheets 0, 3 and 6 are rusty, the
    // others are shutters.
    site.add(
      facade(['rust', 'plates', 'rust'], 0xffffff, 3, 3, 1.05).move(0, 0, 0.9),
      slab(IRON, 3.4, 3.4, 0.6, 0, 0, 1.22),
      slab(VOID, 0.08, 3.1, 0.05, 0, 0, 0.86),
      lump(BONE, 0.6, 0.55, 0, 3.4, 0.6),
      both((side) => [
        disc(alarm, 0.12, side * 0.22, 3.45, 0.08),
        limb(BONE, 0.16, 0.02, [side * 0.4, 3.5, 0.6], [side * 1.1, 3.6, 0.5], [side * 1.3, 4.4, 0.5]),
        ...times(8, (index) =>
          textured(
            slab([0xffffff, 0x78b8b8, 0xf0c070][index % 3]!, 0.7, site.between(2.4, 3.3), 0.12),
            index % 3 ? 'shutter' : 'rust',
          )
            .turn(0, 0, site.between(-5, 5))
            .move(side * (2.9 + index * 0.6), 0, 0.4 + (index % 2) * 0.1),
        ),
        textured(slab(0xffffff, 1.2, 3.2, 1.4, side * 2.15, 0, 0.5), 'rust'),
        slab(0xb8352c, 0.7, 1.7, 0.05, side * 2.15, 1.2, -0.24),
        drum(IRON, 0.4, 0.3, side * 2.15, 3.2, 0.3, 0.55),
        tongue(0.4, 1, 0xff9430).move(side * 2.15, 3.45, 0.3),
        ...times(5, (index) =>
          drum(0x5d5650, 0.1, 1.4, 0, 0, 0, 0.01)
            .turn(-48, 0, 0)
            .move(side * (2.4 + index * 0.55), 0, -0.8),
        ),
        ...barrel(side > 0 ? RUST : 0x4f7f8c, side * 3.6, -2),
      ]),
    );
    site.lamp(0xffa040, 0, 3, -1, 6, 0.6);
    site.strew(4, tyre);
    drift(site);
  },
};

const colossus: SitePlan = {
  floor: ['dry', 0xd8c8c8],
  daylight: 0.9,
  build(site) {
    cliffs(site, 8);
    // The face is built in layers, each slightly nearer than the last. The skull's front is at z =
    // 0.6, the dark slit's at 0.52 and the eyes' at about 0.43. Likewise the grille bars at 0.23
    // stand just clear of the jaw, whose front is at 0.25. Moving the head means moving all of
    // these.
    site.add(
      slab(0x8a8478, 3.4, 3, 2.8, 0, 0.6, 2, 0.6),
      slab(RUST, 3.7, 0.7, 3, 0, 2.8, 1.9, 0.2),
      slab(RUST, 0.5, 1.5, 3, 0, 3.2, 1.8, 0.15),
      slab(VOID, 2.6, 0.6, 0.2, 0, 2.1, 0.62),
      slab(IRON, 2, 1.2, 0.7, 0, 0.6, 0.6, 0.2),
      times(5, (index) => slab(ember, 0.12, 0.7, 0.06, index * 0.32 - 0.64, 0.85, 0.23)),
      stairs(IRON, 4.4, 4, 0, -0.6),
      both((side) => [
        slab(ember, 0.8, 0.26, 0.1)
          .turn(0, 0, side * 10)
          .move(side * 0.7, 2.26, 0.48),
        disc(IRON, 0.7, 0, 0, 0, 0.5)
          .turn(0, side * -90, 0)
          .move(side * 1.7, 2.1, 2),
        slab(RUST, 2.8, 2.4, 3.2, 0, 0, 0, 0.6)
          .turn(0, 0, side * -14)
          .move(side * 3.9, -0.2, 2.8),
        drum(IRON, 0.3, 2.2, side * 3.4, 2, 3.4),
        limb(0x2c2e32, 0.16, 0.16, [side * 1.2, 1, 0.8], [side * 2, 0.4, 0.2], [side * 3, 0.8, 1.4]),
        dune(2.2, side * 3.6, 0.8),
      ]),
    );
    for (const side of [1, -1])
      site.put(turned(hand(0x8a8478), -20, 0, side * -10), side * 3.3, -1.2, side * 25, 0.95, -0.3);
    site.patch(['dry', 0x988888], 0, -5.5, 4, 4.4);
    // Cracks fan out from under the head: x = 4 starts at 1.6 and ends at 4. A thin glowing line
    // runs beside each one but stops at z = -7, while the dark crack goes on to -12.
    for (let x = -4; x <= 4; x += 2) {
      site.vein(0x3a2c28, [x * 0.4, -0.8], [x, -12], 0.3, 0.6);
      site.vein(ember, [x * 0.4 + 0.3, -0.8], [x * 0.9, -7], 0.1, 0.6);
    }
    site.lamp(0xff8a30, 0, 1.4, -1.4, 8, 0.9);
    site.strew(10, scrap);
    site.strew(8, rubble(0x8a7868));
  },
};

/** 锈蚀荒原: the dry valley in which the war's machines were left. */
export const graveyard = (): SceneFiles =>
  chapterScene({
    name: 'graveyard',
    light: {
      sun: new Vector3(0.62, 0.56, -0.55).normalize().toArray(),
      sunColor: [0.8, 0.62, 0.4],
      skyColor: [0.6, 0.6, 0.7],
      groundColor: [0.68, 0.56, 0.46],
    },
    ground: ['sand', 0xffffff],
    beyond: SAND,
    ditch: 0x5a4a48,
    fog: { start: 27, range: 50, color: [0.92, 0.74, 0.56] },
    // The index varies the edge: the near butte is 3, 4 or 5 high, and an odd index gets a cactus
    // where an even one gets a buried hand.
    border(site, index) {
      site.add(butte(1.5, 3 + (index % 3), 0, 2.4), butte(2.6, 8, 0, 9), dune(1.6, 0.6, 0.4));
      site.strew(6, dryGrass);
      site.strew(4, scrap);
      site.put(index % 2 ? cactus() : turned(hand(0x8a9a8c), 0, 0, 16), -0.8, -0.8, 0, 0.8);
      for (let z = 0; z > -26; z -= 2.8) site.patch(['sand', 0xffffff], site.between(-0.4, 0.4), z, 2, 2.4, 0.45);
    },
    sites: [redRoad, canyon, scrapMarket, mechaGraves, dryLake, weatherStation, fort, colossus],
  });
