import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_advanceNotice: AdvanceNoticeRow;
  }
}

/** A preview of what a later main-line stage unlocks. */
export type AdvanceNoticeRow = Row<
  'cfg_advanceNotice',
  {
    id: number;
    instanceplot: number;
    /** 1 means a main screen button. */
    type: number;
    button_id?: number;
    unlock_detail?: string;
    icon?: string;
  }
>;
