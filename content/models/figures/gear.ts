/*
 * Builds wearable geometry from a `Build` and some paints, mostly as a `Part`: a solid already
 * placed in model space plus the bones that move it. Close-fitting pieces on the trunk take their
 * cross-sections from `waistAt`, limb pieces stack rings around the arm or leg, and loose cloth
 * computes an outer and an inner grid of points that `sheet` joins into one two-sided solid.
 * Goggles and rocks come back as bare solids, which the caller still has to place and bind.
 */
import { MathUtils, Vector3 } from 'three';
import { chance } from '../kit/chance';
import type { Paint } from '../kit/Paints';
import { box, column, lathe, loft, type Oval, type Point, type Point2, plate, Solid, tube, wrap } from '../kit/Solid';
import type { Part, Weights } from '../kit/skinned';
import { armChain, type Build, heights, legChain, sides, skirtWeights, spineChain, torsoOvals } from './human';

// Clothes, armour and accessories, sized to the wearer's build.

export type Side = 'L' | 'R';
/**
 * The wearer's left is at positive x, so pieces are modelled or offset for the left and negated or
 * mirrored for the right.
 */
const signOf = (side: Side): number => (side === 'L' ? 1 : -1);

/** Returns the torso's cross-section at a height. */
function waistAt(build: Build, y: number, grow: number): Oval {
  const ovals = torsoOvals(build, grow);
  // Relies on `torsoOvals` listing its ovals from the bottom up. A height at or below the first
  // oval gives index 0, which is raised to 1 so that a lower neighbour exists; `share` then clamps
  // to 0 and the first oval is used.
  const next = Math.max(
    1,
    ovals.findIndex(({ at }) => at[1] >= y),
  );
  const [low, high] = [ovals[next - 1]!, ovals[next]!];
  // How far `y` lies between the two ovals: with ovals at 1.0 and 1.2, a height of 1.05 gives
  // 0.25, so a quarter of the upper oval is mixed in.
  const share = MathUtils.clamp((y - low.at[1]) / (high.at[1] - low.at[1]), 0, 1);
  const mix = (a: number, b: number): number => a + (b - a) * share;
  return {
    at: [0, y, mix(low.at[2], high.at[2])],
    size: [mix(low.size[0], high.size[0]), mix(low.size[1], high.size[1])],
    power: 2.4,
  };
}

/** Cloth or armour over the body between two heights, thicker at its hems. */
export function vest(build: Build, from: number, to: number, color: Paint, grow = 0.016, hem?: Paint): Part {
  // Keeps the torso's own ring heights so that the cloth follows every bulge of the body. The
  // margin of 0.03 keeps them clear of the hem rings, which reach 0.023 inwards.
  const inner = torsoOvals(build)
    .map(({ at }) => at[1])
    .filter((y) => y > from + 0.03 && y < to - 0.03);
  const edge = hem ? 0.006 : 0;
  // The pairs of rings 0.001 apart form the step between hem and cloth. From 1.0 to 1.4 with a
  // hem, the rings sit at 1.0, 1.022, 1.023, the torso's heights, 1.381, 1.382 and 1.4; the first
  // two and last two get the extra 0.006.
  const heightsOf = hem
    ? [from, from + 0.022, from + 0.023, ...inner, to - 0.019, to - 0.018, to]
    : [from, ...inner, to];
  const last = heightsOf.length - 1;
  const isHem = (at: number): boolean => !!hem && (at < 2 || at > last - 2);
  return {
    solid: column(
      heightsOf.map((y, at) => waistAt(build, y, grow + (isHem(at) ? edge : 0))),
      heightsOf.slice(1).map((_, at) => (hem && (at === 0 || at === last - 1) ? hem : color)),
      12,
    ),
    bones: spineChain,
  };
}

export interface BeltLook {
  readonly strap: Paint;
  readonly buckle: Paint;
  /**
   * Height of the middle of the strap, which reaches 0.026 above and below it.
   */
  readonly y?: number;
  /** Angles of the pouches around the waist, in degrees: 0 is the front and 90 the left. */
  readonly pouches?: readonly number[];
  readonly pouch?: Paint;
}

