import { type Gift, giftMessage } from '#server/features/bag/gifts';
import { openDrops } from '#server/features/drops';
import type { Player } from '#server/game/Player';

interface BossRow {
  readonly name: string;
  readonly award?: readonly number[];
}

/** Gives the player a beaten boss's drops. Items that don't fit in the bag are mailed. */
export function giveDrops(player: Player, { name, award = [] }: BossRow, times = 1): Gift | undefined {
  if (!award[0]) return undefined;
  return openDrops(player, award.slice(0, 1), '首领掉落', `${name}的掉落随信寄上。`, times);
}

/** Both lists are empty without a gift. */
export const dropsMessage = (player: Player, gift: Gift = { items: [], genes: [] }) => giftMessage(player, gift);
