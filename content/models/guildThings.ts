/** The guild's crest and buildings, for the pictures of its pages. */
import { range } from 'es-toolkit';
import { glowing, paint } from './kit/Paints';
import { ball, box, lathe, type Point2, plate, type Solid } from './kit/Solid';
import { banner, bonfire, pine, pole, pylon, tent } from './scenes/campGear';
import { cyan, dark, steel, warm } from './scenes/paints';
import { place } from './scenes/place';

/**
 * Palettes tell paints apart by identity, not by their numbers. A constant that several parts
 * share takes one palette column, while two calls with equal arguments take two.
 */
const gold = paint(0xeaa62a, { metal: 0.9, rough: 0.2 });
const red = paint(0xb8352c);
const stone = paint(0xd8cfbc);
const wood = paint(0x8f6844);
const lightWood = paint(0xc8945c);

/** The round plot that a building stands on. Its top is at height 0. */
const plot = (color: number): Solid =>
  lathe(
    [
      [3.3, -0.36],
      [3.4, -0.1],
      [3.25, 0],
      [0.01, 0.002],
    ],
    [dark, steel, paint(color)],
    24,
    { crease: 25 },
  );

/**
 * Corners below the middle are lifted to height 0, which leaves a flat underside, and the upper
 * half is squashed to 0.85. A radius of 1.45 thus gives a height of about 1.23.
 */
const dome = (radius: number, color = gold): Solid =>
  ball(radius, color, 16).map((corner) => corner.setY(Math.max(0, corner.y) * 0.85));

/**
 * Heights build on each other, so a change to one part shifts what rests on it. The three steps
 * end at 0.16, 0.32 and 0.48, where walls and columns begin. The roof slab spans 2.02 to 2.26 and
 * carries the gable, and the drum ends at 2.85, where the dome starts.
 */
const hall = (): Solid[] => [
  plot(0x6d7888),
  ...range(3).map((step) => box(4.4 - step * 0.3, 0.16, 3.6 - step * 0.4, stone, 0.03).move(0, 0.08 + step * 0.16, 0)),
  box(3.4, 1.6, 1.8, paint(0x9a8f80), 0.04).move(0, 1.28, -0.3),
  box(0.7, 1.15, 0.06, warm).move(0, 1.05, 0.62),
  ...[-1.5, -0.62, 0.62, 1.5].map((x) => pole([x, 0.48, 1.1], [x, 2.05, 1.1], 0.16, stone)),
  box(3.9, 0.24, 2.8, stone, 0.05).move(0, 2.14, 0),
  plate(
    [
      [-1.7, 0],
      [1.7, 0],
      [0, 0.7],
    ],
    0.7,
    red,
    0.05,
  ).move(0, 2.26, 1),
  pole([0, 2.2, -0.3], [0, 2.85, -0.3], 0.95, stone),
  dome(1).move(0, 2.85, -0.3),
  ball(0.16, warm).move(0, 3.8, -0.3),
  ...[-2.65, 2.65].flatMap((x) => place(banner(), x, 0.9, 180, 0.8)),
];

/**
 * The lathe takes one paint for each segment, so six profile points need five paints. Its rim ends
 * at 1.55, where the dome sits. The dome's top is near 2.78, so the mast starts at 2.7 to leave no
 * gap.
 */
const laboratory = (): Solid[] => [
  plot(0x4f6478),
  lathe(
    [
      [1.8, 0],
      [1.7, 0.6],
      [1.7, 1.1],
      [1.8, 1.15],
      [1.8, 1.45],
      [1.5, 1.55],
    ],
    [paint(0xdfe6ee), cyan, dark, paint(0xdfe6ee), steel],
    16,
    { crease: 25 },
  ).move(-0.8, 0, 0),
  dome(1.45, paint(0x3cb4e8, { metal: 0.4, rough: 0.1, glow: 0.2 })).move(-0.8, 1.55, 0),
  box(1, 1.2, 0.6, dark, 0.08).move(-0.5, 0.6, 1.65),
  box(0.6, 0.9, 0.06, warm).move(-0.5, 0.48, 1.96),
  pole([-0.8, 2.7, 0], [-0.8, 3.5, 0], 0.05, steel),
  ball(0.13, glowing(0xff5a46)).move(-0.8, 3.55, 0),
  ...place(pylon(), 2, 0.4, 0, 1.4),
];

/**
 * Stands on height 0, so a crate can be stacked by raising it by the edge of the one below. The
 * two bands stick out 0.025 on each side, which keeps their faces from coinciding with the box.
 */
const crate = (edge: number): Solid[] => [
  box(edge, edge, edge, lightWood, 0.04).move(0, edge / 2, 0),
  ...[0.08, 0.92].map((share) => box(edge + 0.05, edge * 0.14, edge + 0.05, wood).move(0, edge * share, 0)),
];

/**
 * The small crate is raised by 0.9, the edge of the crate under it. The counter's top is at 1.05,
 * and the balls of radius 0.24 at 1.27 sink into it slightly.
 */
