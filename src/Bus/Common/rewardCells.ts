import type { DisplayNode, Image, Label } from '#engine';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_BaseGoods } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import { itemLook } from './itemLook';

interface RewardNodes {
  readonly frame: Image;
  readonly icon: Image;
  readonly num: Label;
}

function drawReward(cell: RewardNodes, [item, count]: Pair): void {
  const { frame, icon } = itemLook(item);
  cell.frame.skin = frame;
  cell.icon.skin = icon;
  cell.num.text = `x${FormatUtil.numTranfer(count)}`;
}

/** Converts rewards to the format of the gains popup. */
export const goodsOf = (rewards: readonly Pair[]): Pt_BaseGoods[] =>
  rewards.filter(([item, count]) => item && count).map(([base_id, num]) => ({ base_id, num }));

/** Returns the items of a row of cfg_drop. */
export const giftRewards = (dropId = 0): readonly Pair[] => m.st.getGiftAllItemsAndGenes(dropId).items ?? [];

/** Fills a list of item cells with rewards. A tap shows the item's details, and `adorn` can decorate each cell. */
export function showRewards(
  list: CellList<RewardNodes>,
  rewards: readonly Pair[],
  adorn?: (cell: DisplayNode) => void,
): void {
  cellsOf(list, {
    draw: (cell, reward: Pair) => {
      drawReward(cell, reward);
      adorn?.(cell.node);
    },
    tap: ([item]) => void GameUtil.openItemsTip(item),
  });
  list.array = rewards;
}
