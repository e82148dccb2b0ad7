/** Purchases for real money. This machine is the publisher, too, so they cost nothing. */
import { handle } from '#server/game/handlers';
import { Code, refuse } from '#server/game/Refusal';
import { boughtOf, orderOf, placeOrder, settle } from './orders';

import './firstCharge';
import './limitedGifts';

export { addToPurchase, boughtOf } from './orders';

handle(10420001, (player, { product_id }) => ({ product_id, order_id: placeOrder(player, product_id).id }));

/** From clients whose channel takes no payments. */
handle(10420003, (player, { order_id }) => {
  const order = orderOf(player.game, order_id);
  if (order.player !== player) refuse(Code.badRequest);
  settle(order);
  return { order_id };
});

/** `type` 0 asks for all products. */
handle(10420005, (player, { type }) => {
  const { st } = player.game;
  return { id: [...boughtOf(player)].filter((id) => type === 0 || st.getRechargeData(id)?.type === type) };
});
