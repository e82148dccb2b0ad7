/*
 * Models three beasts on one shared quadruped rig, each described by a `Look` of colours, head,
 * gear and proportions. The parts are modelled at the full leg length of the hound, and `beast`
 * then shifts their heights to suit shorter legs, binds them to bones, and packs mesh and clips
 * under the given name. Mirrored details go through `pair`, and the hound and the cat share
 * `skull`. A new beast therefore needs just a `Look` in hound coordinates, whatever its final
 * size.
 */
import type { Loose } from '../../kit/clips';
import { packModel } from '../../kit/model';
import { type Paint, paint } from '../../kit/Paints';
import { ball, box, type Point, plate, Solid, tube } from '../../kit/Solid';
import { type Part, skinned } from '../../kit/skinned';
import { type BeastBuild, beastBody, beastClips, beastLegs, beastRig, hull, lowered, raised, tailSwing } from './beast';

/**
 * What sets one beast apart from another. Optional fields fall back to the hound's proportions in
 * `beast`.
 */
interface Look {
  readonly build: BeastBuild;
  /**
   * Modelled in hound coordinates at full leg length, like `gear`. `beast` moves the heights
   * afterwards, so don't allow for short legs here.
   */
  readonly head: readonly Part[];
  readonly gear?: readonly Part[];
  /**
   * Goes to the packed model as it is and also multiplies the stated height.
   */
  readonly size: number;
  /** Their length in shares of a hound's. */
  readonly legs?: number;
  readonly long?: number;
  /**
   * Extra bones as name, parent and position, where the parent has to be a bone of the beast rig.
   */
  readonly bones?: readonly (readonly [string, string, Point])[];
  /**
   * A list given here replaces the default tail swing and is not added to it, so include
   * `tailSwing` to keep the tail moving.
   */
  readonly loose?: readonly Loose[];
}

/**
 * Turns a `Look` into a packed model. Rig, part heights, bone weights and stated height all depend
 * on the same `legs`, so a change to how legs shorten has to reach all four.
 */
function beast(
  name: string,
  { build, head, gear = [], size, legs = 1, long = 1, bones, loose = [tailSwing] }: Look,
): string {
  // The same mover goes into the model and into its clips, so the clips are made for exactly the
  // rig they are packed with.
  const mover = { rig: beastRig(bones, legs), legs: beastLegs, loose };
  const lower = lowered(legs);
  const parts = [...beastBody(build), ...head, ...gear].map(({ solid, bones: carriers }): Part => {
    // A bone name holds for a whole part and passes through. A weight function was written for
    // full-length legs, so it gets each corner with its height converted back by `raised`. The
    // clone matters, because `setY` changes the vector in place and would otherwise undo the
    // lowering in the mesh itself.
    const carried: Part['bones'] =
      typeof carriers === 'string' ? carriers : (corner) => carriers(corner.clone().setY(raised(corner.y, legs)));
    // Just the height changes. Width and depth stay as modelled, so shorter legs don't make the
    // body narrower.
    return { solid: solid.map((corner) => corner.setY(lower(corner.y))), bones: carried };
  });
  // Half of the height follows the legs and half does not. The hound gets 1.5 * 0.92 * 1 = 1.38,
  // and the fox with legs of 0.62 gets 1.5 * 0.56 * 0.81 = 0.68.
  return packModel({
    name,
    mover,
    height: 1.5 * size * (0.5 + legs / 2),
    size,
    long,
    meshes: [skinned('body', parts, { height: 0.9 })],
    clips: beastClips(mover),
  });
}

/**
 * Builds both sides by calling `make` with 1 and then -1 and joining the results, whether it
 * returns one solid or several. Nothing is reflected, so `make` has to multiply sideways offsets,
 * yaw and roll by `x` itself, while pitch stays unsigned.
 */
const pair = (make: (x: 1 | -1) => Solid | readonly Solid[]): Solid => Solid.join(...([1, -1] as const).flatMap(make));
/**
 * The ball is flattened sideways, lengthened along the head and yawed 24 degrees outwards while
 * still at the origin. The move comes last so that `at` is the eye's true centre.
 */
const eyeOf = (x: 1 | -1, at: Point, size: number, color: Paint): Solid =>
  ball(size, color, 6)
    .scale(0.6, 1, 1.3)
    .turn(0, x * 24, 0)
    .move(x * at[0], at[1], at[2]);