export function belt(build: Build, { strap, buckle, y = 1.0, pouches = [], pouch = strap }: BeltLook): Part[] {
  const round = waistAt(build, y, 0.022);
  const band = column(
    [
      { ...waistAt(build, y - 0.026, 0.02) },
      { ...waistAt(build, y - 0.02, 0.026) },
      { ...waistAt(build, y + 0.02, 0.026) },
      waistAt(build, y + 0.026, 0.02),
    ],
    strap,
    12,
  );
  // Returns a point on the waist's outline, pushed `out` from it. At 0 degrees the sine is 0 and
  // the cosine 1, so the point is in front; at 90 it is at positive x.
  const at = (degrees: number, out: number): Point => {
    const angle = MathUtils.degToRad(degrees);
    return [Math.sin(angle) * (round.size[0] + out), y, round.at[2] + Math.cos(angle) * (round.size[1] + out)];
  };
  // Each pouch is turned about the origin before it is moved to its place, so its back stays
  // towards the body. Moving first would swing it around the model's axis. Everything is bound to
  // the hips alone, so the belt keeps its shape when the spine bends.
  return [
    { solid: band, bones: 'hips' },
    { solid: box(0.065, 0.052, 0.018, buckle, 0.008).move(...at(0, 0.012)), bones: 'hips' },
    ...pouches.map(
      (degrees): Part => ({
        solid: Solid.join(
          box(0.07, 0.085, 0.045, pouch, 0.014),
          box(0.074, 0.032, 0.05, pouch, 0.01).move(0, 0.03, 0).lift(0.08),
        )
          .turn(0, degrees, 0)
          .move(...at(degrees, 0.024))
          .move(0, -0.03, 0),
        bones: 'hips',
      }),
    ),
  ];
}

/** A tube of cloth or metal around an arm. */
export function sleeve(
  { shoulder, limbs }: Build,
  side: Side,
  from: number,
  to: number,
  low: number,
  high: number,
  color: Paint,
  rim?: Paint,
): Part {
  const x = signOf(side) * shoulder;
  const ring = (y: number, radius: number): Oval => ({
    at: [x, y, -0.005],
    size: [radius * limbs, radius * limbs * 1.06],
  });
  // Rings run upwards, from the hand's end to the shoulder's. A rim stands out by 0.006 for 0.024
  // and then steps back; without one, a narrower ring at the same height turns the edge inwards.
  // The last ring closes in to 80% so that the top hugs the arm.
  const rings = rim
    ? [
        ring(from, low),
        ring(from, low + 0.006),
        ring(from + 0.024, low + 0.006),
        ring(from + 0.025, low),
        ring((from + to) / 2, (low + high) / 2 + 0.003),
        ring(to, high),
        ring(to + 0.008, high * 0.8),
      ]
    : [
        ring(from, low * 0.9),
        ring(from, low),
        ring((from + to) / 2, (low + high) / 2 + 0.003),
        ring(to, high),
        ring(to + 0.008, high * 0.8),
      ];
  return { solid: column(rings, rim ? [rim, rim, rim, color] : color, 8), bones: armChain(side) };
}

