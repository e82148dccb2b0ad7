/*
 * Dresses heroes in fashion outfits. A fashion number picks a cut, which is a function that builds
 * the clothes, and a dye's plate picks the three paints that the cut uses. Each cut starts from
 * the dressed base body and layers garments over it, fitted to the hero's build, then adds
 * headwear as separate solids. The lookup at the end ties these together and throws if either
 * choice is unknown.
 */
import type { Dye } from '#content/features/wardrobe';
import { glowing, type Paint, paint } from '../kit/Paints';
import { ball, box, lathe, plate, Solid, tube } from '../kit/Solid';
import type { Part } from '../kit/skinned';
import { belt, capeOf, collar, goggles, legging, onBoth, pauldron, scarf, skirt, sleeve, vest } from './gear';
import type { Hero, Outfit } from './hero';
import type { Build } from './human';
import { black, gold, steel, white } from './materials';
import { dressed } from './people';

interface Cloth {
  /**
   * The garment's largest areas, such as coat, vest and sleeves.
   */
  readonly main: Paint;
  /**
   * Contrast colour for linings, scarves, sashes and similar pieces.
   */
  readonly second: Paint;
  /**
   * Small accents. Each cloth uses a glowing paint here and plain ones for the other two.
   */
  readonly light: Paint;
}

/**
 * Keys have to be spelled exactly as the wardrobe's plate names, `bule` included, because
 * `outfitOf` looks them up by that name.
 */
const cloths: Readonly<Record<Dye['plate'], Cloth>> = {
  black: { main: paint(0x2b2f3a), second: paint(0x6d4fd0), light: glowing(0xb98cff) },
  red: { main: paint(0xc43a32), second: paint(0x2f2a30), light: glowing(0xffb15c) },
  bule: { main: paint(0x2f62c0), second: paint(0x1d2c50), light: glowing(0x63e2ff) },
  white: { main: paint(0xe6ebf0), second: paint(0x5c7fa6), light: glowing(0x8fe6ff) },
  green: { main: paint(0x4f7d45), second: paint(0x8a6a44), light: glowing(0xd4ff70) },
  gold: { main: paint(0xd8a038), second: paint(0x7a2530), light: glowing(0xffe9a0) },
};

const dark = paint(0x262a33);
const fur = paint(0xf2ede2);
const leather = paint(0x5a4332);

/** How far the chest reaches forward. */
const frontOf = ({ female, bulk }: Build): number => (female ? 0.168 : 0.15) * bulk;

/** Two buttons side by side, from the collar down. */
const buttons = (color: Paint, out: number): Part => ({
  solid: Solid.join(
    ...[1.4, 1.32, 1.24, 1.16].flatMap((y) =>
      [0.045, -0.045].map((x) => ball(0.013, color, 6).move(x, y, (y > 1.28 ? 0.15 : 0.112) * out + 0.008)),
    ),
  ),
  bones: 'chest',
});

/**
 * Returns solids for the head, so positions are relative to the head joint and not to the feet
 * like the clothes. The ear cups are built once for each side, with `x` as the sign that turns
 * them outwards and places them.
 */
const headphones = (shell: Paint, light: Paint): Solid[] => [
  tube(
    [-90, -60, -30, 0, 30, 60, 90].map((degrees) => {
      // Zero degrees is the crown, at height 0.12 + 0.185 = 0.305. At 90 degrees either way the
      // band ends beside the ears, at x 0.138 and height 0.12.
      const angle = (degrees * Math.PI) / 180;
      return [Math.sin(angle) * 0.138, 0.12 + Math.cos(angle) * 0.185, -0.012] as const;
    }),
    [0.016],
    shell,
    { sides: 5, up: [0, 0, 1] },
  ),
  ...[1, -1].flatMap((x) => [
    lathe(
      [
        [0.03, 0],
        [0.048, 0.008],
        [0.048, 0.03],
        [0.036, 0.04],
      ],
      shell,
      10,
    )
      .turn(0, 0, -90 * x)
      .move(x * 0.118, 0.11, -0.008),
    lathe(
      [
        [0.03, 0.041],
        [0.002, 0.044],
      ],
      light,
      10,
    )
      .turn(0, 0, -90 * x)
      .move(x * 0.118, 0.11, -0.008),
  ]),
];

