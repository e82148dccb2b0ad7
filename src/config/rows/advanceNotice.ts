import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_advanceNotice: AdvanceNoticeRow;
  }
}

/** What a later main-line stage will unlock. */
export type AdvanceNoticeRow = Row<
  'cfg_advanceNotice',
  {
    id: number;
    instanceplot: number;
    /** 1: a button of the main screen. */
    type: number;
    button_id?: number;
    unlock_detail?: string;
    icon?: string;
  }
>;