/** A tube of cloth or metal around a leg. */
export function legging(
  build: Build,
  side: Side,
  from: number,
  to: number,
  low: number,
  high: number,
  color: Paint,
  front = 0,
): Part {
  const x = signOf(side) * (build.female ? 0.088 : 0.098);
  // Legs follow the limb size only partly: limbs of 1.2 widen a legging by 1.13, where a sleeve
  // takes the full 1.2.
  const wide = 0.35 + build.limbs * 0.65;
  const ring = (y: number, radius: number, z: number): Oval => ({
    at: [x, y, z],
    size: [radius * wide, radius * wide * 1.08],
  });
  // Long leggings need rings near the knee so that they bend with it, and taper at the hip.
  const steps = Math.max(2, Math.round((to - from) / 0.085));
  // A length of 0.45 gives 5 steps and 6 rings, and very short pieces still get 2 steps. The sine
  // adds up to 0.004 in the middle and nothing at the ends, so the given radii hold there.
  const rings = Array.from({ length: steps + 1 }, (_, step) => {
    const share = step / steps;
    return ring(from + (to - from) * share, low + (high - low) * share + 0.004 * Math.sin(share * Math.PI), front);
  });
  const end = to - from > 0.3 ? ring(to + 0.05, high * 0.84, front) : ring(to + 0.006, high * 0.86, front);
  return {
    solid: column([ring(from, low * 0.92, front), ...rings, end], color, 8),
    bones: legChain(side),
  };
}

export function kneePad(build: Build, side: Side, color: Paint, rim: Paint): Part {
  const x = signOf(side) * (build.female ? 0.088 : 0.098);
  const outline: Point2[] = [
    [-0.045, 0.05],
    [0.045, 0.05],
    [0.05, -0.01],
    [0, -0.075],
    [-0.05, -0.01],
  ];
  const solid = Solid.join(
    wrap(plate(outline, 0.03, color, 0.009), 0.07),
    wrap(box(0.1, 0.014, 0.034, rim, 0.005).move(0, 0.028, 0), 0.07),
  );
  // Scaling comes before the move, so the pad grows in place instead of drifting from the knee.
  // Limbs of 1.5 give a scale of 1.15 and push it from 0.072 to 0.092 forward, out of the thicker
  // leg.
  return {
    solid: solid.scale(0.7 + build.limbs * 0.3).move(x, heights.knee + 0.01, 0.072 + (build.limbs - 1) * 0.04),
    bones: `shin${side}`,
  };
}

/** Overlapping shoulder plates. */
export function pauldron(build: Build, side: Side, color: Paint, rim: Paint, size = 1, layers = 2): Part[] {
  const shell = (radius: number, low: number): Solid => {
    const steps = 4;
    // A quarter arc from the angle `low` up to the top. The last point gets 0.001 extra so that
    // the dome ends in a tiny ring instead of a radius of zero.
    const profile = Array.from({ length: steps + 1 }, (_, step): Point2 => {
      const angle = (step / steps) * (Math.PI / 2 - low) + low;
      return [Math.cos(angle) * radius + (step === steps ? 0.001 : 0), Math.sin(angle) * radius * 0.86];
    });
    const [first] = profile as [Point2];
    // Three rim points replace the first point of the arc: one tucked inside, then two that stand
    // out from the shell as a lip.
    return lathe(
      [
        [first[0] - 0.02, first[1] + 0.004],
        [first[0] + 0.006, first[1] - 0.012],
        [first[0] + 0.008, first[1] + 0.008],
        ...profile.slice(1),
      ],
      [rim, rim, color],
      10,
      { crease: 48 },
    );
  };
  // Each further layer is smaller, tilted 26 degrees more, and sits lower and further out. At size
  // 1 the second has a radius of 0.092, a tilt of -42 and a drop of 0.052. Only the top layer
  // follows the collarbone; the others move with the arm, so the plates slide over each other.
  return Array.from({ length: layers }, (_, layer): Part => {
    const solid = shell(0.098 - layer * 0.006, 0.12)
      .scale(size, size, size * 1.08)
      .turn(0, 0, -16 - layer * 26)
      .move(build.shoulder + 0.008 + layer * 0.026 * size, 1.425 - layer * 0.052 * size, -0.005);
    return { solid: side === 'L' ? solid : solid.mirror(), bones: layer === 0 ? `clavicle${side}` : `arm${side}` };
  });
}

