/** Tables of items, drops, currencies and recipes. */

import type { Cell, GeneEntry, Pair } from './Row';

declare global {
  interface Tables {
    /** A recipe. */
    cfg_compound: {
      id: number;
      /** The item it produces. */
      item_id: number;
      item_name?: string;
      /** Each entry needs one piece, which may be any of the listed items. */
      equipments?: readonly (readonly number[])[];
      props?: readonly Pair[];
      cost?: Pair;
      /** Success chance in ten-thousandths. */
      probability?: number;
      show_prob?: number;
      /** Set if pieces worn by heroes count too. */
      choose_wear?: number;
      /** Maximum number of uses per player. */
      max?: number;
      /** Set to show the product's model. */
      show_appearance?: number;
      broadcast?: number;
    };

    /** A category of recipes. */
    cfg_compoundAll: {
      id: number;
      name: string;
      open_id: number;
      type_name?: string;
      sort: number;
      /** Recipe ids. */
      group_id: readonly number[];
      show?: number;
      batch?: number;
    };

    cfg_currency: {
      id: number;
      type?: number;
      src: string;
      explain?: string;
      /** Views in which it can be earned. */
      get_currency?: readonly number[];
    };

    /** The contents of a gift or fight reward: its display lists, or otherwise its packages. */
    cfg_drop: {
      id: number;
      carrer?: number;
      max_num?: number;
      drop_rate?: Cell;
      package_id?: readonly number[];
      gold?: Cell;
      exp?: Cell;
      type?: number;
      show_item?: readonly Pair[];
      show_gene?: readonly GeneEntry[];
    };

    cfg_dropPackage: {
      id: number;
      carrer?: number;
      carrer_num?: number;
      max_num?: number;
      /** Weights of the entries, for packages that draw one of them. */
      rate?: readonly number[];
      /** 2 draws one entry; 3 lets the player choose one. */
      type?: number;
      content?: Cell;
      astrict?: Cell;
      item?: readonly Pair[];
      genome?: readonly GeneEntry[];
    };

    cfg_item: {
      id: number;
      name: string;
      type: number;
      /** Quality, 1 to 8. */
      rare: number;
      /** Seconds for which it can be used. */
      time?: number;
      activation_time?: Cell;
      /** Sale price. */
      price?: Pair;
      put_entrepot?: number;
      /** The drop that it holds. */
      dropid?: number;
      use_id?: number;
      lock?: number;
      userank?: readonly [heroes: number, level: number];
      /** The only class that can use it. */
      hero?: number;
      choose?: number;
      auto_use?: number;
      use_tips?: number;
      show?: number;
      overlay_num?: number;
      /** Sort keys, primary and secondary. Higher values come first. */
      sort?: Pair;
      show_appearance?: Cell;
      activation?: Cell;
      activation_id?: readonly number[];
      /** [scope, state] */
      state_id?: readonly number[];
      /** Experience for the pool, in minutes of idle income. */
      add_exp?: number;
      add_lv?: number;
      open_ui?: ViewId;
      compose_ui?: number;
      des1?: string;
      /** Its contents, for display. */
      contained_items?: readonly Pair[];
      get_heroid?: number;
      access?: string;
      src: string;
      /** Views where it can be obtained. */
      acquire?: readonly number[];
      syschar?: number;
      delay?: number;
      buy_price?: Pair;
      get_broadcast?: number;
    };

    cfg_itemdroptips: {
      id: number;
      item_id?: number;
      show_boss?: Cell;
      show_chatid?: Cell;
      text?: string;
    };
  }
}
