import { MathUtil, roundTo } from './MathUtil';

/** A position on the map plane: x and z of the 3D scene. */
export interface Point {
  x: number;
  y: number;
}

/** Returns the facing from one map point to another in degrees in [0, 360), or undefined for equal points. */
export function getYAngle(from: Point, to: Point, offset = 90): number | undefined {
  const dx = to.x - from.x;
  const dy = to.y - from.y;
  if (dx === 0 && dy === 0) return undefined;
  const angle = MathUtil.radiansToAngle(MathUtil.fastAtan2ByMap(dy, -dx));
  return angle >= offset ? angle - offset : 360 + angle - offset;
}

/** Returns the facing in degrees, rounded down to three decimals. */
export function getTarRotation(from: Point, to: Point): number | undefined {
  const angle = getYAngle(from, to);
  return angle === undefined ? undefined : Math.floor(angle * 1000) / 1000;
}

/** Turns a transform towards a point. */
export function setRotation(transform: Point & { rotation: number }, point: Point): void {
  transform.rotation = getTarRotation(transform, point) ?? transform.rotation;
}

/** Returns the point on a circle that is nearest to a point outside it. */
export function getPosInTarCircle(
  point: Point,
  center: Point,
  radius: number,
  decimals = 3,
): (Point & { radians: number }) | undefined {
  const dx = point.x - center.x;
  const dy = point.y - center.y;
  if (dx * dx + dy * dy <= radius * radius) return undefined;
  const radians = roundTo(MathUtil.fastAtan2ByMap(dy, -dx), 2);
  return {
    x: roundTo(center.x - radius * MathUtil.cosByMap(radians), decimals),
    y: roundTo(center.y + radius * MathUtil.sinByMap(radians), decimals),
    radians,
  };
}