/** A short jacket with light strips, and headphones. */
function street({ look: { build }, skin, hands }: Hero, { main, second, light }: Cloth): Outfit {
  // The strip and the emblem on the chest take their depth from `frontOf`, so they move forward
  // with the female chest: at bulk 1 the strip sits at 0.18 instead of 0.162. The light bands on
  // arms and legs have to be slightly wider than the cloth they cross, or they would disappear
  // inside it. The leg band starts at 0.094, where the trouser leg tapers through about 0.089.
  return {
    clothes: [
      ...dressed(build, {
        skin,
        trunk: dark,
        arms: main,
        hands,
        legs: dark,
        boots: { sole: light, top: white, cuff: main, height: 0.24, wide: 1.12 },
      }),
      vest(build, 0.98, 1.45, main, 0.03, second),
      {
        solid: box(0.016, 0.4, 0.014, light)
          .turn(-7, 0, 0)
          .move(0, 1.22, frontOf(build) + 0.012),
        bones: 'chest',
      },
      {
        solid: plate(
          [
            [-0.04, 0.05],
            [0.012, 0.05],
            [-0.008, 0.012],
            [0.04, 0.012],
            [-0.02, -0.06],
            [-0.002, -0.012],
            [-0.04, -0.012],
          ],
          0.012,
          light,
        )
          .turn(-6, 0, 0)
          .move(0.08 * build.bulk, 1.35, frontOf(build) + 0.016),
        bones: 'chest',
      },
      scarf(build, second, 0.054),
      ...belt(build, { strap: black, buckle: steel, y: 0.975, pouches: [72], pouch: second }),
      ...onBoth((side) => [
        sleeve(build, side, 1.19, 1.45, 0.07, 0.076, main),
        sleeve(build, side, 0.94, 1.2, 0.056, 0.066, main, second),
        sleeve(build, side, 1.24, 1.27, 0.074, 0.076, light),
        legging(build, side, 0.25, 0.86, 0.072, 0.104, dark),
        legging(build, side, 0.58, 0.605, 0.094, 0.096, light),
      ]),
    ],
    headwear: headphones(second, light),
  };
}

/** A quilted winter coat with fur trim. */
function expedition({ look: { build }, skin }: Hero, { main, second, light }: Cloth): Outfit {
  // Four bands, each 0.13 tall but 0.14 apart, starting at 0.92, 1.06, 1.2 and 1.34. The gaps of
  // 0.01 form the seams, and the plain vest added before them in the second colour fills those
  // gaps.
  const quilts = [0.92, 1.06, 1.2, 1.34].map((from) => vest(build, from, from + 0.13, main, 0.05));
  // The sleeves repeat the quilting with four rings of 0.11 that get thinner towards the wrist:
  // the lower radius falls from 0.086 for the first ring to 0.068 for the last. The fur cuff comes
  // below them, from 0.925 to 0.965. The pouch angles come in pairs of opposite sign to keep the
  // belt symmetrical.
  return {
    clothes: [
      ...dressed(build, {
        skin,
        trunk: second,
        arms: main,
        hands: leather,
        legs: second,
        boots: { sole: dark, top: leather, cuff: fur, height: 0.44, wide: 1.2 },
      }),
      vest(build, 0.9, 1.46, second, 0.03),
      ...quilts,
      skirt(build, 0.98, 0.76, 0.07, main, fur),
      scarf(build, fur, 0.068),
      ...belt(build, { strap: leather, buckle: steel, y: 1.055, pouches: [56, -56, 100, -100], pouch: leather }),
      {
        solid: box(0.05, 0.07, 0.03, light, 0.01)
          .turn(-6, 0, 0)
          .move(-0.09 * build.bulk, 1.34, 0.15 * build.bulk + 0.04),
        bones: 'chest',
      },
      ...onBoth((side) => [
        ...[1.32, 1.2, 1.08, 0.97].map((from, at) =>
          sleeve(build, side, from, from + 0.11, 0.086 - at * 0.006, 0.088 - at * 0.005, main),
        ),
        sleeve(build, side, 0.925, 0.965, 0.07, 0.074, fur),
        legging(build, side, 0.4, 0.84, 0.092, 0.114, second),
        legging(build, side, 0.56, 0.6, 0.108, 0.11, leather),
      ]),
    ],
    headwear: goggles(leather, steel, light, 0.118),
  };
}

