/*
 * Describes the eight stages of one chapter and passes them, with a border builder, light and fog,
 * to chapterScene. Each plan has a build callback that receives a StageSite and fills it: put and
 * add take solids, mark, patch, ring, pool and channel shape the ground, and lamp adds light. The
 * helpers return arrays of solids or draw on the site they are given. Walls and machines stand
 * mostly around z = 0 and beyond, while the floor pattern runs toward −z, so a layer meant to show
 * in front has the smaller z. Parts meet through hand-set numbers, so moving one usually means
 * moving its neighbours.
 */
import { Vector3 } from 'three';
import { glowing } from '#content/models/kit/Paints';
import type { Solid } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { mech } from '../machines';
import { crates } from '../street';
import { shine } from '../walls';
import { chapterScene, type SitePlan } from './chapterScene';
import {
  alarm,
  barrel,
  cone,
  floodlight,
  IRON,
  outfall,
  pipe,
  RUST,
  rubble,
  STEEL,
  scrap,
  VOID,
  WHITE,
  wall,
  YELLOW,
} from './debris';
import type { StageSite } from './StageSite';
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
  moved,
  panel,
  railing,
  rod,
  sign,
  slab,
  stairs,
  times,
  turnedBody,
} from './shapes';

const ACID = 0xc8d840;
const COPPER = 0xc0743c;
const FIRE = 0xff9a3c;
const SCAN = 0x6fe8ff;
/**
 * Solids take this glowing paint, while lamps and floor marks take the bare number. Both come from
 * the same constant, so changing FIRE or SCAN keeps surfaces and lamplight matched.
 */
const fire = glowing(FIRE);
const scan = glowing(SCAN);

/**
 * Everything is placed relative to z, so a plan pushes its whole backdrop back with one number.
 * The upper facade sits 0.04 toward −z from the wall's origin and the pipe 0.35, so the layers
 * stay apart.
 */
function hall(site: StageSite, z: number): void {
  site.put([...wall(['vent', 'shutter'], 0xffffff, 8, 4), facade(['hall'], 0xffffff, 5, 2, 3).move(0, 2, -0.04)], 0, z);
  site.add(pipe(COPPER, 0.24, 16, 2, z - 0.35));
}

/** Oil stains, drains and lost parts. */
function grime(site: StageSite): void {
  // The site supplies each position. One radius varies from 0.3 to 0.7 while the other stays 0.3,
  // which gives ovals of different lengths.
  site.dot(5, (x, z) => site.patch(0x3c3c44, x, z, site.between(0.3, 0.7), 0.3, 0.5));
  site.strew(6, scrap, 0.8);
}

/**
 * Draws the rectangle as four bars centred on its edges. The two bars along z are 0.12 longer than
 * the depth, which fills the corners: with width 4 and depth 7.4 around z = −7, they lie at x = ±2
 * and run 7.52, while the other two lie at z = −3.3 and −10.7.
 */
function outline(site: StageSite, color: number, x: number, z: number, width: number, depth: number): void {
  for (const side of [0.5, -0.5]) {
    site.mark(color, x + side * width, z, 0.12, depth + 0.12);
    site.mark(color, x, z + side * depth, width, 0.12);
  }
}

/** Pipes that run along both edges of the fight. */
const floorPipes = (color: number, x: number): Solid[] =>
  both((side) => pipe(color, 0.15, 21, 0.12, 0).map((part) => part.turn(0, 90, 0).move(side * x, 0, -11)));

/**
 * A slab grows upward from its y, so each spoke starts at minus half its height (−0.03 and −0.3).
 * That centres the cross in the hoop before the whole wheel is moved into place.
 */
const valve = (x: number, y: number, z: number): Solid[] =>
  moved(
    [hoop(0xd8382c, 0.3, 0.05), slab(0xd8382c, 0.6, 0.06, 0.05, 0, -0.03), slab(0xd8382c, 0.06, 0.6, 0.05, 0, -0.3)],
    x,
    y,
    z,
  );

/**
 * The three channels join into one ditch: the crossing ones cover z from 0.6 to −2.4 and from
 * −11.3 to −13.5, and the middle one runs from −2.1 to −11.9, overlapping both. Shortening the
 * middle one by more than its 0.3 overlap at the front would leave a gap.
 */
