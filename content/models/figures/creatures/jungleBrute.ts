/*
 * Builds a giant ape as a serialized model by handing a human skeleton, its clothing and a set of
 * poses to the shared fighter builder. The human proportions are stretched into an ape: wide
 * shoulders, short legs, long arms and a deep stoop. Paints are settled first, because the body,
 * the head and the crystals share them. The ready pose then serves as the resting pose and as the
 * base that the attack and skill clips start from.
 */
import { both, type Pose, through } from '#content/models/kit/clips';
import { glowing, type Paint, paint } from '#content/models/kit/Paints';
import { ball, box, column, lathe, Solid, tube } from '#content/models/kit/Solid';
import type { Part } from '#content/models/kit/skinned';
import { onBoth, rock } from '../gear';
import { type Build, man, spineChain } from '../human';
import { fighter } from '../humanModel';
import { dressed, guard } from '../people';
import { back, pound, smash, swipe } from './blows';
import { tinted, type Variant } from './variant';

/**
 * Repaints the front of the chest so that bare hide shows between the fur. The first part of the
 * list must be the trunk, since it alone is repainted and the limbs pass through as they are; an
 * empty list would throw. The test picks points with z above 0.1, which is the front, and y
 * between 1 and 1.42, so the back, the belly below 1 and the neck above 1.42 keep their fur.
 */
const bareChested = (hide: Paint, [trunk, ...limbs]: readonly Part[]): Part[] => [
  { ...trunk!, solid: trunk!.solid.paint(hide, ({ y, z }) => z > 0.1 && y > 1 && y < 1.42) },
  ...limbs,
];

/** A giant ape. */
export function jungleBrute(name: string, variant: Variant = {}): string {
  // The paints come back by position, so the defaults must stay in the order fur, hide, glow. The
  // dark and horn paints below do not pass through tinted and stay the same for each variant.
  const [fur, hide, glow] = tinted(variant, paint(0x4f4456), paint(0x93707a), glowing(0xff5fd2));
  const build: Build = { ...man, shoulder: 0.38, bulk: 1.85, limbs: 2 };
  const dark = paint(0x332c3a);
  const horn = paint(0xe9dcc0);
  // Keys written after the guard spread replace the same keys from guard, so the spread has to
  // come first. Hips, spine and chest lean 12 + 24 + 8 = 44 degrees, and the neck turns back 34 of
  // them so that the face still looks ahead.
  const ready: Pose = {
    ...guard(0.14, 0.16),
    hipsAt: [0, -0.2, 0],
    hips: [12, 0, 0],
    spine: [24, 0, 0],
    chest: [8, 0, 0],
    neck: [-34, 0, 0],
    ...both('arm', [-34, 0, 30]),
    ...both('fore', [-24, 0, 0]),
    stepL: [0.1, 0, 0.1, 0, 20],
    stepR: [-0.1, 0, -0.12, 0, -30],
  };
  // Root x, y, z and length of each crystal on the back. The first one, 0.26 long, starts at (0.1,
  // 1.5, -0.2) and ends at x = 0.1 * 1.8 = 0.18, y = 1.5 + 0.161 and z = -0.2 - 0.161. Because x
  // is multiplied, crystals further from the middle splay out more.
  const crystals = [
    [0.1, 1.5, -0.2, 0.26],
    [-0.1, 1.46, -0.22, 0.32],
    [0.02, 1.34, -0.26, 0.28],
    [0.2, 1.36, -0.2, 0.2],
    [-0.22, 1.34, -0.2, 0.18],
  ] as const;
  // Parts from the variant stay outside bareChested, so they are not repainted and cannot take the
  // trunk's first place. In the clips, swipe and smash are given at two times in a row, which
  // holds the blow before the body moves on.
  return fighter(
    name,
    {
      build,
      height: 1.82,
      size: 1.5,
      stature: { legs: 0.62, arms: 1.24 },
      body: [
        ...(variant.parts ?? []),
        ...bareChested(
          hide,
          dressed(build, {
            skin: hide,
            trunk: fur,
            arms: fur,
            hands: dark,
            legs: fur,
            boots: { sole: dark, top: dark, cuff: fur, height: 0.2, wide: 1.1 },
          }),
        ),
        {
          solid: column(
            [
              { at: [0, 1.36, -0.04], size: [0.36, 0.24] },
              { at: [0, 1.46, -0.03], size: [0.38, 0.25] },
              { at: [0, 1.56, -0.02], size: [0.24, 0.18] },
            ],
            fur,
            11,
            { crease: 25 },
          ),
          bones: 'chest',
        },
        {
          solid: Solid.join(
            ...crystals.map(([x, y, z, long], index) =>
              tube(
                [
                  [x, y, z],
                  [x * 1.5, y + long * 0.3, z - long * 0.35],
                  [x * 1.8, y + long * 0.62, z - long * 0.62],
                ],
                [0.05, 0.044, 0.003],
                glow,
                { sides: 5, crease: 15, up: [1, 0, 0] },
              ).lift(index * 0.03),
            ),
          ),
          bones: 'chest',
        },
        ...onBoth((side) => {
          const x = side === 'L' ? build.shoulder : -build.shoulder;
          // The profile is turned around x = 0 and moved to the arm afterwards; its pairs are
          // radius and height, from 0.96 up to 1.16.
          const ruff = lathe(
            [
              [0.12, 0.96],
              [0.15, 1.0],
              [0.13, 1.14],
              [0.08, 1.16],
            ],
            fur,
            9,
            { crease: 25 },
          ).move(x, 0, 0);
          return [
            { solid: ruff, bones: `fore${side}` },
            { solid: rock([0.15, 0.12, 0.16], dark, 4).move(x, 0.85, 0.01), bones: `hand${side}` },
          ];
        }),
        { solid: box(0.06, 0.1, 0.05, glow, 0.015).move(0, 1.31, 0.25), bones: spineChain },
      ],
      head: [
        ball(0.15, fur, 11).scale(1, 1.02, 1).move(0, 0.14, -0.02),
        column(
          [
            { at: [0, -0.02, 0.08], size: [0.08, 0.07], power: 3 },
            { at: [0, 0.05, 0.08], size: [0.105, 0.1], power: 3 },
            { at: [0, 0.14, 0.07], size: [0.1, 0.08], power: 3 },
            { at: [0, 0.19, 0.05], size: [0.105, 0.09], power: 3 },
            { at: [0, 0.22, 0.03], size: [0.06, 0.05], power: 3 },
          ],
          hide,
          12,
        ),
        box(0.2, 0.036, 0.05, dark, 0.012).move(0, 0.182, 0.13),
        ...[1, -1].flatMap((x) => [
          ball(0.019, glow, 6).move(x * 0.044, 0.15, 0.145),
          tube(
            [
              [x * 0.055, 0.02, 0.15],
              [x * 0.07, 0.06, 0.185],
              [x * 0.066, 0.12, 0.19],
            ],
            [0.018, 0.014, 0.002],
            horn,
            { sides: 5 },
          ),
          tube(
            [
              [x * 0.1, 0.22, 0.02],
              [x * 0.2, 0.27, 0.02],
              [x * 0.24, 0.36, 0.08],
            ],
            [0.036, 0.028, 0.003],
            horn,
            { sides: 6 },
          ),
        ]),
        box(0.05, 0.014, 0.02, dark).move(0, 0.095, 0.165),
      ],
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
      run: { ...both('arm', [-20, 0, 34]) },
    },
  );
}
