/*
 * Models a plant creature in human form from wound strands, curled leaves and a toothed flower for
 * a head, and hands it to the fighter model with its poses. The parts of the body name the bones
 * they follow, while the head is a list of plain solids built around its own origin. Both pass
 * through a repainter that swaps paints by object identity, so the shared paint constants double
 * as keys. Paints, poses and the flower are made once on load, the other solids on each call. The
 * attack and skill clips are both built from the ready pose.
 */
import { Color } from 'three';
import { both, type Pose, through } from '#content/models/kit/clips';
import { glowing, type Paint, paint } from '#content/models/kit/Paints';
import { ball, type Point, plate, Solid, tube } from '#content/models/kit/Solid';
import type { Part } from '#content/models/kit/skinned';
import { onBoth } from '../gear';
import { armChain, type Build, legChain, man, skirtWeights, spineChain } from '../human';
import { fighter } from '../humanModel';
import { guard } from '../people';
import { tinted, type Variant } from './variant';

/**
 * The arms read their position from this shoulder value, so strands, claws and leaves follow a
 * change here. The legs use their own written offset of 0.098.
 */
const build: Build = { ...man, shoulder: 0.27 };

/**
 * These objects are compared by identity when a variant is recoloured. A second paint of the same
 * colour made elsewhere would not be found and would keep its colour.
 */
const vine = paint(0x4d7a3e);
const moss = paint(0x86ab4c);
const bark = paint(0x5c4634);
const petal = paint(0xd43f78);
const inner = paint(0xf7a8b8);
const tooth = paint(0xf5edd2);
const glow = glowing(0xffd23c);

/** Strands wound around a vertical axis. `line` gives the radius at each height. */
const wound = (
  x: number,
  line: readonly (readonly [y: number, radius: number])[],
  strands: number,
  thick: number,
  twist: number,
): Solid[] =>
  Array.from({ length: strands }, (_, strand) => {
    // One point per entry of the line, with the strand's angle advancing at each height, which
    // makes the winding.
    const path = line.map(([y, radius], index): Point => {
      // Strands start evenly spaced: with three of them, strand 1 starts a third of a turn after
      // strand 0. The twist is in radians per entry, not per unit of height, so adding a point to
      // a line also winds it further.
      const angle = (strand / strands) * Math.PI * 2 + index * twist;
      return [x + Math.sin(angle) * radius, y, Math.cos(angle) * radius - 0.005];
    });
    // The three paints alternate by strand, so six strands give two of each.
    return tube(path, [thick * 0.7, thick, thick, thick * 0.8], [vine, moss, bark][strand % 3]!, { sides: 5 });
  });

/**
 * The leaf is drawn flat with its stalk at the origin, so later turns pivot there. The map then
 * bends it by the square of the height: a leaf 0.34 long drops 0.119 at its tip but only a quarter
 * of that halfway up.
 */
const leaf = (long: number, wide: number): Solid =>
  plate(
    [
      [0, 0],
      [wide, long * 0.35],
      [wide * 0.7, long * 0.75],
      [0, long],
      [-wide * 0.7, long * 0.75],
      [-wide, long * 0.35],
    ],
    0.012,
    moss,
    0.004,
  ).map((corner) => corner.setZ(corner.z - (corner.y / long) ** 2 * long * 0.35));

/**
 * Built once and shared by every creature, so it must not be changed in place. The dark centre and
 * the teeth use paints that the repainter does not list, so they look the same in each variant.
 */
const flower = Solid.join(
  ...Array.from({ length: 7 }, (_, index) => {
    const outline = [
      [0, 0.03],
      [0.085, 0.12],
      [0.1, 0.22],
      [0.03, 0.34],
      [-0.03, 0.34],
      [-0.1, 0.22],
      [-0.085, 0.12],
    ] as const;
    // The curl comes before the turn, because y measures the distance along the petal only while
    // it still points up. At the tip, y 0.34 gives about 0.17 of forward bend. With seven petals
    // the alternation cannot close, so the first and last, which are neighbours, share the inner
    // paint.
    return plate(outline, 0.022, index % 2 ? petal : inner, 0.007)
      .map((corner) => corner.setZ(corner.z + corner.y ** 2 * 1.5))
      .turn(0, 0, (index * 360) / 7);
  }),
  ...Array.from({ length: 11 }, (_, index) =>
    tube(
      [
        [0, 0.1, 0.02],
        [0, 0.085, 0.07],
        [0, 0.05, 0.11],
      ],
      [0.018, 0.014, 0.002],
      tooth,
      { sides: 4 },
    ).turn(0, 0, (index * 360) / 11),
  ),
  ball(0.105, paint(0x5a1838), 10).scale(1, 1, 0.5),
  ball(0.034, glow, 7).move(0, 0, 0.05),
)
  .turn(6, 0, 0)
  .move(0, 0.12, 0.06);

