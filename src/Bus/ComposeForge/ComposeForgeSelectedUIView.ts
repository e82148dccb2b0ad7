import { ComposeForgeSelectedViewUI } from '../../ui/scenes/ComposeForge/ComposeForgeSelectedViewUI';
import { choiceFiles, PieceChoiceView } from '../Compose/PieceChoiceView';

export class ComposeForgeSelectedUIView extends PieceChoiceView<ComposeForgeSelectedViewUI> {
  static readonly _name = 'ComposeForgeSelectedUIView';
  static readonly ress = ['Scenes/ComposeForge/ComposeForgeSelectedView.scene', ...choiceFiles];

  protected get bench() {
    return m.composeForge_m;
  }

  override afterInit(): void {
    this.ui = new ComposeForgeSelectedViewUI();
    this.bind();
  }
}
