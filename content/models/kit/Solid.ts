import { Euler, MathUtils, Matrix4, ShapeUtils, Vector2, Vector3 } from 'three';
import type { Paint } from './Paints';

export type Point = readonly [x: number, y: number, z: number];
export type Point2 = readonly [x: number, y: number];

export interface Face {
  /** Counter-clockwise as seen from outside. */
  readonly corners: readonly Vector3[];
  readonly paint: Paint;
  /** Brightness offset from its paint (negative is darker). Bevels use it as a highlight. */
  readonly lift: number;
  /** Texture coordinates, for scenery. */
  readonly uv?: readonly Point2[];
}

export const vector = ([x, y, z]: Point): Vector3 => new Vector3(x, y, z);

/** How much lighter bevelled edges are. */
const EDGE_LIFT = 0.16;

/** A mesh of flat faces. Faces that meet at less than `crease` degrees are smooth-shaded. */
export class Solid {
  constructor(
    readonly faces: readonly Face[],
    readonly crease = 42,
  ) {}

  static join(...solids: readonly Solid[]): Solid {
    return new Solid(
      solids.flatMap(({ faces }) => faces),
      solids[0]?.crease,
    );
  }

  /** Returns a copy with `change` applied to every vertex. */
  map(change: (corner: Vector3) => Vector3): Solid {
    return this.with((face) => ({ ...face, corners: face.corners.map((corner) => change(corner.clone())) }));
  }

  move(x: number, y: number, z: number): Solid {
    const by = new Vector3(x, y, z);
    return this.map((corner) => corner.add(by));
  }

  /** Rotates by angles in degrees, in the same order as sprites do. */
  turn(x: number, y: number, z: number): Solid {
    const [pitch, yaw, roll] = [x, y, z].map(MathUtils.degToRad) as [number, number, number];
    const by = new Matrix4().makeRotationFromEuler(new Euler(pitch, yaw, roll, 'YXZ'));
    return this.map((corner) => corner.applyMatrix4(by));
  }

  scale(x: number, y = x, z = x): Solid {
    const by = new Vector3(x, y, z);
    return this.map((corner) => corner.multiply(by));
  }

  /** Returns a copy mirrored left to right. */
  mirror(): Solid {
    return this.with((face) => ({
      ...face,
      corners: face.corners.map(({ x, y, z }) => new Vector3(-x, y, z)).reverse(),
      ...(face.uv && { uv: face.uv.toReversed() }),
    }));
  }

  /** Repaints the faces whose centre passes `where`. */
  paint(paint: Paint, where: (middle: Vector3) => boolean = () => true): Solid {
    return this.with((face) => (where(middleOf(face)) ? { ...face, paint } : face));
  }

  lift(by: number): Solid {
    return this.with((face) => ({ ...face, lift: face.lift + by }));
  }

  creased(degrees: number): Solid {
    return new Solid(this.faces, degrees);
  }

  with(change: (face: Face) => Face): Solid {
    return new Solid(this.faces.map(change), this.crease);
  }

  filter(keep: (middle: Vector3) => boolean): Solid {
    return new Solid(
      this.faces.filter((face) => keep(middleOf(face))),
      this.crease,
    );
  }
}

export const middleOf = ({ corners }: Pick<Face, 'corners'>): Vector3 =>
  corners.reduce((sum, corner) => sum.add(corner), new Vector3()).divideScalar(corners.length);

export function normalOf(corners: readonly Vector3[]): Vector3 {
  const normal = new Vector3();
  corners.forEach((a, index) => {
    const b = corners[(index + 1) % corners.length]!;
    normal.x += (a.y - b.y) * (a.z + b.z);
    normal.y += (a.z - b.z) * (a.x + b.x);
    normal.z += (a.x - b.x) * (a.y + b.y);
  });
  return normal.normalize();
}

/** Returns the faces of a convex solid around the origin, wound so that all face outwards. */
function outward(sides: readonly (readonly Vector3[])[], paint: Paint, lifts: readonly number[]): Face[] {
  return sides.map((side, index) => {
    const out = normalOf(side).dot(middleOf({ corners: side })) >= 0;
    return { corners: out ? side : side.toReversed(), paint, lift: lifts[index]! };
  });
}

