/** Quick battles, which pay out some hours of idle income at once. */

import { dailyCount } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { QuickBattleMsg } from '#src/proto';
import { Currency, demand, giveAssets, pay } from './assets';
import { bagOf, Delivery } from './bag';
import { heat } from './equipment/melting';
import { idleIncome } from './experienceRate';
import { finds } from './finds';
import { isFunctionOpen } from './functions';
import { alwaysMelts, itemsOf, melt, unpack } from './hangUp';
import { giveExperience, isPoolFull } from './heroes/experience';
import { giveOrMail } from './mails';
import { currentStage } from './stageProgress';
import { vipOf } from './vip/grades';

const TRAINING = 380904;
const obstacle = { none: 0, poolFull: 1, bagFull: 2 };

const usesToday = dailyCount('quickBattle.usesToday');
/** Lifetime number of uses. Each one lengthens the following ones. */
const usesEver = keptState('quickBattle.usesEver', (_: Player) => ({ count: 0 }));

const ruleOf = ({ game }: Player) => game.st.getQuickBattleData() ?? refuse(Code.notOpen);

/**
 * The row is picked by VIP grade and its second number is the limit. A grade without a row gets 0,
 * which refuses each use.
 */
const allowance = (player: Player): number => ruleOf(player).use_num?.[vipOf(player)]?.[1] ?? 0;

function priceOf(player: Player): number {
  const { use_cost = [] } = ruleOf(player);
  // Today's count picks the price, and the last entry repeats once the list runs out. With prices
  // 0, 50 and 100, the fifth use of the day (count 4) costs 100. An empty list makes the use free.
  return (use_cost[usesToday(player).count] ?? use_cost.at(-1))?.[1] ?? 0;
}

/** Returns the seconds of idle income that the next use pays. */
function worthOf(player: Player): number {
  // Without a time_limit the limit is the base time itself, so uses add nothing. With time 7200,
  // time_add 60 and time_limit 7500, three earlier uses give 7380 seconds and ten give 7500.
  const { time = 0, time_add = 0, time_limit = time } = ruleOf(player);
  return Math.min(time_limit, time + usesEver(player).count * time_add);
}

/** Whether the bag lacks room for even one piece of something that may be found. */
const isBagFull = (player: Player): boolean =>
  (currentStage(player)?.drop_item ?? []).some(
    (kind) => !alwaysMelts(player, kind) && new Delivery(player, { items: [[kind, 1]] }).full,
  );

const goodsOf = ([base_id, num]: Pair) => ({ base_id, num });

handle(QuickBattleMsg.CS_BATTLE_QUICK_INFO, (player) => ({
  innum: usesToday(player).count,
  war_time: worthOf(player),
}));

// The order matters: refusals and obstacles come first, then the payment, then the finds, and the
// counters move only after the finds are handed out.
handle(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, (player) => {
  if (!isFunctionOpen(player, TRAINING)) refuse(Code.notOpen);
  const uses = usesToday(player);
  if (uses.count >= allowance(player)) refuse(Code.noTriesLeft);
  const price: readonly Pair[] = [[Currency.diamond, priceOf(player)]];
  demand(player, price);
  // Obstacles are ordinary replies, not refusals. They return before pay and before the counters
  // change, so the player loses neither diamonds nor a use.
  if (isPoolFull(player)) return { err_type: obstacle.poolFull, innum: uses.count };
  if (isBagFull(player)) return { err_type: obstacle.bagFull, innum: uses.count };
  pay(player, price);
  // Read before usesEver goes up, so that finds, idle income and the reply all use the same
  // duration. A later call would return the longer time of the next use.
  const war_time = worthOf(player);
  const { goods, pieces } = unpack(player, finds(player, war_time, currentStage(player)));
  const { kept, melted, exp: meltExp, gold: sold } = melt(player, pieces);
  const items = itemsOf({ goods, pieces: kept });
  // Goods and kept pieces are tested together. If they do not all fit, everything goes out as one
  // list of items. Otherwise the pieces enter the bag as they are and only the goods are left for
  // giveOrMail.
  const isMailed = new Delivery(player, { items }).full;
  if (!isMailed) bagOf(player).put(...kept);
  giveOrMail(player, { items: isMailed ? items : goods }, '速战训练', '速战训练的收获随信寄上。');
  uses.count++;
  usesEver(player).count++;
  did(player, Deed.train);
  const { exp, gold: earned } = idleIncome(player, war_time);
  // The reply shows one sum for gold: idle income plus what the melted pieces brought.
  const gold = earned + sold;
  giveExperience(player, exp);
  giveAssets(player, [[Currency.gold, gold]]);
  heat(player, meltExp);
  return {
    err_type: obstacle.none,
    innum: uses.count,
    war_time,
    instance_map: currentStage(player)?.id,
    rapid_award: {
      exp,
      gold,
      melt: meltExp,
      goods: items.map(goodsOf),
      melt_goods: itemsOf({ goods: [], pieces: melted }).map(goodsOf),
    },
  };
});
