import {
  AnimComp,
  EAFCompType,
  type Entity,
  MOTION_STATE,
  MovementSystem,
  NODE,
  ROLE_STATE,
  RoleStateComp,
} from '#src/ecs/core';
import { MapUtitl } from '#src/map/MapUtitl';
import type { FieldFightScene } from '../FieldFightScene';
import type { Point } from '../rules/facing';
import { MoveAI } from '../rules/MoveAI';
import { SkillProcceser } from '../rules/SkillProcceser';
import { heroPlaces } from './waves';

/** Distance at which a hero without a normal attack stops in front of an enemy. */
const REACH = 2;

/** The fighters at the start of a wave. Enemies are in creation order. */
interface Fighters {
  readonly all: readonly Entity[];
  readonly enemies: readonly Entity[];
}

/** Moves the team to the next wave: it runs, jumps where the map has jump points, and charges. */
export class Advance {
  /** The next hero positions, taken from the end of the list. */
  private nowFieldHeroPoints: Point[] = [];
  private nextJumpPoints: readonly [from: Point, to: Point] | undefined;
  /** Heroes that have finished their jump. */
  private readonly landed = new Set<Entity>();

  constructor(
    private readonly fighters: () => Fighters,
    /** Called when a hero reaches the enemies. */
    private readonly onCharged: () => void,
  ) {}

  /** Returns the hero positions for the first wave. */
  gather(around: Point): readonly Point[] {
    this.nextJumpPoints = undefined;
    this.nowFieldHeroPoints = heroPlaces(around);
    return this.nowFieldHeroPoints;
  }

  takePlace(): Point | undefined {
    return this.nowFieldHeroPoints.pop();
  }

  /** Sends the heroes to a wave's position, or to the jump's take-off point first. */
  setOut(team: readonly Entity[], scene: FieldFightScene, from: number, to: number): void {
    const [takeOff, landing] = [scene.getNextJumpPoints(from), scene.getNextJumpPoints(to)];
    this.nextJumpPoints = takeOff && landing && [takeOff, landing];
    this.nowFieldHeroPoints = scene.getFieldNextHeroPointV2(to);
    this.landed.clear();
    let target: Point | undefined;
    for (const entity of team) {
      MoveAI.stopSpecialMotion(entity);
      target = takeOff && landing ? takeOff : (this.takePlace() ?? target);
      if (target) this.run(entity, target);
    }
  }

  /** Listener for `MovementSystem.onEntityNavEnd`. */
  arrive(entity: Entity): void {
    const isOnTheWay =
      entity[EAFCompType.RoleState]?.stateTypes.includes(ROLE_STATE.NONE) &&
      entity[EAFCompType.Motion]?.state === MOTION_STATE.STAND &&
      !entity[EAFCompType.SpecialMotion]?.active;
    if (!isOnTheWay) return;
    if (this.nextJumpPoints && !this.landed.has(entity)) this.leap(entity, this.nextJumpPoints[1]);
    else this.charge(entity);
  }

  private run(entity: Entity, target: Point): void {
    const { x, y } = entity[EAFCompType.Transform]!;
    const path = MapUtitl.ins.findPath(m.ecsCtrl.curMapId, { x, y }, target);
    if (path.length > 0) {
      MovementSystem.setNavMovePoints(entity, path);
      return;
    }
    ELog.w('卡在障碍里了');
    // The following jump or charge gets the hero out of the obstacle.
    this.arrive(entity);
  }

  private leap(entity: Entity, landing: Point): void {
    MovementSystem.setMotionState(entity, MOTION_STATE.NONE);
    MoveAI.jumpToV2(entity, landing, () => {
      this.landed.add(entity);
      MovementSystem.setMotionState(entity, MOTION_STATE.STAND);
      const place = this.takePlace();
      if (place) this.run(entity, place);
      else this.charge(entity);
      ELog.d('跳跃结束');
    });
  }

  private charge(entity: Entity): void {
    const { all, enemies } = this.fighters();
    const target = enemies.find((enemy) => enemy[NODE]);
    const reach = SkillProcceser.getNormalSkill(entity)?.skill_distance ?? REACH;
    const place =
      MoveAI.getTargetPos(entity, target, all, reach, true) ?? (target && MoveAI.skillForward(entity, target, reach));
    MovementSystem.setMotionState(entity, MOTION_STATE.NONE);
    const fight = (): void => {
      AnimComp.setEntityAnimType(entity, entity[EAFCompType.Animation]?.idleType);
      RoleStateComp.setEntityStateType(entity, ROLE_STATE.FIGHT);
      MovementSystem.setMotionState(entity, MOTION_STATE.STAND);
      this.onCharged();
    };
    if (place) MoveAI.sprintEntityV2(entity, place, fight);
    else fight();
  }
}