const canal: SitePlan = {
  floor: ['concrete', 0xffffff],
  build(site) {
    hall(site, 4);
    site.put(
      wall(['concrete'], 0xf0e8dc, 6, 2, 0x8f8c84).map((part) => part.scale(1.2, 0.72, 2)),
      0,
      0.6,
    );
    site.add(railing(YELLOW, [-7, 3, 0.8], [7, 3, 0.8]), facade(['hazard'], 0xffffff, 28, 1, 0.5).move(0, 2.5, 0.55));
    site.channel(0xa4b430, 0, -0.9, 16, 3);
    site.channel(0xa4b430, 0, -12.4, 16, 2.2);
    site.channel(0xa4b430, 0, -7, 1.8, 9.8);
    // The grates bridge the middle channel. They are 2.8 wide over a width of 1.8, so they rest
    // 0.5 on either bank.
    for (const z of [-4, -9.6]) site.mark(['grate', 0xffffff], 0, z, 2.8, 2.6);
    for (const side of [1, -1]) {
      // Each stripe lies against the edge of a crossing channel, at z = −2.4 and −11.3. It covers
      // x from 1 to 8 on its side, which leaves the middle channel, 0.9 to either side, uncovered.
      for (const z of [-2.55, -11.15]) site.mark(['hazard', 0xffffff], side * 4.5, z, 7, 0.3);
      site.put(outfall(0.55, 1.4, ACID), side * 2.5, 0.6);
      site.put(barrel(YELLOW, 0, 0, glowing(ACID)), side * 3.4, -1.6, 0, 1, -0.3);
      // Adding the side to z staggers the pair: the right pool lies at −5.8 and the left one at
      // −7.8.
      site.pool(0xa4b430, side * 2.5, -6.8 + side, 0.7, 0.45);
    }
    site.put(outfall(0.95, 1.5, ACID), 0, 0.6);
    for (const z of [-1.5, -7, -12.4]) site.lamp(ACID, 0, 1.4, z, 5, 0.5);
    grime(site);
  },
};

/**
 * Sizes follow from radius and height, so one recipe serves wide and slim tanks. For radius 1.6
 * and height 3 the dome ends at 3.64 and the cap starts at 3.576, slightly sunk into it. The label
 * stands 0.02 outside the shell on the −z side, so it is not buried in the curve.
 */
const tank = (color: number, radius: number, high: number, label: string): Solid[] => [
  drum(IRON, radius + 0.12, 0.3),
  drum(color, radius, high),
  dome(color, radius, radius * 0.4, 0, high, 0, 18),
  drum(0xd8622a, radius + 0.02, 0.3, 0, high - 0.6),
  collar(IRON, radius, 0.06, 0, high),
  drum(STEEL, 0.3, 0.3, 0, high + radius * 0.36),
  letters(label, IRON, radius * 0.62, 0, high * 0.5, -radius - 0.02),
];

const tankFarm: SitePlan = {
  build(site) {
    hall(site, 7);
    site.put(tank(WHITE, 1.6, 3, 'A1'), 1.9, 1.4);
    site.put(tank(YELLOW, 1.35, 2.4, 'A2'), -1.7, 1);
    site.put(tank(0x7fa8b0, 1.3, 3.4, 'A3'), -4.7, 2.2);
    site.put(tank(0x7fa8b0, 1.2, 2.2, 'A0'), 5, 1);
    // The valves sit 0.25 toward −z from the pipe's axis, just outside its radius of 0.2. If the
    // pipe moves, they have to move with it.
    site.add(pipe(COPPER, 0.2, 12, 0.5, -0.9), valve(0.1, 0.9, -1.15), valve(-3.2, 0.9, -1.15), floorPipes(COPPER, 3));
    site.add(times(3, (index) => barrel([0xd2792e, 0x4f7f8c][index % 2]!, 2.6 + index * 0.7, -1.9)));
    site.mark(['hazard', 0xffffff], 0, -2.6, 16, 0.4);
    site.mark(['concrete', 0xffffff], 0, -12, 4.6, 18);
    // The yellow frame lies within the concrete strip, which is 4.6 wide and runs from z = −3 to
    // −21. The lettering comes after the frame's far edge at −10.7.
    outline(site, YELLOW, 0, -7, 4, 7.4);
    site.write('A-02', WHITE, 0, -12.2, 1.3);
    site.pool(0x504868, 1.5, -5, 1, 0.6);
    site.strew(4, cone);
    grime(site);
  },
};

