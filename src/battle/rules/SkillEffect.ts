/** A skill's visual effect, as its table describes it. Times are in milliseconds, positions in world units. */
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

/** An effect that plays several times in a row. */
export interface MutiInsEf extends EffectBase {
  readonly type: 'muti_ins_ef';
  readonly dur?: number;
  /** 0 is the world origin, 1 the caster, anything else the targets. */
  readonly originType?: number;
  /** Whether it plays on all targets instead of only the first. */
  readonly isMutil?: boolean;
  /** Whether it follows the bone. */
  readonly isFollow?: boolean;
  readonly bornPosXyz?: Place;
  readonly insNum?: number;
  /** Delay between the starts of two instances. */
  readonly delayInte?: number;
}

/** A projectile that flies from the caster to a target and bursts there. */
export interface BulletEf extends EffectBase {
  readonly type: 'bullet_ef';
  readonly bornPosXyz?: Place;
  readonly tBindNodeName?: string;
  readonly speed?: number;
  readonly hitUrl?: string;
  readonly hitDur?: number;
}

/** An effect attached to a bone of the caster. */
export interface BindNodeEf extends EffectBase {
  readonly type: 'bindnode_ef';
  readonly dur?: number;
}
