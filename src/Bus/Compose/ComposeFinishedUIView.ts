/*
 * Ties the result window to `compose_m`, while `MadeItemView` does the drawing, the clicks and the
 * closing.
 */
import { ComposeFinishedViewUI } from '#src/ui/scenes/Compose/ComposeFinishedViewUI';
import { MadeItemView, madeItemFiles } from './MadeItemView';

declare global {
  interface Views {
    ComposeFinishedUIView: ComposeFinishedUIView;
  }
}

export class ComposeFinishedUIView extends MadeItemView<ComposeFinishedViewUI> {
  static readonly _name = 'ComposeFinishedUIView';
  static readonly ress = [...ComposeFinishedViewUI.ress, ...madeItemFiles];

  protected get bench() {
    return m.compose_m;
  }

  /**
   * `bind` reads nodes from `this.ui`, so the UI has to exist before it runs.
   */
  override afterInit(): void {
    this.ui = new ComposeFinishedViewUI();
    this.bind();
  }
}
