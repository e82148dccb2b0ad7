import type { Row } from './Row';
import type { StateV2Row } from './stateV2';

declare global {
  interface Tables {
    cfg_stateNofight: StateNofightRow;
  }
}

/** A state outside of fights. Most columns of `cfg_stateV2` that it shares are empty. */
export type StateNofightRow = Row<
  'cfg_stateNofight',
  Partial<Omit<StateV2Row, 'add_skill_id' | 'show_ac'>> & {
    id: number;
    state_name: string;
    time_keep?: number;
  }
>;
