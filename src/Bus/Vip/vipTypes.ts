import type { EVipFunction } from './CopyFunctions';

/** The setting for using several challenges in one entry. */
export interface TimesRecord {
  readonly type: EVipFunction.TIMES_CHANGE;
  isAutoAction: boolean;
  /** Number of challenges (not a percentage), by the player's current VIP level. */
  readonly percent: number;
}

/** The setting for buying inspires automatically. */
export interface InspireRecord {
  readonly type: EVipFunction.AUTON_INSPIRE;
  isAutoAction: boolean;
  /** Whether diamonds are spent when gold runs out. */
  isAutoCost: boolean;
  /** Number of inspires to buy (not a percentage). */
  percent: number;
  /** What the popup shows. A dungeon's run buys these numbers. */
  costDiamonds: number;
  costGold: number;
  countDiamonds: number;
  countGold: number;
}

/** A setting that the switches change in place while their popup is open. */
export type FunctionRecord = TimesRecord | InspireRecord;
