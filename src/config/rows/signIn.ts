import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_signIn: SignInRow;
  }
}

/** A day of signing in. */
export type SignInRow = Row<
  'cfg_signIn',
  {
    id: number;
    type?: number;
    type1?: number;
    state: string;
    award: Pair;
    vip_award?: Cell;
    /** Reward for signing in on this many days in total. */
    add_award?: Pair;
  }
>;
