import type { DisplayNode, List } from '#engine';
import { TopCoinSkin } from '#src/config/currency';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_BaseGoods } from '#src/proto';
import { showSkin, showText } from '#src/ui/children';
import { itemLook } from './itemLook';
import { untypedCellsOf } from './listCells';

function drawReward(cell: DisplayNode, [item, count]: Pair): void {
  const { frame, icon } = itemLook(item);
  showSkin(cell, 'frame', frame);
  showSkin(cell, 'icon', icon || (TopCoinSkin[item] ?? ''));
  showText(cell, 'num', `x${FormatUtil.numTranfer(count)}`);
}

/** For the popup that shows what was gained. */
export const goodsOf = (rewards: readonly Pair[]): Pt_BaseGoods[] =>
  rewards.filter(([item, count]) => item && count).map(([base_id, num]) => ({ base_id, num }));

/** Fills a list of item cells with what something brings. A tap tells about an item; `adorn` adds to each cell. */
export function showRewards(
  list: DisplayNode | null,
  rewards: readonly Pair[],
  adorn?: (cell: DisplayNode) => void,
): void {
  const cells = list as List | null;
  if (!cells) return;
  untypedCellsOf<Pair>(cells, {
    draw: (cell, reward) => {
      drawReward(cell, reward);
      adorn?.(cell);
    },
    tap: ([item]) => m.st.GetItemData(item) && void GameUtil.openItemsTip(item),
  });
  cells.array = rewards;
}
