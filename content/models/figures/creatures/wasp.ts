/*
 * Models a wasp with its own small skeleton and packs the mesh and its clips under the given name.
 * The rig fixes the joints in model space, and the solids in the wasp function are placed around
 * those same points, so a joint and its solid must move together. The acts table holds the motion,
 * either as functions of the share of a loop or as timed key poses, and clipsOf turns it into
 * clips for the same rig. Parts for the right side are mirrored from the left or built with a
 * negative x.
 */
import { type Pose, wave } from '#content/models/kit/clips';
import { packModel } from '#content/models/kit/model';
import { glowing, paint } from '#content/models/kit/Paints';
import { Rig } from '#content/models/kit/Rig';
import { ball, lathe, type Point, plate, Solid, tube } from '#content/models/kit/Solid';
import { skinned } from '#content/models/kit/skinned';
import { black } from '../materials';
import { clipsOf } from './acts';
import { hull } from './beast';
import { pair } from './beastModel';
import { tinted, type Variant } from './variant';

/**
 * A row gives name, parent and rest position, with parents ahead of their children. Positions are
 * absolute, not offsets: tailB at height 1 and z -0.6 lies on a ring of the abdomen, although its
 * parent tailA is at 1.18 and -0.24.
 */
const rig = new Rig([
  ['root', null, [0, 0, 0]],
  ['hips', 'root', [0, 1.2, 0]],
  ['head', 'hips', [0, 1.24, 0.3]],
  ['jawL', 'head', [0.06, 1.12, 0.5]],
  ['jawR', 'head', [-0.06, 1.12, 0.5]],
  ['tailA', 'hips', [0, 1.18, -0.24]],
  ['tailB', 'tailA', [0, 1, -0.6]],
  ['wingL', 'hips', [0.1, 1.42, 0.04]],
  ['wingR', 'hips', [-0.1, 1.42, 0.04]],
  ['legs', 'hips', [0, 1.02, 0.05]],
]);

/**
 * The wings take opposite roll angles, so they rise and fall together. Among the acts, idle, move,
 * attack and skill leave the wing bones alone; the beat and the death set them.
 */
const flap = (turns: number): Pose => {
  const high = 26 * wave(turns);
  return { wingL: [0, 0, high], wingR: [0, 0, -high] };
};

const stance: Pose = { tailA: [-6, 0, 0], legs: [10, 0, 0] };
/**
 * Negative pitch bends the tail down, and the child bone adds to its parent: -46 and -40 make -86,
 * so the tip points almost straight down. In the strike, hips, tailA and tailB add up to -34 - 62
 * - 54 = -150, which swings the sting forward under the body.
 */
const coiled: Pose = { tailA: [-46, 0, 0], tailB: [-40, 0, 0] };

/**
 * The numbers before the key poses run from 0 to 1, and "as const" keeps each entry a pair of time
 * and pose. Attack and skill start and end on the stance, so they join up with it, while death
 * stays on its last pose. There the hips drop 0.86 from 1.2 to 0.34 and roll by 180, which lays
 * the wasp on its back; the brief -0.8 before that is a small bounce.
 */