/** Skull and muzzle: `[z, y, half width, half height]` from the nape to the nose. */
const skull = (color: Paint, nose: Paint, long = 1): Solid =>
  Solid.join(
    hull(
      [
        [0.64, 1.24, 0.07, 0.08],
        [0.7, 1.26, 0.125, 0.12],
        [0.8, 1.26, 0.13, 0.115],
        [0.88, 1.23, 0.09, 0.08],
        [0.9 + 0.1 * long, 1.2, 0.066, 0.056],
        [0.9 + 0.19 * long, 1.19, 0.05, 0.042],
      ],
      color,
      10,
    ),
    ball(0.032, nose, 7).move(0, 1.215, 0.91 + 0.19 * long),
  );

/** Radiation made it hungry, and never let it sleep again. */
export function mutantHound(name: string): string {
  const hide = paint(0x7a4038);
  const dark = paint(0x45282c);
  const bone = paint(0xe8dcc0);
  const sick = paint(0x9cff4a, { glow: 1 });
  // Seven spikes run from the shoulders to the rump, 0.16 apart. The third is the tallest at 0.2,
  // and the others lose 0.022 for each step away from it, so the first has 0.156 and the last
  // 0.112. Their tips lean back by 0.1.
  const spikes = Array.from({ length: 7 }, (_, index) => {
    const z = 0.5 - index * 0.16;
    const high = 0.2 - Math.abs(index - 2) * 0.022;
    return tube(
      [
        [0, 1.06, z],
        [0, 1.12 + high * 0.4, z - 0.03],
        [0, 1.1 + high, z - 0.1],
      ],
      [0.04, 0.028, 0.003],
      bone,
      { sides: 5 },
    );
  });
  // The `gear` slices follow the spikes' positions: the first three lie at z 0.5 to 0.18 on the
  // chest, the next two on the spine, and the last two at -0.3 and -0.46 on the hips. A new count
  // or spacing needs new slices, or spikes will move with the wrong section of the back. Lower
  // teeth are joined to the jaw part and fangs to the head, so they separate when the mouth opens.
  return beast(name, {
    size: 0.92,
    build: {
      skin: hide,
      belly: paint(0xa8645a),
      legs: dark,
      paws: dark,
      tail: [hide, dark, dark, dark, bone],
      tailWidth: 0.045,
      bulk: 1.12,
    },
    head: [
      {
        solid: Solid.join(
          skull(hide, dark, 1.15),
          pair((x) => [
            eyeOf(x, [0.092, 1.28, 0.86], 0.026, sick),
            plate(
              [
                [-0.04, 0],
                [0.04, 0],
                [0.01, 0.15],
              ],
              0.02,
              dark,
              0.006,
            )
              .turn(-20, x * 30, x * -26)
              .move(x * 0.09, 1.34, 0.7),
            tube(
              [
                [x * 0.05, 1.2, 1.02],
                [x * 0.05, 1.15, 1.03],
                [x * 0.046, 1.09, 1.02],
              ],
              [0.014, 0.012, 0.002],
              bone,
              { sides: 4 },
            ),
          ]),
        ),
        bones: 'head',
      },
      {
        solid: Solid.join(
          hull(
            [
              [0.74, 1.14, 0.06, 0.04],
              [0.86, 1.13, 0.062, 0.03],
              [1.06, 1.13, 0.04, 0.02],
            ],
            dark,
            8,
          ),
          pair((x) =>
            [0.9, 0.96, 1.02].map((z) =>
              tube(
                [
                  [x * 0.044, 1.14, z],
                  [x * 0.046, 1.185, z],
                ],
                [0.011, 0.002],
                bone,
                { sides: 4 },
              ),
            ),
          ),
        ),
        bones: 'jaw',
      },
    ],
    gear: [
      { solid: Solid.join(...spikes.slice(0, 3)), bones: 'chest' },
      { solid: Solid.join(...spikes.slice(3, 5)), bones: 'spine' },
      { solid: Solid.join(...spikes.slice(5)), bones: 'hips' },
      {
        solid: pair((x) =>
          [
            [0.2, 0.98, 0.3, 0.05],
            [0.19, 0.86, 0.16, 0.036],
            [0.16, 1.0, 0.14, 0.03],
          ].map(([a, y, z, r]) => ball(r!, sick, 6).move(x * a!, y!, z!)),
        ),
        bones: 'chest',
      },
      {
        solid: pair((x) => [
          ball(0.045, sick, 6).move(x * 0.165, 0.94, -0.42),
          ball(0.03, sick, 6).move(x * 0.15, 1.0, -0.3),
        ]),
        bones: 'hips',
      },
    ],
  });
}

