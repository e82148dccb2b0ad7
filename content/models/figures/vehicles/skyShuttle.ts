/*
 * Describes a hovering vehicle as plain data: a list of body solids, two spinning fans, a seat and
 * two motions, which driven in vehicle.ts turns into a rigged model. The ducts belong to the body
 * while the fans are spinners, and both take their places from the same two constants. The front
 * faces positive z, with the lamp at 0.9 and the exhausts near -0.72. The caller's three colours
 * become paints that are shared by body, fans and optional wings.
 */
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, plate, Solid, tube } from '#content/models/kit/Solid';
import { hull } from '../creatures/beast';
import { pair } from '../creatures/beastModel';
import { floating, type Spinner, type Vehicle } from './vehicle';
import { wings } from './wings';

/**
 * These three paints do not depend on the caller's colours, so they look alike on every shuttle.
 */
const dark = paint(0x2f3743, { metal: 0.5, rough: 0.4 });
const steel = paint(0xa3afbc, { metal: 0.8, rough: 0.3 });
const leather = paint(0x3c3f4c);

interface Colors {
  readonly shell: number;
  readonly stripe: number;
  /**
   * Colours the rings under the ducts, the hub tips, exhausts, side strips, windscreen and wings.
   * The front lamp has a fixed colour of its own.
   */
  readonly light: number;
  /**
   * Leaving it out means no wings.
   */
  readonly hasWings?: boolean;
}

/**
 * Places along z, front fan first. Ducts and fans both read them, but the struts in the body have
 * their own coordinates and must be changed along with them.
 */
const FANS = [1.02, -1.02];
const FAN_Y = 0.62;

