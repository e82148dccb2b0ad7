/*
 * Builds a turret that walks on four legs, along with its skeleton and its animations. One table
 * of legs supplies the bones, the limbs, the foot positions in the poses and the leg meshes, so
 * their names agree. Poses move the hips, head, gun and feet, and each leg is described as a
 * three-bone limb with a pole. The meshes are bound to bones by name, and the same rig and limbs
 * go into both the clips and the finished model.
 */
import { type Limb, type Pose, wave } from '#content/models/kit/clips';
import { packModel } from '#content/models/kit/model';
import { glowing, paint } from '#content/models/kit/Paints';
import { Rig } from '#content/models/kit/Rig';
import { ball, box, lathe, type Point, plate, Solid } from '#content/models/kit/Solid';
import { type Part, skinned } from '#content/models/kit/skinned';
import { clipsOf } from './acts';
import { pair } from './beastModel';
import { tinted, type Variant } from './variant';

/**
 * Shared by the skeleton and the leg and hull meshes, so the joints stay inside their ball covers
 * when this height changes.
 */
const HIP = 1.12;
/**
 * Must lie between the hip and the foot bone at 0.1. The upper and lower leg are then 0.5 and 0.52
 * long.
 */
const KNEE = 0.62;
const TURRET: Point = [0, 1.5, -0.06];

/** At rest the legs hang straight down. Every pose lowers the body between them. */
const LOW = -0.24;

/**
 * The signs give both name and place: x 1 with z 1 is legFrontL, and x -1 with z -1 is legBackR.
 */
const feet = ([1, -1] as const).flatMap((x) =>
  ([1, -1] as const).map((z) => ({ name: `leg${z > 0 ? 'Front' : 'Back'}${x > 0 ? 'L' : 'R'}`, x, z })),
);

/**
 * Positions are measured from the model's origin and not from the parent bone, as the knee at 0.62
 * under a hip at 1.12 shows. The meshes use the same space.
 */
const rig = new Rig([
  ['root', null, [0, 0, 0]],
  ['hips', 'root', [0, HIP, 0]],
  ['head', 'hips', TURRET],
  ['gun', 'head', [0, 1.66, 0.3]],
  ...feet.flatMap(({ name, x, z }): [string, string, Point][] => [
    [`${name}Upper`, 'hips', [x * 0.4, HIP, z * 0.42]],
    [`${name}Lower`, `${name}Upper`, [x * 0.4, KNEE, z * 0.42]],
    [`${name}Foot`, `${name}Lower`, [x * 0.4, 0.1, z * 0.42]],
  ]),
]);

/**
 * The pole lies outwards and towards the leg's own end of the body, which is the direction in
 * which the knee bends.
 */
const legs: readonly Limb[] = feet.map(({ name, x, z }) => ({
  name,
  bones: [`${name}Upper`, `${name}Lower`, `${name}Foot`],
  pole: [x, 0.8, z * 0.8],
}));

/**
 * Spreads the feet by 0.3 sideways and 0.24 lengthwise and adds what step returns. It calls step
 * twice per leg, so step must depend on its arguments alone.
 */
const planted = (step: (x: number, z: number) => readonly [up: number, front: number] = () => [0, 0]): Pose =>
  Object.fromEntries(feet.map(({ name, x, z }) => [name, [x * 0.3, step(x, z)[0], z * 0.24 + step(x, z)[1]]]));

/**
 * Attack and skill both start and end here, so they join the other clips without a jump. Death
 * starts here but ends collapsed.
 */
const stance: Pose = { hipsAt: [0, LOW, 0], ...planted() };

/**
 * Idle and move are functions of the share of the cycle, while the others are lists of shares with
 * poses. In the skill the gun kicks back at 0.5 and again at 0.7, coming most of the way forwards
 * in between.
 */
