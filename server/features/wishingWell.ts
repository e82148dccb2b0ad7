/** The wishing well: draws prizes into a storage of its own. Every wish adds luck, and luck brings rewards. */

import { dailyCount } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, second } from '#server/game/moments';
import { Pace } from '#server/game/Pace';
import { type Player, pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { World } from '#server/game/World';
import type { Pair } from '#src/config/rows/Row';
import { PrayLuckStatus } from '#src/config/wishingWell';
import { PrayMsg } from '#src/proto';
import { pay } from './assets';
import { Delivery, giveItems } from './bag';
import type { Stack } from './bag/Store';
import { storesOf } from './bag/stores';
import { addCampaign } from './campaigns';
import { Announcement, announce } from './chat';
import { rivalsOf } from './duels/rivals';
import { pick } from './finds';
import { mailUnclaimed } from './mails';

/**
 * One line of the prize news; it keeps the item but not the count.
 */
interface Log {
  readonly role_name: string;
  readonly type_id: number;
}

const well = addCampaign({ id: 9, opensWith: 391004, deed: Deed.wish, settle: mailPrizes });
const pairOf = ({ kind, count }: Stack): Pair => [kind, count];
const LONGEST_LOG = 30;
/** Announcements roll across everybody's screen one after the other, for about seven seconds each. */
const announcements = new Pace(10_000, 5);
/** Seconds between the bots' wishes. */
const PAUSE = 40;
const TEN = 10;

const freeWishes = dailyCount('wishingWell.freeWishes');
/**
 * `sinceRare` counts the wishes since the last rare prize, and `claimed` holds the luck thresholds
 * whose reward was given. Luck is not spent by claiming.
 */
const wishesOf = keptState('wishingWell.wishes', (_: Player) => ({
  times: 0,
  luck: 0,
  sinceRare: 0,
  claimed: new Set<number>(),
  log: [] as Log[],
}));
const rowOf = ({ game }: World) => game.tables.cfg_wishingwell.row(1);
const worldLog = keptState('wishingWell.worldLog', (world: World) => {
  // The log starts with five bot wishes, so the first visitor does not see an empty one. Creating
  // this state therefore draws prizes, which refuses when the well has no row; callers check
  // `rowOf` first.
  const log = Array.from({ length: 5 }, () => botWish(world));
  return { log, pause: PAUSE };
});

/** Draws a prize; `isRare` demands a rare one. */
function draw(world: World, isRare = false): { readonly prize: Pair; readonly isRare: boolean } {
  const { awards_show1: rare = [], awards_show2: common = [], drop = [] } = rowOf(world) ?? refuse(Code.notOpen);
  // Rare prizes come first, so the weights in `drop` line up with both lists and an index below
  // `rare.length` means a rare prize. With one rare, one common and weights 5 and 95, a guaranteed
  // draw keeps only the weight 5 and must give the rare prize.
  const prizes = isRare ? rare : [...rare, ...common];
  const index = pick(drop.slice(0, prizes.length), world.game.random());
  return { prize: prizes[index] ?? refuse(Code.notOpen), isRare: index < rare.length };
}

function botWish(world: World): Log {
  const people = rivalsOf(world);
  const { nickname } = people[Math.floor(world.game.random() * people.length)] ?? refuse(Code.notOpen);
  return { role_name: nickname, type_id: draw(world).prize[0] };
}

function announceRare(player: Player, [kind]: Pair): void {
  // Beyond the limit the announcement is dropped without an error; the player still gets the
  // prize.
  if (announcements.isTooFast(player)) return;
  announcements.count(player);
  announce(player.world, Announcement.rareWish, [player.nickname, String(kind)]);
}

function pushNews(world: World, news: readonly Log[]): void {
  const state = worldLog(world);
  // The log keeps the newest 30 entries, while players online are sent just the new ones.
  state.log = [...state.log, ...news].slice(-LONGEST_LOG);
  pushTo(world.online, PrayMsg.othersDrew, { server_log_list: [...news] });
}

second.on((world) => {
  // The row is checked first, because `worldLog` would refuse without it. The countdown starts at
  // 40 and passes on the tick that brings it to 0.
  if (!rowOf(world) || --worldLog(world).pause > 0) return;
  worldLog(world).pause = PAUSE;
  pushNews(world, [botWish(world)]);
});

function luckRewards(player: Player) {
  const { luck, claimed } = wishesOf(player);
  const { CAN_GET, CAN_NOT_GET, HAS_GET } = PrayLuckStatus;
  return (rowOf(player.world)?.luck ?? []).map((lucky) => {
    // A claimed threshold is reported as such before luck is compared; otherwise it would look
    // claimable again.
    if (claimed.has(lucky)) return { lucky, status: HAS_GET };
    return { lucky, status: luck >= lucky ? CAN_GET : CAN_NOT_GET };
  });
}

const luckRewardOf = ({ world }: Player, lucky: number): Pair => {
  const { luck = [], luck_award = [] } = rowOf(world) ?? {};
  // Thresholds and awards are parallel lists: with thresholds 20 and 99, 99 takes the award at
  // index 1. An unknown threshold gives index -1, finds nothing and is refused.
  return luck_award[luck.indexOf(lucky)] ?? refuse(Code.badRequest);
};

/** The client closes the storage together with the well. A main task asks for its first prize to be taken. */
function mailPrizes(player: Player): void {
  const { wishes } = storesOf(player);
  const prizes = wishes.all.map(({ kind, count }): Pair => [kind, count]);
  // Both lists are gathered before anything is changed: the clear would empty the prizes, and
  // marking rewards as claimed would take them out of this filter.
  const reached = luckRewards(player).filter(({ status }) => status === PrayLuckStatus.CAN_GET);
  wishes.clear();
  for (const { lucky } of reached) wishesOf(player).claimed.add(lucky);
  player.push(PrayMsg.luckRewardsChanged, { lucky_reward: luckRewards(player) });
  mailUnclaimed(player, '许愿机', [...prizes, ...reached.map(({ lucky }) => luckRewardOf(player, lucky))]);
  if (prizes.length > 0) did(player, Deed.takeWish);
}

/**
 * With 3 free wishes a day and 1 used, 2 are left. The lower bound of 0 also covers a missing row
 * or a table that grants fewer than were used.
 */
const freeLeft = (player: Player): number =>
  Math.max(0, (rowOf(player.world)?.free_vow ?? 0) - freeWishes(player).count);

handle(PrayMsg.info, (player) => {
  const { world } = player;
  if (!rowOf(world)) refuse(Code.notOpen);
  if (well.isOver(player)) refuse(Code.campaignOver);
  const { luck, times, log } = wishesOf(player);
  return {
    lucky_value: luck,
    draw_times: times,
    log,
    server_log: worldLog(world).log,
    free_draw_times: freeLeft(player),
    lucky_reward: luckRewards(player),
    start_time: well.startOf(player),
    end_time: well.endOf(player),
  };
});

handle(PrayMsg.pray, (player, { times }) => {
  const { world } = player;
  const row = rowOf(world);
  if (!row) return refuse(Code.notOpen);
  if (well.isOver(player)) refuse(Code.campaignOver);
  // A batch of ten is paid in full and leaves the free wish untouched.
  const isFree = times === 1 && freeLeft(player) > 0;
  // Only 1 and 10 have a price, so 3 finds nothing and is refused. Even a free wish needs `vow1`
  // in the row.
  const price = new Map([
    [1, row.vow1],
    [TEN, row.vow2],
  ]).get(times);
  if (!price) return refuse(Code.badRequest);

  const { wishes } = storesOf(player);
  // Room is demanded before the free wish or the price is taken, so a full storage costs the
  // player nothing.
  wishes.demandRoom(times);
  if (isFree) freeWishes(player).count++;
  else pay(player, [price]);

  const state = wishesOf(player);
  const prizes = Array.from({ length: times }, () => {
    // The draws run one after another and update `sinceRare` in between, so the guarantee can
    // strike within a batch. With a guarantee of 10 and `sinceRare` at 7, two common prizes bring
    // it to 9, and the third draw is forced to be rare.
    const { prize, isRare } = draw(world, row.guarantee !== undefined && state.sinceRare + 1 >= row.guarantee);
    state.sinceRare = isRare ? 0 : state.sinceRare + 1;
    if (isRare) announceRare(player, prize);
    return prize;
  });
  wishes.addApart(prizes);
  const news = prizes.map(([type_id]) => ({ role_name: player.nickname, type_id }));
  state.times += times;
  // The total is rounded down and not each wish: at 1.5 luck per wish, one wish gives 1 and a
  // batch of ten gives 15.
  state.luck += Math.floor(times * (row.vow_integral ?? 0));
  state.log = [...state.log, ...news].slice(-LONGEST_LOG);
  pushNews(world, news);
  did(player, Deed.wish);
  // Sent after the luck was raised, so newly reached rewards show as claimable.
  player.push(PrayMsg.luckRewardsChanged, { lucky_reward: luckRewards(player) });
  return { per_log_list: news };
});

handle(PrayMsg.claimLuckReward, (player, { luck }) => {
  const state = luckRewards(player).find(({ lucky }) => lucky === luck) ?? refuse(Code.badRequest);
  if (state.status === PrayLuckStatus.HAS_GET) refuse(Code.alreadyClaimed);
  if (state.status !== PrayLuckStatus.CAN_GET) refuse(Code.taskNotDone);
  // Items are given before the reward is marked, so a refusal for a full bag leaves it claimable.
  giveItems(player, [luckRewardOf(player, luck)]);
  wishesOf(player).claimed.add(luck);
  player.push(PrayMsg.luckRewardsChanged, { lucky_reward: luckRewards(player) });
});

handle(PrayMsg.takeItem, (player, { id }) => {
  const { wishes } = storesOf(player);
  const { kind, count } = wishes.get(id);
  // The prize leaves the storage only after the bag has accepted it.
  giveItems(player, [[kind, count]]);
  wishes.remove(id);
  did(player, Deed.takeWish);
});

/** Takes what fits, and replies why the rest has stayed. Refuses if nothing fits. */
handle(PrayMsg.takeAll, (player) => {
  const { wishes } = storesOf(player);
  const taken: Stack[] = [];
  let full: Code | undefined;
  for (const stack of wishes.all) {
    // Tries the stack together with those already accepted, since they compete for the same room.
    // A stack that does not fit is skipped and later ones are still tried, so `full` ends up as
    // the last obstacle.
    const obstacle = new Delivery(player, { items: [...taken, stack].map(pairOf) }).full;
    if (obstacle) full = obstacle;
    else taken.push(stack);
  }
  if (taken.length > 0) did(player, Deed.takeWish);
  else if (full) refuse(full);
  giveItems(player, taken.map(pairOf));
  // Removes just the stacks that were given; the others stay for a later request.
  wishes.clear(taken);
  return { full_code: full };
});
