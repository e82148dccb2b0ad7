/*
 * Assembles a stout trader from shared body, clothing and head builders, and hands the result to
 * civilian, whose string it returns. One build and a few paints are set up first and passed to
 * almost every piece, so the garments follow the same proportions as the body and the colours
 * match. Two local helpers make the repeated shapes: rolled rugs for the back load and flattened
 * balls for the turban.
 */
import type { Pose } from '#content/models/kit/clips';
import { paint } from '#content/models/kit/Paints';
import { ball, box, lathe, Solid, tube } from '#content/models/kit/Solid';
import { belt, goggles, onBoth, scarf, skirt, sleeve, vest } from '../gear';
import { beard } from '../hairstyles';
import { hairCap, head } from '../head';
import { type Build, man } from '../human';
import { civilian } from '../humanModel';
import { black, gold, steel } from '../materials';
import { relaxed } from '../moves';
import { dressed, skins } from '../people';

/** The wandering merchant: a stout caravan trader in a turban, loaded with rugs and pans. */
export function wanderer(name: string): string {
  // The spread comes first, so the three values after it win and the other proportions stay those
  // of man. Body and garments must all get this same build, or the clothes would no longer fit.
  const build: Build = { ...man, shoulder: 0.24, bulk: 1.28, limbs: 1.2 };
  const sand = paint(0xe6cfa0);
  const blue = paint(0x2f6aa8);
  const orange = paint(0xe0782c);
  const leather = paint(0x6e4a30);
  const hair = paint(0x4a3024);
  // Only these four joints differ from the relaxed pose; the others keep its angles.
  const rest: Pose = { ...relaxed, spine: [-3, 0, 0], armR: [-24, 0, -22], foreR: [-112, 0, 0], armL: [10, 0, 16] };
  // A roll of constant radius 0.06. Six heights bound five bands, so exactly five colours are
  // needed: the two pattern bands lie at 0.56 to 0.6 and 0.68 to 0.72, near one end.
  const rug = (outside: number, pattern: number): Solid =>
    lathe(
      [0, 0.56, 0.6, 0.68, 0.72, 0.8].map((y) => [0.06, y]),
      [outside, pattern, outside, pattern, outside].map((color) => paint(color)),
      9,
      { crease: 50 },
    );
  // Scaling and tilting come before the move, so each ball tilts about its own centre. A radius of
  // 0.13 gives a half height of about 0.055, more than the 0.035 step to the next winding, so the
  // layers overlap without gaps.
  const winding = (radius: number, y: number, roll: number): Solid =>
    ball(radius, sand, 12).scale(1, 0.42, 1.1).turn(-8, 0, roll).move(0, y, -0.012);
  // The pack, rugs, pan and straps are joined into one solid on the chest bone, so the load moves
  // rigidly with it.
  return civilian(
    name,
    {
      build,
      height: 2.05,
      body: [
        ...dressed(build, {
          skin: skins.dark,
          trunk: sand,
          arms: sand,
          legs: leather,
          boots: { sole: black, top: leather },
        }),
        vest(build, 1.02, 1.44, blue, 0.016, gold),
        skirt(build, 0.98, 0.5, 0.08, blue, gold, 40),
        ...belt(build, { strap: orange, buckle: gold, pouches: [40, -40, 75], pouch: leather }),
        scarf(build, orange, 0.044),
        ...onBoth((side) => sleeve(build, side, 0.96, 1.14, 0.06, 0.056, sand, blue)),
        {
          solid: Solid.join(
            box(0.56, 0.6, 0.3, leather, 0.05).move(0, 1.28, -0.32),
            rug(0xb8362e, 0xf0c860).turn(0, 0, -10).move(0.06, 1.14, -0.26),
            rug(0x2f8a72, 0xf2e4c6).turn(0, 0, -15).move(0.12, 1.02, -0.25),
            lathe(
              [
                [0.1, 0],
                [0.13, 0.04],
                [0.118, 0.04],
                [0.095, 0.012],
              ],
              [steel, steel, black],
              12,
              { crease: 35 },
            )
              .turn(90, 0, 0)
              .move(-0.27, 1.7, -0.24),
            box(0.03, 0.2, 0.02, steel).move(-0.27, 1.5, -0.22),
            ...[1, -1].map((x) =>
              tube(
                [
                  [x * 0.17, 1.48, -0.18],
                  [x * 0.17, 1.49, 0.02],
                  [x * 0.16, 1.41, 0.155],
                  [x * 0.15, 1.3, 0.19],
                  [x * 0.19, 1.16, 0.12],
                ],
                [0.03],
                leather,
                { sides: 4, flat: 0.35, up: [0, 1, 0] },
              ),
            ),
          ),
          bones: 'chest',
        },
      ],
      head: [
        ...head({ skin: skins.dark, eyes: paint(0x4a3020), brows: hair, stern: -6 }),
        hairCap(hair),
        ...beard(hair, 0.06),
        winding(0.13, 0.205, 9),
        winding(0.132, 0.24, -11),
        winding(0.1, 0.285, 5),
        ...goggles(leather, gold, paint(0x58d8e8, { glow: 0.4, rough: 0.1 }), 0.122),
        ball(0.016, gold, 6).move(0.102, 0.064, -0.004),
      ],
    },
    { rest },
  );
}
