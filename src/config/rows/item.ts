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
    /** Seconds for which it can be used. */
    time?: number;
    activation_time?: Cell;
    /** Sale price. */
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
    /** Sort keys, primary and secondary. Higher values come first. */
    sort?: Pair;
    show_appearance?: Cell;
    activation?: Cell;
    activation_id?: readonly number[];
    /** [scope, state] */
    state_id?: readonly number[];
    /** Experience for the pool, in minutes of idle income. */
    add_exp?: number;
    add_lv?: number;
    open_ui?: ViewId;
    compose_ui?: number;
    des1?: string;
    /** Its contents, for display. */
    contained_items?: readonly Pair[];
    get_heroid?: number;
    access?: string;
    src: string;
    /** Views where it can be obtained. */
    acquire?: readonly number[];
    syschar?: number;
    delay?: number;
    buy_price?: Pair;
    get_broadcast?: number;
  }
>;
