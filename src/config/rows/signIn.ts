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
    /** For so many days altogether. */
    add_award?: Pair;
  }
>;