/**
 * The later entries replace whatever guard sets under the same names. The neck bends back 22
 * degrees against the 24 of spine and chest, which keeps the face nearly level.
 */
const ready: Pose = {
  ...guard(0.12, 0.14),
  hipsAt: [0, -0.12, 0],
  spine: [16, 0, 0],
  chest: [8, 0, 0],
  neck: [-22, 0, 0],
  ...both('arm', [-40, 0, 34]),
  ...both('fore', [-34, 0, 0]),
};
const rear: Pose = {
  hipsAt: [0, 0, -0.12],
  spine: [-14, 0, 0],
  chest: [-12, 0, 0],
  neck: [-6, 0, 0],
  ...both('arm', [-150, 0, 40]),
  ...both('fore', [-40, 0, 0]),
};
/**
 * Spine and chest bend 50 degrees forwards and the neck takes back 36, so the flower still faces
 * ahead. The attack lists this pose at both 0.52 and 0.68 to hold it.
 */
const lash: Pose = {
  hipsAt: [0, -0.2, 0.18],
  spine: [34, 0, 0],
  chest: [16, 0, 0],
  neck: [-36, 0, 0],
  ...both('arm', [-58, 0, -6]),
  ...both('fore', [-6, 0, 0]),
  stepL: [0.05, 0, 0.34, 0, 8],
};
/**
 * The side flips just the turns about the vertical axis. Hips and spine add up to 86 degrees, and
 * the neck turns back 40 so that the head lags behind the body.
 */
const sweep = (side: 1 | -1): Pose => ({
  hipsAt: [0, -0.16, 0.06],
  hips: [6, side * 60, 0],
  spine: [16, side * 26, 0],
  neck: [-16, side * -40, 0],
  ...both('arm', [-50, 0, 70]),
  ...both('fore', [-6, 0, 0]),
});

/**
 * Positive x is the left side, and the same sign picks the bone names and mirrors the leaf angles,
 * so the two cannot disagree.
 */
const whip = (x: 1 | -1): Part[] => {
  const at = x * build.shoulder;
  const side = x > 0 ? 'L' : 'R';
  const claws = [0, 1, 2].map((index) => {
    // Steps of 2.1 radians are close to a third of a turn, which spreads the three claws evenly
    // around the wrist.
    const angle = index * 2.1;
    const [dx, dz] = [Math.sin(angle) * 0.04, Math.cos(angle) * 0.04];
    return tube(
      [
        [at, 0.92, 0],
        [at + dx, 0.78, dz],
        [at + dx * 2.6, 0.6, dz * 2.6],
        [at + dx * 1.4, 0.46, dz * 1.4],
      ],
      [0.034, 0.036, 0.026, 0.003],
      index % 2 ? vine : bark,
      { sides: 5 },
    );
  });
  // The strands are bound to the whole arm chain so that they can bend, whereas claws and leaves
  // each follow a single bone and stay rigid.
  return [
    {
      solid: Solid.join(
        ...wound(
          at,
          [
            [1.5, 0.03],
            [1.36, 0.045],
            [1.2, 0.036],
            [1.04, 0.04],
            [0.9, 0.026],
          ],
          3,
          0.042,
          0.9,
        ),
      ),
      bones: armChain(side),
    },
    { solid: Solid.join(...claws), bones: `hand${side}` },
    ...[0, 50, -50].map((turn) => ({
      solid: leaf(0.34, 0.09)
        .turn(-64, turn + x * 70, 0)
        .move(at * 0.92, 1.46, 0),
      bones: `clavicle${side}`,
    })),
    {
      solid: leaf(0.2, 0.05)
        .turn(-30, x * 80, 0)
        .move(at + x * 0.03, 1.12, 0),
      bones: `fore${side}`,
    },
  ];
};

/**
 * Positions here are in the space of the standing model, unlike those of the head. Each skirt leaf
 * uses one angle both for its place on the waist and for its turn, so it hangs away from the body.
 */
