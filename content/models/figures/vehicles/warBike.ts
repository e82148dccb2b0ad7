/*
 * Describes a motorbike as data for driven in vehicle.ts: body solids, two wheels as spinners, a
 * seat and a rattling motion for idle and run. The wheel builder models both wheels lying flat
 * around the origin, and driven later stands them up and puts them on their axles. Everything else
 * is placed directly in the bike's own space, with the front towards positive z. Body parts that
 * surround a wheel repeat its axle position, so they have to be moved together with it.
 */
import { glowing, type Paint, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, plate, Solid, tube } from '#content/models/kit/Solid';
import { hull } from '../creatures/beast';
import { pair } from '../creatures/beastModel';
import { rattling, type Vehicle } from './vehicle';
import { wings } from './wings';

/**
 * Shared by the tyres, their blocks and the handlebar grips.
 */
const rubber = paint(0x23262c, { rough: 0.9 });
const dark = paint(0x343b46, { metal: 0.5, rough: 0.45 });
const steel = paint(0x97a3b0, { metal: 0.85, rough: 0.3 });
const leather = paint(0x4a3226);

/**
 * Only these vary between bikes; rubber, dark metal, steel, leather and the front and rear lamps
 * are fixed.
 */
interface Colors {
  readonly armour: number;
  readonly trim: number;
  readonly light: number;
  /**
   * Leaving it out means no wings.
   */
  readonly hasWings?: boolean;
}

/** A wide wheel with a knobbly tyre. */
function wheel(radius: number, width: number, rim: Paint, glow: Paint): Solid {
  // The wheel is centred on y = 0, so its sides lie at -half and half.
  const half = width / 2;
  // The first turn lays the long side of a block across the tread, and the last one carries it
  // around the wheel, so the move to the radius must stay between them. Each block is 0.034 thick
  // and centred on the tread, so 0.017 stands out: a wheel of radius 0.43 reaches 0.447. Sixteen
  // steps of 22.5 degrees make a full circle.
  const blocks = Array.from({ length: 16 }, (_, index) =>
    box(width * 0.94, 0.034, 0.085, rubber, 0.01)
      .turn(0, 0, 90)
      .move(radius, 0, 0)
      .turn(0, index * 22.5, 0),
  );
  // Each spoke runs from 0.08 to 0.64 of the radius, since it is 0.56 long and centred at 0.36. It
  // therefore begins inside the hub and ends in the steel rim, which lies between 0.62 and 0.66.
  const spokes = Array.from({ length: 5 }, (_, index) =>
    box(radius * 0.56, width * 0.72, 0.06, rim, 0.014)
      .move(radius * 0.36, 0, 0)
      .turn(0, index * 72, 0),
  );
  // A thin wedge, open on its inner edge. At 0.98 of the half width it lies just outside the
  // sidewall, which is at about 0.92 there, so the light is not buried in the rubber.
  const ring = (from: number, to: number, y: number, color: Paint): Solid =>
    lathe(
      [
        [from, y - 0.008],
        [to, y],
        [from, y + 0.008],
      ],
      color,
      20,
      { caps: 'none' },
    );
  // The tyre outline returns to its first point, so it needs no caps and the spokes stay visible
  // through the middle. Eight points give seven bands: five of rubber outside and two of steel
  // that form the rim inside.
  return Solid.join(
    lathe(
      [
        [radius * 0.66, -half * 0.8],
        [radius * 0.9, -half],
        [radius, -half * 0.6],
        [radius, half * 0.6],
        [radius * 0.9, half],
        [radius * 0.66, half * 0.8],
        [radius * 0.62, 0],
        [radius * 0.66, -half * 0.8],
      ],
      [rubber, rubber, rubber, rubber, rubber, steel, steel],
      20,
      { caps: 'none', crease: 30 },
    ),
    ring(radius * 0.72, radius * 0.8, half * 0.98, glow),
    ring(radius * 0.72, radius * 0.8, -half * 0.98, glow),
    lathe(
      [
        [0.07, -half * 0.9],
        [0.09, -half * 0.6],
        [0.09, half * 0.6],
        [0.07, half * 0.9],
      ],
      dark,
      10,
    ),
    ...spokes,
    ...blocks,
  );
}

