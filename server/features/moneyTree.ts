/** The money tree: a few free shakes a day with some time between them, and more for diamonds. */

import { dailyCount } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { WHOLE } from '#src/config/units';
import { MoneyTreeMsg } from '#src/proto';
import { Currency, giveAssets, pay } from './assets';
import { privilegesOf, vipOf } from './vip/grades';

const FREE_SHAKES = 3;
/** Seconds between two free shakes. */
const WAIT = 1800;

/**
 * Both counts are kept per player. The free one sets when free shakes run out. The bought one also
 * picks the table row, so it decides the price, the gold and the odds.
 */
const freeShakes = dailyCount('moneyTree.freeShakes');
const boughtShakes = dailyCount('moneyTree.boughtShakes');
const restOf = keptState('moneyTree.rest', (_: Player) => ({ until: 0 }));

/** Returns the row of the next paid shake. Shakes beyond the table use the last row. */
function nextRow(player: Player) {
  // The count of bought shakes is the index: after 2 purchases the third row applies. Free shakes
  // use this row too but do not move it on.
  const rows = [...player.game.tables.cfg_tree.rows.values()];
  return rows[boughtShakes(player).count] ?? rows.at(-1) ?? refuse(Code.notOpen);
}

const bonusOf = (player: Player): number => nextRow(player)[`v${vipOf(player)}` as 'v1'] ?? 0;

const purchasesLeft = (player: Player): number => {
  // Without privileges the limit is 0, so nothing can be bought.
  const limit = privilegesOf(player)?.tree_top ?? 0;
  return Math.max(0, limit - boughtShakes(player).count);
};

/** Returns the seconds to the next free shake, or -1 if none is left today. */
function freeTime(player: Player): number {
  if (freeShakes(player).count >= FREE_SHAKES) return -1;
  return Math.max(0, restOf(player).until - player.game.seconds);
}

function treeMessage(player: Player) {
  const { consume, gold } = nextRow(player);
  return {
    use_num: boughtShakes(player).count,
    surplus_innum: purchasesLeft(player),
    least_gold: gold,
    consume,
    vip_ratio: bonusOf(player),
    free_num: FREE_SHAKES - freeShakes(player).count,
    free_time: freeTime(player),
  };
}

function drawMultiple(player: Player): number {
  const { crit_two = 0, crit_three = 0, crit_five = 0, crit_ten = 0 } = nextRow(player);
  const chances = [
    [10, crit_ten],
    [5, crit_five],
    [3, crit_three],
    [2, crit_two],
  ] as const;
  // One draw serves all multiples, because each chance that fails is subtracted before the next is
  // tested. With crit_ten 100 and crit_five 200, a draw of 250 fails the first, becomes 150 and
  // gives 5. What lies beyond all four chances gives 1.
  let draw = player.game.random() * WHOLE;
  for (const [multiple, chance] of chances) {
    if (draw < chance) return multiple;
    draw -= chance;
  }
  return 1;
}

handle(MoneyTreeMsg.info, (player) => ({ tree_msg: treeMessage(player) }));

handle(MoneyTreeMsg.shake, (player) => {
  const { consume, gold } = nextRow(player);
  // Both -1 (none left today) and a positive wait make the shake a paid one.
  const isFree = freeTime(player) === 0;
  if (!isFree) {
    if (purchasesLeft(player) === 0) refuse(Code.noTriesLeft);
    pay(player, [[Currency.diamond, consume]]);
  }
  // The draw and the gold must come before the counters change: a higher bought count would
  // already select the following row.
  const dorp_multiple = drawMultiple(player);
  // With gold 1000, a multiple of 2 and a bonus of half of WHOLE, this gives 3000.
  const drop_gold = Math.floor(gold * dorp_multiple * (1 + bonusOf(player) / WHOLE));
  if (isFree) {
    freeShakes(player).count++;
    restOf(player).until = player.game.seconds + WAIT;
  } else {
    boughtShakes(player).count++;
  }
  giveAssets(player, [[Currency.gold, drop_gold]]);
  did(player, Deed.moneyTree);
  return { tree_msg: treeMessage(player), drop_gold, dorp_multiple };
});
