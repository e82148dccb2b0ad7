/*
 * Lists the season rewards of one board, chosen by the board type that the leaderboard passes when
 * it opens this window. afterInit sets up how a row is drawn, and onUpdateUI then supplies the
 * rows.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { EGroupPVPRank, SeasonBoard } from '#src/config/groupPvp';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { GroupPVPRankRewardUI } from '#src/ui/scenes/groupPVP/GroupPVPRankRewardUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GroupPVPText } from '../groupPVPTypes';
import { showAwards } from './looks';

const PODIUM = 3;
const BAND = { x: 312, width: 288 };

/** Shows the end-of-season rewards for each rank of a board. */
export class GroupPVPRankReward extends UIPanel<GroupPVPRankRewardUI> {
  static readonly _name = 'GroupPVPRankReward';
  static readonly ress = [...GroupPVPRankRewardUI.ress, 'res/atlas/uiRes/arena.atlas'];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GroupPVPRankRewardUI();
    popUpOf(this.ui.popView, () => this.onHide());
    cellsOf(this.ui.rank_list, {
      draw: (cell, { ranking: [first, last], awards }: Tables['cfg_groupSeasonAward'], index) => {
        // A range of one place is shown as a single number: [1, 1] gives 1, while [4, 10] gives
        // 4-10.
        cell.rank_title.text = text(GroupPVPText.places, first === last ? first : `${first}-${last}`);
        // The picture follows the row index, not the ranking: rows 0 to 2 use pictures 01 to 03.
        // The rows for the top three places must therefore come first.
        cell.img_bg.skin =
          index < PODIUM ? `uiRes/arena/lab_ranking_0${index + 1}.png` : 'uiRes/common2/ty_lab_carve.png';
        showAwards(cell.list_item, awards, BAND.x, BAND.width);
      },
    });
  }

  override onUpdateUI(type: EGroupPVPRank): void {
    // Any type but local uses the cross rewards, including the board of the last season.
    const board = type === EGroupPVPRank.local ? SeasonBoard.local : SeasonBoard.cross;
    this.ui.rank_list.array = m.groupPvp.cache.getRankListRewards(board);
  }
}
