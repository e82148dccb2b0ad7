import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_guide: GuideRow;
  }
}

/** A guided tour of up to seven steps. */
export type GuideRow = Row<
  'cfg_guide',
  {
    id: number;
    name?: string;
    /** Seconds until it can be skipped. */
    ship_delay?: number;
    type?: number;
    parameter?: Cell;
    /** The step as JSON, like the other steps. */
    step_1?: string;
    step_2?: string;
    step_3?: string;
    step_4?: string;
    step_5?: string;
    step_6?: string;
    step_7?: string;
  }
>;
