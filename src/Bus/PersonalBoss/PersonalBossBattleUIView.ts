import { Sprite } from '#engine';
import { LayerDepend, LayerType } from '#src/ui/layers/LayerType';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

/** Placeholder page for the fight. The boss's HP bar and the heroes have views of their own. */
export class PersonalBossBattleUIView extends UIPanel<Sprite> {
  static readonly _name = 'PersonalBossBattleUIView';
  static readonly ress = [];
  override layerType = LayerType.PageLayer;
  override labelType = LabelType.Dynamic;
  override layerDepend = LayerDepend.none;
  override isPage = true;

  override afterInit(): void {
    this.ui = new Sprite();
    this.ui.mouseThrough = true;
  }

  override afterHide(): void {
    m.common_popUp_m.hideBossInfoDialog();
  }
}
