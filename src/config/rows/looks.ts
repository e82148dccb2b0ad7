/** Tables of fashion, titles and other looks. */

import type { Cell, Pair } from './Row';

declare global {
  interface Tables {
    /** A head frame or a chat bubble. */
    cfg_chatFashion: {
      id: number;
      type: number;
      name?: string;
      get_path?: Cell;
      activation?: Cell;
      ui_path?: string;
      attributes?: readonly Pair[];
      font_color?: string;
    };

    /** A tier of the wardrobe collection. */
    cfg_closet: {
      collect_number: number;
      collect_attributes: readonly Pair[];
    };

    /** A dye of a fashion. */
    cfg_color: {
      color_id: number;
      fasion_id: number;
      name: string;
      icon?: string;
      attributes?: readonly Pair[];
      cost?: readonly Pair[];
      /** [class, model] */
      model?: readonly Pair[];
    };

    cfg_fashion: {
      id: number;
      name: string;
      detail?: string;
      /** [class, model], for fashions whose dyes have no models of their own. */
      mod_id?: readonly Pair[];
      activation_cost?: readonly Pair[];
      valid?: number;
      icon: string;
      closet_icon?: string;
    };

    /** A level of a fashion. The id is 1000 × fashion + level. */
    cfg_fashionUpgrade: {
      id: number;
      fasion_id: number;
      fasion_lv: number;
      upgrade_cost?: readonly Pair[];
      /** [skill, level] */
      skill?: readonly Pair[];
      attributes?: readonly Pair[];
    };

    /** A footprint. */
    cfg_footEffect: {
      id: number;
      name: string;
      detail?: string;
      /** The first entry is the 3D effect. */
      effect: readonly (readonly [kind: number, effect: string])[];
      activation_cost?: readonly Pair[];
      valid?: number;
      icon: string;
      closet_icon?: string;
    };

    /** A level of a footprint. The id is 1000 × footprint + level. */
    cfg_footLv: {
      id: number;
      foot_id: number;
      foot_lv: number;
      upgrade_cost?: readonly Pair[];
      /** [skill, level] */
      skill?: readonly Pair[];
      attributes?: readonly Pair[];
    };

    /** An epithet. */
    cfg_title: {
      id: number;
      title_name: string;
      /** 1 activity, 2 guild, 3 copy, 4 achievement. */
      title_type: number;
      sort?: number;
      title_ue_id?: number;
      title_path: string;
      title_access?: string;
      use?: Cell;
      activation_attributes?: readonly Pair[];
      wear_attributes?: readonly Pair[];
    };
  }
}