const chimney: SitePlan = {
  floor: ['street', 0xffe8dc],
  build(site) {
    hall(site, 6);
    // Five colours paint the bands between six radii, so adding a radius needs one more colour.
    // The furnace mouth is three arches of shrinking size, each 0.04 nearer to −z than the last,
    // so the larger ones remain visible as rims. The five bars, from x = −0.72 to 0.72, stand in
    // front of them at −0.46.
    site.add(
      turnedBody([0xb8563c, WHITE, 0xb8563c, WHITE, 0xb8563c], [1.9, 1.7, 1.55, 1.4, 1.3, 1.2], 10, 18).move(0, 0, 2),
      facade(['street'], 0xffb898, 4, 2, 1.1).move(0, 0, -0.22),
      slab(0x8a5a48, 4.4, 2.2, 4, 0, 0, 1.8),
      slab(IRON, 4.7, 0.2, 4.3, 0, 2.2, 1.8),
      letters('3', 0xb8352c, 1.6, 0, 3.2, 0.22),
      archway(IRON, 2.3, 1.9, 0, -0.3),
      archway(fire, 1.9, 1.7, 0, -0.34),
      archway(glowing(0xffe08a), 1.1, 1, 0, -0.38),
      times(5, (index) => slab(IRON, 0.08, 1.6, 0.06, index * 0.36 - 0.72, 0, -0.46)),
      both((side) => [
        limb(STEEL, 0.45, 0.45, [side * 2, 1.4, 1.2], [side * 3.4, 1.6, 1.2], [side * 3.8, 3, 2], [side * 3.8, 3.4, 6]),
        dome(0x34343a, 1.3, 1, side * 3.4, 0, -0.9, 7).creased(10),
      ]),
    );
    // The sleepers are 1.9 wide and reach past the rails at ±0.6. The rails run from z = −0.4 to
    // −22.4, so they extend beyond the sleepers at both ends.
    for (let z = -1; z > -22; z -= 0.7) site.mark(0x4a3a30, 0, z, 1.9, 0.24);
    site.add(both((side) => slab(0xaab0b4, 0.08, 0.07, 22, side * 0.6, 0, -11.4)));
    for (const side of [1, -1]) {
      site.mark(FIRE, side * 2.1, -8, 0.5, 13);
      // Bars 0.14 deep at steps of 0.3 leave slots of 0.16 through which the fiery strip shows.
      // They are 0.1 wider than the strip, so its edges are broken up too.
      for (let z = -1.8; z > -14.5; z -= 0.3) site.mark(IRON, side * 2.1, z, 0.6, 0.14);
    }
    site.lamp(FIRE, 0, 1.2, -1.6, 9, 1.3);
    site.strew(14, rubble(0x3c3c42));
  },
};

/**
 * The arm is a chain of shared points: each rod begins where the one before ends, with the disc on
 * the elbow at (0.4, 2). Changing a joint means changing both rods that use it. The sparks are
 * turned in steps of 60 degrees before they are moved to the tip; moving first would swing them
 * around the arm's foot.
 */
const robotArm = (): Solid[] => [
  drum(IRON, 0.5, 0.5),
  rod(0xf08a28, 0.22, [0, 0.4, 0], [0.4, 2, 0]),
  disc(IRON, 0.3, 0.4, 2, 0.25, 0.5),
  rod(0xf08a28, 0.17, [0.4, 2, 0], [-0.9, 2.8, 0]),
  rod(STEEL, 0.08, [-0.9, 2.8, 0], [-1.4, 2.4, 0]),
  ...times(6, (spark) =>
    slab(glowing(0xfff0a0), 0.04, 0.3, 0.04, 0, 0.05)
      .turn(0, 0, spark * 60)
      .move(-1.45, 2.35, 0),
  ),
];

