import { type Comp, EAFCompType, getBaseComp } from './Component';
import type { Entity } from './Entity';
import { setRun, setStand } from './runAndStand';

export enum MOTION_STATE {
  /** Walking is off, as during jumps, sprints and death. */
  NONE,
  STAND,
  MOVING,
  /** The entity never moves and ignores every target. */
  STAY,
}

export interface MotionComp extends Comp {
  /** Map units per second. */
  vx: number;
  vy: number;
  speed: number;
  state: MOTION_STATE;
  collisionRadius: number;
}

export function getMotionComp(speed: number, collisionRadius: number): MotionComp {
  return { ...getBaseComp(EAFCompType.Motion), vx: 0, vy: 0, speed, state: MOTION_STATE.STAND, collisionRadius };
}

/** Also starts the animation of the new state: running or idle. */
export function setMotionState(entity: Entity, state: MOTION_STATE): void {
  const motion = entity[EAFCompType.Motion];
  if (!motion || motion.state === state) return;
  motion.state = state;
  if (state === MOTION_STATE.MOVING) setRun(entity);
  if (state === MOTION_STATE.STAND) setStand(entity);
}
