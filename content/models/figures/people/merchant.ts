/*
 * Describes a woman in a vest, skirt and apron who carries a loaded pack, and returns the string
 * that civilian makes from that description. The pack is joined into a single solid on the chest
 * bone, so box, roll, lanterns and pot move rigidly together when she leans. The apron is instead
 * shared between hips and thighs, so it can give with the legs. Pairs are made by running a list
 * of 1 and -1 through the x coordinates, which keeps both sides symmetrical. The resting pose
 * serves as the stance and as the base of the waving idle clip.
 */
import { between, type Pose } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, plate, Solid, tube } from '#content/models/kit/Solid';
import { belt, onBoth, scarf, skirt, sleeve, vest } from '../gear';
import { hairCap, head, lock } from '../head';
import { type Build, woman } from '../human';
import { civilian } from '../humanModel';
import { black, gold, steel } from '../materials';
import { relaxed } from '../moves';
import { dressed, skins } from '../people';

/** A merchant with her shop on her back. */
export function merchant(name: string): string {
  // Copies woman and then narrows the result; the shared base build is left as it is.
  const build: Build = { ...woman, bulk: 0.98, limbs: 0.94 };
  const green = paint(0x4f8f62);
  // The trunk, arms, sleeves and apron are all this colour, as are the second paint of the skirt
  // and the middle of the bed-roll shape on the pack.
  const cream = paint(0xf2e4c6);
  // Colours the main box of the pack among other things. That box is centred at height 1.27 and is
  // 0.56 tall, so it ends at 1.55; the green lid spans 1.46 to 1.58 and is 0.02 wider and deeper,
  // so it overlaps the box instead of sharing faces with it.
  const brown = paint(0x80583a);
  const red = paint(0xd2573c);
  const straw = paint(0xe2bd6c);
  // Fills the middle band of both lanterns. A lathe with four profile points has three bands, so
  // the list red, warm, red puts the light between two red ends.
  const warm = glowing(0xffd27a);
  // Brows, hair cap and locks take the same paint, so they change together.
  const hairColor = paint(0x8a4a2c);
  // The hips are tilted and shifted slightly to one side, so she stands with her weight off
  // centre. The entries come after relaxed in order to override it.
  const rest: Pose = {
    ...relaxed,
    spine: [5, 0, 0],
    hips: [0, 0, 3],
    hipsAt: [0.02, -0.012, 0],
    armL: [-28, 0, 16],
    foreL: [-110, -20, 0],
    armR: [4, 0, -16],
    foreR: [-40, 0, 0],
  };
  // Triples are swapped whole, not added. The spine goes from [5, 0, 0] to [0, 0, -4], so the
  // forward lean of rest disappears while she greets. The forearm value equals the one in rest,
  // which means only the later keys move it.
  const greet: Pose = { spine: [0, 0, -4], neck: [0, 0, 8], armR: [-130, 0, -40], foreR: [-40, 0, 0] };
  // In the clip, foreR is written after the spread of greet, since the reverse order would erase
  // the wave. Its z angle runs 0, 26, -16, 26 and back to 0 while the raised arm stays put, and
  // rest at both ends lets the clip loop smoothly.
  return civilian(
    name,
    {
      build,
      height: 2.02,
      body: [
        ...dressed(build, {
          skin: skins.fair,
          trunk: [cream, cream, cream, cream, cream, cream, cream, cream],
          arms: cream,
          legs: brown,
          boots: { sole: black, top: brown, cuff: red, height: 0.34 },
        }),
        vest(build, 1.02, 1.42, green, 0.014, brown),
        skirt(build, 1.04, 0.56, 0.14, red, cream),
        {
          solid: plate(
            [
              [-0.11, 0.02],
              [0.11, 0.02],
              [0.15, -0.3],
              [-0.15, -0.3],
            ],
            0.012,
            cream,
          )
            .turn(-13, 0, 0)
            .move(0, 0.99, 0.17),
          // The three weights add up to 1 at any height, because the 0.4 gained by the hips is
          // what the two thighs lose at 0.2 each. At y = 1.0 they are 0.9, 0.05 and 0.05; at y =
          // 0.7 they are 0.78, 0.11 and 0.11, so the hem follows the legs more than the waistband
          // does. Above y = 1.25 the thigh weights would turn negative, so the piece must stay
          // below that.
          bones: ({ y }) => [
            ['hips', 0.5 + y * 0.4],
            ['thighL', 0.25 - y * 0.2],
            ['thighR', 0.25 - y * 0.2],
          ],
        },
        ...belt(build, { strap: brown, buckle: gold, pouches: [60, -60, 100], pouch: brown }),
        scarf(build, straw, 0.038),
        ...onBoth((side) => [sleeve(build, side, 1.02, 1.2, 0.056, 0.056, cream, brown)]),
        {
          solid: Solid.join(
            box(0.44, 0.56, 0.26, brown, 0.05).move(0, 1.27, -0.28),
            box(0.46, 0.12, 0.28, green, 0.05).move(0, 1.52, -0.28),
            lathe(
              [
                [0.085, -0.3],
                [0.09, -0.27],
                [0.09, 0.27],
                [0.085, 0.3],
              ],
              [red, cream, red],
              9,
            )
              .turn(0, 0, 90)
              .move(0, 1.66, -0.28),
            box(0.18, 0.2, 0.1, green, 0.03).move(0, 1.16, -0.45),
            ...[1, -1].flatMap((x) => [
              box(0.05, 0.6, 0.03, straw).move(x * 0.12, 1.27, -0.42),
              tube(
                [
                  [x * 0.2, 1.6, -0.25],
                  [x * 0.34, 1.74, -0.2],
                  [x * 0.36, 1.66, -0.16],
                ],
                [0.012],
                black,
                { sides: 4 },
              ),
              lathe(
                [
                  [0.02, 0.07],
                  [0.05, 0.03],
                  [0.052, -0.03],
                  [0.02, -0.07],
                ],
                [red, warm, red],
                8,
              ).move(x * 0.36, 1.58, -0.16),
            ]),
            lathe(
              [
                [0.07, 0],
                [0.075, 0.08],
                [0.05, 0.14],
                [0.02, 0.15],
              ],
              steel,
              8,
            )
              .turn(0, 0, 70)
              .move(0.26, 1.12, -0.28),
          ),
          bones: 'chest',
        },
      ],
      head: [
        ...head({ skin: skins.fair, eyes: paint(0x7a5a30), brows: hairColor, female: true, stern: 3 }),
        hairCap(hairColor, 0.018, 0.0, 0.19),
        ...[1, -1].flatMap((x) => [
          lock(
            [
              [x * 0.08, 0.2, 0.06],
              [x * 0.103, 0.1, 0.07],
              [x * 0.1, 0.0, 0.075],
              [x * 0.11, -0.1, 0.08],
            ],
            0.032,
            hairColor,
          ),
          lock(
            [
              [x * 0.02, 0.26, 0.05],
              [x * 0.05, 0.235, 0.112],
              [x * 0.08, 0.17, 0.106],
            ],
            0.034,
            hairColor,
          ),
          ball(0.016, red, 6).move(x * 0.106, -0.03, 0.077),
        ]),
        lathe(
          [
            [0.25, 0.0],
            [0.255, 0.008],
            [0.13, 0.05],
            [0.118, 0.13],
            [0.08, 0.155],
            [0.004, 0.16],
          ],
          [straw, straw, red, straw, straw],
          16,
          { crease: 40 },
        )
          .turn(-8, 0, 4)
          .move(0, 0.2, -0.012),
      ],
    },
    {
      rest,
      habit: {
        name: 'freeidle',
        duration: 5,
        rate: 9,
        looping: true,
        pose: between(
          [
            [0, rest],
            [0.4, rest],
            [0.5, { ...rest, ...greet }],
            [0.56, { ...rest, ...greet, foreR: [-40, 0, 26] }],
            [0.62, { ...rest, ...greet, foreR: [-40, 0, -16] }],
            [0.68, { ...rest, ...greet, foreR: [-40, 0, 26] }],
            [0.8, rest],
            [1, rest],
          ],
          rest,
        ),
      },
    },
  );
}