const assembly: SitePlan = {
  floor: ['stone', 0x98b4b0],
  build(site) {
    hall(site, 4);
    site.put(mech(), 0, 1.8, 0, 0.82, 0.2);
    // Heights stack on the belt: its top is at 0.5, the rollers add 0.03, and the boxes therefore
    // start at 0.53. The gantry beam rests on posts 4.4 high, and the two rods hang from it down
    // to 3.5.
    site.add(
      slab(IRON, 16, 0.5, 1.1, 0, 0, -0.7),
      facade(['hazard'], 0xffffff, 32, 1, 0.5).scale(1, 0.6, 1).move(0, 0.1, -1.27),
      times(26, (index) => slab(STEEL, 0.12, 0.03, 1, index * 0.6 - 7.5, 0.5, -0.7)),
      times(7, (index) => [
        slab(0xd08a34, 0.62, 0.5, 0.6, index * 1.7 - 5.1, 0.53, -0.7, 0.1),
        slab(scan, 0.44, 0.1, 0.05, index * 1.7 - 5.1, 0.75, -1.01),
      ]),
      slab(YELLOW, 9, 0.4, 0.5, 0, 4.4, 1.8),
      both((side) => [
        slab(YELLOW, 0.35, 4.4, 0.4, side * 4.2, 0, 1.8),
        rod(IRON, 0.04, [side * 1.4, 4.4, 1.8], [side * 1.4, 3.5, 1.8]),
      ]),
    );
    site.put(robotArm(), 2.9, 0.6);
    // The arm reaches toward −x, so the left one is turned by 180 degrees. Both tips then point at
    // the machine in the middle, near x = 1.5 and −1.5.
    site.put(robotArm(), -2.9, 0.6, 180);
    site.mark(['plates', 0xffffff], 0, -7, 4, 8);
    outline(site, YELLOW, 0, -7, 4.3, 8.3);
    // Gives four bays on each side, at z = −3.6, −5.8, −8 and −10.2. They start at 2.7 from the
    // middle, clear of the large frame's edge at 2.15.
    for (const side of [1, -1]) for (let z = -3.6; z > -12; z -= 2.2) outline(site, WHITE, side * 3.4, z, 1.4, 1.6);
    site.write('B-04', YELLOW, 0, -12.4, 1.2);
    site.put(crates(1), 4.4, -2, 0, 0.7);
    site.lamp(0xfff0c0, 0, 3, -1, 7, 0.6);
    grime(site);
  },
};

const coolingTower: SitePlan = {
  floor: ['concrete', 0xe8f4ff],
  build(site) {
    hall(site, 9);
    // Six colours for the bands between seven radii. The radii narrow to 1.4 and widen again to
    // 1.52, which makes the waist.
    const shell = [0xd8d8d4, 0xd8d8d4, 0xd8d8d4, 0xd8d8d4, 0xc0452f, WHITE];
    // The shell is raised by 0.7 and is 3 high, so the dark disc and the first puff belong at 3.7.
    // Odd and even legs lean opposite ways toward the ring and are spread at 15 degrees, which
    // forms a zigzag all around. The puffs wind by 2.4 radians each while they rise and drift: the
    // last one stands near x = −0.89, y = 4.7.
    const tower = [
      turnedBody(shell, [2.5, 2.05, 1.7, 1.5, 1.4, 1.42, 1.52], 3, 20).move(0, 0.7, 0),
      drum(VOID, 1.3, 0.02, 0, 3.7),
      drum(glowing(0x1c5868), 2.1, 0.7),
      ...times(24, (leg) => rod(0xb4aea2, 0.08, [leg % 2 ? 0.3 : -0.3, 0, 2.6], [0, 0.75, 2.45]).turn(0, leg * 15, 0)),
      ...times(5, (puff) =>
        dome(
          glowing(0xdcdcdc),
          0.8,
          0.8,
          Math.sin(puff * 2.4) * 0.5 - puff * 0.2,
          3.7 + puff * 0.25,
          Math.cos(puff * 2.4) * 0.5,
        ).lift(-0.04 * puff),
      ),
    ];
    site.put(tower, 0.7, 1.8);
    site.put(tower, -4.4, 4.4, 0, 0.85);
    site.channel(0x4aa4bc, 0, 1.2, 14, 6);
    // The kerb covers the basin's front edge, which lies at z = −1.8.
    site.add(slab(0xb4aea2, 14, 0.25, 0.3, 0, 0, -1.9), valve(3, 0.7, -2.1), floorPipes(0x4f8fb8, 3.1));
    for (const [x, z] of [
      [1.2, -5.6],
      [-1.2, -9.2],
      [1.2, -12.8],
    ] as const) {
      site.patch(0x2c333d, x, z, 1.25, 1.25, 0);
      // Three strips across the full width look like six blades. The term with z gives each fan
      // its own angle: modulo 60 they stand at 9.6, 37.2 and 4.8 degrees.
      for (let blade = 0; blade < 3; blade++) site.mark(0x7c8894, x, z, 2, 0.36, blade * 60 + z * 9);
      for (const radius of [0.3, 0.7]) site.ring(0xaab4bc, x, z, radius, 0.05);
      site.ring(YELLOW, x, z, 1.3, 0.14);
      site.pool(0x6aa8bc, -x * 1.4, z, 0.9, 0.5);
    }
    grime(site);
  },
};

