/** Friends, friend requests and blocked players. */

import { partition } from 'es-toolkit';
import { closestTo, opponentsOf } from '#server/features/duels/rivals';
import { highestLevel } from '#server/features/heroes/Hero';
import { militaryRank } from '#server/features/military/rank';
import { frameOf } from '#server/features/portraits';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, friendsChanged, login, logout } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { type Draft, FriendMsg, type Id, type Pt_apply_info_list, type Pt_role_info_list } from '#src/proto';

/** Rows of cfg_general. */
const Most = { friends: 11, blocked: 13 };
const Answer = { accept: 1, refuse: 2 };
const FULL = 1;
const MOST_FOUND = 10;
/** The rest are bots, which accept at once. A player may never answer. */
const MOST_PLAYERS = 5;
/** Players who have been away for this many seconds are no longer suggested. */
const LONGEST_ABSENCE = 7 * 86_400;

const relationsOf = keptState('social.relations', (_: Player) => ({
  friends: new Set<Player>(),
  /** The senders of friend requests, with the time of each request. */
  applications: new Map<Player, number>(),
  blocked: new Set<Player>(),
}));

export const friendsOf = (player: Player): Player[] => [...relationsOf(player).friends];
export const isFriend = (player: Player, other: Player): boolean => relationsOf(player).friends.has(other);
export const hasBlocked = (player: Player, other: Player): boolean => relationsOf(player).blocked.has(other);

export const playerOf = (player: Player, id: Id): Player => player.world.playerById(id) ?? refuse(Code.noSuchPlayer);

/** Returns another player by id. Refuses the player's own id. */
export function otherOf(player: Player, id: Id): Player {
  const other = playerOf(player, id);
  return other === player ? refuse(Code.aboutOneself) : other;
}

const shortInfoOf = (player: Player) => ({
  role_id: player.id,
  hero_id: player.headIcon,
  role_nickname: player.nickname,
  role_lv: highestLevel(player),
  frame_id: frameOf(player),
});

/** Converts a player to a list entry. */
export const infoOf = (player: Player): Pt_role_info_list => ({
  ...shortInfoOf(player),
  role_state: player.isOnline ? 0 : Math.max(1, player.game.seconds - player.leftAt),
  military_lv: militaryRank(player),
});

const infosOf = (players: Iterable<Player>): Pt_role_info_list[] => Array.from(players, infoOf);

const applicationsOf = (player: Player): Draft<Pt_apply_info_list>[] =>
  Array.from(relationsOf(player).applications, ([from, apply_time]) => ({ ...shortInfoOf(from), apply_time }));

/** Bots are friends with everybody who wants it, so that a newcomer finds friends however many came before. */
const mostFriends = (player: Player): number =>
  (player.isBot ? undefined : player.game.st.generalCfg(Most.friends)) ?? Number.POSITIVE_INFINITY;

const roomOf = (player: Player): number => mostFriends(player) - relationsOf(player).friends.size;

/** Sends another player a friend request. */
export function apply(player: Player, other: Player): void {
  if (isFriend(player, other)) refuse(Code.alreadyFriends);
  if (hasBlocked(player, other)) refuse(Code.blocked);
  if (hasBlocked(other, player)) refuse(Code.blockedByOther);
  if (roomOf(player) <= 0) refuse(Code.friendsFull);
  const { applications } = relationsOf(other);
  if (applications.has(player)) return;
  applications.set(player, player.game.seconds);
  pushApplications(other);
}

const pushApplications = (player: Player): void =>
  player.push(FriendMsg.applications, { apply_info_list: applicationsOf(player) });

/** Removes an application that its receiver has not answered. */
function withdraw(from: Player, to: Player): void {
  if (relationsOf(to).applications.delete(from)) pushApplications(to);
}

function pushFriends(player: Player): void {
  // A bot's list can be long.
  if (player.isOnline) player.push(FriendMsg.list, { friend_list_info: infosOf(relationsOf(player).friends) });
}

/** Friends see at once who comes online or leaves. */
function pushPresence(player: Player): void {
  relationsOf(player).friends.forEach(pushFriends);
}

login.on(pushPresence);
logout.on(pushPresence);

