import { expect, test } from 'vitest';
import { rivalsOf } from '#server/features/duels/rivals';
import { type Client, openClient, openDevelopedClient } from './testClient';

test.each([
  ['mailbox', () => m.email_m.showEmailView()],
  ['arena', () => m.arena_m.showArenaUIView()],
  ['experience dungeon', () => m.dungeons_exp_m.showDungeonsExpUIView()],
  ['bloodlines', () => m.blood_m.showBloodLineUIView()],
])('a player who closes the %s while it opens is not held up', async (_, open) => {
  const { line } = await openDevelopedClient();
  const opening = open();
  await Promise.resolve();
  m.common_tab.hideETabView();
  await opening;
  expect([line.sent, m.common_tab.shownType]).toEqual([[], undefined]);
});

const composed = () => [...m.st.table.cfg_item.rows.values()].find(({ compose_ui }) => compose_ui)!;

/** Each opens its window only after a reply. */
const windows: [view: ViewName, open: (client: Client) => unknown][] = [
  ['RankRushView', () => m.rank_m.showRushRankView()],
  ['GroupPVPView', () => m.groupPvp.showView()],
  ['HangoutsMain', () => m.hangouts_m.showPanel()],
  ['EnergyStoneInsertView', () => m.energystone_m.showEnergyStoneInsertView()],
  ['BarrierSecView', () => m.barrier.showView()],
  ['ProtraitFrameView', () => m.protraitFrame.showView()],
  ['CreateRoleUIView', () => m.role_m.createNextRole()],
  ['ComposeUIView', () => m.compose_m.showComposeUIViewByBagBtn(composed())],
  ['EquipMeltUIView', () => m.equip_m.showEquipMelt()],
  ['SocialChatWinView', ({ world }) => m.social_m.reqChatWin(rivalsOf(world)[0]!.id)],
  ['SocialSearchView', () => m.social_m.model.reqSearchView()],
  ['OtherEquipUIView', ({ world }) => m.equip_m.checkOtherPlayerInfo(rivalsOf(world)[0]!.id)],
  ['GuildHallView', () => m.guild_m.model.requestHallInfo()],
  ['GuildSkillView', () => m.guild_m.model.requestGuildSkill()],
  ['GuildStoreView', () => m.guild_m.model.requestGuildShop()],
  ['GuildBoxView', () => m.guild_m.model.requestGuildBox()],
  ['GuildMissionView', () => m.guild_m.model.requestMission()],
  ['GuildApplyListDialog', () => m.guild_m.model.requestApplyList()],
];

async function openMember() {
  const client = await openDevelopedClient();
  await client.gm('get_item 200102 500');
  await m.guild_m.model.requestCreateGuild('晨星');
  m.common_tab.hideETabView();
  await client.idle();
  return client;
}

test.each(windows)('%s stays away if the player opens another window before its reply arrives', async (view, open) => {
  const client = await openMember();
  const { idle, line } = client;
  line.hold();
  void open(client);
  await m.bag_m.showBag();
  await line.release();
  await idle();
  expect([m.uiMgr.isShowing('BagUIView'), m.uiMgr.isShowing(view)]).toEqual([true, false]);
});

test.each(windows)('%s opens for a player who taps twice and waits', async (view, open) => {
  const client = await openMember();
  const { idle, line } = client;
  line.hold();
  void open(client);
  void open(client);
  await line.release();
  await idle();
  expect(m.uiMgr.isShowing(view)).toBe(true);
});

test('the list of buffs has its way out before the server has replied', async () => {
  const { line } = await openClient();
  line.hold();
  await m.equip_m.openBuffMenuView();
  expect(m.uiMgr.isShowing('ETabUIView')).toBe(true);
  await line.release();
});
