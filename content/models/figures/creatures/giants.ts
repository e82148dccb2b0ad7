/*
 * Builds three models: an ape-like brute, a war machine and a small four-rotor drone. The two
 * giants pass solids bound to bones, a resting pose and their blows to fighter, and they share the
 * pound and smash poses, so a change to those alters both. The drone takes another path: it sets
 * up its own rig, skins one mesh, makes its clips and packs the model itself. In all three, left
 * is positive x and the front is positive z.
 */
import { between, makeClip, type Pose, wave } from '../../kit/clips';
import { packModel } from '../../kit/model';
import { paint } from '../../kit/Paints';
import { Rig } from '../../kit/Rig';
import { type Point, Solid } from '../../kit/Solid';
import { type Part, skinned } from '../../kit/skinned';
import { ball, box, column, held, lathe, onBoth, plate, rock, tube } from '../gear';
import { type Build, man, spineChain } from '../human';
import { fighter } from '../humanModel';
import { dressed, guard } from '../people';

/**
 * The wind-up of the overhead blow. Hips, spine and chest lean back by 6, 18 and 12 degrees, 36 in
 * all, while the arms go up past the head. Left and right differ only in the sign of the last
 * angle, and edits have to keep that mirror.
 */
const pound: Pose = {
  hipsAt: [0, 0.02, -0.08],
  hips: [-6, 0, 0],
  spine: [-18, 0, 0],
  chest: [-12, 0, 0],
  neck: [4, 0, 0],
  armL: [-160, 0, 26],
  armR: [-160, 0, -26],
  foreL: [-46, 0, 0],
  foreR: [-46, 0, 0],
};
/**
 * The blow lands: the hips drop by 0.34 and the trunk folds forward by 14 + 36 + 18 = 68 degrees.
 * The neck takes back 36 of these, so the face still looks ahead and not at the ground.
 */
const smash: Pose = {
  hipsAt: [0, -0.34, 0.14],
  hips: [14, 0, 0],
  spine: [36, 0, 0],
  chest: [18, 0, 0],
  neck: [-36, 0, 0],
  armL: [-64, 0, 6],
  armR: [-64, 0, -6],
  foreL: [-6, 0, 0],
  foreR: [-6, 0, 0],
  stepL: [0.1, 0, 0.26, 0, 14],
  stepR: [-0.1, 0, -0.1, 0, -24],
};
/**
 * The end of the right arm's sweep. Hips and spine turn by 46 + 26 = 72 degrees, and the neck
 * turns back by 50, which keeps the head near its target.
 */
const swipe: Pose = {
  hipsAt: [0, -0.16, 0.2],
  hips: [10, 46, 0],
  spine: [16, 26, 0],
  neck: [-14, -50, 0],
  armR: [-84, 40, -10],
  foreR: [-12, 0, 0],
  armL: [20, 0, 46],
  stepL: [0.08, 0, 0.4, 0, 8],
  stepR: [-0.08, 0, -0.12, 26, -24],
};
/**
 * The wind-up for swipe, turned the other way by 50 + 22 = 72 degrees. From here to swipe the
 * trunk swings through about 144 degrees, and that gives the blow its reach.
 */
const back: Pose = {
  hipsAt: [0, -0.1, -0.1],
  hips: [4, -50, 0],
  spine: [6, -22, 0],
  neck: [-6, 50, 0],
  armR: [20, 0, -80],
  foreR: [-40, 0, 0],
};

