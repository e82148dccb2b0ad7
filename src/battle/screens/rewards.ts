import type { DisplayNode } from '#engine';
import { ItemType } from '../../config/itemKinds';
import { rareFrameSrc } from '../../config/quality';
import type { Pair } from '../../config/rows/Row';
import { FormatUtil } from '../../framework/util/FormatUtil';
import { showNode } from '../../ui/children';

export enum GoodsType {
  ITEM = 1,
  CURRENCY,
}

/** Fills a cell of rewards by the names of its children. */
export interface Reward {
  readonly tab_id: number;
  readonly Goodstype: GoodsType;
  readonly skin: string;
  readonly frame: string;
  readonly num: string;
  readonly ifChip?: boolean;
}

/** Nothing for an item that doesn't exist. */
export function itemReward([id]: Pair, num: string): Reward | undefined {
  const row = m.st.GetItemData(id);
  if (!row) return undefined;
  const frame = rareFrameSrc[row.rare || 1] ?? '';
  return { tab_id: id, Goodstype: GoodsType.ITEM, skin: row.src ?? '', frame, num, ifChip: row.type === ItemType.Chip };
}

export function currencyReward([id, amount]: Pair, prefix = ''): Reward {
  return {
    tab_id: id,
    Goodstype: GoodsType.CURRENCY,
    skin: m.st.getCurrencyData(id)?.src ?? '',
    frame: rareFrameSrc[1]!,
    num: `${prefix}${FormatUtil.numTranfer(amount)}`,
  };
}

export const drawReward = (cell: DisplayNode, { ifChip }: Reward): void => showNode(cell, 'chip', Boolean(ifChip));
