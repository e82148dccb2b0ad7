import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_syschar: SyscharRow;
  }
}

/** A system message. "$1" is its first parameter. */
export type SyscharRow = Row<
  'cfg_syschar',
  {
    id: number;
    sys_msg: string;
    /** 1 also shows it in the scrolling marquee. */
    lamp?: number;
    /** 1 also keeps it in the system list. */
    system?: number;
    sect?: number;
  }
>;