/** A hovering vehicle with two ducted fans. */
export function skyShuttle({ shell: color, stripe: second, light, hasWings }: Colors): Vehicle {
  const shell = paint(color, { metal: 0.25, rough: 0.25 });
  const stripe = paint(second, { metal: 0.35, rough: 0.3 });
  const glow = glowing(light);
  // A duct around the vertical axis. Its outline ends on its first point, which closes the wall
  // without caps and leaves the middle open; the last of the five paints covers the inner side.
  // The two crossbars are 0.94 long, so each end reaches 0.47 and sinks slightly into the wall at
  // 0.46.
  const ring = (z: number): Solid =>
    Solid.join(
      lathe(
        [
          [0.46, -0.09],
          [0.52, -0.07],
          [0.56, 0.02],
          [0.5, 0.1],
          [0.46, 0.08],
          [0.46, -0.09],
        ],
        [stripe, shell, shell, shell, dark],
        26,
        { caps: 'none', crease: 36 },
      ),
      lathe(
        [
          [0.455, -0.1],
          [0.49, -0.115],
          [0.52, -0.075],
        ],
        glow,
        26,
        { caps: 'none' },
      ),
      ...[0, 90].map((turn) =>
        box(0.94, 0.03, 0.05, steel, 0.01)
          .move(0, -0.05, 0)
          .turn(0, turn + 45, 0),
      ),
    ).move(0, FAN_Y, z);
  // The outline is drawn upright, so the first turn lays it flat along z. The second then turns it
  // about its own length and gives the blade its pitch; swapping the two would tilt it
  // differently. Its tip reaches about 0.43, which leaves some 0.03 to the duct wall.
  const blade = plate(
    [
      [-0.05, 0.06],
      [0.05, 0.06],
      [0.085, 0.38],
      [-0.02, 0.43],
    ],
    0.012,
    dark,
  )
    .turn(90, 0, 0)
    .turn(0, 0, 12);
  // Modelled around the origin, as a spinner must be, because driven moves it to its place and
  // turns it about its vertical axis. The blades start at 0.06, inside the hub radius of 0.1, so
  // they stay attached. Five steps of 72 degrees fill the circle.
  const fan = Solid.join(
    lathe(
      [
        [0.1, -0.04],
        [0.11, 0.03],
        [0.05, 0.09],
        [0.004, 0.1],
      ],
      [steel, stripe, glow],
      12,
    ),
    ...[0, 72, 144, 216, 288].map((turn) => blade.turn(0, turn, 0)),
  );
  // Since humming is set, the fans make two full turns in the idle clip too, and whole turns let
  // the loop close without a jump. They leave rolls unset, so their axles hang on the hips and
  // follow the floating body. The fans sit 0.01 above the duct centre, which keeps the hub's
  // underside just over the crossbars.
  return {
    seat: [0, 0.98, -0.14],
    humming: true,
    idle: floating(0.1, 0),
    run: floating(0.16, 5),
    spinners: FANS.map((z): Spinner => ({ solid: fan, at: [0, FAN_Y + 0.01, z] })),
    body: [
      ...FANS.map(ring),
      hull(
        [
          [-0.78, 0.9, 0.05, 0.04],
          [-0.62, 0.86, 0.13, 0.12],
          [-0.3, 0.78, 0.17, 0.17],
          [0.12, 0.78, 0.18, 0.18],
          [0.42, 0.9, 0.2, 0.17],
          [0.7, 0.92, 0.14, 0.1],
          [1.02, 0.84, 0.05, 0.03],
        ],
        shell,
        12,
        34,
      ),
      hull(
        [
          [-0.5, 0.62, 0.06, 0.05],
          [-0.3, 0.58, 0.12, 0.1],
          [0.3, 0.58, 0.13, 0.1],
          [0.52, 0.64, 0.07, 0.05],
        ],
        dark,
        10,
        34,
      ),
      hull(
        [
          [-0.54, 0.98, 0.1, 0.03],
          [-0.42, 0.96, 0.17, 0.05],
          [0, 0.94, 0.15, 0.045],
          [0.14, 0.97, 0.08, 0.025],
        ],
        leather,
        10,
        50,
      ),
      ...(hasWings ? [wings(stripe, glow, { y: 0.94, z: -0.5, lean: 38 })] : []),
      // The tail: a fin over the rear fan, and the exhaust.
      plate(
        [
          [-0.3, 0],
          [0.14, 0],
          [-0.16, 0.24],
          [-0.44, 0.34],
        ],
        0.04,
        stripe,
        0.014,
      )
        .turn(0, -90, 0)
        .move(0, 0.96, -0.66),
      pair((x) => [
        hull(
          [
            [-0.72, 0.6, 0.06, 0.06],
            [-0.68, 0.6, 0.075, 0.075],
            [-0.2, 0.6, 0.085, 0.085],
            [0.1, 0.6, 0.03, 0.03],
          ],
          [dark, stripe, shell],
          10,
          34,
        ).move(x * 0.22, 0, 0),
        ball(0.052, glow, 8)
          .scale(1, 1, 0.4)
          .move(x * 0.22, 0.6, -0.725),
        // Struts to the fan ducts.
        tube(
          [
            [x * 0.12, 0.8, 0.5],
            [x * 0.34, 0.74, 0.66],
            [x * 0.42, 0.64, 0.74],
          ],
          [0.05, 0.04],
          steel,
          { sides: 6 },
        ),
        tube(
          [
            [x * 0.1, 0.8, -0.46],
            [x * 0.32, 0.74, -0.66],
            [x * 0.42, 0.64, -0.74],
          ],
          [0.05, 0.04],
          steel,
          { sides: 6 },
        ),
        box(0.014, 0.028, 0.42, glow, 0.005)
          .turn(14, x * 3, 0)
          .move(x * 0.178, 0.82, 0.16),
        plate(
          [
            [0, -0.04],
            [0.5, 0.02],
            [0.44, 0.07],
            [0, 0.1],
          ],
          0.03,
          stripe,
          0.01,
        )
          .turn(0, -90, 0)
          .move(x * 0.165, 0.95, 0.3),
        tube(
          [
            [x * 0.06, 1.06, 0.5],
            [x * 0.2, 1.26, 0.44],
            [x * 0.38, 1.28, 0.36],
          ],
          [0.022],
          steel,
          { sides: 6 },
        ),
        tube(
          [
            [x * 0.26, 1.272, 0.415],
            [x * 0.4, 1.282, 0.35],
          ],
          [0.032],
          dark,
          { sides: 7 },
        ),
        box(0.16, 0.025, 0.12, steel, 0.01).move(x * 0.32, 0.42, 0.08),
        box(0.03, 0.14, 0.05, dark, 0.01).move(x * 0.26, 0.5, 0.08),
      ]),
      // Windscreen and lamp.
      plate(
        [
          [-0.15, 0],
          [0.15, 0],
          [0.1, 0.26],
          [-0.1, 0.26],
        ],
        0.014,
        glow,
      )
        .turn(-46, 0, 0)
        .move(0, 1.03, 0.62),
      box(0.16, 0.03, 0.04, glowing(0xfff6d8), 0.01).move(0, 0.885, 0.9),
    ],
  };
}
