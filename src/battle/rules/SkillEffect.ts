/** What a skill plays, as its table describes it. Times are in milliseconds, places in units of the world. */
export type SkillEffect = MutiInsEf | BulletEf | BindNodeEf;

export interface Place {
  readonly x: number;
  readonly y: number;
  readonly z: number;
}

interface EffectBase {
  /** Name of the effect's file. */
  readonly url: string;
  readonly bindNodeName?: string;
  readonly delay?: number;
}

/** One effect several times, one after the other. */
export interface MutiInsEf extends EffectBase {
  readonly type: 'muti_ins_ef';
  readonly dur?: number;
  /** 0 the middle of the world, 1 the caster, else the targets. */
  readonly originType?: number;
  /** On all targets, else only on the first. */
  readonly isMutil?: boolean;
  /** Moves with the bone. */
  readonly isFollow?: boolean;
  readonly bornPosXyz?: Place;
  readonly insNum?: number;
  /** Between the starts of two. */
  readonly delayInte?: number;
}

/** Flies from the caster to a target and bursts there. */
export interface BulletEf extends EffectBase {
  readonly type: 'bullet_ef';
  readonly bornPosXyz?: Place;
  readonly tBindNodeName?: string;
  readonly speed?: number;
  readonly hitUrl?: string;
  readonly hitDur?: number;
}

/** Hangs on a bone of the caster. */
export interface BindNodeEf extends EffectBase {
  readonly type: 'bindnode_ef';
  readonly dur?: number;
}
