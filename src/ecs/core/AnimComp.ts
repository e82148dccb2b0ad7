import { Signal } from '#engine';
import { BaseComp, EAFCompType } from './Component';
import type { Entity } from './Entity';

/** An entity's current and requested animation. */
export class AnimComp extends BaseComp {
  /** Fired when an animation has come to its end. */
  static readonly onAnimComplete = new Signal<[[entityId: number, animName: string]]>();

  readonly init_idleType: string;
  /** The requested animation, or empty for none. */
  animName = '';
  /** The animation that is playing. */
  lastAnimName = '';
  endAnimName = '';
  animSpeed = 1;
  crossPlay = true;
  endToIdle = true;
  /** Whether to restart the animation if it is already playing. */
  isBreak = false;

  constructor(public idleType: string) {
    super(EAFCompType.Animation);
    this.init_idleType = idleType;
  }

  /**
   * Requests an animation. A dead entity ignores requests until an empty name is set. Animations that can return to
   * idle always do; `_endToIdle` is ignored.
   */
  static setAnimType(anim: AnimComp, name = '', noCross = false, _endToIdle?: boolean, isBreak = false): void {
    if (name && AnimComp.isDead(anim)) return;
    if (!name) {
      anim.endAnimName = name;
      anim.lastAnimName = name;
    }
    anim.animName = name;
    anim.endToIdle = true;
    anim.crossPlay = !noCross;
    anim.isBreak = isBreak;
  }

  static setEntityAnimType(entity: Entity, name = '', noCross = false, endToIdle?: boolean): void {
    const anim = entity[EAFCompType.Animation];
    if (anim) AnimComp.setAnimType(anim, name, noCross, endToIdle);
  }

  static checkLastAnimType(anim: AnimComp, name: string): boolean {
    return anim.lastAnimName === name;
  }

  static checkEndAnimType(anim: AnimComp, name: string): boolean {
    return anim.endAnimName === name;
  }

  static checkNowAnimType(anim: AnimComp, name: string): boolean {
    return anim.animName === name;
  }

  static isDead(anim: AnimComp): boolean {
    return anim.animName === 'dead' || anim.lastAnimName === 'dead' || anim.endAnimName === 'dead';
  }
}