const acts = {
  stance,
  beat: flap,
  // The stance must be spread first, since tailA and legs replace its values by swinging around
  // the same -6 and 10. tailB runs 0.1 of a loop apart from tailA, so the tail ripples instead of
  // moving as one stiff piece.
  idle: (share: number): Pose => ({
    ...stance,
    hipsAt: [0.02 * wave(share), 0.05 * wave(share, 0.2), 0],
    hips: [2 * wave(share, 0.1), 0, 2 * wave(share)],
    head: [3 * wave(share, 0.3), 6 * wave(share, 0.1), 0],
    tailA: [-6 + 5 * wave(share, 0.45), 0, 0],
    tailB: [6 * wave(share, 0.55), 0, 0],
    legs: [10 + 6 * wave(share, 0.5), 0, 0],
  }),
  move: (share: number): Pose => ({
    hipsAt: [0, 0.04 * wave(share), 0],
    hips: [20, 0, 3 * wave(share)],
    head: [-14, 0, 0],
    tailA: [10 + 5 * wave(share, 0.3), 0, 0],
    legs: [44, 0, 0],
  }),
  attack: [
    [0, stance],
    [0.3, { hipsAt: [0, 0.26, -0.24], hips: [-26, 0, 0], head: [20, 0, 0], ...coiled }],
    [0.48, { hipsAt: [0, -0.12, 0.44], hips: [-34, 0, 0], head: [24, 0, 0], tailA: [-62, 0, 0], tailB: [-54, 0, 0] }],
    [0.62, { hipsAt: [0, -0.08, 0.36], hips: [-28, 0, 0], head: [20, 0, 0], tailA: [-58, 0, 0], tailB: [-50, 0, 0] }],
    [1, stance],
  ] as const,
  skill: [
    [0, stance],
    [0.24, { hipsAt: [0, -0.16, 0], hips: [16, 0, 0], legs: [40, 0, 0] }],
    [
      0.44,
      { hipsAt: [0, 0.5, -0.1], hips: [-36, 0, 0], head: [10, 0, 0], jawL: [0, 36, 0], jawR: [0, -36, 0], ...coiled },
    ],
    [
      0.7,
      { hipsAt: [0, 0.46, -0.1], hips: [-32, 0, 0], head: [14, 0, 0], jawL: [0, 30, 0], jawR: [0, -30, 0], ...coiled },
    ],
    [1, stance],
  ] as const,
  death: [
    [0, stance],
    [0.18, { hipsAt: [0, 0.18, -0.2], hips: [-40, 0, 20] }],
    [0.5, { hipsAt: [0, -0.86, -0.1], hips: [0, 0, 168], wingL: [0, 0, -30], wingR: [0, 0, 30], tailA: [-30, 0, 0] }],
    [0.62, { hipsAt: [0, -0.8, -0.1], hips: [6, 0, 176], wingL: [0, 0, -44], wingR: [0, 0, 44], tailA: [-50, 0, 0] }],
    [
      1,
      {
        hipsAt: [0, -0.86, -0.1],
        hips: [0, 0, 180],
        wingL: [0, 0, -50],
        wingR: [0, 0, 50],
        tailA: [-56, 0, 0],
        tailB: [-40, 0, 0],
        legs: [0, 0, 0],
      },
    ],
  ] as const,
};