const inspection: SitePlan = {
  floor: ['stone', 0xd8e8f8],
  daylight: 0.9,
  build(site) {
    site.put(wall(['steel'], 0xffffff, 7, 4), 0, 6);
    // The five alarm beams share z = −0.4 with the first gate and are 3.2 wide, exactly the space
    // between its posts. A change to the gate's spacing or posts has to reach them as well.
    site.add(
      times(3, (index) => {
        // Gates stand at −0.4, 1.6 and 3.6. The glowing strips are 0.04 deeper than the white
        // frame and protrude slightly inward, so they show from the front and from inside instead
        // of vanishing in the frame.
        const z = index * 2 - 0.4;
        return [
          slab(WHITE, 4.2, 0.55, 0.5, 0, 2.8, z, 0.08),
          slab(scan, 3.2, 0.07, 0.54, 0, 2.76, z),
          ...both((side) => [
            slab(WHITE, 0.5, 2.8, 0.5, side * 1.85, 0, z, 0.08),
            slab(scan, 0.08, 2.6, 0.54, side * 1.58, 0.1, z),
          ]),
        ];
      }),
      times(5, (index) => slab(alarm, 3.2, 0.025, 0.025, 0, 0.4 + index * 0.45, -0.4)),
      sign('QC', scan, IRON, 0.6, 0, 3.4, -0.7),
      both((side) => [
        ...moved(wall(['glassDim'], 0xffffff, 2, 1, STEEL), side * 4.2, 0, 0),
        ...sign(side > 0 ? 'OK' : 'NG', side > 0 ? glowing(0x6aff9a) : alarm, IRON, 0.6, side * 2.9, 2.5, -0.1),
      ]),
    );
    site.mark(['vent', 0xb8c0c8], 0, -10, 3, 32);
    for (const side of [1, -1]) {
      site.mark(['hazard', 0xffffff], side * 1.65, -10, 0.3, 32);
      for (let z = -2; z > -16; z -= 2.4) {
        site.add(slab(scan, 0.08, 0.04, 1.2, side * 2.3, 0, z));
        // The two marks of a pair are turned by opposite angles about the middle, so together they
        // form a chevron.
        site.mark(0xc8f4ff, side * 0.3, z - 1, 0.85, 0.14, side * 35);
      }
    }
    site.put(crates(4), 3.6, -1.4, 0, 0.75);
    // The scrap lies on the box's top at 0.8, the second heap a little higher. This is the NG
    // side; the crates stand on the OK side.
    site.put([slab(0xb8452f, 1.6, 0.8, 1), ...moved(scrap(1), 0, 0.8, 0), ...moved(scrap(2), 0, 0.9, 0)], -3.3, -1.4);
    for (const z of [-1, -7]) site.lamp(SCAN, 0, 2, z, 6, 0.5);
  },
};

