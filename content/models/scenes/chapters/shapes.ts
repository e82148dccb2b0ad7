import { CatmullRomCurve3, Path, ShapeUtils, Vector3 } from 'three';
import { lettering } from '#content/art/lettering';
import { rock } from '#content/models/figures/gear';
import { type Paint, paint } from '#content/models/kit/Paints';
import { box, type Face, lathe, type Point, type Point2, plate, Solid, tube, vector } from '#content/models/kit/Solid';
import type { Module } from '#content/models/textures/trim';
import { tile } from '../walls';

// Helpers for building sites. Fronts face −z, where the camera is, so +x is left on the screen.

export type Tone = number | Paint;
export const paintOf = (tone: Tone): Paint => (typeof tone === 'number' ? paint(tone) : tone);

type Parts = Solid | Solid[];
export const times = (count: number, make: (index: number) => Parts): Solid[] =>
  Array.from({ length: count }, (_, index) => make(index)).flat();
/** Makes something on the left (1) and on the right (−1). */
export const both = (make: (side: number) => Parts): Solid[] => [1, -1].flatMap((side) => make(side));
export const moved = (solids: readonly Solid[], x: number, y: number, z: number): Solid[] =>
  solids.map((solid) => solid.move(x, y, z));
export const turned = (solids: readonly Solid[], x: number, y: number, z: number): Solid[] =>
  solids.map((solid) => solid.turn(x, y, z));

/** A box whose underside is at `y`. */
export const slab = (tone: Tone, width: number, high: number, depth: number, x = 0, y = 0, z = 0, bevel = 0): Solid =>
  box(width, high, depth, paintOf(tone), bevel).move(x, y + high / 2, z);

/** An upright cylinder, or a cone if its top has another radius. */
export const drum = (tone: Tone, radius: number, high: number, x = 0, y = 0, z = 0, top = radius): Solid =>
  lathe(
    [
      [radius, 0],
      [top, high],
    ],
    paintOf(tone),
    radius > 1 ? 18 : radius > 0.25 ? 10 : 5,
    { caps: 'high', crease: radius > 0.25 ? 45 : 80 },
  ).move(x, y, z);

/** A round body from radii that are spread evenly over its height. */
export const turnedBody = (tones: readonly Tone[], radii: readonly number[], high: number, sides = 14): Solid =>
  lathe(
    radii.map((radius, ring) => [radius, (high * ring) / (radii.length - 1)]),
    tones.map(paintOf),
    sides,
    { caps: 'high' },
  );

export const dome = (tone: Tone, radius: number, high: number, x = 0, y = 0, z = 0, sides = 10): Solid =>
  lathe(
    [0, 0.55, 1.1, 1.56].map((angle) => [Math.cos(angle) * radius, Math.sin(angle) * high]),
    paintOf(tone),
    sides,
    { caps: 'none', crease: 80 },
  ).move(x, y, z);

/** A disc that faces the camera. */
export const disc = (tone: Tone, radius: number, x = 0, y = 0, z = 0, depth = 0.06): Solid =>
  drum(tone, radius, depth).turn(-90, 0, 0).move(x, y, z);

const SLANTED: Point = [0.31, 0.22, 0.92];

export const rod = (tone: Tone, radius: number, from: Point, to: Point): Solid =>
  tube([from, to], [radius], paintOf(tone), {
    sides: radius > 0.15 ? 9 : 4,
    up: SLANTED,
    caps: radius > 0.15 ? 'both' : 'none',
    crease: radius > 0.15 ? 60 : 100,
  });

/** A root, hose or vine: a smooth tube through points that tapers from one radius to the other. */
export function limb(tone: Tone, first: number, last: number, ...points: Point[]): Solid {
  const path = new CatmullRomCurve3(points.map(vector)).getPoints(points.length * 2).map((point) => point.toArray());
  const radii = path.map((_, step) => first + ((last - first) * step) / (path.length - 1));
  const sides = first > 0.15 ? 7 : 4;
  return tube(path, radii, paintOf(tone), { sides, up: SLANTED, crease: 100 });
}

/** An upright ring around the origin, or its upper `share`. */
export function hoop(tone: Tone, radius: number, thick: number, share = 1): Solid {
  const steps = Math.ceil(share * (radius > 2 ? 32 : radius > 0.8 ? 20 : 12));
  const path = Array.from({ length: steps + 1 }, (_, step): Point => {
    const angle = (step / steps - 0.5) * share * Math.PI * 2;
    return [Math.sin(angle) * radius, Math.cos(angle) * radius, 0];
  });
  return tube(path, [thick], paintOf(tone), { sides: 4, caps: 'none', crease: 60 });
}

/** A ring that lies flat at height `y`. */
export const collar = (tone: Tone, radius: number, thick: number, x = 0, y = 0, z = 0): Solid =>
  hoop(tone, radius, thick).turn(90, 0, 0).move(x, y, z);

/** A door or tunnel mouth with a round top. */
export function archway(tone: Tone, width: number, high: number, x = 0, z = 0, depth = 0.1): Solid {
  const half = width / 2;
  const top = Array.from({ length: 11 }, (_, step): Point2 => {
    const angle = (step / 10) * Math.PI;
    return [Math.cos(angle) * half, high - half * 0.8 + Math.sin(angle) * half * 0.8];
  });
  return plate([[half, 0], ...top, [-half, 0]], depth, paintOf(tone)).move(x, 0, z);
}

