/*
 * Builds a swollen human with one huge clawed arm as a serialized model. It dresses the shared
 * human body, lays extra parts over it and passes the result with its poses to the fighter
 * builder. The proportions in build steer the clothing and also place the huge arm, so the arm
 * follows the shoulder width. The head is assembled apart and enlarged as a whole.
 */
import { both, type Pose, through } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, type Point, Solid, tube } from '#content/models/kit/Solid';
import type { Part } from '#content/models/kit/skinned';
import { onBoth, rock } from '../gear';
import { head } from '../head';
import { armChain, type Build, man, spineChain } from '../human';
import { fighter } from '../humanModel';
import { dressed, guard } from '../people';
import { back, pound, smash, swipe } from './blows';
import { tinted, type Variant } from './variant';

const build: Build = { ...man, shoulder: 0.29, bulk: 1.45, limbs: 1.35 };

/**
 * Left and right are set apart on purpose here instead of mirrored: the left forearm is bent by 50
 * degrees, while the heavy right one hangs at 16. Spine and chest together lean 12 degrees to one
 * side, and the neck takes back 10 of them. These keys come after guard so that they win.
 */
const ready: Pose = {
  ...guard(0.12, 0.16),
  hipsAt: [0, -0.12, 0],
  hips: [8, 0, 0],
  spine: [26, 0, -6],
  chest: [12, 0, -6],
  neck: [-30, 0, 10],
  armL: [-26, 0, 20],
  armR: [-18, 0, -26],
  foreL: [-50, 0, 0],
  foreR: [-16, 0, 0],
};

