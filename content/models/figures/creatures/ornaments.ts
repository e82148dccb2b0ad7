/** Parts that any boss can wear. Each is built around its mount, with y pointing away from the body and z forward. */
import { range } from 'es-toolkit';
import { type Paint, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, type Point, type Point2, plate, Solid, tube } from '#content/models/kit/Solid';
import { rock } from '../gear';
import { gold, steel } from '../materials';
import { pair } from './beastModel';

/** One unit is the radius of the skull, half the width of the back, or the radius of a fist. */
export type Mount = 'head' | 'back' | 'hands';

/**
 * A builder takes just the entries it needs, so a piece such as the horns looks the same under any
 * palette.
 */
export type Palette = Record<'main' | 'trim' | 'glow', Paint>;

/**
 * These four paints are fixed and shared by the builders below. Use a palette entry instead
 * wherever a part should follow the colours of its boss.
 */
const ivory = paint(0xece0c4);
const iron = paint(0x343a44, { metal: 0.6, rough: 0.45 });
const stone = paint(0x857c72);
const membrane = paint(0xcfeaf0, { glow: 0.35, rough: 0.2 });

/** Copies of a solid fanned out over the back, the largest in the middle. */
const cluster = (make: (index: number) => Solid): Solid =>
  Solid.join(
    ...(
      [
        [0, -0.2, 1],
        [0.62, 0.1, 0.78],
        [-0.62, 0.05, 0.82],
        [0.4, -0.8, 0.68],
        [-0.36, -0.85, 0.62],
        [0.95, -0.4, 0.52],
        [-0.95, -0.45, 0.5],
      ] as const
    ).map(([x, z, size], index) =>
      make(index)
        .scale(size)
        .turn(z * 24, 0, x * -38)
        .move(x, -0.1 - x * x * 0.25, z),
    ),
  );

/**
 * Keeps the builder as a function, so no geometry is made until a caller passes a palette to
 * build. The caller must still place and scale the result, since the solid stays in the units of
 * its mount.
 */
const on = (mount: Mount, build: (palette: Palette) => Solid) => ({ mount, build });

/**
 * Left without a type annotation on purpose of inference: the keys become the Ornament type, and a
 * wide annotation such as a string record would turn that type into plain string. Where copies
 * circle an axis, count and angle must be changed together: the crown has 6 points at 60 degrees
 * and the vault 8 bolts at 45, both making 360. The halo has 17 points at steps of an eighth of
 * pi, so the last falls on the first and closes the ring. The drill is built upwards from y -0.6
 * to 3.8, then turned over so that its tip ends at -3.8.
 */
