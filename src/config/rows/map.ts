/*
 * Declares the row type of cfg_map, with its offsets as fixed triples.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_map: MapRow;
  }
}

type Offset = readonly [x: number, y: number, z: number];

export type MapRow = Row<
  'cfg_map',
  {
    id: number;
    explain?: string;
    mapUrl: string;
    /** Camera offset from the leader. */
    position?: Offset;
    story_id?: readonly number[];
    /**
     * A list of triples, whereas position is a single one.
     */
    instance_position?: readonly Offset[];
  }
>;
