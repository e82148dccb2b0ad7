import { Signal, set } from '#engine';
import { getTarRotation, type Point, setRotation } from '#src/battle/rules/facing';
import { MathUtil, roundTo } from '#src/battle/rules/MathUtil';
import { EAFCompType, NODE } from './Component';
import { ECSWorld, getComp } from './ECSWorld';
import type { Entity } from './Entity';
import { MOTION_STATE, type MotionComp, setMotionState } from './MotionComp';
import type { MotionCtrlComp } from './MotionCtrlComp';
import { port } from './port';
import { setStand } from './runAndStand';
import { dropSpecialMove } from './SpecialMotionComp';
import type { System } from './System';
import type { TransformComp } from './TransformComp';

const MOVING_KIND = [EAFCompType.Motion, EAFCompType.Transform, EAFCompType.MotionCtrl].join();
/** Squared distance at which a walker turns to the next point of its path. */
const NEXT_POINT = 0.2;
/** Squared distances: between two footprints, and from the last one to the goal. */
const PRINT_STEP = 3;
const PRINT_GOAL = 2;

/**
 * Moves entities to a point, along a path or in the joystick's direction, one tick at a time. Only entities with a
 * node, which are the visible ones, move.
 */
export class MovementSystem implements System {
  static readonly _name = 'MovementSystem';
  /** Fired when an entity reaches the end of its path. */
  static readonly onEntityNavEnd = new Signal<[entityId?: number]>();
  /** Fired when a target move ends. */
  static readonly onEntityMoveEnd = new Signal<[entityId: number]>();

  enable = false;
  private entities: readonly Entity[] = [];

  constructor(private readonly world: ECSWorld) {}

  onRegister(): void {
    this.entities = this.world.getKindByType(MOVING_KIND);
    ECSWorld.onTickUpdate.add(this.update, this);
  }

  update(seconds: number): void {
    if (!this.enable) return;
    // Loop by index, because a listener may remove entities from the list.
    for (let i = 0; i < this.entities.length; i++) moveEntity(this.entities[i]!, seconds);
  }

  /** Walks a path given in reverse order. The list is consumed. */
  static setNavMovePoints(entity: Entity, points: Point[] | undefined): void {
    const motion = entity[EAFCompType.Motion];
    const ctrl = entity[EAFCompType.MotionCtrl];
    const first = points?.pop();
    if (!motion || !ctrl || !points || !first) return;
    ctrl.targetPoints = points;
    MovementSystem.setTargetMove(motion, ctrl, first);
    ctrl.isNavMove = true;
  }

  /** Walks to a point and then looks at another. */
  static setLookTarMove(entity: Entity, point: Point | undefined, lookAt?: Point): void {
    const motion = entity[EAFCompType.Motion];
    const ctrl = entity[EAFCompType.MotionCtrl];
    if (!motion || !ctrl || !point) return;
    ctrl.isTarMove = true;
    MovementSystem.setTargetMove(motion, ctrl, point);
    const angle = lookAt && getTarRotation(point, lookAt);
    if (angle === undefined) return;
    ctrl.lookTarAngle = angle;
    ctrl.needLookTar = true;
  }

  static setTargetMove(motion: MotionComp, ctrl: MotionCtrlComp, point: Point): void {
    if (motion.state === MOTION_STATE.STAY) return;
    // Bypass setMotionState, so that the run animation continues between path points.
    motion.state = MOTION_STATE.STAND;
    MovementSystem.setTargetPos(ctrl, point);
  }

  static setTargetPos(ctrl: MotionCtrlComp, point: Point): void {
    ctrl.lastTarPos = null;
    ctrl.targetPos = point;
  }

  static setEntityIsTarMove(entity: Entity): void {
    const ctrl = entity[EAFCompType.MotionCtrl];
    if (ctrl) MovementSystem.setIsTarMove(ctrl);
  }

  static setIsTarMove(ctrl: MotionCtrlComp): void {
    ctrl.isTarMove = true;
  }

  static stopTarMove(entity: Entity, keepModelStill = false): void {
    const ctrl = entity[EAFCompType.MotionCtrl];
    const transform = entity[EAFCompType.Transform];
    halt(entity);
    if (ctrl) ctrl.isTarMove = false;
    if (transform) transform.stopUpdate = keepModelStill;
  }

