/*
 * Runs the hall, technology and shop of a guild: opens their pages, sends donations, upgrades and
 * purchases, and copies successful replies into the data kept on the client. That data is shared
 * with the pages, so a handler writes it first and refreshes the open page afterwards. Upgrades
 * end in showUpgraded, which brings the dialog, the guild page and the button up to date.
 * refreshBuilding instead reads whatever is open again, one request after the other.
 */
import { set } from '#engine';
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { ask, askFor, isFine } from '#src/framework/network/replies';
import { GuildHallMsg, GuildShopMsg, GuildSkillMsg, type Id } from '#src/proto';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { showDone } from '#src/ui/tips/showDone';
import { GuildCampsiteView } from '../camp/GuildCampsiteView';
import { GuildHallView } from '../GuildHallView';
import { GuildInfoView } from '../GuildInfoView';
import { GuildMissionView } from '../GuildMissionView';
import { GuildSkillView } from '../GuildSkillView';
import { GuildStoreView } from '../GuildStoreView';
import { GuildSystemView } from '../GuildSystemView';
import { GuildTipDialog } from '../GuildTipDialog';
import { GuildConst } from '../guildConst';
import { updateGuildButton } from '../guildTips';
import { fetchGuildInfo } from './membership';

const GOLD = 1;

/**
 * The balance is also held in the guild summary. Before that has been read there is nothing to
 * update, and the new balance is dropped.
 */
const setFunds = (funds: number): void => {
  const { guildSystemInfo } = m.guild_m;
  if (guildSystemInfo) guildSystemInfo.funds = funds;
};

/** Called after a building is upgraded, so that the dialog shows the next level if it is still about this building. */
export function showUpgraded(kind: number): void {
  if (m.guild_m.control.getTipType() === kind) m.uiMgr.shownUI(GuildTipDialog)?.showTypeTip();
  m.uiMgr.shownUI(GuildSystemView)?.refreshInfo();
  updateGuildButton();
  showDone('升级成功');
}

/** Reads the open page again after another member has donated, upgraded or written something. */
export async function refreshBuilding(): Promise<void> {
  if (m.uiMgr.isShowing(GuildInfoView)) await fetchGuildInfo();
  if (m.uiMgr.isShowing(GuildMissionView)) await GuildMissionView.fetch();
  // The page is looked up again after the reply, because the player may have closed it while the
  // request was under way. With the page closed from the start, nothing is sent.
  const skills = m.uiMgr.shownUI(GuildSkillView) && (await ask(GuildSkillMsg.list, {}));
  if (skills && isFine(skills)) {
    m.guild_m.state.skills = skills;
    m.uiMgr.shownUI(GuildSkillView)?.refreshView();
  }
  if (m.uiMgr.isShowing(GuildStoreView)) await fetchGuildShop();
  await m.uiMgr.shownUI(GuildCampsiteView)?.fetchLevel();
  // Comes last, so that the dialog is refreshed after the reads above have stored their results.
  m.uiMgr.shownUI(GuildTipDialog)?.refreshShared();
}

// ── Hall ──

export async function requestHallInfo(): Promise<void> {
  const reply = await askToOpen(GuildHallView, ask(GuildHallMsg.info, {}));
  if (!reply || !isFine(reply)) return;
  m.guild_m.state.hall = reply;
  await m.uiMgr.showUI(GuildHallView);
}

/** `type` is 1 to donate gold and 2 to donate diamonds. */
export async function requestHallDonate(type: number): Promise<void> {
  const reply = await askFor(GuildHallMsg.donate, { type });
  // A failed request and an empty donate_list both leave `given` undefined, so one check below
  // covers them.
  const [given] = reply?.donate_list ?? [];
  const { hall } = GuildHallView;
  if (!given || !hall) return;
  // The first use may have been free, and the next one costs.
  catchSecondTap();
  // The new count replaces the old one rather than being added to it: given.times 3 stores 3,
  // whatever stood there before.
  if (given.type === GOLD) hall.currency_times = given.times;
  else hall.diamond_times = given.times;
  hall.fund = given.fund;
  m.uiMgr.shownUI(GuildHallView)?.refreshView();
  updateGuildButton();
  showDone('捐献成功');
}

