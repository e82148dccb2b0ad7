/*
 * Types a row of cfg_team and declares it in the global Tables. Level, name and mission are
 * required; readers must handle undefined elsewhere.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_team: TeamRow;
  }
}

/** A level of the team. */
export type TeamRow = Row<
  'cfg_team',
  {
    team_level: number;
    team_name: string;
    team_logo?: string;
    team_mission: readonly number[];
    team_attribute?: readonly Pair[];
    role_number?: number;
    team_add_exp?: number;
    team_add_melting?: number;
    /** BBCode. */
    team_dec?: string;
  }
>;
