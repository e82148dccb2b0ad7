/*
 * Wraps the campsite messages, one function each, and leaves nearly all handling of the replies to
 * the caller. Only the upgrade and the meal touch the screen here. The first request uses ask and
 * checks the reply itself; the others use askFor and pass its result on.
 */
import { ask, askFor, isFine } from '#src/framework/network/replies';
import { GuildCampMsg, type Id, type Sc_10410001 } from '#src/proto';
import { showDone } from '#src/ui/tips/showDone';
import { GuildCampsiteView } from '../camp/GuildCampsiteView';
import { GuildConst } from '../guildConst';
import { showUpgraded } from './buildings';

// Each request returns its reply, or undefined after a refusal.

/** A refusal shows no message, because players without a guild send this too. */
export async function reqGuildCamp(): Promise<Sc_10410001 | undefined> {
  const reply = await ask(GuildCampMsg.info, {});
  return isFine(reply) ? reply : undefined;
}

export async function reqGuildCampUp() {
  const reply = await askFor(GuildCampMsg.upgrade, {});
  if (!reply) return undefined;
  // An open page reads its new level before showUpgraded runs, so the refresh and the success
  // message come after that request has ended. With no campsite page showing, this step is
  // skipped.
  await m.uiMgr.shownUI(GuildCampsiteView)?.fetchLevel();
  showUpgraded(GuildConst.TIP_CAMP_UP);
  return reply;
}

export async function reqCampEat() {
  // Without a reply the message is left out, and the caller gets the undefined back.
  const reply = await askFor(GuildCampMsg.eat, {});
  if (reply) showDone('用餐愉快');
  return reply;
}

export const reqEnterCamp = () => askFor(GuildCampMsg.enter, {});
export const reqExitCamp = () => askFor(GuildCampMsg.leave, {});
export const reqCampCheer = () => askFor(GuildCampMsg.cheer, {});
export const reqCampCheerView = () => askFor(GuildCampMsg.hasCheered, {});
export const reqCampQues = () => askFor(GuildCampMsg.question, {});
/** `choice` counts from 1. */
export const reqCampAnswer = (choice: number) => askFor(GuildCampMsg.answerQuestion, { choice_id: choice });
export const reqCampRoll = () => askFor(GuildCampMsg.roll, {});
export const reqCampAutoEnter = (flag: number) => askFor(GuildCampMsg.setAutoEnter, { auto_enter: flag });
export const reqCampAutoAccept = (flag: number) => askFor(GuildCampMsg.setAutoAccept, { auto_accept: flag });
export const reqLinkApply = (roleId: Id) => askFor(GuildCampMsg.inviteToShare, { role_id: roleId });
/** `type` 1 accepts; `declinesMore` 1 turns further invitations down. */
export const reqLinkAccept = (inviterId: Id, type: number, declinesMore: number) =>
  askFor(GuildCampMsg.answerInvitation, { invite_role_id: inviterId, type, is_select: declinesMore });
export const reqLinkEnd = () => askFor(GuildCampMsg.endSharing, {});
