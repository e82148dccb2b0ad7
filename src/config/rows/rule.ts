/*
 * Types the rows of rule texts, where `txt` may be absent.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_rule: RuleRow;
  }
}

export type RuleRow = Row<
  'cfg_rule',
  {
    id: number;
    txt?: string;
  }
>;
