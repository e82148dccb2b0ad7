import { EAFCompType, type Entity, port } from '#src/ecs/core';
import { CollisionUtil } from '../CollisionUtil';
import { getPosInTarCircle, type Point } from '../facing';
import { MathUtil, roundTo } from '../MathUtil';

/** The area of a fighter, or the bounds of a fight. */
export interface RangeCircle {
  pos: Point;
  radius: number;
}

/** Null or undefined if the fight has no bounds. */
export type Bounds = RangeCircle | null | undefined;

export interface CentralAngles {
  o1centralAngle: number;
  o2centralAngle: number;
}

/** Approximate maximum angle in degrees between two positions that a search tries. */
const STEP = 10;
/** How far its target may move away before a walking fighter looks for another place. */
const GOAL_SLACK = 0.1;

// ── Circles ──

/** Circle angles count from the circle's left side, clockwise as the map is drawn. */
const onCircle = ({ x, y }: Point, radius: number, degrees: number, decimals: number): Point => {
  const radians = MathUtil.angleToRadians(degrees);
  return {
    x: roundTo(x - radius * MathUtil.cosByMap(radians), decimals),
    y: roundTo(y + radius * MathUtil.sinByMap(radians), decimals),
  };
};

export const getPointInCircle = ({ pos, radius }: RangeCircle, degrees: number): Point =>
  onCircle(pos, radius, degrees, 1);

const overlap = (a: RangeCircle, b: RangeCircle): boolean =>
  CollisionUtil.getDisPow(a.pos, b.pos) < (a.radius + b.radius) ** 2;

/** Returns the first obstacle that a circle overlaps. Touching is allowed. */
export function checkCollision(circle: RangeCircle, obstacles: readonly RangeCircle[]): RangeCircle | undefined {
  return obstacles.find((obstacle) => overlap(circle, obstacle));
}

/** Returns the circle's position, clamped to the fight's bounds. */
export function checkOutRangeCircle({ pos }: RangeCircle, bounds: Bounds): Point {
  const inside = bounds && getPosInTarCircle(pos, bounds.pos, bounds.radius);
  return inside ? { x: inside.x, y: inside.y } : pos;
}

const centralAngles = new Map<string, CentralAngles>();

/**
 * Returns the central angles, in degrees, of the intersection of a ring and a circle. The result is cached by the radii
 * alone, because the circle's centre is always on the ring.
 */
export function ccIntersectCentralAngle(ring: RangeCircle, circle: RangeCircle): CentralAngles | undefined {
  const { radius: r1 } = ring;
  const { radius: r2 } = circle;
  const key = `${r1},${r2}`;
  const known = centralAngles.get(key);
  if (known) return known;
  const distance = r1 === r2 ? r1 : MathUtil.sqrtByMap(CollisionUtil.getDisPow(ring.pos, circle.pos));
  if (distance <= r1 - r2) return undefined;
  const angle = (a: number, b: number) =>
    2 * MathUtil.radiansToAngle(Math.acos((a * a + distance * distance - b * b) / (2 * a * distance)));
  const angles = { o1centralAngle: angle(r1, r2), o2centralAngle: angle(r2, r1) };
  centralAngles.set(key, angles);
  return angles;
}

// ── Free positions ──

/**
 * Finds a free position on a ring around a circle, as close to `own` as possible. If the ring is full, smaller rings
 * are tried, down to `leastGap` from the circle. A fighter already inside the ring stays where it is.
 */
export function getPointInTarRange(
  own: RangeCircle,
  around: RangeCircle,
  obstacles: readonly RangeCircle[],
  radius: number,
  angleRange = 360,
  fixedAngle?: number,
  bounds?: Bounds,
  leastGap = 0,
  canFlip = false,
  canStand: (point: Point) => boolean = () => true,
): Point | undefined {
  const center = around.pos;
  const isFree = (pos: Point) => !checkCollision({ pos, radius: own.radius }, obstacles) && canStand(pos);
  const pull = (pos: Point) => checkOutRangeCircle({ pos, radius: own.radius }, bounds);

  let base: Point;
  let baseAngle: number;
  if (fixedAngle) {
    base = onCircle(center, radius, fixedAngle, 3);
    baseAngle = fixedAngle;
  } else {
    const nearest = getPosInTarCircle(own.pos, center, radius);
    if (!nearest) return { x: own.pos.x, y: own.pos.y };
    base = nearest;
    baseAngle = MathUtil.radiansToAngle(nearest.radians);
  }
  const pulled = pull(base);
  if (isFree(pulled)) return rounded(pulled);

  if (canFlip && overlap({ pos: pulled, radius: own.radius }, own)) {
    baseAngle += baseAngle < 180 ? 180 : -180;
    base = onCircle(center, radius, baseAngle, 3);
  }
  const covered = ccIntersectCentralAngle({ pos: center, radius }, { pos: base, radius: own.radius });
  const width = Math.floor(covered?.o1centralAngle ?? 0);
  if (!(width > 0)) return undefined;
  const step = Math.round(width / Math.max(1, Math.round(width / STEP)));
  for (let turn = step; 2 * turn <= angleRange; turn += step) {
    const free = [baseAngle - turn, baseAngle + turn]
      .map((degrees) => pull(getPointInCircle({ pos: center, radius }, degrees)))
      .filter(isFree);
    if (free.length > 0) return rounded(nearestTo(own.pos, free));
  }

  const narrower = radius - 2 * own.radius;
  if (own.radius <= 0 || narrower < own.radius + around.radius + leastGap) return undefined;
  const rest = [angleRange, fixedAngle, bounds, leastGap, canFlip, canStand] as const;
  return getPointInTarRange(own, around, obstacles, narrower, ...rest);
}

