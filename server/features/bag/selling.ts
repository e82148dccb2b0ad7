import { demand, pay } from '#server/features/assets';
import type { Player } from '#server/game/Player';
import type { Pair } from '#src/config/rows/Row';
import { giveItems } from './Delivery';
import { demandNeed } from './needs';

/**
 * Sells `count` packs of an item for the price of one each. Refuses, and changes nothing, if the player cannot pay, has
 * no use for them or no room.
 */
export function sell(player: Player, [kind, pack]: Pair, price: readonly Pair[], count = 1): void {
  const total = price.map(([currency, amount]): Pair => [currency, amount * count]);
  demand(player, total);
  demandNeed(player, kind, pack * count, pack);
  giveItems(player, [[kind, pack * count]]);
  pay(player, total);
}
