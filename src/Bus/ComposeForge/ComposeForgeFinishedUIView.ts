/*
 * Window with the result of a forging, which the forge module opens once its `make` call has
 * succeeded; the base view gets that module through `bench`.
 */
import { MadeItemView, madeItemFiles } from '#src/Bus/Compose/MadeItemView';
import { ComposeForgeFinishedViewUI } from '#src/ui/scenes/ComposeForge/ComposeForgeFinishedViewUI';

export class ComposeForgeFinishedUIView extends MadeItemView<ComposeForgeFinishedViewUI> {
  static readonly _name = 'ComposeForgeFinishedUIView';
  static readonly ress = [...ComposeForgeFinishedViewUI.ress, ...madeItemFiles];

  protected get bench() {
    return m.composeForge_m;
  }

  override afterInit(): void {
    this.ui = new ComposeForgeFinishedViewUI();
    this.bind();
  }
}