/** Bred for the wall's riders, armoured by the city's smiths. */
export function warCat(name: string): string {
  const fur = paint(0x39445c);
  const light = paint(0xaab6c8);
  const armour = paint(0xe9e4d8, { metal: 0.35, rough: 0.35 });
  const gold = paint(0xdca640, { metal: 0.85, rough: 0.3 });
  const leather = paint(0x7a4c32);
  const glow = paint(0x63e6ff, { glow: 1 });
  // A band of armour around the body, centred on `z` and `long` deep. The outer rings are narrower
  // and lower than those 0.02 further in, which gives the plate a rounded rim. For the chest,
  // `shell(0.3, 1.06, 0.21, 0.26)` puts rings at z 0.17, 0.19, 0.41 and 0.43.
  const shell = (z: number, y: number, wide: number, long: number): Solid =>
    hull(
      [
        [z - long / 2, y, wide * 0.9, 0.05],
        [z - long / 2 + 0.02, y, wide, 0.08],
        [z + long / 2 - 0.02, y, wide * 1.02, 0.09],
        [z + long / 2, y, wide * 0.92, 0.06],
      ],
      armour,
      10,
      40,
    );
  // The extra bone hangs from the spine just above the leather seat, whose boxes are bound to the
  // spine as well, so whatever is attached there moves with the seat. Chest and hip armour are
  // separate parts on their own bones, which lets the back bend between them. Passing 0.5 to
  // `skull` pulls the nose back to z 1.005, against about 1.13 for the hound.
  return beast(name, {
    size: 1.36,
    legs: 0.86,
    bones: [['Point Ass', 'spine', [0, 1.14, 0.02]]],
    build: {
      skin: fur,
      belly: light,
      legs: fur,
      paws: light,
      tail: [fur, fur, fur, glow, glow],
      tailWidth: 0.05,
      bulk: 1.1,
    },
    head: [
      {
        solid: Solid.join(
          skull(fur, paint(0x2a2030), 0.5),
          pair((x) => [
            eyeOf(x, [0.09, 1.275, 0.87], 0.028, glow),
            plate(
              [
                [-0.05, 0],
                [0.05, 0],
                [0.03, 0.09],
                [-0.01, 0.1],
              ],
              0.024,
              fur,
              0.008,
            )
              .turn(-10, x * 24, x * -18)
              .move(x * 0.088, 1.34, 0.74),
            box(0.012, 0.03, 0.16, gold, 0.004)
              .turn(12, x * 14, 0)
              .move(x * 0.11, 1.22, 0.84),
          ]),
          plate(
            [
              [-0.07, 0.1],
              [0.07, 0.1],
              [0.05, -0.05],
              [0, -0.12],
              [-0.05, -0.05],
            ],
            0.03,
            armour,
            0.01,
          )
            .turn(-56, 0, 0)
            .move(0, 1.36, 0.84),
          box(0.03, 0.02, 0.06, glow, 0.006).turn(30, 0, 0).move(0, 1.386, 0.86),
        ),
        bones: 'head',
      },
      {
        solid: hull(
          [
            [0.74, 1.15, 0.07, 0.04],
            [0.86, 1.14, 0.066, 0.03],
            [0.96, 1.14, 0.045, 0.02],
          ],
          light,
          8,
        ),
        bones: 'jaw',
      },
    ],
    gear: [
      {
        solid: Solid.join(
          shell(0.3, 1.06, 0.21, 0.26),
          pair((x) => [
            plate(
              [
                [-0.13, 0.12],
                [0.13, 0.12],
                [0.1, -0.14],
                [0, -0.2],
                [-0.1, -0.14],
              ],
              0.04,
              armour,
              0.014,
            )
              .turn(0, 90 * x, 0)
              .move(x * 0.235, 0.92, 0.38),
            box(0.02, 0.03, 0.16, glow, 0.005).move(x * 0.258, 0.94, 0.38),
          ]),
        ),
        bones: 'chest',
      },
      {
        solid: Solid.join(
          shell(-0.42, 1.07, 0.17, 0.24),
          pair((x) => [
            plate(
              [
                [-0.12, 0.1],
                [0.12, 0.1],
                [0.08, -0.14],
                [-0.08, -0.14],
              ],
              0.036,
              armour,
              0.012,
            )
              .turn(0, 90 * x, 0)
              .move(x * 0.2, 0.92, -0.42),
            box(0.016, 0.026, 0.13, glow, 0.004).move(x * 0.222, 0.94, -0.42),
          ]),
        ),
        bones: 'hips',
      },
      {
        solid: Solid.join(
          box(0.3, 0.06, 0.4, leather, 0.025).move(0, 1.1, 0),
          box(0.24, 0.14, 0.07, leather, 0.025).turn(-18, 0, 0).move(0, 1.17, -0.2),
          box(0.12, 0.12, 0.06, leather, 0.02).turn(20, 0, 0).move(0, 1.16, 0.2),
          box(0.34, 0.03, 0.1, gold, 0.01).move(0, 1.08, 0.1),
          pair((x) => [
            box(0.02, 0.34, 0.05, leather).move(x * 0.19, 0.92, 0.03),
            box(0.05, 0.02, 0.1, gold).move(x * 0.2, 0.74, 0.03),
          ]),
        ),
        bones: 'spine',
      },
      {
        solid: hull(
          [
            [0.6, 1.1, 0.145, 0.13],
            [0.62, 1.1, 0.155, 0.14],
            [0.66, 1.11, 0.15, 0.135],
            [0.68, 1.11, 0.14, 0.125],
          ],
          gold,
          10,
          40,
        ),
        bones: 'neck',
      },
    ],
  });
}

