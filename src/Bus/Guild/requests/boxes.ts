/*
 * Fetches and claims guild boxes and their points rewards. Fetched replies go into m.guild_m.state
 * first and are then announced to the open page for the tab concerned. Claims change what is
 * already held and call updateGuildButton. A failed request leaves the stored data as it was.
 */
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { ask, askFor, isFine } from '#src/framework/network/replies';
import { GuildBoxMsg } from '#src/proto';
import { showDone } from '#src/ui/tips/showDone';
import { BoxTab, GuildBoxView } from '../GuildBoxView';
import { updateGuildButton } from '../guildTips';

/** Returns the page if it is showing this tab. */
const pageOn = (tab: BoxTab): GuildBoxView | undefined => {
  const page = m.uiMgr.shownUI(GuildBoxView);
  return page?.selectIndex === tab ? page : undefined;
};

async function fetchBoxes(): Promise<boolean> {
  const reply = await askFor(GuildBoxMsg.list, {});
  if (!reply) return false;
  m.guild_m.state.boxData = reply;
  m.uiMgr.shownUI(GuildBoxView)?.showArrived(BoxTab.boxes);
  return true;
}

export async function requestGuildBox(): Promise<void> {
  // An open page has already been told by fetchBoxes through showArrived, so only a closed one is
  // shown here.
  const isAwaited = await askToOpen(GuildBoxView, fetchBoxes());
  if (isAwaited && !m.uiMgr.isShowing(GuildBoxView)) await m.uiMgr.showUI(GuildBoxView);
}

/** Marks the box as claimed, whichever page is showing. */
function take(uuid?: string): void {
  // Without a uuid the claim stands for all boxes, as after requestBoxAllGet.
  const page = pageOn(BoxTab.boxes);
  if (page) page.refreshBoxList(uuid);
  else GuildBoxView.take(uuid);
  updateGuildButton();
  showDone('领取成功');
}

export async function requestBoxGet(uuid: string): Promise<void> {
  const reply = await askFor(GuildBoxMsg.take, { uuid });
  if (reply) take(reply.uuid);
}

export async function requestBoxAllGet(): Promise<void> {
  if (await askFor(GuildBoxMsg.takeAll, {})) take();
}

export async function requestBoxAchi(): Promise<void> {
  const reply = await ask(GuildBoxMsg.points, {});
  if (!isFine(reply)) return;
  m.guild_m.state.achieData = reply;
  m.uiMgr.shownUI(GuildBoxView)?.showArrived(BoxTab.score);
}

export async function requestGetAchi(rewardId: number): Promise<void> {
  const reply = await askFor(GuildBoxMsg.claimPointsReward, { integral_id: rewardId });
  if (!reply) return;
  // The slice adds at most one entry, and none when integra is empty.
  m.guild_m.state.achieData?.integral_state.push(...reply.integra.slice(0, 1));
  m.uiMgr.shownUI(GuildBoxView)?.showNextReward();
  m.common_tab.refreshETabViewBtns();
  updateGuildButton();
  showDone('领取成功');
}
