/** Guilds of bots, so that every player finds one to join. */

import { partition, sortBy, sumBy } from 'es-toolkit';
import { rivalsOf } from '#server/features/duels/rivals';
import type { Player } from '#server/game/Player';
import type { World } from '#server/game/World';
import { found, type GuildStart, guildOf, guildsOf, isNameTaken, join, memberIn, Post } from './Guild';
import { expel } from './membership';

interface Settlement {
  readonly name: string;
  readonly start: GuildStart;
  readonly acceptsAll: boolean;
  /** The members, as a range of indices into the rival bots (weakest first). */
  readonly people: readonly [from: number, to: number];
}

const settlements: readonly Settlement[] = [
  {
    name: '铁壁远征军',
    start: { level: 4, funds: 5200, needCombat: 2, bulletin: '战力两万以上的兄弟请直接申请，跟不上的先去练练。' },
    acceptsAll: true,
    people: [46, 60],
  },
  {
    name: '破晓者',
    start: { level: 3, funds: 2600, bulletin: '城墙之外，亦有曙光。新人先去大厅捐献，有任务记得喊人加速！' },
    acceptsAll: true,
    people: [26, 38],
  },
  {
    name: '夜巡者',
    start: { level: 3, funds: 1800, needCombat: 1, bulletin: '白天睡觉，晚上守墙。轮班表在公告栏，别迟到。' },
    acceptsAll: true,
    people: [38, 46],
  },
  {
    name: '荒原拾荒队',
    start: { level: 2, funds: 900, bulletin: '捡到的都算大家的，除了罐头。' },
    acceptsAll: false,
    people: [14, 21],
  },
  {
    name: '锈带互助会',
    start: { level: 1, funds: 300, bulletin: '刚起步，缺人缺钱不缺热心。谁会修水泵？' },
    acceptsAll: true,
    people: [21, 26],
  },
];
export const firstSettlements = settlements.map(({ name }) => name);

/** The halves of the names of settlements that are founded once the first ones are full. */
const PLACES = ['晨雾', '青石', '长河', '白桦', '孤星', '远山', '旧港', '暮鼓'];
const KINDS = ['守望队', '互助会', '巡逻队', '拾荒队', '远征军', '护卫队', '运输队', '勘探队'];
const laterStart: GuildStart = { level: 3, funds: 900, bulletin: '新开的营地，床位多得是。来了就是自己人！' };
const MOST_FOUNDERS = 3;
/** Places that stay free, in all settlements together that take players of any power. */
const FREE_PLACES = 5;
/** Seconds offline after which a player may lose his place to a newcomer. */
const LONGEST_LEAVE = 14 * 86_400;

/** Posts from the strongest member down. */
const posts = [Post.master, Post.deputy, Post.elder];
/** A bot's initial contribution, which falls from the master down. */
const contributionAt = (place: number, level: number): number => Math.round((1200 * level) / (1 + 0.35 * place));
/** Seconds. Bots were last seen at some moment within this time. */
const LONGEST_ABSENCE = 7200;

/** Founds a guild with these bots. The first one leads it. */
function settle([master, ...others]: readonly Player[], name: string, start: GuildStart, acceptsAll = true): void {
  if (!master) return;
  const guild = found(master, name, { ...start, isSettlement: true });
  guild.acceptsAll = acceptsAll;
  others.forEach((player, index) => {
    join(guild, player, posts[index + 1] ?? Post.member);
  });
  guild.members.forEach((member, place) => {
    member.contribution = contributionAt(place, guild.level);
    member.player.leftAt -= Math.floor(guild.world.game.random() * LONGEST_ABSENCE);
  });
}

export function settleFirst(world: World): void {
  const rivals = rivalsOf(world);
  for (const { name, start, acceptsAll, people } of settlements)
    settle(rivals.slice(...people).reverse(), name, start, acceptsAll);
}

const isGone = ({ game, isBot, isOnline, leftAt }: Player): boolean =>
  !isBot && !isOnline && game.seconds - leftAt >= LONGEST_LEAVE;

/**
 * Founds a settlement with bots that have no guild, or else with ordinary members of the others. Returns whether there
 * were any.
 */
function settleAnew(world: World, reserved: readonly Player[]): boolean {
  const free = rivalsOf(world).filter((bot) => !reserved.includes(bot));
  const [single, settled] = partition(free.reverse(), (bot) => !guildOf(bot));
  const ordinary = settled.filter((bot) => {
    const guild = guildOf(bot)!;
    return guild.isSettlement && memberIn(guild, bot)?.post === Post.member;
  });
  const founders = [...single, ...ordinary].slice(0, MOST_FOUNDERS);
  const names = PLACES.flatMap((place) => KINDS.map((kind) => place + kind));
  const name = founders.length > 0 && names.find((one) => !isNameTaken(world, one));
  if (!name) return false;
  for (const bot of founders) {
    const guild = guildOf(bot);
    if (guild) expel(guild, bot);
  }
  settle(founders, name, laterStart);
  return true;
}

/**
 * Keeps places free, so that everybody finds a guild, however many came before. A player who has been away for weeks is
 * expelled only if no bots are left for another settlement, because the contribution is lost with the place. Bots in
 * `reserved` never join a new settlement.
 */
export function makeRoom(world: World, reserved: readonly Player[]): void {
  const open = guildsOf(world).filter(({ isSettlement, needCombat }) => isSettlement && needCombat === 0);
  if (open.length === 0 || sumBy(open, (guild) => guild.freePlaces) >= FREE_PLACES) return;
  if (settleAnew(world, reserved)) return;
  const mates = open.flatMap(({ members }) => members.map(({ player }) => player));
  const [longestGone] = sortBy(mates.filter(isGone), ['leftAt']);
  if (longestGone) expel(guildOf(longestGone)!, longestGone);
}
