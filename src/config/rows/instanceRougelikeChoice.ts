import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceRougelikeChoice: InstanceRougelikeChoiceRow;
  }
}

/** A card of the exploration. */
export type InstanceRougelikeChoiceRow = Row<
  'cfg_instanceRougelikeChoice',
  {
    id: number;
    type?: number;
    group: number;
    sort?: number;
    power_cost?: number;
    title: string;
    dec?: string;
    icon?: string;
    dialog?: Cell;
    map_id?: number;
    /** Each entry starts with a monster id. */
    monster_id?: readonly (readonly number[])[];
    /** The enemies' `hp` and `attack` as rates of the team's; for another player's team, the `now_hp` it has left. */
    inherit_attribute?: readonly Pair[];
    rank_area?: Cell;
    victory_award?: readonly Pair[];
    /** The cards that are offered after a defeat. */
    fail_choice_fixed?: readonly number[];
    fail_choice_random?: Cell;
    /** [1 attribute or 2 skill, its id, ten-thousandths] */
    buff_1?: readonly number[];
    buff_2?: readonly number[];
    buff_3?: readonly number[];
    /** Language ids of its name and description. */
    buff_1_dec?: readonly number[];
    buff_2_dec?: readonly number[];
    buff_3_dec?: readonly number[];
    buff_icon?: readonly string[];
    cure_scale?: number;
    cure_times?: number;
    item_shop?: Cell;
    box_award?: readonly Pair[];
    gold_cost?: readonly Pair[];
    help_times?: number;
    npc_event?: number;
  }
>;
