/** Tables of heroes and of the growth that all of them share. */

import type { Cell, Pair } from './Row';

declare global {
  interface Tables {
    /** A slot for a hero who assists in fights. */
    cfg_assist_fight_unlock: {
      id: number;
      /** [count, level]: this many heroes must be above the level. */
      lv: Pair;
      item_cost?: readonly Pair[];
      money_cost?: readonly Pair[];
    };

    /** An attribute of a fighter. */
    cfg_attribute: {
      id: number;
      zeor_judge?: number;
      /** Its name in code and formulas. */
      att_name: string;
      att_icon?: string;
      type?: number;
      initial?: number;
      /** Set if a summon inherits it from its master. */
      inherit?: number;
      display_name: string;
      /** How its value is formatted. */
      display_rule?: number;
      dec?: string;
      ce?: number;
      score?: number;
    };

    /** An attribute that the role screen lists. */
    cfg_attributedisplay: {
      id: number;
      group: number;
      sort: number;
    };

    /** A bloodline. */
    cfg_blood: {
      id: number;
      blood_type: number;
      skill_id: number;
      blood_name: string;
      blood_detail?: string;
      blood_icon: string;
      sort?: number;
    };

    /** A step of a bloodline. */
    cfg_bloodstrengthen: {
      id: number;
      blood_id: number;
      rare: number;
      /** 0 means not activated yet. */
      rank: number;
      lv?: number;
      broadcast?: number;
      /** [skill, level] */
      skill_lv?: Pair;
      attributes?: readonly Pair[];
      /** Cost of upgrading to the next row. */
      cost?: readonly Pair[];
    };

    /** A class. Ids below 1000 are playable; the others belong to monsters and NPCs. */
    cfg_hero: {
      id: number;
      type: number;
      name: string;
      attribute?: readonly Pair[];
      att_speed?: number;
      skill_initi?: readonly number[];
      skill_passive?: readonly number[];
      radius: number;
      /** Its combat position, as shown to the player. */
      attack_type?: string;
      role_feature?: string;
      style?: string;
      model_id: number;
      bindEfCfg?: Cell;
      occupation_icon?: string;
      describe_icon?: readonly string[];
      call_effect?: Cell;
    };

    /** Which classes the next hero can have. The id is the number of the hero. */
    cfg_heroCreate: {
      id: number;
      type: number;
      limit_id?: readonly (readonly number[])[];
      create_id?: readonly (readonly number[])[];
    };

    cfg_heroMilitaryrank: {
      military_rank: number;
      name: string;
      icon: string;
      need_lv?: Cell;
      need_combat?: number;
      need_item?: readonly Pair[];
      skill_id?: Cell;
      attribute?: readonly Pair[];
      need_mis?: readonly number[];
      syschar?: number;
    };

    /** A level of a hero. */
    cfg_herolvl: {
      lvl: number;
      rank?: number;
      rank_lvl?: number;
      name?: string;
      /** Experience needed for the next level. */
      exp: number;
      /** From this amount on, the experience pool is full. Unlimited if absent. */
      limit_exp?: number;
      attribute?: readonly Pair[];
      basics_exp?: number;
      lv_limit?: readonly [heroes: number, level: number];
    };

    cfg_reagent: {
      id: number;
      serial?: number;
      broadcast?: number;
      /** [military rank, count] */
      up_limit: readonly Pair[];
      attribute: readonly Pair[];
    };

    /** Stages to clear before the next hero. The id is the number of the hero. */
    cfg_roleunlock: {
      id: number;
      lvl_num: number;
    };

    /** A suit of talent stones. */
    cfg_stoneSuit: {
      suit_id: number;
      suit_name: string;
      suit_stones: readonly number[];
      suit_type?: number;
      set_2pieces?: string;
      set_4pieces?: string;
      set_6pieces?: string;
      set_8pieces?: string;
      skill_id?: Cell;
      buff_2pieces?: Cell;
      attributes_2pieces?: readonly Pair[];
      target2?: Cell;
      buff_4pieces?: Cell;
      attributes_4pieces?: readonly Pair[];
      target4?: Cell;
      buff_6pieces?: Cell;
      attributes_6pieces?: readonly Pair[];
      target6?: Cell;
      buff_8pieces?: Cell;
      attributes_8pieces?: readonly Pair[];
      target8?: Cell;
      /** One text for each pair of stones. */
      suit_detail?: readonly Cell[];
    };

    /** A level of a tactic. */
    cfg_tactics: {
      id: number;
      name: string;
      type: number;
      icon: string;
      outlook?: Cell;
      lv: number;
      /** 1 if this level is a breakthrough. */
      break?: number;
      /** Cost of reaching this level. */
      stuff?: readonly Pair[];
      attribute_all?: readonly Pair[];
      /** The skill that all heroes learn. Only the first entry is used. */
      all_skill?: readonly number[];
      attribute_add?: Cell;
      /** The skill that the hero at each position learns. */
      skill_add?: readonly (readonly [position: number, skill: number])[];
      all_skill_lv?: number;
      skill_add_lv?: number;
    };

    /** A node of a talent tree. */
    cfg_talent: {
      talent_id: number;
      /** Its class; 0 for all. */
      career_id?: number;
      talent_type: number;
      quality?: number;
      talent_name: string;
      talent_detail?: string;
      /** "row,column" */
      talent_pos: string;
      pre_pos?: number;
      icon: string;
      frame?: number;
      inlaid?: number;
      strike_talents?: readonly number[];
      bg_path?: string;
    };

    /** A level of a talent. The id is 100 × talent + level. */
    cfg_talentGrade: {
      id: number;
      talent_id: number;
      level: number;
      front_talent?: readonly [talent: number, level: number];
      total_points?: number;
      cost?: number;
      talent_types?: Cell;
      attributes?: readonly Pair[];
      skill_id?: readonly number[];
      skill_cd?: Cell;
      trigger_types?: readonly Cell[];
      trigger_param?: readonly Cell[];
      trigger_percentage?: Cell;
      trigger_detail?: readonly Cell[];
    };

    cfg_talentStone: {
      id: number;
      stone_type: number;
      career_limit?: number;
      stone_name: string;
      quality?: number;
      stone_detail?: string;
      attributes?: readonly Pair[];
      decompose?: Pair;
    };

    /** A level of the team. */
    cfg_team: {
      team_level: number;
      team_name: string;
      team_logo?: string;
      team_mission: readonly number[];
      team_attribute?: readonly Pair[];
      role_number?: number;
      team_add_exp?: number;
      team_add_melting?: number;
      /** BBCode. */
      team_dec?: string;
    };
  }
}
