/** Private chats. Each side keeps its own copy of a conversation until it deletes it. */

import { partition } from 'es-toolkit';
import { highestLevel } from '#server/features/heroes/Hero';
import { bubbleOf, frameOf } from '#server/features/portraits';
import { vipOf } from '#server/features/vip/index';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { friendsChanged } from '#server/game/moments';
import { Pace } from '#server/game/Pace';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { fitLine } from '#server/game/words';
import { type Draft, FriendMsg, type Pt_aontact_role_list, type Pt_private_chat_txt } from '#src/proto';
import { hasBlocked, isFriend, otherOf, playerOf } from './relations';

interface Contact {
  readonly lines: Draft<Pt_private_chat_txt>[];
  lastAt: number;
  isUnread: boolean;
}

/** Row of cfg_general. */
const MOST_CONTACTS = 12;
const REMEMBERED = 50;
/** The chat window itself waits for two seconds. */
const pace = new Pace(2000, 10);

const contactsOf = keptState('social.contacts', (_: Player) => new Map<Player, Contact>());

const listOf = (player: Player): Draft<Pt_aontact_role_list>[] =>
  Array.from(contactsOf(player), ([other, { lastAt, isUnread }]) => ({
    role_id: other.id,
    hero_id: other.headIcon,
    role_nickname: other.nickname,
    role_lv: highestLevel(other),
    relation_state: isFriend(player, other) ? 1 : 0,
    last_speak_time: lastAt,
    red_dot: isUnread ? 0 : 1,
    frame_id: frameOf(other),
  }));

const pushContacts = (player: Player): void => player.push(FriendMsg.contacts, { aontact_list_info: listOf(player) });

// The list says which contacts are friends.
friendsChanged.on(pushContacts);

/**
 * Drops the contact who has been silent longest. Once strangers, to whom the player has never written, fill a third of
 * the places, it is one of them. Until then, their messages drop no friend if friends have no more than a third.
 */
function dropOne(player: Player, most: number): void {
  const contacts = contactsOf(player);
  const isStranger = (other: Player) =>
    !isFriend(player, other) && !contacts.get(other)?.lines.some(({ role_id }) => role_id === player.id);
  const earlier = [...contacts.keys()];
  const latest = earlier.pop()!;
  const strangers = earlier.filter(isStranger);
  const [friends, others] = partition(earlier, (other) => isFriend(player, other));
  let candidates = earlier;
  if (strangers.length >= most / 3) candidates = strangers;
  else if (isStranger(latest) && friends.length <= most / 3) candidates = others;
  const [dropped] = candidates;
  if (dropped) contacts.delete(dropped);
}

function keep(player: Player, other: Player, line: Draft<Pt_private_chat_txt>, isUnread: boolean): void {
  const contacts = contactsOf(player);
  const lines = [...(contacts.get(other)?.lines ?? []), line].slice(-REMEMBERED);
  // Moves the contact to the end, so that the least recent one is dropped first.
  contacts.delete(other);
  contacts.set(other, { lines, lastAt: player.game.seconds, isUnread });
  const most = player.game.st.generalCfg(MOST_CONTACTS) ?? Number.POSITIVE_INFINITY;
  if (contacts.size > most) dropOne(player, most);
  player.push(FriendMsg.openChat, { role_id: other.id, role_name: other.nickname, private_chat_txt: [line] });
  pushContacts(player);
}

export function sendMessage(player: Player, other: Player, text: string): void {
  if (hasBlocked(player, other)) refuse(Code.blocked);
  if (hasBlocked(other, player)) refuse(Code.blockedByOther);
  const line = {
    role_id: player.id,
    nickname: player.nickname,
    headicon_id: player.headIcon,
    vip_grade: vipOf(player),
    msg_txt: fitLine(player.game.st, text),
    time: player.game.seconds,
    head_frame: frameOf(player),
    bubble: bubbleOf(player),
  };
  keep(player, other, line, false);
  keep(other, player, line, true);
}

/** Returns the contacts with unread messages. */
export const unreadOf = (player: Player): Player[] =>
  [...contactsOf(player)].flatMap(([other, { isUnread }]) => (isUnread ? [other] : []));

handle(FriendMsg.contacts, (player) => ({ aontact_list_info: listOf(player) }));

handle(FriendMsg.openChat, (player, { role_id }) => {
  const other = otherOf(player, role_id);
  const contact = contactsOf(player).get(other);
  if (contact?.isUnread) {
    contact.isUnread = false;
    pushContacts(player);
  }
  return { role_id, role_name: other.nickname, private_chat_txt: contact?.lines ?? [] };
});

handle(FriendMsg.sendMessage, (player, { role_id, msg }) => {
  pace.demand(player);
  sendMessage(player, otherOf(player, role_id), msg);
  pace.count(player);
});

handle(FriendMsg.deleteContact, (player, { role_id }) => {
  contactsOf(player).delete(playerOf(player, role_id));
  return { aontact_list_info: listOf(player) };
});
