import type { Cell, Pair } from '#src/config/rows/Row';

export interface Gains {
  /** [currency, amount] */
  readonly coins: readonly Pair[];
  /** [item, amount] */
  readonly goods: readonly Pair[];
}

const isPairs = (cell: Cell | readonly Pair[] | undefined): cell is readonly Pair[] =>
  Array.isArray(cell) && cell.every((pair) => Array.isArray(pair));

/** The outcome of the last stage or task fight, read by its result screen. */
export class Outcome {
  /** 1 won, 2 lost. */
  warRes = 0;
  gains: Gains = { coins: [], goods: [] };

  setGains(coins: Cell | readonly Pair[] | undefined, goods: Cell | readonly Pair[] | undefined): void {
    this.gains = { coins: isPairs(coins) ? coins : [], goods: isPairs(goods) ? goods : [] };
  }
}
