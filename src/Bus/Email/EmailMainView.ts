/*
 * Shows the mailbox page: a sorted list of mails with buttons to claim or delete in bulk. The
 * mails come from `email_m`, which calls `updateEmailList` when a list arrives and
 * `updateReadStat` after a mail was read. Both sort into `mails`, the array that list indexes
 * refer to, while the selection is held as a mail id. Tapping a row selects it, asks the module to
 * read the mail and then opens the popup.
 */
import { sortBy } from 'es-toolkit';
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { MiscUtil } from '#src/framework/util/MiscUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { EmailMainViewUI } from '#src/ui/scenes/Email/EmailMainViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { EMAIL_CONST, EmailAction, EmailStatus, GiftsStatus, type Mail } from './emailTypes';
import { titleOf } from './mailTexts';

declare global {
  interface Views {
    EmailMainView: EmailMainView;
  }
}

type MailCell = CellOf<EmailMainViewUI['list']>;

const { emailReadImgs: marks, EmailListBgSkin: grounds } = EMAIL_CONST;

/** Row of cfg_general: how many mails a player can have. */
const CAPACITY = 8;

/** The mailbox. */
export class EmailMainView extends UIPanel<EmailMainViewUI> {
  static readonly _name = 'EmailMainView';
  static readonly ress = EmailMainViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private mails: readonly Mail[] = [];
  /**
   * An id and not an index, because sorting moves a mail once it is read or claimed.
   */
  private selectedId: number | undefined;

  override afterInit(): void {
    this.ui = new EmailMainViewUI();
    const { list, btn_delete, btn_take } = this.ui;
    cellsOf(list, {
      // Looks up the selection at drawing time, so a refresh of the list is enough to move the
      // highlight.
      draw: (cell, mail: Mail) => drawMail(cell, mail, mail.id === this.selectedId),
      tap: (_, index) => this.selectMailItem(index),
    });
    EngineUtil.bindClickEvent(btn_delete, this.askToDelete, this);
    EngineUtil.bindClickEvent(btn_take, () => void m.email_m.oneKeyOperat(EmailAction.AcquireAll));
  }

  override onLanguage(): void {
    this.ui.txt_keep.text = '未领取的邮件会为您保留7天，请注意查收';
  }

  override afterShow(): void {
    // Starts with the empty state until the mails arrive. The selected id survives this, so the
    // next list can restore it.
    this.updateReadStat([]);
  }

  /** Shows a new mail list, keeping the selection or else selecting the first mail. */
  updateEmailList(mails: readonly Mail[]): void {
    // Must come before the selection, since the index is searched in the newly sorted array. If
    // the mail is gone, `findIndex` gives -1, which is raised to 0, the first mail. Passing
    // `false` keeps an arriving list from reading that mail and opening its popup.
    this.updateReadStat(mails);
    this.selectMailItem(
      Math.max(
        0,
        this.mails.findIndex(({ id }) => id === this.selectedId),
      ),
      false,
    );
  }

  /** Sorts unread mails first, then those with attachments, then the newest. */
  updateReadStat(mails: readonly Mail[]): void {
    const { list, empty, btn_delete, btn_take, grey_buttons } = this.ui;
    // `sortBy` returns a new array, so the model keeps the server's order. The time is negated to
    // put later mails first.
    this.mails = sortBy(mails, [
      ({ status }) => (status === EmailStatus.UnRead ? 0 : 1),
      ({ type }) => (type === GiftsStatus.Exist ? 0 : 1),
      ({ send_time }) => -send_time,
    ]);
    const isEmpty = mails.length === 0;
    for (const node of [list, btn_delete, btn_take]) node.visible = !isEmpty;
    for (const node of [empty, grey_buttons]) node.visible = isEmpty;
    list.array = this.mails;
    this.upDateBottom();
  }

  upDateBottom(): void {
    this.ui.txt_count.text = `邮件数量:${m.email_m.getTotalNum()}/${m.st.generalCfg(CAPACITY) ?? 0}`;
  }

  selectMailItem(index: number, read = true): void {
    const id = this.mails[index]?.id;
    // Reached with index 0 when the list is empty; the old selection is then kept.
    if (id === undefined) return;
    this.selectedId = id;
    this.ui.list.refresh();
    if (read) void this.open(id);
  }

  private async open(id: number): Promise<void> {
    // Reading comes first, because its reply brings the content that the popup takes from the
    // model.
    if (await askToOpen(['EmailPopTip', id], m.email_m.readEmail(id))) m.email_m.showEmailPop(id);
  }

  private askToDelete(): void {
    void m.common_tips.showTipsDialog({
      title: '提 示',
      content: '未读邮件和未领取邮件皆不会被删除，您要一键删除其余邮件吗？',
      sureBtn: { btnName: '确定', cb: () => void m.email_m.oneKeyOperat(EmailAction.DeleteAll) },
      cancelBtn: {},
    });
  }
}

/**
 * Read state and attachments are drawn separately. A read mail with unclaimed attachments has the
 * read background but the unread envelope. A mail without attachments gets the open envelope as
 * soon as it is selected, before the server has confirmed the reading, while its dot stays until
 * the status changes.
 */
function drawMail(cell: MailCell, mail: Mail, isSelected: boolean): void {
  const isRead = mail.status === EmailStatus.Read;
  const isWaiting = mail.type === GiftsStatus.Exist;
  // A mail with attachments looks unread until they are claimed.
  const looksRead = mail.type === GiftsStatus.Null ? isSelected || isRead : !isWaiting;
  cell.title.text = titleOf(mail);
  cell.time.text = MiscUtil.formatTimeStampToDate(mail.send_time);
  cell.envelope.skin = looksRead ? marks.EMAIL_READ_SKIN : marks.EMAIL_UNREAD_SKIN;
  cell.bg.skin = isRead ? grounds.EMAIL_READ_SKIN : grounds.EMAIL_UNREAD_SKIN;
  cell.gift.skin = isWaiting ? marks.ANNEX_EMAIL_UNREAD_SKIN : marks.ANNEX_EMAIL_READ_SKIN;
  cell.gift.visible = isWaiting || isRead;
  cell.new.visible = !isRead && !isSelected;
  cell.dot.visible = !isRead;
  cell.selected.visible = isSelected;
}
