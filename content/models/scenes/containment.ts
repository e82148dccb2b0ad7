/** Parts of the containment facility in which the team trial takes place. */
import { Vector3 } from 'three';
import type { NodeSource } from '#src/engine/d3/format/index';
import { beam, shining } from '../kit/light';
import { glowing, type Paint, paint } from '../kit/Paints';
import type { Daylight, Scenery } from '../kit/Scenery';
import { ball, box, type Face, lathe, type Solid, tube } from '../kit/Solid';
import type { Module } from '../textures/trim';
import { place } from './place';
import { tile } from './walls';

/**
 * Also used as a plain pair of numbers: floorRing takes its inner and outer radius in this form.
 */
export type Spot = readonly [x: number, z: number];

export const coldLight: Daylight = {
  sun: new Vector3(-0.3, 0.9, -0.32).normalize().toArray(),
  sunColor: [0.52, 0.58, 0.62],
  skyColor: [0.42, 0.54, 0.64],
  groundColor: [0.3, 0.42, 0.46],
};
/**
 * The const assertions keep the colour and position as tuples of three; without them they would
 * widen to number arrays.
 */
export const haze = {
  fog: { start: 34, range: 70, color: [0.04, 0.12, 0.16] as const },
  sky: { horizon: 0x0c222c, middle: 0x081820, zenith: 0x040c12, glow: 0x1c5a64, at: [-20, -8, 20] as const },
};

const enamel = paint(0xdce8ec);
const dark = paint(0x26343e);
const steel = paint(0x6f8592);
export const cyan = glowing(0x4fe6f0);
export const alarm = glowing(0xff5a46);
/**
 * Skin and fluid are both chosen by the seed modulo 3, so they come in fixed pairs: seed 4 takes
 * the second of each. A list of another length would break up the pairs.
 */
const flesh = [paint(0xa04a8c), paint(0x4a8c5a), paint(0xb0683c)];
const fluids = [0x40f0b0, 0x50c8ff, 0xb6f050];

/**
 * The coordinates are those of a whole module, one for each of four corners, so callers pass four
 * corners whatever the shape. Their order sets the side that faces up; pit and floorRing use the
 * same turn.
 */
export function floorFace(corners: readonly Spot[], module: Module, color: number, y = 0.01): Face {
  const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), module);
  return { corners: corners.map(([x, z]) => new Vector3(x, y, z)), paint: paint(color), lift: 0, uv: uv! };
}

/** The dark ground below and around a room. */
export const pit = ([x, z]: Spot, reach: number): Face =>
  floorFace(
    [
      [x - reach, z - reach],
      [x - reach, z + reach],
      [x + reach, z + reach],
      [x + reach, z - reach],
    ],
    'plain',
    0x24404c,
    -0.05,
  );

/** A ring of floor plates. */
export const floorRing = ([x, z]: Spot, [from, to]: Spot, sectors: number, module: Module, color: number, y: number) =>
  Array.from({ length: sectors }, (_, sector) => {
    // Side 0 points toward +z and the count proceeds toward +x. The side after the last is a full
    // turn, so the ring closes on its first edge.
    const at = (side: number, radius: number): Spot => {
      const angle = (side / sectors) * Math.PI * 2;
      return [x + Math.sin(angle) * radius, z + Math.cos(angle) * radius];
    };
    return floorFace([at(sector, from), at(sector, to), at(sector + 1, to), at(sector + 1, from)], module, color, y);
  });

/** A strip of light let into the floor. */
export const lightRing = (radius: number, light: Paint): Solid =>
  lathe(
    [
      [radius + 0.06, 0.03],
      [radius - 0.06, 0.04],
    ],
    light,
    48,
    { caps: 'none' },
  );

function specimen(seed: number): Solid[] {
  const skin = flesh[seed % flesh.length]!;
  // Five arms at 72 degrees surround the body, and the seed turns the whole set so that specimens
  // differ. The radii taper from 0.11 to 0.01 along the path. As the path runs mostly downward, z
  // serves as its up direction.
  const limbs = [0, 1, 2, 3, 4].map((limb) =>
    tube(
      [
        [0.15, 1.7, 0],
        [0.42, 1.35, 0.08],
        [0.25, 1, -0.1],
        [0.4, 0.75, 0.1],
      ],
      [0.11, 0.08, 0.05, 0.01],
      skin,
      { sides: 5, up: [0, 0, 1] },
    ).turn(0, limb * 72 + seed * 31, 0),
  );
  // At z = −0.33 the eyes are half sunk into the head and look out toward −z.
  const eyes = [-0.15, 0.15].map((x) => ball(0.07, alarm, 6).move(x, 2, -0.33));
  return [ball(0.38, skin, 10).scale(1, 1.25, 1).move(0, 1.95, 0), ...limbs, ...eyes];
}

