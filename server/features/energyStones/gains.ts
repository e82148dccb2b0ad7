/** How stones reach the player: new ones that he has no use for may be decomposed at once. */

import { keepApart } from '#server/features/bag/index';
import type { Player } from '#server/game/Player';
import { Code } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { EnergyStoneMsg } from '#src/proto';
import { neededStones } from './needed';
import { room, type Stone, shardsOf, stoneBagMessage, stoneBagOf, stoneRow } from './StoneBag';

/** Column `type` of cfg_item. */
const ENERGY_STONE = 9;

/** Whether the player has stones of this quality decomposed. The lowest choice covers the two lowest qualities. */
function isUnwanted(player: Player, rare: number): boolean {
  const { decomposesByItself, choice } = stoneBagOf(player);
  return decomposesByItself && rare <= choice + 1;
}

const makeStones = ({ game }: Player, [kind, count]: Pair): Stone[] =>
  Array.from({ length: count }, () => ({ id: game.nextId(), kind }));

keepApart(ENERGY_STONE, {
  sift: (player, item) => {
    const [kind, count] = item;
    const stone = { kind };
    if (!isUnwanted(player, stoneRow(player, stone).rare)) return [item];
    // In a full bag it would keep other goods from arriving.
    const kept = room(player) > 0 ? neededStones(player, [stone]).length : 0;
    const shards = shardsOf(player, Array<typeof stone>(count - kept).fill(stone));
    return kept > 0 ? [[kind, kept], ...shards] : shards;
  },
  room,
  full: Code.stoneBagFull,
  add(player, items) {
    stoneBagOf(player).stones.push(...items.flatMap((item) => makeStones(player, item)));
    player.push(EnergyStoneMsg.bag, stoneBagMessage(player));
  },
});
