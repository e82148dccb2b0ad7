/** Things that appear only in pictures (`art/rendered.ts`). They are not shipped as 3D files. */

import { mapValues, range } from 'es-toolkit';
import { armorPartThings } from './armorParts';
import { rock } from './figures/gear';
import { guildThings } from './guildThings';
import { chance } from './kit/chance';
import { makeClip } from './kit/clips';
import { packModel } from './kit/model';
import { glowing, type Paint, paint } from './kit/Paints';
import { Rig } from './kit/Rig';
import { ball, box, lathe, type Point, type Point2, plate, Solid, tube } from './kit/Solid';
import { skinned } from './kit/skinned';

const gold = paint(0xeaa62a, { metal: 0.9, rough: 0.2 });
const oldGold = paint(0xc47a18, { metal: 0.9, rough: 0.3 });
const dark = paint(0x1a120c);
/**
 * One finish for all clear, coloured parts, such as gems, tank fillings and the simulator's lid,
 * so that just the colour differs.
 */
const crystal = (color: number): Paint => paint(color, { metal: 0.4, rough: 0.1, glow: 0.2 });
const [cyan, violet, ruby] = [crystal(0x3cc4f0), crystal(0xa060f0), crystal(0xf0405a)];

/**
 * The profile lists radius and height, and each of the seven paints covers the stretch between two
 * neighbouring points. The flat faces are darker than the raised rim. The coin lies flat around
 * the y axis, and its users derive their placed coins from this one solid.
 */
const coin = lathe(
  [
    [0.001, -0.008],
    [0.058, -0.008],
    [0.064, -0.014],
    [0.08, -0.012],
    [0.08, 0.012],
    [0.064, 0.014],
    [0.058, 0.008],
    [0.001, 0.008],
  ],
  [oldGold, gold, gold, gold, gold, gold, oldGold],
  12,
  { crease: 35 },
);

/**
 * The origin lies near the widest part, not at the tip, which reaches 0.2 below it. Who places a
 * gem has to lift it by that much times its scale.
 */
const gem = (color: Paint): Solid =>
  lathe(
    [
      [0.002, -0.2],
      [0.2, 0.02],
      [0.2, 0.04],
      [0.12, 0.13],
    ],
    color,
    8,
    { crease: 5 },
  );

/**
 * A flattened dome fills the inside, so the coins need to cover just its surface. The result is
 * the dome followed by `count` coins, resting on y = 0.
 */
const heap = (count: number, radius: number): Solid[] => [
  ball(radius * 0.9, oldGold).map((corner) => corner.setY(Math.max(0, corner.y) * 0.5)),
  ...range(count).map((index) => {
    // The square root spreads the coins evenly over the area. Without it they would crowd in the
    // middle, as outer rings have more room.
    const out = Math.sqrt(index / count);
    // The order matters: the coin is tilted in place, moved out along z to the height of the dome
    // there, and then swung around the heap's axis. Steps of 137.5 degrees, the golden angle, keep
    // coins from lining up in spokes.
    return coin
      .turn(10 + out * 24 + (index % 3) * 9, 0, (index % 5) * 7 - 14)
      .move(0, radius * 0.5 * (1 - out * out) + 0.04, out * radius)
      .turn(0, index * 137.5, 0);
  }),
];

