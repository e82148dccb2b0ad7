/*
 * Holds four figure builders that share one set of metal and plain paints. Each one copies a base
 * build with overrides, mixes its own colours, sets a resting pose and a partial gesture pose, and
 * passes everything to civilian, whose string it returns. Body pieces are solids bound to bones
 * and placed at full-figure heights; head pieces use a separate space near zero. Each idle clip
 * lays the gesture over the resting pose and begins and ends at rest, so it can loop without a
 * jump. The builders don't call each other, and the shared paints are the only module state they
 * have in common.
 */
import { between, type Pose } from '../../kit/clips';
import { paint } from '../../kit/Paints';
import { Solid } from '../../kit/Solid';
import {
  ball,
  belt,
  box,
  capeOf,
  collar,
  held,
  lathe,
  legging,
  onBoth,
  pauldron,
  plate,
  scarf,
  skirt,
  sleeve,
  tube,
  vest,
} from '../gear';
import { beard, bob, shortHair } from '../hairstyles';
import { type Build, hairCap, head, lock, man, woman } from '../human';
import { civilian } from '../humanModel';
import { relaxed } from '../moves';
import { dressed, skins } from '../people';

/**
 * Created once when the module loads and used by all four figures, so a change here shows on
 * buttons, buckles and spectacles alike.
 */
const gold = paint(0xe6b450, { metal: 0.85, rough: 0.28 });
/**
 * As metallic as the gold but a little rougher. It serves the wrench, the metal arm, the cooking
 * pot and one of the pens.
 */
const steel = paint(0x8894a2, { metal: 0.85, rough: 0.35 });
const white = paint(0xf0eee6);
/**
 * Soles of all four figures use it, as well as the commander's belt, scabbard and cap peak.
 */
const black = paint(0x24262c);