  static stopNavMove(entity: Entity): void {
    MovementSystem.stopTarMove(entity);
    dropPath(entity[EAFCompType.MotionCtrl]);
  }

  /** Walks where the joystick points: 90 right, 180 down, 270 left, 360 up, as the camera sees it. */
  static setDirMove(entity: Entity, degrees: number): void {
    const transform = getComp(entity, EAFCompType.Transform);
    const motion = getComp(entity, EAFCompType.Motion);
    const ctrl = getComp(entity, EAFCompType.MotionCtrl);
    if (!transform || !motion || !ctrl) return;
    const { camFocusRotation } = transform;
    const direction = camFocusRotation === undefined ? degrees : degrees - camFocusRotation + 180;
    const radians = MathUtil.angleToRadians(direction - 90);
    transform.rotation = -direction;
    dropPath(ctrl);
    ctrl.isDirMove = true;
    setMotionState(entity, MOTION_STATE.MOVING);
    motion.vx = -motion.speed * MathUtil.cosByMap(radians);
    motion.vy = -motion.speed * MathUtil.sinByMap(radians);
  }

  static stopDirMove(entity: Entity): void {
    const ctrl = entity[EAFCompType.MotionCtrl];
    halt(entity);
    if (ctrl) ctrl.isDirMove = false;
  }

  /** Places an entity and cancels all its moves. */
  static resetEntityMotionAndTrans(entity: Entity, point: Point = { x: 0, y: 0 }, height = 1): void {
    const transform = entity[EAFCompType.Transform];
    const ctrl = entity[EAFCompType.MotionCtrl];
    dropSpecialMove(entity);
    if (transform) set(transform, { x: point.x, y: point.y, height, isJump: false });
    halt(entity);
    if (!ctrl) return;
    dropPath(ctrl);
    set(ctrl, { isTarMove: false, isDirMove: false, lastTargetId: 0, targetEId: 0 });
  }

  static readonly setMotionState = setMotionState;
}

/** Moves an entity by one tick. It must have all movement components. */
export function moveEntity(entity: Entity, seconds: number): void {
  if (!entity[NODE]) return;
  const motion = entity[EAFCompType.Motion]!;
  const transform = entity[EAFCompType.Transform]!;
  const ctrl = entity[EAFCompType.MotionCtrl]!;
  if (motion.state === MOTION_STATE.NONE) {
    forgetFootprint(entity);
    return;
  }
  if (entity[EAFCompType.RoleState]?.unableMove) {
    pause(entity, motion, ctrl);
    return;
  }
  if (ctrl.isNavMove && ctrl.targetPoints.length > 0 && squaredDistance(transform, ctrl.targetPos) < NEXT_POINT) {
    MovementSystem.setTargetMove(motion, ctrl, ctrl.targetPoints.pop()!);
  }
  if (motion.state === MOTION_STATE.STAND) {
    forgetFootprint(entity);
    setOut(entity, motion, transform, ctrl);
  }
  if (motion.state !== MOTION_STATE.MOVING) return;
  if (motion.vx === 0 && motion.vy === 0) {
    arrive(entity, transform, ctrl);
  } else {
    advance(motion, transform, ctrl, seconds);
    leaveFootprint(entity, transform, ctrl);
  }
}

/** Halts an entity that cannot move now. It sets out again as soon as it can. */
function pause(entity: Entity, motion: MotionComp, ctrl: MotionCtrlComp): void {
  if (motion.state !== MOTION_STATE.MOVING) return;
  setMotionState(entity, MOTION_STATE.STAND);
  motion.vx = motion.vy = 0;
  ctrl.lastTarPos = null;
}

/** Starts walking if the target has changed. An entity already at the target arrives immediately. */
function setOut(entity: Entity, motion: MotionComp, transform: TransformComp, ctrl: MotionCtrlComp): void {
  const { targetPos, lastTarPos } = ctrl;
  if (lastTarPos && lastTarPos.x === targetPos.x && lastTarPos.y === targetPos.y) return;
  ctrl.lastTarPos = { x: targetPos.x, y: targetPos.y };
  const dx = targetPos.x - transform.x;
  const dy = targetPos.y - transform.y;
  const distance = Math.sqrt(dx * dx + dy * dy);
  if (distance === 0) {
    // If a walk was cancelled midway, the entity is still running.
    motion.vx = motion.vy = 0;
    setStand(entity);
    arrive(entity, transform, ctrl);
    return;
  }
  setRotation(transform, targetPos);
  motion.vx = roundTo((dx / distance) * motion.speed, 4);
  motion.vy = roundTo((dy / distance) * motion.speed, 4);
  setMotionState(entity, MOTION_STATE.MOVING);
}

