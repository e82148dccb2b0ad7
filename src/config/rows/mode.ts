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
    /** How it attaches to another model (1 for a bone), and its offset from that point. */
    bindNodeType?: number;
    bindeNodeName?: string;
    xyz?: readonly [x: number, y: number, z: number];
    cameraField?: number;
    bodyModelName?: string;
    weaponModelName?: string;
    headicon?: string;
    /** Sound ids by animation, such as "run,301;attack,302". */
    sound?: string;
    eff_binding?: Cell;
    /** Size on a map, relative to the model's file. It does not change the fighter's radius. */
    scale?: number;
  }
>;
