import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_no_npc_talk: NoNpcTalkRow;
  }
}

/** A talk that no click on an NPC starts. */
export type NoNpcTalkRow = Row<
  'cfg_no_npc_talk',
  {
    id: number;
    type: number;
    term?: Cell;
    time_type?: number;
    npc_id?: Cell;
    stop_type?: number;
    talk?: Cell;
    time?: Cell;
  }
>;