const acts = {
  stance,
  idle: (share: number): Pose => ({
    ...stance,
    hipsAt: [0, LOW + 0.015 * wave(share), 0],
    head: [0, 10 * wave(share), 0],
    gunAt: [0, 0, 0],
  }),
  /** Diagonal legs step together. */
  move: (share: number): Pose => ({
    hipsAt: [0, LOW + 0.03 * wave(share, 0, 2), 0],
    hips: [2 * wave(share, 0.2, 2), 0, 3 * wave(share)],
    head: [0, -4 * wave(share), 0],
    ...planted((x, z) => {
      // Legs whose signs match, front left and back right, run on the share itself, and the other
      // two half a cycle later. At share 0.25 the first pair is halfway through its push on the
      // ground while the second is at the top of its swing.
      const phase = (share + (x === z ? 0 : 0.5)) % 1;
      // On the ground the foot slides evenly back from 0.25 to -0.25, which looks like standing
      // still while the body advances.
      if (phase < 0.5) return [0, 0.5 * (0.5 - phase * 2)];
      const way = (phase - 0.5) * 2;
      // The swing brings the foot from -0.25 back to 0.25, and the sine lifts it by up to 0.2 with
      // no height at either end. Both halves therefore meet without a jump; a new stride length
      // must be set in both.
      return [Math.sin(way * Math.PI) * 0.2, 0.5 * (way - 0.5)];
    }),
  }),
  attack: [
    [0, stance],
    [0.26, { hipsAt: [0, LOW - 0.06, 0.06], head: [4, 0, 0] }],
    [0.34, { hipsAt: [0, LOW, -0.2], hips: [-9, 0, 0], head: [-6, 0, 0], gunAt: [0, 0, -0.42] }],
    [0.54, { hipsAt: [0, LOW - 0.04, -0.1], hips: [-3, 0, 0], gunAt: [0, 0, -0.24] }],
    [1, stance],
  ] as const,
  skill: [
    [0, stance],
    [0.22, { hipsAt: [0, LOW - 0.2, 0], head: [-8, 0, 0] }],
    [0.4, { hipsAt: [0, LOW + 0.16, 0], hips: [-12, 0, 0], head: [-18, 0, 0] }],
    [0.5, { hipsAt: [0, LOW - 0.24, -0.1], hips: [-6, 0, 0], head: [-10, 0, 0], gunAt: [0, 0, -0.46] }],
    [0.62, { hipsAt: [0, LOW - 0.16, 0], head: [-8, 0, 0], gunAt: [0, 0, -0.1] }],
    [0.7, { hipsAt: [0, LOW - 0.2, -0.14], hips: [-6, 0, 0], head: [-10, 0, 0], gunAt: [0, 0, -0.46] }],
    [1, stance],
  ] as const,
  death: [
    [0, stance],
    [0.2, { hipsAt: [0, LOW + 0.1, -0.1], hips: [-12, 0, 8], head: [-10, 30, 0] }],
    [0.55, { hipsAt: [0, -0.72, 0], hips: [8, 0, -12], head: [16, 50, 6], ...planted((_, z) => [0, z * 0.22]) }],
    [0.66, { hipsAt: [0, -0.66, 0], hips: [6, 0, -9], head: [12, 50, 6], ...planted((_, z) => [0, z * 0.24]) }],
    [1, { hipsAt: [0, -0.74, 0], hips: [9, 0, -13], head: [20, 52, 8], ...planted((_, z) => [0, z * 0.26]) }],
  ] as const,
};