/** A box centred on the origin, with optional bevelled edges. */
export function box(width: number, height: number, depth: number, paint: Paint, bevel = 0): Solid {
  const half = [width / 2, height / 2, depth / 2] as const;
  const cut = Math.min(bevel, ...half.map((edge) => edge * 0.98));
  /** Returns the corner's vertex on the side that faces along `axis`. */
  const corner = (signs: readonly number[], axis: number): Vector3 =>
    new Vector3(...signs.map((sign, at) => sign * (half[at]! - (at === axis ? 0 : cut))));
  const signs = [-1, 1];
  const sides: Vector3[][] = [];
  const lifts: number[] = [];
  const add = (lift: number, ...points: Vector3[]): void => {
    sides.push(points);
    lifts.push(lift);
  };
  const at = (axis: number, a: number, b: number, c: number): number[] => {
    const place = [0, 0, 0];
    place[axis] = a;
    place[(axis + 1) % 3] = b;
    place[(axis + 2) % 3] = c;
    return place;
  };
  for (const axis of [0, 1, 2]) {
    for (const a of signs) {
      add(
        0,
        ...[at(axis, a, -1, -1), at(axis, a, 1, -1), at(axis, a, 1, 1), at(axis, a, -1, 1)].map((s) => corner(s, axis)),
      );
    }
    if (!cut) continue;
    const [one, other] = [(axis + 1) % 3, (axis + 2) % 3];
    for (const b of signs) {
      for (const c of signs) {
        const [low, high] = [at(axis, -1, b, c), at(axis, 1, b, c)];
        add(EDGE_LIFT, corner(low, one), corner(high, one), corner(high, other), corner(low, other));
      }
    }
  }
  if (cut) {
    for (const x of signs) {
      for (const y of signs) {
        for (const z of signs) add(EDGE_LIFT, ...[0, 1, 2].map((axis) => corner([x, y, z], axis)));
      }
    }
  }
  return new Solid(outward(sides, paint, lifts), 20);
}

/** A closed line of points, counter-clockwise as seen from below. */
export type Ring = readonly Vector3[];

export interface Oval {
  readonly at: Point;
  /** Half its width and half its depth. */
  readonly size: readonly [x: number, z: number];
  /** 2 is an ellipse, higher is boxier. */
  readonly power?: number;
  /** Upward tilt of the front and of the left side, in degrees. */
  readonly tilt?: readonly [front: number, left: number];
}

export function oval({ at, size, power = 2, tilt = [0, 0] }: Oval, sides: number): Ring {
  const rise = tilt.map((angle) => Math.tan(MathUtils.degToRad(angle)));
  return Array.from({ length: sides }, (_, index) => {
    const angle = ((index + 0.5) / sides) * Math.PI * 2;
    const bent = (value: number): number => Math.sign(value) * Math.abs(value) ** (2 / power);
    const x = bent(Math.cos(angle)) * size[0];
    const z = bent(Math.sin(angle)) * size[1];
    return new Vector3(at[0] + x, at[1] + z * rise[0]! + x * rise[1]!, at[2] + z);
  });
}

export interface LoftOptions {
  /** Which ends are closed. */
  readonly caps?: 'both' | 'low' | 'high' | 'none';
  readonly crease?: number;
}

/** Lofts a surface over rings, bottom to top. Each band can have its own paint. */
export function loft(rings: readonly Ring[], paint: Paint | readonly Paint[], options: LoftOptions = {}): Solid {
  const { caps = 'both', crease = 60 } = options;
  const paints = Array.isArray(paint) ? (paint as readonly Paint[]) : [paint as Paint];
  const paintOf = (band: number): Paint => paints[Math.min(band, paints.length - 1)]!;
  const faces: Face[] = [];
  for (let band = 0; band + 1 < rings.length; band++) {
    const [low, high] = [rings[band]!, rings[band + 1]!];
    low.forEach((corner, index) => {
      const next = (index + 1) % low.length;
      const corners = [corner, high[index]!, high[next]!, low[next]!];
      faces.push({ corners: corners.filter(differs), paint: paintOf(band), lift: 0 });
    });
  }
  if (caps === 'both' || caps === 'low') faces.push({ corners: rings[0]!, paint: paintOf(0), lift: 0 });
  if (caps === 'both' || caps === 'high') {
    faces.push({ corners: rings.at(-1)!.toReversed(), paint: paintOf(rings.length - 2), lift: 0 });
  }
  return new Solid(
    faces.filter(({ corners }) => corners.length > 2),
    crease,
  );
}

const differs = (corner: Vector3, index: number, all: readonly Vector3[]): boolean =>
  corner.distanceToSquared(all[(index + 1) % all.length]!) > 1e-10;

/** A body of ovals, one above the other. */
export const column = (
  ovals: readonly Oval[],
  paint: Paint | readonly Paint[],
  sides = 10,
  options?: LoftOptions,
): Solid =>
  loft(
    ovals.map((one) => oval(one, sides)),
    paint,
    options,
  );

/** A round body on its axis: pairs of radius and height, from the lowest up. */
export const lathe = (
  profile: readonly Point2[],
  paint: Paint | readonly Paint[],
  sides = 12,
  options?: LoftOptions,
): Solid =>
  column(
    profile.map(([radius, y]) => ({ at: [0, y, 0], size: [radius, radius] })),
    paint,
    sides,
    options,
  );

