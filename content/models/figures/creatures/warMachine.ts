/*
 * Builds an armoured biped from hard-edged solids on a human build and hands it to fighter
 * together with its rest, attack and skill poses. The body solids are placed in the coordinates of
 * the standing figure, and those made here through rigid follow a single bone, so the poses carry
 * them without bending them. Left and right limbs come from one callback that receives the side,
 * while the gun goes through held to the right hand. One build object feeds the arm positions,
 * held and fighter, which keeps armour and joints in line. Parts from the variant come first in
 * the body list.
 */
import { type Pose, through } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, column, lathe, plate, Solid } from '#content/models/kit/Solid';
import type { Part } from '#content/models/kit/skinned';
import { held, onBoth } from '../gear';
import { type Build, man } from '../human';
import { fighter } from '../humanModel';
import { guard } from '../people';
import { pound, smash } from './blows';
import { tinted, type Variant } from './variant';

/** A walking war robot. */
export function warMachine(name: string, variant: Variant = {}): string {
  // The names match the order of the three defaults after the variant, so the order here and in
  // the call must change together. The steel and dark paints further down are made without the
  // variant, so it has no say in them.
  const [armour, pale, glow] = tinted(
    variant,
    paint(0xb8452f, { metal: 0.3, rough: 0.45 }),
    paint(0xded6c6, { metal: 0.25, rough: 0.45 }),
    glowing(0xffc23c),
  );
  // The later keys win over those spread from man. The shoulder value is also the x of the
  // clavicle, arm, forearm and hand solids, so widening it moves them too, while the legs keep a
  // fixed x of 0.098.
  const build: Build = { ...man, shoulder: 0.34, bulk: 1.4, limbs: 1.3 };
  const steel = paint(0x59636f, { metal: 0.8, rough: 0.35 });
  const dark = paint(0x2c333c, { metal: 0.5, rough: 0.5 });
  // The guard is spread first so that the angles given here replace its own. The -0.14 in hipsAt
  // lowers the body, and the recoil keys of the attack repeat it, because they set hipsAt as a
  // whole and would otherwise lift the figure.
  const ready: Pose = {
    ...guard(0.12, 0.14),
    hipsAt: [0, -0.14, 0],
    hips: [4, -14, 0],
    spine: [8, 0, 0],
    neck: [-6, 12, 0],
    armL: [-30, 0, 26],
    armR: [-40, 0, -22],
    foreL: [-60, 0, 0],
    foreR: [-50, 0, 0],
    stepL: [0.09, 0, 0.12, 0, 14],
    stepR: [-0.09, 0, -0.12, 0, -20],
  };
  // Gives every solid its own part with one bone name instead of weights, so a plate turns as a
  // whole at a joint. Neighbouring solids therefore have to overlap or hide the gap, as the steel
  // balls at elbow, hip and knee do.
  const rigid = (bone: string, ...solids: readonly Solid[]): Part[] => solids.map((solid) => ({ solid, bones: bone }));
  // The yaws cancel out: -30 at the hips, -8 at the spine and 38 at the neck add up to 0, so the
  // head still looks straight ahead while the body turns its right side. Change one and the others
  // must make up for it.
  const aim: Pose = {
    hips: [4, -30, 0],
    spine: [2, -8, 0],
    neck: [-2, 38, 0],
    armR: [-70, 30, -10],
    foreR: [-22, 0, 0],
  };
  // Each glowing disc on the back shares the turn and move of its dark pipe and sits 0.002 above
  // the rim, so the two must move together. The gun is modelled along z and then turned to point
  // down the hanging arm. Its four barrels are shifted 0.032 off the axis before the last turn
  // spreads them; with a radius of 0.016 they reach 0.048, inside the 0.056 collar. Head solids
  // count their heights from the head's own origin, not from the ground. In the skill, pound and
  // smash are listed twice to hold each pose.
  return fighter(
    name,
    {
      build,
      height: 1.98,
      size: 1.75,
      body: [
        ...(variant.parts ?? []),
        ...rigid(
          'hips',
          box(0.34, 0.16, 0.24, steel, 0.04).move(0, 0.98, 0),
          box(0.16, 0.2, 0.08, armour, 0.03).move(0, 0.95, 0.13),
          box(0.12, 0.12, 0.1, dark, 0.03).move(0, 1.08, 0),
        ),
        ...rigid('spine', box(0.2, 0.12, 0.16, dark, 0.03).move(0, 1.15, 0)),
        ...rigid(
          'chest',
          column(
            [
              { at: [0, 1.18, 0], size: [0.17, 0.13], power: 4 },
              { at: [0, 1.28, 0.01], size: [0.27, 0.2], power: 4 },
              { at: [0, 1.48, 0], size: [0.28, 0.2], power: 4 },
              { at: [0, 1.56, -0.01], size: [0.19, 0.14], power: 4 },
            ],
            pale,
            12,
            { crease: 40 },
          ),
          plate(
            [
              [-0.15, 0.1],
              [0.15, 0.1],
              [0.11, -0.1],
              [-0.11, -0.1],
            ],
            0.06,
            armour,
            0.018,
          ).move(0, 1.4, 0.2),
          box(0.13, 0.035, 0.03, glow, 0.008).move(0, 1.43, 0.235),
          box(0.3, 0.26, 0.12, steel, 0.04).move(0, 1.42, -0.22),
          ...[1, -1].map((x) =>
            lathe(
              [
                [0.045, 0],
                [0.05, 0.2],
                [0.036, 0.22],
              ],
              dark,
              8,
            )
              .turn(-16, 0, 0)
              .move(x * 0.11, 1.48, -0.26),
          ),
          ...[1, -1].map((x) =>
            lathe(
              [
                [0.034, 0.222],
                [0.003, 0.225],
              ],
              glow,
              8,
            )
              .turn(-16, 0, 0)
              .move(x * 0.11, 1.48, -0.26),
          ),
        ),
        ...onBoth((side) => {
          const x = side === 'L' ? build.shoulder : -build.shoulder;
          // Left is on positive x, so this is 1 for the left side and -1 for the right. Offsets
          // and tilts multiplied by it come out mirrored.
          const out = Math.sign(x);
          const leg = out * 0.098;
          // The shoulder pieces turn before they move, so they tilt about their own centre and not
          // about the figure's origin. Before the tilt, the left armour block is centred at 0.38
          // and ends at 0.48, and the glowing strip spans 0.467 to 0.497, so it is sunk into the
          // block and still shows.
          return [
            ...rigid(
              `clavicle${side}`,
              box(0.2, 0.2, 0.24, armour, 0.045)
                .turn(0, 0, out * -10)
                .move(x + out * 0.04, 1.48, 0),
              box(0.03, 0.12, 0.15, glow, 0.008)
                .turn(0, 0, out * -10)
                .move(x + out * 0.142, 1.47, 0),
            ),
            ...rigid(
              `arm${side}`,
              box(0.1, 0.26, 0.11, dark, 0.025).move(x, 1.29, 0),
              ball(0.062, steel, 9).move(x, 1.155, 0),
            ),
            ...rigid(
              `fore${side}`,
              box(0.15, 0.24, 0.17, pale, 0.035).move(x, 1.02, 0),
              box(0.16, 0.05, 0.18, armour, 0.015).move(x, 0.94, 0),
            ),
            ...rigid(
              `hand${side}`,
              box(0.11, 0.07, 0.12, dark, 0.02).move(x, 0.875, 0),
              ...[-0.036, 0, 0.036].map((z) => box(0.08, 0.08, 0.03, steel, 0.01).move(x, 0.81, z)),
            ),
            ...rigid(
              `thigh${side}`,
              box(0.14, 0.32, 0.16, armour, 0.035).move(leg + out * 0.02, 0.75, 0),
              ball(0.07, steel, 9).move(leg, 0.93, 0),
              box(0.1, 0.24, 0.11, dark, 0.02).move(leg, 0.56, 0),
              ball(0.068, steel, 9).move(leg, 0.49, 0.005),
            ),
            ...rigid(
              `shin${side}`,
              box(0.16, 0.32, 0.18, pale, 0.035).move(leg, 0.28, -0.01),
              plate(
                [
                  [-0.06, 0.08],
                  [0.06, 0.08],
                  [0.05, -0.06],
                  [-0.05, -0.06],
                ],
                0.06,
                armour,
                0.016,
              ).move(leg, 0.48, 0.07),
              box(0.04, 0.14, 0.02, glow, 0.006).move(leg, 0.28, 0.086),
            ),
            ...rigid(
              `foot${side}`,
              box(0.18, 0.09, 0.34, steel, 0.03).move(leg, 0.05, 0.04),
              box(0.16, 0.06, 0.12, armour, 0.02).move(leg, 0.1, 0.1),
            ),
          ];
        }),
        held(
          build,
          'R',
          Solid.join(
            ...[0, 90, 180, 270].map((turn) =>
              lathe(
                [
                  [0.016, 0.1],
                  [0.016, 0.44],
                ],
                steel,
                6,
              )
                .turn(90, 0, 0)
                .move(0, 0.032, 0)
                .turn(0, 0, turn),
            ),
            lathe(
              [
                [0.06, -0.06],
                [0.066, 0.12],
                [0.04, 0.14],
              ],
              armour,
              9,
            ).turn(90, 0, 0),
            lathe(
              [
                [0.056, 0.36],
                [0.056, 0.39],
              ],
              dark,
              9,
            ).turn(90, 0, 0),
          ).turn(90, 0, 0),
        ),
      ],
      head: [
        box(0.2, 0.16, 0.2, armour, 0.04).move(0, 0.09, 0.02),
        box(0.15, 0.04, 0.03, glow, 0.01).move(0, 0.1, 0.125),
        plate(
          [
            [-0.02, 0],
            [0.02, 0],
            [0, 0.2],
          ],
          0.02,
          pale,
          0.005,
        ).move(0, 0.15, 0.04),
        ...[1, -1].map((x) =>
          plate(
            [
              [-0.02, 0],
              [0.02, 0],
              [0.04 * x, 0.17],
            ],
            0.02,
            pale,
            0.005,
          )
            .turn(0, 0, x * -34)
            .move(x * 0.08, 0.14, 0.02),
        ),
        box(0.12, 0.05, 0.06, dark, 0.015).move(0, 0.025, 0.1),
      ],
    },
    {
      rest: ready,
      ready,
      attack: {
        duration: 0.95,
        rate: 20,
        pose: through(
          ready,
          [0.3, aim],
          [0.4, { ...aim, armR: [-76, 30, -10], hipsAt: [0, -0.14, -0.05] }],
          [0.48, aim],
          [0.56, { ...aim, armR: [-76, 30, -10], hipsAt: [0, -0.14, -0.05] }],
          [0.64, aim],
        ),
      },
      skill: {
        duration: 1.5,
        rate: 18,
        pose: through(ready, [0.32, pound], [0.44, pound], [0.56, smash], [0.76, smash]),
      },
    },
  );
}
