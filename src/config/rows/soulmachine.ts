import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_soulmachine: SoulmachineRow;
  }
}

/** A soul machine. */
export type SoulmachineRow = Row<
  'cfg_soulmachine',
  {
    id: number;
    name: string;
    detail?: string;
    /** Each entry starts with an item id. */
    materials: readonly (readonly number[])[];
    skill?: readonly number[];
    path?: string;
    img_bg?: string;
    img_bg2?: string;
    img_title?: string;
    img_title2?: string;
  }
>;
