import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_sound: SoundRow;
  }
}

export type SoundRow = Row<
  'cfg_sound',
  {
    id: number;
    /** 1 music, 2 skill, 3 effect, 4 other. */
    type: number;
    music_name: string;
    /** The map that it belongs to. */
    sence_id?: number;
    time?: number;
    des?: string;
  }
>;
