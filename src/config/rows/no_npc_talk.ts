import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_no_npc_talk: NoNpcTalkRow;
  }
}

/** A dialogue that starts without a click on an NPC. */
export type NoNpcTalkRow = Row<
  'cfg_no_npc_talk',
  {
    id: number;
    /** Trigger: 1 a task, 2 a fight. */
    type: number;
    /** Id of the task or fight. */
    term?: number;
    /** When a task's dialogue plays: 1 on accepting it, 2 on handing it in. */
    time_type?: number;
    npc_id?: number;
    /** 1 pauses the world during the dialogue. */
    stop_type?: number;
    /** Lines, separated by ";". */
    talk?: string;
    /** Seconds for each line. */
    time?: number;
  }
>;
