/*
 * Shows a newly gained hero's class on a stage, first the model alone and then the texts. Opening
 * hides the texts and starts the stage, the update with a class id chooses the model, and hiding
 * closes the stage again.
 */
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { CreateRoleShowViewUI } from '#src/ui/scenes/login/CreateRoleShowViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ClassStage } from './ClassStage';

/** How long the model is shown on its own. */
const ALONE_MS = 1000;

/** Presents a hero whom the player has gained by other means than creation. */
export class CreateRoleShowView extends UIPanel<CreateRoleShowViewUI> {
  static readonly _name = 'CreateRoleShowView';
  static readonly ress = [...CreateRoleShowViewUI.ress, 'uiRes/createRoleBg.jpg'];
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  declare private stage: ClassStage;

  override afterInit(): void {
    this.ui = new CreateRoleShowViewUI();
    this.stage = new ClassStage(this.ui);
    EngineUtil.bindClickEvent(this.ui.btn_confirm, this.onHide, this);
  }

  override afterShow(): void {
    this.ui.anchor_ui.visible = false;
    this.stage.open();
  }

  override afterHide(): void {
    this.stage.close();
  }

  override onUpdateUI(classId?: number): void {
    if (classId) this.showHeroModel(classId);
  }

  private showHeroModel(classId: number): void {
    const row = m.st.GetHeroData(classId);
    if (!row) {
      ELog.e('职业id不存在', classId);
      return;
    }
    // The callback runs once the model has loaded and begun its 900 ms turn, so the wait of 1000
    // ms lets the turn finish before the texts appear.
    this.stage.show(row, () => this.delayWhileShown(ALONE_MS, this.showTexts));
  }

  private showTexts(): void {
    this.ui.anchor_ui.visible = true;
  }
}
