/*
 * Fills a pop-up with the title, picture, name and count of one day's cumulative reward. The day
 * arrives through `onUpdateUI`, which looks up the reward row and either draws it or closes the
 * pop-up.
 */
import { itemLook } from '#src/Bus/Common/itemLook';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { LayerType } from '#src/ui/layers/LayerType';
import { SignInRewardPopViewUI } from '#src/ui/scenes/SignIn/SignInRewardPopViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

/** Shows the cumulative reward for a number of days. */
export class SignInRewardPopUIView extends UIPanel<SignInRewardPopViewUI> {
  static readonly _name = 'SignInRewardPopUIView';
  static readonly ress = [...SignInRewardPopViewUI.ress, ResConfig.engineUIRes.atlas.headicon];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new SignInRewardPopViewUI();
    popUpOf(this.ui.popView, () => this.close());
  }

  override onUpdateUI(day: number): void {
    const { ui } = this;
    // A day without a row, or a row without a reward, falls back to item 0, so the check below
    // closes the pop-up instead of drawing it empty.
    const [item, count] = m.st.getSignInItem(day)?.add_award ?? [0, 0];
    if (!item) {
      this.close();
      return;
    }
    ui.txt_title.text = `${text(LanguageId.SIGN_DAY_HEAD_1)}${day}${text(LanguageId.SIGN_DAY_HEAD_2)}`;
    const { frame, icon } = itemLook(item);
    ui.img_rare.skin = frame;
    ui.img_icon.skin = icon;
    // Three of an item read as its name followed by "*3"; without item data just "*3" remains.
    ui.txt_item.text = `${m.st.GetItemData(item)?.name ?? ''}*${count}`;
  }

  private close(): void {
    m.uiMgr.hideUI(SignInRewardPopUIView);
  }
}
