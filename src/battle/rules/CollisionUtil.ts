import type { Point } from './facing';
import { MathUtil } from './MathUtil';

export interface Circle extends Point {
  radius: number;
}

/** A rectangle that extends from the middle of its near side in a given direction. */
export interface Strip {
  start: Point;
  /** Degrees. */
  rotation: number;
  length: number;
  width: number;
}

/** The corners of a strip, and the cosine and sine that rotate it onto the x-axis. */
interface RectInfo {
  far: readonly [Point, Point];
  near: readonly [Point, Point];
  cos: number;
  sin: number;
}

/** 2D geometry on the map plane. */
export class CollisionUtil {
  /** Returns whether two circles overlap. Touching does not count. */
  static circleCircle(a: Circle, b: Circle): boolean {
    return CollisionUtil.getDisPow(a, b) < (a.radius + b.radius) ** 2;
  }

  /** Squared distance. */
  static getDisPow(a: Point, b: Point): number {
    return CollisionUtil.getDisPow2(a.x, a.y, b.x, b.y);
  }

  static getDisPow2(x1: number, y1: number, x2: number, y2: number): number {
    return (x1 - x2) ** 2 + (y1 - y2) ** 2;
  }

  /**
   * Returns a value whose sign gives the side of the line through `a` and `b` that the point is on, or 0 on the line.
   */
  static getCross(a: Point, b: Point, point: Point): number {
    return (point.x - b.x) * (a.y - b.y) - (a.x - b.x) * (point.y - b.y);
  }

  static getRectInfo({ start, rotation, length, width }: Strip): RectInfo {
    const radians = MathUtil.angleToRadians(rotation + 90);
    const cos = MathUtil.cosByMap(radians);
    const sin = MathUtil.sinByMap(radians);
    const end = { x: start.x - length * cos, y: start.y + length * sin };
    const half = acrossOf(start, end, width / 2);
    const sidesOf = ({ x, y }: Point): [Point, Point] => [
      { x: x + half.x, y: y + half.y },
      { x: x - half.x, y: y - half.y },
    ];
    return { far: sidesOf(end), near: sidesOf(start), cos, sin };
  }

  /** Touching counts as a collision. */
  static checkRectCircleCollision(strip: Strip, circle: Circle): boolean {
    const { far, near, cos, sin } = CollisionUtil.getRectInfo(strip);
    const { getCross } = CollisionUtil;
    const isBetweenEnds = getCross(far[1], far[0], circle) * getCross(near[0], near[1], circle) >= 0;
    if (isBetweenEnds && getCross(far[0], near[0], circle) * getCross(near[1], far[1], circle) >= 0) return true;

    // Work in a rotated frame where the strip lies along the x-axis, to the left of its start.
    const { start, length, width } = strip;
    const [dx, dy] = [circle.x - start.x, circle.y - start.y];
    const along = cos * dx - sin * dy;
    const across = cos * dy + sin * dx;
    const outAlong = along - Math.min(0, Math.max(-length, along));
    const outAcross = across - Math.min(width / 2, Math.max(-width / 2, across));
    return outAlong ** 2 + outAcross ** 2 <= circle.radius ** 2;
  }
}

/** Returns a vector of the given length perpendicular to a line. */
function acrossOf(start: Point, end: Point, length: number): Point {
  if (end.y === start.y) return { x: 0, y: length };
  const slope = -(end.x - start.x) / (end.y - start.y);
  const scale = length / MathUtil.sqrtByMap(1 + slope * slope);
  return { x: scale, y: slope * scale };
}
