import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_maskword: MaskwordRow;
  }
}

/** Row 1 lists the banned words. */
export type MaskwordRow = Row<
  'cfg_maskword',
  {
    id: number;
    /** Separated by commas. */
    remark: string;
  }
>;
