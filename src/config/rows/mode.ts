import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_mode: ModeRow;
  }
}

/** A model. */
export type ModeRow = Row<
  'cfg_mode',
  {
    id: number;
    url: string;
    faceDir?: Cell;
    linkNodeNames?: Cell;
    bodyTextureUrl?: string;
    body_icon?: string;
    /** Where it hangs on another model, 1 for a bone, and how far from there. */
    bindNodeType?: number;
    bindeNodeName?: string;
    xyz?: readonly [x: number, y: number, z: number];
    cameraField?: number;
    bodyModelName?: string;
    weaponModelName?: string;
    headicon?: string;
    /** "run,301;attack,302" */
    sound?: string;
    eff_binding?: Cell;
  }
>;
