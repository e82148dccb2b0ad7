/*
 * Holds the mail list and total, and sends the mail requests. Fetching replaces the list, whereas
 * reading fills in a mail already in it. Claiming and deleting leave the list alone and go through
 * `change`, which has `email_m` fetch it again.
 */
import { pick } from 'es-toolkit';
import { set } from '#engine';
import { onPush } from '#src/framework/network/onPush';
import { askFor } from '#src/framework/network/replies';
import { Toast } from '#src/ui/tips/Toast';
import { EMAIL_PROTO, EmailAction, EmailStatus, type Mail } from './emailTypes';

/**
 * Success texts for the two bulk actions, looked up by the action that was sent.
 */
const done = { [EmailAction.DeleteAll]: '一键删除成功！', [EmailAction.AcquireAll]: '一键获取成功' };

/** The player's mails. Requests return whether they succeeded. */
export class EmailModel {
  TotalNums = 0;
  /** Mails in server order. The page sorts its own copy. */
  mails: Mail[] = [];

  getEmailById(id: number): Mail | undefined {
    return this.mails.find((mail) => mail.id === id);
  }

  setListener(onCount: (total: number, fullCode: number) => void): void {
    onPush(EMAIL_PROTO.REQ_NEW_EMAIL_NOTICE, ({ total_count, full_code }) => onCount(total_count, full_code));
  }

  async requestUpdateMailListInfo(): Promise<boolean> {
    const reply = await askFor(EMAIL_PROTO.REQ_EMAIL_COUNT, { id: 0 });
    if (!reply) return false;
    this.TotalNums = reply.total_count;
    this.mails = reply.mail_list;
    return true;
  }

  async requestReadMailMessage(mail_id: number): Promise<boolean> {
    const reply = await askFor(EMAIL_PROTO.REQ_READ_EMAIL, { mail_id });
    if (!reply) return false;
    const mail = this.getEmailById(mail_id);
    // The list may have been replaced during the request. If the mail is gone there is nothing to
    // fill in, but the reading itself succeeded.
    if (mail?.id !== reply.mail_id) return true;
    const content = pick(reply, ['config_id', 'content', 'exp', 'gene', 'goods', 'asset', 'stone_list', 'type']);
    // The status is set here because reading does not fetch the list again. Fields not picked,
    // such as `send_time`, keep their values from the list.
    set(mail, { ...content, status: EmailStatus.Read });
    return true;
  }

  requestDeleteSingleEmail = (mail_id: number): Promise<boolean> =>
    this.change(askFor(EMAIL_PROTO.REQ_DEL_EMAIL, { mail_id }), '删除成功！');
  requestGetEmailExtraGoods = (mail_id: number): Promise<boolean> =>
    this.change(askFor(EMAIL_PROTO.REQ_EXTRACT_EMAIL, { mail_id }), '领取成功！');
  requestActionAllEmail = (type: EmailAction): Promise<boolean> =>
    this.change(askFor(EMAIL_PROTO.REQ_EMAIL_ONE_KEY_OPERATING, { type }), done[type]);

  /** Awaits a request that changes the mails, then fetches the list again. */
  private async change(reply: Promise<object | undefined>, text: string): Promise<boolean> {
    if (!(await reply)) return false;
    // Not awaited: callers get `true` while `mails` may still hold the old state.
    m.email_m.refetchMails();
    Toast.Show(text);
    return true;
  }
}
