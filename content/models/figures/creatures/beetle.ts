/*
 * Builds a six-legged beetle with its own rig, clips and mesh. Rig, limbs and foot targets are all
 * derived from one list, `feet`, whose names tie them together. The poses and plans are made once
 * when the module loads, while `radiationBeetle` creates the paints, parts and clips anew on each
 * call, so variants differ in look but share their movement. The mesh is modelled in the rest
 * pose, with legs straight, and the poses then sink the body by `LOW`.
 */
import type { Vector3 } from 'three';
import { between, both, type ClipPlan, type Limb, makeClip, type Pose, wave } from '#content/models/kit/clips';
import { packModel } from '#content/models/kit/model';
import { glowing, paint } from '#content/models/kit/Paints';
import { Rig } from '#content/models/kit/Rig';
import { ball, type Point, plate, Solid, tube } from '#content/models/kit/Solid';
import { type Part, skinned } from '#content/models/kit/skinned';
import { hull } from './beast';
import { tinted, type Variant } from './variant';

/** In the rest pose the legs hang straight down. Every other pose lowers the body between them. */
const REST = 1.02;
/**
 * Height of the knee in the rest pose. The rig, the leg mesh and its bone weights all read it, so
 * they stay aligned when it changes.
 */
const KNEE = 0.6;
/**
 * Hip offset when standing, which puts the hips at 1.02 - 0.56 = 0.46. That is below the rest
 * height of the knee, so the legs have to fold up and outwards to reach the ground.
 */
const LOW = -0.56;

/**
 * Leg positions along the body from front to back. The index counts as well as the value, as the
 * gait and the fanning of the feet are worked out from it.
 */
const rows = [0.3, 0, -0.3] as const;
/**
 * Names run from `leg0L` to `leg2R`, with positive x on the left. They serve as pose keys, limb
 * names and prefixes of bone names at once, so a change has to reach all of these.
 */
const feet = rows.flatMap((z, row) =>
  ([1, -1] as const).map((x) => ({ name: `leg${row}${x > 0 ? 'L' : 'R'}`, x, z, row })),
);
/** Tripod gait: three feet are planted while the other three step. */
const early = (row: number, x: number): boolean => (row % 2 === 0) === x > 0;

/**
 * Positions are absolute and not relative to the parent. Both wings hinge close to the middle line
 * near the front of the back, so they open from there.
 */
const rig = new Rig([
  ['root', null, [0, 0, 0]],
  ['hips', 'root', [0, REST, 0]],
  // Bars follow a bone called "head". This one is so low that they would cross the back.
  ['skull', 'hips', [0, REST, 0.44]],
  ['jawL', 'skull', [0.08, REST - 0.04, 0.68]],
  ['jawR', 'skull', [-0.08, REST - 0.04, 0.68]],
  ['wingL', 'hips', [0.03, REST + 0.2, 0.18]],
  ['wingR', 'hips', [-0.03, REST + 0.2, 0.18]],
  ['tail', 'hips', [0, REST, -0.3]],
  ...feet.flatMap(({ name, x, z }): [string, string, Point][] => [
    [`${name}Upper`, 'hips', [x * 0.2, REST, z]],
    [`${name}Lower`, `${name}Upper`, [x * 0.2, KNEE, z]],
    [`${name}Foot`, `${name}Lower`, [x * 0.2, 0.02, z]],
  ]),
]);

/**
 * A leg that is straight at rest doesn't say which way its knee should bend. The pole settles it,
 * pointing up and out to the leg's own side.
 */
const legs: readonly Limb[] = feet.map(({ name, x }) => ({
  name,
  bones: [`${name}Upper`, `${name}Lower`, `${name}Foot`],
  pole: [x * 0.7, 1, 0],
}));

/**
 * Fans the feet out: the front row reaches 0.26 forward, the middle row stays, and the last row
 * goes 0.26 back.
 */
const spread = (row: number): number => (1 - row) * 0.26;
/**
 * Foot targets for a full pose. `step` returns lift and forward shift for one foot, and without it
 * all six stay on the ground. The values are offsets, so the 0.42 comes on top of the leg's own
 * place beside the body.
 */
const planted = (step: (row: number, x: 1 | -1) => readonly [number, number] = () => [0, 0]): Pose =>
  Object.fromEntries(
    feet.map(({ name, x, row }) => [name, [x * 0.42, step(row, x)[0], spread(row) + step(row, x)[1]]]),
  );

const standing: Pose = { hipsAt: [0, LOW, 0], ...planted() };

