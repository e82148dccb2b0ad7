import { type DisplayNode, List } from '#engine';
import { itemLook } from '#src/Bus/Common/itemLook';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { ResConfig } from '#src/config/ResConfig';
import type { PvpAwardsRow } from '#src/config/rows/pvpAwards';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { showSkin, showText } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { RatingAwardViewUI } from '#src/ui/scenes/RankRush/RatingAwardViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { PODIUM, placeText, ROW_GROUND } from './boardLook';

const { headicon, common1, common2 } = ResConfig.engineUIRes.atlas;

/** What the places on the rating list bring each day. */
export class RatingAwardView extends UIPanel<RatingAwardViewUI> {
  static readonly _name = 'RatingAwardView';
  static readonly ress = [
    'Scenes/RankRush/RatingAwardView.scene',
    'res/atlas/uiRes/arena.atlas',
    headicon,
    common1,
    common2,
  ];
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new RatingAwardViewUI();
    const { award_list, popView } = this.ui;
    award_list.renderHandler = (cell: DisplayNode, index: number) =>
      drawAward(cell, award_list.getItem(index) as PvpAwardsRow | undefined, index);
    popUpOf(popView, () => this.onHide());
  }

  override onUpdateUI(myRank: number): void {
    this.ui.lab_myRank.text = `我的排名：${placeText(myRank)}`;
    this.ui.award_list.array = [...(m.st.table.cfg_pvpAwards?.rows.values() ?? [])];
  }
}

function drawAward(cell: DisplayNode, row: PvpAwardsRow | undefined, index: number): void {
  if (!row) return;
  const [first, last] = row.ranking;
  showText(cell, 'place', first === last ? `第${first}名` : `第${first}-${last}名`);
  const isOnPodium = index < PODIUM;
  showSkin(cell, 'img_bg', isOnPodium ? `uiRes/arena/lab_ranking_0${index + 1}.png` : ROW_GROUND);
  const background = cell.getChildByName('img_bg');
  if (background) background.alpha = isOnPodium || index % 2 ? 1 : 0;
  const items = cell.getChildByName('items');
  if (items instanceof List) showItems(items, row.awards);
}

interface ShownItem {
  readonly id: number;
}

/** Items with their counts; a tap tells about one. */
export function showItems(list: List, items: readonly Pair[]): void {
  untypedCellsOf<ShownItem>(list, { tap: ({ id }) => void GameUtil.openItemsTip(id) });
  list.array = items.map(([id, count]) => ({ id, ...itemLook(id, count) }));
}
