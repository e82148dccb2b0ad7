/*
 * Builds the scene files for a ruined city chapter: ten site plans, from a fortified gate to a
 * nest, go to chapterScene together with a border, light and fog. Each plan's build receives a
 * StageSite, places models on it with add and put, and then dresses the floor with marks, patches,
 * veins, lamps and strewn pieces. Small makers such as eggs, cross and dish model around the
 * origin and leave the placing to the caller. decay and creep instead draw straight onto the site.
 * Many positions are tied to each other by plain numbers, so parts that meet or overlap have to be
 * moved together.
 */
import { Vector3 } from 'three';
import { glowing } from '#content/models/kit/Paints';
import type { Solid } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { tongue } from '../campGear';
import { bench, crates, lightChain, streetLamp, vendingMachine } from '../street';
import { shine } from '../walls';
import { chapterScene, type SitePlan } from './chapterScene';
import {
  alarm,
  barrel,
  block,
  carriage,
  cone,
  crags,
  deadCar,
  floodlight,
  IRON,
  lampLight,
  outfall,
  pipe,
  RUST,
  roadblock,
  rubble,
  STEEL,
  sandbags,
  scrap,
  shrub,
  track,
  tuft,
  tyre,
  VOID,
  WHITE,
  wall,
  YELLOW,
} from './debris';
import { mix, type StageSite } from './StageSite';
import {
  archway,
  both,
  disc,
  dome,
  drum,
  facade,
  hoop,
  letters,
  limb,
  lump,
  mast,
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

const CONCRETE = 0xb4aea2;
const CHITIN = 0x5c4468;
const SLIME = 0x9be04a;
const shield = glowing(0x7df0ff);
const weeds = tuft(0x86a048);
/**
 * A maker that takes a seed: strew calls it for scattered pieces, and border calls it directly
 * with its index.
 */
const stones = rubble(0xa8a298);

/** Adds cracks, weeds and rubble. */
function decay(site: StageSite): void {
  // Each crack ends at a random point up to 2 away on both axes, so it may run in any direction.
  site.dot(5, (x, z) => site.vein(0x33363a, [x, z], [x + site.between(-2, 2), z + site.between(-2, 2)], 0.1));
  site.strew(10, stones);
  site.strew(14, weeds);
}

/**
 * Lays ten stripes across the road from x = -4.5 to 4.5. With a width of 0.55 at steps of 1, the
 * gaps are 0.45.
 */
const zebra = (site: StageSite, z: number): void => {
  for (let x = -4.5; x < 5; x++) site.mark(['stone', 0xffffff], x, z, 0.55, 2.2);
};

/**
 * Three eggs 0.62, 0.5 and 0.38 high stand on a circle of radius 0.3. A step of 2.2 radians, about
 * 126 degrees, spreads them almost evenly, and the seed turns the whole cluster.
 */
const eggs = (seed: number): Solid[] =>
  times(3, (index) => {
    const high = 0.62 - index * 0.12;
    // The shell is modelled at full height, so scaling it by high / 0.62 shrinks the width in step
    // and a small egg keeps its shape.
    const shell = turnedBody([CHITIN, 0xa8b860, glowing(0xd6f56a)], [0.17, 0.26, 0.25, 0.16, 0.02], 0.62, 7);
    return shell.scale(high / 0.62).move(Math.sin(index * 2.2 + seed) * 0.3, 0, Math.cos(index * 2.2 + seed) * 0.3);
  });

/** The swarm's growth, spreading from the backdrop. */
function creep(site: StageSite, reach: number): void {
  site.patch(['road', 0xc898e0], 0, -0.5, 6.5, reach);
  for (let x = -4; x <= 4; x += 1.6) {
    // Dark roots go past the stain: with a reach of 5 they end somewhere between z = -5 and -9.
    site.vein(0x4a3458, [x * 0.6, -0.5], [x * 1.1, -reach - site.between(0, 4)], 0.5, 0.7);
    // The glowing strands stay inside it, ending at 0.4 to 0.9 of the reach, which is -2 to -4.5
    // for the same 5.
    site.vein(glowing(SLIME), [x * 0.4, -0.5], [x * 1.2 + 0.5, -reach * site.between(0.4, 0.9)], 0.09, 0.6);
  }
}

const gate: SitePlan = {
  build(site) {
    site.put(wall(['concrete'], 0xffffff, 16, 6, 0x77736c), 6, 1);
    // The gate is layered towards the viewer: the slab's front lies at z = 0.2, the plates at
    // 0.16, the hazard strip at 0.13 and the glowing seam around 0.12. Plates and strip both span
    // 4, as 4 tiles of 1 and 8 tiles of 0.5. Equal depths would make the surfaces flicker through
    // each other.
    site.add(
      slab(0x59626e, 6.4, 4.1, 1, 0, 0, 0.7, 0.15),
      facade(['plates'], 0xd8e0ea, 4, 3, 1).move(0, 0, 0.16),
      slab(shield, 0.1, 3, 0.1, 0, 0, 0.12),
      facade(['hazard'], 0xffffff, 8, 1, 0.5).move(0, 0, 0.13),
      sign('曙光', glowing(0xffd36a), 0x2a2f38, 0.8, 0, 3.55, 0.05),
      both((side) => [
        slab(0xd8d2c4, 1.2, 9, 1.8, side * 2.75, 0, 0.4, 0.14),
        slab(IRON, 1.45, 0.7, 2.1, side * 2.75, 0, 0.4, 0.1),
        slab(shield, 0.14, 2.6, 0.08, side * 2.75, 1.1, -0.52),
        dome(alarm, 0.14, 0.2, side * 1.7, 3.1, 0.05, 6),
        slab(0xb8352c, 1, 3.4, 0.06, side * 4.3, 2, 0.9),
        disc(YELLOW, 0.3, side * 4.3, 3.4, 0.86),
        slab(shield, 4.6, 0.1, 0.1, side * 5.7, 1.5, 0.95),
      ]),
    );
    site.lamp(0x7df0ff, 0, 1.5, -0.8, 5, 0.5);
    site.mark(['plates', 0xffffff], 0, -0.9, 6, 2.2);
    site.mark(['hazard', 0xffffff], 0, -2.2, 6, 0.45);
    for (const side of [1, -1]) {
      // Pavements 4 wide reach from x = 2.9 to 6.9 on each side, which leaves the white line at
      // 2.6 on the road.
      site.mark(['stone', 0xe0dcd4], side * 4.9, -13, 4, 26);
      site.mark(WHITE, side * 2.6, -13.5, 0.12, 21);
      site.put(sandbags(4), side * 3.7, -1.9, side * 14);
      site.put(cone(), side * 2.5, -2.9);
    }
    // Three dashes at z = -3.4, -5.8 and -8.2; the bound of -9 ends them before the lettering at
    // -10.2 and the crossing at -12.6.
    for (let z = -3.4; z > -9; z -= 2.4) site.mark(YELLOW, 0, z, 0.16, 1.4);
    site.write('STOP', 0xb8b4a8, 0, -10.2, 1);
    zebra(site, -12.6);
    site.put(crates(2), 5.8, -0.4);
    floodlight(site, -5.4, -1);
    decay(site);
  },
};

const station: SitePlan = {
  floor: ['stone', 0xe4e0dc],
  build(site) {
    site.put(wall(['stone'], 0x9cc8c8, 7, 4), 0, 3.6);
    // The first track has to match the carriage, which is put at z = 1.1 on the next line.
    track(site, 1);
    site.put(turned(carriage(0xd8dcd8, 0x2f8fb0, 0x223642), -3, 0, 1.5), 0.8, 1.1, 3);
    // The hanging sign and clock share the beam between the two pillars. The clock's hand starts
    // at z = -1.2, in front of the face at -1.1, or the disc would hide it.
    site.add(
      both((side) => [
        slab(0x3f7f8e, 0.36, 4.2, 0.36, side * 3.2, 0, -1),
        slab(IRON, 0.55, 0.4, 0.55, side * 3.2, 0, -1),
      ]),
      slab(IRON, 12, 0.2, 0.3, 0, 4.1, -1),
      sign('地铁 03', glowing(0xffffff), glowing(0x1f5f9c), 0.62, 0, 3.45, -1.2),
      disc(WHITE, 0.34, -2.3, 3.5, -1.1),
      rod(IRON, 0.025, [-2.3, 3.5, -1.2], [-2.45, 3.68, -1.2]),
      times(5, (index) => shrub(0x6a9440, 0.4, 2.2 + index * 0.55, 2.75 - (index % 2) * 0.2, 0.4)),
    );
    site.mark(['grate', 0xffffff], 0, -0.5, 16, 0.5);
    site.mark(YELLOW, 0, -1.3, 16, 0.3);
    // This line and the one at -8.8 lie 1.8 to either side of the second track at -7, marking both
    // platform edges.
    site.mark(YELLOW, 0, -5.2, 16, 0.3);
    track(site, -7);
    site.mark(YELLOW, 0, -8.8, 16, 0.3);
    site.write('B2', 0x3f7f8e, 0, -11.8, 1.5);
    site.put(bench(), -3.4, -2.1, -8);
    site.put(vendingMachine(0xc8483c), 4.2, -1.4);
    site.pool(0x6f98a4, 2, -3.6, 1.1, 0.6);
    // Litter is turned by x * 90, so its angle comes from its place and needs no further random
    // draw.
    site.dot(16, (x, z) => site.mark(WHITE, x, z, 0.22, 0.3, x * 90));
    decay(site);
  },
};

const burrow: SitePlan = {
  daylight: 0.88,
  build(site) {
    site.put(block(['ruin', 'concrete'], 0xe0d0d8, 6, 4, 3), 0, 3.4);
    creep(site, 5);
    // The hoops grow from 1.75 to 2.65 as they go back, forming a throat around the dark mouth.
    // Each tooth begins 1.7 below the centre with its tip pointing at it, and is turned before
    // being lifted by 0.8: tooth 3 gets 105 + 75 = 180 degrees and so hangs from the top. The eyes
    // come in two pairs, at x = -0.5 and 0.5, with side * 0.12 parting the two of a pair.
    site.add(
      dome(CHITIN, 3.9, 4, 0, 0, 2.6, 12),
      archway(VOID, 3, 2.6, 0, -1.25, 0.4),
      times(3, (index) => hoop(0x7a5a84, 1.75 + index * 0.45, 0.3, 0.62).move(0, 0.8, -1.4 + index * 0.5)),
      times(7, (index) =>
        drum(0xe8dcc0, 0.15, 0.7, 0, -1.7, 0, 0.01)
          .turn(0, 0, 105 + index * 25)
          .move(0, 0.8, -1.6),
      ),
      both((side) => [
        ...[0.9, 1.5].map((y, index) => disc(alarm, 0.06, side * 0.12 + index - 0.5, y, -1.47)),
        limb(0x4a3458, 0.45, 0.05, [side * 2.6, 2.4, 1.4], [side * 3.9, 1.2, 0], [side * 4.4, 0.1, -2]),
      ]),
      moved(turned(sign('地铁', WHITE, 0x1f5f9c, 0.5, 0, 2.5), 0, 0, -14), 2.5, 0, -1.6),
      rod(IRON, 0.06, [2.5, 0, -1.5], [3.1, 2.3, -1.5]),
    );
    site.put(turned(deadCar(0xc89a38), -24, 0, 0), -4.2, 0, 30, 0.85, 0.6);
    // Passes a fixed seed, while the strew call below hands eggs over as the maker itself.
    site.put(eggs(1), -2.5, -2, 0, 1.4);
    site.lamp(SLIME, 0, 1, -2.4, 5, 0.6);
    site.strew(7, eggs, 0.8);
    site.pool(0x84b840, -1.6, -8, 1, 0.6);
    zebra(site, -12);
    decay(site);
  },
};

const sewer: SitePlan = {
  floor: ['street', 0xd8e4dc],
  daylight: 0.72,
  build(site) {
    // Seven bars stand in the tunnel mouth. index % 3 is 0 for bars 0, 3 and 6, which start at 1.3
    // instead of the floor and look broken off. The ladder's nine rungs climb from 0.4 to 3.6.
    site.add(
      facade(['street'], 0xf0b498, 10, 6, 1.5).move(0, 0, 0.4),
      slab(IRON, 15, 9, 2, 0, 0, 1.45),
      archway(VOID, 3.6, 3.2, 0, 0.3),
      hoop(CONCRETE, 2, 0.36, 0.75).move(0, 1.4, 0.2),
      times(7, (index) =>
        rod(RUST, 0.05, [index * 0.48 - 1.44, index % 3 ? 0 : 1.3, 0.1], [index * 0.48 - 1.44, 3, 0.1]),
      ),
      rod(RUST, 0.05, [-1.8, 1.9, 0.1], [1.8, 1.9, 0.1]),
      pipe(RUST, 0.22, 15, 4.1, 0.1),
      pipe(0x5f8a84, 0.16, 15, 4.7, 0.15),
      times(9, (rung) => slab(YELLOW, 0.5, 0.05, 0.1, 4.4, 0.4 + rung * 0.4, 0.3)),
    );
    // The main channel is 3 wide, so its edges lie at x = 1.5 and -1.5. Several widths below are
    // fitted to them.
    site.channel(0x5fae48, 0, -12.8, 3, 26.4);
    for (const side of [1, -1]) {
      site.put(outfall(0.55, 1.4, 0x8ed84e), side * 3, 0.4);
      // The side channel under the outfall spans 1.35 to 3.85 in x, so its inner end overlaps the
      // main channel and the two streams join.
      site.channel(0x5fae48, side * 2.6, -1.1, 2.5, 1.3);
      // The kerb covers 1.475 to 1.925 and hides the channel's edge.
      site.mark(['concrete', 0xffffff], side * 1.7, -13.8, 0.45, 24);
      site.add(
        slab(lampLight, 0.3, 0.4, 0.2, side * 2.4, 2.9, 0.25),
        rod(RUST, 0.16, [side * 3, 0.1, -3], [side * 3, 0.1, -22]),
      );
      site.lamp(0xffc070, side * 2.4, 2.8, -0.8, 5);
      site.put(barrel(YELLOW, 0, 0, glowing(SLIME)), side * 4.2, -1.8);
    }
    // Walkways over the water: at 3.9 wide they cover the channel and both kerbs, which together
    // take 3.85. The hazard strips sit at 1.35 from the middle, astride the grate's ends at 1.3.
    for (const z of [-4.2, -9.8]) {
      site.mark(['grate', 0xffffff], 0, z, 3.9, 2.6);
      for (const edge of [1.35, -1.35]) site.mark(['hazard', 0xffffff], 0, z + edge, 3.9, 0.2);
    }
    for (const z of [-1.5, -7, -12.5]) site.lamp(0xb8ff80, 0, 1.6, z, 5.5, 0.75);
    site.strew(8, stones);
    site.strew(8, tuft(0x5f9a58));
  },
};

const brokenBridge: SitePlan = {
  // True where there is no ground. The pit reaches from z = 10 to -4, but in the middle, where x
  // is within 2 of the centre, it stops at -2 and leaves a tongue of road: (3, -3) is in the pit,
  // (0, -3) is not.
  hole: (x, z) => Math.abs(x) < 6 && z > (Math.abs(x) < 2 ? -2 : -4) && z < 10,
  build(site) {
    // Fills the pit that hole describes, so the sizes must follow it. Six water slabs 2 wide cover
    // its 12, with the glints lying on their top at -2.9. The side walls' inner faces, at 5.95,
    // come just inside the edge at 6, and their tops stop at -0.02, below the floor. The bent bars
    // start at z = 4.4, exactly where the broken deck ends, and sag from there.
    site.add(
      times(6, (index) => slab(glowing(0x2f7088), 2, 0.1, 16, index * 2 - 5, -3, 4)),
      times(22, () =>
        slab(glowing(0x86c0cc), site.between(0.3, 0.8), 0.02, 0.06, site.between(-5, 5), -2.9, site.between(2, 9)),
      ),
      facade(['concrete'], 0xd0d0d0, 8, 2, 1.5).move(0, -3, 10),
      slab(0x6e726d, 5, 0.5, 6, 0, 0.1, 7.4),
      slab(CONCRETE, 1.6, 3.1, 1.2, 0, -3, 5.6),
      slab(0x8e928d, 1.8, 0.4, 2.4).turn(-34, 22, 12).move(1.7, -2.7, 4),
      times(8, (index) =>
        limb(
          RUST,
          0.035,
          0.03,
          [index * 0.6 - 2.1, 0.3, 4.4],
          [index * 0.6 - 2.1, 0.3, 3.9],
          [index * 0.62 - 2, -0.2, 3.5],
        ),
      ),
      times(6, (index) => lump(0x777a76, 0.5, 0.16, index * 0.72 - 1.8, -0.05, -1.9 + (index % 2) * 0.3)),
      both((side) => [
        slab(0x77736c, 0.3, 3, 14, side * 6.1, -3.02, 3),
        slab(0xc0452f, 0.5, 10, 0.6, side * 2.8, -3, 4, 0.06),
        slab(0xc0452f, 0.5, 4.6, 0.6, side * 2.9, -3, -2.4, 0.06),
        limb(0xd8d4c8, 0.06, 0.06, [side * 2.8, 6, 4], [side * 2.85, 2.4, 1], [side * 2.9, 1.5, -2.4]),
        ...railing(0xc0452f, [side * 2.4, 0.6, 4.6], [side * 2.4, 0.6, 10]),
        ...railing(0xc0452f, [side * 3.2, 0, -3.9], [side * 6, 0, -3.9], 0.6),
      ]),
      slab(0xc0452f, 5.6, 0.45, 0.45, 0, 2.6, 4),
    );
    // Rests on the broken deck, whose top is at 0.6; the pitch of -16 degrees and the lift of 0.8
    // have to be tuned together.
    site.put(turned(deadCar(0x4f8fb0), -16, 0, 0), -1, 5.2, 14, 0.8, 0.8);
    site.put(block(['ruin', 'windowDim'], 0xd8d8e0, 6, 3, 8), 0, 11.5);
    // Starts at z = -2.2, just short of the tongue's edge at -2, so no paint hangs over the pit.
    // The pavements below start at -4 for the same reason, because the pit reaches further there.
    for (const x of [-0.14, 0.14]) site.mark(YELLOW, x, -14, 0.12, 23.6);
    for (const side of [1, -1]) {
      site.mark(['stone', 0xd8d4cc], side * 3.2, -15, 1.2, 22);
      site.vein(0x24262a, [side, -2.1], [side * 2, -7], 0.3, 0.6);
      site.put(cone(), side * 1.8, -2.7);
    }
    site.mark(['hazard', 0xffffff], 0, -11.8, 5.2, 0.4);
    for (const x of [-1.7, -0.9]) site.vein(0x3c3e40, [x, -3], [x + 0.6, -11], 0.25, 0.05);
    site.put(tyre(), 2.2, -9);
  },
};

/**
 * y is the middle of the cross, while slab counts from its underside, so each bar is lowered by
 * half its own height. A size of 1.2 gives bars of 1.2 by 0.4. The upright is 0.12 deep against
 * 0.1, which keeps the crossing faces apart.
 */
const cross = (size: number, x: number, y: number, z: number): Solid[] => [
  slab(glowing(0x4fe0a0), size, size / 3, 0.1, x, y - size / 6, z),
  slab(glowing(0x4fe0a0), size / 3, size, 0.12, x, y - size / 2, z),
];

/**
 * The blanket is a little wider than the mattress and ends slightly higher, 0.72 against 0.69, so
 * it covers it instead of merging with it.
 */
const sickbed = (): Solid[] => [
  slab(WHITE, 0.75, 0.14, 1.8, 0, 0.55, 0, 0.05),
  slab(0x6fb8b0, 0.78, 0.16, 1.1, 0, 0.56, -0.3),
  slab(0xffffff, 0.5, 0.12, 0.3, 0, 0.68, 0.65, 0.05),
  ...both((side) => railing(STEEL, [-0.38, 0, side * 0.9], [0.38, 0, side * 0.9])),
  drum(STEEL, 0.025, 1.8, 0.6, 0, 0.7),
  slab(0xe86a60, 0.16, 0.26, 0.06, 0.6, 1.45, 0.62),
];

const hospital: SitePlan = {
  floor: ['stone', 0xdcf0ee],
  build(site) {
    // The white slab backs the front exactly: 8 by 5 tiles of 1.8 make 14.4 by 9, and its face at
    // z = 1.42 lies just behind the tiles at 1.4. The entrance follows the same scheme, with doors
    // at 0.58 before a block that starts at 0.6. A new tile count needs a new slab size.
    site.add(
      facade(['windowDim', 'window', 'ruin'], 0xf0ffff, 8, 5, 1.8).move(0, 0, 1.4),
      slab(WHITE, 14.4, 9, 3, 0, 0, 2.92),
      slab(WHITE, 5, 4.5, 0.8, 0, 0, 1),
      facade(['glassDim', 'door', 'door', 'glassDim'], 0xffffff, 4, 1, 1).scale(1, 2.1, 1).move(0, 0.3, 0.58),
      slab(0x58b0a4, 5.4, 0.3, 1.3, 0, 2.4, 0.2),
      both((side) => drum(WHITE, 0.16, 2.4, side * 2.4, 0, -0.25)),
      cross(1.2, 1.6, 3.6, 0.5),
      letters('HOSPITAL', 0x2a8c80, 0.72, -0.7, 3.6, 0.58),
      stairs(0xd8dcd8, 5, 2, 0, 0),
      times(6, (index) => shrub(0x628c40, 0.45, 2.7 + (index % 2) * 0.4, 0.4 + index * 0.7, 1.1)),
    );
    // Each pair of wheels is a single rod running through the van. It ends 0.03 outside the body
    // on both sides, and its centre at 0.34 equals its radius, so the wheels touch the ground.
    const ambulance = [
      slab(WHITE, 1.7, 1.6, 2.5, 0, 0.3, 0.4, 0.12),
      slab(WHITE, 1.6, 1.1, 1.2, 0, 0.3, -1.3, 0.2),
      slab(0x2c4658, 1.63, 0.4, 0.8, 0, 0.9, -1.45),
      slab(0xd8483a, 1.74, 0.2, 3.5, 0, 0.62, -0.15),
      slab(alarm, 0.5, 0.14, 0.2, 0.35, 1.9, -0.6),
      slab(glowing(0x58a8ff), 0.5, 0.14, 0.2, -0.35, 1.9, -0.6),
      ...both((side) => rod(0x24262a, 0.34, [-0.88, 0.34, side * 1.1], [0.88, 0.34, side * 1.1])),
    ];
    site.put(ambulance, -3.6, -1.2, 62);
    site.put(sickbed(), 2.9, -1.8, -55);
    site.lamp(0x4fe0a0, 1, 3, -0.8, 4, 0.4);
    site.patch(['road', 0xc8e4e0], 0, -7.2, 2.9, 2.9, 0);
    site.ring(WHITE, 0, -7.2, 2.6, 0.16);
    // Two crossed bars on the ring's centre form the landing cross; patch, ring and both marks
    // repeat the position (0, -7.2).
    site.mark(0x58b0a4, 0, -7.2, 2.8, 0.95);
    site.mark(0x58b0a4, 0, -7.2, 0.95, 2.8);
    site.write('SOS', 0xc8483c, 0, -12, 1.3);
    site.dot(14, (x, z) => site.mark(0xffffff, x, z, 0.22, 0.3, x * 90));
    // First-aid boxes. The cross lies on the lid at 0.22, and its bars differ by 0.002 in height
    // so that they don't share a surface.
    site.strew(5, () => [
      slab(WHITE, 0.45, 0.22, 0.32),
      slab(0x4fb890, 0.26, 0.01, 0.08, 0, 0.22),
      slab(0x4fb890, 0.08, 0.012, 0.26, 0, 0.22),
    ]);
    decay(site);
  },
};

const neonStreet: SitePlan = {
  floor: ['street', 0xe0d8ff],
  daylight: 0.58,
  build(site) {
    site.put(block(['windowDim', 'ruin', 'windowLit'], 0xd8c8f0, 7, 5, 5), 0, 0.8);
    const shops = ['shopCool', 'shutter', 'shopWarm', 'door', 'shopCool'] as const;
    // Five fronts 2 wide run from x = 4.4 down to -4.4 in steps of 2.2. Names that begin with
    // "shop" get the shining paint; "shutter" and "door" fail that test and stay plain white.
    shops.forEach((shop, index) => {
      const x = 4.4 - index * 2.2;
      site.add(panel(shop, shop.startsWith('shop') ? shine : 0xffffff, 2, 2, x, 0, 0.6));
      site.add(
        panel(index % 2 ? 'awningRed' : 'awningBlue', 0xffffff, 2, 0.8)
          .turn(55, 0, 0)
          .move(x, 1.9, 0),
      );
    });
    site.add(
      panel('signNight', shine, 1, 2, 2.3, 2.4, -0.1),
      panel('signGun', shine, 1, 2, -2.5, 2.3, -0.1),
      panel('signStar', shine, 1, 2, 4.6, 2.6, -0.1),
      panel('advertDrink', shine, 1.8, 1.8, -4.4, 2.7, 0.4),
      sign('BAR 24H', glowing(0xff7ad8), 0x270f2c, 0.75, 0, 3.1, 0.3),
      slab(shield, 3.4, 0.07, 0.07, 0, 3.7, 0.2),
      lightChain([-6, 4.4, 0], [6, 4.4, 0], 0.4, 1),
    );
    site.mark(['stone', 0xffffff], 0, -0.6, 16, 2.6);
    zebra(site, -7);
    // Each row sets a puddle and the lamp that seems to colour it. The lamp keeps the full colour,
    // while the water is blended with a dull blue and lies 0.8 nearer to the viewer.
    for (const [color, x, z] of [
      [0xff5fd0, 2, -3.4],
      [0x53c8ff, -2, -4.4],
      [0xff8a3c, 1.8, -10],
      [0xa070ff, -1.6, -12],
    ] as const) {
      site.pool(mix(color, 0x505880, 0.55), x, z, 1, 0.6);
      site.lamp(color, x, 2.2, z + 0.8, 6.5, 1);
    }
    site.put(deadCar(0xc0408c), -4.6, -1.6, 78, 0.85);
    site.put(vendingMachine(0x5a48a8), 3.4, -0.4);
    decay(site);
  },
};

/**
 * The dish faces -z, with its receiver one radius ahead of the middle, so the arm grows with the
 * dish. The tilt of 20 degrees applies to the finished group and keeps the parts aligned.
 */
const dish = (radius: number): Solid[] =>
  turned(
    [
      disc(WHITE, radius),
      disc(0xc4c4c0, radius * 0.7, 0, 0, -0.04),
      rod(IRON, 0.04, [0, 0, 0], [0, 0, -radius]),
      disc(alarm, 0.08, 0, 0, -radius),
    ],
    20,
    0,
    0,
  );

const signalTower: SitePlan = {
  floor: ['moss', 0xfff4e0],
  build(site) {
    site.put(block(['ruin', 'concrete'], 0xd8d8e0, 6, 3, 4), 0, 8);
    site.add(slab(CONCRETE, 4.6, 0.3, 4.4, 0, 0, 1.6, 0.06));
    // The lower mast stands on the slab, whose top is at 0.3, and is 3 high. The upper one
    // therefore starts at 3.3, with a base of 1.1 that equals the lower one's top. Change one and
    // the joint opens.
    site.put(mast(0xd04a34, 1.7, 1.1, 3, 2), 0, 1.6, 0, 1, 0.3);
    site.put(mast(WHITE, 1.1, 0.4, 6, 4), 0, 1.6, 0, 1, 3.3);
    site.put(dish(0.85), 1.3, 0, -20, 1, 3.3);
    site.put(dish(0.55), -1.4, 0, 30, 1, 2.7);
    // Wall and roof go into one array so that a single put moves the whole hut.
    site.put([...wall(['door'], 0xffffff, 1, 1, 0x8f9a88), slab(RUST, 2.4, 0.14, 1.6, 0, 2.15, 0.4)], -3.6, -0.4);
    // The screens sit at z = -1.11, just ahead of the cabinets' fronts at -1.1. Two cables, one
    // dark and one orange, then wind away from the tower along the ground.
    site.add(
      times(3, (index) => [
        slab(0x6c8450, 0.7, 1.2, 0.6, 2.8 + index * 0.8, 0, -0.8),
        panel('screen', shine, 0.5, 0.4, 2.8 + index * 0.8, 0.65, -1.11),
      ]),
      both((side) => [
        dome(alarm, 0.16, 0.24, side * 1.7, 0.3, -0.35, 6),
        limb(
          side > 0 ? 0x24262a : 0xd8722a,
          0.05,
          0.05,
          [side * 2, 0.05, -0.6],
          [side * 2.6, 0.05, -4],
          [side * 1.7, 0.05, -8],
          [side * 2.8, 0.05, -15],
        ),
      ]),
    );
    site.patch(['mud', 0xffffff], 0, -6, 3.4, 6.5);
    // Path slabs 1.2 deep at steps of 1.35 leave about 0.15 of mud showing, and the small random
    // shift and turn keep them from looking laid by machine.
    for (let z = -1.4; z > -20; z -= 1.35)
      site.mark(['concrete', 0xffffff], site.between(-0.15, 0.15), z, 2.4, 1.2, site.between(-5, 5));
    site.strew(26, weeds, 1.2);
    site.strew(6, scrap);
  },
};

/**
 * Starting each 1.3 long bar at y = -0.65 puts its middle on the origin, so the three turned bars
 * cross at one point. Tilted by 52 degrees, a bar reaches about 0.4 down, which the lift of 0.42
 * brings to ground level.
 */
const hedgehog = (): Solid[] =>
  times(3, (index) =>
    slab(0x5d5650, 0.12, 1.3, 0.12, 0, -0.65)
      .turn(52, index * 120, 0)
      .move(0, 0.42, 0),
  );

const cordon: SitePlan = {
  build(site) {
    site.put(block(['ruin', 'concrete'], 0xe0d8d0, 6, 3, 6), 0, 6);
    site.put(armouredCar(), 0, 2.6);
    // The boom's eight pieces are as wide as their step of 0.52, so they join into one striped
    // bar. It ends at 2.08 on each side, just inside the posts, whose inner faces are at 2.1. The
    // wire coils run from 2.8 to 6 along the top of the fence.
    site.add(
      both((side) => [
        slab(YELLOW, 0.4, 3.8, 0.4, side * 2.3, 0, 0.2),
        dome(alarm, 0.2, 0.3, side * 2.3, 3.8, 0.2, 6),
        facade(['grate'], 0xffffff, 3, 2, 1.2).move(side * 4.4, 0, 0.3),
        ...times(9, (index) =>
          hoop(STEEL, 0.24, 0.02)
            .turn(0, 60, 0)
            .move(side * (2.8 + index * 0.4), 2.6, 0.3),
        ),
      ]),
      facade(['hazard'], 0xffffff, 9, 1, 0.5).move(0, 3.1, 0),
      sign('STOP', WHITE, 0xc0352c, 0.75, 0, 3.3, -0.1),
      times(8, (index) => slab(index % 2 ? WHITE : 0xd8382c, 0.52, 0.18, 0.12, index * 0.52 - 1.82, 1, -0.2)),
    );
    for (const side of [1, -1]) {
      site.put(roadblock(), side * 3.1, -1.1, side * 12);
      site.put(hedgehog(), side * 2.9, -2.3, side * 30);
      site.put(sandbags(4), side * 2.4, -13.4, side * -10, 0.8);
      site.lamp(0xff4a38, side * 2.3, 3, -1, 6, 0.6);
      // The two sides turn by opposite angles, so each of the four rows forms a chevron.
      for (let z = -5; z > -11; z -= 1.6) site.mark(YELLOW, side * 0.6, z, 1.6, 0.26, side * -32);
    }
    site.put([...barrel(RUST), tongue(0.26, 0.8, 0xff9430).move(0, 0.85, 0)], 4.6, -2);
    floodlight(site, -4.8, -0.8);
    for (const z of [-3, -11.6]) site.mark(['hazard', 0xffffff], 0, z, 12, 0.5);
    site.strew(5, cone);
    decay(site);
  },
};

/**
 * The car lies along x, and its wheels are modelled only on the -z side, so it has to be placed
 * with that side to the viewer. Their radius and height are both 0.45, which stands them on the
 * ground.
 */
function armouredCar(): Solid[] {
  return [
    slab(0x5c6b48, 4.4, 1, 2, 0, 0.4, 0, 0.25),
    slab(0x6c7c54, 1.8, 0.6, 1.4, 0.3, 1.4, 0, 0.18),
    rod(IRON, 0.09, [0, 1.7, -0.3], [-2.2, 1.9, -1]),
    ...[-1.4, 0, 1.4].map((x) => disc(0x24262a, 0.45, x, 0.45, -0.8, 0.3)),
  ];
}

const queensNest: SitePlan = {
  floor: ['road', 0xe0b8f8],
  daylight: 0.78,
  build(site) {
    site.put(crags(0x4a3858, 6, 2.8), 0, 5);
    site.put(crags(0x3c2e48, 4, 4.6), 0, 9);
    creep(site, 8);
    site.add(
      times(4, (rib) =>
        both((side) => {
          // Further ribs stand wider apart and nearer to the viewer. The factors below bow each
          // rib out and then in: rib 0 starts at x = 2.4, swings to 2.69 and ends at 1.08, so the
          // pairs lean together without meeting.
          const [x, z] = [side * (2.4 + rib * 0.7), 1.6 - rib * 0.9];
          return limb(
            rib % 2 ? 0xd8c8b0 : 0x8a6894,
            0.36,
            0.03,
            [x, 0, z],
            [x * 1.12, 1.8, z],
            [x * 0.85, 3.5, z],
            [x * 0.45, 4.5 - rib * 0.2, z],
          );
        }),
      ),
      turnedBody(
        [CHITIN, glowing(0xe89a3c), CHITIN, glowing(0xffc458), CHITIN, glowing(0xffe08a), CHITIN],
        [1.1, 1.6, 1.75, 1.7, 1.5, 1.15, 0.7, 0.2],
        3.7,
      ).move(0, 0, 1.8),
      times(7, (index) =>
        limb(0x4a3458, 0.16, 0.1, [0, 0, -1.3], [0, 1.3, -1.8], [0, 2.7, -1.2], [0, 3.9, -0.1])
          .turn(0, index * 30 - 90, 0)
          .move(0, 0, 1.8),
      ),
    );
    // Puddle and lamp share a spot per side, at z = -6 on the right and -10 on the left. The eggs
    // get different seeds within a side, so neighbouring clusters are turned differently.
    for (const side of [1, -1]) {
      site.put(eggs(side), side * 2, -0.6, 0, 2);
      site.put(eggs(side + 2), side * 3.1, -2.2, 0, 1.5);
      site.pool(0x84c040, side * 2, -8 + side * 2, 1, 0.8);
      site.lamp(SLIME, side * 2, 1.2, -8 + side * 2, 5, 0.7);
    }
    site.lamp(0xffa848, 0, 2, -1.4, 8, 1.1);
    site.strew(14, eggs, 0.85);
    // Three claws side by side, rising and then bending forward. The maker takes no seed, so the
    // pieces are all alike.
    site.strew(8, () =>
      times(3, (index) =>
        limb(0xe8dcc0, 0.05, 0.02, [index * 0.2, 0, 0], [index * 0.2, 0.3, 0.2], [index * 0.2, 0.3, 0.5]),
      ),
    );
  },
};

/** 曙光外环: the ruined outer city, from the gate in the wall to the swarm's nest. */
export const outskirts = (): SceneFiles =>
  chapterScene({
    name: 'outskirts',
    light: {
      sun: new Vector3(0.55, 0.7, -0.45).normalize().toArray(),
      sunColor: [0.68, 0.55, 0.36],
      skyColor: [0.68, 0.71, 0.8],
      groundColor: [0.66, 0.62, 0.56],
    },
    ground: ['road', 0xf4f0ff],
    beyond: 0x686a6c,
    ditch: 0x4f8a84,
    fog: { start: 27, range: 60, color: [0.66, 0.66, 0.7] },
    border(site, index) {
      // Odd and even indexes differ in tint, and index 0 is set back to z = 2 where the others
      // stand at 0.2.
      site.put(
        block(['ruin', 'windowDim', 'ruin', 'wall'], index % 2 ? 0xf0c0a4 : 0xd8dce4, 2, 4, index),
        0,
        index ? 0.2 : 2,
      );
      // Adding 9 gives the taller block behind a different last argument from the one in front.
      site.put(block(['ruin'], 0xc8ccd8, 4, 5, index + 9), 0, 9);
      for (let z = -1; z > -26; z -= 3.2) site.patch(['moss', 0xffffff], site.between(-0.4, 0.4), z, 1.7, 2.4, 0.45);
      site.put(streetLamp(), 1.6, -1.2);
      // One piece of rubble made directly from the index and enlarged 2.4 times serves as a heap
      // beside the lamp.
      site.put(stones(index), -0.6, -1, 0, 2.4);
      site.add(shrub(0x6a9440, 0.7, 0.6, 0.3, -0.6));
    },
    sites: [gate, station, burrow, sewer, brokenBridge, hospital, neonStreet, signalTower, cordon, queensNest],
  });
