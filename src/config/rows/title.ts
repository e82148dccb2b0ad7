/*
 * Types a row of cfg_title, which lists activation attributes apart from wear attributes. Only id,
 * name, type and path are required; both attribute lists may be missing.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_title: TitleRow;
  }
}

/** An epithet. */
export type TitleRow = Row<
  'cfg_title',
  {
    id: number;
    title_name: string;
    /** 1 activity, 2 guild, 3 copy, 4 achievement. */
    title_type: number;
    sort?: number;
    title_ue_id?: number;
    title_path: string;
    title_access?: string;
    use?: Cell;
    activation_attributes?: readonly Pair[];
    wear_attributes?: readonly Pair[];
  }
>;
