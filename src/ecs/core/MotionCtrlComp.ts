import type { Point } from '#src/battle/rules/facing';
import { BaseComp, EAFCompType } from './Component';
import type { Entity } from './Entity';

/** Where a figure is going. */
export class MotionCtrlComp extends BaseComp {
  /** Points still to walk to; the last one is the next. */
  targetPoints: Point[] = [];
  targetPos: Point;
  /** The target that the figure last set out for; none for a new order. */
  lastTarPos: Point | null;
  isNavMove = false;
  isTarMove = false;
  isDirMove = false;
  /** Facing to take at the end of a target move. */
  needLookTar = false;
  lookTarAngle = 0;
  /** The fighter that this one means to act on. */
  targetEId = 0;
  /** The fighter that this one walks to. */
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
