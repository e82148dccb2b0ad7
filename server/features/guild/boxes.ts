/** Treasure boxes. Each member can take each box once, and taken boxes earn the guild points that unlock rewards. */
import { randomUUID } from 'node:crypto';
import { sumBy } from 'es-toolkit';
import { set } from '#engine';
import { giveItems } from '#server/features/bag/index';
import { openDrops } from '#server/features/drops';
import { mailUnclaimed } from '#server/features/mails';
import { addToPurchase } from '#server/features/payments/index';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, second } from '#server/game/moments';
import { Pace } from '#server/game/Pace';
import type { Player } from '#server/game/Player';
import { periodStart } from '#server/game/periods';
import { Code, refuse } from '#server/game/Refusal';
import { nextGameDay } from '#src/config/gameDay';
import { GuildBoxMsg } from '#src/proto';
import { type Guild, guildOf, guildsOf, membership, onMembership } from './Guild';

export interface Box {
  readonly uuid: string;
  /** Row of cfg_item and of cfg_sectBoxAward. */
  readonly kind: number;
  /** In seconds since 1970. */
  readonly until: number;
  /** End of the day that supplied the box, in milliseconds. 0 for a member's gift. */
  readonly day: number;
  readonly takers: Set<Player>;
}

const MONDAY = 1;
const TAKEN = 1;

const storeOf = keptState('guild.store', (_: Guild) => ({ boxes: [] as Box[], nextSupply: 0, week: 0, score: 0 }));
/** Rewards that the player has claimed in a week. */
const claimsOf = keptState('guild.claims', (_: Player) => ({ week: 0, rewards: [] as number[] }));

/** For a member who buys without end: the list of all boxes is sent to everybody in the guild. */
const gifts = new Pace(900_000, 100);

/** How many boxes of each day the player has taken in all guilds together, by the day's end. */
const takenOf = keptState('guild.boxesTaken', (_: Player) => new Map<number, number>());
/** Days that are counted. No box lasts that long. */
const MOST_DAYS = 7;

onMembership((player, left) => {
  if (left) mailPointRewards(player, current(left));
  else current(guildOf(player)!, player);
});

const awardOf = (guild: Guild, kind: number) => guild.world.game.st.getGuildBoxAward(kind);

function put(guild: Guild, kind: number, day = 0): void {
  const { seconds } = guild.world.game;
  const until = seconds + (awardOf(guild, kind)?.time ?? 0);
  storeOf(guild).boxes.push({ uuid: randomUUID(), kind, until, day, takers: new Set() });
}

/**
 * Brings the boxes up to date: expired ones go, each day adds new ones, and each week resets the score. A newcomer has
 * no part in the week that may end only now, because nobody has been online since.
 */
function current(guild: Guild, newcomer?: Player) {
  const store = storeOf(guild);
  const { game } = guild.world;
  const now = game.now();
  store.boxes = store.boxes.filter(({ until }) => until > game.seconds);
  const week = periodStart(now, 0, MONDAY);
  if (store.week !== week) {
    for (const { player } of guild.members) if (player !== newcomer) mailPointRewards(player, store);
    set(store, { week, score: 0 });
    pushScore(guild);
  }
  if (now >= store.nextSupply) {
    store.nextSupply = nextGameDay(now);
    const { box_num = 0, item_box_id } = guild.row;
    for (let i = 0; item_box_id && i < box_num; i++) put(guild, item_box_id, store.nextSupply);
  }
  return store;
}

function claimsNow(player: Player, week: number): number[] {
  const claims = claimsOf(player);
  if (claims.week !== week) set(claims, { week, rewards: [] });
  return claims.rewards;
}

const pointRewards = ({ game }: Player) => [...game.st.getGuildBox().values()];

/** For the end of a week, and for members who leave before it. */
function mailPointRewards(player: Player, { week, score }: { readonly week: number; readonly score: number }): void {
  // A newcomer may already have claimed rewards of a later week in another guild.
  if (player.isBot || claimsOf(player).week > week) return;
  const claimed = claimsNow(player, week);
  const left = pointRewards(player).flatMap(({ integral_need, award }, index) => {
    const id = index + 1;
    return integral_need <= score && !claimed.includes(id) ? { id, award } : [];
  });
  claimed.push(...left.map(({ id }) => id));
  mailUnclaimed(
    player,
    '兵团宝箱积分',
    left.flatMap(({ award }) => award),
  );
}

// The week also ends for members who never open the page.
second.on((world) => {
  for (const guild of guildsOf(world)) if (guild.online.length > 0) current(guild);
});

