import type { Vector3 } from 'three';
import { fan } from './normals';

/** A bounding volume hierarchy of triangles, for fast ray casts. */
export class Rays {
  /** Of each triangle its first corner, and the edges from there to the other two. */
  private readonly triangles: Float64Array;
  /** The least and the greatest coordinates of each box. */
  private readonly boxes: Float64Array;
  /**
   * Two numbers per box. For a leaf: first triangle and triangle count. Otherwise: the second child's index, and the axis
   * along which the children lie as -1, -2 or -3. The first child follows its parent.
   */
  private readonly contents: Int32Array;

  /** The polygons are convex. */
  constructor(polygons: readonly (readonly Vector3[])[]) {
    const triangles = polygons.flatMap((corners) =>
      fan(corners.length).map(([a, b, c]) => [corners[a]!, corners[b]!, corners[c]!] as const),
    );
    const extents = new Float64Array(triangles.length * 6);
    const middles = new Float64Array(triangles.length * 3);
    triangles.forEach(([a, b, c], index) => {
      for (let axis = 0; axis < 3; axis++) {
        const [one, two, three] = [a.getComponent(axis), b.getComponent(axis), c.getComponent(axis)];
        extents[index * 6 + axis] = Math.min(one, two, three);
        extents[index * 6 + 3 + axis] = Math.max(one, two, three);
        middles[index * 3 + axis] = one + two + three;
      }
    });
    const order = Uint32Array.from(triangles.keys());
    const boxes = new Float64Array(triangles.length * 12);
    const contents = new Int32Array(triangles.length * 4);
    let count = 0;
    const build = (from: number, to: number): void => {
      const place = count++;
      const box = boxes.subarray(place * 6, place * 6 + 6);
      box.set(NOTHING);
      for (let at = from; at < to; at++) grow(box, extents, order[at]!);
      contents[place * 2] = from;
      contents[place * 2 + 1] = to - from;
      if (to - from <= LEAF) return;
      const spans = [0, 1, 2].map((axis) => box[axis + 3]! - box[axis]!);
      const axis = spans.indexOf(Math.max(...spans));
      const part = order.subarray(from, to).sort((a, b) => middles[a * 3 + axis]! - middles[b * 3 + axis]!);
      const split = from + bestSplit(part, extents);
      build(from, split);
      contents[place * 2] = count;
      contents[place * 2 + 1] = -1 - axis;
      build(split, to);
    };
    if (triangles.length > 0) build(0, triangles.length);
    this.boxes = boxes.slice(0, count * 6);
    this.contents = contents.slice(0, count * 2);
    this.triangles = new Float64Array(triangles.length * 9);
    order.forEach((index, at) => {
      const [a, b, c] = triangles[index]!;
      this.triangles.set([a.x, a.y, a.z, b.x - a.x, b.y - a.y, b.z - a.z, c.x - a.x, c.y - a.y, c.z - a.z], at * 9);
    });
  }

  /** Returns the distance to the nearest hit, or to any hit with `any`. Returns `far` if nothing is hit. */
  cast(ox: number, oy: number, oz: number, dx: number, dy: number, dz: number, far: number, any = false): number {
    const { boxes, contents } = this;
    if (contents.length === 0) return far;
    const ix = 1 / (dx || 1e-12);
    const iy = 1 / (dy || 1e-12);
    const iz = 1 / (dz || 1e-12);
    // Where a box holds the sides that the ray enters through. It leaves through the opposite ones.
    const sideX = ix > 0 ? 0 : 3;
    const sideY = iy > 0 ? 1 : 4;
    const sideZ = iz > 0 ? 2 : 5;
    let nearest = far;
    let size = 0;
    stack[size++] = 0;
    while (size > 0) {
      const box = stack[--size]!;
      const at = box * 6;
      let enter = (boxes[at + sideX]! - ox) * ix;
      const enterY = (boxes[at + sideY]! - oy) * iy;
      const enterZ = (boxes[at + sideZ]! - oz) * iz;
      if (enterY > enter) enter = enterY;
      if (enterZ > enter) enter = enterZ;
      if (enter > nearest) continue;
      let leave = (boxes[at + 3 - sideX]! - ox) * ix;
      const leaveY = (boxes[at + 5 - sideY]! - oy) * iy;
      const leaveZ = (boxes[at + 7 - sideZ]! - oz) * iz;
      if (leaveY < leave) leave = leaveY;
      if (leaveZ < leave) leave = leaveZ;
      if (leave < 0 || enter > leave) continue;
      const first = contents[box * 2]!;
      const count = contents[box * 2 + 1]!;
      if (count < 0) {
        // The nearer child goes first, as its hits rule out boxes behind them.
        const isForward = (count === -1 ? ix : count === -2 ? iy : iz) > 0;
        stack[size++] = isForward ? first : box + 1;
        stack[size++] = isForward ? box + 1 : first;
        continue;
      }
      for (let triangle = first; triangle < first + count; triangle++) {
        const hit = this.meet(triangle * 9, ox, oy, oz, dx, dy, dz);
        if (hit >= nearest) continue;
        nearest = hit;
        if (any) return hit;
      }
    }
    return nearest;
  }

