import type { DisplayNode, Image, Label, List } from '#engine';
import { ItemType } from '#src/config/itemKinds';
import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import type { Gains } from '../manager/Outcome';

/** Layout of the reward list in points. Beyond `row` it scrolls, and shows a part of the next cell. */
const CELL = { width: 102, space: 8, row: 612 };

export enum GoodsType {
  ITEM = 1,
  CURRENCY,
}

export interface Reward {
  readonly tab_id: number;
  readonly Goodstype: GoodsType;
  readonly skin: string;
  readonly frame: string;
  readonly num: string;
  readonly ifChip?: boolean;
}

/** Returns undefined for an unknown item. */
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

/** Tapping an item shows its details. */
export function drawRewards(list: CellList<{ skin: Image; frame: Image; num: Label; chip: DisplayNode }>): void {
  cellsOf(list, {
    draw: (cell, { skin, frame, num, ifChip }: Reward) => {
      cell.skin.skin = skin;
      cell.frame.skin = frame;
      cell.num.text = num;
      cell.chip.visible = Boolean(ifChip);
    },
    tap: ({ tab_id, Goodstype }) => Goodstype === GoodsType.ITEM && void GameUtil.openItemsTip(tab_id),
  });
}

/** Shows a fight's rewards, or none of them if any item is unknown. */
export function showGains(list: List, { coins, goods }: Gains): void {
  const items = goods.map((pair) => itemReward(pair, `x${FormatUtil.numTranfer(pair[1])}`));
  const isKnown = (reward: Reward | undefined): reward is Reward => reward !== undefined;
  const rewards = items.every(isKnown) ? [...coins.map((pair) => currencyReward(pair, 'x')), ...items] : [];
  const { width, space, row } = CELL;
  // Six cells fit only without space between them.
  list.spaceX = width * rewards.length === row ? 0 : space;
  list.width = Math.min(row, Math.max(0, (width + list.spaceX) * rewards.length - list.spaceX));
  list.array = rewards;
}
