import { popUpOf } from '#src/Bus/Common/popUpOf';
import { showRewards } from '#src/Bus/Common/rewardCells';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildBossRewardShowViewUI } from '#src/ui/scenes/Guild/GuildBossRewardShowViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { type BossRow, itemsOfDrop } from './bossRecords';

/** Shows a boss's rewards for the first three ranks and for the last hit. */
export class GuildBossRewardShowView extends UIPanel<GuildBossRewardShowViewUI> {
  static readonly _name = 'GuildBossRewardShowView';
  static readonly ress = GuildBossRewardShowViewUI.ress;
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GuildBossRewardShowViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
  }

  override onUpdateUI(row: BossRow): void {
    const { list1, list2, list3, list4 } = this.ui;
    for (const [place, list] of [list1, list2, list3].entries())
      showRewards(list, itemsOfDrop(row.rank_award[place]?.[1]));
    showRewards(list4, itemsOfDrop(row.kill_award[0]));
  }
}
