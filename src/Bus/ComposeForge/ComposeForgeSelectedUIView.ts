/*
 * Window for choosing pieces for a forge recipe: the shared base class does the work and reaches
 * the forge module through `bench`. The module names this view as its `choiceView` and registers
 * it at start.
 */
import { choiceFiles, PieceChoiceView } from '#src/Bus/Compose/PieceChoiceView';
import { ComposeForgeSelectedViewUI } from '#src/ui/scenes/ComposeForge/ComposeForgeSelectedViewUI';

declare global {
  interface Views {
    ComposeForgeSelectedUIView: ComposeForgeSelectedUIView;
  }
}

export class ComposeForgeSelectedUIView extends PieceChoiceView<ComposeForgeSelectedViewUI> {
  static readonly _name = 'ComposeForgeSelectedUIView';
  static readonly ress = [...ComposeForgeSelectedViewUI.ress, ...choiceFiles];

  protected get bench() {
    return m.composeForge_m;
  }

  override afterInit(): void {
    this.ui = new ComposeForgeSelectedViewUI();
    this.bind();
  }
}
