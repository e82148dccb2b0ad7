import type { EVipFunction } from './CopyFunctions';

/** Several challenges in one entry. */
export interface TimesRecord {
  readonly type: EVipFunction.TIMES_CHANGE;
  isAutoAction: boolean;
  /** How many. */
  percent: number;
}

/** The order to buy the copy's bonus by itself. */
export interface InspireRecord {
  readonly type: EVipFunction.AUTON_INSPIRE;
  isAutoAction: boolean;
  /** Diamonds may stand in where gold runs short. */
  isAutoCost: boolean;
  /** How often the bonus is bought. */
  percent: number;
  costDiamonds: number;
  costGold: number;
  countDiamonds: number;
  countGold: number;
}

/** Changes with the switches while their popup is open. */
export type FunctionRecord = TimesRecord | InspireRecord;