const crawl =
  (stride: number, lift: number) =>
  (share: number): Pose => ({
    hipsAt: [0, LOW + 0.02 * wave(share, 0, 2), 0],
    hips: [2 * wave(share, 0.2, 2), 4 * wave(share), 3 * wave(share, 0.25)],
    skull: [0, -5 * wave(share), 0],
    tail: [0, 6 * wave(share, -0.1), 0],
    ...planted((row, x) => {
      // The feet `leg0L`, `leg1R` and `leg2L` start their ground phase at share 0 and the other
      // three half a cycle later. One group lands just as the other lifts, so the body is carried
      // throughout. Shares are expected from 0 upwards, because a negative one would stay negative
      // here.
      const phase = (share + (early(row, x) ? 0 : 0.5)) % 1;
      // Slides back from half a stride ahead to half a stride behind. With a stride of 0.42 that
      // is from 0.21 to -0.21.
      if (phase < 0.5) return [0, stride * (0.5 - phase * 2)];
      const way = (phase - 0.5) * 2;
      // Returns the foot over the same distance, with the highest lift halfway. Both ends meet the
      // ground phase, so the foot neither jumps nor drops.
      return [Math.sin(way * Math.PI) * lift, stride * (way - 0.5)];
    }),
  });

const twitch = (share: number): Pose => ({
  ...standing,
  hipsAt: [0, LOW - 0.012 * wave(share), 0],
  skull: [3 * wave(share, 0.1), 5 * wave(share, 0.3), 0],
  jawL: [0, 10 + 10 * wave(share, 0, 2), 0],
  jawR: [0, -10 - 10 * wave(share, 0, 2), 0],
  tail: [3 * wave(share, 0.4), 0, 0],
});

/**
 * Opens both wings by an angle in degrees. Pitch is shared while yaw and roll change sign, so 70
 * gives the left wing 28, 35, 70 and the right wing 28, -35, -70.
 */
const wings = (open: number): Pose => ({
  wingL: [open * 0.4, open * 0.5, open],
  wingR: [open * 0.4, -open * 0.5, -open],
});

/**
 * Evaluated while the module loads. `curled` may stand further down because function declarations
 * are hoisted, but `feet` and `spread`, which it reads, must already be set. `jump` ends with
 * raised hips and open wings, and `down` starts from the same height and opening, so the two can
 * follow each other.
 */
const plans: readonly ClipPlan[] = [
  { name: 'idle', duration: 1.8, looping: true, rate: 8, pose: twitch },
  { name: 'freeidle', duration: 2.4, looping: true, rate: 8, pose: twitch },
  { name: 'run', duration: 0.42, looping: true, rate: 28, pose: crawl(0.42, 0.13) },
  { name: 'sprint', duration: 0.32, looping: true, rate: 34, pose: crawl(0.5, 0.15) },
  { name: 'walk', duration: 0.8, looping: true, rate: 18, pose: crawl(0.28, 0.09) },
  {
    name: 'attack',
    duration: 0.7,
    rate: 22,
    pose: between(
      [
        [0, standing],
        [0.3, { hipsAt: [0, LOW - 0.08, -0.18], hips: [-14, 0, 0], skull: [-12, 0, 0], ...both('jaw', [0, 46, 0]) }],
        [0.46, { hipsAt: [0, LOW + 0.04, 0.36], hips: [12, 0, 0], skull: [16, 0, 0], ...both('jaw', [0, -6, 0]) }],
        [0.6, { hipsAt: [0, LOW, 0.3], hips: [8, 0, 0], skull: [-26, 0, 0], ...both('jaw', [0, -4, 0]) }],
        [1, standing],
      ],
      standing,
    ),
  },
  {
    name: 'skill',
    duration: 1.2,
    rate: 22,
    pose: between(
      [
        [0, { ...standing, ...wings(0) }],
        [0.25, { hipsAt: [0, LOW - 0.12, 0], hips: [8, 0, 0], ...wings(0) }],
        [
          0.4,
          {
            hipsAt: [0, LOW + 0.16, 0],
            hips: [-24, 0, 0],
            skull: [-18, 0, 0],
            ...both('jaw', [0, 40, 0]),
            ...wings(70),
          },
        ],
        [0.5, { hipsAt: [0, LOW + 0.14, 0], hips: [-22, 0, 0], skull: [-16, 0, 0], ...wings(56) }],
        [0.6, { hipsAt: [0, LOW + 0.16, 0], hips: [-24, 0, 0], skull: [-18, 0, 0], ...wings(72) }],
        [0.72, { hipsAt: [0, LOW + 0.12, 0], hips: [-18, 0, 0], ...wings(54) }],
        [1, { ...standing, ...wings(0) }],
      ],
      standing,
    ),
  },
  {
    name: 'jump',
    duration: 0.5,
    pose: between(
      [
        [0, standing],
        [0.4, { hipsAt: [0, LOW - 0.14, 0] }],
        [1, { hipsAt: [0, LOW + 0.2, 0], hips: [-16, 0, 0], ...wings(60) }],
      ],
      standing,
    ),
  },
  {
    name: 'down',
    duration: 0.5,
    pose: between(
      [
        [0, { hipsAt: [0, LOW + 0.2, 0], ...wings(60) }],
        [0.4, { hipsAt: [0, LOW - 0.18, 0], ...wings(10) }],
        [1, { ...standing, ...wings(0) }],
      ],
      standing,
    ),
  },
  {
    name: 'stun',
    duration: 1.6,
    looping: true,
    rate: 9,
    // `standing` supplies the planted feet and has to come first, since the hip offset after it
    // replaces its own.
    pose: (share) => ({
      ...standing,
      hipsAt: [0.03 * wave(share), LOW - 0.14, 0],
      hips: [0, 0, 6 * wave(share)],
      skull: [18, 12 * wave(share, 0.2), 10 * wave(share)],
    }),
  },
  {
    name: 'dead',
    duration: 1,
    rate: 18,
    pose: between(
      [
        [0, standing],
        [0.3, { hipsAt: [0, LOW + 0.3, -0.1], hips: [0, 0, 70], ...planted(() => [0.3, 0]) }],
        [0.55, { hipsAt: [0, LOW - 0.12, -0.1], hips: [0, 0, 178], ...curled(0.5) }],
        [0.68, { hipsAt: [0, LOW - 0.08, -0.1], hips: [4, 0, 184], ...curled(0.6) }],
        [1, { hipsAt: [0, LOW - 0.12, -0.1], hips: [0, 0, 180], ...curled(0.42) }],
      ],
      standing,
    ),
  },
];