const controlRoom: SitePlan = {
  floor: ['plates', 0xc8dcff],
  daylight: 0.7,
  build(site) {
    site.put(wall(['steel', 'vent'], 0xb0c0d8, 7, 4), 0, 2);
    // The wall display is layered toward −z: the frame's front is at 1.55, the glowing pane's at
    // 1.51, and the hoops and letters stand at 1.48. The four small screens of a side form a grid,
    // index 3 being the outer upper one at x = 3.65, y = 2.8. On the cabinets, lights 0, 3, 6 and
    // 9 are fiery and the others use the scan colour.
    site.add(
      slab(IRON, 3.5, 2.4, 0.3, 0, 1.5, 1.7),
      slab(glowing(0x0c4660), 3.3, 2.2, 0.3, 0, 1.6, 1.66),
      [0.9, 0.55].map((radius) => hoop(scan, radius, 0.035).move(0, 2.85, 1.48)),
      disc(alarm, 0.26, 0, 2.85, 1.5),
      letters('控制', scan, 0.42, 1.15, 1.9, 1.48),
      both((side) => [
        ...times(4, (index) =>
          panel('screen', shine, 1.1, 1, side * (2.45 + (index % 2) * 1.2), 1.7 + Math.floor(index / 2) * 1.1, 1.8),
        ),
        slab(IRON, 1, 2.6, 1, side * 4.8, 0, 0),
        ...times(10, (index) =>
          slab(
            index % 3 ? scan : fire,
            0.26,
            0.06,
            0.04,
            side * 4.8 + (index % 2) * 0.4 - 0.2,
            0.4 + index * 0.2,
            -0.52,
          ),
        ),
      ]),
    );
    // The screen is tilted about its own origin before it is lifted onto the desk; the other order
    // would swing it away from the top at 0.8.
    const desk = [
      slab(STEEL, 1.6, 0.8, 0.8, 0, 0, 0, 0.08),
      panel('screen', shine, 1.3, 0.6).turn(35, 0, 0).move(0, 0.85, 0),
      ...times(6, (index) => slab([alarm, fire, scan][index % 3]!, 0.12, 0.05, 0.12, index * 0.22 - 0.55, 0.8, -0.22)),
    ];
    // The squared step bends the row into an arc, and the turn grows with it. The middle desk
    // stands at z = 0.2, the outer ones at x = ±3.24, z = −1.48, turned by 44 degrees.
    for (const step of [-2, -1, 0, 1, 2]) site.put(desk, step * 1.62, 0.2 - step * step * 0.42, step * 22);
    site.patch(0x46566c, 0, -7, 3, 3, 0);
    for (let spoke = 0; spoke < 6; spoke++) site.mark(0x36445a, 0, -7, 5.9, 0.08, spoke * 30);
    site.patch(0x2c6888, 0, -7, 1.5, 1.5, 0);
    site.ring(SCAN, 0, -7, 1.5, 0.08);
    // The light strips stop at the dial. At x = 0.8 a circle of radius 3 around z = −7 has its
    // edge near −4.11 and −9.89, and the strips end at −4.1 and begin again at −9.9.
    site.add(
      collar(scan, 3, 0.04, 0, 0.02, -7),
      both((side) => [slab(scan, 0.06, 0.04, 3, side * 0.8, 0, -2.6), slab(scan, 0.06, 0.04, 8, side * 0.8, 0, -13.9)]),
    );
    site.add(
      both((side) =>
        limb(
          side > 0 ? 0x24262a : 0xd8722a,
          0.06,
          0.06,
          [side * 3.4, 0.05, -1.6],
          [side * 3.5, 0.05, -6],
          [side * 2.3, 0.05, -11],
          [side * 2.8, 0.05, -17],
        ),
      ),
    );
    for (const z of [-0.5, -7]) site.lamp(SCAN, 0, 2.2, z, 7, 0.8);
  },
};