function advance(motion: MotionComp, transform: TransformComp, ctrl: MotionCtrlComp, seconds: number): void {
  const x = roundTo(transform.x + motion.vx * seconds, 10);
  const y = roundTo(transform.y + motion.vy * seconds, 10);
  if (ctrl.isDirMove) {
    if (!canStep(transform, { x, y }, ctrl.mapId)) return;
    transform.x = x;
    transform.y = y;
    return;
  }
  const { targetPos } = ctrl;
  const hasReachedX = motion.vx >= 0 ? x >= targetPos.x : x <= targetPos.x;
  const hasReachedY = motion.vy >= 0 ? y >= targetPos.y : y <= targetPos.y;
  transform.x = hasReachedX ? targetPos.x : x;
  transform.y = hasReachedY ? targetPos.y : y;
  if (hasReachedX) motion.vx = 0;
  if (hasReachedY) motion.vy = 0;
}

/**
 * Whether the joystick may take this step. A path may cut the corner of a blocked cell, and whoever stops there can still
 * leave that cell, but not for another blocked one.
 */
function canStep(from: Point, to: Point, mapId: number): boolean {
  return isSameCell(from, to) || !!port.checkCanMove(to.x, to.y, mapId);
}

/** The grid's columns count from 0 towards negative x. */
const isSameCell = (a: Point, b: Point): boolean =>
  Math.floor(Math.abs(a.x)) === Math.floor(Math.abs(b.x)) && Math.floor(a.y) === Math.floor(b.y);

function arrive(entity: Entity, transform: TransformComp, ctrl: MotionCtrlComp): void {
  setMotionState(entity, MOTION_STATE.STAND);
  forgetFootprint(entity);
  if (ctrl.isNavMove && ctrl.targetPoints.length === 0) {
    ctrl.isNavMove = false;
    MovementSystem.onEntityNavEnd.dispatch(entity.id);
  } else if (ctrl.isTarMove) {
    ctrl.isTarMove = false;
    ctrl.lastTargetId = 0;
    if (ctrl.needLookTar) transform.rotation = ctrl.lookTarAngle;
    ctrl.needLookTar = false;
    MovementSystem.onEntityMoveEnd.dispatch(entity.id);
  }
}

/** Stops the entity and clears its target. */
function halt(entity: Entity): void {
  const motion = entity[EAFCompType.Motion];
  const transform = entity[EAFCompType.Transform];
  const ctrl = entity[EAFCompType.MotionCtrl];
  setMotionState(entity, MOTION_STATE.STAND);
  if (motion) motion.vx = motion.vy = 0;
  if (!transform || !ctrl) return;
  ctrl.targetPos = { x: transform.x, y: transform.y };
  ctrl.lastTarPos = { x: transform.x, y: transform.y };
}

function dropPath(ctrl: MotionCtrlComp | undefined): void {
  if (!ctrl) return;
  ctrl.isNavMove = false;
  ctrl.targetPoints = [];
}

function forgetFootprint(entity: Entity): void {
  const foot = entity[EAFCompType.FootShowComp];
  if (foot) foot.transx = foot.transy = 0;
}

function leaveFootprint(entity: Entity, transform: TransformComp, ctrl: MotionCtrlComp): void {
  const foot = entity[EAFCompType.FootShowComp];
  if (!foot?.modelRes) return;
  const goal = ctrl.targetPoints.at(-1) ?? ctrl.targetPos;
  if (squaredDistance(transform, goal) < PRINT_GOAL) return;
  const { transx: x = 0, transy: y = 0 } = foot;
  if ((x || y) && squaredDistance(transform, { x, y }) < PRINT_STEP) return;
  foot.transx = transform.x;
  foot.transy = transform.y;
  port.playFootEffect(entity);
}

function squaredDistance(a: Point, b: Point): number {
  return (a.x - b.x) ** 2 + (a.y - b.y) ** 2;
}