function chest(color: number, state: 'closed' | 'open' | 'empty'): Solid[] {
  const wood = paint(color, { rough: 0.4 });
  // A tube along x whose lower half is pressed flat onto y = 0 and whose upper half is lowered to
  // 70 percent, which gives the vaulted lid and its bands.
  const arch = (from: number, to: number, radius: number, color: Paint): Solid =>
    tube(
      [
        [from, 0, 0],
        [to, 0, 0],
      ],
      [radius],
      color,
      { sides: 14, up: [0, 1, 0] },
    ).map((corner) => corner.setY(Math.max(corner.y, 0) * 0.7));
  const bands = [-0.38, 0.38];
  // Joined into one solid, so that wood, bands and rails turn together when the lid opens.
  const lid = Solid.join(
    arch(-0.42, 0.42, 0.28, wood),
    ...bands.map((x) => arch(x - 0.05, x + 0.05, 0.3, gold).move(0, -0.012, 0)),
    ...[-0.27, 0.27].map((z) => box(0.86, 0.05, 0.06, gold, 0.012).move(0, 0, z)),
  );
  const body = [
    box(0.84, 0.4, 0.56, wood, 0.02).move(0, 0.2, 0),
    ...bands.map((x) => box(0.1, 0.42, 0.59, gold, 0.016).move(x, 0.2, 0)),
    ...[0.03, 0.39].map((y) => box(0.88, 0.06, 0.6, gold, 0.016).move(0, y, 0)),
    box(0.17, 0.2, 0.05, gold, 0.03).move(0, 0.28, 0.3),
    ball(0.05, cyan, 6).move(0, 0.28, 0.32),
  ];
  if (state === 'closed') return [...body, lid.move(0, 0.44, 0)];
  // The first move puts the lid's back edge, at z = -0.28, onto the x axis. The turn then works
  // like a hinge, and the last move carries that edge to the back rim of the body.
  const opened = [...body, lid.move(0, 0, 0.28).turn(-104, 0, 0).move(0, 0.42, -0.28)];
  // The body is a solid block, so a dark slab at its upper rim suggests the hollow inside.
  if (state === 'empty') return [...opened, box(0.74, 0.02, 0.46, dark).move(0, 0.41, 0)];
  // The heap is widened along x and narrowed along z to fit the chest's oblong opening. A second,
  // smaller heap lies on the floor in front, to the right.
  return [
    ...opened,
    ...heap(30, 0.3).map((solid) => solid.scale(1.15, 1, 0.8).move(0, 0.41, 0)),
    gem(cyan).scale(0.7).turn(24, 0, 16).move(-0.14, 0.68, 0.06),
    gem(violet).scale(0.5).turn(24, 0, -24).move(0.2, 0.62, 0.1),
    ...heap(12, 0.17).map((solid) => solid.move(0.3, 0, 0.44)),
  ];
}

/**
 * The ribbons are slightly larger than the paper, 0.515 against 0.5, so that they stand out from
 * it and their faces don't coincide. One strip reaches over two opposite sides, so two turns are
 * enough for all four.
 */
const present = (paper: Paint): Solid[] => [
  box(0.5, 0.4, 0.5, paper, 0.015).move(0, 0.2, 0),
  box(0.56, 0.12, 0.56, paper, 0.02).move(0, 0.42, 0),
  ...[0, 90].flatMap((yaw) => [
    box(0.1, 0.4, 0.515, gold).move(0, 0.2, 0).turn(0, yaw, 0),
    box(0.1, 0.135, 0.575, gold, 0.01).move(0, 0.42, 0).turn(0, yaw, 0),
  ]),
  ...[0, 180].map((yaw) =>
    tube(
      [
        [0, 0.5, 0],
        [0.08, 0.64, 0],
        [0.2, 0.68, 0],
        [0.24, 0.58, 0],
        [0.14, 0.51, 0],
        [0, 0.5, 0],
      ],
      [0.02, 0.03],
      gold,
      { flat: 2.2 },
    ).turn(0, yaw, 0),
  ),
  ball(0.055, oldGold).move(0, 0.53, 0),
];

/**
 * The glass reaches from 0.06 to 0.62, exactly between the two caps. The rods stand at a radius of
 * 0.185, just outside its widest part of 0.155.
 */
