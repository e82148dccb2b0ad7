import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_strengthen: StrengthenRow;
  }
}

/** A way to get stronger. */
export type StrengthenRow = Row<
  'cfg_strengthen',
  {
    id: number;
    function_id: number;
    view_id: ViewId;
    function_detail: string;
    /** 1 means it is always listed. */
    stay?: number;
  }
>;
