/*
 * Types the story rows; `config_name` is required, the map optional.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_story: StoryRow;
  }
}

export type StoryRow = Row<
  'cfg_story',
  {
    id: number;
    map_id?: number;
    config_name: string;
    type?: number;
  }
>;
