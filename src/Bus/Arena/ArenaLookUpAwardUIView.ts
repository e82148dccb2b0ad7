import type { DisplayNode } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import type { ArenarewardsRow } from '#src/config/rows/arenarewards';
import { showSkin, showText } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { ArenaLookUpAwardViewUI } from '#src/ui/scenes/Arena/ArenaLookUpAwardViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const { common1, common2, frame } = ResConfig.engineUIRes.atlas;
const PODIUM = 3;

/** What the places of a season bring. */
export class ArenaLookUpAwardUIView extends UIPanel<ArenaLookUpAwardViewUI> {
  static readonly _name = 'ArenaLookUpAwardUIView';
  static readonly ress = [
    'Scenes/Arena/ArenaLookUpAwardView.scene',
    'res/atlas/uiRes/arena.atlas',
    common1,
    common2,
    frame,
  ];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new ArenaLookUpAwardViewUI();
    this.ui.rank_list.renderHandler = this.onRender;
    popUpOf(this.ui.popView, () => this.close());
  }

  override afterShow(): void {
    this.ui.rank_list.array = [...(m.st.table.cfg_arenarewards?.rows.values() ?? [])];
  }

  readonly onRender = (cell: DisplayNode, index: number): void => {
    const row = this.ui.rank_list.getItem(index) as ArenarewardsRow | undefined;
    if (!row) return;
    const [first, last] = row.ranking;
    if (first && last) {
      const { ARENA_RANK_STYLE_1, ARENA_RANK_STYLE_2 } = LanguageId;
      const isOne = first === last;
      const title = isOne
        ? m.st.getLanguage(ARENA_RANK_STYLE_1, first)
        : m.st.getLanguage(ARENA_RANK_STYLE_2, first, last);
      showText(cell, 'rank_title', title);
    }
    const isOnPodium = row.id <= PODIUM;
    showSkin(cell, 'img_bg', isOnPodium ? `uiRes/arena/lab_ranking_0${row.id}.png` : 'uiRes/common2/ty_lab_carve.png');
    const background = cell.getChildByName('img_bg');
    if (background) background.alpha = index >= PODIUM && index % 2 ? 0 : 1;
    showText(cell, 'lab_cost', String(row.award));
  };

  close(): void {
    this.onHide();
  }
}
