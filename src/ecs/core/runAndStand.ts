import { AnimComp } from './AnimComp';
import { EAFCompType } from './Component';
import type { Entity } from './Entity';
import { port } from './port';

/** Returns true if the entity is running or will run from the next frame on. */
function isRunning(anim: AnimComp): boolean {
  if (anim.animName === 'run') return true;
  return anim.lastAnimName === 'run' && anim.animName !== anim.idleType;
}

/** Starts the run animation and its sound. */
export function setRun(entity: Entity): void {
  const anim = entity[EAFCompType.Animation];
  if (!anim || isRunning(anim)) return;
  AnimComp.setAnimType(anim, 'run');
  const info = entity[EAFCompType.RoleInfoComp];
  if (info) port.playSkillSound(info, 'run', 'riderun', true);
}

/** Stops the run animation and its sound. Any other animation continues. */
export function setStand(entity: Entity): void {
  const anim = entity[EAFCompType.Animation];
  if (!anim || !isRunning(anim)) return;
  AnimComp.setAnimType(anim, anim.idleType);
  const info = entity[EAFCompType.RoleInfoComp];
  if (info) port.playSkillSound(info, anim.idleType, 'run', false);
}
