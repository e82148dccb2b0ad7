import { Signal } from '#engine';
import { BaseComp, EAFCompType } from './Component';
import type { Entity } from './Entity';

/** The animation that a figure plays, and the one that is asked for next. */
export class AnimComp extends BaseComp {
  /** Fired when an animation has come to its end. */
  static readonly onAnimComplete = new Signal<[[entityId: number, animName: string]]>();

  readonly init_idleType: string;
  /** Asked for; empty for nothing. */
  animName = '';
  /** Playing now. */
  lastAnimName = '';
  endAnimName = '';
  animSpeed = 1;
  crossPlay = true;
  endToIdle = true;
  /** Plays again even if it is playing. */
  isBreak = false;

  constructor(public idleType: string) {
    super(EAFCompType.Animation);
    this.init_idleType = idleType;
  }

  /**
   * Asks for an animation. The dead stay dead until an empty name is set.
   * The animations that may return to idle always do, whatever `_endToIdle` says.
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
