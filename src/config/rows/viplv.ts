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
    /** What raises the experience at this grade: [item, experience] */
    experience_item?: readonly Pair[];
    /** The gift that the grade may buy once. */
    gift_item?: readonly [item: number, count: number, diamonds: number];
    /** The gift's price before its discount. */
    cost?: number;
    attribute?: readonly Pair[];
    /** Given when the grade is reached. */
    item?: readonly Pair[];
    instanceplot?: Cell;
    auto_challenge?: readonly number[];
    /** The first one lists the kinds of copies. */
    auto_inspire?: readonly [copies: readonly number[], ...Cell[]];
    /** How many fights in one each kind of copy allows: [copy, …, fights] */
    vip_challenge?: readonly (readonly number[])[];
    send_gift?: Cell;
    wear_unlock?: Cell;
    team_privileges?: Cell;
    /** The badge in the chat. */
    talking?: string;
    emoji?: Cell;
    syschar?: number;
    /** How often a day diamonds shake the money tree. */
    tree_top: number;
    open_light?: number;
    vip_emoji?: Cell;
  }
>;