/** Cloth from the belt down. `open` is the gap in front, in degrees. */
export function skirt(
  build: Build,
  top: number,
  bottom: number,
  flare: number,
  color: Paint,
  hem: Paint,
  open = 0,
  weights = skirtWeights(top),
): Part {
  const rows = 6;
  // Both cases give 14 strips, as an open skirt needs one more point than strips. The even count
  // also lets the alternating folds meet correctly where a closed skirt joins up.
  const around = open ? 15 : 14;
  const thick = 0.012;
  const waist = waistAt(build, Math.min(top, 1.04), 0.02);
  const ring = (share: number, out: number): Vector3[] => {
    const y = top + (bottom - top) * share;
    // Widens quickly over the hips and then levels off: halfway down, about 69% of the flare is
    // already reached.
    const grow = flare * (1 - (1 - share) ** 1.7) + out;
    return Array.from({ length: around }, (_, index) => {
      // An open skirt spreads its points from one edge of the gap to the other, so a gap of 40
      // runs from 20 to 340 degrees. A closed one leaves out 360, which would duplicate the first
      // point.
      const angle = MathUtils.degToRad(open / 2 + (index / (open ? around - 1 : around)) * (360 - open));
      const fold = 1 + 0.035 * share * Math.cos(index * Math.PI);
      return new Vector3(
        Math.sin(angle) * (waist.size[0] + grow) * fold,
        y,
        waist.at[2] + Math.cos(angle) * (waist.size[1] + grow * 1.05) * fold,
      );
    });
  };
  // The last ring but one moves down from 5/6 to 0.93, which makes the hem a narrow band.
  const faces = sheet(
    Array.from({ length: rows + 1 }, (_, row) => ring(row === rows - 1 ? 0.93 : row / rows, thick)),
    Array.from({ length: rows + 1 }, (_, row) => ring(row === rows - 1 ? 0.93 : row / rows, 0)),
    !open,
    (row) => (row === rows - 1 ? hem : color),
  );
  return { solid: faces, bones: weights };
}

/** Two-sided cloth. Rows run downwards and columns to the right, as seen from outside. */
function sheet(
  outside: readonly (readonly Vector3[])[],
  inside: readonly (readonly Vector3[])[],
  closed: boolean,
  color: (row: number) => Paint,
): Solid {
  const faces: Solid['faces'][number][] = [];
  const add = (row: number, lift: number, ...corners: Vector3[]): void =>
    void faces.push({ corners, paint: color(row), lift });
  // Both grids must have the same number of rows and columns, because their points are paired by
  // index.
  const columns = outside[0]!.length;
  const last = outside.length - 1;
  for (let row = 0; row < last; row++) {
    for (let column = 0; column < (closed ? columns : columns - 1); column++) {
      const next = (column + 1) % columns;
      // Corners go down, right and up again, which is anticlockwise as seen from outside. The
      // inner layer reverses them so that its faces point at the body.
      const quad = (side: readonly (readonly Vector3[])[]): Vector3[] => [
        side[row]![column]!,
        side[row + 1]![column]!,
        side[row + 1]![next]!,
        side[row]![next]!,
      ];
      add(row, 0, ...quad(outside));
      add(row, -0.12, ...quad(inside).reverse());
    }
  }
  // Closes the gap between the layers along the bottom and top edges. These strips take the paint
  // of the row they border.
  for (let column = 0; column < (closed ? columns : columns - 1); column++) {
    const next = (column + 1) % columns;
    add(last - 1, 0.1, outside[last]![column]!, inside[last]![column]!, inside[last]![next]!, outside[last]![next]!);
    add(0, 0.05, outside[0]![next]!, inside[0]![next]!, inside[0]![column]!, outside[0]![column]!);
  }
  // Cloth that does not go all the way round also has two vertical edges to close.
  if (!closed) {
    for (let row = 0; row < last; row++) {
      add(row, 0.1, outside[row]![0]!, inside[row]![0]!, inside[row + 1]![0]!, outside[row + 1]![0]!);
      add(
        row,
        0.1,
        outside[row + 1]![columns - 1]!,
        inside[row + 1]![columns - 1]!,
        inside[row]![columns - 1]!,
        outside[row]![columns - 1]!,
      );
    }
  }
  return new Solid(faces, 55);
}

