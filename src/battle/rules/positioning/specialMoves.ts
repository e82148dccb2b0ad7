/*
 * Moves a fighter to a point by jump or sprint instead of walking. The request is recorded in the
 * entity's SpecialMotion component, and the call returns while the move is still pending. Where it
 * cannot be recorded, the fighter is placed at the point at once. Either way the walking target
 * becomes the same point.
 */
import { set } from '#engine';
import { AnimComp, EAFCompType, type Entity, port, TransformComp } from '#src/ecs/core';
import { getTarRotation, type Point } from '../facing';
import { fightPort } from '../fightPort';

const SPEED = { jump: 10, sprint: 25 };

type Done = () => void;

/** Jumps to a point. A fighter that is not visible arrives immediately. */
export function jumpToV2(entity: Entity, point: Point, endCb?: Done): void {
  port.log.w('开始跳跃');
  const h = fightPort.getHeight(entity, point);
  // Without a height at the point, or without the components that `start` needs, `endCb` runs
  // before this call returns.
  if (h === undefined || !start(entity, { ...point, h }, true, endCb)) arriveAt(entity, point, endCb);
}

export function sprintEntityV2(entity: Entity, point: Point, endCb?: Done): void {
  port.log.w('开始冲刺');
  if (!start(entity, point, false, endCb)) arriveAt(entity, point, endCb);
}

/** Ends a jump or sprint where it is. */
export function stopSpecialMotion(entity: Entity): void {
  const move = entity[EAFCompType.SpecialMotion];
  if (!move?.active) return;
  const transform = entity[EAFCompType.Transform];
  if (move.isJump && transform) transform.isJump = false;
  // The callback is read before the fields are cleared and runs last, so a move that it starts on
  // the same component is not wiped here.
  const { endCb } = move;
  set(move, { active: false, isStarted: false, isJump: false, endCb: undefined });
  endCb?.();
}

function start(entity: Entity, point: Point & { h?: number }, isJump: boolean, endCb?: Done): boolean {
  const move = entity[EAFCompType.SpecialMotion];
  const transform = entity[EAFCompType.Transform];
  if (!move || !transform) return false;
  headFor(entity, point);
  TransformComp.setTransRot(entity, getTarRotation(transform, point));
  const sprintSpeed = isJump ? SPEED.jump : SPEED.sprint;
  // The point is copied, so a caller that changes its object later does not shift the destination.
  set(move, { active: true, isStarted: false, isJump, tarPos: { ...point }, sprintSpeed, endCb });
  return true;
}

function arriveAt(entity: Entity, point: Point, endCb?: Done): void {
  headFor(entity, point);
  const anim = entity[EAFCompType.Animation];
  if (anim) AnimComp.setAnimType(anim, anim.idleType);
  TransformComp.setTransPos(entity, { x: point.x, y: point.y });
  endCb?.();
}

/** Sets the target so that no walk is pending afterwards. */
function headFor(entity: Entity, { x, y }: Point): void {
  const ctrl = entity[EAFCompType.MotionCtrl];
  if (ctrl) set(ctrl, { targetPos: { x, y }, lastTarPos: { x, y } });
}
