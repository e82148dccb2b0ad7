import type { Point } from '#src/battle/rules/facing';
import { BaseComp, EAFCompType } from './Component';
import type { Entity } from './Entity';

/** An entity's movement target and path. */
export class MotionCtrlComp extends BaseComp {
  /** Points still to walk to; the last one is the next. */
  targetPoints: Point[] = [];
  targetPos: Point;
  /** The last target that the entity started walking to, or null after a new order. */
  lastTarPos: Point | null;
  isNavMove = false;
  isTarMove = false;
  isDirMove = false;
  /** Whether to turn to a given facing at the end of a target move. */
  needLookTar = false;
  lookTarAngle = 0;
  /** Entity id of the fighter that this one intends to act on. */
  targetEId = 0;
  /** Entity id of the fighter that this one is walking to. */
  lastTargetId = 0;

  constructor(
    position: Point,
    public mapId: number,
  ) {
    super(EAFCompType.MotionCtrl);
    this.targetPos = { x: position.x, y: position.y };
    this.lastTarPos = { x: position.x, y: position.y };
  }

  static setMapId(entity: Entity, mapId: number): void {
    const ctrl = entity[EAFCompType.MotionCtrl];
    if (ctrl) ctrl.mapId = mapId;
  }
}
