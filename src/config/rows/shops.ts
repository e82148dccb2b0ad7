/** Tables of shops, payment and VIP levels. */

import type { Cell, GeneEntry, Pair } from './Row';

declare global {
  interface Tables {
    /** A subscription card: 1 is the week card, 2 the month card. */
    cfg_armamentsupply: {
      id: number;
      type?: number;
      day?: number;
      recharge_id?: number;
      price?: number;
      buy_reward_prop?: readonly Pair[];
      daily_reward_prop?: readonly Pair[];
      /** The part of the daily reward that only players of VIP grade 4 get. */
      v4_only?: readonly Pair[];
      return_multiple?: string;
      vip?: number;
      detail?: string;
      name: string;
    };

    /** A day of the first recharge. */
    cfg_first_recharge: {
      date: number;
      /** Products offered before the first recharge. */
      add_diamond: readonly number[];
      award: readonly Pair[];
      gene_award?: readonly GeneEntry[];
      title?: string;
      ad_string?: string;
    };

    /** A shop. */
    cfg_market: {
      id: number;
      name: string;
      refresh?: Cell;
      day_refresh?: Cell;
      uiview?: ViewId;
    };

    /** A pack of the gift shop. The packs of a grid are sold one after the other. */
    cfg_marketGift: {
      id: number;
      type?: number;
      shop_grid?: number;
      /** Title. */
      explain?: string;
      hero_id?: number;
      grid_num?: number;
      /** Set on the extra gift that ends a grid. */
      type_id?: number;
      /** The first entry is the pack that is displayed. */
      item: readonly Pair[];
      /** Price before the discount: [currency, amount] */
      price?: readonly Pair[];
      /** The actual price, 0 if free. */
      discount?: readonly Pair[];
      daily_purchase?: number;
      daily_reply?: Cell;
      buy_lv?: Cell;
      weight?: number;
    };

    /** An article of the prop shop (ids from 10001) or the gene shop (ids from 20001). */
    cfg_marketItemgene: {
      id: number;
      type: number;
      /** Classes for which the gene shop sells it. */
      hero_id?: readonly number[];
      gene_commodity?: readonly (readonly [gene: number, level: number])[];
      item?: readonly Pair[];
      /** Old price: [currency, amount] */
      original?: readonly Pair[];
      /** The actual price. */
      discount?: readonly Pair[];
      /** Lifetime purchase limit per player. */
      permanent_purchase?: number;
      /** Purchase limit, which resets after a cooldown in seconds from the last purchase. */
      buy?: number;
      buy_time?: number;
      /** Daily purchase limit, and the hour at which it resets. */
      daily_purchase?: number;
      daily_reply?: number;
      weekly_purchase?: number;
      weekly_reply?: readonly [weekday: number, hour: number];
      /** Shown only if the team has this many heroes of that level. */
      buy_lv?: readonly [heroes: number, level: number];
      buy_explain?: string;
      heat?: number;
    };

    cfg_mysterystore: {
      id: number;
      class?: number;
      /** 3 sells for talent shards, 4 for pure water. Other types are tabs of the mall. */
      type: number;
      lvl?: number;
      /** Number of slots. */
      count?: number;
      /** Row of cfg_functionopen. */
      open_id?: number;
      cost_item?: Pair;
      /** Refresh price by the number of refreshes already made. */
      currency_cost?: readonly Pair[];
      /** Groups of goods that are always offered, and how many of each. */
      goods_stable?: readonly number[];
      count_fixed?: readonly number[];
      /** The group that fills the remaining slots. */
      goods_random?: number;
      shop_icon?: string;
      shop_name?: string;
    };

    cfg_mysterystoregoods: {
      id: number;
      group?: number;
      role_limit?: number;
      name: string;
      counts: Pair;
      price: Pair;
      rate?: number;
      discount?: Cell;
      rare?: number;
    };

    cfg_recharge: {
      id: number;
      type: number;
      /** Price in hundredths of a yuan. */
      charge_count: number;
      /** Bonus diamonds for the first purchase. Later purchases get `rebate` instead. */
      first?: number;
      first_item?: readonly Pair[];
      gain?: number;
      rebate?: number;
      gift?: readonly Pair[];
      vip_exp?: number;
      src?: string;
      tips?: string;
      good_name?: string;
      unit_name?: string;
    };

    cfg_timeLimlitedGift: {
      id: number;
      name: string;
      /** Its button on the main screen. */
      mid?: number;
      trigger_type: number;
      trigger_parameters?: Cell;
      gift_content: readonly Pair[];
      last_time?: number;
      cost?: number;
      show?: number;
      show_id?: number;
    };

    cfg_treasureshop: {
      id: number;
      goods_id: number;
      price: Pair;
      frequency: number;
    };

    /** A VIP grade. */
    cfg_viplv: {
      lvl: number;
      /** Experience from this grade to the next. */
      exp_need: number;
      use_opinion?: Cell;
      /** Items that add experience at this grade: [item, experience] */
      experience_item?: readonly Pair[];
      /** The gift that can be bought once at this grade. */
      gift_item?: readonly [item: number, count: number, diamonds: number];
      /** The gift's price before its discount. */
      cost?: number;
      attribute?: readonly Pair[];
      /** Items granted on reaching the grade. */
      item?: readonly Pair[];
      instanceplot?: Cell;
      auto_challenge?: readonly number[];
      /** The first entry lists the copy types. */
      auto_inspire?: readonly [copies: readonly number[], ...Cell[]];
      /** How many fights can be combined into one, by copy type: [copy, …, fights] */
      vip_challenge?: readonly (readonly number[])[];
      send_gift?: Cell;
      wear_unlock?: Cell;
      team_privileges?: Cell;
      /** The badge in the chat. */
      talking?: string;
      emoji?: Cell;
      syschar?: number;
      /** Number of paid money tree shakes per day. */
      tree_top: number;
      open_light?: number;
      vip_emoji?: Cell;
    };

    /** One line of a VIP grade's privileges. The id is 100 × grade + line. */
    cfg_vipprivilege: {
      id: number;
      vip_lv?: number;
      title1?: string;
      title2?: string;
      /** BBCode. */
      describe: string;
    };
  }
}
