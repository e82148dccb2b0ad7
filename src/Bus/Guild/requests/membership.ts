import { set } from '#engine';
import { askToOpen, expectReply } from '#src/Bus/Common/askToOpen';
import { ask, askFor, isFine, showFailure } from '#src/framework/network/replies';
import { GuildMsg, type Id, type Pt_Faction_info } from '#src/proto';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { showDone } from '#src/ui/tips/showDone';
import { GuildApplyListDialog } from '../GuildApplyListDialog';
import { GuildInfoView } from '../GuildInfoView';
import { GuildListView } from '../GuildListView';
import { GuildSystemView } from '../GuildSystemView';
import { GuildTipDialog } from '../GuildTipDialog';
import { ETabGuildType, GuildPage } from '../guildConst';
import { updateGuildButton } from '../guildTips';
import { showPage } from './pages';

/** The guilds that the list last showed. */
export const lists: { guilds?: Pt_Faction_info[] } = {};

const IN_OTHER_GUILD = 836;

const infoPage = () => m.uiMgr.shownUI(GuildInfoView);
const refreshTabs = (): void => m.common_tab.refreshETabViewBtns();
/** Call it before a request whose reply closes the guild's dialog. */
const dialogCloser = (): (() => void) => m.uiMgr.shownUI(GuildTipDialog)?.closer() ?? (() => {});

/**
 * Replaces the pages of a player who has just founded or left a guild. Does nothing if he has left the window for
 * something else.
 */
async function reopenWindow(page: GuildPage, isAwaited: boolean): Promise<boolean> {
  if (!isAwaited && !m.common_tab.isShowETabViewByType(ETabGuildType)) return false;
  m.guild_m.onHideGuildView();
  m.common_tab.hideETabView();
  await m.guild_m.showGuildView(page);
  return true;
}

// ── Finding a guild, and leaving it ──

export async function requestGuildList(): Promise<void> {
  const reply = await askFor(GuildMsg.CS_GUILD_LIST_INFO, {});
  if (!reply) return;
  lists.guilds = reply.faction_list;
  await showPage(GuildListView);
}

export async function requestCreateGuild(name: string): Promise<void> {
  const isAwaited = expectReply();
  const closeDialog = dialogCloser();
  const reply = await askFor(GuildMsg.CS_GUILD_CREATE, { faction_name: name });
  if (!reply) return;
  m.guild_m.setGuildId(reply.info_list[0]?.faction_id ?? 0);
  refreshTabs();
  closeDialog();
  if (!(await reopenWindow(GuildPage.system, isAwaited()))) showDone('创建成功');
}

export async function requestSystemInfo(): Promise<void> {
  const reply = await ask(GuildMsg.summary, {});
  if (!isFine(reply)) return;
  m.guild_m.guildSystemInfo = reply;
  await showPage(GuildSystemView);
}

/** Returns whether the members and the bulletin have been read. An open page then shows them. */
export async function fetchGuildInfo(): Promise<boolean> {
  // The server looks the guild up by this player id.
  const reply = await ask(GuildMsg.CS_GUILD_INFO, { faction_id: m.YMain.plyId });
  if (!isFine(reply)) return false;
  m.guild_m.state.myGuildData = reply;
  infoPage()?.refreshView();
  return true;
}

export async function requestGuildInfo(): Promise<void> {
  if (await fetchGuildInfo()) await showPage(GuildInfoView);
}

/** The button now does the opposite, so the second tap of a double tap would take the application back. */
function showStanding({ faction_id, apply_state }: { faction_id: Id; apply_state: number }): void {
  m.uiMgr.shownUI(GuildListView)?.applyClickAfter(faction_id, apply_state);
  catchSecondTap();
}

export async function requestApplyGuild(guildId: Id): Promise<void> {
  const reply = await askFor(GuildMsg.CS_GUILD_APPLY, { faction_id: guildId });
  if (reply) showStanding(reply);
}

export async function requestApplyCancel(guildId: Id): Promise<void> {
  const reply = await askFor(GuildMsg.CS_GUILD_APPLY_CANCEL, { faction_id: guildId, role_id: m.YMain.plyId });
  if (reply) showStanding(reply);
}

export async function requestOneApplyGuild(): Promise<void> {
  if (!(await askFor(GuildMsg.CS_GUILD_ONE_APPLY, {}))) return;
  for (const guild of lists.guilds ?? []) if (guild.apply_state === 1) guild.apply_state = 2;
  m.uiMgr.shownUI(GuildListView)?.refreshView();
}