export const lump = (tone: Tone, wide: number, high: number, x = 0, y = 0, z = 0): Solid =>
  rock([wide, high, wide * 0.85], paintOf(tone), Math.round(Math.abs(x * 37 + z * 11 + wide * 53))).move(x, y, z);

/** A wall of tiles that faces the camera, with the middle of its foot at the origin. `modules` repeat along a row. */
export function facade(modules: readonly Module[], tone: Tone, columns: number, rows: number, edge = 2): Solid {
  const faces = Array.from({ length: columns * rows }, (_, index) => {
    const [column, row] = [index % columns, Math.floor(index / columns)];
    const corner = new Vector3((columns / 2 - column) * edge, row * edge, 0);
    const module = modules[(column + row * 2) % modules.length]!;
    return tile(corner, new Vector3(-edge, 0, 0), new Vector3(0, edge, 0), module, paintOf(tone));
  });
  return new Solid(faces, 5);
}

/** One picture of the trim sheet, with the middle of its lower edge at a place. */
export const panel = (module: Module, tone: Tone, width: number, high: number, x = 0, y = 0, z = 0): Solid =>
  facade([module], tone, 1, 1, 1).scale(width, high, 1).move(x, y, z);

function contoursOf(outline: string) {
  const paths: Path[] = [];
  for (const [, command, numbers] of outline.matchAll(/([MLHVQ])([^A-Z]*)/g)) {
    const values = numbers!.trim().split(' ').map(Number);
    if (command === 'M') paths.push(new Path().moveTo(values.shift()!, values.shift()!));
    const path = paths.at(-1)!;
    while (values.length > 0) {
      const first = values.shift()!;
      if (command === 'H') path.lineTo(first, path.currentPoint.y);
      else if (command === 'V') path.lineTo(path.currentPoint.x, first);
      else if (command === 'Q') path.quadraticCurveTo(first, values.shift()!, values.shift()!, values.shift()!);
      else path.lineTo(first, values.shift()!);
    }
  }
  return paths.map((path) => path.getPoints(1));
}

/** Flat text that faces the camera, centred on a place. Only characters of `art/glyphs.json` show. */
export function letters(text: string, tone: Tone, size: number, x = 0, y = 0, z = 0): Solid {
  const color = paintOf(tone);
  const faces: Face[] = [];
  let left = lettering(text, size).width / 2;
  for (const character of text) {
    const { width, letters: shapes } = lettering(character, size);
    const contours = contoursOf(shapes[0]!.path);
    const holes = contours.filter((contour) => ShapeUtils.area(contour) < 0);
    for (const outer of contours.filter((contour) => !holes.includes(contour))) {
      const inner = holes.filter(([start]) => isInside(start!, outer));
      const triangles = ShapeUtils.triangulateShape(outer, inner);
      const points = [outer, ...inner].flat();
      for (const triangle of triangles) {
        const flat = triangle.map((index) => points[index]!);
        const corners = (ShapeUtils.isClockWise(flat) ? flat : flat.reverse()).map(
          (point) => new Vector3(x + left - (point.x * size) / 1000, y - (point.y / 1000 + 0.39) * size, z),
        );
        faces.push({ corners, paint: color, lift: 0 });
      }
    }
    left -= width;
  }
  return new Solid(faces, 5);
}

function isInside({ x, y }: { x: number; y: number }, outline: readonly { x: number; y: number }[]): boolean {
  const crossings = outline.filter((a, index) => {
    const b = outline.at(index - 1)!;
    return a.y > y !== b.y > y && x < a.x + ((y - a.y) * (b.x - a.x)) / (b.y - a.y);
  });
  return crossings.length % 2 === 1;
}

/** A board with text, centred on a place. */
export const sign = (text: string, ink: Tone, back: Tone, size: number, x = 0, y = 0, z = 0): Solid[] => [
  slab(back, lettering(text, size).width + size * 0.6, size * 1.35, 0.12, x, y - size * 0.675, z),
  letters(text, ink, size, x, y, z - 0.08),
];

export function railing(tone: Tone, from: Point, to: Point, high = 0.9): Solid[] {
  const [start, end] = [vector(from), vector(to)];
  const spans = Math.max(1, Math.round(start.distanceTo(end) / 1.2));
  const above = (share: number, y: number): Point =>
    start
      .clone()
      .lerp(end, share)
      .add(new Vector3(0, y, 0))
      .toArray();
  return [
    ...[high, high / 2].map((y) => rod(tone, 0.04, above(0, y), above(1, y))),
    ...times(spans + 1, (post) => rod(tone, 0.05, above(post / spans, 0), above(post / spans, high))),
  ];
}

/** A lattice tower that stands on the origin. */
export const mast = (tone: Tone, foot: number, top: number, high: number, levels: number): Solid[] =>
  times(4, (side) => {
    const at = (level: number, x: number): Point => {
      const half = foot + ((top - foot) * level) / levels;
      return [x * half, (high * level) / levels, -half];
    };
    const braces = times(levels, (level) => [
      rod(tone, 0.05, at(level, 1), at(level + 1, -1)),
      rod(tone, 0.05, at(level, -1), at(level + 1, 1)),
      rod(tone, 0.06, at(level + 1, 1), at(level + 1, -1)),
    ]);
    return turned([rod(tone, 0.12, at(0, 1), at(levels, 1)), ...braces], 0, side * 90, 0);
  });

/** Steps that rise away from the camera. */
export const stairs = (tone: Tone, width: number, steps: number, x = 0, z = 0): Solid[] =>
  times(steps, (step) => slab(tone, width, 0.16 * (step + 1), 0.4, x, 0, z + step * 0.4).lift((step % 2) * 0.08));
