/*
 * Registers `cfg_groupLimits` in the global `Tables`; either people limit may be absent, so
 * readers must handle undefined.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_groupLimits: GroupLimitsRow;
  }
}

export type GroupLimitsRow = Row<
  'cfg_groupLimits',
  {
    id: number;
    function_id?: number;
    function_name?: string;
    people_limit_max?: number;
    people_limit_min?: number;
  }
>;
