/*
 * Models a segmented worm whose skeleton and skin both come from the same two lists of points, one
 * for the raised front and one for the tail on the ground. The rig hangs two chains of bones on
 * the hips, neck upwards and tail backwards, and the body function walks the joined line from tail
 * tip to mouth and wraps each span in armour. Helper functions spread an angle over the neck
 * bones, and the acts combine them into loops and key poses. Changing a point therefore moves bone
 * and armour together.
 */
import { range } from 'es-toolkit';
import { type Pose, wave } from '#content/models/kit/clips';
import { packModel } from '#content/models/kit/model';
import { glowing, paint } from '#content/models/kit/Paints';
import { Rig } from '#content/models/kit/Rig';
import { ball, lathe, type Point, Solid, tube } from '#content/models/kit/Solid';
import { type Part, skinned } from '#content/models/kit/skinned';
import { clipsOf } from './acts';
import { tinted, type Variant } from './variant';

/** The raised front of the body, from the ground up to the neck. */
const front: readonly Point[] = [
  [0, 0.32, -0.1],
  [0, 0.62, 0.06],
  [0, 0.98, 0.08],
  [0, 1.34, 0.04],
  [0, 1.68, 0.06],
];
/** The part that lies on the ground, in a curve. */
const rear: readonly Point[] = [
  [0.06, 0.27, -0.46],
  [0.28, 0.25, -0.76],
  [0.62, 0.22, -0.92],
  [0.98, 0.18, -0.84],
  [1.26, 0.13, -0.62],
];
const mouth: Point = [0, 1.95, 0.2];

/**
 * The first front point is the hips, and the other four become neck1 to neck4, each the child of
 * the one before. The head names neck4 outright, so a front list of another length needs that name
 * changed too, as well as the bone list in the body function.
 */
const rig = new Rig([
  ['root', null, [0, 0, 0]],
  ['hips', 'root', front[0]!],
  ...range(1, front.length).map((at): [string, string, Point] => [
    `neck${at}`,
    at > 1 ? `neck${at - 1}` : 'hips',
    front[at]!,
  ]),
  ['head', 'neck4', mouth],
  ['jawL', 'head', [0.22, 2.02, 0.34]],
  ['jawR', 'head', [-0.22, 2.02, 0.34]],
  ...rear.map((at, index): [string, string, Point] => [`tail${index}`, index ? `tail${index - 1}` : 'hips', at]),
]);

/**
 * Each neck bone gets the same angle, and the angles add up along the chain: curl(21) bends the
 * top of the neck by 84 degrees.
 */
const curl = (pitch: number, yaw = 0): Pose =>
  Object.fromEntries(range(1, front.length).map((at) => [`neck${at}`, [pitch, yaw, 0]]));
/**
 * Opposite yaws swing the hooks apart for a positive value. A negative one, such as the -16 at the
 * end of the bite, swings them inwards past their rest pose.
 */
const jaws = (open: number): Pose => ({ jawL: [0, open, 0], jawR: [0, -open, 0] });

const stance: Pose = { ...curl(0), head: [20, 0, 0] };

/**
 * The phase shifts with the bone number, so the sway travels along the chain instead of moving it
 * all at once. Tail bones swing 2.6 times the strength, 15.6 degrees for a strength of 6. The jaws
 * swing by 8 around 8, so a wave between -1 and 1 keeps them from closing past rest.
 */
const crawl =
  (strength: number) =>
  (share: number): Pose => ({
    ...Object.fromEntries(
      range(1, front.length).map((at) => [
        `neck${at}`,
        [strength * wave(share, at * -0.14), strength * 1.2 * wave(share, at * -0.17 + 0.3), 0],
      ]),
    ),
    ...Object.fromEntries(rear.map((_, at) => [`tail${at}`, [0, strength * 2.6 * wave(share, at * -0.2), 0]])),
    head: [20 + strength * wave(share, 0.3), 0, 0],
    ...jaws(8 + 8 * wave(share, 0, 2)),
  });

/**
 * In the death the neck pitches add up to 92, spring back to 82 and settle at 60 + 27 + 6 + 0 =
 * 93, which takes the upright front down to about flat.
 */
const acts = {
  stance,
  idle: crawl(2.6),
  move: crawl(6),
  attack: [
    [0, stance],
    [0.32, { ...curl(-13), head: [16, 0, 0], ...jaws(44) }],
    [0.48, { hipsAt: [0, 0, 0.2], ...curl(21), head: [-6, 0, 0], ...jaws(30) }],
    [0.58, { hipsAt: [0, 0, 0.2], ...curl(20), head: [-8, 0, 0], ...jaws(-16) }],
    [1, stance],
  ] as const,
  skill: [
    [0, stance],
    [0.25, { hipsAt: [0, -0.1, 0], ...curl(12, 6), ...jaws(-8) }],
    [0.45, { hipsAt: [0, 0.06, 0], ...curl(-9), head: [-34, 0, 0], ...jaws(56) }],
    [0.72, { hipsAt: [0, 0.06, 0], ...curl(-8, 3), head: [-30, 0, 0], ...jaws(48) }],
    [1, stance],
  ] as const,
  death: [
    [0, stance],
    [0.25, { ...curl(-12, 4), head: [-20, 0, 0], ...jaws(50) }],
    [0.6, { hipsAt: [0, -0.06, 0], neck1: [60, 0, 0], neck2: [26, 10, 0], neck3: [6, 10, 0], neck4: [0, 10, 0] }],
    [0.7, { hipsAt: [0, -0.04, 0], neck1: [52, 0, 0], neck2: [26, 12, 0], neck3: [4, 12, 0], neck4: [0, 12, 0] }],
    [
      1,
      {
        hipsAt: [0, -0.06, 0],
        neck1: [60, 0, 0],
        neck2: [27, 12, 0],
        neck3: [6, 14, 0],
        neck4: [0, 14, 0],
        head: [0, 20, 30],
        ...jaws(30),
      },
    ],
  ] as const,
};

