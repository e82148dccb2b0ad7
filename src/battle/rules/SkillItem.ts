import type { SkillEffect } from './SkillEffect';
import type { TargetLimit } from './skillEnums';

/** One animation of a skill with its effects. Successive casts cycle through a skill's acts. */
export interface SkillAct {
  animName?: string;
  endToIdle?: boolean | number;
  effectTimeLine?: readonly SkillEffect[];
  /** Names of effects to load with the fighter, separated by commas. */
  preloadRess?: string;
}

type SkillV2Row = Tables['cfg_skillV2'];

/** A fighter's own copy of a skill row, plus runtime state. Cooldowns are in milliseconds. */
export interface SkillItem extends Omit<SkillV2Row, 'skillEf'> {
  cd: number;
  skillEf?: readonly SkillAct[];
  now_cd: number;
  /** Time until the skill's name may show again. */
  now_sp_cd: number;
  lvl: number;
  actIndex: number;
  actLen: number;
  extra_hurt: number;
  /** Fraction of the skill's damage that the current hit deals. */
  hurtScale?: number;
  /** States applied in addition to the row's, each with its target limit. */
  extra_state?: readonly (readonly [stateId: number, aims: TargetLimit])[];
}
