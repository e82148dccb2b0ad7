/*
 * Types the skill table and adds it to the global `Tables`. A skill has room for three states and
 * three hurts, held in numbered columns that repeat the same shape, so a column added to one set
 * is missing from the others until it is added there too. Units are mixed: `cd` is in seconds, the
 * first value of `bsef_param` in milliseconds and rates in ten-thousandths.
 */
import type { Cell, Formula, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_skillV2: SkillV2Row;
  }
}

/**
 * A skill. A formula is a number or an expression over "#A@attack#", "#D@defence#" and "#skill_lv#". Rates are in
 * ten-thousandths.
 */
export type SkillV2Row = Row<
  'cfg_skillV2',
  {
    id: number;
    name: string;
    pvp_on?: number;
    skill_type: number;
    skill_hurt_type?: readonly number[];
    icon?: string;
    has_flutter?: number;
    /** The first value is the duration of the black screen in milliseconds. */
    bsef_param?: readonly number[];
    foggy?: readonly number[];
    /** [delay, duration, amplitude, interval] */
    shock?: readonly number[];
    /** [delay, tween time, time scale, hold] */
    time_slow?: readonly number[];
    kill_eff?: string;
    pet_id?: number;
    pet_att?: number;
    pet_duration?: number;
    pet_skill?: number;
    hurt_range_type?: number;
    skill_distance?: number;
    range_params?: readonly number[];
    target_num?: number;
    /** Seconds. */
    cd?: number;
    gcd?: number;
    priority?: number;
    trigger_type?: readonly Pair[];
    trigger_pro?: number;
    trigger_param?: readonly number[];
    target_type?: number;
    target_param?: readonly number[];
    permanent_attribute?: Cell;
    tmp_att?: readonly Pair[];
    class_limit?: Cell;
    gain?: Pair;
    cost?: Pair;
    anim_name?: Cell;
    flash_to?: Cell;
    flash_out?: Cell;
    state1_id?: number;
    state1_condition?: readonly number[];
    /**
     * A list separate from `state1_condition`; the types do not enforce equal lengths.
     */
    state1_condition_parameter?: readonly Cell[];
    /**
     * In ten-thousandths, so 2500 is 25 percent.
     */
    state1_rate?: number;
    state1_aims?: number;
    state1_contribute?: readonly Pair[];
    /**
     * May be an expression instead of a number, so it has to be evaluated before any arithmetic.
     */
    state1_add?: Formula;
    hurt1_aims?: number;
    /**
     * A formula that uses "#skill_lv#" changes with the skill's level, so a result computed for
     * one level does not hold for another.
     */
    hurt1_true?: Formula;
    hurt1_damage_attack_bonus?: Formula;
    hurt1_damage_level?: Formula;
    state2_id?: number;
    state2_condition?: readonly number[];
    state2_condition_parameter?: readonly Cell[];
    state2_rate?: number;
    state2_aims?: number;
    state2_contribute?: readonly Pair[];
    state2_add?: Formula;
    hurt2_aims?: number;
    hurt2_true?: Formula;
    hurt2_damage_attack_bonus?: Formula;
    hurt2_damage_level?: Formula;
    state3_id?: number;
    state3_condition?: readonly number[];
    state3_condition_parameter?: readonly Cell[];
    state3_rate?: number;
    state3_aims?: number;
    state3_contribute?: readonly Pair[];
    state3_add?: Formula;
    hurt3_aims?: number;
    hurt3_true?: Formula;
    hurt3_damage_attack_bonus?: Formula;
    hurt3_damage_level?: Formula;
    special?: Cell;
    special_effect?: Cell;
    harm_count?: readonly number[];
    harm_time?: readonly number[];
    delay_time?: Cell;
    flash_effect?: readonly string[];
    skill_name?: string;
    skill_sp?: string;
    sp_cd?: number;
    desc?: string;
    /** The caster's acts as JSON, one entry per cast. */
    skillEf?: string;
  }
>;
