import { EAFCompType, type Entity, port } from '#src/ecs/core';
import { CollisionUtil } from '../CollisionUtil';
import type { Point } from '../facing';
import { type Bounds, circleOf, type RangeCircle, radiusOf } from './ring';

const TURN = 2 * Math.PI;

/** Normalizes an angle to [0, 2π). */
const wrap = (angle: number): number => ((angle % TURN) + TURN) % TURN;

/** Returns half the angle that a circle covers, seen from the given distance to its centre. */
const halfWidth = (distance: number, radius: number): number =>
  Math.acos((2 * distance ** 2 - radius ** 2) / (2 * distance ** 2));

/** Returns whether a circle collides with any fighter. */
export function isCollideWithEntities(
  fighters: readonly Entity[],
  point: Point,
  radius: number,
  skippedIds: readonly number[] = [],
): boolean {
  return fighters.some((entity) => {
    if (skippedIds.includes(entity.id)) return false;
    const other = circleOf(entity);
    return CollisionUtil.getDisPow(other.pos, point) < (other.radius + radius) ** 2;
  });
}

/** Returns the position at an angle (in radians, at most π) from the target, or a nearby one if that is taken. */
export function getAttackPosition(
  angle: number,
  attackDistance: number,
  entity: Entity,
  target: Entity,
  fighters: readonly Entity[],
  bounds?: Bounds,
): Point | undefined {
  if (angle > Math.PI) return undefined;
  const ownRadius = radiusOf(entity);
  const { pos: center, radius: targetRadius } = circleOf(target);
  const radius = attackDistance + ownRadius + targetRadius;
  const at = (radians: number): Point => ({
    x: center.x + Math.cos(radians) * radius,
    y: center.y + Math.sin(radians) * radius,
  });

  let point = at(angle);
  const mapId = entity[EAFCompType.MotionCtrl]?.mapId ?? 0;
  if (!port.checkCanMove(point.x, point.y, mapId)) {
    return getAttackPosition(angle + Math.PI, attackDistance, entity, target, fighters, bounds);
  }
  if (isCollideWithEntities(fighters, point, ownRadius, [entity.id, target.id])) {
    const others = fighters.filter(({ id }) => id !== entity.id && id !== target.id).map(circleOf);
    const free = passBlockers(angle, blockersOf(others, center, radius, ownRadius), halfWidth(radius, ownRadius));
    if (free === undefined) return undefined;
    const passed = at(free);
    // At the edge of the ground, a crowded place is better than one outside.
    if (port.checkCanMove(passed.x, passed.y, mapId)) point = passed;
  }
  return keepInside(point, ownRadius, bounds);
}

/** A fighter near the ring: its angle and half its angular width, seen from the ring's centre. */
interface Blocker {
  angle: number;
  half: number;
}

function blockersOf(others: readonly RangeCircle[], center: Point, radius: number, ownRadius: number): Blocker[] {
  return others.flatMap(({ pos, radius: size }) => {
    const distance = Math.sqrt(CollisionUtil.getDisPow(pos, center));
    if (distance - size >= radius + ownRadius || distance + size <= radius - ownRadius) return [];
    return { angle: wrap(Math.atan2(pos.y - center.y, pos.x - center.x)), half: halfWidth(distance, size) };
  });
}

/** Finds an angle clear of the blockers. One or two are passed on one side; with more, it looks for a gap. */
function passBlockers(angle: number, blockers: readonly Blocker[], ownHalf: number): number | undefined {
  const sidesOf = ({ angle: at, half }: Blocker) => [at - half - ownHalf, at + half + ownHalf] as const;
  if (blockers.length < 3) {
    const [first] = blockers;
    return first && sidesOf(first)[first.angle > angle ? 0 : 1];
  }
  const isFree = (candidate: number, of: Blocker) =>
    blockers.every((other) => {
      const apart = wrap(candidate - other.angle);
      return other === of || Math.min(apart, TURN - apart) >= other.half + ownHalf;
    });
  const wanted = wrap(angle);
  return blockers
    .flatMap((blocker) => sidesOf(blocker).filter((side) => isFree(side, blocker)))
    .reduce<number | undefined>(
      (best, side) => (best === undefined || Math.abs(side - wanted) < Math.abs(best - wanted) ? side : best),
      undefined,
    );
}

function keepInside(point: Point, ownRadius: number, bounds: Bounds): Point {
  if (!bounds) return point;
  const { pos, radius } = bounds;
  const distance = Math.sqrt(CollisionUtil.getDisPow(point, pos));
  if (distance <= radius) return point;
  const share = (radius - ownRadius) / distance;
  return { x: pos.x + (point.x - pos.x) * share, y: pos.y + (point.y - pos.y) * share };
}
