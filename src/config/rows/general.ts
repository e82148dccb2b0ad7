import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_general: GeneralRow;
  }
}

/** A tunable of the game. Some rows use `value`, others `value2` or `remark`. */
export type GeneralRow = Row<
  'cfg_general',
  {
    id: number;
    value?: number;
    value2?: readonly Cell[];
    remark?: string;
  }
>;
