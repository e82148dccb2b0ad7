/*
 * Shows a single mail in a popup whose height depends on whether it has attachments. `onUpdateUI`
 * fills it from the model by id, so the mail must be in the fetched list. Its one button claims
 * waiting attachments or else deletes the mail, then closes the popup.
 */
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf, showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { EmailPopTipUI } from '#src/ui/scenes/Email/EmailPopTipUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { type Attachment, attachmentsOf } from './attachments';
import { GiftsStatus } from './emailTypes';
import { contentOf, senderOf, titleOf } from './mailTexts';

const HEIGHT = { plain: 540, withGifts: 720 };
/**
 * Both values grow by 180 along with the height, so the button keeps its distance from the lower
 * edge.
 */
const BUTTON_Y = { plain: 366, withGifts: 546 };

/** Shows one mail with its attachments. */
export class EmailPopTip extends UIPanel<EmailPopTipUI> {
  static readonly _name = 'EmailPopTip';
  static readonly ress = [...EmailPopTipUI.ress, ResConfig.engineUIRes.atlas.gene];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * The id is kept instead of the mail, because fetching the list replaces the mail objects.
   */
  private mailId = 0;
  declare private frame: PopUpWindowComp;

  override afterInit(): void {
    this.ui = new EmailPopTipUI();
    const { popView, list_gifts, txt_content, btn_do } = this.ui;
    this.frame = popUpOf(popView, () => this.onHide());
    RichTextUtil.setStyle(txt_content, { fontSize: 22, color: '#E5E5E5', leading: 10, width: 560 });
    cellsOf(list_gifts, { tap: ({ open }: Attachment) => open?.() });
    EngineUtil.bindClickEvent(btn_do, this.finish, this);
  }

  override onUpdateUI(id = 0): void {
    const mail = m.email_m.getEmailById(id);
    // An unknown id leaves the previous content and `mailId` in place, so the two still match.
    if (!mail) return;
    this.mailId = id;
    const { txt_sender, txt_content, gifts, list_gifts, btn_do } = this.ui;
    this.frame.updateTitle(titleOf(mail));
    txt_sender.text = senderOf(mail);
    txt_content.innerHTML = contentOf(mail);

    const attachments = mail.type === GiftsStatus.Null ? [] : attachmentsOf(mail);
    const size = attachments.length > 0 ? 'withGifts' : 'plain';
    gifts.visible = attachments.length > 0;
    showRecords(list_gifts, ['frame', 'icon', 'num'], attachments);
    // Claimed attachments stay visible but are greyed.
    list_gifts.gray = mail.type === GiftsStatus.Owner;
    this.frame.setHeight(HEIGHT[size]);
    btn_do.y = BUTTON_Y[size];
    // The label must follow the same condition as `finish`, or the button would do something other
    // than it says.
    btn_do.label = mail.type === GiftsStatus.Exist ? '领取' : '删除';
  }

  private finish(): void {
    const { email_m } = m;
    // Looked up again at the tap, since the mail may have changed while the popup was open.
    const isWaiting = email_m.getEmailById(this.mailId)?.type === GiftsStatus.Exist;
    void (isWaiting ? email_m.receiveAdds(this.mailId) : email_m.singleDel(this.mailId));
    // Closes without waiting for the reply; the model shows the toast on success.
    this.onHide();
  }
}