const body = (): Part[] => [
  {
    solid: Solid.join(
      ...wound(
        0,
        [
          [0.9, 0.09],
          [1.02, 0.12],
          [1.16, 0.1],
          [1.3, 0.14],
          [1.42, 0.15],
          [1.52, 0.06],
        ],
        6,
        0.078,
        0.5,
      ),
      tube(
        [
          [0, 0.92, 0],
          [0, 1.2, 0],
          [0, 1.46, 0],
        ],
        [0.13, 0.12, 0.15],
        bark,
        { sides: 8 },
      ),
    ),
    bones: spineChain,
  },
  { solid: ball(0.085, glow, 9).scale(1, 1.2, 0.7).move(0, 1.3, 0.17), bones: 'chest' },
  {
    solid: Solid.join(
      ...wound(
        0,
        [
          [1.44, 0.05],
          [1.52, 0.035],
          [1.62, 0.03],
        ],
        3,
        0.034,
        0.7,
      ),
    ),
    bones: spineChain,
  },
  ...[0, 45, 90, 135, 180, 225, 270, 315].map((turn) => ({
    solid: leaf(0.42, 0.1)
      .turn(150, turn, 0)
      .move(Math.sin((turn * Math.PI) / 180) * 0.12, 1.02, Math.cos((turn * Math.PI) / 180) * 0.1),
    bones: skirtWeights(1.02, 0.5),
  })),
  ...whip(1),
  ...whip(-1),
  ...onBoth((side) => {
    const x = side === 'L' ? 0.098 : -0.098;
    const roots = [0, 1, 2, 3].map((index) => {
      // About a quarter turn per root, offset by 0.4 radians so that none points straight ahead.
      const angle = index * 1.57 + 0.4;
      return tube(
        [
          [x, 0.14, -0.01],
          [x + Math.sin(angle) * 0.08, 0.06, Math.cos(angle) * 0.08],
          [x + Math.sin(angle) * 0.2, 0.0, Math.cos(angle) * 0.2],
        ],
        [0.036, 0.032, 0.006],
        bark,
        { sides: 5 },
      );
    });
    return [
      {
        solid: Solid.join(
          ...wound(
            x,
            [
              [0.96, 0.05],
              [0.74, 0.046],
              [0.5, 0.03],
              [0.3, 0.034],
              [0.1, 0.02],
            ],
            4,
            0.05,
            0.7,
          ),
        ),
        bones: legChain(side),
      },
      { solid: Solid.join(...roots), bones: `foot${side}` },
    ];
  }),
];

const head = (): Solid[] => [
  flower,
  ...[1, -1].map((x) =>
    leaf(0.26, 0.08)
      .turn(-100, x * 60, 0)
      .move(x * 0.05, 0.1, -0.06),
  ),
  ball(0.1, vine, 9).move(0, 0.12, -0.01),
];

/**
 * Mixes 30 percent of white into the colour. Only the colour is carried over; other settings of
 * the paint are dropped.
 */
const lighter = ({ color }: Paint): Paint => paint(new Color(color).lerp(new Color(0xffffff), 0.3).getHex());

/**
 * Without colours the solids pass through unchanged. Otherwise moss and the inner petals get
 * lighter versions of the stem and bloom colours, so three colours cover five paints.
 */
function repainter(variant: Variant): (solid: Solid) => Solid {
  if (!variant.colors) return (solid) => solid;
  const [stem, bloom, light] = tinted(variant, vine, petal, glow);
  const paints = new Map([
    [vine, stem],
    [moss, lighter(stem)],
    [petal, bloom],
    [inner, lighter(bloom)],
    [glow, light],
  ]);
  // Paints missing from the map, such as bark and teeth, fall back to themselves.
  return (solid) => solid.with((face) => ({ ...face, paint: paints.get(face.paint) ?? face.paint }));
}

/** A walking, biting vine. */
export function vineDemon(name: string, variant: Variant = {}): string {
  // Applied to the creature's own solids only. Parts supplied by the variant are added afterwards
  // with the paints they came with.
  const repaint = repainter(variant);
  return fighter(
    name,
    {
      build,
      height: 2.05,
      size: 1.16,
      body: [...body().map((part) => ({ ...part, solid: repaint(part.solid) })), ...(variant.parts ?? [])],
      head: head().map(repaint),
    },
    {
      rest: ready,
      ready,
      attack: { duration: 0.95, rate: 18, pose: through(ready, [0.36, rear], [0.52, lash], [0.68, lash]) },
      skill: {
        duration: 1.4,
        rate: 18,
        pose: through(ready, [0.24, sweep(-1)], [0.46, sweep(1)], [0.66, sweep(-1)], [0.8, sweep(-1)]),
      },
      run: { ...both('arm', [30, 0, 34]) },
    },
  );
}