/** An armoured worm that rears up like a cobra. */
export function armouredWorm(name: string, variant: Variant = {}): string {
  const [main, trim, glow] = tinted(
    variant,
    paint(0x3c2c2c, { metal: 0.3, rough: 0.4 }),
    paint(0xd8481e, { rough: 0.5 }),
    glowing(0xff9a28),
  );
  const ivory = paint(0xece0c4);
  // The three lists run in step from the tail tip: 11 points and 11 radii for 10 bones, as a span
  // needs both its ends. Span 0 belongs to tail4, span 5 to the hips and span 9, which ends at the
  // mouth, to neck4. toReversed returns a copy, so the rig's order stays as it was.
  const spine = [...rear.toReversed(), ...front, mouth];
  const bones = [...rear.map((_, at) => `tail${at}`).toReversed(), 'hips', 'neck1', 'neck2', 'neck3', 'neck4'];
  const radii = [0.03, 0.17, 0.23, 0.28, 0.32, 0.36, 0.37, 0.35, 0.32, 0.3, 0.27];
  const segments = bones.flatMap((bone, at): Part[] => {
    const [from, to] = [spine[at]!, spine[at + 1]!];
    // Shares outside 0 to 1 run past the ends of the span. The tube uses -0.2 and 1.1 so that
    // neighbours overlap and a bend doesn't open a gap. The cast is there because map returns a
    // plain number array, not a triple.
    const between = (share: number): Point =>
      [0, 1, 2].map((axis) => from[axis]! + (to[axis]! - from[axis]!) * share) as never;
    const [low, high] = [radii[at]!, radii[at + 1]!];
    // On the ground the back faces up, on the raised part it faces backwards.
    const isRaised = at >= rear.length;
    const back: Point = isRaised ? [0, 0, -1] : [0, 1, 0];
    const middle = between(0.5);
    // Spikes scale with the body. At the hips low is 0.36 and this is 0.342, so the middle spike
    // starts about 0.28 from the centre line, inside the armour, and ends near 0.59.
    const spike = low * 0.95;
    return [
      {
        solid: tube(
          [between(-0.2), between(0), between(0.3), between(0.85), between(0.95), between(1.1)],
          [low * 0.7, low * 0.98, low * 1.08, high * 1.14, high * 1.0, high * 0.8],
          [glow, main, main, trim, glow],
          { sides: 10, up: back, crease: 40 },
        ),
        bones: bone,
      },
      {
        solid: Solid.join(
          ...([-0.45, 0, 0.45] as const).map((side) => {
            const out: Point = isRaised ? [side, 0.1, -0.9] : [0, 0.9, side];
            // The lift applies on the raised part alone, where it bends the spike tips upwards.
            const reach = (by: number, lift: number): Point => [
              middle[0] + out[0] * by,
              middle[1] + out[1] * by + (isRaised ? lift : 0),
              middle[2] + out[2] * by,
            ];
            return tube(
              [reach(spike * 0.9, 0), reach(spike * 1.4, 0.03), reach(spike * 1.9, 0.12)],
              [low * 0.24, low * 0.16, 0.003],
              [trim, ivory],
              {
                sides: 5,
              },
            );
          }),
        ),
        bones: bone,
      },
    ];
  });
  const teeth = range(10).map((index) =>
    tube(
      [
        [0, 0.3, 0.27],
        [0, 0.42, 0.22],
        [0, 0.5, 0.1],
      ],
      [0.05, 0.036, 0.003],
      ivory,
      { sides: 4 },
    ).turn(0, index * 36, 0),
  );
  // Built upright and then turned by 76 degrees, so the opening looks forwards and 14 degrees up,
  // which the head pitch of 20 in the stance brings slightly below level. The eyes form mirrored
  // pairs, as 320 and 285 equal -40 and -75, and the turn brings them to the top of the head. The
  // move puts the origin on the head joint.
  const maw = Solid.join(
    lathe(
      [
        [0.26, -0.12],
        [0.36, 0.06],
        [0.38, 0.24],
        [0.33, 0.34],
        [0.2, 0.3],
        [0.08, 0.16],
        [0.01, 0.14],
      ],
      [main, main, trim, trim, glow, glow],
      12,
      { crease: 40 },
    ),
    ...teeth,
    ...[40, 75, 285, 320].map((turn) => ball(0.062, glow, 7).move(0, 0.1, -0.36).turn(0, turn, 0)),
  )
    .turn(76, 0, 0)
    .move(...mouth);
  const hook = tube(
    [
      [0.26, 1.98, 0.24],
      [0.5, 1.98, 0.46],
      [0.46, 1.94, 0.78],
      [0.16, 1.9, 0.96],
    ],
    [0.09, 0.1, 0.07, 0.004],
    [main, trim, ivory],
    { sides: 6, up: [0, 1, 0] },
  );
  const parts: Part[] = [
    ...(variant.parts ?? []),
    ...segments,
    { solid: maw, bones: 'head' },
    { solid: hook, bones: 'jawL' },
    { solid: hook.mirror(), bones: 'jawR' },
  ];
  const mover = { rig, legs: [] };
  return packModel({
    name,
    mover,
    height: 2.25,
    meshes: [skinned('body', parts, { height: 1 })],
    clips: clipsOf(mover, acts),
  });
}
