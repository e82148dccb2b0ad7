/*
 * Types the rows of `cfg_backstageactivityicon`, in which both the name and the icon may be
 * absent.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_backstageactivityicon: BackstageactivityiconRow;
  }
}

export type BackstageactivityiconRow = Row<
  'cfg_backstageactivityicon',
  {
    id: number;
    name?: string;
    icon?: string;
  }
>;