const capeWeights = ({ y }: Vector3): Weights => {
  const knots = [
    ['chest', 1.44],
    ['capeA', 1.24],
    ['capeB', 0.88],
    ['capeC', 0.55],
  ] as const;
  // Finds the first knot below the point, then blends it with the one above. At 1.06, halfway from
  // 1.24 to 0.88, `capeA` and `capeB` get 0.5 each. Above 1.44 the chest has full weight, and from
  // 0.55 down `capeC` has.
  const next = knots.findIndex(([, height]) => y > height);
  if (next === 0) return [['chest', 1]];
  if (next < 0) return [['capeC', 1]];
  const [[upper, top], [lower, bottom]] = [knots[next - 1]!, knots[next]!];
  const share = (top - y) / (top - bottom);
  return [
    [lower, share],
    [upper, 1 - share],
  ];
};

/** A cape. `cut` makes the hem jagged, and `out` is how far the hem hangs behind the body. */
export function capeOf(
  build: Build,
  bottom: number,
  wide: number,
  color: Paint,
  hem: Paint,
  cut = 0,
  out = 0.05,
): Part {
  const [columns, rows] = [8, 7];
  const at = (row: number, column: number, thick: number): Vector3 => {
    const share = row === rows - 1 ? 0.95 : row / rows;
    const across = (column / (columns - 1)) * 2 - 1;
    const half = build.shoulder * (1.02 - 0.1 * Math.sin(share * 3)) + (wide - build.shoulder) * share;
    // Negative z is behind the body. The folds and `out` grow towards the hem, while the squared
    // terms bring the sides forward: at the top the middle is at -0.135 and the corners at 0.015,
    // over the shoulders.
    const depth =
      -0.135 -
      out * share -
      0.025 * Math.cos(across * Math.PI * 2.5) * share +
      (1 - share) ** 3 * 0.1 * Math.abs(across) ** 2 +
      across * across * 0.05;
    // Raises every second point of the bottom row only, which leaves the others as the tips of the
    // jagged hem.
    const hang = share === 1 ? cut * (column % 2) : 0;
    return new Vector3(
      -across * half,
      1.47 + (bottom - 1.47) * share + hang - 0.03 * across * across * (1 - share),
      depth - thick,
    );
  };
  const rowsOf = (thick: number): Vector3[][] =>
    Array.from({ length: rows + 1 }, (_, row) =>
      Array.from({ length: columns }, (_, column) => at(row, column, thick)),
    );
  return {
    solid: sheet(rowsOf(0.012), rowsOf(0), false, (row) => (row === rows - 1 ? hem : color)),
    bones: capeWeights,
  };
}

/** A collar that stands around the neck, open in front. */
export function collar(build: Build, color: Paint, inner: Paint, high = 0.1, open = 70): Part {
  const count = 10;
  const ring = (y: number, radius: number): Vector3[] =>
    Array.from({ length: count }, (_, index) => {
      const angle = MathUtils.degToRad(open / 2 + (index / (count - 1)) * (360 - open));
      return new Vector3(
        Math.sin(angle) * radius * 1.05,
        y - Math.cos(angle) * 0.025,
        -0.012 + Math.cos(angle) * radius,
      );
    });
  const wide = 0.085 * build.bulk;
  // Listed from the top edge down, as `sheet` expects.
  const outside = [ring(1.475 + high, wide + 0.022), ring(1.475 + high * 0.5, wide + 0.014), ring(1.465, wide + 0.016)];
  const inside = [ring(1.475 + high, wide + 0.01), ring(1.475 + high * 0.5, wide), ring(1.465, wide)];
  const solid = sheet(outside, inside, false, () => color);
  // Separates the lining by its distance from the neck's axis: the inner rings have radii up to
  // `wide` + 0.01, the outer ones at least `wide` + 0.014.
  return { solid: solid.paint(inner, ({ x, z }) => Math.hypot(x, z + 0.012) < wide + 0.006), bones: 'chest' };
}

