import { type Gift, giftMessage, giftOf } from '#server/features/bag/gifts';
import { giveOrMail } from '#server/features/mails';
import type { Player } from '#server/game/Player';

interface BossRow {
  readonly name: string;
  readonly award?: readonly number[];
}

/** Gives the player a beaten boss's drops. Items that don't fit in the bag are mailed. */
export function giveDrops(player: Player, { name, award = [] }: BossRow, times = 1): Gift | undefined {
  const [drop] = award;
  if (!drop) return undefined;
  return giveOrMail(player, giftOf(player, drop, times), '首领掉落', `背包已满，${name}的掉落随信寄上。`);
}

/** Both lists are empty without a gift. */
export const dropsMessage = (player: Player, gift: Gift = { items: [], genes: [] }) => giftMessage(player, gift);
