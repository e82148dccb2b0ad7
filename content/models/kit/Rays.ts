import type { Vector3 } from 'three';

/** A bounding volume hierarchy of triangles, for fast ray casts. */
export class Rays {
  private readonly triangles: Float64Array;
  private readonly boxes: Float64Array;
  /**
   * Two numbers per box. For a leaf: first triangle and triangle count. Otherwise: the second child's index, and the axis
   * along which the children lie as -1, -2 or -3. The first child follows its parent.
   */
  private readonly contents: Int32Array;

  constructor(triangles: readonly (readonly [Vector3, Vector3, Vector3])[]) {
    const order = triangles.map((corners, index) => {
      const [low, high] = [0, 3].map((side) =>
        [0, 1, 2].map((axis) => {
          const values = corners.map((corner) => corner.getComponent(axis));
          return side === 0 ? Math.min(...values) : Math.max(...values);
        }),
      ) as [number[], number[]];
      const middle = [0, 1, 2].map((axis) => corners.reduce((sum, corner) => sum + corner.getComponent(axis), 0));
      return { index, low, high, middle };
    });
    this.triangles = new Float64Array(triangles.length * 9);
    const boxes: number[] = [];
    const contents: number[] = [];
    const build = (from: number, to: number): void => {
      const box = new Box();
      for (let at = from; at < to; at++) box.add(order[at]!);
      boxes.push(...box.low, ...box.high);
      const place = contents.length;
      contents.push(from, to - from);
      if (to - from <= LEAF) return;
      const spans = box.high.map((high, axis) => high - box.low[axis]!);
      const axis = spans.indexOf(Math.max(...spans));
      const part = order.slice(from, to).sort((a, b) => a.middle[axis]! - b.middle[axis]!);
      for (let at = from; at < to; at++) order[at] = part[at - from]!;
      const split = from + bestSplit(part);
      build(from, split);
      contents[place] = contents.length / 2;
      contents[place + 1] = -1 - axis;
      build(split, to);
    };
    if (triangles.length > 0) build(0, triangles.length);
    this.boxes = Float64Array.from(boxes);
    this.contents = Int32Array.from(contents);
    order.forEach(({ index }, at) => {
      triangles[index]!.forEach((corner, which) => {
        corner.toArray(this.triangles, at * 9 + which * 3);
      });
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
    const ex = t[at + 3]! - ax;
    const ey = t[at + 4]! - ay;
    const ez = t[at + 5]! - az;
    const fx = t[at + 6]! - ax;
    const fy = t[at + 7]! - ay;
    const fz = t[at + 8]! - az;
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

interface Extent {
  readonly low: readonly number[];
  readonly high: readonly number[];
}

class Box implements Extent {
  readonly low = [1e9, 1e9, 1e9];
  readonly high = [-1e9, -1e9, -1e9];

  add({ low, high }: Extent): void {
    for (let axis = 0; axis < 3; axis++) {
      if (low[axis]! < this.low[axis]!) this.low[axis] = low[axis]!;
      if (high[axis]! > this.high[axis]!) this.high[axis] = high[axis]!;
    }
  }

  /** Half the surface. The chance that a ray hits the box grows with it. */
  get surface(): number {
    const [x, y, z] = this.high.map((high, axis) => high - this.low[axis]!) as [number, number, number];
    return x * y + y * z + z * x;
  }
}

/** Returns how many of the sorted triangles go into the first half, so that rays meet the fewest. */
function bestSplit(triangles: readonly Extent[]): number {
  const costs = new Float64Array(triangles.length);
  const below = new Box();
  for (let at = 1; at < triangles.length; at++) {
    below.add(triangles[at - 1]!);
    costs[at] = below.surface * at;
  }
  const above = new Box();
  let best = triangles.length >> 1;
  let least = Number.POSITIVE_INFINITY;
  for (let at = triangles.length - 1; at > 0; at--) {
    above.add(triangles[at]!);
    const cost = costs[at]! + above.surface * (triangles.length - at);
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
