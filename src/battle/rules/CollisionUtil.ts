import type { Point } from './facing';

export interface Circle extends Point {
  radius: number;
}

/** Geometry of the map's plane. */
export class CollisionUtil {
  /** Two circles overlap; touching is not enough. */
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

  /** Positive, negative or 0: the side of the line through `a` and `b` on which the point lies. */
  static getCross(a: Point, b: Point, point: Point): number {
    return (point.x - b.x) * (a.y - b.y) - (a.x - b.x) * (point.y - b.y);
  }
}