const heart: SitePlan = {
  floor: ['plates', 0xffe0d0],
  daylight: 0.7,
  build(site) {
    hall(site, 4.5);
    // Smaller glowing discs lie nearer to −z so that the larger ones frame them. A blade is tilted
    // by 24 degrees at its root, moved out by 0.8, spread by 36 degrees and then moved to the hub;
    // this order lets each keep the same pitch. Of the three pipes on a side, the first drops to
    // the floor, and the others rise to 5 and 6. The side burners stack at 0, 0.5 and 1.7.
    site.add(
      stairs(IRON, 4.6, 3, 0, -0.8),
      disc(IRON, 2.1, 0, 2.2, 2.6, 1.8),
      hoop(COPPER, 1.9, 0.26).move(0, 2.2, 0.7),
      disc(glowing(0xff5a28), 1.6, 0, 2.2, 0.8),
      disc(fire, 1.15, 0, 2.2, 0.76),
      dome(glowing(0xfff0b0), 0.6, 0.5).turn(-90, 0, 0).move(0, 2.2, 0.7),
      times(10, (blade) =>
        slab(IRON, 0.24, 1, 0.1)
          .turn(0, 0, 24)
          .move(0, 0.8, 0)
          .turn(0, 0, blade * 36)
          .move(0, 2.2, 0.6),
      ),
      both((side) => [
        ...times(3, (index) =>
          limb(
            index % 2 ? STEEL : RUST,
            0.3,
            0.3,
            [side * 1.6, 1.2 + index, 1.6],
            [side * 2.8, 1.2 + index * 1.3, 1.2],
            [side * (3.4 + index * 0.7), index ? 4 + index : 0, index ? 2.4 : -0.6],
          ),
        ),
        drum(IRON, 0.55, 0.5, side * 3.4, 0, -1.6),
        drum(fire, 0.36, 1.2, side * 3.4, 0.5, -1.6),
        drum(IRON, 0.55, 0.3, side * 3.4, 1.7, -1.6, 0.3),
      ]),
    );
    site.patch(0x6c5c58, 0, -6.4, 3.2, 3.2, 0);
    // A spoke crosses the whole disc, so six of them at 30 degrees give twelve rays. The smaller
    // patch that follows covers their crossing.
    for (let spoke = 0; spoke < 6; spoke++) site.mark(0x403838, 0, -6.4, 6.2, 0.2, spoke * 30);
    site.patch(0x887468, 0, -6.4, 1.2, 1.2, 0);
    site.ring(YELLOW, 0, -6.4, 3.3, 0.2);
    site.add(collar(fire, 2.2, 0.04, 0, 0.02, -6.4), floorPipes(RUST, 3.6));
    for (const side of [1, -1])
      site.add(slab(fire, 0.12, 0.04, 2.4, side, 0, -2.1), slab(fire, 0.12, 0.04, 9, side, 0, -14.1));
    site.lamp(FIRE, 0, 2, -1.2, 9, 1.2);
    site.lamp(FIRE, 0, 2, -8, 7, 0.8);
    grime(site);
  },
};

/** 雾霾工厂: production lines that still run in brown smog. */
export const smogWorks = (): SceneFiles =>
  chapterScene({
    name: 'smogWorks',
    light: {
      sun: new Vector3(-0.45, 0.72, -0.52).normalize().toArray(),
      sunColor: [0.66, 0.54, 0.36],
      skyColor: [0.66, 0.66, 0.68],
      groundColor: [0.62, 0.56, 0.5],
    },
    ground: ['street', 0xffffff],
    beyond: 0x70747c,
    ditch: 0xa4b430,
    fog: { start: 24, range: 44, color: [0.6, 0.54, 0.44] },
    // The valve belongs to the copper pipe on the right, 0.35 in front of its axis. The index
    // alternates the barrel's colour from one border piece to the next.
    border(site, index) {
      site.put([...wall(['vent'], 0xffffff, 1, 4), slab(IRON, 2, 8, 9, 0, 0, 5.4)], 0, 0.4);
      site.add(
        both((side) => drum(side > 0 ? COPPER : STEEL, 0.26, 8, side * 0.45, 0, 0)),
        valve(0.45, 1.4, -0.35),
        barrel(index % 2 ? 0xd2792e : 0x4f7f8c, -0.8, -1),
      );
      floodlight(site, 1.2, -0.8, 0xffb860);
      site.mark(['grate', 0xffffff], 0, -13, 1.2, 26);
      for (const x of [-0.75, 0.75]) site.mark(YELLOW, x, -13, 0.14, 26);
    },
    sites: [canal, tankFarm, chimney, assembly, coolingTower, inspection, controlRoom, heart],
  });
