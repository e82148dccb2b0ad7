import type { Vector3 } from 'three';

/** A bounding volume hierarchy of triangles, for fast ray casts. */
export class Rays {
  private readonly triangles: Float64Array;
  private readonly boxes: Float64Array;
  /** Two numbers per box: first triangle and triangle count for a leaf, otherwise the second child's index and 0. */
  private readonly contents: Int32Array;

  constructor(triangles: readonly (readonly [Vector3, Vector3, Vector3])[]) {
    const order = triangles.map((corners, index) => ({
      index,
      middle: [0, 1, 2].map((axis) => corners.reduce((sum, corner) => sum + corner.getComponent(axis), 0)),
    }));
    this.triangles = new Float64Array(triangles.length * 9);
    const boxes: number[] = [];
    const contents: number[] = [];
    const build = (from: number, to: number): void => {
      const box = boxes.length;
      boxes.push(1e9, 1e9, 1e9, -1e9, -1e9, -1e9);
      for (let at = from; at < to; at++) {
        for (const corner of triangles[order[at]!.index]!) {
          for (let axis = 0; axis < 3; axis++) {
            const value = corner.getComponent(axis);
            boxes[box + axis] = Math.min(boxes[box + axis]!, value);
            boxes[box + 3 + axis] = Math.max(boxes[box + 3 + axis]!, value);
          }
        }
      }
      const place = contents.length;
      contents.push(from, to - from);
      if (to - from <= 4) return;
      const spans = [0, 1, 2].map((axis) => boxes[box + 3 + axis]! - boxes[box + axis]!);
      const axis = spans.indexOf(Math.max(...spans));
      const part = order.slice(from, to).sort((a, b) => a.middle[axis]! - b.middle[axis]!);
      for (let at = from; at < to; at++) order[at] = part[at - from]!;
      const half = (from + to) >> 1;
      build(from, half);
      contents[place] = contents.length / 2;
      contents[place + 1] = 0;
      build(half, to);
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
    const ix = 1 / (dx || 1e-12);
    const iy = 1 / (dy || 1e-12);
    const iz = 1 / (dz || 1e-12);
    let nearest = far;
    let size = 0;
    if (contents.length === 0) return far;
    stack[size++] = 0;
    while (size > 0) {
      const box = stack[--size]!;
      const at = box * 6;
      const x1 = (boxes[at]! - ox) * ix;
      const x2 = (boxes[at + 3]! - ox) * ix;
      const y1 = (boxes[at + 1]! - oy) * iy;
      const y2 = (boxes[at + 4]! - oy) * iy;
      const z1 = (boxes[at + 2]! - oz) * iz;
      const z2 = (boxes[at + 5]! - oz) * iz;
      const enter = Math.max(Math.min(x1, x2), Math.min(y1, y2), Math.min(z1, z2), 0);
      const leave = Math.min(Math.max(x1, x2), Math.max(y1, y2), Math.max(z1, z2), nearest);
      if (enter > leave) continue;
      const first = contents[box * 2]!;
      const count = contents[box * 2 + 1]!;
      if (count === 0) {
        stack[size++] = box + 1;
        stack[size++] = first;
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

const stack = new Int32Array(128);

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