const store = (): Solid[] => [
  plot(0x8a7a62),
  box(3.4, 2.5, 1.3, paint(0x7a5a3c), 0.05).move(0, 1.25, -0.7),
  box(2.9, 1, 0.06, warm).move(0, 1.65, -0.03),
  box(3.4, 0.95, 0.9, wood, 0.05).move(0, 0.48, 0.9),
  box(3.6, 0.1, 1.1, lightWood).move(0, 1, 0.9),
  ...[-1.65, 1.65].map((x) => pole([x, 0, 1.35], [x, 2.5, 1.35], 0.07, dark)),
  ...range(7).flatMap((strip) => {
    // Subtracting 3 centres the seven strips, from -1.68 to 1.68. Their spacing equals their
    // width, so they meet without gaps, and both outer strips get the same colour.
    const [x, cloth] = [(strip - 3) * 0.56, paint(strip % 2 ? 0xf2ead8 : 0xe0682a)];
    // The slope is turned before it is moved, so it tilts about its own centre. Its front edge
    // then lies near height 2.47 and depth 1.56, just where the hanging strip begins.
    return [
      box(0.56, 0.08, 3.1, cloth).turn(20, 0, 0).move(x, 3, 0.1),
      box(0.56, 0.3, 0.06, cloth, 0.02).move(x, 2.34, 1.56),
    ];
  }),
  ...[0xe9573f, 0x8cc152, 0x7bc8d8, 0xf5d76e, 0xc86fb0].map((color, index) =>
    ball(0.24, paint(color)).move((index - 2) * 0.62, 1.27, 1),
  ),
  ...place(crate(0.9), 2.4, 0.6, 20),
  ...place(crate(0.6), 2.4, 0.6, -10, 1, 0.9),
  ...place(crate(0.8), -2.35, 1.1, -15),
];

/**
 * Stops on the map, in the board's own x and y. They must stay within the paper, which spans 1.6
 * to each side and heights 1.15 to 3.05. Four stops give three lines, each from a stop to the
 * next.
 */
const route: readonly Point2[] = [
  [-1.15, 1.55],
  [-0.45, 2.55],
  [0.35, 1.85],
  [1.1, 2.7],
];

/** A board with the map of today's missions. */
const missionBoard = (): Solid[] => [
  plot(0x6c8450),
  ...[-1.85, 1.85].map((x) => pole([x, 0, 0], [x, 3.5, 0], 0.13)),
  box(3.7, 2.3, 0.14, wood, 0.03).move(0, 2.1, 0),
  box(3.2, 1.9, 0.04, paint(0xf0dfb0)).move(0, 2.1, 0.09),
  box(4.4, 0.12, 1.1, paint(0x3f7f5e), 0.03).turn(22, 0, 0).move(0, 3.55, 0.1),
  ...route.slice(1).map((to, index) => pole([...route[index]!, 0.13], [...to, 0.13], 0.04, dark)),
  ...route.map(([x, y]) => ball(0.16, glowing(0xf0402a)).move(x, y, 0.18)),
  ...place(crate(0.85), -1.5, 1.6, 15),
  ...place(banner(0x3f7f5e), 2.6, 0.8, 180, 0.7),
];

/**
 * The plot is flat out to a radius of 3.25. The pine and the fire stand about 2.3 from its middle.
 */
const camp = (): Solid[] => [
  plot(0x5a7a48),
  ...place(tent(0), -0.9, -0.5, 195, 0.9),
  ...place(pine(1), 1.7, -1.5, 0, 0.62),
  ...place(bonfire(), 1.8, 1.4, 0, 0.75),
];

/**
 * Runs counterclockwise from the lower tip, and the left half mirrors the right. The crest uses it
 * twice: the smaller red copy in front leaves a golden rim.
 */
const shield: readonly Point2[] = [
  [0, -1.25],
  [0.7, -0.7],
  [1, 0.1],
  [1, 0.9],
  [0, 1.15],
  [-1, 0.9],
  [-1, 0.1],
  [-0.7, -0.7],
];

/** The banners' golden chevrons on a shield, before crossed swords. */
const crest = (): Solid[] => [
  plate(shield, 0.24, gold, 0.06),
  plate(shield, 0.2, red, 0.05).scale(0.82).move(0, 0, 0.1),
  ...[-1, 1].flatMap((side) => [
    ...[-0.28, 0.26].map((y) =>
      box(0.72, 0.2, 0.12, gold, 0.03)
        .turn(0, 0, -side * 35)
        .move(side * 0.25, y, 0.22),
    ),
    ...[
      plate(
        [
          [-0.13, -1.3],
          [0.13, -1.3],
          [0.13, 1.65],
          [0, 1.95],
          [-0.13, 1.65],
        ],
        0.1,
        paint(0xdfe6ee, { metal: 0.6, rough: 0.3 }),
        0.04,
      ),
      box(0.66, 0.13, 0.16, gold, 0.04).move(0, -1.3, 0),
      pole([0, -1.3, 0], [0, -1.78, 0], 0.07),
      ball(0.12, gold).move(0, -1.82, 0),
    ].map((part) => part.turn(0, 0, side * 42).move(0, 0, -0.2)),
  ]),
];

/**
 * Holds the builders, not their results, so solids are made only when one is called, and anew on
 * each call.
 */
export const guildThings = {
  guildCrest: crest,
  guildHall: hall,
  guildLaboratory: laboratory,
  guildStore: store,
  guildMissions: missionBoard,
  guildCamp: camp,
};