const hourglass = (): Solid[] => [
  ...[0, 0.62].map((y) =>
    lathe(
      [
        [0.2, 0],
        [0.22, 0.03],
        [0.2, 0.06],
      ],
      gold,
      14,
    ).move(0, y, 0),
  ),
  lathe(
    [
      [0.15, 0.06],
      [0.15, 0.17],
      [0.025, 0.34],
      [0.12, 0.46],
      [0.155, 0.54],
      [0.15, 0.62],
    ],
    [glowing(0xffd980), cyan, glowing(0xffd980), cyan],
    14,
  ),
  ...[70, 190, 310].map((yaw) =>
    tube(
      [
        [0, 0.04, 0.185],
        [0, 0.64, 0.185],
      ],
      [0.016],
      oldGold,
    ).turn(0, yaw, 0),
  ),
];

/**
 * Each of the eight points is built at the front with its bead and gem and then turned into place
 * by 45 degrees. The cushion is a half ball with its flat side at 0.12 and its top at 0.28, below
 * the tips at 0.34.
 */
const crown = (): Solid[] => [
  lathe(
    [
      [0.26, 0],
      [0.27, 0.03],
      [0.25, 0.05],
      [0.27, 0.15],
    ],
    gold,
    16,
  ),
  ball(0.23, paint(0xa8203a)).map((corner) => corner.setY(Math.max(0, corner.y) * 0.7 + 0.12)),
  ...range(8).map((index) =>
    Solid.join(
      tube(
        [
          [0, 0.12, 0.25],
          [0, 0.34, 0.31],
        ],
        [0.1, 0.01],
        gold,
        { flat: 0.25 },
      ),
      ball(0.03, gold, 8).move(0, 0.35, 0.31),
      ball(0.034, index % 2 ? cyan : ruby, 6).move(0, 0.095, 0.26),
    ).turn(0, index * 45, 0),
  ),
];

/**
 * The cup's profile begins at 0.14, the top of the wooden base. The handles share one path,
 * mirrored by the sign of `side`, and their ends lie inside the cup's wall so that no gap shows.
 */
const trophy = (): Solid[] => [
  box(0.4, 0.14, 0.4, paint(0x5a3424), 0.02).move(0, 0.07, 0),
  lathe(
    [
      [0.16, 0.14],
      [0.05, 0.22],
      [0.05, 0.36],
      [0.2, 0.48],
      [0.26, 0.8],
      [0.29, 0.84],
      [0.23, 0.84],
    ],
    gold,
    16,
  ),
  ...[1, -1].map((side) =>
    tube(
      [
        [side * 0.24, 0.76, 0],
        [side * 0.42, 0.76, 0],
        [side * 0.38, 0.56, 0],
        [side * 0.18, 0.48, 0],
      ],
      [0.03],
      oldGold,
    ),
  ),
  ball(0.06, ruby, 6).move(0, 0.64, 0.22),
];