export async function requestHallUp(): Promise<void> {
  const reply = await askFor(GuildHallMsg.upgrade, {});
  const { hall } = GuildHallView;
  if (!reply || !hall) return;
  set(hall, { fund: Number(reply.funds), lv: reply.lv });
  m.uiMgr.shownUI(GuildHallView)?.refreshView();
  showUpgraded(GuildConst.TIP_HALL_UP);
}

// ── Technology ──

export async function requestGuildSkill(): Promise<void> {
  const reply = await askToOpen(GuildSkillView, askFor(GuildSkillMsg.list, {}));
  if (!reply) return;
  m.guild_m.state.skills = reply;
  // The page selects the leader itself.
  await m.uiMgr.showUI(GuildSkillView);
}

export async function requestGuildSkillUp(heroId: Id, skillId: number): Promise<void> {
  const reply = await askFor(GuildSkillMsg.upgrade, { hero_id: heroId, skill_id: skillId });
  if (!reply) return;
  // Two lookups, first the hero and then the skill. If either is missing, the stored data is left
  // alone, yet an open page is still told the new level.
  const learned = m.guild_m.state.skills?.hero_skill_list.find(({ hero_id }) => hero_id === heroId)?.skill_list;
  const skill = learned?.find(({ skill_id }) => skill_id === skillId);
  if (skill) skill.skill_lv = reply.skill_lv;
  m.uiMgr.shownUI(GuildSkillView)?.upSkill(reply.skill_lv, heroId, skillId);
  showDone('升级成功');
  const system = m.uiMgr.shownUI(GuildSystemView);
  system?.showSkillDot();
  if (system) updateGuildButton();
  if (m.uiMgr.isShowing(GuildSkillView)) m.common_tab.refreshRoleList();
}

export async function requestGuildSkillBuildUp(): Promise<void> {
  const reply = await askFor(GuildSkillMsg.upgradeCentre, {});
  const data = m.guild_m.state.skills;
  if (!reply || !data) return;
  const { hero_skill_list, build_lv, funds } = reply;
  set(data, { hero_skill_list, build_lv, funds });
  // The same balance is kept in two places, the technology data and the guild summary, and both
  // must be written or they would disagree about the funds.
  setFunds(funds);
  m.uiMgr.shownUI(GuildSkillView)?.refreshView();
  showUpgraded(GuildConst.TIP_SKILL_UP);
}

// ── Shop ──

export async function fetchGuildShop(): Promise<boolean> {
  const reply = await askFor(GuildShopMsg.info, {});
  if (!reply) return false;
  m.guild_m.state.shop = reply;
  // An open page is redrawn here, which is why refreshBuilding needs no step of its own after the
  // call.
  m.uiMgr.shownUI(GuildStoreView)?.refreshView();
  return true;
}

export async function requestGuildShop(): Promise<void> {
  if (await askToOpen(GuildStoreView, fetchGuildShop())) await m.uiMgr.showUI(GuildStoreView);
}

export async function requestGuildShopUp(): Promise<void> {
  const reply = await askFor(GuildShopMsg.upgrade, {});
  const data = m.guild_m.state.shop;
  if (!reply || !data) return;
  const { faction_shop_lv, faction_gold } = reply;
  setFunds(faction_gold);
  set(data, { shop_lv: faction_shop_lv, faction_gold });
  m.uiMgr.shownUI(GuildStoreView)?.refreshView();
  showUpgraded(GuildConst.TIP_STORE_UP);
}

export async function requestGuildShopbuy(shopId: number): Promise<void> {
  const reply = await askFor(GuildShopMsg.buy, { shop_id: shopId });
  const data = m.guild_m.state.shop;
  if (!reply || !data) return;
  // bug_sum is taken over as the reply gives it; goods with other ids keep theirs, and an unknown
  // id changes none.
  for (const goods of data.shop_list) if (goods.shop_id === reply.shop_id) goods.bug_sum = reply.bug_sum;
  data.my_contribute = reply.my_contribute;
  showDone('购买成功');
  m.uiMgr.shownUI(GuildStoreView)?.refreshView();
}
