import { set } from '#engine';
import type { Point } from '#src/battle/rules/facing';
import { BaseComp, EAFCompType } from './Component';
import type { Entity } from './Entity';

/** A sprint or a jump. To start one, fill in the target and set `active`. Lengths are in map units. */
export class SpecialMotionComp extends BaseComp {
  active = false;
  /** True once the first tick has set the velocities. */
  isStarted = false;
  isJump = false;
  isJumpEnd = false;
  vx = 0;
  vy = 0;
  vh = 0;
  /** Vertical velocity from the apex on. */
  vh2 = 0;
  maxHeight = 0;
  vGravity = -3;
  /** Fraction of the flight time for the longer leg: the rise in an upward jump, otherwise the fall. */
  longJumpTimePer = 0.5;
  tarPos: Point & { h?: number } = { x: 0, y: 0, h: 0 };
  /** Height of the apex above the higher end point. */
  jumpHeight = 2;
  sprintSpeed = 10;
  /** Called once, when the move ends. */
  endCb?: () => void;

  constructor() {
    super(EAFCompType.SpecialMotion);
  }
}

/** Drops a sprint or jump without its end callback, which belongs to a fight that is over for the entity. */
export function dropSpecialMove(entity: Entity): void {
  const move = entity[EAFCompType.SpecialMotion];
  const transform = entity[EAFCompType.Transform];
  if (!move?.active) return;
  if (move.isJump && transform) transform.isJump = false;
  set(move, { active: false, isStarted: false, isJump: false, endCb: undefined });
}