function moneyTree(): Solid[] {
  // Created anew for each build, so that the coins hang the same way whenever the tree is built.
  const random = chance(7);
  const bark = paint(0x7a4e2a);
  const greens = [0x3f9a48, 0x62b648, 0x8ccc4e].map((color) => paint(color));
  // The end point of each bough and the size of its crown. Size also sets how far leaves and coins
  // spread around that point.
  const boughs: readonly (readonly [...Point, size: number])[] = [
    [0, 2.15, -0.1, 0.55],
    [-0.62, 1.85, 0, 0.46],
    [0.64, 1.88, -0.05, 0.48],
    [-1, 1.42, 0.1, 0.36],
    [1.02, 1.46, 0.1, 0.36],
    [0.02, 1.66, 0.36, 0.38],
  ];
  // Turns a flat coin almost upright, with up to 30 degrees of yaw either way, so that its face is
  // seen from the front.
  const hanging = (x: number, y: number, z: number): Solid =>
    coin
      .scale(1.45)
      .turn(80, random() * 60 - 30, 0)
      .move(x, y, z);
  return [
    lathe(
      [
        [0.66, 0],
        [0.7, 0.05],
        [0.62, 0.09],
        [0.8, 0.3],
        [0.86, 0.32],
        [0.86, 0.38],
        [0.74, 0.38],
      ],
      [gold, gold, paint(0xa8302a, { rough: 0.3 }), gold],
      20,
      { crease: 30 },
    ),
    ...heap(70, 0.7).map((solid) => solid.scale(1, 0.6, 1).move(0, 0.36, 0)),
    tube(
      [
        [0, 0.3, 0],
        [0.02, 0.62, 0],
        [-0.12, 0.9, 0],
        [0.03, 1.2, 0],
        [0, 1.9, -0.1],
      ],
      [0.3, 0.17, 0.14, 0.13, 0.06],
      bark,
      { sides: 8 },
    ),
    ...boughs.flatMap(([x, y, z, size], bough) => [
      tube(
        [
          [-0.04, 1, 0],
          [x * 0.55, y * 0.72, z / 2],
          [x, y, z],
        ],
        [0.09, 0.06, 0.03],
        bark,
      ),
      ...range(9).map((index) => {
        // Steps of 2.4 radians, about the golden angle, wind the nine clumps around the bough's
        // end while they rise. The height goes from -0.4 to 0.6 of the scaled size, so more of the
        // crown lies above the end than below it.
        const [across, up] = [Math.sin(index * 2.4) * size * 0.62, (index / 8 - 0.4) * size * 0.7];
        // Three clumps share a green, from dark at the bottom to light at the top, as if lit from
        // above. `bough * 9 + index` gives each clump of the tree its own number, so no two get
        // the same one.
        const leaves = rock([size * 0.58, size * 0.4, size * 0.55], greens[Math.floor(index / 3)]!, bough * 9 + index);
        return leaves.move(x + across, y + up, z + Math.cos(index * 2.4) * size * 0.45);
      }),
      ...[-0.55, 0.1, 0.62].map((across, index) =>
        hanging(x + across * size, y + (index === 1 ? 0.3 : -0.15) * size, z + size * 1.05),
      ),
      tube(
        [
          [x, y, z + 0.1],
          [x, y - size - 0.1, z + 0.1],
        ],
        [0.008],
        ruby,
      ),
      hanging(x, y - size - 0.16, z + 0.1),
    ]),
    ...[-1, 1].flatMap((x) => heap(22, 0.28).map((solid) => solid.move(x * 0.92, 0, 0.4))),
  ];
}

/** Diamonds in the order in which a heap grows: position, size and tilt. */
const diamondPlaces: readonly (readonly [...Point, size: number, tilt: number])[] = [
  [0, 0.24, 0, 1.25, -8],
  [-0.25, 0.12, 0.16, 0.7, 24],
  [0.26, 0.12, 0.16, 0.7, -26],
  [-0.26, 0.4, -0.2, 0.85, 22],
  [0.27, 0.42, -0.2, 0.85, -20],
  [0, 0.06, 0.32, 0.6, 8],
  [-0.47, 0.12, 0, 0.65, 34],
  [0.48, 0.12, 0, 0.65, -34],
  [0, 0.58, -0.3, 0.9, 4],
];

/**
 * Takes the first places of the list, so a larger heap contains the smaller one unchanged. Counts
 * above nine give nine stones. The first has its tip at 0.24 - 1.25 * 0.2 = -0.01, just in the
 * ground.
 */
const diamonds = (count: number): Solid[] =>
  diamondPlaces.slice(0, count).map(([x, y, z, size, tilt]) => gem(cyan).scale(size).turn(16, 0, tilt).move(x, y, z));

const steel = paint(0xaab6c4, { metal: 0.6, rough: 0.3 });
const darkSteel = paint(0x39414d, { metal: 0.5, rough: 0.4 });

const supplyCase = (color: number): Solid[] => [
  box(0.9, 0.46, 0.56, paint(color), 0.04).move(0, 0.23, 0),
  box(0.93, 0.03, 0.59, darkSteel).move(0, 0.33, 0),
  ...[-0.3, 0.3].map((x) => box(0.09, 0.48, 0.6, steel, 0.02).move(x, 0.235, 0)),
  box(0.2, 0.12, 0.04, gold, 0.015).move(0, 0.3, 0.29),
];