const rounded = ({ x, y }: Point): Point => ({ x: roundTo(x, 3), y: roundTo(y, 3) });

const nearestTo = (point: Point, [first, second]: readonly Point[]): Point =>
  second && CollisionUtil.getDisPow(point, second) < CollisionUtil.getDisPow(point, first!) ? second : first!;

// ── Fighter positions ──

export const radiusOf = (entity: Entity): number => entity[EAFCompType.Motion]?.collisionRadius ?? 0;

/** Returns the fighter's circle at its current position. */
export function circleOf(entity: Entity): RangeCircle {
  const { x, y } = entity[EAFCompType.Transform]!;
  return { pos: { x, y }, radius: radiusOf(entity) };
}

/** Returns the other fighters' circles at their destinations. */
const obstaclesOf = (fighters: readonly Entity[], ...without: Entity[]): RangeCircle[] =>
  fighters
    .filter((entity) => !without.includes(entity) && entity[EAFCompType.MotionCtrl])
    .map((entity) => ({ pos: entity[EAFCompType.MotionCtrl]!.targetPos, radius: radiusOf(entity) }));

/** Returns whether a circle overlaps the place at which a fighter stands or to which it is going. */
export const isTaken = (circle: RangeCircle, fighters: readonly Entity[], ...without: Entity[]): boolean =>
  checkCollision(circle, obstaclesOf(fighters, ...without)) !== undefined;

/** Finds a position from which a fighter can attack its target. */
export function getTargetPos(
  entity: Entity,
  target: Entity | null | undefined,
  fighters: readonly Entity[],
  attackDistance: number,
  useCurrentPos?: boolean,
  angleRange = 360,
  fixedAngle?: number,
  bounds?: Bounds,
): (Point & { h?: number }) | undefined {
  const own = circleOf(entity);
  if (!target) return own.pos;
  const { x, y, height: h } = target[EAFCompType.Transform]!;
  const center = useCurrentPos ? { x, y, h } : (target[EAFCompType.MotionCtrl]?.targetPos ?? { x, y });
  const around = { pos: center, radius: radiusOf(target) };
  const obstacles = obstaclesOf(fighters, entity, target);
  const radius = attackDistance + own.radius + around.radius;
  const range = angleRange || 360;
  // A fighter already in range would stop where it is, so one that is passing through another walks on to a free place.
  const isPassing = isTaken(own, fighters, entity);
  const angle = fixedAngle || (isPassing ? angleTo(own.pos, center) : undefined);
  const { targetPos: goal, mapId = 0 } = entity[EAFCompType.MotionCtrl] ?? {};
  // The bounds of the fight may push a place out of reach or into the target.
  const canStand = (pos: Point, room = 0) =>
    isWithin(pos, center, radius + GOAL_SLACK) &&
    !isWithin(pos, center, own.radius + around.radius - GOAL_SLACK) &&
    isOnGround({ pos, radius: room }, mapId);
  const isOnTheWay = isPassing || !isWithin(own.pos, center, radius);
  const canKeep = (pos: Point) =>
    isOnTheWay && !checkCollision({ pos, radius: own.radius }, obstacles) && canStand(pos);
  const find = (room: number, leastGap: number, within = bounds) =>
    getPointInTarRange(own, around, obstacles, radius, range, angle, within, leastGap, false, (pos) =>
      canStand(pos, room),
    );
  return firstOf([
    // With a new choice at every step, a fighter would go to and fro between places that are equally near.
    () => (goal && canKeep(goal) ? goal : undefined),
    () => find(own.radius, attackDistance / 2),
    // In a crowd, a tight place is better than one outside the bounds.
    () => find(0, 0),
    () => find(0, 0, null),
  ]);
}

/** Returns the place that the first successful attempt finds. */
export function firstOf(attempts: readonly (() => Point | undefined)[]): Point | undefined {
  for (const attempt of attempts) {
    const place = attempt();
    if (place) return place;
  }
  return undefined;
}

const isWithin = (point: Point, center: Point, radius: number): boolean =>
  CollisionUtil.getDisPow(point, center) < radius ** 2;

/** Returns whether a circle keeps to the part of the map that can be walked on, which is also the part in view. */
const isOnGround = ({ pos: { x, y }, radius }: RangeCircle, mapId: number): boolean =>
  [-radius, radius].every((side) => port.checkCanMove(x + side, y, mapId));

/** Returns the circle angle of a point, seen from the circle's centre. Never 0, which would mean no angle. */
const angleTo = (point: Point, center: Point): number =>
  MathUtil.radiansToAngle(Math.atan2(point.y - center.y, center.x - point.x)) || 360;

/**
 * Finds a position at a distance from the fighter. Without an angle, it is the fighter's own position. Somebody of
 * another size may need less room there.
 */
export function getSelfPosInRange(
  entity: Entity,
  fighters: readonly Entity[],
  distance: number,
  angleRange = 360,
  fixedAngle?: number,
  bounds?: Bounds,
  radius = radiusOf(entity),
): Point | undefined {
  const around = circleOf(entity);
  const own = { ...around, radius };
  const obstacles = obstaclesOf(fighters, entity);
  const mapId = entity[EAFCompType.MotionCtrl]?.mapId ?? 0;
  const find = (canStand?: (point: Point) => boolean) =>
    getPointInTarRange(
      own,
      around,
      obstacles,
      distance + around.radius,
      angleRange,
      fixedAngle,
      bounds,
      0,
      true,
      canStand,
    );
  return find((pos) => isOnGround({ pos, radius: own.radius }, mapId)) ?? find();
}