/** A human whom the radiation has swollen, with one monstrous arm. */
export function mutant(name: string, variant: Variant = {}): string {
  const [skin, cloth, glow] = tinted(variant, paint(0x8aa094), paint(0x4a5560), glowing(0x7cff6a));
  const raw = paint(0x8a3a44, { rough: 0.4 });
  const bone = paint(0xe4dcc4);
  const dark = paint(0x2c2a30);
  // Makes one round lump. The ball is made at the origin and then moved, and the lump glows unless
  // another paint is given, as for the skin-coloured humps on the back.
  const growth = (at: Point, size: number, bones: Part['bones'], color = glow): Part => ({
    solid: ball(size, color, 8).move(...at),
    bones,
  });
  // The right side of the body has negative x, so subtracting from x moves a point outwards.
  const x = -build.shoulder;
  // Added on top of what dressed makes, not in place of it. The radii swell to 0.19 at the upper
  // arm and 0.18 at the forearm, with a narrower 0.13 between them. The tube bends over the whole
  // arm chain, whereas fist and claws follow the hand alone. The claws fan out towards their tips:
  // the one at z = 0.1 ends at 0.21, the one at -0.1 at -0.09. Lumps are tied to armR or foreR
  // according to their height.
  const monstrousArm: Part[] = [
    {
      solid: tube(
        [
          [x, 1.5, 0],
          [x - 0.03, 1.36, 0],
          [x - 0.02, 1.18, 0],
          [x - 0.01, 1.04, 0],
          [x, 0.9, 0],
        ],
        [0.12, 0.19, 0.13, 0.18, 0.13],
        [skin, raw, skin, skin],
        { sides: 9 },
      ),
      bones: armChain('R'),
    },
    { solid: rock([0.17, 0.15, 0.19], skin, 6).move(x, 0.82, 0.02), bones: 'handR' },
    {
      solid: Solid.join(
        ...[-0.1, 0, 0.1].map((z) =>
          tube(
            [
              [x, 0.76, z],
              [x - 0.02, 0.62, z * 1.4 + 0.03],
              [x + 0.05, 0.5, z * 1.5 + 0.06],
            ],
            [0.055, 0.042, 0.003],
            bone,
            { sides: 5 },
          ),
        ),
      ),
      bones: 'handR',
    },
    growth([x - 0.14, 1.36, 0.08], 0.075, 'armR'),
    growth([x - 0.1, 1.46, -0.08], 0.06, 'armR'),
    growth([x - 0.12, 1.06, 0.1], 0.06, 'foreR'),
    growth([x - 0.14, 0.98, -0.04], 0.045, 'foreR'),
  ];
  // Three bare ribs on the left side only. The lowest runs from the middle at y = 1.2 round to x =
  // 0.21, y = 1.23, while z falls from 0.2 to 0.13 to follow the curve of the chest.
  const ribs = [1.2, 1.27, 1.34].map((y) =>
    tube(
      [
        [0.01, y, 0.2],
        [0.12, y + 0.015, 0.21],
        [0.21, y + 0.03, 0.13],
      ],
      [0.014, 0.022, 0.012],
      bone,
      { sides: 5 },
    ),
  );
  // The paint lists for trunk and legs are read by position, so adding or removing an entry shifts
  // the border between cloth and skin. The scale of 1.3 is applied after brow, lumps and teeth
  // have joined the head, which keeps them in place on it. Teeth alternate: even ones point up
  // from 0.034 to 0.056, odd ones down to 0.012.
  return fighter(
    name,
    {
      build,
      height: 1.82,
      size: 1.3,
      stature: { legs: 0.82, arms: 1.18 },
      body: [
        ...(variant.parts ?? []),
        ...dressed(build, {
          skin,
          trunk: [cloth, cloth, cloth, skin, skin, skin, skin, skin],
          arms: skin,
          legs: [skin, skin, skin, cloth, cloth, cloth, cloth, cloth],
          boots: { sole: dark, top: skin, cuff: cloth, height: 0.2, wide: 1.05 },
        }),
        ...monstrousArm,
        { solid: Solid.join(...ribs, ball(0.1, raw, 8).scale(1, 1.1, 0.4).move(0.1, 1.27, 0.16)), bones: spineChain },
        growth([0.1, 1.27, 0.19], 0.045, spineChain),
        growth([0.12, 1.5, -0.16], 0.12, spineChain, skin),
        growth([-0.1, 1.5, -0.18], 0.15, spineChain, skin),
        growth([-0.16, 1.56, -0.2], 0.07, spineChain),
        growth([0.06, 1.58, -0.22], 0.055, spineChain),
        ...onBoth((side) => ({
          solid: tube(
            [
              [(side === 'L' ? 1 : -1) * 0.1, 1.02, 0.19],
              [(side === 'L' ? 1 : -1) * 0.14, 0.86, 0.22],
              [(side === 'L' ? 1 : -1) * 0.12, 0.7, 0.2],
            ],
            [0.07, 0.06, 0.004],
            cloth,
            { sides: 4, flat: 0.3 },
          ),
          bones: `thigh${side}`,
        })),
      ],
      head: [
        ...head({ skin, eyes: glow, brows: dark, stern: 26, lips: raw }),
        box(0.15, 0.03, 0.03, skin, 0.01).turn(14, 0, 0).move(0, 0.15, 0.092),
        ball(0.05, glow, 7).move(-0.07, 0.2, 0.05),
        ball(0.035, glow, 7).move(-0.09, 0.14, 0.02),
        ...[-0.03, -0.01, 0.012, 0.034].map((a, at) =>
          tube(
            [
              [a, 0.034, 0.094],
              [a, at % 2 ? 0.012 : 0.056, 0.1],
            ],
            [0.009, 0.002],
            bone,
            { sides: 4 },
          ),
        ),
      ].map((solid) => solid.scale(1.3)),
    },
    {
      rest: ready,
      ready,
      attack: { duration: 1, rate: 18, pose: through(ready, [0.34, back], [0.5, swipe], [0.66, swipe]) },
      skill: {
        duration: 1.4,
        rate: 18,
        pose: through(ready, [0.32, pound], [0.44, pound], [0.56, smash], [0.76, smash]),
      },
      run: { ...both('arm', [-30, 0, 20]) },
    },
  );
}
