import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_viplv: ViplvRow;
  }
}

/** A VIP grade. */
export type ViplvRow = Row<
  'cfg_viplv',
  {
    lvl: number;
    exp_need: number;
    use_opinion?: Cell;
    experience_item?: Cell;
    gift_item?: readonly Pair[];
    cost?: readonly Pair[];
    attribute?: readonly Pair[];
    item?: readonly Pair[];
    instanceplot?: Cell;
    auto_challenge?: readonly number[];
    auto_inspire?: readonly Cell[];
    vip_challenge?: readonly Cell[];
    send_gift?: Cell;
    wear_unlock?: Cell;
    team_privileges?: Cell;
    /** The badge in the chat. */
    talking?: string;
    emoji?: Cell;
    syschar?: number;
    tree_top?: Cell;
    open_light?: number;
    vip_emoji?: Cell;
  }
>;
