/** Founding, joining and leaving guilds, and their posts. */

import { sortBy } from 'es-toolkit';
import { set } from '#engine';
import { pay } from '#server/features/assets';
import { addChannel, Channel, type ChatLine } from '#server/features/chat';
import { isFunctionOpen } from '#server/features/functions';
import { sendMail } from '#server/features/mails';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login, logout } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { fitText, isNameFit } from '#server/game/words';
import { GuildMsg, type Id } from '#src/proto';
import {
  dissolve,
  found,
  type Guild,
  guildOf,
  guildsOf,
  handOver,
  isNameTaken,
  join,
  leave,
  type Member,
  memberIn,
  membership,
  officeOf,
  onMembership,
  Post,
} from './Guild';
import {
  applicationsMessage,
  Event,
  guildList,
  memberList,
  postCounts,
  pushApplications,
  pushMembers,
  pushState,
  pushSummary,
  standingOf,
  stateMessage,
  summaryOf,
} from './messages';

/**
 * Both bounds are inclusive and apply to the trimmed name, counted in UTF-16 units.
 */
const NAME_LENGTH = { least: 2, most: 7 };
/** What the dialog accepts and the members' page has room for. */
const LONGEST_BULLETIN = 60;
/**
 * The bulletin of a new guild until an officer sets another one.
 */
const WELCOME = '欢迎加入，一起守护曙光城！';
/** Row of cfg_functionopen. */
const GUILD = 381701;
/** The appointment type that hands over the master's post. */
const HAND_OVER = 1;
/**
 * The `id` in CS_GUILD_AGREE that accepts an applicant. Other values reject.
 */
const ACCEPT = 1;

const chatOf = keptState('guild.chat', (_: Guild): ChatLine[] => []);

// Looks the guild up when called, so a player without one gets undefined instead of hearers and a
// history.
addChannel(Channel.guild, (player) => {
  const guild = guildOf(player);
  return guild && { hearers: guild.online, history: chatOf(guild) };
});

// ── Finding a guild ──

handle(GuildMsg.CS_GUILD_LIST_INFO, (player) => ({ faction_list: guildList(player) }));

// Answers with the same message that pushState sends. Event.none keeps a plain request from
// announcing a change.
handle(GuildMsg.SC_GUILD_STATE, (player) => stateMessage(player, Event.none));

login.on((player) => pushState(player));

/** The members see at once who comes online or leaves. */
function pushPresence(player: Player): void {
  const guild = guildOf(player);
  if (guild) pushMembers(guild);
}

login.on(pushPresence);
logout.on(pushPresence);

/**
 * Searches the player's own world. The code after a `refuse` here and below relies on its not
 * returning.
 */
const guildById = (player: Player, id: Id): Guild =>
  guildsOf(player.world).find((guild) => guild.id === id) ?? refuse(Code.guildGone);

/** What a player who was offline reads of an event. `#` is the guild's name. */
const mails = {
  [Event.joined]: '你的申请已通过，欢迎加入兵团“#”。',
  [Event.expelled]: '你已被移出兵团“#”。',
  [Event.dissolved]: '兵团“#”已解散。',
};

/**
 * Call this after the membership has changed, because pushState reads the player's current guild.
 * The guild is passed separately, since a player who was removed can no longer be asked for its
 * name.
 */
function notify(player: Player, event: keyof typeof mails, { name }: Guild): void {
  pushState(player, event);
  if (player.isOnline || player.isBot) return;
  // A function as the replacement inserts the name literally. In a plain string, `$&` within a
  // name would be expanded to the matched `#`.
  sendMail(player, { title: ['兵团通知'], content: [mails[event].replace('#', () => name)] });
}

/**
 * Checks neither for room nor for another guild, so callers do that first. Joining comes before
 * the messages, which would otherwise still show the old membership.
 */
export function admit(guild: Guild, player: Player): void {
  join(guild, player);
  notify(player, Event.joined, guild);
  pushMembers(guild);
}

export function expel(guild: Guild, player: Player): void {
  leave(guild, player);
  notify(player, Event.expelled, guild);
  pushMembers(guild);
}

// The officers of all guilds learn at once that an applicant has found a guild.
onMembership((player) => {
  // A player who has just left a guild has none here, and applications elsewhere then stay
  // untouched. `delete` returns true just for guilds that held an application, so the others get
  // no push.
  if (!guildOf(player)) return;
  for (const guild of guildsOf(player.world)) if (guild.applications.delete(player)) pushApplications(guild);
});

/** Refuses a player who can't join a guild now. */
function demandFree(player: Player): void {
  if (guildOf(player)) refuse(Code.inGuild);
  if (!isFunctionOpen(player, GUILD)) refuse(Code.notOpen);
}

/**
 * Checks the guild's side only: callers run demandFree first. A guild that accepts everyone admits
 * the player at once, and no application is stored.
 */
