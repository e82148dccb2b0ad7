/*
 * Shows the play-time warning in a scrollable text and passes the player on to the registration
 * form. The confirm button and the pop-up's own controls share one handler, so there is no way to
 * dismiss the warning without meeting the form.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { FatigueAlertUI as FatigueAlertScene } from '#src/ui/scenes/fatigue/FatigueAlertUI';
import { HtmlUtil } from '#src/ui/text/HtmlUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { FatigueRegUI } from './FatigueRegUI';
import { FatigueText } from './fatigueText';

/** Warns a player who has played for long without registering. Every button leads to the form. */
export class FatigueAlertUI extends UIPanel<FatigueAlertScene> {
  static readonly _name = 'FatigueAlertUI';
  static readonly ress = FatigueAlertScene.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new FatigueAlertScene();
    popUpOf(this.ui.popView, this.goOn);
    EngineUtil.bindClickEvent(this.ui.btn_ok, this.goOn);
  }

  override onLanguage(): void {
    const { txt_alert, scroll } = this.ui;
    txt_alert.width = scroll.width;
    HtmlUtil.setUBBText(txt_alert, m.st.getLanguage(FatigueText.alert), '#c3d0de');
    txt_alert.style.leading = 14;
    // Fills at least the visible area and grows with longer text: in a scroll area of 300, a text
    // of 420 gets 420 and one of 120 gets 300. Width, text and leading must be set first, as they
    // determine the measured height.
    txt_alert.height = Math.max(scroll.height, txt_alert.contextHeight);
  }

  private readonly goOn = (): void => {
    m.uiMgr.hideUI(FatigueAlertUI);
    void m.uiMgr.showUI(FatigueRegUI);
  };
}
