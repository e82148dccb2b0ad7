/** Tables of what heroes wear and drive, and how it grows. */

import type { Cell, Pair } from './Row';

declare global {
  interface Tables {
    /** A booster armour part. Its id is also an item id. */
    cfg_armorEquip: {
      id: number;
      item_type?: number;
      /** Number of stars. */
      rank: number;
      /** The suits it counts towards. At most two are shown. */
      type: readonly number[];
      attribute: readonly Pair[];
      /** Number of parts that one composition consumes. */
      need_num?: number;
      score?: number;
      broadcast?: number;
    };

    /** A level of an armour suit. The id is type + type_lv. */
    cfg_armorSuit: {
      id: number;
      type: number;
      type_lv: number;
      name: string;
      icon: string;
      item_num: number;
      attribute?: readonly Pair[];
      /** [skill, level] */
      skill_id?: readonly Pair[];
      score?: number;
    };

    /** The unlock conditions of a booster armour slot. The id is the slot number. */
    cfg_armorSuitUnlock: {
      id: number;
      /** Main-line stage that must be won. */
      instance_unlock?: number;
      /** Required hero level. */
      lv_unlock?: number;
    };

    cfg_energystone: {
      id: number;
      /** 1 to 3, the hole that it fits. */
      part: number;
      type: number;
      /** A hero never wears two stones of one subclass. */
      subclass: number;
      rare: number;
      name: string;
      sort?: number;
      lv_limit: number;
      resolve_item: readonly Pair[];
      energystone_attribute: readonly Pair[];
      /** Id of its set. */
      conbination_property: number;
    };

    /** A set of energy stones. */
    cfg_energystoneConbination: {
      id: number;
      type: number;
      rare: number;
      energystone_id: readonly number[];
      /** Stones needed for the first tier. */
      num_1?: number;
      attribute_1?: readonly Pair[];
      skill_id_1?: Cell;
      num_2?: number;
      attribute_2?: readonly Pair[];
      skill_id_2?: Cell;
      num_3?: number;
      attribute_3?: readonly Pair[];
      skill_id_3?: Cell;
      num_4?: number;
      attribute_4?: readonly Pair[];
      skill_id_4?: Cell;
      name: string;
    };

    /** A level of every energy stone. */
    cfg_energystoneStrengthen: {
      lv: number;
      /** Cost of the next level. */
      cost?: readonly Pair[];
      attribute: readonly Pair[];
    };

    cfg_energystoneUnlock: {
      unlock_num: number;
      unlock_cost: readonly Pair[];
    };

    /** The equipment data of an item. */
    cfg_itemequip: {
      id: number;
      name: string;
      rare: number;
      /** Equipment slot, 1 to 10. */
      parts: number;
      /** Experience gained by melting it. */
      melting?: number;
      equip_lvl?: number;
      base_attribute: readonly Pair[];
      high_num?: number;
      high_attribute?: readonly Pair[];
      /** Passive skills that the wearer has. */
      equip_skill?: readonly number[];
      mode?: number;
    };

    /** The super-master level that a count of extra attributes gives. */
    cfg_itemequiphigh: {
      count: number;
      lvl: number;
      attribute_high?: readonly Pair[];
    };

    /** How a piece of equipment is refined. */
    cfg_itemequiprefine: {
      equip_id: number;
      name?: string;
      /** [attribute, lowest, highest] */
      refine: readonly (readonly number[])[];
      refine_limit: readonly Pair[];
      item: readonly Pair[];
      /** [value needed, skill] */
      activation?: readonly (readonly number[])[];
    };

    /** A level of strengthening of one part. */
    cfg_itemequipstrengthen: {
      id: number;
      lv: number;
      type?: number;
      parts: readonly number[];
      attribute: readonly Pair[];
      addition?: readonly Pair[];
      item?: readonly Pair[];
      broadcast?: number;
      level_limit?: number;
      msg_id?: number;
    };

    /** The bonuses of a suit. */
    cfg_itemequipsuitattribute: {
      id: number;
      /** The steps that make up the suit, one per slot. */
      parts: readonly number[];
      /** Number of parts needed to unlock each attribute group. */
      activate: readonly number[];
      attribute1?: readonly Pair[];
      attribute2?: readonly Pair[];
      attribute3?: readonly Pair[];
      attribute4?: readonly Pair[];
      // Bonus by number of parts, in ten-thousandths.
      armor_hp_add?: readonly Pair[];
      armor_defense_add?: readonly Pair[];
      weapon_att_add?: readonly Pair[];
      ornament_att_add?: readonly Pair[];
      gene_att_add?: readonly Pair[];
    };

    /** A step of an elite suit. */
    cfg_itemequipsuitintensify: {
      id: number;
      intensify_parts: number;
      intensify_lv: number;
      quality?: number;
      /** One of these general steps must be reached. */
      intensify_lcondition?: readonly number[];
      intensify_item?: readonly Pair[];
      return_item?: readonly Pair[];
      suit_attribute: number;
      parts_name?: string;
      src?: string;
    };

    /** A step of a general suit. */
    cfg_itemequipsuitstage: {
      id: number;
      suit_parts: number;
      suit_lv: number;
      quality?: number;
      suit_item?: readonly Pair[];
      return_item?: readonly Pair[];
      suit_attribute: number;
      parts_name?: string;
      src?: string;
    };

    /** A level of melting. */
    cfg_melting: {
      lvl: number;
      /** Experience to the next level; 0 at the top. */
      melting: number;
      attribute_melting?: readonly Pair[];
    };

    /** A mount. */
    cfg_ride: {
      ride_id: number;
      ride_name: string;
      ride_rare?: Cell;
      ride_icon: string;
      ride_mode_id: number;
      sort?: number;
      ride_attribute: readonly Pair[];
      ride_skill_id?: Cell;
      ui_id?: number;
      rare: number;
      /** The rider's animations on it. */
      ride?: readonly [idle: string, run: string];
    };

    /** A level of the mount master. */
    cfg_rideLv: {
      ride_lv: number;
      ride_lv_rank: number;
      ride_lv_star: number;
      num_limit: number;
      item_cost?: readonly Pair[];
      ride_lv_attribute?: readonly Pair[];
      ride_hp_add?: number;
      ride_att_add?: number;
    };

    /** A level of a mount's part. The id is 1000000 + 1000 × hero + 100 × part + level. */
    cfg_rideRefit: {
      ride_refit_lv: number;
      hero_id: number;
      part_id: number;
      lv: number;
      name: string;
      part_icon?: string;
      previous_lv_limit?: number;
      num_limit?: number;
      item_cost?: readonly Pair[];
      attribute?: readonly Pair[];
    };

    /** A soul machine. */
    cfg_soulmachine: {
      id: number;
      name: string;
      detail?: string;
      /** Each entry starts with an item id. */
      materials: readonly (readonly number[])[];
      skill?: readonly number[];
      path?: string;
      img_bg?: string;
      img_bg2?: string;
      img_title?: string;
      img_title2?: string;
    };

    /** A level of a soul machine. The next one has the next id. */
    cfg_soulmachinestrengthen: {
      id: number;
      soulmachine_id: number;
      level: number;
      exp: number;
      attributes: readonly Pair[];
      /** [skill, level] */
      skill_lv?: readonly Pair[];
      broadcast?: number;
    };

    /** A drone. */
    cfg_uav: {
      id: number;
      rare?: number;
      name: string;
      skill: number;
      activate: readonly Pair[];
      /** [item, luck] */
      ores: readonly Pair[];
      detail?: string;
      icon: string;
      model?: Cell;
    };

    /** A step of a drone. The next one has the next id. */
    cfg_uavstrength: {
      id: number;
      uav_id: number;
      lv: number;
      rank: number;
      skill?: number;
      limit: number;
      attributes: readonly Pair[];
    };
  }
}
