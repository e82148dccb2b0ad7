import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_syschar: SyscharRow;
  }
}

/** A message of the system. "$1" is its first parameter. */
export type SyscharRow = Row<
  'cfg_syschar',
  {
    id: number;
    sys_msg: string;
    /** 1: also rolls over the screen. */
    lamp?: number;
    /** 1: also kept in the system list. */
    system?: number;
    sect?: number;
  }
>;
