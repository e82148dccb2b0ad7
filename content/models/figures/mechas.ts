/** The mechas that heroes wear on their backs, one for each grade. The origin is where they touch the back. */
import { both, makeClip, wave } from '../kit/clips';
import { packModel } from '../kit/model';
import { glowing, paint } from '../kit/Paints';
import { Rig } from '../kit/Rig';
import { ball, box, lathe, plate, Solid, tube } from '../kit/Solid';
import { skinned } from '../kit/skinned';
import { gold, steel } from './materials';

interface Grade {
  /**
   * All three are 0xRRGGBB numbers that become paints when the mecha is built.
   */
  readonly colors: readonly [armour: number, trim: number, glow: number];
  /** Length in metres and elevation in degrees of each fin of one wing. */
  readonly fins: readonly (readonly [length: number, angle: number])[];
  /**
   * Adds a box with a longer, thinner glowing core above each shoulder; the core shows at both
   * ends because it is 0.19 long against 0.17.
   */
  readonly hasPods?: boolean;
  readonly hasRing?: boolean;
}

/**
 * Order matters: the position in this list gives the file name, so the first grade becomes
 * `mecha_1`, and inserting one renames those after it.
 */
const grades: readonly Grade[] = [
  { colors: [0x76804e, 0xd89a3c, 0xffa63c], fins: [[0.24, 12]] },
  {
    colors: [0x3a78c8, 0xdce6f0, 0x6ce4ff],
    fins: [
      [0.42, 24],
      [0.3, -12],
    ],
  },
  {
    colors: [0x5e3ca8, 0xc8c4dc, 0xf07cff],
    fins: [
      [0.52, 34],
      [0.44, 4],
      [0.32, -26],
    ],
    hasPods: true,
  },
  {
    colors: [0xf0ece0, 0xe8a82c, 0xffc850],
    fins: [
      [0.62, 46],
      [0.58, 18],
      [0.48, -10],
      [0.36, -38],
    ],
    hasPods: true,
    hasRing: true,
  },
];

/**
 * Where the left wing joins the pack. The wing solid and its bone both use this point, so the wing
 * turns about its own root; moving only one of them would make it swing off its joint.
 */
const HINGE = [0.13, 0.07, -0.11] as const;
const dark = paint(0x2c333c, { metal: 0.5, rough: 0.5 });

function mecha(name: string, { colors, fins, hasPods, hasRing }: Grade): string {
  const armour = paint(colors[0], { metal: 0.3, rough: 0.4 });
  const trim = paint(colors[1], { metal: 0.6, rough: 0.3 });
  const glow = glowing(colors[2]);
  // One fin drawn at length 1 along x, then scaled for each entry in `fins`. The trim is thicker
  // than the armour (0.09 against 0.07) so that it stands out, and the glowing edge runs past the
  // armour's tip, to 1.14.
  const fin = Solid.join(
    plate(
      [
        [0, 0.06],
        [0.4, 0.13],
        [1, 0.05],
        [0.5, -0.06],
        [0, -0.06],
      ],
      0.07,
      armour,
      0.022,
    ),
    plate(
      [
        [0.1, 0.06],
        [0.4, 0.16],
        [0.8, 0.1],
        [0.4, 0.08],
      ],
      0.09,
      trim,
    ),
    plate(
      [
        [0.2, -0.04],
        [0.95, 0.04],
        [1.14, 0],
        [0.52, -0.15],
      ],
      0.025,
      glow,
    ),
  );
  // Longer fins are also taller: length 0.42 scales the height by 0.2 + 0.42 * 0.6 = 0.452. Each
  // fin is turned about the origin before the whole wing moves to the hinge, so the fins fan out
  // from the ball.
  const wing = Solid.join(
    ball(0.05, steel, 6),
    ...fins.map(([length, angle]) => fin.scale(length, 0.2 + length * 0.6, 0.45).turn(0, 0, angle)),
  )
    .turn(0, 20, 0)
    .move(...HINGE);
  const side = [
    lathe(
      [
        [0.001, -0.2],
        [0.036, -0.08],
        [0.058, -0.08],
        [0.04, -0.02],
        [0.054, 0],
        [0.054, 0.14],
        [0.02, 0.19],
      ],
      [glow, dark, steel, dark, trim, armour],
      8,
    )
      .turn(10, 0, 10)
      .move(0.11, -0.16, -0.13),
    tube(
      [
        [0.1, 0.1, -0.06],
        [0.12, 0.19, -0.02],
        [0.12, 0.19, 0.06],
      ],
      [0.022],
      dark,
      { sides: 4, up: [1, 0, 0] },
    ),
    ...(hasPods
      ? [
          box(0.08, 0.08, 0.17, armour, 0.018).move(0.17, 0.25, -0.08),
          box(0.05, 0.05, 0.19, glow).move(0.17, 0.25, -0.08),
        ]
      : []),
  ];
  // The first move sets the radius, the turn spreads the boxes around the origin, and the last
  // move places the ring. Angles run from -104 to 104 degrees, which leaves the bottom open.
  const ring = Array.from({ length: 9 }, (_, index) =>
    box(0.1, 0.024, 0.02, index % 2 ? glow : gold)
      .move(0, 0.24, 0)
      .turn(0, 0, (index - 4) * 26)
      .move(0, 0.26, -0.17),
  );
  const pack = [
    box(0.24, 0.3, 0.12, armour, 0.035).move(0, 0, -0.07),
    box(0.12, 0.36, 0.1, dark, 0.025).move(0, -0.01, -0.1),
    ...[-0.15, -0.02].map((z) =>
      lathe(
        [
          [0.07, -0.02],
          [0.07, 0.012],
          [0.048, 0.018],
          [0.001, 0.03],
        ],
        [trim, trim, glow],
        10,
      )
        .turn(z < -0.1 ? -90 : 90, 0, 0)
        .move(0, 0.03, z),
    ),
    ...side.flatMap((solid) => [solid, solid.mirror()]),
    ...(hasRing ? ring : []),
  ];
  // The right hinge is the left one with x negated, to match the mirrored wing.
  const [x, y, z] = HINGE;
  const rig = new Rig([
    ['root', null, [0, 0, 0]],
    ['wingL', 'root', HINGE],
    ['wingR', 'root', [-x, y, z]],
  ]);
  const mover = { rig, legs: [] };
  const parts = [
    ...pack.map((solid) => ({ solid, bones: 'root' })),
    { solid: wing, bones: 'wingL' },
    { solid: wing.mirror(), bones: 'wingR' },
  ];
  // The two turns use different wave offsets, so the wings trace a small loop instead of rocking
  // along one line.
  const pose = (share: number) => both('wing', [0, 6 * wave(share), 4 * wave(share, 0.2)]);
  return packModel({
    name,
    mover,
    height: 0.5,
    isWorn: true,
    meshes: [skinned('body', parts, { height: 1 })],
    clips: [makeClip(mover, { name: 'idle', duration: 2.4, looping: true, rate: 5, pose })],
  });
}

export const mechaModels = Object.fromEntries(
  grades.map((grade, index) => [`mecha_${index + 1}`, (name: string) => mecha(name, grade)]),
);
