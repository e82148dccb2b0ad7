/*
 * Settles one payment order and reports the outcome in the API's reply format.
 */
import { orderOf, settle } from '#server/features/payments/orders';
import type { Game } from '#server/game/Game';
import { Refusal } from '#server/game/Refusal';
import { ApiCode, apiReply } from './signed';

export async function payOrder(game: Game, orderId: string) {
  try {
    settle(orderOf(game, orderId));
    // Success is answered after the save, not before it.
    await game.saveNow();
    return apiReply(ApiCode.accountSuccess);
  } catch (error) {
    // Anything but a refusal goes on to the caller.
    if (!(error instanceof Refusal)) throw error;
    return apiReply(error.code, undefined, game.st.errorCodeTips(error.code));
  }
}
