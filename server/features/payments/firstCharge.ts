/** The gift for the first purchase of any kind. It has three days of rewards, each starting at 05:00. */

import { set } from '#engine';
import { Delivery } from '#server/features/bag/index';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { nextGameDay } from '#src/config/gameDay';
import { PaymentMsg } from '#src/proto';
import { addToPurchase, kind } from './orders';

const DAY = 86_400_000;

const giftOf = keptState('payments.firstCharge.gift', (_: Player) => ({
  /** End of the game day of the purchase; 0 before it. */
  since: 0,
  /** Bit mask of the claimed days. */
  claimed: 0,
}));

addToPurchase((player, product, isPaid) => {
  const gift = giftOf(player);
  if (gift.since === 0) {
    return { after: () => set(gift, { since: nextGameDay(player.game.now()) }) };
  }
  return product.type === kind.firstDiamonds && !isPaid ? refuse(Code.alreadyClaimed) : undefined;
});

/** Returns the first-recharge fields of the login reply. */
export function firstChargeOf(player: Player) {
  const { since, claimed } = giftOf(player);
  const day = since && 1 + Math.round((nextGameDay(player.game.now()) - since) / DAY);
  return { first_recharge: since > 0, recharge_award: claimed, recharge_already_day: day };
}

handle(PaymentMsg.claimFirstCharge, (player, { id: day }) => {
  const { award, gene_award = [] } = player.game.st.getFirstChargeGift(day) ?? refuse(Code.badRequest);
  const gift = giftOf(player);
  const bit = 1 << (day - 1);
  if (gift.claimed & bit) refuse(Code.alreadyClaimed);
  if (firstChargeOf(player).recharge_already_day < day) refuse(Code.tooEarly);
  new Delivery(player, { items: award, genes: gene_award }).give();
  gift.claimed |= bit;
  return { left_num: gift.claimed };
});
