import { EAFCompType, type ECSWorld, type Entity, MOTION_STATE, MovementSystem } from '#src/ecs/core';
import { CollisionUtil } from './CollisionUtil';
import { getPosInTarCircle, getTarRotation, type Point, setRotation } from './facing';
import { MathUtil, roundTo } from './MathUtil';
import * as attack from './positioning/attackPosition';
import * as flash from './positioning/flash';
import * as ring from './positioning/ring';
import * as special from './positioning/specialMoves';
import * as stands from './positioning/standPoints';
import type { SkillItem } from './SkillItem';

/** How far beyond its reach a fighter still attacks from where it stands. */
const SLACK = 0.1;

/** Positions fighters on the battle map. */
export class MoveAI {
  /** Bounds of the running fight. The code that starts a fight sets them, and clears them at the end. */
  static posRangeCircle: ring.Bounds = null;

  static resetPosRangeCircle(): void {
    MoveAI.posRangeCircle = null;
  }

  // ── Moving into range ──

  /** Moves the fighter one step towards its target. Clears the walk target once the fighter is in range. */
  static gotoSkillTarFighter(
    skill: SkillItem | null | undefined,
    entity: Entity,
    fighters: readonly Entity[],
    world: ECSWorld,
  ): void {
    const ctrl = entity[EAFCompType.MotionCtrl];
    const target = ctrl && world.getEntityById(ctrl.targetEId);
    if (!target || target === entity) return;
    if (skill?.flash_to) {
      flash.flashTo(entity, target, fighters, skill, MoveAI.posRangeCircle);
    } else if (MoveAI.walkIntoReach(entity, target, fighters, skill?.skill_distance ?? 0)) {
      ctrl.lastTargetId = ctrl.targetEId;
      return;
    }
    // The target may have come closer than the place to which the fighter was walking.
    if (ctrl.isTarMove) MovementSystem.stopTarMove(entity);
    ctrl.targetEId = 0;
    ctrl.lastTargetId = 0;
  }

  private static walkIntoReach(entity: Entity, target: Entity, fighters: readonly Entity[], reach: number): boolean {
    if (entity[EAFCompType.Motion]?.state === MOTION_STATE.STAY) return false;
    const { pos, radius } = ring.circleOf(entity);
    if (MoveAI.outAttackRange(entity, target, reach) <= SLACK) {
      // A fighter that is passing through another walks on, and strikes when it has arrived.
      const { isTarMove, targetPos } = entity[EAFCompType.MotionCtrl]!;
      if (!isTarMove || !ring.isTaken({ pos, radius }, fighters, entity)) return false;
      if (!ring.isTaken({ pos: targetPos, radius }, fighters, entity)) return true;
    }
    const findPoint = (distance: number) =>
      ring.getTargetPos(entity, target, fighters, distance, false, 360, undefined, MoveAI.posRangeCircle);
    /** Where to strike from if there is no room at the target, unless the fighter stands there already. */
    const inSecondRow = () => {
      const place = findPoint(reach + 2 * radius);
      return place?.x === pos.x && place.y === pos.y ? undefined : place;
    };
    const point = ring.firstOf([() => findPoint(reach), inSecondRow]);
    if (!point) return false;
    setRotation(entity[EAFCompType.Transform]!, point);
    MovementSystem.setLookTarMove(entity, point, target[EAFCompType.Transform]);
    return true;
  }

  /** Returns how much closer a fighter must get to reach its target. */
  static outAttackRange(entity: Entity, target: Entity, attackDistance: number): number {
    const from = ring.circleOf(entity);
    const to = ring.circleOf(target);
    const distance = MathUtil.sqrtByMap(CollisionUtil.getDisPow(from.pos, to.pos));
    return distance - attackDistance - from.radius - to.radius;
  }

  /** Returns the point behind the target at the fighter's attack distance. */
  static skillForward(entity: Entity, target: Entity, attackDistance: number): Point {
    const from = ring.circleOf(entity);
    const to = ring.circleOf(target);
    const distance = MathUtil.sqrtByMap(CollisionUtil.getDisPow(from.pos, to.pos));
    const share = distance > 0 ? (attackDistance + from.radius + to.radius) / distance : 0;
    return { x: to.pos.x + (to.pos.x - from.pos.x) * share, y: to.pos.y + (to.pos.y - from.pos.y) * share };
  }

  static getRoundPos({ x, y }: Point, decimals = 1): Point {
    return { x: roundTo(x, decimals), y: roundTo(y, decimals) };
  }

  static readonly getTargetPos = ring.getTargetPos;
  static readonly getSelfPosInRange = ring.getSelfPosInRange;
  static readonly getPointInTarRange = ring.getPointInTarRange;
  static readonly getPointInCircle = ring.getPointInCircle;
  static readonly ccIntersectCentralAngle = ring.ccIntersectCentralAngle;
  static readonly checkCollision = ring.checkCollision;
  static readonly isTaken = ring.isTaken;
  static readonly checkOutRangeCircle = ring.checkOutRangeCircle;
  static readonly getPosInTarCircle = getPosInTarCircle;
  static readonly getAttackPosition = attack.getAttackPosition;
  static readonly isCollideWithEntities = attack.isCollideWithEntities;

  // ── Teleports, jumps and sprints ──

  static readonly flashTo = flash.flashTo;
  static readonly flashToPos = flash.flashToPos;
  static readonly flashOut = flash.flashOut;
  static readonly jumpToV2 = special.jumpToV2;
  static readonly sprintEntityV2 = special.sprintEntityV2;
  static readonly stopSpecialMotion = special.stopSpecialMotion;

  // ── Facing ──

  static readonly setRotation = setRotation;
  static readonly getTarRotation = getTarRotation;
  static readonly getEntityFrontRotation = flash.getEntityFrontRotation;
  static readonly getEntityBackRotation = flash.getEntityBackRotation;

  // ── Team positions ──

  static readonly createGrid = stands.createGrid;
  static readonly getDirFromPos = stands.getDirFromPos;
  static readonly getCfgStandInternel = stands.getCfgStandInternel;
  static readonly getStandPointsByMapIdAndPId = stands.getStandPointsByMapIdAndPId;
  static readonly createStandPointsV2 = stands.createStandPointsV2;
  static readonly centreRows = stands.centreRows;
}
