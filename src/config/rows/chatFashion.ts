/*
 * Gives head frames and chat bubbles one shared row type in `Tables`, so the compiler does not
 * tell them apart, and `ui_path` and `font_color` may be absent.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_chatFashion: ChatFashionRow;
  }
}

/** A head frame or a chat bubble. */
export type ChatFashionRow = Row<
  'cfg_chatFashion',
  {
    id: number;
    type: number;
    name?: string;
    get_path?: Cell;
    activation?: Cell;
    ui_path?: string;
    attributes?: readonly Pair[];
    font_color?: string;
  }
>;
