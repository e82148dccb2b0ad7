import type {
  HurtType,
  PassiveTriggerType,
  SkillRangeType,
  SkillTargetType,
  SkillType,
  TargetLimit,
} from './skillEnums';

/** A number, or a formula over the attributes of both fighters and the skill's level. */
export type Formula = number | string;

/** One act of a skill: a release plays them in turn. */
export interface SkillAct {
  animName?: string;
  endToIdle?: boolean | number;
  /** Effects for the skill-effect player. */
  effectTimeLine?: readonly unknown[];
  /** Names of effects to load with the fighter, separated by commas. */
  preloadRess?: string;
}

type StateSlot<Slot extends 1 | 2 | 3> = {
  [Key in `state${Slot}_id` | `state${Slot}_rate`]?: number;
} & {
  [Key in `state${Slot}_condition`]?: readonly number[];
} & {
  [Key in `state${Slot}_condition_parameter`]?: readonly (readonly Formula[])[];
} & {
  [Key in `state${Slot}_aims`]?: TargetLimit;
} & {
  [Key in `state${Slot}_contribute`]?: readonly AttributeValue[];
} & {
  [Key in `state${Slot}_add`]?: Formula;
};

type HurtGroup<Group extends 1 | 2 | 3> = {
  [Key in `hurt${Group}_aims`]?: TargetLimit;
} & {
  [Key in `hurt${Group}_true` | `hurt${Group}_damage_attack_bonus` | `hurt${Group}_damage_level`]?: Formula;
};

export type AttributeValue = readonly [attributeId: number, value: number];

/**
 * A fighter's own copy of a row of the skill table, with what changes during a fight.
 * Times are in milliseconds, unlike the row's; rates are in ten-thousandths.
 */
export interface SkillItem extends StateSlot<1>, StateSlot<2>, StateSlot<3>, HurtGroup<1>, HurtGroup<2>, HurtGroup<3> {
  id: number;
  name?: string;
  skill_type: SkillType;
  skill_hurt_type?: readonly HurtType[];
  /** Times and strengths of the stage effects: black screen, blur, vibration and slow motion. */
  bsef_param?: readonly number[];
  foggy?: readonly number[];
  shock?: readonly number[];
  time_slow?: readonly number[];
  kill_eff?: string;
  pet_id?: number;
  pet_att?: number;
  /** Seconds, as in the row. */
  pet_duration?: number;
  /** The skill belongs to the summon: its summoner hands it on and can't use it. */
  pet_skill?: number;
  hurt_range_type?: SkillRangeType;
  skill_distance?: number;
  range_params?: readonly number[];
  target_num?: number;
  cd: number;
  /** Seconds, as in the row. */
  gcd?: number;
  priority?: number;
  trigger_type?: readonly (readonly [index: number, trigger: PassiveTriggerType])[];
  trigger_pro?: number;
  trigger_param?: readonly number[];
  target_type?: SkillTargetType;
  target_param?: readonly number[];
  tmp_att?: readonly AttributeValue[];
  gain?: readonly [kind: number, power: number];
  cost?: readonly [kind: number, power: number];
  flash_to?: readonly number[];
  flash_out?: readonly number[];
  flash_effect?: readonly string[];
  harm_count?: readonly number[];
  harm_time?: readonly number[];
  skill_name?: string;
  skill_sp?: string;
  sp_cd?: number;
  desc?: string;
  skillEf?: readonly SkillAct[];

  now_cd: number;
  now_sp_cd: number;
  lvl: number;
  actIndex: number;
  actLen: number;
  extra_hurt: number;
  /** Share of the hit that is being dealt. */
  hurtScale?: number;
  /** States added beside the slots, each with whom it acts on. */
  extra_state?: readonly (readonly [stateId: number, aims: TargetLimit])[];
}
