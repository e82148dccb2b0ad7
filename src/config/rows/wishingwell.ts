import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_wishingwell: WishingwellRow;
  }
}

export type WishingwellRow = Row<
  'cfg_wishingwell',
  {
    id: number;
    activity_type?: number;
    awards_show1?: Cell;
    awards_show2?: Cell;
    drop?: Cell;
    free_vow?: number;
    vow1?: Cell;
    vow2?: Cell;
    vow_integral?: number;
    luck?: Cell;
    luck_award?: Cell;
    guarantee?: Cell;
    trigger?: Cell;
  }
>;
