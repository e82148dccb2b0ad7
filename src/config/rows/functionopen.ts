import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_functionopen: FunctionopenRow;
  }

  /** Key of `cfg_functionopen`. Any plain number will do, but a `ViewId` does not compile. */
  type FuncId = number & { readonly keyOf?: 'cfg_functionopen' };
}

/** The unlock conditions of a function. Every condition that is set must hold. */
export type FunctionopenRow = Row<
  'cfg_functionopen',
  {
    id: FuncId;
    name: string;
    /** 2 means the server must have opened it too. */
    type?: number;
    lvl_num?: readonly [heroes: number, level: number];
    task_id?: number;
    /** Required day since the server opened. */
    time?: number;
    instanceplot?: number;
    /** How the unlock is announced: 1 not at all, 2 with its icon, 3 with a model. */
    open_type?: number;
    open_icon?: string;
    open_model?: string;
    model_size?: Cell;
    open_state?: string;
    open_des?: string;
  }
>;
