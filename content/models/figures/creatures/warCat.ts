/*
 * Describes an armoured riding cat as data and lets the shared beast model turn it into either a
 * named model or a still solid. Both exports call the same function, so the picture and the ridden
 * animal cannot drift apart. Head pieces and gear are placed in the space of the whole animal, and
 * each names the one bone it moves with.
 */
import { glowing, paint } from '#content/models/kit/Paints';
import { box, plate, Solid } from '#content/models/kit/Solid';
import { hull } from './beast';
import { beast, beastSolid, eyeOf, type Look, pair, skull } from './beastModel';

/** An armoured cat that heroes ride. */
export const warCat = (name: string): string => beast(name, look());
/** The cat as a static solid, for pictures. */
export const warCatSolid = (): Solid => beastSolid(look());

/**
 * Makes a fresh description on each call, so neither export can alter the other's. As a function
 * declaration it is hoisted and can stand below the exports that use it.
 */
function look(): Look {
  const fur = paint(0x39445c);
  const light = paint(0xaab6c8);
  const armour = paint(0xe9e4d8, { metal: 0.35, rough: 0.35 });
  const gold = paint(0xdca640, { metal: 0.85, rough: 0.3 });
  const leather = paint(0x7a4c32);
  // Shared by the eyes, the strips on the armour and the last two entries of the tail, so one
  // change recolours them together.
  const glow = glowing(0x63e6ff);
  // A band of armour around the body, centred on z. The outer rings are narrower than those 0.02
  // further in, which gives it a rounded rim. The chest piece, for example, has rings at z 0.17,
  // 0.19, 0.41 and 0.43, with widths from 0.189 up to about 0.214. The length must stay above
  // 0.04, or the inner rings would swap order.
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
  // The extra bone hangs from the spine at height 1.14, just above the top of the saddle's seat at
  // 1.13, so it moves with the saddle; raise both together. The lower jaw is a separate piece on
  // its own bone, so it can open without the skull. In the mirrored pairs x is 1 or -1 and also
  // multiplies the sideways turns, which makes the side plates face outwards on both flanks. The
  // glowing strips are centred slightly further out than their plates, 0.258 against 0.235 at the
  // chest, or they would vanish inside the armour.
  return {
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
  };
}
