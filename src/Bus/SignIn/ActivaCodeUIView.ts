/*
 * Lets the player type a gift code and sends it on a button press or the Enter key. The
 * placeholder is ordinary text in the input: it is read once in `afterInit`, restored on each show
 * and on leaving an empty field, and cleared on focus. `submit` therefore has to compare the text
 * with it to tell it from a typed code.
 */
import { NodeEvent } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { askFor } from '#src/framework/network/replies';
import { HeroMsg } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { ActivaViewUI } from '#src/ui/scenes/activa/ActivaViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

/** The page for redeeming gift codes. */
export class ActivaCodeUIView extends UIPanel<ActivaViewUI> {
  static readonly _name = 'ActivaCodeUIView';
  static readonly ress = ActivaViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;
  /** The input's placeholder text. */
  private hint = '';

  override afterInit(): void {
    this.ui = new ActivaViewUI();
    const { input_code, btn_submit } = this.ui;
    this.hint = input_code.text;
    input_code.on(NodeEvent.FOCUS, this, this.onFocus).on(NodeEvent.BLUR, this, this.onBlur);
    input_code.on(NodeEvent.ENTER, this, this.submit);
    EngineUtil.bindClickEvent(btn_submit, this.submit, this);
  }

  override afterShow(): void {
    this.ui.input_code.text = this.hint;
  }

  private onFocus(): void {
    const { input_code } = this.ui;
    if (input_code.text === this.hint) input_code.text = '';
  }

  private onBlur(): void {
    const { input_code } = this.ui;
    if (input_code.text === '') input_code.text = this.hint;
  }

  private async submit(): Promise<void> {
    const { text } = this.ui.input_code;
    // Trimming serves the blank test alone: a code is sent with its spaces. An input rejected here
    // shows the placeholder as a tip and sends nothing.
    if (text.trim() === '' || text === this.hint) {
      D2TweenEffectUtil.showTipsDownToUp(this.hint, 30, true);
      return;
    }
    if (await askFor(HeroMsg.redeemCode, { redeem_code: text })) {
      Toast.Show(m.st.getLanguage(LanguageId.SIGN_USE_ACTIVE_CODE));
    }
  }
}
