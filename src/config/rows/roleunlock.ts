import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_roleunlock: RoleunlockRow;
  }
}

/** Stages to clear before the next hero. The id is the number of the hero. */
export type RoleunlockRow = Row<
  'cfg_roleunlock',
  {
    id: number;
    lvl_num: number;
  }
>;
