import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_gene: GeneRow;
  }
}

export type GeneRow = Row<
  'cfg_gene',
  {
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
  }
>;
