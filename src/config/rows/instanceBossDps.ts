/*
 * Registers neutral bosses, tying each one to its map, its level limit and the rewards to show.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceBossDps: InstanceBossDpsRow;
  }
}

/** A neutral boss. */
export type InstanceBossDpsRow = Row<
  'cfg_instanceBossDps',
  {
    id: number;
    instance_type?: number;
    instance_lv: number;
    instance_name: string;
    sort_lv?: number;
    instanceplot?: number;
    map_boss_id: number;
    type?: number;
    /**
     * The order matters: [2, 50] means two heroes and level 50.
     */
    lvl_limit?: readonly [heroes: number, level: number];
    boss_id: readonly number[];
    /** Number of layers in its HP bar. */
    blood_num: number;
    reborn_cd?: number;
    hp_limit?: number;
    /**
     * A `Cell` here, but a number in `cfg_instanceBossWorld`, so code shared by both kinds of boss
     * must tell them apart.
     */
    minus_hp?: Cell;
    award?: readonly number[];
    award_ranking1?: readonly number[];
    award_ranking2?: readonly number[];
    src?: string;
    /** [item, odds] */
    item_show?: readonly (readonly number[])[];
    /** [gene, star, level] */
    gene_show?: readonly (readonly number[])[];
  }
>;
