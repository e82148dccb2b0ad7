/** Purchases for real money. This machine is the publisher, too, so they cost nothing. */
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

/** From clients whose channel takes no payments. */
handle(PaymentMsg.confirmOrder, (player, { order_id }) => {
  const order = orderOf(player.game, order_id);
  if (order.player !== player) refuse(Code.badRequest);
  settle(order);
  return { order_id };
});

/** `type` 0 asks for all products. */
handle(PaymentMsg.boughtProducts, (player, { type }) => {
  const { st } = player.game;
  return { id: [...boughtOf(player)].filter((id) => type === 0 || st.getRechargeData(id)?.type === type) };
});