export const ornaments = {
  crown: on('head', ({ glow }) =>
    Solid.join(
      lathe(
        [
          [0.72, -0.2],
          [0.82, 0.25],
        ],
        gold,
        10,
      ),
      ...range(6).map((index) =>
        Solid.join(
          tube(
            [
              [0, 0.1, 0.74],
              [0, 1.1, 1],
            ],
            [0.34, 0.02],
            gold,
            { flat: 0.3, sides: 4 },
          ),
          ball(0.14, glow, 5).move(0, 0.14, 0.84),
        ).turn(0, index * 60, 0),
      ),
    ),
  ),
  horns: on('head', () =>
    pair((x) =>
      tube(
        [
          [x * 0.5, -0.4, 0],
          [x * 1.5, -0.1, -0.1],
          [x * 2.1, 0.7, 0.2],
          [x * 1.8, 1.7, 0.7],
        ],
        [0.4, 0.36, 0.25, 0.02],
        ivory,
      ),
    ),
  ),
  antlers: on('head', ({ glow }) =>
    pair((x) => [
      tube(
        [
          [x * 0.4, -0.3, -0.2],
          [x * 1.3, 0.7, -0.4],
          [x * 2.1, 1.5, -0.4],
          [x * 2.3, 2.7, -0.2],
        ],
        [0.26, 0.22, 0.16, 0.02],
        [ivory, ivory, glow],
        { sides: 5 },
      ),
      tube(
        [
          [x * 1.2, 0.6, -0.4],
          [x * 0.9, 2, 0],
        ],
        [0.18, 0.02],
        ivory,
        { sides: 4 },
      ),
      tube(
        [
          [x * 1.9, 1.3, -0.4],
          [x * 3.1, 1.6, -0.2],
        ],
        [0.15, 0.02],
        ivory,
        { sides: 4 },
      ),
    ]),
  ),
  mane: on('head', ({ trim }) =>
    Solid.join(
      ...range(11).map((index) =>
        tube(
          [
            [0, 0.5, 0],
            [0, 1.4, -0.3],
            [0, 2.1 + (index % 2) * 0.4, -1.1],
          ],
          [0.5, 0.48, 0.02],
          trim,
          { sides: 4, crease: 20 },
        )
          .turn(0, 0, (index - 5) * 28)
          .move(0, -0.9, -0.8),
      ),
    ),
  ),
  mandibles: on('head', () =>
    pair((x) => [
      tube(
        [
          [x * 0.7, -1, 0.4],
          [x * 1.9, -0.9, 1.5],
          [x * 2.1, -0.7, 3],
          [x * 0.7, -0.5, 4.5],
        ],
        [0.4, 0.52, 0.42, 0.02],
        [iron, steel],
        { sides: 5, up: [0, 1, 0], crease: 30 },
      ),
      ...[1.7, 2.4, 3.1].map((z) =>
        tube(
          [
            [x * 1.9, -0.8, z],
            [x * 0.8, -0.8, z + 0.2],
          ],
          [0.3, 0.02],
          ivory,
          { sides: 4 },
        ),
      ),
    ]),
  ),
  abdomen: on('back', ({ main, trim, glow }) => {
    // Full radius of each body ring from the mount outwards, with 0.75 of length per ring. The
    // third, for example, starts at y 1.5 with radius 1.218, is 1.45 wide from 1.64 to 1.94 and
    // narrows to 1.305 at 2.14. The steps inside a ring must stay below 0.75, or its profile would
    // run back past the start of the next.
    const segments = [0.95, 1.35, 1.45, 1.25, 0.8];
    // Five rings of four points and the closing tip make 21 points and so 20 bands, matching the
    // 20 paints. A point added to a ring needs a paint added too, or the colours drift along the
    // body. The glowing band is the short seam up to the next ring, except on the last ring, where
    // it covers the whole taper from 3.64 to 4.3. The turn then leans the upright shape 54 degrees
    // backwards.
    return lathe(
      [
        ...segments.flatMap((radius, index): Point2[] => [
          [radius * 0.84, index * 0.75],
          [radius, index * 0.75 + 0.14],
          [radius, index * 0.75 + 0.44],
          [radius * 0.9, index * 0.75 + 0.64],
        ]),
        [0.02, 4.3],
      ],
      segments.flatMap(() => [main, trim, trim, glow]),
      10,
    )
      .turn(-54, 0, 0)
      .move(0, -0.6, -0.1);
  }),
  coins: on('back', ({ trim }) => {
    // The gems keep this red whatever the palette, as the coins keep their gold. Only the mound
    // beneath them takes the trim paint.
    const ruby = paint(0xf0405a, { glow: 0.3, rough: 0.1 });
    // The profile climbs the outer edge, crosses the rim at 0.08 and drops to 0.06, which leaves
    // the face slightly sunken. This one solid is reused for the whole pile, which works only as
    // long as turn and move return new solids instead of changing the coin.
    const coin = lathe(
      [
        [0.27, 0],
        [0.27, 0.08],
        [0.2, 0.08],
        [0.19, 0.06],
      ],
      gold,
      8,
      { crease: 50 },
    ).lift(0.15);
    // Each coin is first tipped a little about its own centre, then moved out to 0.95, just above
    // the mound's radius of 0.9, and last swung about the mound's centre. Moving it earlier would
    // turn the small tip into a shift across the mound. The square root spaces the coins evenly by
    // area and 137.5 degrees is the golden angle, so no rows appear: coin 0 lies on top, coin 8
    // about 45 degrees down and coin 33 about 91. The gems sit further out, at 1.15, to rise above
    // the coins.
    return Solid.join(
      ball(1, trim, 8).scale(0.9, 0.9, 1),
      ...range(34).map((index) =>
        coin
          .turn((index % 3) * 16 - 16, 0, (index % 5) * 9 - 18)
          .move(0, 0.95, 0)
          .turn(Math.sqrt(index / 34) * 92, index * 137.5, 0),
      ),
      ...[-40, 0, 40].map((roll) => rock([0.2, 0.32, 0.2], ruby, 7).move(0, 1.15, 0).turn(12, 0, roll)),
    ).move(0, -0.05, -0.45);
  }),
  crates: on('back', ({ glow }) => {
    // Fixed like the iron straps, so the glowing panel is the part of a crate that follows the
    // palette.
    const wood = paint(0xb08048);
    // Everything is a multiple of size, so the straps and the panel fit a crate of any size. The
    // straps reach 1.06 and the panel 1.08 of the crate's depth, so that neither shares a surface
    // with what lies beneath and flickers: at size 1.15 that is 1.219 for a strap and 1.242 for
    // the panel. One panel running right through shows at both front and back.
    const crate = (size: number): Solid =>
      Solid.join(
        box(size, size, size, wood, 0.04),
        ...[-0.42, 0.42].map((y) => box(size * 1.06, size * 0.14, size * 1.06, iron, 0.02).move(0, y * size, 0)),
        box(size * 0.3, size * 0.3, size * 1.08, glow, 0.02),
      );
    // The heights depend on the sizes. The largest crate is centred at 0.5 and tops out at 1.075,
    // while the smallest is centred at 1.42 with its underside at 1.02, so it sinks in slightly
    // and shows no gap. The steel cylinder starts at 0.9, about the top of the middle crate at
    // 0.895. Change a size and the heights of what stands on it must follow.
    return Solid.join(
      crate(1.15).turn(0, 12, 0).move(-0.55, 0.5, -0.3),
      crate(0.95).turn(0, -16, 4).move(0.6, 0.42, -0.35),
      crate(0.8).turn(0, 30, -5).move(-0.1, 1.42, -0.35),
      lathe(
        [
          [0.34, 0],
          [0.34, 0.8],
        ],
        steel,
        9,
      )
        .turn(0, 0, -14)
        .move(0.72, 0.9, -0.3),
    );
  }),
  vault: on('back', ({ trim, glow }) =>
    Solid.join(
      lathe(
        [
          [1.5, -0.2],
          [1.6, -0.1],
          [1.6, 0.1],
          [1.4, 0.2],
          [1.3, 0.12],
        ],
        [trim, trim, trim, trim, iron],
        16,
        { crease: 30 },
      ),
      ...range(8).map((index) =>
        ball(0.13, steel, 7)
          .move(0, 0.2, 1.42)
          .turn(0, index * 45, 0),
      ),
      ...range(4).map((index) =>
        tube(
          [
            [0, 0.3, 0],
            [0, 0.3, 0.85],
          ],
          [0.09],
          steel,
          { sides: 6 },
        ).turn(0, index * 90 + 20, 0),
      ),
      ball(0.24, glow, 9).move(0, 0.3, 0),
    )
      .turn(90, 0, 0)
      .move(0, 0.75, -0.35),
  ),
  halo: on('back', ({ glow }) =>
    Solid.join(
      tube(
        range(17).map(
          (step): Point => [Math.sin((step * Math.PI) / 8) * 1.35, Math.cos((step * Math.PI) / 8) * 1.35, 0],
        ),
        [0.07],
        glow,
        { sides: 4 },
      ),
      ...range(8).map((index) =>
        tube(
          [
            [0, 1.3, 0],
            [0, 1.85, 0],
          ],
          [0.14, 0.01],
          gold,
          { sides: 4 },
        ).turn(0, 0, index * 45),
      ),
    )
      .turn(16, 0, 0)
      .move(0, 1, -0.3),
  ),
  crystals: on('back', ({ glow }) => {
    // A copy, so the paint of the caller stays as it was. It keeps the palette's colour but sets
    // its own glow and roughness for the lower band, while the tip uses the glow paint directly.
    const facet = { ...glow, glow: 0.45, rough: 0.1 };
    // The index is ignored, so the seven crystals differ only in what cluster does to them. The
    // second, for example, is scaled to 0.78 and becomes 1.56 tall, leans about 24 degrees
    // outwards and stands at x 0.62, sunk by about 0.2. The shape must start at y 0, because
    // cluster scales and leans it about that point.
    return cluster(() =>
      lathe(
        [
          [0.22, 0],
          [0.34, 1.3],
          [0.01, 2],
        ],
        [facet, glow],
        5,
        { crease: 10 },
      ),
    );
  }),
  spikes: on('back', ({ trim }) =>
    cluster(() =>
      tube(
        [
          [0, 0, 0],
          [0, 1, -0.1],
          [0, 2.2, -0.6],
        ],
        [0.32, 0.2, 0.01],
        [trim, ivory],
        { sides: 5 },
      ),
    ),
  ),
  rocks: on('back', ({ glow }) =>
    cluster((index) =>
      Solid.join(
        rock([0.7, 0.85, 0.7], stone, index + 3).move(0, 0.5, 0),
        lathe(
          [
            [0.16, 0.8],
            [0.01, 1.7],
          ],
          glow,
          4,
        ).turn(14, 0, 12),
      ),
    ),
  ),
  eggs: on('back', ({ glow, trim }) => {
    // The same kind of copy as for the crystals: the colour comes from the palette, the strength
    // of the glow does not.
    const shell = { ...glow, glow: 0.4, rough: 0.2 };
    // The first band, up to 0.35, takes the trim paint and reads as a base that holds the egg. The
    // profile is widest between 0.35 and 0.7 and closes to almost nothing at 1.25.
    return cluster(() =>
      lathe(
        [
          [0.34, 0],
          [0.54, 0.35],
          [0.54, 0.7],
          [0.34, 1.1],
          [0.01, 1.25],
        ],
        [trim, shell],
        8,
      ),
    );
  }),
  mushrooms: on('back', ({ trim, glow }) =>
    cluster(() =>
      lathe(
        [
          [0.2, 0],
          [0.13, 1.2],
          [0.8, 1.1],
          [0.66, 1.45],
          [0.3, 1.68],
          [0.01, 1.72],
        ],
        [ivory, glow, trim],
        9,
        { crease: 50 },
      ),
    ),
  ),
  leaves: on('back', ({ main }) =>
    cluster(() =>
      plate(
        [
          [0, 0],
          [0.6, 1.1],
          [0.45, 2],
          [0, 2.8],
          [-0.45, 2],
          [-0.6, 1.1],
        ],
        0.08,
        main,
        0.03,
      ),
    ),
  ),
  tentacles: on('back', ({ main, trim, glow }) =>
    pair((x) =>
      [10, 42, 76].map((angle, index) =>
        tube(
          [
            [0.2, 0, 0],
            [0.5, 0.8, -0.4],
            [0.35, 1.6, -0.4],
            [0.7, 2.2, 0],
            [0.6, 2.5, 0.6],
            [0.4, 2.25, 1],
          ].map(([a, y, z]): Point => [x * a!, y!, z!]),
          [0.24, 0.22, 0.18, 0.14, 0.1, 0.01],
          [main, main, trim, trim, glow],
          { sides: 5 },
        )
          .turn(0, 0, -x * angle)
          .move(0, -0.1, -0.2 * index),
      ),
    ),
  ),
  wings: on('back', ({ trim }) => {
    // The tube runs along the first four points of the membrane's outline, so both lists must
    // change together or the rib leaves the edge. They are joined before the tilt so that they
    // stay aligned.
    const wing = Solid.join(
      plate(
        [
          [0, 0],
          [1, 0.3],
          [2.3, 0.34],
          [2.8, 0],
          [2.3, -0.5],
          [1.1, -0.45],
        ],
        0.04,
        membrane,
      ),
      tube(
        [
          [0, 0, 0],
          [1, 0.3, 0],
          [2.3, 0.34, 0],
          [2.8, 0, 0],
        ],
        [0.08, 0.06, 0.05, 0.02],
        trim,
        { sides: 4 },
      ),
    ).turn(-30, 0, 0);
    // Two wings share one root: the full one raised 40 degrees, and a copy of 0.8 raised 10 and
    // swept further back, whose span shrinks from 2.8 to 2.24. The move comes last, so both swing
    // about the root and not about the middle of the back.
    const side = Solid.join(wing.turn(0, 16, 40), wing.scale(0.8).turn(0, 30, 10)).move(0.2, 0.1, 0);
    // Only the side towards positive x is modelled. An edit to it reaches the other wing pair
    // through the mirror.
    return Solid.join(side, side.mirror());
  }),
  blades: on('back', ({ glow }) => {
    // The glowing plate is thinner than the iron one and reaches past its outer edge and tip, 0.38
    // against 0.26 across and 2.6 against 2.4 in length, so it shows as a lit cutting edge.
    // Shrinking it to the iron outline would hide most of it.
    const blade = Solid.join(
      plate(
        [
          [-0.12, 0],
          [0.16, 0],
          [0.26, 1.4],
          [-0.1, 2.4],
        ],
        0.1,
        iron,
        0.03,
      ),
      plate(
        [
          [0.14, 0.3],
          [0.38, 1.45],
          [-0.1, 2.6],
        ],
        0.04,
        glow,
      ),
    );
    // The blades fan outwards from the upright by 22, 50 and 78 degrees and shrink to 1, 0.86 and
    // 0.72, so the lowest is about 1.87 long where the first is 2.6. Scaling and turning before
    // the move keeps their roots together at x 0.3.
    const side = Solid.join(
      ...[22, 50, 78].map((angle, index) =>
        blade
          .scale(1 - index * 0.14)
          .turn(-14, 0, -angle)
          .move(0.3, 0, 0),
      ),
    );
    // The far side is a reflection, so the slanted blade outline also faces outwards there, which
    // a plain half turn would not give without swapping front and back.
    return Solid.join(side, side.mirror());
  }),
  coils: on('back', ({ glow }) =>
    pair((x) =>
      Solid.join(
        lathe(
          [
            [0.3, 0],
            [0.13, 0.4],
            [0.1, 1.5],
          ],
          iron,
          7,
        ),
        ...[0.42, 0.34, 0.26].map((radius, index) =>
          lathe(
            [
              [radius, 0],
              [radius, 0.1],
            ],
            steel,
            8,
          ).move(0, 0.6 + index * 0.28, 0),
        ),
        ball(0.3, glow, 8).move(0, 1.7, 0),
      )
        .turn(0, 0, x * -20)
        .move(x * 0.6, -0.1, -0.1),
    ),
  ),
  tanks: on('back', ({ glow }) =>
    pair((x) =>
      lathe(
        [
          [0.42, 0],
          [0.42, 0.35],
          [0.35, 0.36],
          [0.35, 1.15],
          [0.42, 1.16],
          [0.42, 1.35],
          [0.14, 1.55],
        ],
        [steel, steel, glow, steel],
        9,
        { crease: 45 },
      )
        .turn(0, 0, x * -18)
        .move(x * 0.66, -0.2, -0.3),
    ),
  ),
  stacks: on('back', ({ glow, trim }) =>
    pair((x) =>
      [2, 1.5].map((height, index) =>
        lathe(
          [
            [0.24, 0],
            [0.2, height - 0.4],
            [0.28, height - 0.36],
            [0.28, height],
            [0.2, height],
            [0.01, height + 0.3],
          ],
          [iron, trim, trim, iron, glow],
          8,
          { crease: 50 },
        )
          .turn(0, 0, x * -(6 + index * 26))
          .move(x * (0.3 + index * 0.6), -0.1, -0.5 + index * 0.4),
      ),
    ),
  ),
  cannons: on('back', ({ main, glow }) =>
    pair((x) =>
      Solid.join(
        box(0.3, 0.9, 0.4, iron).move(0, -0.5, 0),
        box(0.62, 0.56, 1.1, main, 0.1),
        box(0.65, 0.1, 0.6, glow),
        lathe(
          [
            [0.2, 0.5],
            [0.16, 1.8],
            [0.25, 1.82],
            [0.25, 2.2],
            [0.15, 2.2],
            [0.01, 2.15],
          ],
          [steel, iron, iron, iron, glow],
          8,
          { crease: 50 },
        ).turn(90, 0, 0),
      )
        .turn(4, 0, 0)
        .move(x * 0.95, 0.7, 0),
    ),
  ),
  gloves: on('hands', ({ glow }) =>
    Solid.join(
      ball(1.4, paint(glow.color, { rough: 0.3 }), 10)
        .scale(1, 1.15, 1)
        .move(0, -0.4, 0),
      lathe(
        [
          [1.15, 0.7],
          [1.25, 1.4],
        ],
        ivory,
        10,
      ),
    ),
  ),
  drill: on('hands', () =>
    lathe(
      range(9).map((step) => [(1.5 - step * 0.186) * (step % 2 ? 0.8 : 1), step * 0.55 - 0.6]),
      range(8).map((band) => (band % 2 ? iron : steel)),
      9,
      { crease: 30 },
    ).turn(180, 0, 0),
  ),
};

/**
 * Follows the keys of the table, so a new entry extends this type by itself and a renamed one
 * makes the compiler point to stale uses.
 */
export type Ornament = keyof typeof ornaments;