/** For each of a day's boxes that the player has taken in another guild, one is left out. */
function boxesFor(player: Player, guild: Guild): Box[] {
  const { boxes } = current(guild);
  const elsewhere = new Map(takenOf(player));
  const countDown = (day: number) => elsewhere.set(day, (elsewhere.get(day) ?? 0) - 1);
  for (const { day, takers } of boxes) if (takers.has(player)) countDown(day);
  return boxes.filter(({ day, takers }) => takers.has(player) || countDown(day).get(day)! < 0);
}

const untaken = (player: Player, guild: Guild): Box[] =>
  boxesFor(player, guild).filter(({ takers }) => !takers.has(player));

const boxMessage = (player: Player, guild: Guild) => ({
  put_num: untaken(player, guild).length,
  state_list: boxesFor(player, guild).map(({ uuid, kind, until, takers }) => ({
    uuid,
    treasure_id: kind,
    state: takers.has(player) ? TAKEN : 0,
    end_time: until,
  })),
});

function scoreMessage(player: Player, guild: Guild) {
  const { boxes, score, week } = current(guild);
  return {
    treasure_integral: score,
    integral_state: claimsNow(player, week).map((integral_id) => ({ integral_id })),
    integral_list: boxes
      .filter(({ takers }) => takers.size > 0)
      .map(({ kind, until, takers }) => ({
        treasure_id: kind,
        get_num: takers.size,
        end_time: until,
        total_integral: takers.size * (awardOf(guild, kind)?.integral ?? 0),
      })),
  };
}

const pushScore = (guild: Guild): void => {
  for (const player of guild.online) player.push(GuildBoxMsg.points, scoreMessage(player, guild));
};

function take(player: Player, guild: Guild, boxes: readonly Box[]): void {
  const drops = boxes.flatMap(({ kind }) => awardOf(guild, kind)?.drop_id ?? []);
  scoreWith(player, guild, boxes);
  openDrops(player, drops, '兵团宝箱', '兵团宝箱里的物品随信寄上。');
  did(player, Deed.guildBox);
}

/** Marks the boxes as taken by the player and adds their points to the guild's score. */
function scoreWith(player: Player, guild: Guild, boxes: readonly Box[]): void {
  const taken = takenOf(player);
  for (const { takers, day } of boxes) {
    takers.add(player);
    if (day > 0) taken.set(day, (taken.get(day) ?? 0) + 1);
  }
  for (const day of [...taken.keys()].slice(0, -MOST_DAYS)) taken.delete(day);
  current(guild).score += sumBy(boxes, ({ kind }) => awardOf(guild, kind)?.integral ?? 0);
  pushScore(guild);
}

/** A bot has no use for the contents, but the guild gets the points. */
export function takeAsBot(player: Player): void {
  const guild = guildOf(player);
  const boxes = guild ? untaken(player, guild) : [];
  if (guild && boxes.length > 0) scoreWith(player, guild, boxes);
}

// A real-money purchase gives the whole guild a box.
addToPurchase((player) => {
  const guild = guildOf(player);
  const kind = guild?.row.item_box_id;
  if (!guild || !kind) return undefined;
  return {
    after: () => {
      if (gifts.isTooFast(player)) return;
      gifts.count(player);
      put(guild, kind);
      for (const other of guild.online) other.push(GuildBoxMsg.list, boxMessage(other, guild));
    },
  };
});

handle(GuildBoxMsg.list, (player) => boxMessage(player, membership(player).guild));
handle(GuildBoxMsg.points, (player) => scoreMessage(player, membership(player).guild));

handle(GuildBoxMsg.take, (player, { uuid }) => {
  const { guild } = membership(player);
  const box = boxesFor(player, guild).find((other) => other.uuid === uuid) ?? refuse(Code.boxGone);
  if (box.takers.has(player)) refuse(Code.alreadyClaimed);
  take(player, guild, [box]);
  return { uuid, treasure_id: box.kind };
});

handle(GuildBoxMsg.takeAll, (player) => {
  const { guild } = membership(player);
  const boxes = untaken(player, guild);
  if (boxes.length === 0) refuse(Code.nothingInBoxes);
  take(player, guild, boxes);
});

handle(GuildBoxMsg.claimPointsReward, (player, { integral_id }) => {
  const { guild } = membership(player);
  const { score, week } = current(guild);
  const row = pointRewards(player)[integral_id - 1] ?? refuse(Code.badRequest);
  const claimed = claimsNow(player, week);
  if (claimed.includes(integral_id)) refuse(Code.alreadyClaimed);
  if (score < row.integral_need) refuse(Code.scoreTooLow);
  giveItems(player, row.award);
  claimed.push(integral_id);
  return { integra: [{ integral_id }] };
});
