/*
 * Shows an order in a dialog and, once the player confirms, posts its id to the page's own server.
 * The status code of the reply decides the outcome, which reaches the caller as 1 for paid or 0
 * for not paid. Until the player confirms, no request goes out.
 */
import type { PayRecord } from '#src/Bus/Recharge/payRecord';
import { showRefusal } from '#src/ui/tips/refusals';
import type { PayCallback } from '../env/Env';
import { SDK_Default } from '../env/H5Env';
import { readApiReply } from '../network/ApiReply';
import { HttpContentType } from '../network/Http';

const PAY = 'index/gamevro/pay';
const SUCCESS = 10200;

/** The channel SDK for local play, where the page's own server is the publisher. Purchases cost no money. */
export class PageSdk extends SDK_Default {
  recharge(order: PayRecord, callback: PayCallback): void {
    const content = `${order.dpt}　¥${order.dmoney}<br/>[t=color:$Green]本机试玩版：不会产生任何真实费用[/t]`;
    const pay = (): void => confirm(order.doid, callback);
    m.common_tips.showTipsDialog({
      title: '支付订单',
      content,
      sureBtn: { btnName: '确认支付', cb: pay },
      cancelBtn: {},
    });
  }
}

function confirm(orderId: string, callback: PayCallback): void {
  const judge = (response: { readonly data: unknown }, error?: string): void => {
    const isPaid = readApiReply(response.data).status?.code === SUCCESS;
    // `error` carries the reason for a failed request or a refusal; the fixed text covers a
    // refusal that gives none.
    if (!isPaid) showRefusal(error || '支付失败，请稍后再试');
    callback(Number(isPaid));
  };
  m.netMgr.requestWithToken(PAY, { order_id: orderId }, judge, HttpContentType.json);
}
