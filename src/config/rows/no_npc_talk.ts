import type { Row } from './Row';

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
    /** 1: of a task, 2: of a fight. */
    type: number;
    /** The task or fight. */
    term?: number;
    /** Of a task: 1 when it is taken, 2 when it is handed in. */
    time_type?: number;
    npc_id?: number;
    /** 1: the world stands still meanwhile. */
    stop_type?: number;
    /** Lines, separated by ";". */
    talk?: string;
    /** Seconds for each line. */
    time?: number;
  }
>;
