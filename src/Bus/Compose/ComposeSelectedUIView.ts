/*
 * Ties the window for choosing a piece to `compose_m`, while `PieceChoiceView` lists the pieces
 * and passes on the choice.
 */
import { ComposeSelectedViewUI } from '#src/ui/scenes/Compose/ComposeSelectedViewUI';
import { choiceFiles, PieceChoiceView } from './PieceChoiceView';

declare global {
  interface Views {
    ComposeSelectedUIView: ComposeSelectedUIView;
  }
}

export class ComposeSelectedUIView extends PieceChoiceView<ComposeSelectedViewUI> {
  static readonly _name = 'ComposeSelectedUIView';
  static readonly ress = [...ComposeSelectedViewUI.ress, ...choiceFiles];

  protected get bench() {
    return m.compose_m;
  }

  /**
   * `bind` attaches handlers to nodes of `this.ui`, so the UI is created first.
   */
  override afterInit(): void {
    this.ui = new ComposeSelectedViewUI();
    this.bind();
  }
}
