import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_uiview: UiviewRow;
  }

  /** Key of `cfg_uiview`. Any plain number will do, but a `FuncId` does not compile. */
  type ViewId = number & { readonly keyOf?: 'cfg_uiview' };
}

/** A screen that a button, a task or a text can open. */
export type UiviewRow = Row<
  'cfg_uiview',
  {
    id: ViewId;
    /** Its key in the UI manager. */
    view?: string;
    name: string;
    order?: number;
    func_id?: FuncId;
    btnId?: number;
    /** The manager that opens it, by its registry name. */
    module?: string;
    openfunc?: string;
    dotfunc?: string;
    openParam?: Cell;
    bugfunc?: string;
    btnpath?: string;
    /** The NPC that offers it. */
    npc_location?: readonly [placeView: number, npcId: number];
  }
>;
