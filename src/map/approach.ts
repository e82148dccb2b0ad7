import { getPosInTarCircle, type Point } from '#src/battle/rules/facing';

/** The large bosses of the camps block the ground up to this far beyond the distance at which a walker stops. */
const BODY = 2.5;
const STEP = 0.5;

/**
 * Returns where somebody who comes from `from` stops in front of a target: at the distance `reach`, or farther away if a
 * large body lies there. Undefined for somebody who is near enough already.
 */
export function pointInFrontOf(
  from: Point,
  target: Point,
  reach: number,
  canStand: (point: Point) => boolean | undefined,
): Point | undefined {
  for (let distance = reach; distance <= reach + BODY; distance += STEP) {
    const point = getPosInTarCircle(from, target, distance);
    if (!point || canStand(point)) return point;
  }
  return getPosInTarCircle(from, target, reach);
}