/** Cloth wound around the neck. */
export function scarf(build: Build, color: Paint, thick = 0.036): Part {
  // The first and last of the 13 points coincide at the back of the neck, so the tube closes on
  // itself and needs no caps.
  const turns = Array.from({ length: 13 }, (_, index): Point => {
    const angle = (index / 12) * Math.PI * 2 + Math.PI;
    return [
      Math.sin(angle) * 0.088 * build.bulk,
      1.515 + 0.012 * Math.sin(angle * 2) - Math.cos(angle) * 0.018,
      -0.008 + Math.cos(angle) * 0.086 * build.bulk,
    ];
  });
  return { solid: tube(turns, [thick], color, { sides: 6, up: [0, 1, 0], flat: 1.15, caps: 'none' }), bones: 'chest' };
}

/** Goggles pushed up on the forehead. `size` is the strap's radius, which should fit the hair. */
export function goggles(strap: Paint, rim: Paint, glass: Paint, size = 0.113): Solid[] {
  const lens = (profile: readonly Point2[], paint: Paint, x: 1 | -1): Solid =>
    lathe(profile, paint, 9)
      .scale(size / 0.113)
      .turn(77, x * 18, 0)
      .move(x * size * 0.38, 0.21, size * 1.12);
  const band: readonly Point2[] = [
    [size, 0],
    [size + 0.002, 0.03],
  ];
  const barrel: readonly Point2[] = [
    [0.037, 0],
    [0.039, 0.024],
    [0.029, 0.032],
  ];
  // Starts at the radius where the barrel ends but 0.004 lower, so the glass sits inside the rim
  // without a gap.
  const pane: readonly Point2[] = [
    [0.029, 0.028],
    [0.002, 0.033],
  ];
  return [
    lathe(band, strap, 14, { caps: 'none' }).scale(1, 1, 1.12).turn(-9, 0, 0).move(0, 0.187, 0.003),
    ...([1, -1] as const).flatMap((x) => [lens(barrel, rim, x), lens(pane, glass, x)]),
  ];
}

/** Puts a gun in a hand. Model it with the barrel along z and the sights up. */
export const inHand = ({ shoulder }: Build, side: Side, solid: Solid): Part => ({
  solid: solid.turn(90, 0, 0).move(signOf(side) * shoulder, 0.835, 0.005),
  bones: `weapon${side}`,
});

/** Puts a melee weapon in a hand. Model it with the handle along z and the head in front. */
export const held = ({ shoulder }: Build, side: Side, solid: Solid): Part => ({
  solid: solid.move(signOf(side) * shoulder, 0.835, 0.005),
  bones: `weapon${side}`,
});

export const onBoth = (make: (side: Side) => Part | readonly Part[]): Part[] => sides.flatMap(([side]) => make(side));

/** An irregular, faceted rock. */
export function rock(size: Point, color: Paint, seed: number): Solid {
  // The same random sequence shapes the rings and then varies the faces, so an added, removed or
  // reordered call changes the rock that a seed gives.
  const random = chance(seed);
  const rings = [-1, -0.55, 0.1, 0.7, 1].map((y) => {
    // The floor of 0.12 applies at both ends, where the formula gives 0.08, and leaves blunt ends
    // about a third as wide as the middle.
    const radius = Math.sqrt(Math.max(0.12, 1 - y * y * 0.92));
    return Array.from({ length: 6 }, (_, index) => {
      const angle = ((index + random() * 0.5) / 6) * Math.PI * 2;
      const out = radius * (0.82 + random() * 0.3);
      return new Vector3(
        Math.cos(angle) * out * size[0],
        (y + (random() - 0.5) * 0.22) * size[1],
        Math.sin(angle) * out * size[2],
      );
    });
  });
  const solid = loft(rings, color, { crease: 12 });
  return solid.with((face) => ({ ...face, lift: face.lift + (random() - 0.45) * 0.16 }));
}
