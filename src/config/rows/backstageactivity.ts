/*
 * Types the rows of `cfg_backstageactivity`, whose `template` may be a number, text or nested
 * list.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_backstageactivity: BackstageactivityRow;
  }
}

export type BackstageactivityRow = Row<
  'cfg_backstageactivity',
  {
    id: number;
    name?: string;
    template?: Cell;
  }
>;
