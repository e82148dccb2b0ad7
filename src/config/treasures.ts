import type { Pair } from './rows/Row';
import type { TableSet } from './tableSet';

/** The item that one draw on the treasure board takes. */
export const DRAW_ITEM = 550001;
/** Number of prizes that the player chooses for each layer. */
export const PRIZE_SLOTS = 4;
export const GRAND_SLOT = 0;

/** Column `type` of cfg_treasurefever. */
export const PrizeType = { grand: 1, top: 2, fixed: 3 } as const;

export const prizeRowsOf = (tables: TableSet, layer: number): Tables['cfg_treasurefever'][] =>
  [...tables.cfg_treasurefever.rows.values()].filter(({ lv }) => lv === layer);

/** Returns what the player may put into a slot. */
export const candidatesOf = (tables: TableSet, layer: number, slot: number): Pair[] =>
  prizeRowsOf(tables, layer)
    .filter(({ type }) => type === (slot === GRAND_SLOT ? PrizeType.grand : PrizeType.top))
    .map(({ reward }) => reward);

/** Returns the prizes of the cells that follow the chosen ones. */
export const fixedPrizesOf = (tables: TableSet, layer: number): Pair[] =>
  prizeRowsOf(tables, layer)
    .filter(({ type }) => type !== PrizeType.grand && type !== PrizeType.top)
    .map(({ reward }) => reward);
