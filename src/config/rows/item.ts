import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_item: ItemRow;
  }
}

export type ItemRow = Row<
  'cfg_item',
  {
    id: number;
    name: string;
    type: number;
    /** Quality, 1 to 8. */
    rare: number;
    /** For so many seconds it can be used. */
    time?: number;
    activation_time?: Cell;
    /** What it sells for. */
    price?: Pair;
    put_entrepot?: number;
    /** The drop that it holds. */
    dropid?: number;
    use_id?: number;
    lock?: number;
    userank?: readonly [heroes: number, level: number];
    /** The only class that can use it. */
    hero?: number;
    choose?: number;
    auto_use?: number;
    use_tips?: number;
    show?: number;
    overlay_num?: number;
    /** Higher ones come first: a rank, then one within it. */
    sort?: Pair;
    show_appearance?: Cell;
    activation?: Cell;
    activation_id?: readonly number[];
    /** [scope, state] */
    state_id?: readonly number[];
    add_exp?: number;
    add_lv?: number;
    open_ui?: number;
    compose_ui?: number;
    des1?: string;
    /** What it holds, to be told with it. */
    contained_items?: readonly Pair[];
    get_heroid?: number;
    access?: string;
    src: string;
    /** Views in which it can be had. */
    acquire?: readonly number[];
    syschar?: number;
    delay?: number;
    buy_price?: Pair;
    get_broadcast?: number;
  }
>;
