/*
 * Lists the pieces that fit the slot being filled and puts the tapped one into it. The bench
 * decides both: `showSelectedUI` sets the slot before this window opens, and `offers` works out
 * the candidates. A choice goes back through `selectOneItem`, which redraws the page behind, and
 * then the window closes.
 */
import type { DisplayNode, Label, View } from '#engine';
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import type { ComposeSelectedViewUI } from '#src/ui/scenes/Compose/ComposeSelectedViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { write } from './materialCells';
import { isWorn, itemIdOf, type Piece, scoreOf } from './pieces';
import type { Workbench } from './Workbench';

export const choiceFiles = [ResConfig.engineUIRes.atlas.common1, ResConfig.engineUIRes.atlas.headicon];

type PieceList = ComposeSelectedViewUI['selectedList'];

interface ChoiceUI extends View {
  readonly popView: DisplayNode;
  readonly selectedList: PieceList;
  readonly nullTip: Label;
}

/** Offers the pieces that can go into a slot of the chosen recipe. */
export abstract class PieceChoiceView<UI extends ChoiceUI> extends UIPanel<UI> {
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  protected abstract readonly bench: Workbench;

  /**
   * Subclasses call this once, after creating `this.ui`.
   */
  protected bind(): void {
    const { popView, selectedList } = this.ui;
    popUpOf(popView, () => this.onHide());
    cellsOf(selectedList, {
      draw: (cell, piece: Piece) => this.drawPiece(cell, piece),
      buttons: {
        frame: (piece) => m.bag_m.showDetail(piece.id, itemIdOf(piece), BagPopType.ComposePop),
        // Without a slot argument, the piece goes to the bench's `selectedIndex`.
        selected: (piece) => {
          this.bench.selectOneItem(piece);
          this.onHide();
        },
      },
    });
  }

  /**
   * Draws at once from the data at hand, then again when the fresh equipment has arrived. The list
   * scrolls to the top only the first time, so the second drawing does not move it under the
   * player.
   */
  override async afterShow(): Promise<void> {
    this.onUpdateUI();
    this.ui.selectedList.scrollTo(0);
    // The heroes' equipment may have changed since it was last fetched.
    await m.equip_m.getUpdatedNewEquipData();
    // The player may have closed the window during the request.
    if (this.isShow()) this.onUpdateUI();
  }

  override onUpdateUI(): void {
    const { selectedList, nullTip } = this.ui;
    // `offers` is computed on each read, so it is read once and the length is taken from the list.
    // Pieces already in a slot are left out, including the one in the slot being filled.
    selectedList.array = this.bench.offers;
    nullTip.visible = selectedList.array.length === 0;
  }

  private drawPiece(cell: CellOf<PieceList>, piece: Piece): void {
    const itemId = itemIdOf(piece);
    const item = m.st.GetItemData(itemId);
    // An item without data is drawn as rarity 0 with no icon.
    cell.frame.skin = rareFrameSrc[item?.rare ?? 0] ?? '';
    cell.skin.skin = item?.src ?? '';
    write(cell.name, item?.name ?? '', QualityColor[item?.rare ?? 0]);
    const place = m.st.getLanguage(isWorn(piece) ? LanguageId.COM_IN_EQUIP : LanguageId.COM_IN_BAG);
    cell.state.text = `${place}　评分 ${scoreOf(piece)}`;
  }
}
