/*
 * Sends the player's name and card number to the server and closes once they are accepted. The
 * button is locked from the press until the reply or the time limit, whichever comes first, and a
 * refusal leaves the form open for another try.
 */
import { timer } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { isFine, showFailure } from '#src/framework/network/replies';
import type { Sc_10620003 } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { FatigueRegUI as FatigueRegScene } from '#src/ui/scenes/fatigue/FatigueRegUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { FatigueText } from './fatigueText';

/**
 * In milliseconds.
 */
const LONGEST_WAIT = 3000;

/** The form for the player's name and ID card number. The server validates them. */
export class FatigueRegUI extends UIPanel<FatigueRegScene> {
  static readonly _name = 'FatigueRegUI';
  static readonly ress = FatigueRegScene.ress;
  override layerType = LayerType.UnknowLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new FatigueRegScene();
    popUpOf(this.ui.popView, () => this.close());
    EngineUtil.bindClickEvent(this.ui.btn_ok, this.submit, this);
  }

  override onLanguage(): void {
    this.ui.txt_explain.text = m.st.getLanguage(FatigueText.registration);
  }

  private async submit(): Promise<void> {
    const { input_name, input_card, btn_ok } = this.ui;
    // Stops a second press from sending the form again while a request is running.
    if (!btn_ok.enabled) return;
    btn_ok.enabled = false;
    timer.once(LONGEST_WAIT, this, this.giveButtonBack);
    // The time limit only unlocks the button. A reply that comes later is still handled here.
    this.onReply(await m.fatigue.proxy.regReq(input_name.text, input_card.text));
  }

  private giveButtonBack(): void {
    // A leftover timer would unlock the button too early during the next request. After a reply at
    // 1 s and a new press at 2 s, it would fire at 3 s.
    timer.clear(this, this.giveButtonBack);
    this.ui.btn_ok.enabled = true;
  }

  private onReply(reply: Sc_10620003): void {
    this.giveButtonBack();
    if (!isFine(reply)) {
      showFailure(reply);
      return;
    }
    m.fatigue.cache.regResult = true;
    this.close();
    m.main_m.updateFatigueIcon();
  }

  private close(): void {
    m.uiMgr.hideUI(FatigueRegUI);
  }
}