/** An ape grown to the size of a house door, and through it. */
export function jungleBrute(name: string): string {
  // This object goes to dressed and to fighter, and its shoulder also places the ruffs and
  // knuckles, so a change of width here moves them all together.
  const build: Build = { ...man, shoulder: 0.34, bulk: 1.7, limbs: 1.75 };
  const fur = paint(0x4f4456);
  const hide = paint(0x93707a);
  const dark = paint(0x332c3a);
  const horn = paint(0xe9dcc0);
  const glow = paint(0xff5fd2, { glow: 1 });
  // The keys after the spread win over those from guard. The trunk stoops by 12 + 24 + 8 = 44
  // degrees, and the neck lifts the head again by 34, which leaves it only 10 degrees down.
  const ready: Pose = {
    ...guard(0.14, 0.16),
    hipsAt: [0, -0.2, 0],
    hips: [12, 0, 0],
    spine: [24, 0, 0],
    chest: [8, 0, 0],
    neck: [-34, 0, 0],
    armL: [-34, 0, 30],
    armR: [-34, 0, -30],
    foreL: [-24, 0, 0],
    foreR: [-24, 0, 0],
    stepL: [0.1, 0, 0.1, 0, 20],
    stepR: [-0.1, 0, -0.12, 0, -30],
  };
  // Each row holds the root of a crystal on the upper back as x, y and z, and then its length.
  const crystals = [
    [0.1, 1.5, -0.2, 0.26],
    [-0.1, 1.46, -0.22, 0.32],
    [0.02, 1.34, -0.26, 0.28],
    [0.2, 1.36, -0.2, 0.2],
    [-0.22, 1.34, -0.2, 0.18],
  ] as const;
  // A crystal leans out and back as it grows. The first starts at x 0.1, y 1.5 and z -0.2, and
  // with length 0.26 its tip comes to about 0.18, 1.66 and -0.36. Body solids are placed in model
  // space, but those of the head lie round the head's own origin. Both blows start and end on
  // ready, so the brute comes back to its stance. A pose at two keys in a row is held: the swipe
  // lasts from 0.5 to 0.66 s.
  return fighter(
    name,
    {
      build,
      height: 2.1,
      size: 1.34,
      body: [
        ...dressed(build, {
          skin: hide,
          trunk: [fur, fur, fur, fur, hide, hide, fur, fur],
          arms: fur,
          hands: dark,
          legs: fur,
          boots: { sole: dark, top: dark, height: 0.2, wide: 1.1 },
        }),
        {
          solid: column(
            [
              { at: [0, 1.36, -0.04], size: [0.36, 0.24] },
              { at: [0, 1.46, -0.03], size: [0.38, 0.25] },
              { at: [0, 1.56, -0.02], size: [0.24, 0.18] },
            ],
            fur,
            11,
            { crease: 25 },
          ),
          bones: 'chest',
        },
        {
          solid: Solid.join(
            ...crystals.map(([x, y, z, long], index) =>
              tube(
                [
                  [x, y, z],
                  [x * 1.5, y + long * 0.3, z - long * 0.35],
                  [x * 1.8, y + long * 0.62, z - long * 0.62],
                ],
                [0.05, 0.044, 0.003],
                glow,
                { sides: 5, crease: 15, up: [1, 0, 0] },
              ).lift(index * 0.03),
            ),
          ),
          bones: 'chest',
        },
        ...onBoth((side) => {
          // Left takes positive x, as in the rest of the rig, and the offset is the shoulder width
          // because the arms hang straight down in the rest pose.
          const x = side === 'L' ? build.shoulder : -build.shoulder;
          const ruff = lathe(
            [
              [0.12, 0.96],
              [0.15, 1.0],
              [0.13, 1.14],
              [0.08, 1.16],
            ],
            fur,
            9,
            { crease: 25 },
          ).move(x, 0, 0);
          // Ruff and knuckles are bound to one bone each, so they keep their shape while the
          // sleeve beneath them bends.
          return [
            { solid: ruff, bones: `fore${side}` },
            { solid: rock([0.1, 0.07, 0.11], dark, 4).move(x, 0.85, 0.01), bones: `hand${side}` },
          ];
        }),
        { solid: box(0.05, 0.05, 0.05, glow, 0.012).move(0, 1.32, 0.25), bones: spineChain },
      ],
      head: [
        ball(0.15, fur, 11).scale(1, 1.02, 1).move(0, 0.14, -0.02),
        column(
          [
            { at: [0, -0.02, 0.08], size: [0.08, 0.07], power: 3 },
            { at: [0, 0.05, 0.08], size: [0.105, 0.1], power: 3 },
            { at: [0, 0.14, 0.07], size: [0.1, 0.08], power: 3 },
            { at: [0, 0.19, 0.05], size: [0.105, 0.09], power: 3 },
            { at: [0, 0.22, 0.03], size: [0.06, 0.05], power: 3 },
          ],
          hide,
          12,
        ),
        box(0.2, 0.036, 0.05, dark, 0.012).move(0, 0.182, 0.13),
        ...[1, -1].flatMap((x) => [
          ball(0.019, glow, 6).move(x * 0.044, 0.15, 0.145),
          tube(
            [
              [x * 0.055, 0.02, 0.15],
              [x * 0.07, 0.06, 0.185],
              [x * 0.066, 0.12, 0.19],
            ],
            [0.018, 0.014, 0.002],
            horn,
            { sides: 5 },
          ),
          tube(
            [
              [x * 0.1, 0.22, 0.02],
              [x * 0.2, 0.27, 0.02],
              [x * 0.24, 0.36, 0.08],
            ],
            [0.036, 0.028, 0.003],
            horn,
            { sides: 6 },
          ),
        ]),
        box(0.05, 0.014, 0.02, dark).move(0, 0.095, 0.165),
      ],
    },
    {
      rest: ready,
      ready,
      attack: {
        name: 'attack',
        duration: 1,
        rate: 18,
        pose: between(
          [
            [0, ready],
            [0.34, back],
            [0.5, swipe],
            [0.66, swipe],
            [1, ready],
          ],
          ready,
        ),
      },
      skill: {
        name: 'skill',
        duration: 1.4,
        rate: 18,
        pose: between(
          [
            [0, ready],
            [0.32, pound],
            [0.44, pound],
            [0.56, smash],
            [0.76, smash],
            [1, ready],
          ],
          ready,
        ),
      },
      run: { armL: [-20, 0, 34], armR: [-20, 0, -34] },
    },
  );
}

