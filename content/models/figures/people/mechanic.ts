/*
 * Describes a broadly built man in overalls with a steel left forearm and passes the description
 * to civilian, whose string is the result. Paints, the resting pose and the wrench are made first
 * because the body, the head and the idle motion draw on them. Body pieces are solids tied to a
 * named bone and placed at heights measured up the whole figure, while head pieces sit near zero
 * in a space of their own. The idle clip is keyed from the same resting pose the figure stands in,
 * so a change to that pose carries into both.
 */
import { between, type Pose } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, plate, Solid, tube } from '#content/models/kit/Solid';
import { belt, goggles, held, legging, onBoth, sleeve, vest } from '../gear';
import { beard, shortHair } from '../hairstyles';
import { head } from '../head';
import { type Build, man } from '../human';
import { civilian } from '../humanModel';
import { black, gold, steel } from '../materials';
import { relaxed } from '../moves';
import { dressed, skins } from '../people';

/**
 * Only the name varies between calls, and it goes to civilian untouched.
 */
export function mechanic(name: string): string {
  // The overrides must follow the spread of man, or his own values would win. The shoulder value
  // is also the x offset of the steel forearm and its elbow ball, so those pieces follow when the
  // shoulders are widened.
  const build: Build = { ...man, shoulder: 0.244, bulk: 1.24, limbs: 1.2, head: 1.04 };
  // Legs, lower trunk, vest, bib and straps share this paint so that they read as one garment. The
  // bib's lower edge is at about 1.29 - 0.1 = 1.19, just under the vest's top at 1.2, which leaves
  // no gap between them.
  const overall = paint(0xd07a30);
  const shirt = paint(0x48566a);
  const leather = paint(0x5c4432);
  const hairColor = paint(0x6a3a20);
  // Used for the goggles and for the ring on the forearm. The ring has a radius of 0.08 at height
  // 0.98, where the steel shell is only about 0.075, so it stands clear of the metal.
  const glow = glowing(0x6fe0ff);
  // Each triple replaces the one from relaxed as a whole; bones not named here keep the relaxed
  // value.
  const rest: Pose = {
    ...relaxed,
    armR: [-20, 0, -20],
    foreR: [-100, 20, 0],
    weaponR: [-50, 0, 0],
    armL: [30, 0, 34],
    foreL: [-76, -30, 0],
  };
  // The jaw outline is notched: its floor at 0.02 and tips at 0.08 leave a slot 0.06 deep. Turning
  // it by 90 lays the outline along z, in line with the handle, and has to come before the move,
  // because turning afterwards would swing the offset round as well.
  const wrench = Solid.join(
    box(0.034, 0.018, 0.42, steel, 0.006).move(0, 0, 0.14),
    plate(
      [
        [-0.05, -0.03],
        [0.05, -0.03],
        [0.06, 0.03],
        [0.035, 0.08],
        [0.028, 0.02],
        [-0.028, 0.02],
        [-0.035, 0.08],
        [-0.06, 0.03],
      ],
      0.03,
      steel,
      0.006,
    )
      .turn(90, 0, 0)
      .move(0, 0, 0.38),
  );
  // Holds just the right arm's bones, so it is laid over rest when used.
  const toss: Pose = { armR: [-40, 0, -20], foreR: [-84, 20, 0], weaponR: [-10, 0, 0] };
  // The swing of foreR goes -100, -112, -84, -108, -100: a small wind-up, the toss, a slight
  // overshoot and back. The first and last keys are both rest, so the loop closes without a jump.
  return civilian(
    name,
    {
      build,
      height: 1.98,
      body: [
        ...dressed(build, {
          skin: skins.tan,
          trunk: [overall, overall, overall, overall, shirt, shirt, shirt, shirt],
          arms: [skins.tan, skins.tan, skins.tan, skins.tan, shirt, shirt, shirt, shirt],
          hands: leather,
          legs: overall,
          boots: { sole: black, top: leather, height: 0.28, wide: 1.1 },
        }),
        vest(build, 0.96, 1.2, overall, 0.01),
        {
          solid: plate(
            [
              [-0.12, 0.12],
              [0.12, 0.12],
              [0.14, -0.1],
              [-0.14, -0.1],
            ],
            0.024,
            overall,
            0.008,
          )
            .turn(-8, 0, 0)
            .move(0, 1.29, 0.166),
          bones: 'chest',
        },
        {
          solid: Solid.join(
            ...[1, -1].map((x) =>
              tube(
                [
                  [x * 0.1, 1.39, 0.17],
                  [x * 0.12, 1.485, 0.02],
                  [x * 0.09, 1.4, -0.15],
                  [x * 0.05, 1.18, -0.15],
                ],
                [0.026],
                overall,
                { sides: 4, flat: 0.45, up: [0, 0, 1] },
              ),
            ),
            ...[1, -1].map((x) => ball(0.018, gold, 6).move(x * 0.095, 1.385, 0.185)),
          ),
          bones: 'chest',
        },
        ...belt(build, { strap: leather, buckle: steel, pouches: [40, -40, 80, -80, 150], pouch: leather }),
        ...onBoth((side) => [
          legging(build, side, 0.2, 0.84, 0.084, 0.112, overall),
          sleeve(build, side, 1.2, 1.45, 0.064, 0.07, shirt),
        ]),
        // A mechanical arm.
        ...[
          lathe(
            [
              [0.05, 0.92],
              [0.074, 0.94],
              [0.078, 1.06],
              [0.062, 1.13],
            ],
            [black, steel, steel],
            9,
          ),
          lathe(
            [
              [0.08, 0.98],
              [0.082, 1.0],
            ],
            glow,
            9,
            { caps: 'none' },
          ),
        ].map((solid) => ({ solid: solid.move(build.shoulder, 0, -0.005), bones: 'foreL' })),
        { solid: ball(0.072, steel, 9).move(build.shoulder, 1.165, -0.005), bones: 'armL' },
        held(build, 'R', wrench),
      ],
      head: [
        ...head({ skin: skins.tan, eyes: paint(0x6a8a4a), brows: hairColor, stern: 3 }),
        ...shortHair(hairColor),
        ...beard(hairColor, 0.02),
        ...goggles(leather, steel, glow, 0.118),
      ],
    },
    {
      rest,
      habit: {
        name: 'freeidle',
        duration: 4.4,
        rate: 10,
        looping: true,
        pose: between(
          [
            [0, rest],
            [0.5, rest],
            [0.56, { ...rest, foreR: [-112, 20, 0] }],
            [0.64, { ...rest, ...toss }],
            [0.74, { ...rest, foreR: [-108, 20, 0] }],
            [0.84, rest],
            [1, rest],
          ],
          rest,
        ),
      },
    },
  );
}
