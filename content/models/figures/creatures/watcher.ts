/*
 * Models a floating core with an eye, two counter-rotating rings and two detached claws, and packs
 * it with its clips. Nearly everything is laid out around one centre height, which the rig and the
 * solids share, so the rings turn about the core. Looping acts come from a function that takes the
 * share of the loop, while attack, skill and death are lists of timed key poses. The claws have no
 * arm to hold them, so their bones are shifted as well as turned.
 */
import { range } from 'es-toolkit';
import { type Pose, wave } from '#content/models/kit/clips';
import { packModel } from '#content/models/kit/model';
import { glowing, paint } from '#content/models/kit/Paints';
import { Rig } from '#content/models/kit/Rig';
import { ball, box, lathe, type Point, Solid, tube } from '#content/models/kit/Solid';
import { type Part, skinned } from '#content/models/kit/skinned';
import { clipsOf } from './acts';
import { pair } from './beastModel';
import { tinted, type Variant } from './variant';

const CENTRE = 1.45;

/**
 * The tilt bone sits between hips and ringB so that the slant and the spin stay apart: tilt leans
 * the axis, and ringB turns about that leaning axis. With both on one bone, the spin and the slant
 * would have to be mixed into one set of angles.
 */
const rig = new Rig([
  ['root', null, [0, 0, 0]],
  ['hips', 'root', [0, CENTRE, 0]],
  ['head', 'hips', [0, CENTRE, 0.1]],
  ['ringA', 'hips', [0, CENTRE, 0]],
  ['tilt', 'hips', [0, CENTRE, 0]],
  ['ringB', 'tilt', [0, CENTRE, 0]],
  ['clawL', 'hips', [0.92, CENTRE - 0.1, 0.1]],
  ['clawR', 'hips', [-0.92, CENTRE - 0.1, 0.1]],
]);

/** The upper ring leaves the eye free. */
const tilted: Pose = { tilt: [-40, 0, 0] };

/** The rings turn once in each loop, so that it closes. */
const spin = (share: number): Pose => ({ ...tilted, ringA: [0, 360 * share, 0], ringB: [0, -360 * share, 0] });

/**
 * These are the values of spin(0), where -360 * 0 gives -0, so the loops and the key poses start
 * with the rings at the same angles.
 */
const stance: Pose = { ...tilted, ringA: [0, 0, 0], ringB: [0, -0, 0] };

/**
 * Takes the lean first and returns the function of the loop share, so idle and move differ in one
 * number. The head takes back 0.6 of the lean: at 16 it pitches -9.6, which leaves the eye 6.4
 * degrees down. The claws bob at different phases, so they don't rise in step.
 */
const hover =
  (lean: number) =>
  (share: number): Pose => ({
    ...spin(share),
    hipsAt: [0, 0.07 * wave(share), 0],
    hips: [lean, 0, 2 * wave(share, 0.3)],
    head: [-lean * 0.6, 8 * wave(share, 0.2), 0],
    clawLAt: [0, 0.05 * wave(share, 0.6), 0],
    clawRAt: [0, 0.05 * wave(share, 0.8), 0],
  });

/**
 * Ring angles in attack and skill end on whole turns, 360 and -720, so the last pose looks like
 * the stance and a following clip can start from 0 without a visible jump. In the attack the right
 * claw draws back by 0.5 and then shoots 1 forward while the hips swing from -24 to 26. Death ends
 * with the hips at 1.45 - 0.88 = 0.57.
 */
