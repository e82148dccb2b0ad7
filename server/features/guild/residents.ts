/** Guilds of the server's own, so that a single player finds one to join. */
import { login, second } from '../../game/moments';
import type { Player } from '../../game/Player';
import { stateOf } from '../../game/stateOf';
import type { World } from '../../game/World';
import { heroChanged } from '../heroes/attributes';
import { addHero } from '../heroes/team';
import { found, type Guild, type GuildStart, guildOf, guildsOf, join, memberIn, Post } from './Guild';
import { admit, apply } from './membership';
import { helpAll, setOut } from './missions';

/**
 * The first person of a guild's list needs no post, because founding gives him his place; for the
 * others it is handed to join as it stands. The level goes to the hero, not to the player, and the
 * contribution is written only once the membership exists.
 */
interface Resident {
  readonly nickname: string;
  readonly classId: number;
  readonly level: number;
  readonly post?: number;
  readonly contribution: number;
}

const person = (nickname: string, classId: number, level: number, contribution: number, post?: number): Resident => ({
  ...{ nickname, classId, level, contribution, post },
});

/** The first of each has founded it. */
const guilds: readonly {
  readonly name: string;
  readonly start: GuildStart;
  readonly acceptsAll: boolean;
  readonly people: readonly Resident[];
}[] = [
  {
    name: '破晓者',
    start: { level: 3, funds: 2600, bulletin: '城墙之外，亦有曙光。新人先去大厅捐献，有任务记得喊人加速！' },
    acceptsAll: true,
    people: [
      person('陆沉', 1, 24, 3260),
      person('苏禾', 2, 21, 2180, Post.deputy),
      person('老铁匠', 3, 19, 1640, Post.elder),
      person('夜莺', 4, 16, 720),
      person('小八', 1, 11, 260),
    ],
  },
  {
    name: '荒原拾荒队',
    start: { level: 2, funds: 900, bulletin: '捡到的都算大家的，除了罐头。' },
    acceptsAll: false,
    people: [person('周远', 3, 15, 1320), person('阿澈', 2, 13, 840, Post.deputy), person('石头', 1, 9, 210)],
  },
  {
    name: '铁壁远征军',
    start: { level: 4, funds: 5200, needCombat: 5, bulletin: '战力五万以上的兄弟请直接申请。' },
    acceptsAll: true,
    people: [person('韩烈', 1, 32, 6840), person('洛川', 4, 30, 5130, Post.deputy), person('白芷', 2, 28, 4410)],
  },
];

/** They join guilds that players have founded. */
const loners = [person('米拉', 2, 12, 0), person('老顾', 3, 14, 0), person('阿苔', 4, 8, 0), person('青石', 1, 10, 0)];

/** How likely each resident does something within a second: they drop by every few minutes. */
const RESTLESSNESS = 0.004;
/** How likely a loner looks for a guild within a second. */
const SEARCH = 0.05;

/**
 * Marks the players made here, so that the loops below can tell them from everybody else, and a
 * resident guild from a player's by its master. Being weak, the set keeps no player alive that is
 * otherwise gone.
 */
const residents = new WeakSet<Player>();

function settle(world: World, { nickname, classId, level }: Resident): Player {
  // No client can name this account: it is too long.
  const player = world.add({ account: nickname.padEnd(99), nickname, headIcon: classId });
  residents.add(player);
  const hero = addHero(player, classId, nickname);
  // The level is written straight into the hero, so heroChanged has to come after it to see the
  // new value.
  hero.level = level;
  heroChanged(player, hero);
  player.leftAt -= Math.floor(world.game.random() * 7200);
  return player;
}

/** Without the tables nobody can have a guild. */
const hasGuilds = ({ game }: World): boolean => Boolean(game.st.getGuildLvInfo(1));

/**
 * Each loner carries his own set of guilds already asked, which lookForGuild fills. Without the
 * tables the list is empty, and the loop that runs every second has nothing to do.
 */
const lonersOf = stateOf((world: World) => {
  const people = hasGuilds(world) ? loners : [];
  return people.map((loner) => ({ player: settle(world, loner), asked: new Set<Guild>() }));
});

const residentGuilds = stateOf((world: World): Guild[] => {
  const known = hasGuilds(world) ? guilds : [];
  return known.map(({ name, start, acceptsAll, people }) => {
    const [founder, ...others] = people.map((resident) => ({ resident, player: settle(world, resident) }));
    const guild = found(founder!.player, name, start);
    guild.acceptsAll = acceptsAll;
    for (const { resident, player } of others) join(guild, player, resident.post);
    for (const { resident, player } of [founder!, ...others]) {
      // Neither found nor join is given a contribution, so it is set on the member's record, which
      // memberIn can find only after everybody has joined.
      memberIn(guild, player)!.contribution = resident.contribution;
    }
    return guild;
  });
});

/**
 * Moving leftAt up to the present makes the player look as if he had just been here.
 */
function beActive(player: Player): void {
  player.leftAt = player.game.seconds;
  helpAll(player);
  setOut(player);
}

/** Each asks every guild of a player but once. */
function lookForGuild({ player, asked }: ReturnType<typeof lonersOf>[number]): void {
  // With a chance of 0.05 a second, a loner without a guild looks around about every 20 seconds.
  if (guildOf(player) || player.game.random() > SEARCH) return;
  const guild = guildsOf(player.world).find((one) => !residents.has(one.master.player) && !asked.has(one));
  // A guild that does not take him now is not marked as asked, so he may come back to it later.
  // One that does is marked before he applies.
  if (!guild?.takes(player)) return;
  asked.add(guild);
  apply(player, guild);
}

/** They take everybody, after a look. */
function decide(guild: Guild): void {
  for (const applicant of guild.applications.keys()) {
    // Both conditions are checked anew for each applicant, since every admission can fill the last
    // place and an applicant may have found another guild meanwhile. Deleting the current key
    // while iterating is allowed here.
    if (guildOf(applicant) || guild.isFull) guild.applications.delete(applicant);
    else admit(guild, applicant);
  }
}

// The results are dropped: the calls are made so that the guilds and the loners exist once
// somebody has logged in.
login.on(({ world }) => {
  residentGuilds(world);
  lonersOf(world);
});

second.on((world) => {
  for (const guild of guildsOf(world)) {
    if (residents.has(guild.master.player)) decide(guild);
    for (const { player } of guild.members) {
      // A chance of 0.004 a second comes to one visit in about 250 seconds. Loners in a player's
      // guild are covered too, as this loop goes through all guilds, while decide runs only where
      // a resident leads.
      if (residents.has(player) && world.game.random() < RESTLESSNESS) beActive(player);
    }
  }
  lonersOf(world).forEach(lookForGuild);
});