/** The commander of the city: a long coat, a cap and little patience. */
export function commander(name: string): string {
  // The narrower shoulder and bulk come after the spread of woman so that they replace her values.
  const build: Build = { ...woman, shoulder: 0.186, bulk: 0.96 };
  // Coat, cape, cap and the base trunk and arms share this paint, so small gaps between the coat
  // pieces do not show as another colour.
  const navy = paint(0x26365a);
  const red = paint(0xa83236);
  // One paint for brows and hair, so they cannot differ.
  const hairColor = paint(0x2b2026);
  // The arms mirror each other: x stays equal while y and z change sign from left to right. Both
  // upper arms go back by 22 and the forearms turn inward by 60, which brings the hands together
  // behind her. The steps are mirrored in the same way, setting the feet 0.07 apart beyond the
  // relaxed stance's own values.
  const rest: Pose = {
    ...relaxed,
    spine: [-3, 0, 0],
    armL: [22, 0, 20],
    armR: [22, 0, -20],
    foreL: [-28, -60, 0],
    foreR: [-28, 60, 0],
    stepL: [0.035, 0, 0, 0, 10],
    stepR: [-0.035, 0, 0, 0, -10],
  };
  // Brings the right arm from 22 behind to -80 in front. The left arm is not listed, so it stays
  // behind her back.
  const order: Pose = { spine: [0, 8, 0], neck: [0, -6, 0], armR: [-80, 18, -8], foreR: [-14, 0, 0] };
  // The same pose at keys 0.55 and 0.72 makes her hold the gesture before returning by 0.84. Of
  // the four rows of buttons, those at 1.4 and 1.32 sit at z = 0.155 and the two below 1.28 at
  // 0.116, following the narrower waist. The three ribbons step back by 0.012 each as they go
  // outwards, so they follow the curve of the chest.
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

/** An old man who talks to his test tubes. */
export function professor(name: string): string {
  // The shoulder width is read again further down for the slab in the left hand: 0.196 - 0.03 puts
  // it at x = 0.166.
  const build: Build = { ...man, shoulder: 0.196, bulk: 0.98, limbs: 0.9, head: 1.05 };
  // The coat is made of several overlapping pieces: vest, skirt, collar, sleeves and the pocket
  // with its pens. They look continuous because they share this paint.
  const coat = paint(0xeef0ea);
  // The shirt shows as a tapering plate over the vest, 0.1 wide at the top and 0.044 at the
  // bottom, which gives the coat its V-shaped opening.
  const shirt = paint(0x5a8f9a);
  // Covers all of his hair. The side tufts are written once and mirrored by multiplying x by 1 and
  // -1, while the moustache is written out as two locks with opposite x.
  const grey = paint(0xdfe3e6);
  // The first two of eight trunk entries take this paint, so the trousers carry on above the legs.
  const trousers = paint(0x5e564c);
  // Lights both the liquid and the middle pen. The liquid is a separate lathe, slightly wider than
  // the glass around it, since a narrower one would be hidden inside.
  const glow = paint(0x7dff8a, { glow: 1 });
  // The stoop is split between spine and chest, 10 and 8, with the neck countering 8 of it. Both
  // forearms are bent by more than 90, which keeps the tube and the slab up in front of him.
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
  // A partial pose: the neck swings by 18, from -8 to 10, towards the tube while the right arm
  // lifts by another 18. The weapon bone keeps its resting 10.
  const shake: Pose = { neck: [10, 0, 0], armR: [-52, 16, -12], foreR: [-104, 10, 0] };
  // Tube, liquid and slab are built around their own origin first and placed afterwards. The
  // screen is 0.004 thick and centred at z = 0.01, so it rests exactly on the slab's front face at
  // 0.008; joining the two before the tilt keeps them together. In the clip, only the forearm
  // changes between keys 0.5 and 0.68, going -104, -88, -104, -88.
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
            box(0.17, 0.22, 0.004, paint(0x54b8d0, { glow: 1 })).move(0, 0, 0.01),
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
        // What is left of it stands to the sides.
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

/** Mends machines older than himself. */
export function mechanic(name: string): string {
  // The largest overrides of the four figures. The metal forearm and its joint are moved out by
  // build.shoulder, so they stay on the arm's axis when that number changes.
  const build: Build = { ...man, shoulder: 0.244, bulk: 1.24, limbs: 1.2, head: 1.04 };
  // The straps run from the bib at height 1.39 over the shoulder at 1.485 and down the back to
  // 1.18, ending just below the vest's top edge at 1.2, so that their ends are covered on that
  // side.
  const overall = paint(0xd07a30);
  // Sleeves reach from 1.2 to 1.45 only. The first four arm entries are skin, so the right forearm
  // is bare, while the left one is covered by the metal shell.
  const shirt = paint(0x48566a);
  // Gloves, boot tops, belt, pouches and the strap of the goggles take this paint.
  const leather = paint(0x5c4432);
  const hairColor = paint(0x6a3a20);
  // Shared by the lenses and the arm's ring. Each lens gets the same turn and move as its steel
  // rim, so the two must be edited together or the lens leaves its frame.
  const glow = paint(0x6fe0ff, { glow: 1 });
  // The right forearm is bent by 100 and the wrist by a further 50 to hold the wrench up. The left
  // arm is set further out, 34 against 20, which leaves room for the thicker metal forearm.
  const rest: Pose = {
    ...relaxed,
    armR: [-20, 0, -20],
    foreR: [-100, 20, 0],
    weaponR: [-50, 0, 0],
    armL: [30, 0, 34],
    foreL: [-76, -30, 0],
  };
  // Both parts are laid out along z, the direction in which the held tool points. The head's
  // outline reaches from -0.03 to 0.08 and is moved by 0.38, so it covers 0.35 to 0.46 and begins
  // where the handle ends, at 0.14 + 0.21 = 0.35.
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
  // Opens the forearm from -100 to -84 and tips the wrench from -50 to -10, while the upper arm
  // rises by 20.
  const toss: Pose = { armR: [-40, 0, -20], foreR: [-84, 20, 0], weaponR: [-10, 0, 0] };
  // The steel forearm shell follows foreL, but the ball at height 1.165 follows armL. That split
  // lets the elbow bend, with the ball covering the seam. The keys around the toss change just the
  // forearm, to -112 before and -108 after, so the movement has a wind-up and a recoil.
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
        // One arm is his own work.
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
        lathe(
          [
            [0.117, 0],
            [0.119, 0.03],
          ],
          leather,
          14,
          { caps: 'none' },
        )
          .scale(1, 1, 1.12)
          .turn(-8, 0, 0)
          .move(0, 0.19, 0.002),
        ...[1, -1].flatMap((x) => [
          lathe(
            [
              [0.04, 0],
              [0.042, 0.028],
              [0.03, 0.036],
            ],
            steel,
            9,
          )
            .turn(78, x * 18, 0)
            .move(x * 0.046, 0.212, 0.128),
          lathe(
            [
              [0.03, 0.032],
              [0.002, 0.037],
            ],
            glow,
            9,
          )
            .turn(78, x * 18, 0)
            .move(x * 0.046, 0.212, 0.128),
        ]),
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

/** Carries her whole shop on her back. */
export function merchant(name: string): string {
  // Only bulk and limbs differ from woman; the shoulder width is inherited, and the pack's straps
  // and hooks use fixed x values that do not follow it.
  const build: Build = { ...woman, bulk: 0.98, limbs: 0.94 };
  const green = paint(0x4f8f62);
  // The apron has the same colour as the blouse and the second paint of the skirt, and stands out
  // only against the red of the skirt.
  const cream = paint(0xf2e4c6);
  // Leggings, boots, belt, pouches and the pack's main box share it, as do the trims of vest and
  // sleeves.
  const brown = paint(0x80583a);
  const red = paint(0xd2573c);
  // Used for the hat, the scarf and the two straps on the pack. The straps are centred at z =
  // -0.42, close to the box's back face at -0.41, so they are half sunk into it and leave no gap.
  const straw = paint(0xe2bd6c);
  // Lies between red ends on each lantern. A lantern's top is at 1.58 + 0.07 = 1.65 and its hook
  // ends at 1.66 with the same x and z, so moving one means moving the other.
  const warm = paint(0xffd27a, { glow: 1 });
  // The front locks, side locks and cap overlap under the hat, so a single paint hides where they
  // join.
  const hairColor = paint(0x8a4a2c);
  // A lean of 5 sets her against the load, and the left forearm is folded up by 110. The right arm
  // hangs almost free because it is the one that waves.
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
  // Raises the right arm to -130 and leans spine and neck in opposite directions, -4 and 8. Since
  // a triple replaces the old one completely, the spine also loses its forward 5 for the length of
  // the wave.
  const greet: Pose = { spine: [0, 0, -4], neck: [0, 0, 8], armR: [-130, 0, -40], foreR: [-40, 0, 0] };
  // The roll on top of the pack is a lathe turned by 90 about z so that it lies across her back.
  // With radius 0.09 at height 1.66 its underside is at 1.57, slightly inside the lid, which ends
  // at 1.58. In the clip the arm stays raised from 0.5 to 0.68, and the forearm's z alone swings
  // between 26 and -16.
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
          // Blends the apron between hips and thighs by height. The weights always sum to 1: at y
          // = 0.9 they are 0.86, 0.07 and 0.07. Changing one factor means changing the others,
          // with the hips' factor twice that of each thigh. The lower edge leans more on the
          // thighs, so the cloth moves with a step, and equal shares keep it centred between the
          // legs.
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
