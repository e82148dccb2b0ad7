import { set } from '#engine';
import type { Cell } from '#src/config/rows/Row';
import { EAFCompType, type Entity, port, type TransformComp } from '#src/ecs/core';
import { type Point, setRotation } from '../facing';
import { fightPort } from '../fightPort';
import { MathUtil } from '../MathUtil';
import type { SkillItem } from '../SkillItem';
import { getAttackPosition } from './attackPosition';
import { type Bounds, getSelfPosInRange, getTargetPos, isTaken, radiusOf } from './ring';

const BEHIND = 1;
/** Fighters may overlap this far, because places are rounded. */
const TOUCH = 0.1;

/** Returns the circle angle directly in front of a fighter. */
export const getEntityFrontRotation = (entity: Entity): number =>
  ((entity[EAFCompType.Transform]?.rotation ?? 0) + 90) % 360;

export const getEntityBackRotation = (entity: Entity): number => (getEntityFrontRotation(entity) + 180) % 360;

/** Teleports a fighter next to its target, behind it or in front of it. */
export function flashTo(
  entity: Entity,
  target: Entity | null | undefined,
  fighters: readonly Entity[],
  skill: SkillItem,
  bounds?: Bounds,
): void {
  const wrong = `闪现技能配置有误:${skill.id},${skill.desc ?? ''}`;
  const transform = target?.[EAFCompType.Transform];
  if (!skill.flash_to) {
    port.log.w(wrong);
    return;
  }
  if (!target || !transform) {
    port.log.w(`${wrong}, 目标没有sprite3d`);
    return;
  }
  const [side] = numbersOf(skill.flash_to);
  const degrees = (90 - (transform.rotation + (side === BEHIND ? 180 : 0))) % 360;
  const radians = MathUtil.angleToRadians(degrees);
  const reach = skill.skill_distance ?? 0;
  let point = getAttackPosition(radians, reach, entity, target, fighters, bounds);
  if (point && isTaken({ pos: point, radius: radiusOf(entity) - TOUCH }, fighters, entity)) {
    // Circle angles run the other way. 0 would mean no angle.
    const angle = (540 - degrees) % 360 || 360;
    point = getTargetPos(entity, target, fighters, reach, true, 360, angle, bounds) ?? point;
  }
  if (point) flashToPos(entity, point, skill, transform);
  else port.log.w('目标没有附件没有可用站位，需要切换目标');
}

/** Teleports a fighter to a point and cancels any pending move. */
export function flashToPos(entity: Entity, point: Point | undefined, skill?: SkillItem, lookAt?: TransformComp): void {
  const transform = entity[EAFCompType.Transform];
  if (!transform || !point || !Number.isFinite(point.x) || !Number.isFinite(point.y)) return;
  const { x, y } = point;
  const [first, second, nodeName] = skill?.flash_effect ?? [];
  // Play this before the move, so that the first effect stays at the old position.
  if (first || second) fightPort.playFlashEf(entity, [first ?? '', second ?? ''], nodeName ?? '');
  transform.x = x;
  transform.y = y;
  const ctrl = entity[EAFCompType.MotionCtrl];
  if (ctrl) set(ctrl, { targetPos: { x, y }, lastTarPos: { x, y } });
  if (lookAt) setRotation(transform, lookAt);
}

/** Teleports a fighter away, backwards unless the skill says otherwise. */
export function flashOut(entity: Entity, fighters: readonly Entity[], skill: SkillItem, bounds?: Bounds): void {
  if (!skill.flash_out) {
    port.log.w(`闪现技能配置有误:${skill.id},${skill.desc ?? ''}`);
    return;
  }
  const [distance, offset] = numbersOf(skill.flash_out);
  const angle = Math.floor(((getEntityFrontRotation(entity) + (offset || 180)) % 360) * 1000) / 1000;
  const away = (degrees?: number) => getSelfPosInRange(entity, fighters, distance || 1, 360, degrees, bounds);
  flashToPos(entity, away(angle) ?? away(), skill);
}

const numbersOf = (cell: Cell): number[] => (Array.isArray(cell) ? (cell as readonly Cell[]) : [cell]).map(Number);
