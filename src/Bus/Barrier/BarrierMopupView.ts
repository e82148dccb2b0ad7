/*
 * Fills a pop-up with the rewards that the barrier cache holds for a mop-up. The buttons and the
 * list's tap handler are bound once in afterInit, while the title and the cells are rebuilt from
 * the cache on each show. The cache therefore has to be filled before the panel opens, since
 * nothing here requests data.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf, showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BarrierMopupUI } from '#src/ui/scenes/barrier/BarrierMopupUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { emptyCell, type RewardCell, rewardCell, showItemTip } from './BarrierReward';
import { BarrierText, layerText } from './barrierTypes';

const { headicon } = ResConfig.engineUIRes.atlas;
const COLUMNS = 5;
const FEWEST_CELLS = 25;

/** Rounds the cell count up to whole rows. */
export const mopupCells = (count: number): number => Math.max(FEWEST_CELLS, COLUMNS * Math.ceil(count / COLUMNS));

/** Shows the rewards of the layers skipped by a mop-up. */
export class BarrierMopupView extends UIPanel<BarrierMopupUI> {
  static readonly _name = 'BarrierMopupView';
  static readonly ress = [...BarrierMopupUI.ress, 'res/atlas/uiRes/barrier.atlas', headicon];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new BarrierMopupUI();
    const { popView, btn_do, list_reward } = this.ui;
    popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(btn_do, this.onHide, this);
    // Padding cells can be tapped too, but their item is 0, for which showItemTip does nothing.
    cellsOf(list_reward, { tap: ({ item }: RewardCell) => showItemTip(item) });
  }

  override afterShow(): void {
    const { mopupId, mopupRewards } = m.barrier.cache;
    popUpOf(this.ui.popView, () => this.onHide()).updateTitle(layerText(BarrierText.sweptTo, mopupId));
    const cells = mopupRewards.map(rewardCell);
    // With 27 rewards mopupCells gives 30, so 3 blanks follow; with 3 rewards the minimum of 25
    // applies and 22 blanks follow.
    const empty = mopupCells(cells.length) - cells.length;
    showRecords(
      this.ui.list_reward,
      ['icon', 'num', 'frame'],
      [...cells, ...Array.from({ length: empty }, () => emptyCell)],
    );
  }
}