export function ball(radius: number, paint: Paint, sides = 10): Solid {
  const steps = Math.max(3, Math.round(sides / 2));
  const profile = Array.from({ length: steps + 1 }, (_, step): Point2 => {
    const angle = (step / steps - 0.5) * Math.PI;
    return [Math.cos(angle) * radius, Math.sin(angle) * radius];
  });
  return lathe(profile, paint, sides, { caps: 'none', crease: 80 });
}

export interface TubeOptions extends LoftOptions {
  readonly sides?: number;
  /** Ratio of its second width to its first, for flat strands and straps. */
  readonly flat?: number;
  /** Direction that the flat side faces at the start. */
  readonly up?: Point;
}

/** A tube through points, with a radius at each. Used for hair, horns, cables and tentacles. */
export function tube(
  path: readonly Point[],
  radii: readonly number[],
  paint: Paint | readonly Paint[],
  { sides = 6, flat = 1, up = [0, 0, 1], ...options }: TubeOptions = {},
): Solid {
  const points = path.map(vector);
  const normal = vector(up);
  const rings = points.map((point, index) => {
    const along = (points[index + 1] ?? point)
      .clone()
      .sub(points[index - 1] ?? point)
      .normalize();
    normal.addScaledVector(along, -normal.dot(along)).normalize();
    const across = normal.clone().cross(along);
    const radius = radii[Math.min(index, radii.length - 1)]!;
    return Array.from({ length: sides }, (_, side) => {
      const angle = ((side + 0.5) / sides) * Math.PI * 2;
      return point
        .clone()
        .addScaledVector(normal, Math.cos(angle) * radius * flat)
        .addScaledVector(across, Math.sin(angle) * radius);
    });
  });
  return loft(rings, paint, options);
}

const cross2 = (a: Vector2, b: Vector2): number => a.x * b.y - a.y * b.x;

/** The outline moved inwards. */
function inset(outline: readonly Vector2[], by: number): Vector2[] {
  return outline.map((point, index) => {
    const before = outline.at(index - 1)!;
    const after = outline[(index + 1) % outline.length]!;
    const into = point.clone().sub(before).normalize();
    const out = after.clone().sub(point).normalize();
    const way = new Vector2(-into.y - out.y, into.x + out.x);
    const width = way.length() || 1;
    // Limits the offset, or sharp tips would overshoot.
    const reach = Math.min(by / Math.max(width / 2, 0.35), by * 2.5);
    return point.clone().addScaledVector(way.divideScalar(width), reach);
  });
}

/** A plate with this outline (x right, y up) and bevelled edges. Its front faces along z. */
export function plate(outline: readonly Point2[], depth: number, paint: Paint, bevel = 0): Solid {
  let line = outline.map(([x, y]) => new Vector2(x, y));
  const area = line.reduce((sum, point, index) => sum + cross2(point, line[(index + 1) % line.length]!), 0);
  if (area < 0) line = line.reverse();
  const inner = bevel ? inset(line, bevel) : line;
  const at = (points: readonly Vector2[], z: number): Vector3[] => points.map(({ x, y }) => new Vector3(x, y, z));
  const levels = bevel
    ? [at(inner, depth / 2), at(line, depth / 2 - bevel), at(line, bevel - depth / 2), at(inner, -depth / 2)]
    : [at(line, depth / 2), at(line, -depth / 2)];
  const faces: Face[] = [];
  for (let level = 0; level + 1 < levels.length; level++) {
    const [front, back] = [levels[level]!, levels[level + 1]!];
    const lift = bevel && level !== 1 ? EDGE_LIFT : 0;
    line.forEach((_, index) => {
      const next = (index + 1) % line.length;
      faces.push({ corners: [front[index]!, back[index]!, back[next]!, front[next]!], paint, lift });
    });
  }
  for (const [a, b, c] of ShapeUtils.triangulateShape(inner, []) as [number, number, number][]) {
    const [front, back] = [levels[0]!, levels.at(-1)!];
    faces.push({ corners: [front[a]!, front[b]!, front[c]!], paint, lift: 0 });
    faces.push({ corners: [back[c]!, back[b]!, back[a]!], paint, lift: 0 });
  }
  return new Solid(faces, 20);
}

/** Bends a solid that lies along x around a vertical axis `radius` behind it. */
export const wrap = (solid: Solid, radius: number): Solid =>
  solid.map(({ x, y, z }) => {
    const angle = x / radius;
    return new Vector3(Math.sin(angle) * (radius + z), y, Math.cos(angle) * (radius + z) - radius);
  });
