/*
 * Types cfg_nameaccount, where a row may hold either name part, both or neither.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_nameaccount: NameaccountRow;
  }
}

/** Parts of random names. */
export type NameaccountRow = Row<
  'cfg_nameaccount',
  {
    id: number;
    name_first?: string;
    name_last?: string;
  }
>;