const acts = {
  stance,
  idle: hover(0),
  move: hover(16),
  attack: [
    [0, stance],
    [0.3, { hips: [-8, -24, 0], clawRAt: [0.1, 0.2, -0.5], clawR: [-20, 0, 0], ringA: [0, -60, 0] }],
    [0.46, { hips: [8, 26, 0], clawRAt: [0.5, 0.1, 1], clawR: [10, 0, 0], ringA: [0, 120, 0] }],
    [0.62, { hips: [6, 22, 0], clawRAt: [0.46, 0.1, 0.9], clawR: [10, 0, 0], ringA: [0, 180, 0] }],
    [1, { ...stance, ringA: [0, 360, 0] }],
  ] as const,
  skill: [
    [0, stance],
    [0.35, { hipsAt: [0, 0.35, -0.1], clawLAt: [0.3, 0.5, 0], clawRAt: [-0.3, 0.5, 0], ringB: [0, -180, 0] }],
    [
      0.5,
      {
        hipsAt: [0, 0.3, 0.1],
        hips: [14, 0, 0],
        clawLAt: [-0.3, 0.1, 0.6],
        clawRAt: [0.3, 0.1, 0.6],
        ringB: [0, -330, 0],
      },
    ],
    [
      0.72,
      {
        hipsAt: [0, 0.3, 0.1],
        hips: [12, 0, 0],
        clawLAt: [-0.26, 0.1, 0.5],
        clawRAt: [0.26, 0.1, 0.5],
        ringB: [0, -520, 0],
      },
    ],
    [1, { ...stance, ringB: [0, -720, 0] }],
  ] as const,
  death: [
    [0, stance],
    [0.2, { hipsAt: [0, 0.2, -0.2], hips: [-24, 0, 14], ringB: [0, -120, 0] }],
    [
      0.55,
      {
        hipsAt: [0, -0.86, 0],
        hips: [30, 0, 24],
        clawLAt: [0.2, -0.24, 0],
        clawRAt: [-0.2, 0.1, 0],
        ringB: [0, -90, 0],
      },
    ],
    [
      0.66,
      {
        hipsAt: [0, -0.76, 0],
        hips: [34, 0, 20],
        clawLAt: [0.24, -0.3, 0],
        clawRAt: [-0.24, 0, 0],
        ringB: [0, -90, 0],
      },
    ],
    [
      1,
      {
        hipsAt: [0, -0.88, 0],
        hips: [40, 0, 16],
        clawLAt: [0.26, -0.36, 0.1],
        clawRAt: [-0.26, 0.06, 0.1],
        ringB: [0, -90, 0],
      },
    ],
  ] as const,
};

/**
 * Yields one point more than count, and the last falls on the first, which closes the loop. With a
 * count of 24 the step is 15 degrees: step 0 lies at +z, step 6 at +x and step 24 at +z again.
 */
const circle = (radius: number, count: number): Point[] =>
  range(count + 1).map((step) => [
    Math.sin((step / count) * Math.PI * 2) * radius,
    CENTRE,
    Math.cos((step / count) * Math.PI * 2) * radius,
  ]);

