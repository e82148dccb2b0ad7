import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_uecontrol: UecontrolRow;
  }
}

/** An effect of the user interface. */
export type UecontrolRow = Row<
  'cfg_uecontrol',
  {
    id: number;
    var?: string;
    /** 1 rotating image, 2 atlas frames, 3 particles. */
    type: number;
    loop?: number;
    ue_path?: string;
    src?: string;
    clip?: readonly [first: number, end: number];
    /** Milliseconds between two steps. Without it the effect is static. */
    interval?: number;
    wh?: readonly [width: number, height: number];
    zh?: string;
  }
>;
