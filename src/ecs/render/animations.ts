import { set } from '#engine';
import { AnimModelCtrl } from '#src/d3/models/AnimModelCtrl';
import { AnimComp, type MountShow } from '../core';
import type { LECSNode } from '../LECSNode';

/** Animations that do not return to idle. */
const lasting = new Set(['dead', 'stun', 'sprint', 'jump', 'down']);
/** Animations that always play at normal speed. */
const steady = new Set(['idle', 'run', 'dead']);

/** Starts the first animation on a new model. */
export function startAnimation(anim: AnimComp, node: LECSNode): void {
  anim.idleType = node.hasAnim(anim.init_idleType) ? anim.init_idleType : 'idle';
  if (AnimComp.checkEndAnimType(anim, 'dead')) {
    node.resetToAnimStateEnd('dead');
    return;
  }
  const isDying = AnimComp.isDead(anim);
  const asked = isDying ? 'dead' : anim.animName;
  set(anim, { animName: '', lastAnimName: '' });
  AnimComp.setAnimType(anim, !asked || asked === 'idle' ? anim.idleType : asked, true);
}

/** Plays the requested animation if it differs from the current one. */
export function playRequested(anim: AnimComp, node: LECSNode, mount: MountShow | undefined): void {
  const { animName: name } = anim;
  if (!name || (name === anim.lastAnimName && !anim.isBreak)) return;
  if (steady.has(name)) anim.animSpeed = 1;
  const own = mount?.isRided ? playMount(node, mount, name) : name;
  if (!node.playAnim(own, () => onAnimationEnd(anim, name), anim.animSpeed, anim.crossPlay)) {
    refuse(anim, name);
    return;
  }
  for (const attached of node.extD3CacheMap.values()) if (attached instanceof AnimModelCtrl) attached.playAnim(name);
  anim.lastAnimName = name;
  anim.animName = '';
}

/** Plays the mount's animation and returns the one for the rider. */
function playMount(node: LECSNode, { rideMountIdleAnim, rideMountRunAnim }: MountShow, name: string): string {
  if (name !== 'freeidle' && name !== 'run') return name;
  node.playMountAnim(name === 'run' ? 'run' : 'idle');
  return name === 'run' ? rideMountRunAnim : rideMountIdleAnim;
}

/**
 * Handles an animation that the model lacks by falling back to idle. A missing death or idle animation ends
 * immediately.
 */
function refuse(anim: AnimComp, name: string): void {
  if (name !== 'dead' && name !== anim.idleType) {
    AnimComp.setAnimType(anim, anim.idleType);
    return;
  }
  anim.lastAnimName = name;
  anim.animName = '';
  if (name === 'dead') onAnimationEnd(anim, name);
}

function onAnimationEnd(anim: AnimComp, name: string): void {
  if (anim.lastAnimName !== name) return;
  if (anim.endToIdle && !lasting.has(name) && !anim.animName) {
    AnimComp.setAnimType(anim, 'idle');
    anim.animSpeed = 1;
  }
  anim.endAnimName = name;
  anim.lastAnimName = '';
  AnimComp.onAnimComplete.dispatch([anim.entityId, name]);
}
