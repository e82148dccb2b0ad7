/** Time-limited pets and their renewal. */

import { pay } from '#server/features/assets';
import { bagOf } from '#server/features/bag/index';
import type { Stack } from '#server/features/bag/Store';
import { storesOf } from '#server/features/bag/stores';
import { heroChanged } from '#server/features/heroes/attributes';
import { heroesOf } from '#server/features/heroes/Hero';
import { handle } from '#server/game/handlers';
import { second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import { EquipMsg, type Id } from '#src/proto';
import { wearerOf, wornBy, wornPiece } from './worn';

/** Finds a piece, whether it is worn or in the bag. */
const pieceOf = (player: Player, id: Id): Stack => wornPiece(player, id) ?? bagOf(player).get(id);

// Storage and wishes are searched first because pieceOf knows only worn pieces and the bag. A
// piece without an expiry answers with two zeros. An expired one still has is_activity 1, but its
// time stops at 0 and does not turn negative.
handle(EquipMsg.CS_GET_PET_OVERTIME, (player, { id }) => {
  const { storage, wishes } = storesOf(player);
  const stored = [...storage.all, ...wishes.all].find((stack) => stack.id === id);
  const { until } = stored ?? pieceOf(player, id);
  return { is_activity: until ? 1 : 0, time: until ? Math.max(0, until - player.game.seconds) : 0 };
});

handle(EquipMsg.CS_RENEW_PET, (player, { only_id }) => {
  const { st, seconds } = player.game;
  const piece = pieceOf(player, only_id);
  const item = st.GetItemData(piece.kind);
  // A delay other than 0 is the id under which the shop sells the renewal. With 0 or no row, the
  // piece's own kind is looked up.
  const sold = item?.delay || piece.kind;
  const goods = [...st.getAllPropShopData().values()].find((row) => row.item?.[0]?.[0] === sold);
  const price = goods?.discount?.[0];
  if (!piece.until || !price) return refuse(Code.badRequest);
  pay(player, [price]);
  // The new term starts at the later of expiry and now, so an early renewal loses no time and a
  // late one is not charged for the gap. With a time of 600 and now at 1500, an expiry of 2000
  // becomes 2600, and one of 1000 becomes 2100.
  const renewed = { ...piece, until: Math.max(piece.until, seconds) + Number(item?.time) };
  const wearer = wearerOf(player, only_id);
  if (wearer) {
    const worn = wornBy(player, wearer);
    // Setting a key that the map already has is harmless during iteration: the slot keeps its
    // place and is not visited again.
    for (const [place, { id }] of worn) if (id === only_id) worn.set(place, renewed);
    heroChanged(player, wearer);
  } else {
    bagOf(player).remove(only_id);
    bagOf(player).put(renewed);
  }
});

/** Up to when expired pieces have been noticed. */
const checkedOf = stateOf(({ game }: Player) => ({ until: game.seconds }));

second.on(({ online, game }) => {
  for (const player of online) {
    const checked = checkedOf(player);
    // The window excludes its start and includes its end, so an expiry falls into one check only.
    // If the last check was at 100 and now is 103, a piece ending at 103 counts now and not in the
    // next check.
    const hasJustEnded = ({ until = 0 }: Stack): boolean => until > checked.until && until <= game.seconds;
    const weaker = heroesOf(player).filter((hero) => [...wornBy(player, hero).values()].some(hasJustEnded));
    // Moved only after the filter has run, because hasJustEnded reads the old value.
    checked.until = game.seconds;
    if (weaker.length > 0) heroChanged(player, ...weaker);
  }
});
