import type { SkillV2Row } from '#src/config/rows/skillV2';
import type { SkillEffect } from './SkillEffect';
import type { TargetLimit } from './skillEnums';

/** One act of a skill: the releases play them in turn. */
export interface SkillAct {
  animName?: string;
  endToIdle?: boolean | number;
  effectTimeLine?: readonly SkillEffect[];
  /** Names of effects to load with the fighter, separated by commas. */
  preloadRess?: string;
}

/** A fighter's own copy of a skill's row, with what changes during a fight. Cool-downs are in milliseconds. */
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
  /** Share of the hit that is being dealt. */
  hurtScale?: number;
  /** States added beside those of the row, each with whom it acts on. */
  extra_state?: readonly (readonly [stateId: number, aims: TargetLimit])[];
}
