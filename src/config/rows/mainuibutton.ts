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
    /** Where it stands. */
    local: number;
    sort: number;
    view_id?: number;
    /** Stays when its list is folded. */
    fixed?: number;
    show: number;
    effect?: number;
    /** Stands in the guild camp, too. */
    camp_show?: number;
    /** Not 0: without its name. */
    show_name?: number;
    button_ef?: number;
  }
>;
