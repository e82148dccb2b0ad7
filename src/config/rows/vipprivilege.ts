import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_vipprivilege: VipprivilegeRow;
  }
}

/** One line of a VIP grade's privileges. The id is 100 × grade + line. */
export type VipprivilegeRow = Row<
  'cfg_vipprivilege',
  {
    id: number;
    vip_lv?: number;
    title1?: string;
    title2?: string;
    /** BBCode. */
    describe: string;
  }
>;