/** A long coat with gold at its edges. */
function gala({ look: { build }, skin, hasLoad }: Hero, { main, second, light }: Cloth): Outfit {
  // The cape is left out for a hero with `hasLoad`; everything else is the same for all heroes.
  // Depths on the chest scale with bulk and then add a fixed gap, which sets the layers: at the
  // middle of the chest the sash lies 0.012 out and the gem 0.036, so the gem stays in front at
  // any bulk.
  return {
    clothes: [
      ...dressed(build, {
        skin,
        trunk: [white, white, white, main, main, main, main, main],
        arms: main,
        hands: white,
        legs: white,
        boots: { sole: black, top: black, cuff: gold, height: 0.48 },
      }),
      vest(build, 1.0, 1.45, main, 0.016, gold),
      skirt(build, 1.04, 0.34, 0.13, main, gold, 58),
      collar(build, main, gold, 0.11, 76),
      buttons(gold, build.bulk),
      // A sash from the left shoulder to the right hip.
      {
        solid: tube(
          [
            [0.13 * build.bulk, 1.47, 0.03],
            [0.1 * build.bulk, 1.4, 0.15 * build.bulk + 0.012],
            [0, 1.24, 0.14 * build.bulk + 0.012],
            [-0.12 * build.bulk, 1.07, 0.095 * build.bulk + 0.02],
            [-0.17 * build.bulk, 1.03, 0],
          ],
          [0.036],
          second,
          { sides: 4, flat: 0.3, up: [0, 0, 1] },
        ),
        // Splits the sash between two bones, with full weight on one of them at each point. The
        // shoulder end and the middle, down to 1.24, follow the chest, and the end at the hip
        // follows the spine.
        bones: ({ y }) => (y > 1.2 ? [['chest', 1]] : [['spine', 1]]),
      },
      {
        solid: box(0.05, 0.05, 0.022, light, 0.01)
          .turn(0, 0, 45)
          .move(0, 1.25, 0.14 * build.bulk + 0.036),
        bones: 'chest',
      },
      ...belt(build, { strap: second, buckle: gold }),
      ...(hasLoad ? [] : [capeOf(build, 0.5, 0.3, second, gold, 0.03, 0.2)]),
      ...onBoth((side) => [
        ...pauldron(build, side, gold, second, 0.86, 2),
        sleeve(build, side, 0.94, 1.1, 0.052, 0.056, main, gold),
      ]),
    ],
    headwear: [
      lathe(
        [
          [0.124, 0],
          [0.13, 0.012],
          [0.124, 0.024],
        ],
        gold,
        16,
        { caps: 'none' },
      )
        .scale(1, 1, 1.1)
        .turn(-8, 0, 0)
        .move(0, 0.176, 0),
    ],
  };
}

/**
 * Keyed by fashion number. A new cut only needs an entry here, as `outfitOf` finds it by that
 * number.
 */
const cuts: Readonly<Record<number, (hero: Hero, cloth: Cloth) => Outfit>> = {
  101: street,
  102: expedition,
  103: gala,
};

/** Returns the outfit of a fashion and dye, fitted to a hero. */
export function outfitOf(fashion: number, dye: Dye, hero: Hero): Outfit {
  // The record's type claims that every number has a cut, so the compiler won't warn about an
  // unknown fashion. The check below is what catches it.
  const cut = cuts[fashion];
  const cloth = cloths[dye.plate];
  if (!cut || !cloth) throw new Error(`no cut for fashion ${fashion} in ${dye.plate}`);
  return cut(hero, cloth);
}
