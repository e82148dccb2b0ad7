/** Bot guilds, so that a lone player finds a guild to join, and bots that join a player's guild. */

import { isRival, rivalsOf } from '#server/features/duels/rivals';
import { keptState } from '#server/game/keptState';
import { login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import type { World } from '#server/game/World';
import { takeAsBot } from './boxes';
import { found, type Guild, type GuildStart, guildOf, guildsOf, join, leave, type Member, Post } from './Guild';
import { admit, apply, returnPost } from './membership';
import { helpAll, setOut } from './missions';
import { upgradeAsBot } from './upgrades';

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
/** The range of bots that join guilds founded by players. */
const LONERS = [4, 10] as const;

/** Posts from the strongest member down. */
const posts = [Post.master, Post.deputy, Post.elder];
/** A bot's initial contribution, which falls from the master down. */
const contributionAt = (place: number, level: number): number => Math.round((1200 * level) / (1 + 0.35 * place));
const LONGEST_ABSENCE = 7200;

/** Seconds after which a bot applies again to a guild that has refused or expelled it. */
const PATIENCE = 3 * 86_400;

/** Seconds after which bots leave a guild whose players are all away, so that other guilds find members. */
const LONGEST_BREAK = 3 * 86_400;

/** Chance per second that a bot acts, which comes to once every few minutes. */
const RESTLESSNESS = 0.004;
/** Chance per second that a bot without a guild looks for one. */
const SEARCH = 0.05;

function settle(world: World, { name, start, acceptsAll, people }: Settlement): void {
  const [master, ...others] = rivalsOf(world)
    .slice(...people)
    .reverse();
  if (!master) return;
  const guild = found(master, name, start);
  guild.acceptsAll = acceptsAll;
  others.forEach((player, index) => {
    join(guild, player, posts[index + 1] ?? Post.member);
  });
  guild.members.forEach((member, place) => {
    member.contribution = contributionAt(place, guild.level);
    member.player.leftAt -= Math.floor(world.game.random() * LONGEST_ABSENCE);
  });
}

/** Founds the bot guilds on first use. Without the guild tables there are none. */
const lonersOf = keptState('guild.loners', (world: World): Loner[] => {
  if (!world.game.st.getGuildLvInfo(1)) return [];
  for (const settlement of settlements) settle(world, settlement);
  return rivalsOf(world)
    .slice(...LONERS)
    .map((player) => ({ player, asked: new Set<Guild>() }));
});

/** Returns the players who still come to their guild. */
const playersIn = ({ members, world }: Guild): Member[] =>
  members.filter(
    ({ player }) => !isRival(player) && (player.isOnline || world.game.seconds - player.leftAt < LONGEST_BREAK),
  );

const isDeserted = (guild: Guild): boolean => playersIn(guild).length === 0;

interface Loner {
  readonly player: Player;
  /** The guilds to which it has applied lately. */
  readonly asked: Set<Guild>;
  /** When it forgets `asked`, in seconds. */
  forgetsAt?: number;
}

function lookForGuild(loner: Loner): void {
  const { player, asked } = loner;
  const own = guildOf(player);
  if (own && own.master.player !== player && isDeserted(own)) {
    leave(own, player);
    asked.delete(own);
  }
  if (own || player.game.random() > SEARCH) return;
  const now = player.game.seconds;
  if (now >= (loner.forgetsAt ?? 0)) {
    asked.clear();
    loner.forgetsAt = now + PATIENCE;
  }
  const guild = guildsOf(player.world).find(
    (one) => !isRival(one.master.player) && !asked.has(one) && one.takes(player) && !isDeserted(one),
  );
  if (!guild) return;
  asked.add(guild);
  apply(player, guild);
}

/** Bot guilds accept every applicant while they have room. */
function decide(guild: Guild): void {
  for (const applicant of guild.applications.keys()) {
    if (guildOf(applicant) || guild.isFull) guild.applications.delete(applicant);
    else admit(guild, applicant);
  }
}

const isSettlement = ({ name }: Guild): boolean => settlements.some((settlement) => settlement.name === name);

function lead(guild: Guild): void {
  if (!isSettlement(guild)) returnPost(guild, playersIn(guild));
  if (isRival(guild.master.player)) upgradeAsBot(guild);
}

function beActive(player: Player): void {
  player.leftAt = player.game.seconds;
  takeAsBot(player);
  helpAll(player);
  setOut(player);
  const guild = guildOf(player);
  if (guild?.master.player === player) lead(guild);
}

login.on(({ world }) => void lonersOf(world));

second.on((world) => {
  const loners = lonersOf(world);
  for (const guild of guildsOf(world)) {
    if (isRival(guild.master.player)) decide(guild);
    for (const { player } of guild.members) {
      if (isRival(player) && world.game.random() < RESTLESSNESS) beActive(player);
    }
  }
  loners.forEach(lookForGuild);
});