/** A reactor core with one eye, which hovers between its rings and loose claws. */
export function coreWatcher(name: string, variant: Variant = {}): string {
  const [main, trim, glow] = tinted(
    variant,
    paint(0xe4e8ec, { metal: 0.3, rough: 0.35 }),
    paint(0x3c4c64, { metal: 0.5, rough: 0.4 }),
    glowing(0x50f0c8),
  );
  const steel = paint(0x59636f, { metal: 0.8, rough: 0.35 });
  // The blocks move out by the radius before they turn, which carries them round the circle 60
  // degrees apart; in the other order they would all sit at the front. They are raised to the
  // centre last, since the points of the tube already include that height.
  const ring = (radius: number): Solid =>
    Solid.join(
      tube(circle(radius, 24), [0.05], steel, { sides: 5, flat: 1.6, up: [0, 1, 0] }),
      ...range(6).map((at) =>
        Solid.join(box(0.2, 0.17, 0.14, main, 0.03), box(0.1, 0.06, 0.16, glow, 0.01))
          .move(0, 0, radius)
          .turn(0, at * 60, 0)
          .move(0, CENTRE, 0),
      ),
    );
  // The claw is shaped around its own origin and then moved to the clawL joint; the two positions
  // must stay equal for it to turn about its middle. The glowing box is 0.02 wider and deeper than
  // the block, so it shows as a thin band around it.
  const claw = Solid.join(
    box(0.24, 0.34, 0.3, main, 0.06),
    box(0.26, 0.08, 0.32, glow, 0.02),
    ...[-0.09, 0.09].map((x) =>
      tube(
        [
          [x, -0.12, 0.1],
          [x * 1.6, -0.3, 0.24],
          [x * 1.2, -0.52, 0.2],
        ],
        [0.07, 0.055, 0.006],
        [trim, steel],
        { sides: 5 },
      ),
    ),
    tube(
      [
        [0, -0.12, -0.1],
        [0, -0.32, -0.14],
        [0, -0.5, 0],
      ],
      [0.07, 0.055, 0.006],
      [trim, steel],
      { sides: 5 },
    ),
  ).move(0.92, CENTRE - 0.1, 0.1);
  // For the shell, the filter cuts a strip from the front of a full lathe, and so has to run
  // before the turn. The strips land at 30, 90, 150 degrees and so on, which leaves a gap at 0 for
  // the eye. The eye is built at the origin, turned to face +z and then raised; its pupil reaches
  // 0.56 + 0.044 = 0.604, just past the glowing ball at 0.57. The lower ring is shifted down by
  // 0.42, which does no harm to its spin about the vertical axis.
  const parts: Part[] = [
    ...(variant.parts ?? []),
    {
      solid: Solid.join(
        ball(0.46, trim, 14).move(0, CENTRE, 0),
        ...range(6).map((at) =>
          lathe(
            [
              [0.5, -0.22],
              [0.54, 0],
              [0.46, 0.26],
              [0.34, 0.4],
            ],
            main,
            28,
            { crease: 30 },
          )
            .filter(({ x, z }) => z > 0 && Math.abs(x) < 0.17)
            .turn(0, at * 60 + 30, 0)
            .move(0, CENTRE, 0),
        ),
        lathe(
          [
            [0.02, -0.95],
            [0.08, -0.7],
            [0.22, -0.48],
            [0.3, -0.36],
          ],
          [glow, steel, trim],
          10,
        ).move(0, CENTRE, 0),
        lathe(
          [
            [0.18, 0.4],
            [0.14, 0.56],
            [0.03, 0.84],
          ],
          [main, glow],
          8,
        ).move(0, CENTRE, 0),
        pair((x) =>
          tube(
            [
              [x * 0.24, CENTRE + 0.34, -0.1],
              [x * 0.42, CENTRE + 0.6, -0.16],
              [x * 0.46, CENTRE + 0.92, -0.1],
            ],
            [0.09, 0.06, 0.004],
            [main, glow],
            { sides: 5 },
          ),
        ),
      ),
      bones: 'hips',
    },
    {
      solid: Solid.join(
        lathe(
          [
            [0.32, 0.36],
            [0.34, 0.46],
            [0.27, 0.5],
            [0.25, 0.44],
          ],
          [main, main, steel],
          14,
          { crease: 30 },
        ).turn(90, 0, 0),
        ball(0.25, glow, 12).scale(1, 1, 0.6).move(0, 0, 0.42),
        ball(0.11, trim, 9).scale(1, 1, 0.4).move(0, 0, 0.56),
      ).move(0, CENTRE, 0),
      bones: 'head',
    },
    { solid: ring(0.72).move(0, -0.42, 0), bones: 'ringA' },
    { solid: ring(0.98), bones: 'ringB' },
    { solid: claw, bones: 'clawL' },
    { solid: claw.mirror(), bones: 'clawR' },
  ];
  const mover = { rig, legs: [] };
  return packModel({
    name,
    mover,
    height: 2.3,
    meshes: [skinned('body', parts, { height: 1 })],
    clips: clipsOf(mover, acts),
  });
}