/** `player` has accepted the application of `other`. */
function befriend(player: Player, other: Player): void {
  relationsOf(player).applications.delete(other);
  // They may have applied to each other.
  withdraw(player, other);
  for (const [one, two] of [
    [player, other],
    [other, player],
  ] as const) {
    relationsOf(one).friends.add(two);
    pushFriends(one);
    friendsChanged.happen(one);
    did(one, Deed.befriend);
  }
}

/** Accepts the requests for which both sides have room, and returns whether that was all of them. */
export function acceptAll(player: Player): boolean {
  const { applications } = relationsOf(player);
  for (const other of [...applications.keys()]) {
    if (roomOf(player) > 0 && roomOf(other) > 0) befriend(player, other);
  }
  return applications.size === 0;
}

function part(player: Player, other: Player): void {
  if (!relationsOf(player).friends.delete(other)) return;
  relationsOf(other).friends.delete(player);
  other.push(FriendMsg.remove, { role_id: player.id });
  for (const one of [player, other]) friendsChanged.happen(one);
}

handle(FriendMsg.search, (player, { role_nickname }) => {
  const found = player.world.playerByName(role_nickname);
  return { search_info_list: found ? [infoOf(found)] : [] };
});

handle(FriendMsg.apply, (player, { role_id }) => apply(player, otherOf(player, role_id)));

handle(FriendMsg.block, (player, { role_id }) => {
  const other = otherOf(player, role_id);
  const { blocked } = relationsOf(player);
  if (blocked.size >= (player.game.st.generalCfg(Most.blocked) ?? Number.POSITIVE_INFINITY)) refuse(Code.blackListFull);
  blocked.add(other);
  withdraw(other, player);
  withdraw(player, other);
  part(player, other);
  return { blsck_list_info: infosOf(blocked) };
});

handle(FriendMsg.applications, (player) => ({ apply_info_list: applicationsOf(player) }));

handle(FriendMsg.answer, (player, { flag, role_id }) => {
  const other = playerOf(player, role_id);
  const { applications } = relationsOf(player);
  // Both may have accepted each other's application at the same moment.
  if (flag === Answer.accept && isFriend(player, other)) return { role_id };
  if (!applications.has(other)) refuse(Code.noApplication);
  if (flag === Answer.accept) {
    if (roomOf(player) <= 0) refuse(Code.friendsFull);
    if (roomOf(other) <= 0) refuse(Code.otherFriendsFull);
    befriend(player, other);
  } else {
    applications.delete(other);
  }
  return { role_id };
});

handle(FriendMsg.acceptAll, (player) => {
  const isDone = acceptAll(player);
  return { role_info_list: applicationsOf(player), flag: isDone ? 0 : FULL };
});

handle(FriendMsg.refuseAll, (player) => relationsOf(player).applications.clear());

handle(FriendMsg.blocked, (player) => ({ blsck_list_info: infosOf(relationsOf(player).blocked) }));

handle(FriendMsg.unblock, (player, { role_id }) => {
  const { blocked } = relationsOf(player);
  blocked.delete(playerOf(player, role_id));
  return { blsck_list_info: infosOf(blocked) };
});

handle(FriendMsg.unblockAll, (player) => relationsOf(player).blocked.clear());

handle(FriendMsg.list, (player) => ({ friend_list_info: infosOf(relationsOf(player).friends) }));

handle(FriendMsg.remove, (player, { role_id }) => {
  part(player, playerOf(player, role_id));
  return { role_id };
});

/** Suggests players of similar strength, who can help each other. Those online come first, and those away last. */
handle(FriendMsg.suggestions, (player) => {
  const { friends, blocked } = relationsOf(player);
  const strangers = opponentsOf(player).filter((other) => !friends.has(other) && !blocked.has(other));
  const [bots, players] = partition(strangers, ({ isBot }) => isBot);
  const [present, away] = partition(players, ({ isOnline }) => isOnline);
  const recent = away.filter(({ leftAt }) => player.game.seconds - leftAt < LONGEST_ABSENCE);
  const here = closestTo(player, present, MOST_PLAYERS);
  const gone = closestTo(player, recent, MOST_PLAYERS - here.length);
  const others = closestTo(player, bots, MOST_FOUND - here.length - gone.length);
  return { search_info_list: infosOf([...here, ...others, ...gone]) };
});
