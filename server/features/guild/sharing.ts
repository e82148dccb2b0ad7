/** Two guild mates in the camp share energy for some seconds, and both gain experience. */

import { hasBlocked } from '#server/features/social/index';
import { dailyState } from '#server/game/dailyCount';
import { handle } from '#server/game/handlers';
import { second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import { GuildCampMsg, type Id } from '#src/proto';
import { campers, campRow, experienceRow, hostOf, isInCamp, matesInCamp, settingsOf } from './camp';
import { gainInCamp } from './feast';
import { guildOf } from './Guild';

const ACCEPT = 1;
const REWARDED_A_DAY = 3;
/** In seconds: how long an invitation holds, and how long a finished share waits for its client. */
const [INVITATION_LIFE, GRACE] = [60, 30];
/** Seconds of a player's stay after which a bot invites. */
const BOT_INVITES_AFTER = 20;

interface Share {
  readonly partner: Player;
  readonly endsAt: number;
}

const today = dailyState('guild.sharing', () => ({ count: 0, declinesAll: false }));
/** Each side of a share has its own entry, since each client reports the end for itself. */
const sharesOf = stateOf((_: World) => new Map<Player, Share>());
/** Who has invited the player, and until when that holds. */
const invitationsOf = stateOf((_: Player) => new Map<Player, number>());
/** How many seconds each real player has been in the camp. */
const staysOf = stateOf((_: World) => ({ seconds: new Map<Player, number>() }));

const isSharing = (player: Player): boolean => sharesOf(player.world).has(player);

/** Returns a guild mate in the camp with whom the player can start a share now. */
function freeMate(player: Player, id: Id): Player {
  const mate = matesInCamp(hostOf(player)).find((other) => other.id === id) ?? refuse(Code.noMateInCamp);
  if (mate === player) refuse(Code.aboutOneself);
  if (isSharing(player) || isSharing(mate)) refuse(Code.alreadySharing);
  return mate;
}

function start(inviter: Player, guest: Player): void {
  const endsAt = guest.game.seconds + campRow(hostOf(guest)).time;
  invitationsOf(guest).delete(inviter);
  for (const [player, partner] of [
    [inviter, guest],
    [guest, inviter],
  ] as const) {
    sharesOf(player.world).set(player, { partner, endsAt });
    player.push(GuildCampMsg.sharingStarted, { isInit: Number(player === guest), role_name: partner.nickname });
  }
}

function invite(inviter: Player, guest: Player): void {
  const invitations = invitationsOf(guest);
  const now = guest.game.seconds;
  if (guest.isBot || settingsOf(guest).autoAccept) start(inviter, guest);
  // Whoever has declined is not asked again at once.
  else if ((invitations.get(inviter) ?? 0) <= now) {
    invitations.set(inviter, now + INVITATION_LIFE);
    guest.push(GuildCampMsg.invited, { role_id: inviter.id, invite_role_name: inviter.nickname });
  }
}

handle(GuildCampMsg.inviteToShare, (player, { role_id }) => {
  const mate = freeMate(player, role_id);
  if (today(player).count >= REWARDED_A_DAY) refuse(Code.noTriesLeft);
  if (today(mate).declinesAll) refuse(Code.invitationsDeclined);
  if (hasBlocked(mate, player)) refuse(Code.blockedByOther);
  invite(player, mate);
});

handle(GuildCampMsg.answerInvitation, (player, { invite_role_id, type, is_select }) => {
  if (is_select === 1) today(player).declinesAll = true;
  if (type !== ACCEPT) return;
  // Both may have accepted each other's invitation at the same moment.
  if (sharesOf(player.world).get(player)?.partner.id === invite_role_id) return;
  const inviter = freeMate(player, invite_role_id);
  if ((invitationsOf(player).get(inviter) ?? 0) <= player.game.seconds) refuse(Code.invitationGone);
  start(inviter, player);
});

handle(GuildCampMsg.endSharing, (player) => {
  hostOf(player);
  const shares = sharesOf(player.world);
  const { endsAt } = shares.get(player) ?? refuse(Code.notSharing);
  if (player.game.seconds < endsAt) refuse(Code.tooEarly);
  shares.delete(player);
  const day = today(player);
  if (day.count++ < REWARDED_A_DAY) gainInCamp(player, experienceRow(player)?.['pass_exp '] ?? 0);
});

function watchShares(world: World): void {
  const shares = sharesOf(world);
  const now = world.game.seconds;
  for (const [player, { partner, endsAt }] of shares) {
    const isBroken = !isInCamp(player) || (now < endsAt && !isInCamp(partner));
    if (!isBroken && now < endsAt + (player.isBot ? 0 : GRACE)) continue;
    shares.delete(player);
    player.push(GuildCampMsg.sharingFailed, {});
  }
}

/** Each real player gets one invitation from a bot per stay. */
function letBotsInvite(world: World): void {
  const stays = staysOf(world);
  stays.seconds = new Map(campers(world).map((player) => [player, (stays.seconds.get(player) ?? 0) + 1]));
  for (const [player, seconds] of stays.seconds) {
    const { count, declinesAll } = today(player);
    if (seconds !== BOT_INVITES_AFTER || count >= REWARDED_A_DAY || declinesAll || isSharing(player)) continue;
    const bot = matesInCamp(guildOf(player)!).find((mate) => mate.isBot && !isSharing(mate));
    if (bot) invite(bot, player);
  }
}

second.on((world) => {
  watchShares(world);
  letBotsInvite(world);
});
