/*
 * Fills a popup list straight from the season reward table each time it is shown, without asking
 * the server, and draws a title, a background and the award for each row.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { ArenaLookUpAwardViewUI } from '#src/ui/scenes/Arena/ArenaLookUpAwardViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const { frame } = ResConfig.engineUIRes.atlas;
const PODIUM = 3;

/** Lists the season rewards by rank. */
export class ArenaLookUpAwardUIView extends UIPanel<ArenaLookUpAwardViewUI> {
  static readonly _name = 'ArenaLookUpAwardUIView';
  static readonly ress = [...ArenaLookUpAwardViewUI.ress, frame];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new ArenaLookUpAwardViewUI();
    cellsOf(this.ui.rank_list, { draw: this.onRender });
    popUpOf(this.ui.popView, () => this.close());
  }

  override afterShow(): void {
    this.ui.rank_list.array = [...m.st.table.cfg_arenarewards.rows.values()];
  }

  readonly onRender = (
    cell: CellOf<ArenaLookUpAwardViewUI['rank_list']>,
    row: Tables['cfg_arenarewards'],
    index: number,
  ): void => {
    // A range of 1 to 1 gets the title for a single rank, and 4 to 10 the one with two numbers. If
    // a bound is missing or 0, the title stays as it was.
    const [first, last] = row.ranking;
    if (first && last) {
      const { ARENA_RANK_STYLE_1, ARENA_RANK_STYLE_2 } = LanguageId;
      const isOne = first === last;
      const title = isOne ? text(ARENA_RANK_STYLE_1, first) : text(ARENA_RANK_STYLE_2, first, last);
      cell.rank_title.text = title;
    }
    // The picture depends on the row's id but the striping below on its list position, so both
    // agree only while ids 1 to 3 come first in the table.
    const isOnPodium = row.id <= PODIUM;
    cell.img_bg.skin = isOnPodium ? `uiRes/arena/lab_ranking_0${row.id}.png` : 'uiRes/common2/ty_lab_carve.png';
    // Positions 0 to 2 keep their background. After that odd positions lose it: 3 is hidden, 4 is
    // shown.
    cell.img_bg.alpha = index >= PODIUM && index % 2 ? 0 : 1;
    cell.lab_cost.text = String(row.award);
  };

  close(): void {
    this.onHide();
  }
}
