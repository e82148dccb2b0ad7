/*
 * Types cfg_namerole, whose rows must have a role_name.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_namerole: NameroleRow;
  }
}

export type NameroleRow = Row<
  'cfg_namerole',
  {
    id: number;
    role_name: string;
  }
>;
