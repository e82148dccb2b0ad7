/*
 * Shows prizes with their names and counts in a pop-up. The caller passes finished entries to
 * `onUpdateUI`, and assigning them to the list draws the cells; tapping an icon opens the item's
 * details.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { TreasureAwardViewUI } from '#src/ui/scenes/Treasures/TreasureAwardViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { drawItemLook } from './drawItemLook';

/**
 * One line of the list, already summed up by the caller; the view does no counting.
 */
export interface AwardEntry {
  readonly item_id: number;
  /** Drawn and total quantity of this prize on the layer. */
  readonly num: number;
  readonly limit: number;
}

/** Lists all prizes of a layer of the board. */
export class TreasuresAwardView extends UIPanel<TreasureAwardViewUI> {
  static readonly _name = 'TreasureAwardView';
  static readonly ress = TreasureAwardViewUI.ress;
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new TreasureAwardViewUI();
    popUpOf(this.ui.popView, () => m.uiMgr.hideUI(TreasuresAwardView));
    cellsOf(this.ui.list_award, {
      draw: (cell, { item_id, num, limit }: AwardEntry) => {
        drawItemLook(cell, item_id);
        cell.title.text = m.st.GetItemName(item_id);
        // Two drawn out of five reads 2/5.
        cell.count.text = `${num}/${limit}`;
      },
      buttons: { icon: ({ item_id }) => GameUtil.openItemsTip(item_id) },
    });
  }

  override onUpdateUI(summary: readonly AwardEntry[]): void {
    // Replaces all entries, so the caller must pass the complete summary each time and not just
    // what changed.
    this.ui.list_award.array = summary;
  }
}