export function apply(player: Player, guild: Guild): void {
  if (guild.isFull) refuse(Code.guildFull);
  if (!guild.takes(player)) refuse(Code.powerTooLow);
  if (guild.acceptsAll) {
    admit(guild, player);
    return;
  }
  // Applying again overwrites the time of the earlier application.
  guild.applications.set(player, player.game.seconds);
  pushApplications(guild);
}

// All checks on the name come before the payment, so a refused name costs nothing.
handle(GuildMsg.CS_GUILD_CREATE, (player, { faction_name }) => {
  demandFree(player);
  const name = faction_name.trim();
  const { st, tables } = player.game;
  if (name.length < NAME_LENGTH.least || name.length > NAME_LENGTH.most) refuse(Code.guildNameUnfit);
  if (!isNameFit(st, name)) refuse(Code.nameMasked);
  if (isNameTaken(player.world, name)) refuse(Code.guildNameTaken);
  // The price stands in the row for level 1. If the row or its cost is missing, founding is
  // refused instead of being free.
  pay(player, tables.cfg_sect.row(1)?.create_cost ?? refuse(Code.notOpen));
  const guild = found(player, name, { bulletin: WELCOME });
  pushState(player);
  // Filters the list down to the new guild, so the reply has the same form as the guild list.
  return { info_list: guildList(player).filter(({ faction_id }) => faction_id === guild.id) };
});

// The resulting state tells the two outcomes apart: 2 for a waiting application, 0 after automatic
// admission, because a player in a guild can't apply.
handle(GuildMsg.CS_GUILD_APPLY, (player, { faction_id }) => {
  const guild = guildById(player, faction_id);
  demandFree(player);
  apply(player, guild);
  return { faction_id, apply_state: standingOf(player, guild) };
});

// Cancelling an application that doesn't exist changes nothing, and the reply still carries the
// current state.
handle(GuildMsg.CS_GUILD_APPLY_CANCEL, (player, { faction_id }) => {
  const guild = guildById(player, faction_id);
  guild.applications.delete(player);
  pushApplications(guild);
  return { faction_id, apply_state: standingOf(player, guild) };
});

handle(GuildMsg.CS_GUILD_ONE_APPLY, (player) => {
  demandFree(player);
  const guilds = guildsOf(player.world);
  const open = guilds.filter((guild) => guild.takes(player));
  // Blames the power limit as soon as one guild has room. If there are no guilds, `every` holds
  // and the code is guildFull.
  if (open.length === 0) refuse(guilds.every(({ isFull }) => isFull) ? Code.guildFull : Code.powerTooLow);
  // Stops applying once a guild has accepted the player automatically.
  for (const guild of open) if (!guildOf(player) && !guild.applications.has(player)) apply(player, guild);
});

// ── Leaving a guild ──

handle(GuildMsg.CS_GUILD_QUIT, (player) => {
  const { guild, member } = membership(player);
  // A master has to hand over the post or dissolve the guild instead.
  if (member.post === Post.master) refuse(Code.noRight);
  leave(guild, player);
  pushState(player);
  pushMembers(guild);
  return { faction_list: guildList(player) };
});

handle(GuildMsg.CS_GUILD_DIS, (player) => {
  const guild = officeOf(player, Post.master);
  // Collected before dissolving, so that the notices don't depend on what `dissolve` leaves in the
  // member list.
  const others = guild.members.map((member) => member.player).filter((other) => other !== player);
  dissolve(guild);
  pushState(player);
  for (const other of others) notify(other, Event.dissolved, guild);
  return { faction_list: guildList(player) };
});

// ── Posts ──

/** Returns another member, and refuses if that member's post is above the player's. */
function subordinate(player: Player, lowest: number, id: Id): { readonly guild: Guild; readonly other: Member } {
  const guild = officeOf(player, lowest);
  const other = guild.members.find((member) => member.player.id === id) ?? refuse(Code.playerLeft);
  if (other.player === player) refuse(Code.aboutOneself);
  // Smaller numbers are higher posts, and equal posts pass: a deputy may act on another deputy,
  // but not on the master.
  if (other.post < (memberIn(guild, player)?.post ?? Post.member)) refuse(Code.noRight);
  return { guild, other };
}

function demandFreePost(guild: Guild, post: number): void {
  const { deputy_master_num = 0, elder_num = 0 } = guild.row;
  // Master and member have no entry, so `most` is undefined and no limit applies. A missing column
  // counts as 0 and closes the post: with deputy_master_num 1, a second deputy is refused.
  const most = { [Post.deputy]: deputy_master_num, [Post.elder]: elder_num }[post];
  if (most !== undefined && guild.count(post) >= most) refuse(Code.postFull);
}

/** Tells everybody about new posts, and the players themselves what they may do now. */
function announcePosts(guild: Guild, ...changed: readonly Player[]): void {
  for (const player of changed) pushState(player);
  pushMembers(guild);
  // A new officer has missed the earlier ones.
  pushApplications(guild);
}

/** A bot does not keep a player's guild: it hands the post to the player who has contributed the most. */
export function returnPost(guild: Guild, players: readonly Member[]): void {
  // Negating the contribution puts the largest first. Without players there is no heir, and the
  // bot keeps the post.
  const [heir] = sortBy(players, [({ contribution }) => -contribution]);
  if (!heir) return;
  // Read before handOver, after which `guild.master` is the heir.
  const bot = guild.master.player;
  handOver(guild, heir);
  announcePosts(guild, bot, heir.player);
}

