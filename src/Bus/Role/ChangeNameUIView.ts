/*
 * Lets the player type or draw a new name for the shown hero and sends it for confirmation.
 * Opening the view puts the current name in the input, and drawing only changes that text, so
 * nothing is sent before the player confirms.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { ResConfig } from '#src/config/ResConfig';
import { isFine } from '#src/framework/network/replies';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { ChangeNameViewUI } from '#src/ui/scenes/login/ChangeNameViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { checkName } from './nameRules';

const { frame } = ResConfig.engineUIRes.atlas;

/** Renames the shown hero. */
export class ChangeNameUIView extends UIPanel<ChangeNameViewUI> {
  static readonly _name = 'ChangeNameUIView';
  static readonly ress = [...ChangeNameViewUI.ress, frame];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new ChangeNameViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    EngineUtil.bindClickEvent(this.ui.change_btn, this.drawName, this);
    EngineUtil.bindClickEvent(this.ui.name_sure, this.rename, this);
  }

  override afterShow(): void {
    this.ui.name_input.text = m.role_m.getCurRoleName() ?? '';
  }

  private drawName(): void {
    this.ui.name_input.text = m.st.getName() ?? '';
  }

  private async rename(): Promise<void> {
    const close = this.closer();
    const name = await checkName(this.ui.name_input.text);
    // A name that checkName turns down sends no request. In that case, as after a failed reply,
    // the view stays open for another try.
    const reply = name && (await m.role_m.ChangeRoleName(name));
    if (reply && isFine(reply)) close();
  }
}
