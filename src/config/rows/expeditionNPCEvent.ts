/*
 * Registers `cfg_expeditionNPCEvent` in the global `Tables`, with room for three options per
 * dialogue.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_expeditionNPCEvent: ExpeditionNPCEventRow;
  }
}

/** A dialogue shown for an exploration card. */
export type ExpeditionNPCEventRow = Row<
  'cfg_expeditionNPCEvent',
  {
    id: number;
    type: number;
    pic_path?: string;
    npc_chat?: string;
    /**
     * Each option has four columns sharing its number. All are optional, so one may be absent or
     * partly filled.
     */
    option1_detail?: string;
    option1_type?: number;
    option1_result?: Cell;
    option1_parameters?: Cell;
    option2_detail?: string;
    option2_type?: number;
    option2_result?: Cell;
    option2_parameters?: Cell;
    option3_detail?: string;
    option3_type?: number;
    option3_result?: Cell;
    option3_parameters?: Cell;
  }
>;
