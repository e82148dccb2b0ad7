/** Floors of sites. Tiles of the trim sheet give the fine grain, and a tint in the light map paints the large shapes. */
import { range } from 'es-toolkit';
import { Color, MathUtils, Vector3 } from 'three';
import { chance } from '#content/models/kit/chance';
import type { Paint } from '#content/models/kit/Paints';
import { type Face, lathe, normalOf, type Point2, Solid } from '#content/models/kit/Solid';
import type { Module } from '#content/models/textures/trim';
import { tile } from '../walls';

export interface Floor {
  readonly faces: readonly Face[];
  readonly tintAt: (x: number, z: number) => Color;
}

/** Like `range`, for steps that are not whole. */
export const steps = (from: number, to: number, step: number): number[] =>
  range(Math.ceil((to - from) / step - 1e-6)).map((index) => from + index * step);

/** Goes smoothly from 0 at `from` to 1 at `to`, in either direction. */
export const fade = (value: number, from: number, to: number): number =>
  MathUtils.smoothstep((value - from) / (to - from), 0, 1);

function hash(x: number, z: number): number {
  const mixed = Math.imul(x, 0x27d4eb2d) ^ Math.imul(z + 71, 0x165667b1);
  return (Math.imul(mixed ^ (mixed >>> 15), 0x85ebca6b) >>> 8) / 2 ** 24;
}

function smoothNoise(x: number, z: number): number {
  const [left, near] = [Math.floor(x), Math.floor(z)];
  const along = (row: number) => MathUtils.lerp(hash(left, row), hash(left + 1, row), fade(x - left, 0, 1));
  return MathUtils.lerp(along(near), along(near + 1), fade(z - near, 0, 1));
}

/** Cloudy values from 0 to 1, in patches of about `size` metres. */
export const noise = (x: number, z: number, size: number): number =>
  0.6 * smoothNoise(x / size + size * 7, z / size) +
  0.28 * smoothNoise((x / size) * 2.3, (z / size) * 2.3 + 9) +
  0.12 * smoothNoise((x / size) * 5.1, (z / size) * 5.1);

/** Irregular slabs of about `size` metres: the distance to the nearest joint, and a value from 0 to 1 for each slab. */
export function slabs(x: number, z: number, size: number): { joint: number; shade: number } {
  let [nearest, second, shade] = [9, 9, 0];
  for (let cell = 0; cell < 9; cell++) {
    const [column, row] = [Math.floor(x / size) + (cell % 3) - 1, Math.floor(z / size) + Math.floor(cell / 3) - 1];
    const distance = Math.hypot(column + hash(column, row) - x / size, row + hash(row, column + 40) - z / size);
    if (distance < nearest) [second, nearest, shade] = [nearest, distance, hash(column + 90, row)];
    else second = Math.min(second, distance);
  }
  return { joint: (second - nearest) * size, shade };
}

/** Paints layers over a base colour, each with an opacity from 0 to 1. */
export const coats = (base: number, ...layers: readonly (readonly [color: number, cover: number])[]): Color =>
  layers.reduce((below, [color, cover]) => below.lerp(new Color(color), cover), new Color(base));

/** Mean colours of the grains. A floor cannot be painted lighter than its grain. */
const grains = {
  sand: 0xdcae78,
  dry: 0xbc8a5c,
  lawn: 0x6e9b4c,
  stone: 0xc8c0b6,
  plates: 0x7a7e8a,
  road: 0x6e736c,
  plain: 0xffffff,
} satisfies Partial<Record<Module, number>>;

interface Extent {
  readonly edge?: number;
  readonly across?: Point2;
  readonly ahead?: Point2;
}

/** A floor with the grain of a module, in the colours that `colorAt` paints. */
export function paintedFloor(
  grain: keyof typeof grains,
  colorAt: Floor['tintAt'],
  { edge = 3, across = [-21, 21], ahead = [-18, 33] }: Extent = {},
): Floor {
  const mean = new Color(grains[grain]);
  return {
    faces: steps(...across, edge).flatMap((x) =>
      steps(...ahead, edge).map((z) =>
        tile(new Vector3(x, 0, z), new Vector3(0, 0, edge), new Vector3(edge, 0, 0), grain),
      ),
    ),
    tintAt(x, z) {
      const color = colorAt(x, z);
      return color.setRGB(color.r / mean.r, color.g / mean.g, color.b / mean.b);
    },
  };
}

// ── Marks with sharp edges. They lie between the floor and the fighters' feet. ──

const markHeight = (layer: number): number => 0.008 + layer * 0.005;

/** A flat convex shape. */
export function mark(outline: readonly Point2[], paint: Paint, layer = 0): Solid {
  const corners = outline.map(([x, z]) => new Vector3(x, markHeight(layer), z));
  return new Solid([{ corners: normalOf(corners).y > 0 ? corners : corners.toReversed(), paint, lift: 0 }]);
}

/** A line along a path. `width` is in metres, either a constant or a function of the fraction along the path. */
export function stroke(path: readonly Point2[], width: number | ((share: number) => number), paint: Paint, layer = 0) {
  const sides = path.map(([x, z], index): Point2[] => {
    const [from, to] = [path[index - 1] ?? [x, z], path[index + 1] ?? [x, z]];
    const [dx, dz] = [to[0] - from[0], to[1] - from[1]];
    const half = (typeof width === 'number' ? width : width(index / (path.length - 1))) / 2 / Math.hypot(dx, dz);
    return [1, -1].map((side) => [x + side * dz * half, z - side * dx * half]);
  });
  return Solid.join(
    ...sides.slice(1).map((next, index) => mark([...sides[index]!, ...next.toReversed()], paint, layer)),
  );
}

export const ring = (radius: number, width: number, paint: Paint, sides = 40, layer = 0): Solid =>
  lathe(
    [
      [radius + width / 2, markHeight(layer)],
      [radius - width / 2, markHeight(layer)],
    ],
    paint,
    sides,
    { caps: 'none' },
  );

/** A jagged crack that runs from the origin along +z and thins out, with a branch. */
export function crack(seed: number, length: number, width: number, paint: Paint, layer = 0): Solid[] {
  const random = chance(seed);
  const path = range(8).map((step): Point2 => [step && (random() - 0.5) * 0.5, (step / 7) * length]);
  const [x, z] = path[3]!;
  const side = seed % 2 ? 1 : -1;
  const branch = range(4).map((step): Point2 => [x + side * step * (0.2 + random() * 0.14), z + step * length * 0.09]);
  return [
    stroke(path, (share) => width * (1.05 - share), paint, layer),
    stroke(branch, (share) => width * 0.55 * (1.05 - share), paint, layer),
  ];
}

/** A puddle with a wavy outline. */
export function puddle(seed: number, radius: number, paint: Paint, layer = 0): Solid {
  const at = (step: number): Point2 => {
    const angle = (step / 20) * Math.PI * 2;
    const out = radius * (1 + 0.14 * Math.sin(angle * 3 + seed) + 0.09 * Math.sin(angle * 5 + seed * 2));
    return [Math.sin(angle) * out, Math.cos(angle) * out];
  };
  return Solid.join(...range(20).map((step) => mark([[0, 0], at(step), at(step + 1)], paint, layer)));
}
