/** Tables of the guild. */

import type { Cell, Pair } from './Row';

declare global {
  interface Tables {
    cfg_questionsLibrary: {
      id: number;
      type?: number;
      question: string;
      /** Index of the correct answer, from 1. */
      true_answer: number;
      answer: readonly string[];
    };

    /** A level of a guild. */
    cfg_sect: {
      id: number;
      name: string;
      create_cost?: readonly Pair[];
      member_num: number;
      master_num?: number;
      deputy_master_num?: number;
      elder_num?: number;
      sect_money_cost?: number;
      hangup_add_exp?: number;
      diamond_cost?: readonly Pair[];
      diamond_num?: number;
      diamond_contribution?: readonly Pair[];
      diamond_sect_money?: number;
      gold_cost?: readonly Pair[];
      gold_num?: number;
      gold_contribution?: readonly Pair[];
      gold_sect_money?: number;
      refresh_time?: Cell;
      box_num?: number;
      vip_lv?: number;
      item_box_id?: number;
    };

    cfg_sectBox: {
      id: number;
      award: readonly Pair[];
      integral_need: number;
      /** HTML. */
      award_describe?: string;
      help?: Cell;
    };

    cfg_sectBoxAward: {
      id: number;
      time?: number;
      integral?: number;
      drop_id?: number;
    };

    /** A level of the guild camp. */
    cfg_sectCamp: {
      id: number;
      sect_gold_cost?: number;
      sect_lvl_need?: number;
      feast_open_time: string;
      /** Seconds between two gains of experience at the feast. */
      time_interval: number;
      /** Bonus on experience, in ten-thousandths. */
      exp_add: number;
      pass_open_time: string;
      grade_exp_add?: Cell;
      /** Seconds that an energy share takes. */
      time: number;
      /** Reward for the meal. */
      pick_award: readonly Pair[];
      /** Reward for a cheer. */
      help_award: readonly Pair[];
      question_quantity: number;
      /** Reward for the roll. A high number gives it several times. */
      question_award: readonly Pair[];
    };

    /** Experience in the guild camp, by the level of the leading hero. */
    cfg_sectCampAward: {
      id: number;
      /** Experience per interval at the feast. */
      feast_exp: number;
      /** Experience for an energy share. The column's name ends with a space. */
      'pass_exp ': number;
    };

    /** A level of the guild's mission hall. */
    cfg_sectReward: {
      sect_lvl: number;
      reward_num: number;
      auto_mission?: readonly number[];
      auto_mission_rate?: readonly number[];
      free_refresh?: number;
      'refresh_time '?: Cell;
      free_mission_id?: readonly number[];
      free_mission_rate?: readonly number[];
      gold_cost?: readonly Pair[];
      gold_mission_id?: readonly number[];
      gold_mission_rate?: readonly number[];
      contribution_award?: readonly Pair[];
      contribution_up_limit?: readonly Pair[];
    };

    cfg_sectRewardMission: {
      id: number;
      star: number;
      name: string;
      icon?: string;
      time: number;
      award_drop_id?: readonly number[];
      /** [VIP grade, speed-ups] */
      frequency?: readonly Pair[];
      reduce_time?: number;
    };

    /** A level of the guild shop. */
    cfg_sectShop: {
      id: number;
      sect_money_cost?: number;
      sect_lvl_need?: number;
      item_sell?: readonly number[];
    };

    cfg_sectShopItem: {
      item: number;
      contribution_cost: readonly Pair[];
      limit_num?: number;
      sect_shop_lvl?: number;
    };

    /** A level of the guild's research centre. */
    cfg_sectTechnology: {
      id: number;
      /** Technologies that this level of the centre opens. */
      techlogy_id: readonly number[];
      need_sect_lv?: number;
      sect_money_cost?: number;
      techlogy_name?: string;
    };

    /** A level of a guild technology. */
    cfg_sectTechnologyAtt: {
      id: number;
      techlogy_id: number;
      lv: number;
      name: string;
      icon: string;
      attribute?: readonly Pair[];
      contribution_cost?: readonly Pair[];
      gold_cost?: readonly Pair[];
    };
  }
}
