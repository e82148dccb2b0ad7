/** Tables of the world and of fights: maps, models, monsters, skills, states, sounds, stories. */

import type { Cell, Formula, Pair } from './Row';

type Offset = readonly [x: number, y: number, z: number];

declare global {
  interface Tables {
    cfg_inspire: {
      id: number;
      explain?: string;
      /** [step, gold] by purchase. */
      inspire2?: readonly Pair[];
      /** [step, diamonds] by purchase. */
      inspire1?: readonly Pair[];
      /** [attribute, hundredths of a percent] */
      property?: readonly Pair[];
      limit?: number;
      award?: readonly Pair[];
    };

    cfg_map: {
      id: number;
      explain?: string;
      mapUrl: string;
      /** Camera offset from the leader. */
      position?: Offset;
      story_id?: readonly number[];
      instance_position?: readonly Offset[];
    };

    /** A model. */
    cfg_mode: {
      id: number;
      url: string;
      faceDir?: Cell;
      linkNodeNames?: Cell;
      bodyTextureUrl?: string;
      body_icon?: string;
      /** How it attaches to another model (1 for a bone), and its offset from that point. */
      bindNodeType?: number;
      bindeNodeName?: string;
      xyz?: readonly [x: number, y: number, z: number];
      cameraField?: number;
      bodyModelName?: string;
      weaponModelName?: string;
      headicon?: string;
      /** Sound ids by animation, such as "run,301;attack,302". */
      sound?: string;
      eff_binding?: Cell;
      /** Size on a map, relative to the model's file. It does not change the fighter's radius. */
      scale?: number;
    };

    /** A monster, an NPC or any other object placed on a map. */
    cfg_monster: {
      id: number;
      monstername: string;
      monstertype: number;
      model?: number;
      range_hate?: number;
      /** Its class. */
      profession?: number;
      mon_attribute?: readonly Pair[];
      lv?: number;
      dropid?: Cell;
      monsterexp?: number;
      monster_gold?: Cell;
      radiation_add?: number;
      reborn_cd?: number;
      collect_time?: number;
      desc?: string;
      show_isable?: number;
      show_blood?: number;
      show_award?: Cell;
      time_slow?: Cell;
      lvl_press?: Cell;
      combat_press?: Cell;
      dialog?: string;
      dialog_cd?: number;
      uiview?: ViewId;
    };

    /** The attributes of monsters of a level. */
    cfg_monsterexp: {
      id: number;
      lv: number;
      attribute: readonly Pair[];
    };

    /**
     * A skill. A formula is a number or an expression over "#A@attack#", "#D@defence#" and "#skill_lv#". Rates are in
     * ten-thousandths.
     */
    cfg_skillV2: {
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
      state1_condition_parameter?: readonly Cell[];
      state1_rate?: number;
      state1_aims?: number;
      state1_contribute?: readonly Pair[];
      state1_add?: Formula;
      hurt1_aims?: number;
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
    };

    cfg_sound: {
      id: number;
      /** 1 music, 2 skill, 3 effect, 4 other. */
      type: number;
      music_name: string;
      /** The map that it belongs to. */
      sence_id?: number;
      time?: number;
      des?: string;
    };

    /** A state outside of fights. Most columns of `cfg_stateV2` that it shares are empty. */
    cfg_stateNofight: Partial<Omit<Tables['cfg_stateV2'], 'add_skill_id' | 'show_ac'>> & {
      id: number;
      state_name: string;
      time_keep?: number;
    };

    /** A state that a skill puts on a fighter. */
    cfg_stateV2: {
      id: number;
      /** 1 instant, 2 lasting. */
      function_type: number;
      state_name: string;
      describe?: string;
      icon?: string;
      effect_id?: readonly [node: string, effect: string];
      gain_type?: number;
      crit_able?: number;
      atk_type?: readonly number[];
      skill_id?: readonly number[];
      /** [skill, level] */
      add_skill_id?: readonly Pair[];
      skill_field?: string;
      skill_value?: number;
      attribute_id?: number;
      attribute_type?: number;
      num?: Formula;
      overlay_type?: number;
      sort_id?: number;
      priority?: number;
      immunity_able?: number;
      remove_gain_type?: readonly number[];
      remove_id?: readonly number[];
      remove_sort_id?: readonly number[];
      /** Duration in seconds, or -1 for permanent. */
      duration: number;
      interval?: number;
      first_able?: number;
      layers?: number;
      back_able?: number;
      death_able?: number;
      award_id?: Cell;
      transform_time?: Cell;
      trans_skill_1?: Cell;
      trans_skill_2?: Cell;
      trans_skill_3?: Cell;
      trans_skill_4?: Cell;
      trans_skill_5?: Cell;
      coordinate_type?: Cell;
      scene_id?: Cell;
      coordinate?: Cell;
      knock_down_time?: Cell;
      knock_time?: Cell;
      distance?: Cell;
      repel_distance?: Cell;
      charge_distance?: Cell;
      teleport_distance?: Cell;
      show_ac?: string;
    };

    cfg_story: {
      id: number;
      map_id?: number;
      config_name: string;
      type?: number;
    };
  }
}