/** The legs curled up while the beetle lies on its back. */
function curled(high: number): Pose {
  // The hips are rolled by about 180 degrees here, which puts a left leg's root on the right. The
  // negative x follows it across: a left foot at 0.2 goes to -0.14. Each row further back is held
  // 0.1 higher, and the fan shrinks to 0.4 of its width.
  return Object.fromEntries(feet.map(({ name, x, row }) => [name, [-x * 0.34, high + 0.1 * row, spread(row) * 0.4]]));
}

/**
 * Scales by 1.45 around a point at the base of the head, which itself stays in place. Head and
 * jaws must all go through it, or the jaws would no longer fit.
 */
const largerHead = (solid: Solid): Solid => solid.move(0, -REST, -0.46).scale(1.45).move(0, REST, 0.46);

/** An armoured giant beetle. */
export function radiationBeetle(name: string, variant: Variant = {}): string {
  // The order of the paints has to match the names on the left. `dark` is not part of this, so it
  // is the same for every variant.
  const [shell, amber, glow] = tinted(
    variant,
    paint(0x2f5a50, { metal: 0.55, rough: 0.28 }),
    paint(0xe8932e, { metal: 0.4, rough: 0.35 }),
    glowing(0xa8ff3c),
  );
  const dark = paint(0x27313a, { metal: 0.3, rough: 0.4 });
  // One closed hull for both wing covers, cut apart by `half`.
  const wing = hull(
    [
      [-0.62, -0.02, 0.05, 0.03],
      [-0.5, 0.03, 0.2, 0.14],
      [-0.24, 0.08, 0.29, 0.21],
      [0.04, 0.08, 0.28, 0.22],
      [0.2, 0.05, 0.2, 0.17],
    ],
    [shell, shell, amber, shell],
    12,
  ).move(0, REST + 0.04, 0);
  // Pushes every corner beyond the middle onto a flat wall at 0.008 on its own side, so a left
  // half turns x -0.2 into 0.008. This leaves a seam 0.016 wide between the covers. Corners below
  // `REST + 0.01` are raised to that height, which gives the cover a flat underside.
  const half = (x: 1 | -1): Solid =>
    wing.map((corner) =>
      corner.setX(x > 0 ? Math.max(corner.x, 0.008) : Math.min(corner.x, -0.008)).setY(Math.max(corner.y, REST + 0.01)),
    );
  const limb = ({ name: leg, x, z }: (typeof feet)[number]): Part => ({
    solid: Solid.join(
      tube(
        [
          [x * 0.16, REST + 0.02, z],
          [x * 0.2, REST - 0.06, z],
          [x * 0.2, KNEE + 0.06, z],
          [x * 0.2, KNEE, z],
          [x * 0.2, KNEE - 0.08, z],
          [x * 0.2, 0.2, z],
          [x * 0.2, 0, z],
        ],
        [0.07, 0.095, 0.075, 0.05, 0.08, 0.05, 0.008],
        [dark, dark, amber, dark, dark, dark],
        { sides: 6, up: [0, 0, 1] },
      ),
      tube(
        [
          [x * 0.2, 0.46, z + 0.03],
          [x * 0.2, 0.42, z + 0.1],
        ],
        [0.018, 0.002],
        amber,
        { sides: 4 },
      ),
    ),
    // Weights go by height alone, which works because the legs hang straight in the rest pose. The
    // ring at the knee is shared equally between both bones, while its neighbours at 0.66 and 0.52
    // belong fully to one, so the bend stays short. The small spur lies below and follows the
    // lower leg.
    bones: ({ y }: Vector3) =>
      y > KNEE + 0.03
        ? [[`${leg}Upper`, 1]]
        : y > KNEE - 0.03
          ? [
              [`${leg}Upper`, 0.5],
              [`${leg}Lower`, 0.5],
            ]
          : [[`${leg}Lower`, 1]],
  });
  // Modelled for the left side and mirrored for the right. The curve turns inwards at the tip, so
  // that the two jaws close like pincers.
  const jaw = tube(
    [
      [0.08, REST - 0.04, 0.66],
      [0.16, REST - 0.05, 0.78],
      [0.15, REST - 0.05, 0.92],
      [0.06, REST - 0.05, 0.99],
    ],
    [0.04, 0.042, 0.03, 0.003],
    amber,
    { sides: 6, up: [0, 1, 0] },
  );
  // Parts from the variant are added to the beetle's own and replace none of them. Trunk, wings
  // and head follow a single bone each, and just the legs blend between two.
  const parts: Part[] = [
    ...(variant.parts ?? []),
    {
      solid: hull(
        [
          [-0.56, 0, 0.08, 0.06],
          [-0.4, -0.02, 0.23, 0.15],
          [-0.1, -0.03, 0.26, 0.18],
          [0.2, -0.02, 0.24, 0.17],
          [0.34, 0, 0.15, 0.12],
        ],
        [glow, dark, glow, dark],
        12,
      ).move(0, REST, 0),
      bones: 'hips',
    },
    {
      solid: hull(
        [
          [0.16, 0.04, 0.2, 0.14],
          [0.22, 0.04, 0.28, 0.2],
          [0.38, 0.02, 0.26, 0.18],
          [0.48, 0, 0.16, 0.12],
        ],
        [amber, shell, shell],
        12,
      ).move(0, REST + 0.02, 0),
      bones: 'hips',
    },
    { solid: half(1), bones: 'wingL' },
    { solid: half(-1), bones: 'wingR' },
    {
      solid: largerHead(
        Solid.join(
          hull(
            [
              [0.42, 0, 0.12, 0.1],
              [0.5, 0, 0.17, 0.13],
              [0.62, -0.01, 0.15, 0.11],
              [0.7, -0.02, 0.08, 0.06],
            ],
            dark,
            10,
          ).move(0, REST, 0),
          tube(
            [
              [0, REST + 0.08, 0.58],
              [0, REST + 0.2, 0.72],
              [0, REST + 0.38, 0.78],
              [0, REST + 0.54, 0.7],
            ],
            [0.075, 0.055, 0.036, 0.004],
            amber,
            { sides: 7, up: [1, 0, 0] },
          ),
          ...[1, -1].flatMap((x) => [
            ball(0.05, glow, 7).move(x * 0.135, REST + 0.03, 0.6),
            tube(
              [
                [x * 0.07, REST + 0.06, 0.66],
                [x * 0.2, REST + 0.2, 0.86],
                [x * 0.32, REST + 0.16, 1],
              ],
              [0.012, 0.01, 0.006],
              dark,
              { sides: 4 },
            ),
            plate(
              [
                [-0.04, 0],
                [0.04, 0],
                [0, 0.13],
              ],
              0.03,
              amber,
              0.008,
            )
              .turn(20, 0, x * -30)
              .move(x * 0.12, REST + 0.1, 0.52),
          ]),
        ),
      ),
      bones: 'skull',
    },
    { solid: largerHead(jaw), bones: 'jawL' },
    { solid: largerHead(jaw).mirror(), bones: 'jawR' },
    ...feet.map(limb),
  ];
  const mover = { rig, legs };
  return packModel({
    name,
    mover,
    height: 0.9,
    size: 0.98,
    meshes: [skinned('body', parts, { height: 1 })],
    clips: plans.map((plan) => makeClip(mover, plan)),
  });
}