  private meet(at: number, ox: number, oy: number, oz: number, dx: number, dy: number, dz: number): number {
    const t = this.triangles;
    const ax = t[at]!;
    const ay = t[at + 1]!;
    const az = t[at + 2]!;
    const ex = t[at + 3]!;
    const ey = t[at + 4]!;
    const ez = t[at + 5]!;
    const fx = t[at + 6]!;
    const fy = t[at + 7]!;
    const fz = t[at + 8]!;
    const px = dy * fz - dz * fy;
    const py = dz * fx - dx * fz;
    const pz = dx * fy - dy * fx;
    const det = ex * px + ey * py + ez * pz;
    if (det > -1e-14 && det < 1e-14) return Number.POSITIVE_INFINITY;
    const inverse = 1 / det;
    const sx = ox - ax;
    const sy = oy - ay;
    const sz = oz - az;
    const u = (sx * px + sy * py + sz * pz) * inverse;
    if (u < 0 || u > 1) return Number.POSITIVE_INFINITY;
    const qx = sy * ez - sz * ey;
    const qy = sz * ex - sx * ez;
    const qz = sx * ey - sy * ex;
    const v = (dx * qx + dy * qy + dz * qz) * inverse;
    if (v < 0 || u + v > 1) return Number.POSITIVE_INFINITY;
    const distance = (fx * qx + fy * qy + fz * qz) * inverse;
    return distance > 1e-6 ? distance : Number.POSITIVE_INFINITY;
  }
}

const stack = new Int32Array(512);

/** The most triangles that are tested one by one. */
const LEAF = 4;

/** A box that holds nothing yet. */
const NOTHING = [1e9, 1e9, 1e9, -1e9, -1e9, -1e9];

/** Grows a box by one of the extents. */
function grow(box: Float64Array, extents: Float64Array, index: number): void {
  for (let axis = 0; axis < 3; axis++) {
    const low = extents[index * 6 + axis]!;
    const high = extents[index * 6 + 3 + axis]!;
    if (low < box[axis]!) box[axis] = low;
    if (high > box[axis + 3]!) box[axis + 3] = high;
  }
}

/** For each triangle, half the surface of a box around all up to it. The chance that a ray hits the box grows with it. */
function surfaces(triangles: Uint32Array, extents: Float64Array): Float64Array {
  const box = Float64Array.from(NOTHING);
  return Float64Array.from(triangles, (index) => {
    grow(box, extents, index);
    const x = box[3]! - box[0]!;
    const y = box[4]! - box[1]!;
    const z = box[5]! - box[2]!;
    return x * y + y * z + z * x;
  });
}

/** Returns how many of the sorted triangles go into the first half, so that rays meet the fewest. */
function bestSplit(triangles: Uint32Array, extents: Float64Array): number {
  const count = triangles.length;
  const below = surfaces(triangles, extents);
  const above = surfaces(triangles.toReversed(), extents);
  let best = count >> 1;
  let least = Number.POSITIVE_INFINITY;
  for (let at = count - 1; at > 0; at--) {
    const cost = below[at - 1]! * at + above[count - at - 1]! * (count - at);
    if (cost >= least) continue;
    least = cost;
    best = at;
  }
  return best;
}

/** Sample directions over a hemisphere, weighted towards the normal. */
export const skyRays: readonly (readonly [x: number, y: number, z: number])[] = Array.from(
  { length: 24 },
  (_, index) => {
    const out = Math.sqrt(1 - (index + 0.5) / 24);
    const side = Math.sqrt(1 - out * out);
    const angle = index * 2.39996;
    return [Math.cos(angle) * side, out, Math.sin(angle) * side];
  },
);

/** Returns the fraction of the sky over a surface point that nothing within `reach` blocks. */
export function openness(rays: Rays, place: Vector3, normal: Vector3, reach: number, count = skyRays.length): number {
  const { x: nx, y: ny, z: nz } = normal;
  // Builds two tangents of the surface.
  const [ax, az] = Math.abs(ny) > 0.9 ? [1, 0] : [0, 0];
  const ay = ax ? 0 : 1;
  let [tx, ty, tz] = [ay * nz - az * ny, az * nx - ax * nz, ax * ny - ay * nx];
  const length = Math.hypot(tx, ty, tz) || 1;
  [tx, ty, tz] = [tx / length, ty / length, tz / length];
  const [bx, by, bz] = [ny * tz - nz * ty, nz * tx - nx * tz, nx * ty - ny * tx];
  const lift = reach * 0.004 + 0.0015;
  const [ox, oy, oz] = [place.x + nx * lift, place.y + ny * lift, place.z + nz * lift];
  let open = 0;
  const step = skyRays.length / count;
  for (let ray = 0; ray < count; ray++) {
    const way = skyRays[Math.floor(ray * step)]!;
    const sx = way[0];
    const sy = way[1];
    const sz = way[2];
    const dx = tx * sx + nx * sy + bx * sz;
    const dy = ty * sx + ny * sy + by * sz;
    const dz = tz * sx + nz * sy + bz * sz;
    open += Math.min(rays.cast(ox, oy, oz, dx, dy, dz, reach), reach) / reach;
  }
  return open / count;
}