/** A heavy motorbike with wide tyres. */
export function warBike({ armour: color, trim, light, hasWings }: Colors): Vehicle {
  const armour = paint(color, { metal: 0.35, rough: 0.32 });
  // Holds the trim colour, whatever it is; wheels, hub balls and front fins use it.
  const gold = paint(trim, { metal: 0.85, rough: 0.28 });
  const glow = glowing(light);
  // Fixed, so the headlights look the same on every bike, unlike glow.
  const lamp = glowing(0xfff2c4);
  // Because the wheels roll, their axles hang on the root and do not shake with the body, and
  // without humming they stand still while idle. Changing an axle at 0.44, 1.0 or 0.49, -0.86
  // means changing the fork, swing arm, hub balls and mudguard too. The mudguard pieces are lifted
  // by 0.5, turned and only then moved to the front axle, which spreads them in an arc around the
  // wheel. The side panels are turned opposite ways, so one is mirrored along z to keep the same
  // end forward on both sides.
  return {
    seat: [0, 1.0, -0.2],
    idle: rattling(0.5),
    run: rattling(2.2, 1.5),
    spinners: [
      { solid: wheel(0.43, 0.26, gold, glow), at: [0, 0.44, 1.0], rolls: true },
      { solid: wheel(0.48, 0.36, gold, glow), at: [0, 0.49, -0.86], rolls: true },
    ],
    body: [
      // The tank runs out into the tail, above the engine.
      hull(
        [
          [-1.12, 1.1, 0.05, 0.03],
          [-0.86, 1.06, 0.15, 0.08],
          [-0.5, 0.92, 0.17, 0.1],
          [0, 0.9, 0.17, 0.11],
          [0.22, 1.0, 0.22, 0.17],
          [0.5, 1.02, 0.2, 0.15],
          [0.7, 0.98, 0.1, 0.08],
        ],
        armour,
        10,
        34,
      ),
      hull(
        [
          [-0.52, 0.98, 0.12, 0.03],
          [-0.42, 1.0, 0.19, 0.055],
          [-0.1, 0.97, 0.17, 0.055],
          [0.1, 0.99, 0.1, 0.03],
        ],
        leather,
        10,
        50,
      ),
      box(0.3, 0.16, 0.07, leather, 0.025).turn(-24, 0, 0).move(0, 1.1, -0.53),
      box(0.34, 0.34, 0.52, dark, 0.05).move(0, 0.6, 0.08),
      box(0.12, 0.14, 0.9, steel, 0.03).move(0, 0.46, -0.38),
      ...[-0.08, 0.08, 0.24].map((z) => box(0.4, 0.22, 0.07, steel, 0.014).turn(16, 0, 0).move(0, 0.7, z)),
      pair((x) => [
        lathe(
          [
            [0.1, 0],
            [0.1, 0.05],
            [0.06, 0.07],
          ],
          [gold, gold, dark],
          10,
        )
          .turn(0, 0, -90 * x)
          .move(x * 0.17, 0.6, 0.02),
        // Fork and swing arm hold the wheels from both sides.
        tube(
          [
            [x * 0.2, 0.44, 1.0],
            [x * 0.2, 0.86, 0.82],
            [x * 0.13, 1.2, 0.62],
          ],
          [0.045, 0.05, 0.04],
          [steel, dark],
          { sides: 7 },
        ),
        ball(0.075, gold, 9).move(x * 0.21, 0.44, 1.0),
        box(0.07, 0.11, 0.72, dark, 0.025)
          .turn(-4, 0, 0)
          .move(x * 0.25, 0.49, -0.58),
        ball(0.08, gold, 9).move(x * 0.26, 0.49, -0.86),
        // Pipes end behind the rear wheel.
        tube(
          [
            [x * 0.18, 0.62, 0.26],
            [x * 0.3, 0.46, 0.22],
            [x * 0.33, 0.36, -0.1],
            [x * 0.34, 0.46, -0.7],
            [x * 0.34, 0.64, -1.24],
          ],
          [0.045, 0.05, 0.055, 0.07, 0.085],
          [steel, steel, steel, dark],
          { sides: 8 },
        ),
        ball(0.07, glow, 8)
          .scale(1, 1, 0.3)
          .move(x * 0.34, 0.643, -1.25),
        box(0.15, 0.03, 0.1, steel, 0.01).move(x * 0.33, 0.43, 0.1),
        // Handlebar with grips.
        tube(
          [
            [x * 0.06, 1.22, 0.56],
            [x * 0.18, 1.34, 0.46],
            [x * 0.36, 1.33, 0.34],
          ],
          [0.024],
          steel,
          { sides: 6 },
        ),
        tube(
          [
            [x * 0.25, 1.335, 0.41],
            [x * 0.4, 1.325, 0.315],
          ],
          [0.034],
          rubber,
          { sides: 7 },
        ),
        plate(
          [
            [-0.3, -0.05],
            [-0.1, -0.16],
            [0.24, -0.1],
            [0.36, 0.08],
            [0.1, 0.13],
            [-0.16, 0.08],
          ],
          0.05,
          armour,
          0.016,
        )
          .turn(0, 90 * x, 0)
          .scale(1, 1, -x)
          .move(x * 0.225, 0.9, 0.3),
        box(0.012, 0.03, 0.28, glow, 0.004)
          .turn(-8, 0, 0)
          .move(x * 0.256, 0.9, 0.3),
        box(0.012, 0.026, 0.2, glow, 0.004)
          .turn(12, 0, 0)
          .move(x * 0.15, 1.07, -0.84),
      ]),
      // The front: mudguard, fairing and lamps.
      ...[-34, -10, 14, 38].map((turn) =>
        box(0.3, 0.03, 0.24, armour, 0.012).move(0, 0.5, 0).turn(turn, 0, 0).move(0, 0.44, 1.0),
      ),
      plate(
        [
          [-0.2, 0.14],
          [0.2, 0.14],
          [0.16, -0.08],
          [0, -0.2],
          [-0.16, -0.08],
        ],
        0.12,
        armour,
        0.03,
      )
        .turn(-24, 0, 0)
        .move(0, 1.13, 0.78),
      pair((x) => [
        box(0.11, 0.04, 0.04, lamp, 0.01)
          .turn(-24, 0, x * 16)
          .move(x * 0.085, 1.14, 0.848),
        plate(
          [
            [-0.03, 0],
            [0.03, 0],
            [0.012, 0.26],
          ],
          0.04,
          gold,
          0.01,
        )
          .turn(-30, 0, x * -26)
          .move(x * 0.16, 1.2, 0.74),
      ]),
      plate(
        [
          [-0.15, 0],
          [0.15, 0],
          [0.1, 0.22],
          [-0.1, 0.22],
        ],
        0.016,
        glow,
      )
        .turn(-42, 0, 0)
        .move(0, 1.26, 0.74),
      box(0.2, 0.035, 0.03, glowing(0xff4a3a), 0.01).move(0, 1.1, -1.11),
      ...(hasWings ? [wings(armour, glow, { y: 1.04, z: -0.74, lean: 22 })] : []),
    ],
  };
}
