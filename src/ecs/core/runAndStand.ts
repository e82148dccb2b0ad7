import { AnimComp } from './AnimComp';
import { EAFCompType } from './Component';
import type { Entity } from './Entity';
import { port } from './port';

/** True when the figure runs, or is to run from the next frame on. */
function isRunning(anim: AnimComp): boolean {
  if (anim.animName === 'run') return true;
  return anim.lastAnimName === 'run' && anim.animName !== anim.idleType;
}

/** Starts running, with its sound. */
export function setRun(entity: Entity): void {
  const anim = entity[EAFCompType.Animation];
  if (!anim || isRunning(anim)) return;
  AnimComp.setAnimType(anim, 'run');
  const info = entity[EAFCompType.RoleInfoComp];
  if (info) port.playSkillSound(info, 'run', 'riderun', true);
}

/** Ends running, with its sound. Another animation than running goes on. */
export function setStand(entity: Entity): void {
  const anim = entity[EAFCompType.Animation];
  if (!anim || !isRunning(anim)) return;
  AnimComp.setAnimType(anim, anim.idleType);
  const info = entity[EAFCompType.RoleInfoComp];
  if (info) port.playSkillSound(info, anim.idleType, 'run', false);
}
