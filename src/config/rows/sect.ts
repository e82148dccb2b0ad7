/*
 * Types one row per guild level, where only the id, name and `member_num` are required.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_sect: SectRow;
  }
}

/** A level of a guild. */
export type SectRow = Row<
  'cfg_sect',
  {
    id: number;
    name: string;
    create_cost?: readonly Pair[];
    member_num: number;
    master_num?: number;
    deputy_master_num?: number;
    elder_num?: number;
    sect_money_cost?: number;
    hangup_add_exp?: number;
    /**
     * Diamonds and gold have matching sets of four columns: costs and contributions are lists of
     * pairs, the other two plain numbers.
     */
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
  }
>;
