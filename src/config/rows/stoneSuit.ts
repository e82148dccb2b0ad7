/*
 * Types the suits, whose bonuses come in four tiers, at 2, 4, 6 and 8 pieces. Each tier has its
 * own text, buff, attributes and target columns, all optional. With one `suit_detail` text per
 * pair of stones, eight stones need four texts.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_stoneSuit: StoneSuitRow;
  }
}

/** A suit of talent stones. */
export type StoneSuitRow = Row<
  'cfg_stoneSuit',
  {
    suit_id: number;
    suit_name: string;
    suit_stones: readonly number[];
    suit_type?: number;
    set_2pieces?: string;
    set_4pieces?: string;
    set_6pieces?: string;
    set_8pieces?: string;
    skill_id?: Cell;
    buff_2pieces?: Cell;
    attributes_2pieces?: readonly Pair[];
    target2?: Cell;
    buff_4pieces?: Cell;
    attributes_4pieces?: readonly Pair[];
    target4?: Cell;
    buff_6pieces?: Cell;
    attributes_6pieces?: readonly Pair[];
    target6?: Cell;
    buff_8pieces?: Cell;
    attributes_8pieces?: readonly Pair[];
    target8?: Cell;
    /** One text for each pair of stones. */
    suit_detail?: readonly Cell[];
  }
>;