/** A gun turret on four legs. */
export function gunWalker(name: string, variant: Variant = {}): string {
  // A variant replaces the colours but keeps the metal and roughness given here.
  const [main, trim, glow] = tinted(
    variant,
    paint(0x56683a, { metal: 0.3, rough: 0.45 }),
    paint(0xa8a47c, { metal: 0.25, rough: 0.45 }),
    glowing(0xff8a2c),
  );
  // Steel and the dark paint are not tinted, so joints and barrels look alike in each variant.
  const steel = paint(0x59636f, { metal: 0.8, rough: 0.35 });
  const dark = paint(0x2c333c, { metal: 0.5, rough: 0.5 });
  const leg = ({ name: limb, x, z }: (typeof feet)[number]): Part[] => {
    // The same offsets as in the rig. If they differed, the leg would swing about a point beside
    // its own joint.
    const [a, b] = [x * 0.4, z * 0.42];
    const turn = (x * z > 0 ? 45 : 135) + (z < 0 ? 180 : 0);
    // The leg is turned while it still stands on the model's vertical axis and is moved out
    // afterwards. The other order would swing it around the body.
    const facing = (solid: Solid): Solid => solid.turn(0, turn, 0).move(a, 0, b);
    // A ball sits on the hip and on the knee, so it stays in place as the bone turns and covers
    // the gap that opens in a bent leg.
    return [
      {
        solid: facing(
          Solid.join(
            ball(0.17, steel, 9).move(0, HIP, 0),
            box(0.2, 0.44, 0.24, main, 0.05).move(0, (HIP + KNEE) / 2 + 0.02, 0.03),
            box(0.22, 0.07, 0.26, glow, 0.02).move(0, (HIP + KNEE) / 2, 0.03),
          ),
        ),
        bones: `${limb}Upper`,
      },
      {
        solid: facing(
          Solid.join(
            ball(0.13, steel, 9).move(0, KNEE, 0),
            plate(
              [
                [-0.13, 0.2],
                [0.13, 0.2],
                [0.09, -0.32],
                [-0.09, -0.32],
              ],
              0.09,
              trim,
              0.025,
            ).move(0, KNEE - 0.08, 0.13),
            lathe(
              [
                [0.05, 0.1],
                [0.09, 0.3],
                [0.1, KNEE],
              ],
              dark,
              7,
            ),
          ),
        ),
        bones: `${limb}Lower`,
      },
      {
        solid: facing(
          Solid.join(
            lathe(
              [
                [0.2, 0],
                [0.19, 0.06],
                [0.1, 0.14],
              ],
              [dark, steel],
              8,
              { crease: 30 },
            ),
            ...[-40, 0, 40].map((out) => box(0.08, 0.07, 0.2, trim, 0.02).move(0, 0.04, 0.2).turn(0, out, 0)),
          ),
        ),
        bones: `${limb}Foot`,
      },
    ];
  };
  // Drawn upright and then turned 90 degrees to point forwards, so heights become distances along
  // the barrel: it runs from z 0.26 to 1.46. The last point steps back from 1.2 to 1.1, which
  // makes a sunken, glowing bore. Eight points give seven bands, one for each paint.
  const barrel = (x: number): Solid =>
    lathe(
      [
        [0.12, 0],
        [0.12, 0.3],
        [0.085, 0.32],
        [0.08, 0.95],
        [0.13, 0.97],
        [0.13, 1.2],
        [0.08, 1.2],
        [0.02, 1.1],
      ],
      [trim, steel, steel, steel, dark, dark, glow],
      9,
      { crease: 45 },
    )
      .turn(90, 0, 0)
      .move(x, 1.66, 0.26);
  // Parts from the variant are taken as they are and must name bones of this rig. The turret and
  // barrels use written heights, so they do not follow a change of the hip height as the hull
  // does.
  const parts: Part[] = [
    ...(variant.parts ?? []),
    {
      solid: Solid.join(
        box(0.82, 0.3, 1, main, 0.1).move(0, HIP + 0.05, 0),
        box(0.6, 0.2, 0.74, dark, 0.05).move(0, HIP - 0.15, 0),
        box(0.5, 0.1, 0.06, glow, 0.02).move(0, HIP + 0.06, 0.5),
        pair((x) => [
          box(0.1, 0.2, 0.66, trim, 0.035).move(x * 0.43, HIP + 0.07, 0),
          box(0.14, 0.12, 0.05, glow, 0.02).move(x * 0.22, HIP + 0.05, -0.5),
        ]),
        lathe(
          [
            [0.36, HIP + 0.18],
            [0.32, HIP + 0.3],
          ],
          steel,
          12,
        ),
      ),
      bones: 'hips',
    },
    {
      solid: Solid.join(
        lathe(
          [
            [0.42, 1.42],
            [0.48, 1.5],
            [0.44, 1.72],
            [0.3, 1.84],
          ],
          [dark, main, main, trim],
          9,
          { crease: 20 },
        ).scale(1, 1, 1.1),
        box(0.26, 0.09, 0.1, glow, 0.025).move(0, 1.79, 0.32),
        box(0.3, 0.24, 0.3, steel, 0.06).move(0, 1.66, 0.36),
        pair((x) => [
          box(0.18, 0.26, 0.6, trim, 0.05).move(x * 0.48, 1.62, -0.04),
          ...[-0.05, 0.05].map((y) =>
            lathe(
              [
                [0.05, 0],
                [0.05, 0.04],
              ],
              glow,
              7,
            )
              .turn(90, 0, 0)
              .move(x * 0.48, 1.62 + y * 1.3, 0.25),
          ),
        ]),
        lathe(
          [
            [0.014, 0],
            [0.012, 0.6],
            [0.03, 0.62],
            [0.01, 0.66],
          ],
          [steel, steel, glow],
          5,
        )
          .turn(-10, 0, 6)
          .move(0.2, 1.8, -0.26),
      ),
      bones: 'head',
    },
    { solid: Solid.join(barrel(0.13), barrel(-0.13)), bones: 'gun' },
    ...feet.flatMap(leg),
  ];
  // Passed to both the clips and the model, so that the animation drives the very bones the mesh
  // is bound to.
  const mover = { rig, legs };
  return packModel({
    name,
    mover,
    height: 1.75,
    gun: [0, 1.35, 1.3],
    meshes: [skinned('body', parts, { height: 1 })],
    clips: clipsOf(mover, acts),
  });
}
