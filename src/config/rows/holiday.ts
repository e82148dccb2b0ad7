/*
 * Registers `cfg_holiday`; both days are strings, and either may be absent.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_holiday: HolidayRow;
  }
}

export type HolidayRow = Row<
  'cfg_holiday',
  {
    id: number;
    name?: string;
    start_day?: string;
    end_day?: string;
  }
>;
