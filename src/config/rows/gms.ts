/*
 * Adds the table of GM commands to the global `Tables` and exports its row type.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_gms: GmsRow;
  }
}

/** A GM command. */
export type GmsRow = Row<
  'cfg_gms',
  {
    id: number;
    name: string;
    gm: string;
    desofparams?: readonly string[];
  }
>;
