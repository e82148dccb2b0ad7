import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_maskword: MaskwordRow;
  }
}

/** Row 1 lists the words that nobody may write. */
export type MaskwordRow = Row<
  'cfg_maskword',
  {
    id: number;
    /** Separated by commas. */
    remark: string;
  }
>;
