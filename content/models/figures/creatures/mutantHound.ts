/*
 * Builds a heavy, diseased hound as a serialized model through the shared beast builder. The head
 * and jaw are modelled at ordinary size and then enlarged by the same step, so they still fit
 * together although they hang on different bones. Spikes, sores and the thick neck are added as
 * gear and split among the bones of the back, so that they move with the body.
 */
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, plate, Solid, tube } from '#content/models/kit/Solid';
import type { Part } from '#content/models/kit/skinned';
import { black } from '../materials';
import { hull } from './beast';
import { beast, eyeOf, pair, skull } from './beastModel';
import { tinted, type Variant } from './variant';

/** Enlarges a part of the head around the nape. */
const heavy = ({ solid, ...part }: Part): Part => ({
  ...part,
  solid: solid.move(0, -1.22, -0.7).scale(1.55, 1.42, 1.2).move(0, 1.14, 0.62),
});

export function mutantHound(name: string, variant: Variant = {}): string {
  // Default paints in the order hide, dark, sick; the result is read by the same positions.
  const [hide, dark, sick] = tinted(variant, paint(0x7a4038), paint(0x45282c), glowing(0x9cff4a));
  const bone = paint(0xe8dcc0);
  // Seven spikes from the neck to the rump. They are cut up below by index: 0 to 2 follow the
  // chest, 3 and 4 the spine, 5 and 6 the hips. A different number of spikes would need other
  // cuts.
  const spikes = Array.from({ length: 7 }, (_, index) => {
    // Runs backwards from 0.5 for the first spike to 0.5 - 6 * 0.16 = -0.46 for the last.
    const z = 0.5 - index * 0.16;
    // The third spike is the tallest at 0.2, and each step away from it costs 0.022. The first is
    // thus 0.156 high and the last 0.112.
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
  // The belly has a fixed colour of its own unless the variant brings colours; then it takes the
  // dark paint, which comes from tinted. Both head parts pass through heavy, whereas the variant's
  // parts are placed in gear and keep their size.
  return beast(name, {
    size: 0.98,
    legs: 0.78,
    build: {
      skin: hide,
      belly: variant.colors ? dark : paint(0xa8645a),
      legs: dark,
      paws: dark,
      tail: [hide, dark, dark, dark, bone],
      tailWidth: 0.045,
      bulk: 1.42,
      limbs: 1.3,
    },
    head: [
      {
        solid: Solid.join(
          skull(hide, black, 1.15),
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
    ].map(heavy),
    gear: [
      {
        solid: tube(
          [
            [0, 0.92, 0.32],
            [0, 1.02, 0.46],
            [0, 1.12, 0.58],
            [0, 1.18, 0.68],
          ],
          [0.2, 0.31, 0.26, 0.17],
          dark,
          { sides: 9, up: [1, 0, 0], crease: 20 },
        ),
        // Each point follows one bone, with the change at z = 0.5. The first two points of the
        // tube's path (0.32 and 0.46) lie on the chest side and the last two (0.58 and 0.68) on
        // the neck side, so the tube bends between them when the neck moves.
        bones: ({ z }) => (z < 0.5 ? [['chest', 1]] : [['neck', 1]]),
      },
      ...(variant.parts ?? []),
      { solid: Solid.join(...spikes.slice(0, 3)), bones: 'chest' },
      { solid: Solid.join(...spikes.slice(3, 5)), bones: 'spine' },
      { solid: Solid.join(...spikes.slice(5)), bones: 'hips' },
      {
        solid: pair((x) =>
          [
            [0.27, 0.98, 0.32, 0.06],
            [0.26, 0.88, 0.16, 0.045],
            [0.22, 1.02, 0.14, 0.036],
          ].map(([a, y, z, r]) => ball(r!, sick, 6).move(x * a!, y!, z!)),
        ),
        bones: 'chest',
      },
      {
        solid: pair((x) => [
          ball(0.055, sick, 6).move(x * 0.225, 0.96, -0.42),
          ball(0.036, sick, 6).move(x * 0.2, 1.02, -0.3),
        ]),
        bones: 'hips',
      },
    ],
  });
}
