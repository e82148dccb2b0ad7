/** Tables of genes. */

import type { Cell, Pair } from './Row';

/** An effect at a point of the model: a bone (1) or a help node (0). */
export type BoundEffect = readonly [pointKind: number, node: string, effect: string];

declare global {
  interface Tables {
    cfg_gene: {
      id: number;
      name: string;
      /** The only class that can wear it; 0 for all. */
      role_limit?: number;
      /** [skill, level] by star. */
      skill_id?: readonly Pair[];
      evolve__needs?: Cell;
      addskill_type?: Cell;
      add_type1?: Cell;
      /** For `addskill_type` 2: the second values are the damage at level 0 and the damage per level. */
      add_type2?: readonly Pair[];
      fuse_needs?: Cell;
      /** Highest star at which it can be decomposed. */
      resolve_needs?: number;
      resolve_item?: Pair;
      good_partners?: Cell;
      match?: Cell;
      sort?: number;
      icon: string;
      dec?: string;
      instanceplot?: number;
      awards?: readonly Pair[];
      show_gene?: number;
    };

    cfg_geneBreak: {
      id: number;
      limit_level?: number;
      limit_equiped_level?: number;
      limit_same_num?: number;
    };

    /** A level of a hero's affinity. The id is 1000000 + 1000 × class + level. */
    cfg_geneaffinity: {
      id: number;
      hero_id: number;
      lv: number;
      affinity_need: number;
      attribute?: readonly Pair[];
      /** Bonus of the level attributes: 10000 is one percent. */
      skill?: number;
      open_need?: Cell;
      /** [item, affinity gained] */
      item_need?: readonly Pair[];
      dec?: string;
      broadcast?: number;
    };

    /** A star rank for genes, and the cost of reaching it. */
    cfg_genefuse: {
      lv: number;
      name?: string;
      attribute?: readonly Pair[];
      cost_self_gene?: readonly [star: number, count: number];
      cost_other_gene?: readonly [star: number, count: number];
      cost_item?: readonly Pair[];
      cost_gold?: readonly Pair[];
      syschar?: number;
    };

    /** A look that mutation gives to a hero. */
    cfg_geneinjection: {
      id: number;
      hero_id: number;
      name: string;
      wear_unlock?: Cell;
      special_ef?: readonly BoundEffect[];
      unlock_ac?: Cell;
      unlock_ef?: BoundEffect;
      camera?: Cell;
      background_ef?: string;
      prefab?: Cell;
    };

    /** A gene level, and the cost of reaching it. */
    cfg_genelv: {
      lv: number;
      name?: string;
      hero_lv: number;
      attribute?: readonly Pair[];
      cost_item?: readonly Pair[];
      cost_gold?: readonly Pair[];
      quality: number;
      syschar?: number;
    };

    /** A level of mutation. */
    cfg_genestarlvl: {
      id: number;
      name: string;
      need: number;
      attribute?: readonly Pair[];
      /** The appearance it grants, 0 for none. */
      show: number;
    };

    /** A stage of a hero's genes. The id is 100000 + 100 × class + stage. */
    cfg_geneunlock: {
      id: number;
      hero_id: number;
      lv: number;
      need_lv?: number;
      attribute?: readonly Pair[];
      skill?: readonly number[];
      wear_unlock?: Cell;
      cost_item?: readonly Pair[];
      cost_gold?: readonly Pair[];
      icon?: string;
      dec?: string;
      talent_name?: string;
      special_ef?: Cell;
      unlock_ac?: Cell;
    };
  }
}
