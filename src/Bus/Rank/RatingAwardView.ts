/*
 * Lists the daily rewards by rating rank, one row per range of ranks, together with the player's
 * own rank, which the caller passes in when showing the view. The item list helper at the end also
 * serves the reward rows of the rank rush view.
 */
import { itemLook } from '#src/Bus/Common/itemLook';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellList, CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { RatingAwardViewUI } from '#src/ui/scenes/RankRush/RatingAwardViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { PODIUM, ROW_GROUND } from './boardLook';

type AwardCell = CellOf<RatingAwardViewUI['award_list']>;

/** Shows the daily rewards for each rating rank. */
export class RatingAwardView extends UIPanel<RatingAwardViewUI> {
  static readonly _name = 'RatingAwardView';
  static readonly ress = [...RatingAwardViewUI.ress, 'res/atlas/uiRes/arena.atlas'];
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new RatingAwardViewUI();
    const { award_list, popView } = this.ui;
    cellsOf(award_list, { draw: drawAward });
    popUpOf(popView, () => this.onHide());
  }

  override onUpdateUI(myRank: number): void {
    this.ui.lab_myRank.text = `我的排名：${myRank}`;
    this.ui.award_list.array = [...m.st.table.cfg_pvpAwards.rows.values()];
  }
}

function drawAward(cell: AwardCell, row: Tables['cfg_pvpAwards'] | undefined, index: number): void {
  if (!row) return;
  // Both ends belong to the range: [1, 1] reads as 第1名, and [4, 10] as 第4-10名.
  const [first, last] = row.ranking;
  cell.place.text = first === last ? `第${first}名` : `第${first}-${last}名`;
  // Goes by the position of the row, not by its ranks, so the table has to start with the top
  // places. Index 0 takes image 01.
  const isOnPodium = index < PODIUM;
  cell.img_bg.skin = isOnPodium ? `uiRes/arena/lab_ranking_0${index + 1}.png` : ROW_GROUND;
  // Below the podium every second row hides its ground: index 3 shows it, index 4 does not.
  cell.img_bg.alpha = isOnPodium || index % 2 ? 1 : 0;
  showItems(cell.items, row.awards);
}

interface ShownItem {
  readonly id: number;
}

/** Shows items with their counts. A tap opens an item's tip. */
export function showItems(list: CellList, items: readonly Pair[]): void {
  cellsOf(list, { tap: ({ id }: ShownItem) => void GameUtil.openItemsTip(id) });
  // The id is kept beside the look because the tap handler reads it from the item.
  list.array = items.map(([id, count]) => ({ id, ...itemLook(id, count) }));
}