/** A giant wasp that hovers above the ground. */
export function wasp(name: string, variant: Variant = {}): string {
  const [main, trim, glow] = tinted(variant, paint(0xf0b428, { rough: 0.45 }), paint(0x3a3030), glowing(0xff6a2c));
  const membrane = paint(0xcfeaf0, { glow: 0.35, rough: 0.2 });
  // The length scales x alone, so a short wing is as deep as a long one. The outline is drawn
  // upright and then tipped by 74 degrees, which leaves it 16 degrees off flat.
  const wing = (long: number): Solid =>
    Solid.join(
      plate(
        [
          [0, 0.02],
          [long * 0.35, 0.16],
          [long * 0.8, 0.2],
          [long, 0.06],
          [long * 0.8, -0.16],
          [long * 0.3, -0.14],
        ],
        0.012,
        membrane,
      ),
      tube(
        [
          [0, 0, 0],
          [long * 0.4, 0.13, 0],
          [long * 0.85, 0.17, 0],
          [long, 0.06, 0],
        ],
        [0.03, 0.024, 0.018, 0.008],
        trim,
        { sides: 4 },
      ),
    ).turn(-74, 0, 0);
  // The move comes last and repeats the position of the wingL joint, so that the flap pivots at
  // the wing root.
  const wings = Solid.join(wing(1.25).turn(0, 12, 16), wing(0.85).turn(0, 44, 8)).move(0.1, 1.42, 0.04);
  const ring = (z: number, y: number, wide: number): [number, number, number, number] => [z, y, wide, wide * 0.92];
  // Eight rings leave seven bands, one for each paint in the list. The parts list gives points
  // with z above -0.58 to tailA and the rest to tailB, so the ring at -0.6 follows tailB, the one
  // at -0.44 follows tailA, and the band between them stretches when the tail bends.
  const rear = hull(
    [
      ring(-1.12, 0.6, 0.03),
      ring(-1.02, 0.68, 0.13),
      ring(-0.9, 0.78, 0.21),
      ring(-0.76, 0.89, 0.28),
      ring(-0.6, 1, 0.32),
      ring(-0.44, 1.09, 0.3),
      ring(-0.3, 1.16, 0.2),
      ring(-0.22, 1.18, 0.09),
    ],
    [trim, main, trim, main, trim, main, trim],
    12,
    40,
  );
  // The sign of reach sends the leg forwards or backwards. For the hind leg, z -0.1 and reach
  // -0.26 put the lower joint at -0.36 and the tip at -0.282. Tips end at height 0.5, clear of the
  // ground.
  const leg = (x: 1 | -1, z: number, reach: number): Solid =>
    tube(
      [
        [x * 0.1, 1.04, z],
        [x * 0.34, 1.02, z + reach * 0.5],
        [x * 0.38, 0.74, z + reach],
        [x * 0.3, 0.5, z + reach * 0.7],
      ],
      [0.05, 0.05, 0.035, 0.008],
      [trim, main, trim],
      { sides: 5 },
    );
  const jaw: Point[] = [
    [0.05, 1.12, 0.48],
    [0.14, 1.04, 0.6],
    [0.1, 0.96, 0.7],
    [0.02, 0.94, 0.72],
  ];
  const mandible = tube(jaw, [0.04, 0.045, 0.03, 0.004], black, { sides: 5 });
  const parts = [
    ...(variant.parts ?? []),
    { solid: ball(0.29, main, 11).scale(1, 0.95, 1.1).move(0, 1.22, 0.02), bones: 'hips' },
    {
      solid: lathe(
        [
          [0.24, -0.08],
          [0.33, -0.03],
          [0.33, 0.05],
          [0.24, 0.1],
        ],
        trim,
        11,
        { crease: 30 },
      )
        .turn(78, 0, 0)
        .move(0, 1.24, 0.2),
      bones: 'hips',
    },
    { solid: rear, bones: ({ z }: { z: number }) => [[z > -0.58 ? 'tailA' : 'tailB', 1]] as const },
    {
      solid: tube(
        [
          [0, 0.64, -1.06],
          [0, 0.5, -1.2],
          [0, 0.32, -1.24],
        ],
        [0.06, 0.045, 0.003],
        [black, glow],
        { sides: 6 },
      ),
      bones: 'tailB',
    },
    {
      solid: Solid.join(
        ball(0.21, main, 11).scale(1.05, 0.95, 0.85).move(0, 1.24, 0.42),
        pair((x) => [
          ball(0.115, glow, 9)
            .scale(0.7, 1.25, 0.9)
            .turn(0, x * 30, x * -14)
            .move(x * 0.155, 1.29, 0.5),
          tube(
            [
              [x * 0.06, 1.4, 0.5],
              [x * 0.14, 1.6, 0.62],
              [x * 0.26, 1.62, 0.84],
            ],
            [0.022, 0.018, 0.024],
            trim,
            { sides: 5 },
          ),
        ]),
        plate(
          [
            [-0.09, 0],
            [0.09, 0],
            [0.05, -0.15],
            [-0.05, -0.15],
          ],
          0.04,
          trim,
          0.012,
        ).move(0, 1.24, 0.6),
      ),
      bones: 'head',
    },
    { solid: mandible, bones: 'jawL' },
    { solid: mandible.mirror(), bones: 'jawR' },
    { solid: wings, bones: 'wingL' },
    { solid: wings.mirror(), bones: 'wingR' },
    {
      solid: pair((x) => [leg(x, 0.16, 0.2), leg(x, 0.02, 0.04), leg(x, -0.1, -0.26)]),
      bones: 'legs',
    },
  ];
  // The leg list stays empty although there are six legs: they share one bone, which the poses
  // tilt directly.
  const mover = { rig, legs: [] };
  return packModel({
    name,
    mover,
    height: 1.7,
    meshes: [skinned('body', parts, { height: 1 })],
    clips: clipsOf(mover, acts),
  });
}
