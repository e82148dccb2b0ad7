import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_functionopen: FunctionopenRow;
  }
}

/** When a function opens: every condition that is set must hold. */
export type FunctionopenRow = Row<
  'cfg_functionopen',
  {
    id: number;
    name: string;
    /** 2: the server must have opened it, too. */
    type?: number;
    lvl_num?: readonly [heroes: number, level: number];
    task_id?: number;
    /** Day since the server opened. */
    time?: number;
    instanceplot?: number;
    open_type?: number;
    open_icon?: string;
    open_model?: number;
    model_size?: Cell;
    open_state?: number;
    open_des?: string;
  }
>;
