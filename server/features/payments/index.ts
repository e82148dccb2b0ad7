/** Real-money purchases. The local server also acts as the publisher, so they are free. */
import { handle } from '#server/game/handlers';
import { Code, refuse } from '#server/game/Refusal';
import { boughtOf, orderOf, placeOrder, settle } from './orders';

import './firstCharge';
import './limitedGifts';
import { PaymentMsg } from '#src/proto';

export { addToPurchase, boughtOf } from './orders';

handle(PaymentMsg.CS_RQUEST_ORDER, (player, { product_id }) => ({
  product_id,
  order_id: placeOrder(player, product_id).id,
}));

/** Sent by clients whose channel has no payment service. */
handle(PaymentMsg.confirmOrder, (player, { order_id }) => {
  const order = orderOf(player.game, order_id);
  if (order.player !== player) refuse(Code.badRequest);
  settle(order);
  void player.game.saveNow();
  return { order_id };
});

/** `type` 0 asks for all products. */
handle(PaymentMsg.boughtProducts, (player, { type }) => {
  const { st } = player.game;
  return { id: [...boughtOf(player)].filter((id) => type === 0 || st.getRechargeData(id)?.type === type) };
});