handle(GuildMsg.appoint, (player, { sum, role_id, position }) => {
  const { guild, other } = subordinate(player, Post.deputy, role_id);
  const { member } = membership(player);
  const isHandedOver = sum === HAND_OVER;
  if (position < Post.master || position > Post.member) refuse(Code.badRequest);
  // `sum` and `position` must agree: the master's post can be given only as a handover, and a
  // handover can give no other post.
  if (isHandedOver !== (position === Post.master)) refuse(Code.badRequest);
  // A deputy can appoint elders and plain members. As the master's post is also below Post.elder
  // in number, this reserves the handover for the master.
  if (member.post !== Post.master && position < Post.elder) refuse(Code.noRight);
  // Skipped when the post stays the same. Otherwise reappointing the only deputy would fail,
  // because that deputy already fills the place.
  if (other.post !== position) demandFreePost(guild, position);
  if (isHandedOver) handOver(guild, other);
  else other.post = position;
  announcePosts(guild, player, other.player);
  return postCounts(guild);
});

// `subordinate` rules out expelling oneself or someone of a higher post, so the master can't be
// expelled.
handle(GuildMsg.expel, (player, { role_id }) => {
  const { guild, other } = subordinate(player, Post.elder, role_id);
  expel(guild, other.player);
  return { role_id };
});

// ── Applications ──

handle(GuildMsg.CS_GUILD_APPLY_LIST, (player) => applicationsMessage(officeOf(player, Post.elder)));

handle(GuildMsg.CS_GUILD_AGREE, (player, { id, apply_id }) => {
  const guild = officeOf(player, Post.elder);
  const applicant = player.world.playerById(apply_id);
  const present = applicant && guildOf(applicant);
  // Comes before the lookup of the application, which is deleted once the applicant joins a guild
  // and would give a less exact refusal.
  if (present && present !== guild) refuse(Code.inOtherGuild);
  // Another officer may have accepted the applicant at the same moment.
  if (present && id === ACCEPT) return { role_list: memberList(guild), apply_state: 1 };
  if (!applicant || !guild.applications.has(applicant)) return refuse(Code.noApplication);
  // Refuses before anything changes, so the application keeps waiting for a free place. Rejecting
  // works in a full guild too.
  if (id === ACCEPT && guild.isFull) refuse(Code.guildFull);
  if (id === ACCEPT) {
    admit(guild, applicant);
    return { role_list: memberList(guild), apply_state: 1 };
  }
  guild.applications.delete(applicant);
  pushApplications(guild);
  return { apply_state: 0 };
});

handle(GuildMsg.CS_GUILD_ALL_REJECT, (player) => {
  const guild = officeOf(player, Post.elder);
  guild.applications.clear();
  pushApplications(guild);
});

handle(GuildMsg.CS_GUILD_ALL_AGREE, (player) => {
  const guild = officeOf(player, Post.elder);
  // Iterates over a copy, because admitting or deleting applicants changes the map during the
  // loop.
  for (const applicant of [...guild.applications.keys()]) {
    if (guild.isFull) break;
    if (guildOf(applicant)) guild.applications.delete(applicant);
    else admit(guild, applicant);
  }
  // Reached after as many as possible were admitted. With 2 free places and 3 applicants, two get
  // in and the refusal reports that one is still waiting.
  if (guild.applications.size > 0) refuse(Code.guildFull);
  return { role_list: memberList(guild) };
});

handle(GuildMsg.CS_GUILD_APPLY_SET, (player, { need_combat, auto }) => {
  const guild = officeOf(player, Post.elder);
  // Affects later applications; those already waiting are not decided here.
  set(guild, { needCombat: need_combat, acceptsAll: auto === 1 });
  pushApplications(guild);
  return { need_combat, auto };
});

// ── Data for members ──

handle(GuildMsg.CS_GUILD_INFO, (player) => {
  const { guild, member } = membership(player);
  const { name, level, funds, bulletin, master, members } = guild;
  return {
    role_list: memberList(guild),
    bassinfo_list: [
      { faction_boss: master.player.nickname, faction_lv: level, role_sum: members.length, faction_name: name },
    ],
    position: member.post,
    announcement: bulletin,
    funds,
    rating: 1,
    ...postCounts(guild),
  };
});

handle(GuildMsg.setBulletin, (player, { am_name }) => {
  const guild = officeOf(player, Post.deputy);
  // Measures the text as sent, before fitText. The reply returns the stored text, which can differ
  // from what was typed.
  if (am_name.length > LONGEST_BULLETIN) refuse(Code.badRequest);
  guild.bulletin = fitText(player.game.st, am_name);
  // The members then read it again.
  pushSummary(guild);
  return { am_name: guild.bulletin };
});

handle(GuildMsg.summary, (player) => summaryOf(membership(player).guild));
