/*
 * Builds a small glowing fox by giving the shared beast builder its proportions, paints, a head
 * and a collar. It takes no variant, so its colours are fixed. Mirrored features of the head are
 * written once and placed on both sides through the sign of x.
 */
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, plate, Solid } from '#content/models/kit/Solid';
import { hull } from './beast';
import { beast, pair } from './beastModel';

/** A glowing pet fox. */
export function lightFox(name: string): string {
  const fur = paint(0xff9a4a);
  const cream = paint(0xfff0d8);
  const dark = paint(0x6a3a30);
  // Shared by the inner ears, the mark on the forehead and the collar.
  const glow = glowing(0x7ff0ff);
  // The head is modelled in place, then moved so that (0, 1.2, 0.74) lies at the origin, enlarged
  // by 1.35 and moved back to (0, 1.24, 0.72). Scaling without the first move would also push the
  // head away from the neck. The nose at y = 1.25, z = 1.1 ends up near y = 1.31, z = 1.21. Inner
  // and outer ears take the same turn, which keeps them parallel; the glowing one sits slightly
  // further forward.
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
            ball(0.017, glowing(0xffffff), 5).move(x * 0.146, 1.362, 0.925),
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
