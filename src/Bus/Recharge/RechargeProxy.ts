import { NetProxy } from '#src/framework/network/NetProxy';
import { PaymentMsg, type Sc_10420003, type Sc_10420004, type Sc_10420005 } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import { payRecord } from './payRecord';
import type { RechargeCache } from './RechargeCache';

const PAID = 1;

/** The payment flow: create an order on the server, open the channel's payment sheet, and wait for the delivery. */
export class RechargeProxy extends NetProxy<RechargeCache> {
  /** `back` runs once the payment is confirmed. */
  readonly reqRecharge = (productId: number, back?: (reply?: Sc_10420003) => void): void => {
    this.req(PaymentMsg.CS_RQUEST_ORDER, { product_id: productId }, ({ order_id }) =>
      this.pay(productId, order_id, back),
    );
  };

  readonly reqFristInfo = (type: number, notify?: (reply: Sc_10420005) => void): void => {
    this.req(PaymentMsg.boughtProducts, { type }, ({ id }) => this._cache.updateFirstInfo(type, id), notify);
  };

  /** Claims a day of the first recharge's gift. */
  readonly requestGetReward = (day: number, notify?: (reply: Sc_10420004) => void): void => {
    this.req(PaymentMsg.claimFirstCharge, { id: day }, null, notify);
  };

  reciveRechargeResult(): void {
    this.on(PaymentMsg.SC_RECHARGE_RESULT, ({ notice_list }) => {
      for (const { product_id } of notice_list) this._cache.updateFirstOne(product_id);
      m.recharge.onRecharge();
      m.active_m.onRecharge();
    });
  }

  private pay(productId: number, orderId: string, back?: (reply?: Sc_10420003) => void): void {
    const { sdk } = m.env.env;
    const succeed = (reply?: Sc_10420003): void => {
      Toast.Show('充值成功！');
      back?.(reply);
    };
    // If the channel takes no payments, the server confirms the order directly.
    if (!sdk?.recharge) {
      this.req(PaymentMsg.confirmOrder, { order_id: orderId }, succeed);
      return;
    }
    const product = m.st.getRechargeData(productId);
    if (!product) {
      Toast.Show(`商品不存在 id=${productId}`);
      return;
    }
    sdk.recharge(payRecord(orderId, product), (paid) => {
      if (Number(paid) === PAID) succeed();
    });
  }
}
