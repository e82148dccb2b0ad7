import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_mainuibutton: MainuibuttonRow;
  }
}

/** A button of the main screen. */
export type MainuibuttonRow = Row<
  'cfg_mainuibutton',
  {
    id: number;
    name: string;
    icon: string;
    /** Its location on the screen. */
    local: number;
    sort: number;
    view_id?: ViewId;
    /** Set if it stays visible when its list is collapsed. */
    fixed?: number;
    show: number;
    effect?: number;
    /** Set if it is also shown in the guild camp. */
    camp_show?: number;
    /** Non-zero hides its name. */
    show_name?: number;
    button_ef?: number;
  }
>;