/**
 * Each case is turned before it is moved, so that it yaws in place. The orange one rests at 0.48,
 * just above the straps of the lower two, which end at 0.475.
 */
const supplies = (): Solid[] => [
  ...supplyCase(0x66783c).map((solid) => solid.move(-0.48, 0, 0)),
  ...supplyCase(0x66783c).map((solid) => solid.turn(0, -12, 0).move(0.5, 0, 0.05)),
  ...supplyCase(0xd8822a).map((solid) => solid.turn(0, 14, 0).move(0, 0.48, 0)),
  ...heap(16, 0.2).map((solid) => solid.move(0.1, 0, 0.55)),
];

/** A glowing tank between steel caps. */
const tank = (filling: Paint): Solid[] => [
  lathe(
    [
      [0.25, 0],
      [0.27, 0.03],
      [0.27, 0.12],
      [0.24, 0.13],
      [0.24, 0.62],
      [0.27, 0.63],
      [0.27, 0.7],
      [0.1, 0.8],
      [0.1, 0.88],
    ],
    [darkSteel, steel, darkSteel, filling, darkSteel, steel, steel, gold],
    16,
    { crease: 30 },
  ),
  ...[60, 180, 300].map((yaw) => box(0.04, 0.52, 0.04, steel).move(0, 0.38, 0.25).turn(0, yaw, 0)),
];

/**
 * Each pair holds x and size. Depth grows with size too, so the large tank in the middle stands at
 * z = 0.4, in front of the small ones at 0.3.
 */
const waterTanks = (): Solid[] =>
  [
    [-0.52, 0.75],
    [0, 1],
    [0.52, 0.75],
  ].flatMap(([x = 0, size = 1]) => tank(crystal(0x3aa8f8)).map((solid) => solid.scale(size).move(x, 0, 0.4 * size)));

/**
 * The tilt also controls size and position: the more a crystal leans, the shorter it is and the
 * further out it stands. A tilt of 54 gives a scale of 0.58 and an x of -0.25. The rocks hide the
 * lower ends.
 */
const talentCrystals = (): Solid[] => [
  ...[-0.3, 0, 0.3].map((x, seed) => rock([0.3, 0.14, 0.26], darkSteel, seed + 1).move(x, 0.04, 0)),
  ...[0, -24, 26, -52, 54].map((tilt, index) =>
    lathe(
      [
        [0.08, 0],
        [0.14, 0.6],
        [0.002, 0.85],
      ],
      crystal(index % 3 ? 0x58d048 : 0xa4ec5a),
      6,
      { crease: 5 },
    )
      .scale(1 - Math.abs(tilt) / 130)
      .turn(0, 0, tilt)
      .move(-tilt / 220, 0.05, index * 0.03),
  ),
];

/**
 * Ten points at steps of 36 degrees, alternating between the outer radius of 0.16 and the inner
 * one of 0.07. The first points straight up.
 */
const star: readonly Point2[] = range(10).map((index) => {
  const [angle, reach] = [(index * Math.PI) / 5, index % 2 ? 0.07 : 0.16];
  return [Math.sin(angle) * reach, Math.cos(angle) * reach];
});

