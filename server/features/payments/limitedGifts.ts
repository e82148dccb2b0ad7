/** Gift packs that a player's progress triggers. Each is offered once, for a short time. */

import { isWorthOffering } from '#server/features/bag/needs';
import { highestLevel } from '#server/features/heroes/Hero';
import { clearedStages } from '#server/features/stageProgress';
import { timesDone } from '#server/features/tasks/feats';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { deed, login, needsChanged } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { TimeLimlitedType as trigger } from '#src/config/limitedGifts';
import { GiftPackMsg } from '#src/proto';
import { addToPurchase, kind } from './orders';

type Pack = Tables['cfg_timeLimlitedGift'];

/** End time in seconds of each pack that was ever offered; 0 once it was bought. */
const offersOf = keptState('payments.limitedGifts.offers', (_: Player) => new Map<number, number>());

/**
 * An end of 0, for a bought pack or one never offered, is always in the past.
 */
const isOnSale = ({ game }: Player, end: number): boolean => end > game.seconds;

function isReached(player: Player, { trigger_type, trigger_parameters = [] }: Pack): boolean {
  // The column may hold one value or a list, possibly as text. [17, 2] gives first 17 and count 2;
  // a single 17 gives count 1.
  const [first = 0, count = 1] = [trigger_parameters].flat().map(Number);
  if (trigger_type === trigger.ROLE_LEVEL) return highestLevel(player) >= first;
  if (trigger_type === trigger.SCENE_LEVEL) return clearedStages(player) >= first;
  // For all other trigger types, `first` names the feat and `count` how often it must have been
  // done.
  return timesDone(player, first) >= count;
}

/** Whether the player has a use for everything in a pack. */
const isUseful = (player: Player, id: number): boolean =>
  (player.game.st.getTimeLimlitedGift(id)?.gift_content ?? []).every(([item]) => isWorthOffering(player, item));

/** Lists the packs on sale. Those in `fresh` are marked as just triggered. */
const listMessage = (player: Player, fresh: readonly number[] = []) => ({
  gift_package: [...offersOf(player)]
    .filter(([id, end]) => isOnSale(player, end) && isUseful(player, id))
    .map(([id, end_time]) => ({ id, end_time, is_first: fresh.includes(id) ? 1 : 0 })),
});

deed.on(({ player, game }) => {
  // Entries are never removed, whether the pack was bought or ran out, so `has` keeps a pack from
  // being offered twice.
  const offers = offersOf(player);
  const rows = [...game.tables.cfg_timeLimlitedGift.rows.values()];
  // A pack that is reached but not useful gets no entry. It is tested again at later deeds and its
  // time has not started.
  const fresh = rows.filter((row) => !offers.has(row.id) && isReached(player, row) && isUseful(player, row.id));
  for (const { id, last_time = 0 } of fresh) offers.set(id, game.seconds + last_time);
  if (fresh.length > 0)
    player.push(
      GiftPackMsg.CS_TIME_LIMLITED_ACTIVE,
      listMessage(
        player,
        fresh.map(({ id }) => id),
      ),
    );
});

// The list also depends on what the player can use, so it is sent again when his needs change,
// though no pack was triggered.
for (const moment of [login, needsChanged])
  moment.on((player) => player.push(GiftPackMsg.CS_TIME_LIMLITED_ACTIVE, listMessage(player)));

handle(GiftPackMsg.CS_TIME_LIMLITED_ACTIVE, (player) => listMessage(player));

addToPurchase((player, { id, type }, isPaid) => {
  // The last two digits of the product id are the pack id: 311 sells pack 11. Pack ids must
  // therefore stay below 100.
  const pack = type === kind.pack ? player.game.st.getTimeLimlitedGift(id % 100) : undefined;
  if (!pack) return undefined;
  const offers = offersOf(player);
  // Time and use are checked when the order is placed. A paid order skips both, so a pack that
  // ends during the payment is still delivered.
  if (!isPaid) {
    if (!isOnSale(player, offers.get(pack.id) ?? 0)) refuse(Code.expired);
    if (!isUseful(player, pack.id)) refuse(Code.notNeeded);
  }
  const after = (): void => {
    // Setting 0 rather than deleting the entry ends the sale and still marks the pack as offered.
    offers.set(pack.id, 0);
    player.push(GiftPackMsg.CS_TIME_LIMLITED_ACTIVE, listMessage(player));
  };
  return { gains: pack.gift_content, after };
});