/** Adds a tank with a specimen and its lamp, and returns the glowing fluid. */
export function addTank(scenery: Scenery, [x, z]: Spot, yaw: number, seed: number, size = 1): NodeSource {
  const color = fluids[seed % fluids.length]!;
  const base = lathe(
    [
      [0.95, 0],
      [0.95, 0.3],
      [0.8, 0.5],
      [0.8, 0.58],
      [0.7, 0.6],
    ],
    [dark, enamel, glowing(color), steel],
    14,
    { crease: 30 },
  );
  const lid = lathe(
    [
      [0.78, 2.7],
      [0.8, 2.78],
      [0.86, 3],
      [0.5, 3.25],
      [0.2, 3.3],
    ],
    [glowing(color), enamel, steel, dark],
    14,
    { crease: 30 },
  );
  // The struts are moved out to the rim first and then turned around the axis. The angles leave
  // out 0, so the view from −z stays open.
  const struts = [60, 180, 300].map((angle) => box(0.1, 2.3, 0.1, steel).move(0, 1.65, -0.76).turn(0, angle, 0));
  scenery.add(...place([base, lid, ...struts, ...specimen(seed)], x, z, yaw, size));
  // Height and reach grow with the tank, but the strength does not. The lamp stays on the axis, so
  // the yaw plays no part.
  scenery.lamps.push({ at: [x, 1.2 * size, z], color, reach: 4 * size, strength: 0.7 });
  // The fluid does not pass through place, so radius and height are multiplied by the size here.
  // At size 1 it fills the space from 0.58, on the base, to 2.72, just inside the lid.
  const rings = [
    [0.72 * size, 0.58 * size, 0.6],
    [0.72 * size, 1.6 * size, 0.2],
    [0.72 * size, 2.72 * size, 0.4],
  ] as const;
  // The caller has to put this node into the scene; the solid parts and the lamp have already been
  // added. The name comes from the seed, so tanks with equal seeds get equal names.
  return { name: `fluid${seed}`, pos: [x, 0, z], geometry: beam(rings, color, 14), material: shining() };
}

/** A piece of wall that faces −z. */
export const wallPanel = (width: number, height: number): Solid[] => [
  box(width, height, 0.5, dark).move(0, height / 2, 0),
  box(width - 0.5, height * 0.55, 0.2, enamel, 0.06).move(0, height * 0.6, -0.3),
  box(width - 0.9, 0.12, 0.1, cyan).move(0, height * 0.24, -0.28),
  box(0.36, height + 0.3, 0.9, steel, 0.06).move(width / 2, height / 2, 0),
];

/** The sealed door to the next layer. It faces −z. */
export const blastDoor = (): Solid[] => [
  box(7.4, 6, 0.8, dark, 0.1).move(0, 3, 0.3),
  box(6, 0.2, 0.2, alarm).move(0, 5.3, -0.2),
  ...[-1, 1].flatMap((side) => [
    box(2.5, 4.8, 0.4, steel, 0.12).move(side * 1.3, 2.4, -0.2),
    box(0.8, 6.3, 1.4, enamel, 0.14).move(side * 3.3, 3.15, 0),
    box(0.16, 4.4, 0.1, cyan).move(side * 3.3, 2.8, -0.72),
  ]),
  ...[
    lathe(
      [
        [1.3, 0],
        [1.2, 0.3],
      ],
      dark,
      18,
    ),
    lightRing(0.95, alarm).move(0, 0.3, 0),
    ball(0.4, alarm).move(0, 0.2, 0),
  ].map((solid) => solid.turn(-90, 0, 0).move(0, 2.5, -0.4)),
];

/**
 * Boxes are centred on their position, so half the height lifts the post onto the ground. The
 * light begins at 0.49, slightly sunk into the post's top at 0.5.
 */
export const emitter = (light: Paint): Solid[] => [
  box(0.26, 0.5, 0.26, enamel, 0.05).move(0, 0.25, 0),
  box(0.16, 0.14, 0.16, light, 0.03).move(0, 0.56, 0),
];