/** A member's card with a star, in front of a second one. */
function memberCards(color: number): Solid[] {
  const plastic = paint(color, { metal: 0.3, rough: 0.25 });
  // The layers share one centre and grow thicker from the edge to the stripes, 0.04 to 0.06, so
  // each one shows through the surface of the one before.
  const card = [
    box(1, 0.64, 0.04, gold, 0.03),
    box(0.93, 0.57, 0.05, plastic, 0.02),
    box(0.93, 0.1, 0.056, darkSteel).move(0, 0.17, 0),
    plate(star, 0.03, gold).move(-0.26, -0.08, 0.03),
    ...[-0.02, -0.12].map((y) => box(0.36, 0.045, 0.06, gold).move(0.2, y, 0)),
  ];
  // The same parts are used for both cards. The turn comes before the move, so each card tilts
  // around its own middle, and the differing z values keep them apart.
  return [
    ...card.map((solid) => solid.turn(0, 0, 22).move(0.02, 0.6, -0.14)),
    ...card.map((solid) => solid.turn(0, 0, -8).move(0, 0.42, 0.06)),
  ];
}

/** Three golden chevrons that point up. */
const levelMark = (): Solid[] =>
  [0, 1, 2].map((index) => {
    // The chevrons get narrower towards the top, with half widths of 0.52, 0.43 and 0.34.
    const half = 0.52 - index * 0.09;
    const chevron: Point2[] = [
      [0, 0.3],
      [half, 0],
      [half, -0.2],
      [0, 0.1],
      [-half, -0.2],
      [-half, 0],
    ];
    // Lifted by 0.24, the lowest corners at -0.2 end up just above the ground. The topmost chevron
    // is the red one, in spite of the others' gold.
    return plate(chevron, 0.16, index === 2 ? ruby : gold, 0.025).move(0, 0.24 + index * 0.3, 0);
  });

/** A capsule with a glass lid, in which heroes train. */
function simulator(): Solid[] {
  const shell = paint(0xe4ebf2, { metal: 0.2, rough: 0.3 });
  // A lying cylinder along x whose ends taper over 0.12 to 62 percent of the radius. It has to be
  // longer than 0.24, or the two tapers would overlap.
  const lying = (from: number, to: number, radius: number, color: Paint): Solid =>
    tube(
      [
        [from, 0, 0],
        [from + 0.12, 0, 0],
        [to - 0.12, 0, 0],
        [to, 0, 0],
      ],
      [radius * 0.62, radius, radius, radius * 0.62],
      color,
      { sides: 14, up: [0, 1, 0] },
    );
  // The glass is slightly thicker than the shell and pressed flat below y = 0.02, so it shows on
  // the upper side. A ring is built long enough for its tapers and then narrowed. That scaling
  // also shrinks its position to 0.3x, and the move by 0.7x brings it back to x.
  const capsule = [
    lying(-0.72, 0.72, 0.32, shell),
    lying(-0.44, 0.5, 0.335, crystal(0x35c4f2)).map((corner) => corner.setY(Math.max(corner.y, 0.02))),
    ...[-0.47, 0.03, 0.53].map((x) =>
      lying(x - 0.15, x + 0.15, 0.35, steel)
        .scale(0.3, 1, 1)
        .move(x * 0.7, 0, 0),
    ),
    ...[-0.2, 0, 0.2].map((x) => ball(0.035, gold, 6).move(x, -0.1, 0.31)),
  ];
  // The capsule's parts are tilted around their common origin before they are raised, so they stay
  // aligned with each other while the base stays level.
  return [
    box(1.1, 0.12, 0.62, darkSteel, 0.04).move(0, 0.06, 0),
    ...[-0.36, 0.36].map((x) => box(0.16, 0.3, 0.4, steel, 0.03).move(x, 0.22, 0)),
    ...capsule.map((solid) => solid.turn(0, 0, 14).move(0, 0.56, 0)),
  ];
}

