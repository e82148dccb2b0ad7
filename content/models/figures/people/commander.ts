/*
 * Builds the commander's model from a build, a few paints, two poses and a list of garments and
 * head solids, then passes them on as a civilian. The standing pose serves as the base of the
 * breathing clips, and the second pose is mixed into it for an occasional gesture.
 */
import { between, both, type Pose } from '#content/models/kit/clips';
import { paint } from '#content/models/kit/Paints';
import { ball, box, lathe, plate, Solid } from '#content/models/kit/Solid';
import { belt, capeOf, collar, onBoth, pauldron, skirt, sleeve, vest } from '../gear';
import { bob } from '../hairstyles';
import { head } from '../head';
import { type Build, woman } from '../human';
import { civilian } from '../humanModel';
import { black, gold, white } from '../materials';
import { relaxed } from '../moves';
import { dressed, skins } from '../people';

/** The city's commander, in a long coat and a cap. */
export function commander(name: string): string {
  // A copy of the shared `woman` build with its own shoulder and bulk values. The garments below
  // receive this build and follow any change to it.
  const build: Build = { ...woman, shoulder: 0.186, bulk: 0.96 };
  const navy = paint(0x26365a);
  const red = paint(0xa83236);
  // Used for both the hair and the brows, so that they match.
  const hairColor = paint(0x2b2026);
  // Arms, forearms and feet all replace the values from `relaxed`, so only its slight drop of the
  // hips remains.
  const rest: Pose = {
    ...relaxed,
    spine: [-3, 0, 0],
    ...both('arm', [22, 0, 20]),
    ...both('fore', [-28, -60, 0]),
    stepL: [0.035, 0, 0, 0, 10],
    stepR: [-0.035, 0, 0, 0, -10],
  };
  // Holds only the channels that the gesture changes. Spread over `rest` it replaces them whole:
  // the spine goes from [-3, 0, 0] to [0, 8, 0] and loses its backward lean. The left arm and the
  // feet aren't listed, so they stay at rest while the right arm rises.
  const order: Pose = { spine: [0, 8, 0], neck: [0, -6, 0], armR: [-80, 18, -8], foreR: [-14, 0, 0] };
  // Buttons and ribbons have fixed positions that don't scale with the build, so changing its bulk
  // means moving them by hand. The ribbons step back as they go outwards, with depths 0.146, 0.134
  // and 0.122, to follow the curve of the chest. The black rod hangs from the hips and doesn't
  // move with the hands. In the six-second habit the arm starts to rise at 2.7 s, holds from 3.3 s
  // to about 4.3 s and is down again by about 5 s. Its first and last keys are both `rest`, so the
  // loop has no jump.
  return civilian(
    name,
    {
      build,
      height: 1.98,
      body: [
        ...dressed(build, {
          skin: skins.fair,
          trunk: navy,
          arms: navy,
          hands: white,
          legs: white,
          boots: { sole: black, top: black, cuff: gold, height: 0.46 },
        }),
        vest(build, 1.0, 1.45, navy, 0.014, gold),
        skirt(build, 1.04, 0.42, 0.1, navy, gold, 46),
        collar(build, navy, red, 0.08, 70),
        {
          solid: Solid.join(
            ...[1.4, 1.32, 1.24, 1.16].flatMap((y) =>
              [0.04, -0.04].map((x) => ball(0.011, gold, 6).move(x, y, y > 1.28 ? 0.155 : 0.116)),
            ),
          ),
          bones: 'chest',
        },
        {
          solid: Solid.join(
            ...[0, 1, 2].map((index) =>
              box(0.022, 0.03, 0.008, [red, gold, paint(0x4a8ac0)][index]!).move(
                0.075 + index * 0.026,
                1.385,
                0.146 - index * 0.012,
              ),
            ),
          ),
          bones: 'chest',
        },
        ...belt(build, { strap: black, buckle: gold }),
        capeOf(build, 0.5, 0.3, navy, red, 0, 0.2),
        ...pauldron(build, 'L', gold, navy, 0.82, 2),
        ...pauldron(build, 'R', gold, navy, 0.82, 2),
        ...onBoth((side) => [sleeve(build, side, 0.94, 1.08, 0.05, 0.054, navy, gold)]),
        {
          solid: Solid.join(
            box(0.028, 0.62, 0.05, black, 0.01),
            lathe(
              [
                [0.014, 0.3],
                [0.014, 0.46],
              ],
              gold,
              6,
            ),
          )
            .turn(18, 0, 8)
            .move(0.2, 0.82, -0.04),
          bones: 'hips',
        },
      ],
      head: [
        ...head({ skin: skins.fair, eyes: paint(0x4468a0), brows: hairColor, female: true, stern: 10 }),
        ...bob(hairColor, 0.06),
        lathe(
          [
            [0.118, 0],
            [0.12, 0.035],
            [0.15, 0.085],
            [0.14, 0.1],
            [0.01, 0.104],
          ],
          [black, navy, navy, navy],
          14,
          { crease: 45 },
        )
          .scale(1, 1, 1.08)
          .turn(-6, 0, 0)
          .move(0, 0.218, 0),
        plate(
          [
            [-0.1, 0.02],
            [0.1, 0.02],
            [0.078, -0.05],
            [0, -0.068],
            [-0.078, -0.05],
          ],
          0.012,
          black,
        )
          .turn(-70, 0, 0)
          .move(0, 0.214, 0.135)
          .turn(0, 0, 0),
        plate(
          [
            [-0.02, 0.02],
            [0.02, 0.02],
            [0, -0.03],
          ],
          0.012,
          gold,
        ).move(0, 0.27, 0.14),
      ],
    },
    {
      rest,
      habit: {
        name: 'freeidle',
        duration: 6,
        rate: 8,
        looping: true,
        pose: between(
          [
            [0, rest],
            [0.45, rest],
            [0.55, { ...rest, ...order }],
            [0.72, { ...rest, ...order }],
            [0.84, rest],
            [1, rest],
          ],
          rest,
        ),
      },
    },
  );
}
