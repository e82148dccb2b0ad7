import { MathUtil, roundTo } from './MathUtil';

/** A place on the map's plane: the 3D scene's x and z. */
export interface Point {
  x: number;
  y: number;
}

/** Facing in degrees in [0, 360) from one map point to another. Equal points have none. */
export function getYAngle(from: Point, to: Point, offset = 90): number | undefined {
  const dx = to.x - from.x;
  const dy = to.y - from.y;
  if (dx === 0 && dy === 0) return undefined;
  const angle = MathUtil.radiansToAngle(MathUtil.fastAtan2ByMap(dy, -dx));
  return angle >= offset ? angle - offset : 360 + angle - offset;
}

/** The facing that a figure takes, in thousandths of a degree. */
export function getTarRotation(from: Point, to: Point): number | undefined {
  const angle = getYAngle(from, to);
  return angle === undefined ? undefined : Math.floor(angle * 1000) / 1000;
}

/** Turns a figure's transform towards a point. */
export function setRotation(transform: Point & { rotation: number }, point: Point): void {
  transform.rotation = getTarRotation(transform, point) ?? transform.rotation;
}

/** The point of a circle that lies nearest to a point outside of it. */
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
