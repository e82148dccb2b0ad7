import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_gms: GmsRow;
  }
}

/** A command for testers. */
export type GmsRow = Row<
  'cfg_gms',
  {
    id: number;
    name: string;
    gm: string;
    desofparams?: readonly string[];
  }
>;
