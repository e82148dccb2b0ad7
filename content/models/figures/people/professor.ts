/*
 * Describes a slight, stooping man in a pale coat with a slab in his left hand and a glowing tube
 * in his right, and returns civilian's string for him. Clothing is layered from the inside out:
 * the base body, the coat pieces, then thin plates for shirt front and tie set slightly further
 * forward. What he holds is tied to the weapon bones, so it follows the hands through the idle
 * motion. That motion starts from the resting pose, shakes the tube twice and returns to the
 * start.
 */
import { between, type Pose } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { box, lathe, plate, Solid } from '#content/models/kit/Solid';
import { collar, held, onBoth, skirt, sleeve, vest } from '../gear';
import { beard } from '../hairstyles';
import { head, lock } from '../head';
import { type Build, man } from '../human';
import { civilian } from '../humanModel';
import { black, gold, steel } from '../materials';
import { relaxed } from '../moves';
import { dressed, skins } from '../people';

/**
 * Everything but the name is fixed, so two calls differ only in what civilian does with that name.
 */
export function professor(name: string): string {
  // The shoulder value is used again to place the slab in the left hand, at x = 0.196 - 0.03 =
  // 0.166. Changing it here moves the slab too.
  const build: Build = { ...man, shoulder: 0.196, bulk: 0.98, limbs: 0.9, head: 1.05 };
  // Base arms, vest, skirt, collar, sleeves and breast pocket share this paint so that the
  // separate pieces look like one coat.
  const coat = paint(0xeef0ea);
  // Appears in the last six trunk entries and on the plate at z = 0.146. The tie lies at z =
  // 0.158, and that small step forward keeps it in front of the shirt.
  const shirt = paint(0x5a8f9a);
  // Brows, side tufts, back lock, beard and moustache all use it. Just the first three pieces that
  // beard returns are kept, and two mirrored locks are added by hand after them.
  const grey = paint(0xdfe3e6);
  // Also fills the first two trunk entries, so the waist matches the legs.
  const trousers = paint(0x5e564c);
  // Used for the liquid in the tube and for the middle one of three pens. The liquid's radius
  // grows to 0.0185 where the glass is about 0.0167, so its surface lies outside the glass and
  // stays visible.
  const glow = glowing(0x7dff8a);
  // Spine and chest lean the same way by 10 and 8, and the neck takes back 8 of that, so the head
  // is less bowed than the back.
  const rest: Pose = {
    ...relaxed,
    spine: [10, 0, 0],
    chest: [8, 0, 0],
    neck: [-8, 0, 0],
    armL: [-30, -16, 12],
    foreL: [-92, -18, 0],
    armR: [-34, 16, -12],
    foreR: [-96, 10, 0],
    weaponR: [10, 0, 0],
  };
  // Tips the neck from -8 to 10 and lifts the right arm. Spine, chest and the left arm are absent,
  // so they keep their resting values when this is spread over rest.
  const shake: Pose = { neck: [10, 0, 0], armR: [-52, 16, -12], foreR: [-104, 10, 0] };
  // The forearm alternates between -104 and -88 at keys 0.5 to 0.68, which gives two shakes of 16
  // while the upper arm holds still. Each foreR override has to come after the spread of shake to
  // take effect.
  return civilian(
    name,
    {
      build,
      height: 1.93,
      body: [
        ...dressed(build, {
          skin: skins.fair,
          trunk: [trousers, trousers, shirt, shirt, shirt, shirt, shirt, shirt],
          arms: coat,
          legs: trousers,
          boots: { sole: black, top: paint(0x7a5238), height: 0.2 },
        }),
        vest(build, 1.0, 1.43, coat, 0.016),
        {
          solid: plate(
            [
              [-0.05, 0.15],
              [0.05, 0.15],
              [0.022, -0.2],
              [-0.022, -0.2],
            ],
            0.012,
            shirt,
          )
            .turn(-6, 0, 0)
            .move(0, 1.27, 0.146),
          bones: 'chest',
        },
        {
          solid: plate(
            [
              [-0.014, 0.09],
              [0.014, 0.09],
              [0.022, -0.06],
              [0, -0.09],
              [-0.022, -0.06],
            ],
            0.01,
            paint(0xc24a3c),
          )
            .turn(-8, 0, 0)
            .move(0, 1.33, 0.158),
          bones: 'chest',
        },
        skirt(build, 1.04, 0.5, 0.09, coat, coat, 50),
        collar(build, coat, coat, 0.05, 100),
        ...onBoth((side) => [sleeve(build, side, 0.94, 1.2, 0.054, 0.056, coat)]),
        {
          solid: Solid.join(
            box(0.07, 0.07, 0.014, coat),
            ...[0, 1, 2].map((index) =>
              box(0.009, 0.06, 0.009, [steel, glow, paint(0x4a7ac0)][index]!).move(-0.018 + index * 0.018, 0.03, 0.008),
            ),
          ).move(0.09, 1.33, 0.138),
          bones: 'chest',
        },
        {
          solid: Solid.join(
            box(0.2, 0.26, 0.016, black, 0.008),
            box(0.17, 0.22, 0.004, glowing(0x54b8d0)).move(0, 0, 0.01),
          )
            .turn(-30, 0, 0)
            .move(build.shoulder - 0.03, 0.82, 0.06),
          bones: 'weaponL',
        },
        held(
          build,
          'R',
          Solid.join(
            lathe(
              [
                [0.016, -0.05],
                [0.017, 0.12],
                [0.02, 0.125],
              ],
              paint(0xcfe8ea),
              7,
            ),
            lathe(
              [
                [0.0165, -0.05],
                [0.0185, 0.07],
              ],
              glow,
              7,
            ),
          ).turn(90, 0, 0),
        ),
      ],
      head: [
        ...head({ skin: skins.fair, eyes: paint(0x5a7a8a), brows: grey, stern: 3 }),
        // Tufts of hair that stick out at the sides.
        ...[1, -1].flatMap((x) => [
          lock(
            [
              [x * 0.085, 0.16, -0.01],
              [x * 0.125, 0.2, -0.03],
              [x * 0.175, 0.23, -0.04],
            ],
            0.044,
            grey,
          ),
          lock(
            [
              [x * 0.085, 0.11, -0.03],
              [x * 0.13, 0.13, -0.05],
              [x * 0.18, 0.13, -0.07],
            ],
            0.046,
            grey,
          ),
          lock(
            [
              [x * 0.07, 0.12, -0.08],
              [x * 0.1, 0.12, -0.13],
              [x * 0.13, 0.09, -0.18],
            ],
            0.05,
            grey,
          ),
          lathe(
            [
              [0.034, 0],
              [0.034, 0.01],
            ],
            gold,
            10,
            { caps: 'none' },
          )
            .turn(90, x * 8, 0)
            .move(x * 0.04, 0.104, 0.126),
          lathe(
            [
              [0.027, 0.003],
              [0.002, 0.004],
            ],
            paint(0xdff4f8),
            10,
          )
            .turn(90, x * 8, 0)
            .move(x * 0.04, 0.104, 0.12)
            .filter(() => false),
          box(0.006, 0.008, 0.12, gold)
            .turn(0, x * 12, 0)
            .move(x * 0.088, 0.11, 0.06),
        ]),
        lock(
          [
            [0, 0.14, -0.09],
            [0, 0.12, -0.15],
            [0, 0.07, -0.19],
          ],
          0.055,
          grey,
        ),
        box(0.02, 0.006, 0.006, gold).move(0, 0.108, 0.13),
        ...beard(grey, 0.03).slice(0, 3),
        lock(
          [
            [0.004, 0.05, 0.116],
            [0.035, 0.046, 0.115],
            [0.062, 0.024, 0.1],
          ],
          0.017,
          grey,
        ),
        lock(
          [
            [-0.004, 0.05, 0.116],
            [-0.035, 0.046, 0.115],
            [-0.062, 0.024, 0.1],
          ],
          0.017,
          grey,
        ),
      ],
    },
    {
      rest,
      habit: {
        name: 'freeidle',
        duration: 4.8,
        rate: 8,
        looping: true,
        pose: between(
          [
            [0, rest],
            [0.4, rest],
            [0.5, { ...rest, ...shake }],
            [0.56, { ...rest, ...shake, foreR: [-88, 10, 0] }],
            [0.62, { ...rest, ...shake }],
            [0.68, { ...rest, ...shake, foreR: [-88, 10, 0] }],
            [0.82, rest],
            [1, rest],
          ],
          rest,
        ),
      },
    },
  );
}
