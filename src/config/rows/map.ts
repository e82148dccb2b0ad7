import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_map: MapRow;
  }
}

export type MapRow = Row<
  'cfg_map',
  {
    id: number;
    explain?: string;
    mapUrl: string;
    position?: Cell;
    story_id?: readonly number[];
    instance_position?: Cell;
  }
>;
