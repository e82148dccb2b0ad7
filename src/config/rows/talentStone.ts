/*
 * Types a row of cfg_talentStone and merges it into the global Tables, so that TableSet offers it
 * under that name.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_talentStone: TalentStoneRow;
  }
}

export type TalentStoneRow = Row<
  'cfg_talentStone',
  {
    id: number;
    stone_type: number;
    career_limit?: number;
    stone_name: string;
    quality?: number;
    stone_detail?: string;
    attributes?: readonly Pair[];
    decompose?: Pair;
  }
>;