/** Follows whoever once fed it. */
export function lightFox(name: string): string {
  const fur = paint(0xff9a4a);
  const cream = paint(0xfff0d8);
  const dark = paint(0x6a3a30);
  const glow = paint(0x7ff0ff, { glow: 1 });
  // The head is modelled at normal scale and enlarged at the end. It is first moved so that the
  // point at height 1.2 and z 0.74 sits at the origin, then scaled by 1.35 and set down at 1.24
  // and 0.72. The nose at z 1.1 therefore ends up at 0.36 * 1.35 + 0.72, about 1.21. Without the
  // first move the scaling would also push the head up and away from the neck. The muzzle is a
  // single piece, with no separate part for the jaw.
  return beast(name, {
    size: 0.56,
    legs: 0.62,
    long: 0.74,
    build: {
      skin: fur,
      belly: cream,
      legs: fur,
      paws: dark,
      tail: [fur, fur, fur, cream, cream],
      tailWidth: 0.2,
      bulk: 1.1,
      limbs: 1.15,
    },
    head: [
      {
        solid: Solid.join(
          hull(
            [
              [0.58, 1.3, 0.1, 0.11],
              [0.68, 1.33, 0.19, 0.175],
              [0.82, 1.32, 0.19, 0.165],
              [0.93, 1.27, 0.12, 0.1],
              [1.04, 1.23, 0.056, 0.046],
              [1.09, 1.225, 0.034, 0.03],
            ],
            fur,
            10,
          ),
          ball(0.03, dark, 7).move(0, 1.25, 1.1),
          hull(
            [
              [0.8, 1.22, 0.15, 0.06],
              [0.93, 1.21, 0.1, 0.05],
              [1.05, 1.2, 0.036, 0.02],
            ],
            cream,
            8,
          ),
          pair((x) => [
            ball(0.052, dark, 9)
              .scale(0.34, 1.1, 1)
              .turn(0, x * -28, 0)
              .move(x * 0.142, 1.335, 0.9),
            ball(0.017, paint(0xffffff, { glow: 1 }), 5).move(x * 0.146, 1.362, 0.925),
            plate(
              [
                [-0.085, 0],
                [0.085, 0],
                [0.02, 0.3],
              ],
              0.05,
              fur,
              0.014,
            )
              .turn(-8, x * 20, x * -16)
              .move(x * 0.115, 1.44, 0.72),
            plate(
              [
                [-0.05, 0.02],
                [0.05, 0.02],
                [0.012, 0.21],
              ],
              0.02,
              glow,
            )
              .turn(-8, x * 20, x * -16)
              .move(x * 0.118, 1.45, 0.745),
          ]),
          box(0.03, 0.06, 0.02, glow, 0.008).turn(-40, 0, 45).move(0, 1.46, 0.88),
        )
          .move(0, -1.2, -0.74)
          .scale(1.35)
          .move(0, 1.24, 0.72),
        bones: 'head',
      },
    ],
    gear: [
      {
        solid: hull(
          [
            [0.54, 1.04, 0.15, 0.14],
            [0.56, 1.04, 0.16, 0.15],
            [0.6, 1.06, 0.155, 0.145],
          ],
          glow,
          10,
        ),
        bones: 'neck',
      },
    ],
  });
}
