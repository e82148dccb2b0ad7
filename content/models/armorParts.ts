/** The parts of the booster armour, for their icons. Each rank has colours of its own. */
import { range } from 'es-toolkit';
import { glowing, type Paint, paint } from './kit/Paints';
import { ball, box, lathe, type Point2, plate, Solid } from './kit/Solid';

/**
 * The two paints that change with the rank. Steel, dark and copper stay the same in all ranks.
 */
interface Finish {
  readonly shell: Paint;
  readonly light: Paint;
}

const steel = paint(0xc9d3df, { metal: 0.6, rough: 0.3 });
const dark = paint(0x4a5362, { metal: 0.5, rough: 0.4 });
const copper = paint(0xe08a48, { metal: 0.7, rough: 0.3 });
const finish = (shell: number, light: number): Finish => ({
  shell: paint(shell, { metal: 0.4, rough: 0.3 }),
  light: glowing(light),
});
/**
 * The position sets the number in the model's name: the first finish becomes `_1` and the last
 * `_3`. Reordering them recolours existing icons.
 */
const finishes = [finish(0x4f8fd8, 0x7ff0ff), finish(0xa468e8, 0xff9cf0), finish(0xf0b030, 0xff6a3c)];

/**
 * Each profile point is a radius and a height, listed here from the bottom up and swept around the
 * y axis.
 */
const turned = (color: Paint, ...profile: Point2[]): Solid => lathe(profile, color, 18, { crease: 35 });

/** An upright cylinder with bevelled edges, between two heights. */
const drum = (radius: number, from: number, to: number, color: Paint): Solid => {
  // The smaller of radius and height sets the bevel, so the two bevels take at most 30% of the
  // height and can't cross. For a radius of 0.3 and heights from -0.12 to 0.12 it is 0.24 * 0.15 =
  // 0.036.
  const bevel = Math.min(radius, to - from) * 0.15;
  return turned(color, [radius - bevel, from], [radius, from + bevel], [radius, to - bevel], [radius - bevel, to]);
};

/** Returns `count` copies arranged around the y axis. */
const around = (count: number, solid: Solid): Solid[] => range(count).map((i) => solid.turn(0, (360 * i) / count, 0));

/** Tips the upright axis towards the viewer, then to the side. */
const posed = (pitch: number, roll: number, ...solids: Solid[]): Solid =>
  Solid.join(...solids)
    .turn(pitch, 0, 0)
    .turn(0, 0, roll);

/**
 * The outline starts at the lower tip and runs up the right side and down the left. Keep both
 * halves mirrored in x.
 */
const shield: Point2[] = [
  [0, -0.5],
  [0.38, -0.2],
  [0.44, 0.3],
  [0.2, 0.44],
  [-0.2, 0.44],
  [-0.44, 0.3],
  [-0.38, -0.2],
];

/**
 * Each builder models its part around the upright y axis, and `posed` tips the finished whole.
 * Neighbouring pieces overlap slightly so that no gap shows between them. The keys become part of
 * the exported names.
 */
