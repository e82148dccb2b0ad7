import type { Point } from '#src/battle/rules/facing';
import { BaseComp, EAFCompType } from './Component';

/** A sprint or a jump. To start one, fill in the target and set `active`. Lengths are in map units. */
export class SpecialMotionComp extends BaseComp {
  active = false;
  /** The velocities are set: the first tick has run. */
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
  /** Share of the flight that the longer leg takes: the rise of a jump upwards, else the fall. */
  longJumpTimePer = 0.5;
  tarPos: Point & { h?: number } = { x: 0, y: 0, h: 0 };
  /** How far the apex lies above the higher end. */
  jumpHeight = 2;
  sprintSpeed = 10;
  /** Called once, when the move ends. */
  endCb?: () => void;

  constructor() {
    super(EAFCompType.SpecialMotion);
  }
}
