import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_viplv: ViplvRow;
  }
}

/** A VIP grade. */
export type ViplvRow = Row<
  'cfg_viplv',
  {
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
  }
>;
