import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_armamentsupply: ArmamentsupplyRow;
  }
}

/** A subscription card: 1 is the week card, 2 the month card. */
export type ArmamentsupplyRow = Row<
  'cfg_armamentsupply',
  {
    id: number;
    type?: number;
    day?: number;
    recharge_id?: number;
    price?: number;
    buy_reward_prop?: readonly Pair[];
    daily_reward_prop?: readonly Pair[];
    /** The part of the daily reward that only players of VIP grade 4 get. */
    v4_only?: readonly Pair[];
    return_multiple?: string;
    vip?: number;
    detail?: string;
    name: string;
  }
>;
