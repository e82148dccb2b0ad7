import { once } from 'es-toolkit';
import { timer } from '#engine';
import { openAndRequest } from '#src/Bus/Common/openAndRequest';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { askFor } from '#src/framework/network/replies';
import type { Pt_mail_basic_info } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { showRefusal } from '#src/ui/tips/refusals';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { EmailMainView } from './EmailMainView';
import { EmailModel } from './EmailModel';
import { EmailPopTip } from './EmailPopTip';
import { EMAIL_CONST, EMAIL_PROTO, type EmailAction, EmailStatus, GiftsStatus, type Mail } from './emailTypes';

declare global {
  interface Modules {
    email_m: EmailModule;
  }
}

/** The popup that lists gains, and how long it takes at most to open after the push. */
const GAINS = 'PrayGetAwardTip';
const GAINS_OPEN_MS = 2000;

/** The player's mailbox. */
@Injectable(moduleInjector)
export class EmailModule extends Module {
  static override readonly _name = 'email_m';

  readonly model = new EmailModel();
  private bNewMailRedDot = false;

  /** Runs once, after the first login. */
  readonly initModule = once((): void => {
    this.model.setListener(this.onNewEmailRemind);
    m.gEventMgr.on(RECONNECTED_EVENT, this.refreshMailViewInfo);
    addPage(EmailMainView, EMAIL_CONST.viewId, {
      window: TabViewType.Social,
      viewTitle: '邮 件',
      dot: this.showNewMailRedDot,
    });
  });

  // ── The mails ──

  readonly getEmailById = (id: number): Mail | undefined => this.model.getEmailById(id);
  readonly getTotalNum = (): number => this.model.TotalNums;

  /** Fetches the list again. */
  readonly refreshMailViewInfo = async (): Promise<boolean> => {
    const isDone = await this.model.requestUpdateMailListInfo();
    if (isDone) this.onShowEmailView();
    return isDone;
  };

  /** Fetches the list after a change, unless it is on its way: then it holds the change, too. */
  refetchMails(): void {
    if (!m.netMgr.isUnanswered(EMAIL_PROTO.REQ_EMAIL_COUNT)) void this.refreshMailViewInfo();
  }

  readonly readEmail = async (id: number): Promise<boolean> => {
    const isDone = await this.model.requestReadMailMessage(id);
    if (!isDone) return false;
    const { mails } = this.model;
    m.uiMgr.shownUI(EmailMainView)?.updateReadStat(mails);
    this.checkAllEmailUsable(mails);
    return true;
  };

  readonly singleDel = (id: number): Promise<boolean> => this.model.requestDeleteSingleEmail(id);
  readonly receiveAdds = (id: number): Promise<boolean> => this.model.requestGetEmailExtraGoods(id);
  readonly oneKeyOperat = (action: EmailAction): Promise<boolean> => this.model.requestActionAllEmail(action);

  // ── Screens ──

  /** Opens the mailbox at once and fills it when the mails arrive. */
  readonly showEmailView = (): Promise<boolean> =>
    openAndRequest(TabViewType.Social, EmailMainView._name, this.refreshMailViewInfo);

  /** Called when the list arrives. */
  onShowEmailView(): void {
    const { mails } = this.model;
    m.uiMgr.shownUI(EmailMainView)?.updateEmailList(mails);
    this.checkAllEmailUsable(mails);
  }

  readonly showEmailPop = (id: number): void => void m.uiMgr.showAndUpdateUI(EmailPopTip, id);

  // ── The red dot ──

  readonly showNewMailRedDot = (): boolean => this.bNewMailRedDot;
  setNewMailRedDot(isOn: boolean): void {
    this.bNewMailRedDot = isOn;
  }
  refreshRedDot(isOn: boolean): void {
    this.setNewMailRedDot(isOn);
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.mail);
  }

  readonly checkIsHasUnreadEmail = async (): Promise<void> => {
    const reply = await askFor(EMAIL_PROTO.REQ_EMAIL_COUNT, { id: 0 });
    this.checkAllEmailUsable(reply?.mail_list);
  };

  /** Shows the red dot if any mail is unread or has unclaimed attachments. */
  checkAllEmailUsable(mails: readonly Pt_mail_basic_info[] | undefined): void {
    if (!mails) return;
    this.refreshRedDot(mails.some(({ status, type }) => status === EmailStatus.UnRead || type === GiftsStatus.Exist));
  }

  /** `fullCode` is the error code for the bag that had no room for what a mail holds. */
  readonly onNewEmailRemind = (total: number | undefined, fullCode = 0): void => {
    if (total === undefined) {
      ELog.e('邮件推送错误');
      return;
    }
    if (!m.YMain.get_is_open(EMAIL_CONST.viewId)) return;
    this.model.TotalNums = total;
    if (total > 0) this.refreshRedDot(true);
    if (fullCode) this.tellWhatWaits(`${m.st.errorCodeTips(fullCode)}，放不下的物品在邮箱里`);
    if (m.uiMgr.isShowing(EmailMainView)) this.refetchMails();
  };

  /** Shows the tip again after the popup with the gains, which opens right over it. */
  private tellWhatWaits(text: string): void {
    showRefusal(text);
    const stop = () => m.gEventMgr.off(UIEventKey.UI_HIDED_EVENT_KEY, onHidden);
    const onHidden = ({ typeKey }: { readonly typeKey: string }): void => {
      if (typeKey !== GAINS) return;
      stop();
      showRefusal(text);
    };
    m.gEventMgr.on(UIEventKey.UI_HIDED_EVENT_KEY, onHidden);
    timer.once(GAINS_OPEN_MS, onHidden, () => m.uiMgr.isShowing(GAINS) || stop());
  }
}
