/*
 * Turns guild state into the messages that clients receive, and sends them to the players
 * concerned. The builders read the guild at the moment of the call, so callers change it first and
 * push afterwards. Guild lists are built per viewer because they hold that player's application
 * state, while the summary and the member list are built once for everyone online. Handlers reply
 * with the same builders, which keeps replies and pushes alike.
 */
import { totalPower } from '#server/features/heroes/attributes';
import { type Player, pushTo } from '#server/game/Player';
import { GuildMsg, type Pt_Faction_info, type Pt_New_role, type Sc_10200017 } from '#src/proto';
import { type Guild, guildOf, guildsOf, type Member, memberIn, Post } from './Guild';

/** Events sent along with a player's membership state. */
export const Event = { none: 0, dissolved: 1, expelled: 2, joined: 3 } as const;

/** Whether the player can apply. */
const Standing = { closed: 0, open: 1, applied: 2 };

/**
 * The order decides: a pending application still shows as applied when the guild no longer takes
 * the player.
 */
export function standingOf(player: Player, guild: Guild): number {
  if (guildOf(player)) return Standing.closed;
  if (guild.applications.has(player)) return Standing.applied;
  return guild.takes(player) ? Standing.open : Standing.closed;
}

const listed = (player: Player, guild: Guild): Pt_Faction_info => ({
  faction_id: guild.id,
  faction_name: guild.name,
  faction_lv: guild.level,
  create_time: guild.foundedAt,
  role_sum: guild.members.length,
  need_combat: guild.needCombat,
  total_combat: guild.power,
  apply_state: standingOf(player, guild),
  role_id: guild.master.player.id,
  role_name: guild.master.player.nickname,
});

export const guildList = (player: Player): Pt_Faction_info[] =>
  guildsOf(player.world).map((guild) => listed(player, guild));

/**
 * `is_online` is 0 for a member who is online, otherwise the seconds since leaving. The minimum of
 * 1 keeps someone who left this very second from looking online: 1000 - 1000 gives 1, 1090 - 1000
 * gives 90.
 */
const memberMessage = (guild: Guild, { player, post, contribution }: Member): Pt_New_role => ({
  faction_name: guild.name,
  faction_role_id: player.id,
  faction_role_name: player.nickname,
  role_combat: totalPower(player),
  contribution_value: contribution,
  position: post,
  is_online: player.isOnline ? 0 : Math.max(1, player.game.seconds - player.leftAt),
});

export const memberList = (guild: Guild): Pt_New_role[] => guild.members.map((member) => memberMessage(guild, member));

export const postCounts = (guild: Guild) => ({ deputy: guild.count(Post.deputy), elder: guild.count(Post.elder) });

export const summaryOf = ({ level, funds, name }: Guild) => ({
  faction_lv: level,
  funds,
  rating: 1,
  faction_name: name,
});

/**
 * Without a guild the ids are 0, but the event still goes along, so an expelled player learns the
 * reason.
 */
export function stateMessage(player: Player, event: number): Omit<Sc_10200017, 'res'> {
  const guild = guildOf(player);
  if (!guild) return { faction_id: 0, position: 0, state: event, faction_lv: 0 };
  return {
    faction_id: guild.id,
    faction_lv: guild.level,
    state: event,
    position: memberIn(guild, player)?.post ?? Post.member,
  };
}

export const applicationsMessage = (guild: Guild) => ({
  apply_list: Array.from(guild.applications, ([player, apply_time]) => ({
    apply_name: player.nickname,
    apply_id: player.id,
    apply_time,
    combat: totalPower(player),
  })),
  auto_examine: Number(guild.acceptsAll),
  combat: guild.needCombat,
});

// ── Pushes to members ──

export const pushState = (player: Player, event: number = Event.none): void =>
  player.push(GuildMsg.SC_GUILD_STATE, stateMessage(player, event));

export const pushSummary = (guild: Guild): void => pushTo(guild.online, GuildMsg.summary, summaryOf(guild));

export const pushMembers = (guild: Guild): void =>
  pushTo(guild.online, GuildMsg.membersChanged, {
    master_name: guild.master.player.nickname,
    role_list: memberList(guild),
    ...postCounts(guild),
  });

/**
 * Selects by post and not by presence, unlike the two pushes above. Lower numbers rank higher, so
 * plain members are left out.
 */
export function pushApplications(guild: Guild): void {
  const deciding = guild.members.filter(({ post }) => post <= Post.elder).map(({ player }) => player);
  pushTo(deciding, GuildMsg.CS_GUILD_APPLY_LIST, applicationsMessage(guild));
}