/** A walking machine from the war. Nobody told it that that is over. */
export function warMachine(name: string): string {
  // The shoulder width places the arm plates below and goes to fighter with the rest of the build,
  // so plates and bones stay in line.
  const build: Build = { ...man, shoulder: 0.34, bulk: 1.4, limbs: 1.3 };
  const armour = paint(0xb8452f, { metal: 0.3, rough: 0.45 });
  const pale = paint(0xded6c6, { metal: 0.25, rough: 0.45 });
  const steel = paint(0x59636f, { metal: 0.8, rough: 0.35 });
  const dark = paint(0x2c333c, { metal: 0.5, rough: 0.5 });
  const glow = paint(0xffc23c, { glow: 1 });
  // The stance is turned a little: the hips yaw by -14 degrees and the neck gives back 12, so the
  // face looks almost straight ahead. Keys written after the spread replace those from guard.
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
  // Binds each solid to one single bone, so metal plates move as whole pieces and never bend at a
  // joint. The joints are covered by balls and dark blocks instead of a stretched skin.
  const rigid = (bone: string, ...solids: readonly Solid[]): Part[] => solids.map((solid) => ({ solid, bones: bone }));
  // The neck's 38 degrees cancel the 30 of the hips and the 8 of the spine, so the head faces
  // forward while the body turns side-on. The attack kicks twice from this pose, at 0.4 and 0.56
  // of its 0.95 s, or about 0.38 and 0.53 s. In each kick the arm jumps from -70 to -76 degrees
  // and the hips go back by 0.05. As this pose has no hipsAt, the kicks repeat the -0.14 of the
  // resting height themselves.
  const aim: Pose = {
    hips: [4, -30, 0],
    spine: [2, -8, 0],
    neck: [-2, 38, 0],
    armR: [-70, 30, -10],
    foreR: [-22, 0, 0],
  };
  // The body is made of rigid plates alone, without a call to dressed. For the gun, each of the
  // four barrels is laid along z, raised by 0.032 and then turned round z by a multiple of 90
  // degrees. That order makes a ring: the centres end up about 0.045 apart, and with a radius of
  // 0.016 the barrels do not touch. The last quarter turn points the whole gun down, along the
  // hanging arm, before held takes it.
  return fighter(
    name,
    {
      build,
      height: 1.98,
      size: 1.75,
      body: [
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
          // The side as 1 or -1. Offsets and roll angles are multiplied by it, so that one
          // description serves both sides. On the left the shoulder's glowing strip sits at 0.34 +
          // 0.142 = 0.482, on the right at -0.482.
          const out = Math.sign(x);
          // The legs stand much closer to the middle than the arms, at 0.098 to each side.
          const leg = out * 0.098;
          // Solids are listed from the shoulder down to the foot, each in model space for the rest
          // pose. The knee ball belongs to the thigh and the knee plate to the shin, so the plate
          // slides over the ball as the leg bends. The three finger blocks are 0.03 deep and 0.036
          // apart, which leaves narrow gaps between them.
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
        name: 'attack',
        duration: 0.95,
        rate: 20,
        pose: between(
          [
            [0, ready],
            [0.3, aim],
            [0.4, { ...aim, armR: [-76, 30, -10], hipsAt: [0, -0.14, -0.05] }],
            [0.48, aim],
            [0.56, { ...aim, armR: [-76, 30, -10], hipsAt: [0, -0.14, -0.05] }],
            [0.64, aim],
            [1, ready],
          ],
          ready,
        ),
      },
      skill: {
        name: 'skill',
        duration: 1.5,
        rate: 18,
        pose: between(
          [
            [0, ready],
            [0.32, pound],
            [0.44, pound],
            [0.56, smash],
            [0.76, smash],
            [1, ready],
          ],
          ready,
        ),
      },
    },
  );
}