async function afterLeaving(guilds: Pt_Faction_info[], words: string, isAwaited: boolean): Promise<void> {
  m.guild_m.setGuildId(0);
  lists.guilds = guilds;
  showDone(words);
  await reopenWindow(GuildPage.list, isAwaited);
}

export async function requestQuitGuild(): Promise<void> {
  const isAwaited = expectReply();
  const reply = await askFor(GuildMsg.CS_GUILD_QUIT, {});
  if (reply) await afterLeaving(reply.faction_list, '退出成功', isAwaited());
}

export async function requestDisGuild(): Promise<void> {
  const isAwaited = expectReply();
  const reply = await askFor(GuildMsg.CS_GUILD_DIS, {});
  if (reply) await afterLeaving(reply.faction_list, '解散成功', isAwaited());
}

// ── Applications ──

export async function requestApplyList(): Promise<void> {
  const reply = await askToOpen(GuildApplyListDialog, askFor(GuildMsg.CS_GUILD_APPLY_LIST, {}));
  if (!reply) return;
  m.guild_m.state.applyListData = reply;
  await m.uiMgr.showUI(GuildApplyListDialog);
}

/** `decision`: 1 accepts, 0 refuses. */
export async function requestDealApply(decision: number, applyId: Id): Promise<void> {
  const reply = await ask(GuildMsg.CS_GUILD_AGREE, { id: decision, apply_id: applyId });
  const isGone = reply.res.result === IN_OTHER_GUILD;
  if (!isFine(reply)) showFailure(reply);
  // An application that could not be decided, for example because the guild is full, stays in the list.
  if (isGone || isFine(reply)) m.uiMgr.shownUI(GuildApplyListDialog)?.deleteData(applyId);
  infoPage()?.refreshView();
  refreshTabs();
  updateGuildButton();
}

function dropApplications(): void {
  if (m.guild_m.state.applyListData) m.guild_m.state.applyListData.apply_list = [];
  infoPage()?.refreshView();
  refreshTabs();
  updateGuildButton();
}

export async function requestAllAgree(): Promise<void> {
  const close = m.uiMgr.shownUI(GuildApplyListDialog)?.closer();
  if (await askFor(GuildMsg.CS_GUILD_ALL_AGREE, {})) dropApplications();
  close?.();
}

export async function requestAllReject(): Promise<void> {
  const close = m.uiMgr.shownUI(GuildApplyListDialog)?.closer();
  if (isFine(await ask(GuildMsg.CS_GUILD_ALL_REJECT, {}))) dropApplications();
  close?.();
}

/** `power` is in units of ten thousand. With `auto` 1, anyone who has that power is accepted automatically. */
export async function requestApplySet(power: number, auto: number): Promise<void> {
  const closeDialog = dialogCloser();
  const reply = await askFor(GuildMsg.CS_GUILD_APPLY_SET, { need_combat: power, auto });
  if (!reply) return;
  if (m.guild_m.state.applyListData)
    set(m.guild_m.state.applyListData, { combat: reply.need_combat, auto_examine: reply.auto });
  closeDialog();
}

// ── Officer actions ──

/** `sum` is 1 to hand over the master's post and 2 to assign any other post. */
export async function requestSetGuildPosi(sum: number, memberId: Id, position: number): Promise<void> {
  const closeDialog = dialogCloser();
  const reply = await ask(GuildMsg.appoint, { sum, role_id: memberId, position });
  closeDialog();
  if (!isFine(reply)) {
    showFailure(reply);
    return;
  }
  showDone('任命成功');
  const { deputy, elder } = reply;
  if (m.guild_m.state.myGuildData) set(m.guild_m.state.myGuildData, { deputy, elder });
  infoPage()?.refreshView();
  refreshTabs();
}

export async function requestSetBulletin(text: string): Promise<void> {
  const closeDialog = dialogCloser();
  const reply = await askFor(GuildMsg.setBulletin, { am_name: text });
  if (!reply) return;
  closeDialog();
  infoPage()?.upBulletin(reply.am_name);
}

export async function requestSackMember(memberId: Id): Promise<void> {
  const reply = await askFor(GuildMsg.expel, { role_id: memberId });
  if (reply) infoPage()?.deleteMember(reply.role_id);
}
