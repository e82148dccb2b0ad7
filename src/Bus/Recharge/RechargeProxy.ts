import { NetProxy } from '#src/framework/network/NetProxy';
import { onPush } from '#src/framework/network/onPush';
import { askFor } from '#src/framework/network/replies';
import { PaymentMsg, type Sc_10420004 } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import { payRecord } from './payRecord';
import type { RechargeCache } from './RechargeCache';

const PAID = 1;

/** The payment flow: create an order on the server, open the channel's payment sheet, and wait for the delivery. */
export class RechargeProxy extends NetProxy<RechargeCache> {
  /** `back` runs once the payment is confirmed. */
  readonly reqRecharge = async (productId: number, back?: () => void): Promise<void> => {
    const order = await askFor(PaymentMsg.CS_RQUEST_ORDER, { product_id: productId });
    if (order) await this.pay(productId, order.order_id, back);
  };

  readonly reqFristInfo = async (type: number): Promise<void> => {
    const bought = await askFor(PaymentMsg.boughtProducts, { type });
    if (bought) this._cache.updateFirstInfo(type, bought.id);
  };

  /** Claims a day of the first recharge's gift. */
  readonly requestGetReward = (day: number): Promise<Sc_10420004 | undefined> =>
    askFor(PaymentMsg.claimFirstCharge, { id: day });

  reciveRechargeResult(): void {
    onPush(PaymentMsg.SC_RECHARGE_RESULT, ({ notice_list }) => {
      for (const { product_id } of notice_list) this._cache.updateFirstOne(product_id);
      m.recharge.onRecharge();
      m.active_m.onRecharge();
    });
  }

  private async pay(productId: number, order_id: string, back?: () => void): Promise<void> {
    const { sdk } = m.env.env;
    const succeed = (): void => {
      Toast.Show('充值成功！');
      back?.();
    };
    // If the channel takes no payments, the server confirms the order directly.
    if (!sdk?.recharge) {
      if (await askFor(PaymentMsg.confirmOrder, { order_id })) succeed();
      return;
    }
    const product = m.st.getRechargeData(productId);
    if (!product) {
      Toast.Show(`商品不存在 id=${productId}`);
      return;
    }
    sdk.recharge(payRecord(order_id, product), (paid) => {
      if (Number(paid) === PAID) succeed();
    });
  }
}
