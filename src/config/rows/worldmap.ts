/*
 * Types a row of cfg_worldmap for the global Tables. Only id and name are required; pictures and
 * position may be missing.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_worldmap: WorldmapRow;
  }
}

/** A chapter on the world map. */
export type WorldmapRow = Row<
  'cfg_worldmap',
  {
    id: number;
    name: string;
    chapter_src?: string;
    worldmap_src?: string;
    pos?: readonly [x: number, y: number];
    detail?: string;
    story_id?: number;
  }
>;