/** Hovers over the shoulder of its owner. */
export function drone(name: string): string {
  const white = paint(0xeceae2, { metal: 0.2, rough: 0.35 });
  const dark = paint(0x39424e, { metal: 0.5, rough: 0.4 });
  const orange = paint(0xf08a2c);
  const glow = paint(0x66ecff, { glow: 1 });
  const arms = [45, 135, 225, 315];
  // Places a point on a circle of radius 0.42 about the middle, measured from the front. At 135
  // degrees x is about 0.297 and z about -0.297, which is behind and to the left.
  const at = (turn: number, y: number): Point => [
    Math.sin((turn * Math.PI) / 180) * 0.42,
    y,
    Math.cos((turn * Math.PI) / 180) * 0.42,
  ];
  // Joints are given in model space, though each names a parent. The number in a rotor's name is
  // its place in arms, and both the blades and the spin rely on it.
  const rig = new Rig([
    ['root', null, [0, 0, 0]],
    ['hips', 'root', [0, 1, 0]],
    ['eye', 'hips', [0, 0.92, 0.14]],
    ...arms.map((turn, index) => [`rotor${index}`, 'hips', at(turn, 1.07)] as const),
  ]);
  // Drawn standing up and then laid flat by the quarter turn. The root of the blade stays at the
  // origin, so the copies turned by 120 and 240 degrees meet there at the hub.
  const blade = plate(
    [
      [-0.02, 0],
      [0.02, 0],
      [0.034, 0.17],
      [0, 0.2],
      [-0.02, 0.17],
    ],
    0.006,
    dark,
  ).turn(90, 0, 0);
  // Hull and glowing band share the same stretch of 1.25 along z and the same move, which keeps
  // the band on the hull. The eye is made round the origin and then moved to its bone's joint, so
  // that it looks from side to side on the spot.
  const parts: Part[] = [
    {
      solid: Solid.join(
        lathe(
          [
            [0.04, -0.09],
            [0.14, -0.06],
            [0.19, 0.01],
            [0.15, 0.07],
            [0.05, 0.1],
          ],
          [dark, white, white, orange],
          12,
          { crease: 40 },
        )
          .scale(1, 1, 1.25)
          .move(0, 1, 0),
        lathe(
          [
            [0.188, 0],
            [0.194, 0.012],
          ],
          glow,
          12,
          { caps: 'none' },
        )
          .scale(1, 1, 1.25)
          .move(0, 1, 0),
      ),
      bones: 'hips',
    },
    ...arms.flatMap((turn, index): Part[] => {
      // The height is 1.02 here and 1.07 for the bone, but x and z do not depend on it, so the arm
      // ends right under its rotor.
      const [x, y, z] = at(turn, 1.02);
      // Fifteen points with fourteen steps between them make the last point meet the first, so the
      // tube needs no caps. The tube takes 0.018 off the radius of 0.23, which leaves 0.212 for
      // blades that reach 0.2. The front pair, indexes 0 and 3, is orange and the rear pair white.
      const ring = tube(
        Array.from(
          { length: 15 },
          (_, step) =>
            [
              x + Math.sin((step / 14) * Math.PI * 2) * 0.23,
              y + 0.03,
              z + Math.cos((step / 14) * Math.PI * 2) * 0.23,
            ] as const,
        ),
        [0.018],
        index < 1 || index > 2 ? orange : white,
        { sides: 5, up: [0, 1, 0], caps: 'none' },
      );
      // Only the blades go to the rotor bone. Arm, motor and ring belong to hips, or they would
      // spin as well.
      return [
        {
          solid: Solid.join(
            tube(
              [
                [x * 0.3, 1, z * 0.3],
                [x, y, z],
              ],
              [0.034, 0.026],
              dark,
              { sides: 6 },
            ),
            lathe(
              [
                [0.034, 0.98],
                [0.034, 1.05],
                [0.02, 1.06],
              ],
              white,
              7,
            ).move(x, 0, z),
            ring,
          ),
          bones: 'hips',
        },
        {
          solid: Solid.join(blade, blade.turn(0, 120, 0), blade.turn(0, 240, 0)).move(x, 1.07, z),
          bones: `rotor${index}`,
        },
      ];
    }),
    {
      solid: Solid.join(
        ball(0.07, dark, 9),
        lathe(
          [
            [0.034, 0.055],
            [0.036, 0.075],
            [0.003, 0.08],
          ],
          [dark, glow],
          9,
        ).turn(90, 0, 0),
      ).move(0, 0.92, 0.14),
      bones: 'eye',
    },
  ];
  // The leg list is empty, as the drone hovers and has nothing to set on the ground.
  const mover = {
    rig,
    legs: [],
    // The spin is measured in turns per clip, not per second: two turns take 1.6 s in idle and 0.8
    // s in run, so the rotors go twice as fast when it flies. A whole number of turns is needed
    // for the loop to close, and neighbours turn against each other.
    always: (share: number): Pose =>
      Object.fromEntries(arms.map((_, index) => [`rotor${index}`, [0, share * 360 * (index % 2 ? 2 : -2), 0]])),
  };
  // Takes the lean first and returns the pose function that a clip plan needs. The lean is added
  // to the swaying pitch, so with 20 the drone sways about a nose-down angle.
  const hover =
    (lean: number) =>
    (share: number): Pose => ({
      hipsAt: [0.02 * wave(share), 0.04 * wave(share, 0.2), 0],
      hips: [lean + 2 * wave(share, 0.4), 0, 3 * wave(share, 0.1)],
      eye: [0, 16 * wave(share), 0],
    });
  // The loops take their pose from hover, while attack runs through fixed keys. Its first and last
  // keys are spelled out as zeros, so the drone returns to level after it has been thrown back by
  // 0.2 and tipped by 20 degrees, at about 0.25 s.
  const clips = [
    { name: 'idle', duration: 1.6, looping: true, rate: 16, pose: hover(0) },
    { name: 'freeidle', duration: 1.6, looping: true, rate: 16, pose: hover(0) },
    { name: 'run', duration: 0.8, looping: true, rate: 30, pose: hover(20) },
    {
      name: 'attack',
      duration: 0.6,
      rate: 30,
      pose: between([
        [0, { hipsAt: [0, 0, 0], hips: [0, 0, 0] }],
        [0.3, { hipsAt: [0, 0.05, -0.06], hips: [-8, 0, 0] }],
        [0.42, { hipsAt: [0, 0, -0.2], hips: [-20, 0, 0] }],
        [1, { hipsAt: [0, 0, 0], hips: [0, 0, 0] }],
      ]),
    },
  ].map((plan) => makeClip(mover, plan));
  return packModel({ name, mover, height: 1.3, meshes: [skinned('body', parts, { height: 0.8 })], clips });
}
