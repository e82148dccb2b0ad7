/** Tables of the fight modes: stages, copies, their bosses and rewards. */

import type { Cell, Pair } from './Row';

declare global {
  interface Tables {
    /** An event on patrol. */
    cfg_expeditionEvent: {
      id: number;
      /** 1 immediate reward, 2 fight. */
      type: number;
      name: string;
      detail: string;
      path?: string;
      percentage?: number;
      award?: readonly Pair[];
      instance_type?: number;
      map_id?: number;
      /** Each entry starts with a monster id. */
      monsters_id?: readonly (readonly number[])[];
      win_gold_award?: readonly Pair[];
      win_drop_award?: readonly Pair[];
      fail_gold_award?: readonly Pair[];
      fail_drop_award?: readonly Pair[];
      event_cd?: number;
    };

    /** A dialogue shown for an exploration card. */
    cfg_expeditionNPCEvent: {
      id: number;
      type: number;
      pic_path?: string;
      npc_chat?: string;
      option1_detail?: string;
      option1_type?: number;
      option1_result?: Cell;
      option1_parameters?: Cell;
      option2_detail?: string;
      option2_type?: number;
      option2_result?: Cell;
      option2_parameters?: Cell;
      option3_detail?: string;
      option3_type?: number;
      option3_result?: Cell;
      option3_parameters?: Cell;
    };

    /** A kind of copy. */
    cfg_instance: {
      instance_type: number;
      instance_name: string;
      special_eff?: Cell;
      power_highest?: number;
      power_resume?: Cell;
      power_sell?: Cell;
      refresh_cost?: Cell;
      challenge_num?: number;
      challenge_time?: number;
      open_type?: number;
      /** Weekdays count from 1 to 7; times are "HH:MM:SS". */
      open_duration?: readonly (readonly [weekday: number, start: string, end: string])[];
      challenge_refresh?: Cell;
      challenge_buy?: Cell;
      challenge_price?: readonly Pair[];
      challenge_cd?: number;
      item_cost?: readonly Pair[];
      map_id?: number;
      collect_monster?: Cell;
      radiation_second?: number;
      radiation_limit?: number;
      hp_lost_area?: Cell;
      hp_lost_rate?: number;
      tired_limit?: number;
      tired_refresh?: Cell;
      vip_function?: Cell;
      reborn_type?: number;
      reborn_role_cd?: number;
      /** [revivals, seconds] */
      reborn_time?: readonly Pair[];
      reborn_lag?: number;
      reborn_refresh_time?: Cell;
      /** [currency, price] */
      reborn_cost?: readonly Pair[];
      encourge_able?: number;
      award_buy?: Pair;
      openlv?: Cell;
      award_preview?: readonly number[];
      /** 1 if teams can be formed for it. */
      form_team?: number;
      functionopen?: Cell;
      short_name?: string;
      duration?: number;
      open_time?: Cell;
      times_challenge?: Cell;
    };

    /** A neutral boss. */
    cfg_instanceBossDps: {
      id: number;
      instance_type?: number;
      instance_lv: number;
      instance_name: string;
      sort_lv?: number;
      instanceplot?: number;
      map_boss_id: number;
      type?: number;
      lvl_limit?: readonly [heroes: number, level: number];
      boss_id: readonly number[];
      /** Number of layers in its HP bar. */
      blood_num: number;
      reborn_cd?: number;
      hp_limit?: number;
      minus_hp?: Cell;
      award?: readonly number[];
      award_ranking1?: readonly number[];
      award_ranking2?: readonly number[];
      src?: string;
      /** [item, odds] */
      item_show?: readonly (readonly number[])[];
      /** [gene, star, level] */
      gene_show?: readonly (readonly number[])[];
    };

    /** A personal boss. */
    cfg_instanceBossPerson: {
      id: number;
      /** The hero that this chain of bosses belongs to. */
      classify: number;
      instance_type?: number;
      name: string;
      /** This many heroes must have reached the level. */
      lv?: readonly [heroes: number, level: number];
      map_boss_id: number;
      monster_id: readonly number[];
      /** The first item is the cost of a challenge. */
      expend?: readonly Pair[];
      pass_time?: number;
      pass_power?: number;
      /** Time limit in seconds. */
      time?: number;
      /** The first entry is the drop id. */
      award?: readonly number[];
      /** Number of layers in its HP bar. */
      blood_num?: number;
    };

    /** A boss of the radiation jungle. */
    cfg_instanceBossRadiation: Omit<Tables['cfg_instanceBossWorld'], 'sort'> & {
      /** Name of the part of the jungle where it lives. */
      sort: string;
      /** Radiation that a nearby player gains per second. */
      radiation_add?: number;
      broadcast?: number;
    };

    /** A guild boss. */
    cfg_instanceBossSect: {
      id: number;
      intance_type?: number;
      boss_name?: string;
      map_id: number;
      /** The first value of the first pair is the monster. */
      boss_id: readonly Pair[];
      /** Respawn time in seconds. */
      resurrection: number;
      /** The daily window, as "hh:mm:ss". */
      time_limit: readonly [from: string, to: string];
      close_time?: Cell;
      reset?: Cell;
      /** Its maximum HP. */
      hp_limit: number;
      minus_limit?: Cell;
      /** [rank of the guild, drop] */
      rank_award: readonly Pair[];
      /** Drops for taking part and for the last hit. */
      join_award: readonly number[];
      kill_award: readonly number[];
      /** Guild funds for each member who is rewarded. */
      sect_money: number;
    };

    /** A layer of the team trial. */
    cfg_instanceBossTrials: {
      id: number;
      pass_name: string;
      map_safety_id: number;
      pass_time: number;
      pass_state?: Cell;
      pass_id: readonly number[];
      state_restrain?: Cell;
      /** [grade number, its upper limit in seconds], the best grade first. */
      layer_time: readonly Pair[];
      /** Items for each grade. */
      layer_award?: readonly (readonly Pair[])[];
      /** Items for a member who has entered without a challenge. */
      help_award?: readonly Pair[];
      /** [grade number, seconds] within which a next layer follows. */
      layer_condition: Pair;
      jump_condition?: Cell;
      layer_describe?: string;
      /** The grade number that the best time must reach for auto-manage. */
      trusteeship_open: number;
      title?: string;
      icon?: string;
    };

    /** A fight of the team trial. */
    cfg_instanceBossTrialspass: {
      id: number;
      layer_id: number;
      instance_type?: number;
      map_boss_id: number;
      multi_user?: number;
      target_type?: number;
      /** [monster, count]. The first monster also stands for the pass on the layer's safe map. */
      boss_id: readonly Pair[];
      target_explain?: string;
      blood_num?: number;
      /** The boss's HP. */
      hp_limit?: number;
      /** HP that the boss takes from each team every second. */
      minus_hp?: number;
      monster_num: number;
      victory_conditions?: Cell;
      victory_parameter?: Cell;
      drop_out?: Cell;
    };

    /** A world boss. */
    cfg_instanceBossWorld: {
      id: number;
      instance_type?: number;
      /** Tier. */
      sort: number;
      map_safety_id: number;
      map_boss_id: number;
      name: string;
      lvl_limit?: readonly [heroes: number, level: number];
      boss_id: readonly number[];
      blood_num: number;
      /** Respawn time in seconds. */
      reborn_cd?: number;
      /** Its HP. `minus_hp` is the damage it deals to each team per second. */
      hp_limit?: number;
      minus_hp?: number;
      /** The owner's attribute bonus by the number of other players present. */
      attribute?: readonly (readonly [players: number, attribute: number, value: number])[];
      /** Drop ids. The first one is displayed. */
      award?: readonly number[];
    };

    /** A layer of the experience dungeon. */
    cfg_instanceBrushMonster: {
      id: number;
      instance_type?: number;
      close_lv?: readonly [heroes: number, level: number];
      open_lv?: readonly [heroes: number, level: number];
      map_afk: number;
      challenge_time: number;
      afk_monster: readonly (readonly number[])[];
      layer_timeexp?: readonly (readonly number[])[];
      layer_box?: readonly Cell[];
      item_show?: readonly (readonly number[])[];
    };

    /** A fight that belongs to a task. */
    cfg_instanceMission: {
      id: number;
      mis_id: number;
      name?: string;
      type?: number;
      time?: number;
      map_id: number;
      /** Each entry starts with a monster id. */
      monster: readonly (readonly number[])[];
      gold_award?: readonly Pair[];
      drop_award?: readonly Pair[];
      exp_award?: number;
      view?: number;
    };

    /** A stage of the exploration. */
    cfg_instanceRougelike: {
      id: number;
      instance_type?: number;
      choice_num?: number;
      /** Cards that are always dealt. */
      choice_fixed?: readonly number[];
      /** Cards with their weights. They fill the stage up to `choice_num` and replace refreshed cards. */
      choice_random?: readonly Pair[];
    };

    /** A card of the exploration. */
    cfg_instanceRougelikeChoice: {
      id: number;
      type?: number;
      group: number;
      sort?: number;
      power_cost?: number;
      title: string;
      dec?: string;
      icon?: string;
      dialog?: Cell;
      map_id?: number;
      /** Each entry starts with a monster id. */
      monster_id?: readonly (readonly number[])[];
      /** The enemies' `hp` and `attack` as rates of the team's; for another player's team, the `now_hp` it has left. */
      inherit_attribute?: readonly Pair[];
      rank_area?: Cell;
      victory_award?: readonly Pair[];
      /** The cards that are offered after a defeat. */
      fail_choice_fixed?: readonly number[];
      fail_choice_random?: Cell;
      /** [1 attribute or 2 skill, its id, ten-thousandths] */
      buff_1?: readonly number[];
      buff_2?: readonly number[];
      buff_3?: readonly number[];
      /** Language ids of its name and description. */
      buff_1_dec?: readonly number[];
      buff_2_dec?: readonly number[];
      buff_3_dec?: readonly number[];
      buff_icon?: readonly string[];
      cure_scale?: number;
      cure_times?: number;
      item_shop?: Cell;
      box_award?: readonly Pair[];
      gold_cost?: readonly Pair[];
      help_times?: number;
      npc_event?: number;
    };

    /** A reward, buff or offer in the barrier. */
    cfg_instanceSingleAward: {
      id: number;
      /** 1 items, 2 buff, 3 offer. */
      type: number;
      order?: number;
      rate?: number;
      item_award?: readonly Pair[];
      buff_type?: number;
      buff_icon?: string;
      buff_name?: string;
      attribute?: Pair;
      percent?: number;
      num_limit?: number;
      sell_item?: Pair;
      sell_price?: Pair;
    };

    /** A layer of the barrier. */
    cfg_instanceSingleRole: {
      id: number;
      difficulty?: number;
      name: string;
      layer: number;
      map_id: number;
      /** Each entry starts with a monster id. */
      monster_id: readonly (readonly number[])[];
      /** One of these is drawn for a victory. */
      award?: readonly number[];
    };

    /** A level of the climb. */
    cfg_instanceTower: {
      id: number;
      instance_type?: number;
      instance_tier: number;
      instance_lv: number;
      /** 2 marks the last level of a tier, which has a reward. */
      lv_type?: number;
      close_lv?: readonly [heroes: number, level: number];
      open_lv?: readonly [heroes: number, level: number];
      /** The level where the next climb starts once this one is passed. */
      jump_lv?: number;
      map_afk: number;
      challenge_time: number;
      afk_monster: readonly (readonly number[])[];
    };

    /** A stage of the zombie town. */
    cfg_instanceZombie: {
      id: number;
      instance_type?: number;
      instance_tier?: number;
      name: string;
      instance_lv: number;
      map_afk: number;
      challenge_time: number;
      afk_monster: readonly (readonly number[])[];
      variation?: number;
      mon_variation?: readonly number[];
      player_variation?: readonly number[];
      variation_lv?: Cell;
      level?: string;
      skill?: string;
      fight?: string;
      award_drop_id?: readonly number[];
      item_unlock?: number;
      mop_able?: number;
      mop_times?: readonly (readonly number[])[];
      mop_cost?: readonly Pair[];
      auto_challenge?: number;
      mop_award?: Cell;
    };

    /** A main-line stage. */
    cfg_instanceplot: {
      id: number;
      chapter: number;
      section: number;
      name: string;
      instance_type?: number;
      open_lv?: readonly [heroes: number, level: number];
      limit_time?: number;
      drop_exp?: number;
      drop_gold?: number;
      /** Items that drop in its field, the most common first. */
      drop_item?: readonly number[];
      item_firstawd?: readonly Pair[];
      gold_firstawd?: readonly Pair[];
      drop_award?: Cell;
      /** [monster, count] */
      boss?: readonly Pair[];
      /** [monster, count] */
      afk_monster?: readonly Pair[];
      afk_elitemonster?: Pair;
      afk_boss?: Pair;
      /** Chances of waves of small monsters, elites and bosses. */
      afk_rate?: readonly number[];
      /** Seconds from one wave to the next. */
      walking_time?: number;
      map_edit?: Cell;
      /** 1 small, 2 big, 3 and 4 boss. */
      point?: number;
      point_num?: number;
      map?: number;
      map_afk?: number;
      dec?: string;
      pos?: readonly [x: number, y: number];
      exp_addition?: Cell;
      gold_addition?: Cell;
      map_drops?: Cell;
      drops_times?: Cell;
      /** Views that help to get stronger. */
      power_up?: readonly number[];
      camera?: Cell;
      animation?: Cell;
      continuous?: number;
      exit_able?: number;
      story_id?: Cell;
      late_time?: number;
      insert_robot?: Cell;
      next_checkpoint?: number;
      stage_chest?: number;
      broadcast?: number;
    };

    /** Training settings. Training pays out a period of idle rewards at once. */
    cfg_quickbattle: {
      id: number;
      /** Hour of the day. */
      reset_time?: number;
      /** One [grade, uses per day] pair per VIP grade. */
      use_num?: readonly Pair[];
      /** [use, diamonds], indexed by the number of uses already made. */
      use_cost?: readonly Pair[];
      /** Idle seconds that one use is worth. `time_add` is added per use, up to `time_limit`. */
      time?: number;
      time_add?: number;
      time_limit?: number;
      /** The first entry is the row of cfg_stateNofight whose description is shown. */
      buff_add?: readonly number[];
    };

    /** A progress chest of a chapter. */
    cfg_stageChest: {
      id: number;
      chapter: number;
      /** The progress at which it is reached, as display text. */
      progress: string;
      checkpoint: number;
      gene_collection?: readonly number[];
      boss_unlock?: readonly number[];
      awards: readonly Pair[];
      create_new_chara?: number;
    };

    /** A floor of the treasure caves. */
    cfg_treasurecaves: {
      id: number;
      type?: number;
      lv: number;
      scene?: number;
      challenge_time: number;
      boss_id: readonly Pair[];
      award?: readonly number[];
      grow?: Cell;
    };

    /** A chapter on the world map. */
    cfg_worldmap: {
      id: number;
      name: string;
      chapter_src?: string;
      worldmap_src?: string;
      pos?: readonly [x: number, y: number];
      detail?: string;
      story_id?: number;
    };
  }
}