const parts: Record<string, (finish: Finish) => Solid> = {
  thruster: ({ shell, light }) =>
    posed(
      0,
      -40,
      turned(light, [0.01, -0.62], [0.15, -0.34], [0.17, -0.22]),
      turned(dark, [0.26, -0.26], [0.2, -0.1], [0.13, 0]),
      drum(0.23, -0.02, 0.36, shell),
      turned(steel, [0.22, 0.36], [0.16, 0.5], [0.04, 0.58]),
      drum(0.24, 0.22, 0.27, light),
      ...around(4, box(0.04, 0.26, 0.2, steel, 0.015).move(0, 0.05, 0.28)),
    ),
  // The teeth are centred 0.32 from the axis and 0.1 deep, so they begin at 0.27, inside the drum
  // of radius 0.3. The two lugs are moved out first and turned afterwards, which swings them
  // around the axis instead of spinning them on the spot.
  servo: ({ shell, light }) =>
    posed(
      78,
      0,
      drum(0.3, -0.12, 0.12, steel),
      ...around(10, box(0.1, 0.16, 0.1, dark, 0.015).move(0, 0, 0.32)),
      drum(0.2, 0.1, 0.17, shell),
      drum(0.09, 0.15, 0.2, light),
      ...[30, 150].map((yaw) => box(0.24, 0.18, 0.44, shell, 0.04).move(0, -0.06, 0.44).turn(0, yaw, 0)),
    ),
  // Fourteen boxes form a closed ring: at radius 0.44 they sit about 0.197 apart but are 0.22
  // wide. The blades are tilted before they are moved out, so each keeps the same pitch around the
  // hub.
  turbine: ({ shell, light }) =>
    posed(
      75,
      0,
      ...around(14, box(0.22, 0.26, 0.08, shell, 0.02).move(0, 0, 0.44)),
      drum(0.42, -0.13, -0.08, light),
      ...around(9, box(0.17, 0.02, 0.32, steel).turn(0, 0, 30).move(0, 0.02, 0.25)),
      turned(dark, [0.14, -0.05], [0.13, 0.1], [0.02, 0.22]),
    ),
  piston: ({ shell, light }) =>
    posed(
      0,
      -45,
      drum(0.19, -0.42, 0.1, shell),
      ...[-0.44, 0.05].map((y) => drum(0.22, y, y + 0.09, dark)),
      drum(0.2, -0.2, -0.14, light),
      drum(0.08, 0.1, 0.46, steel),
      ...[-0.54, 0.52].map((y) => drum(0.15, -0.08, 0.08, steel).turn(90, 0, 0).move(0, y, 0)),
    ),
  // Six barrels at 0.13 from the axis are also 0.13 apart. With a diameter of 0.104 that leaves a
  // gap of 0.026. The clamps' radius of 0.21 encloses their outer reach of 0.182.
  barrel: ({ shell, light }) =>
    posed(
      30,
      -50,
      box(0.44, 0.36, 0.44, shell, 0.06).move(0, -0.34, 0),
      drum(0.21, -0.17, -0.1, light),
      ...around(6, drum(0.052, -0.15, 0.6, steel).move(0, 0, 0.13)),
      ...[0.12, 0.42].map((y) => drum(0.21, y, y + 0.07, dark)),
    ),
  // This part already faces the viewer, so it is joined without a pose. The bars narrow with the
  // shield towards its tip: 0.44, 0.3 and 0.16 wide.
  plating: ({ shell, light }) =>
    Solid.join(
      plate(shield, 0.1, steel, 0.03),
      plate(shield, 0.1, shell, 0.04).scale(0.8).move(0, 0, 0.07),
      ...[0.14, 0, -0.14].map((y) => box(0.3 + y, 0.05, 0.05, light).move(0, y, 0.12)),
    ),
  emitter: ({ shell, light }) =>
    posed(
      14,
      0,
      turned(dark, [0.42, -0.36], [0.42, -0.28], [0.34, -0.24]),
      turned(shell, [0.34, -0.24], [0.3, -0.08], [0.16, -0.02]),
      ball(0.21, light, 14).move(0, 0.22, 0),
      ...around(4, box(0.1, 0.5, 0.07, steel, 0.02).turn(8, 0, 0).move(0, 0.08, 0.3).turn(0, 20, 0)),
    ),
  tank: ({ shell, light }) =>
    posed(
      10,
      -20,
      drum(0.22, -0.26, 0.22, light),
      ...[-0.44, 0.2].map((y) => drum(0.28, y, y + 0.2, shell)),
      ...around(5, box(0.07, 0.5, 0.05, steel, 0.01).move(0, -0.02, 0.24)),
      drum(0.08, 0.4, 0.5, dark),
      drum(0.16, 0.48, 0.54, steel),
    ),
  // Four pins are copied to four sides, which makes 16. Each starts at 0.32, just inside the
  // board's edge at 0.34.
  chip: ({ shell, light }) =>
    posed(
      65,
      18,
      box(0.68, 0.1, 0.68, dark, 0.03),
      box(0.5, 0.08, 0.5, shell, 0.03).move(0, 0.07, 0),
      box(0.24, 0.06, 0.24, light, 0.02).move(0, 0.11, 0),
      ...[-0.22, -0.075, 0.075, 0.22].flatMap((x) => around(4, box(0.07, 0.04, 0.16, steel).move(x, 0, 0.4))),
    ),
  lens: ({ shell, light }) =>
    posed(
      48,
      55,
      drum(0.17, -0.55, -0.36, dark),
      drum(0.13, -0.4, 0.05, steel),
      turned(shell, [0.14, -0.02], [0.27, 0.18], [0.27, 0.38]),
      drum(0.3, 0.35, 0.43, dark),
      drum(0.23, 0.4, 0.45, light),
      drum(0.08, 0, 0.25, shell).turn(0, 0, -90).move(0, -0.18, 0),
    ),
  reactor: ({ shell, light }) =>
    posed(
      75,
      0,
      lathe(
        [
          [0.52, -0.12],
          [0.52, 0.04],
          [0.45, 0.1],
        ],
        shell,
        6,
        { crease: 20 },
      ),
      drum(0.34, 0.08, 0.13, light),
      ...around(6, box(0.09, 0.09, 0.24, steel, 0.02).move(0, 0.14, 0.27)),
      drum(0.18, 0.1, 0.18, dark),
      ball(0.12, light).move(0, 0.17, 0),
    ),
  // The copper rings are 0.08 high and repeat every 0.12, so the glowing core shows through gaps
  // of 0.04.
  coil: ({ shell, light }) =>
    posed(
      15,
      35,
      drum(0.17, -0.36, 0.36, light),
      ...range(5).map((i) => drum(0.25, -0.28 + i * 0.12, -0.2 + i * 0.12, copper)),
      ...[-0.44, 0.32].map((y) => drum(0.32, y, y + 0.12, shell)),
      ...[-0.52, 0.52].map((y) => ball(0.11, steel).move(0, y, 0)),
    ),
};

/**
 * Twelve parts in three finishes give 36 entries, such as `part_coil_3`. Each value is a function,
 * so a solid is only built when its entry is called.
 */
export const armorPartThings = Object.fromEntries(
  Object.entries(parts).flatMap(([name, build]) =>
    finishes.map((colors, index) => [`part_${name}_${index + 1}`, () => [build(colors).move(0, 0.8, 0)]]),
  ),
);
