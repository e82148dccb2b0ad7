import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_armamentsupply: ArmamentsupplyRow;
  }
}

/** A month card. */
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
    v4_only?: number;
    return_multiple?: number;
    vip?: number;
    detail?: string;
    name: string;
  }
>;