/** A slot machine with a gem, a coin and a gem on its reels. */
function wishMachine(): Solid[] {
  const shell = paint(0xb32f48, { rough: 0.3 });
  const reel = paint(0xf4f6fa, { rough: 0.3 });
  // The front is layered along z: the cabinet ends at 0.25, the gold frame at 0.27 and the reels
  // at 0.285, with the symbols before them. The coin is turned by 90 degrees because it lies flat
  // by itself.
  return [
    box(0.96, 0.26, 0.62, shell, 0.04).move(0, 0.13, 0.04),
    box(0.9, 0.9, 0.5, shell, 0.05).move(0, 0.66, 0),
    box(1, 0.07, 0.66, gold, 0.02).move(0, 0.28, 0.04),
    box(0.78, 0.4, 0.04, gold, 0.02).move(0, 0.74, 0.25),
    ...[-0.24, 0, 0.24].map((x) => box(0.2, 0.32, 0.05, reel, 0.02).move(x, 0.74, 0.26)),
    ...[-0.24, 0.24].map((x) => gem(cyan).scale(0.42).turn(14, 0, 0).move(x, 0.76, 0.32)),
    coin.turn(90, 0, 0).move(0, 0.74, 0.31),
    box(0.7, 0.2, 0.3, gold, 0.06).move(0, 1.18, 0),
    ...[-0.22, 0, 0.22].map((x) => ball(0.05, ruby, 8).move(x, 1.18, 0.16)),
    tube(
      [
        [0.44, 0.6, 0],
        [0.6, 0.62, 0],
        [0.62, 1, 0.06],
      ],
      [0.035],
      steel,
    ),
    ball(0.085, ruby).move(0.62, 1.04, 0.07),
    box(0.5, 0.1, 0.1, darkSteel, 0.02).move(0, 0.16, 0.34),
    ...heap(14, 0.16).map((solid) => solid.move(0.1, 0, 0.56)),
  ];
}

/**
 * The values are functions, so a thing is built when its model is asked for and not at load. If a
 * spread table has a name that stands earlier in this list, its entry replaces the earlier one.
 * The keys `diamonds1` to `diamonds6` stand for 1, 2, 3, 5, 6 and 9 stones, so the number in the
 * key is a step and not a count.
 */
const things: Readonly<Record<string, () => readonly Solid[]>> = {
  openChest: () => chest(0xa8302a, 'open'),
  openEmptyChest: () => chest(0x8a5a30, 'empty'),
  openPurpleChest: () => chest(0x7a3ec8, 'open'),
  redChest: () => chest(0xa8302a, 'closed'),
  greyChest: () => chest(0x66748a, 'closed'),
  brownChest: () => chest(0x8a5a30, 'closed'),
  blueChest: () => chest(0x2f74c8, 'closed'),
  trophy,
  hourglass,
  crown,
  levelMark,
  simulator,
  wishMachine,
  blueCards: () => memberCards(0x2a86d8),
  goldCards: () => memberCards(0xb8331f),
  moneyTree,
  supplies,
  waterTanks,
  talentCrystals,
  ...armorPartThings,
  ...guildThings,
  ...Object.fromEntries([1, 2, 3, 5, 6, 9].map((count, index) => [`diamonds${index + 1}`, () => diamonds(count)])),
  coins: () => heap(36, 0.32),
  diamond: () => [gem(cyan).turn(14, 0, -12)],
  amethyst: () => [gem(violet).turn(14, 0, 12)],
  redPresent: () => present(paint(0xd8382f, { rough: 0.4 })),
  purplePresent: () => present(paint(0x8248d8, { rough: 0.4 })),
};

/**
 * Wraps each builder in a function that takes a name and returns the packed model as a string. The
 * keys stay those of `things`, and each call builds the solids again.
 */
export const thingModels = mapValues(things, (build) => (name: string): string => {
  // Things don't move, so one root bone at the origin carries all parts, and the `idle` clip below
  // has an empty pose.
  const mover = { rig: new Rig([['root', null, [0, 0, 0]]]), legs: [] };
  const parts = build().map((solid) => ({ solid, bones: 'root', shadow: 0.6 }));
  return packModel({
    name,
    mover,
    height: 1,
    meshes: [skinned('body', parts, { height: 0.1 })],
    clips: [makeClip(mover, { name: 'idle', duration: 1, rate: 1, pose: () => ({}) })],
  });
});
