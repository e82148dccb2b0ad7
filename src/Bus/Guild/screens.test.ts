/*
 * Checks the guild screens from the outside: a test puts made-up data into the model, opens a view
 * or dialog, presses its buttons, and compares the texts shown or the requests sent. beforeEach
 * opens a new client with one hero and position 1 in the guild. It also holds the line, so
 * requests are recorded but get no answer until a test releases them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { guildRows } from '#server/features/guild/guildRows';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { GuildMsg, type Pt_Faction_info, type Pt_New_role } from '#src/proto';
import { GuildApplyListDialog } from './GuildApplyListDialog';
import { GuildListView } from './GuildListView';
import { GuildMissionView } from './GuildMissionView';
import { GuildModel } from './GuildModel';
import { GuildSkillView } from './GuildSkillView';
import { GuildTipDialog } from './GuildTipDialog';
import { GuildConst } from './guildConst';
import { MissionState } from './missionStates';

const res = { result: 1, param: [] };
const HERO = 70;

const showNetError = vi.fn();

/**
 * Sets the player's position and guild. 0 for both stands for a player without a guild; be(1) puts
 * him in guild 7.
 */
const be = (position: number, faction_id = 7): void => {
  m.guild_m.state.myGuildState = { res, faction_id, position, state: 0, faction_lv: 1 };
};

let client: Client;

beforeEach(async () => {
  client = await openClient(guildRows);
  m.role_m.rolesMapInit({
    hero_list: [{ id: HERO, hero_id: 1, index_id: 1, grade: 5, hero_name: 'ann' }],
    military_lv: 1,
  });
  override({ YMain: { plyId: 1, getMoney: () => 50 }, netMgr: { showNetError: showNetError.mockClear() } });
  vi.spyOn(m.main_m, 'updateBtnById');
  be(1);
  // The server knows nothing of the state that these tests make up.
  client.line.hold();
});

/** Ids and bodies of the requests sent. */
const requests = () => client.line.sent;

/**
 * The combat power doubles as the faction_id, so a request can be traced to its row: 30 is 乙. Only
 * a guild with apply_state 0 gets a power limit, 5.
 */
const guild = (faction_name: string, faction_lv: number, total_combat: number, apply_state = 1): Pt_Faction_info => ({
  faction_name,
  faction_lv,
  total_combat,
  apply_state,
  create_time: 0,
  role_sum: 2,
  faction_id: total_combat,
  need_combat: apply_state === 0 ? 5 : 0,
  role_id: 9,
  role_name: '',
});

test('guilds are sorted by level and power, and each row has the action open to the player', async () => {
  be(0, 0);
  // Level comes first and power second: 丙 leads with level 2 despite its 20, then 乙 with 30 comes
  // before 甲 with 10.
  const guilds = [guild('甲', 1, 10), guild('乙', 1, 30, 2), guild('丙', 2, 20, 0)];
  vi.spyOn(GuildModel, 'guildListData', 'get').mockReturnValue(guilds);
  const { guild_list, box_no_guild, btn_dis_guild } = (await m.uiMgr.showUI(GuildListView))!.ui;
  pass(40);
  expect([box_no_guild.visible, btn_dis_guild.visible]).toEqual([true, false]);
  expect(textsOf(guild_list)).toEqual([
    '1',
    '丙',
    '2/20',
    '5万',
    '申 请',
    '2',
    '乙',
    '2/3',
    '无限制',
    '撤 销',
    '3',
    '甲',
    '2/3',
    '无限制',
    '申 请',
  ]);
  // The press on 丙, with apply_state 0, sends nothing. 乙 has 2 and is cancelled, 甲 has 1 and is
  // applied for, which gives the two requests below in row order.
  for (const place of [0, 1, 2]) press(guild_list.getCell(place)!.getChildByName('guild_apply')!);
  expect(requests()).toEqual([
    [GuildMsg.CS_GUILD_APPLY_CANCEL, { faction_id: 30, role_id: 1 }],
    [GuildMsg.CS_GUILD_APPLY, { faction_id: 10 }],
  ]);
});

test('a technology can be learned once the research centre has opened it', async () => {
  const skill_list = [{ skill_id: 101, skill_lv: 0, build_lv: 1 }];
  m.guild_m.state.skills = {
    res,
    hero_skill_list: [{ hero_id: HERO, skill_list }],
    build_lv: 1,
    my_contribute: 50,
    funds: 0,
    hall_lv: 1,
  };
  const { ui } = (await m.uiMgr.showUI(GuildSkillView))!;
  pass(40);
  expect([ui.notice.visible, ui.consume.visible]).toEqual([false, true]);
  // The second entry needs research centre level 2, but build_lv is 1, so the notice replaces the
  // cost.
  ui.skill_list.selectedIndex = 1;
  pass(40);
  expect([ui.notice.text, ui.notice.visible, ui.consume.visible]).toEqual(['研发中心2级解锁该科技', true, false]);
  expect([GuildSkillView.idConcat(101, 5), GuildSkillView.idConcat(101, 12)]).toEqual(['10105', '10112']);
});

test('missions beyond the limit of the hall are locked until one is given up', async () => {
  const mission = (uuid: string, task_state: MissionState) => ({
    uuid,
    task_state,
    task_id: 1,
    end_time: 100,
    accelerate_times: 0,
  });
  // Mission a alone fills the limit that hall_lv 1 allows, so b cannot be accepted although it is
  // open.
  const task_list = [mission('a', MissionState.running), mission('b', MissionState.open)];
  m.guild_m.state.missions = { res, task_list, hall_lv: 1, my_contribute: 0, remain_free_times: 0 };
  const view = (await m.uiMgr.showUI(GuildMissionView))!;
  pass(40);
  expect(textsOf(view.ui.mission_list.getCell(1)!)).toContain('(任务已接满)');
  expect(view.ui.btn_refresh2.enabled).toBe(false);
  // The task_state of a still says running, so it is this call that frees the place, and
  // refreshView then offers b again.
  GuildMissionView.delGetMissionItem('a');
  view.refreshView();
  pass(40);
  expect(textsOf(view.ui.mission_list.getCell(1)!)).toContain('接  取');
});

const member: Pt_New_role = {
  faction_name: '',
  faction_role_name: '',
  role_combat: 0,
  contribution_value: 0,
  is_online: 0,
  position: 4,
  faction_role_id: 9,
};

// The last column is the position held at the second press. Choice 0 depends on the position for
// which the dialog was opened: it sends 1 for the master and 3 for a deputy. The last row turns
// the deputy into the master in between and still expects 3.
test.each([
  ['the master hands the guild over', 1, 0, { sum: 1, position: 1 }],
  ['the master appoints a member', 1, 3, { sum: 2, position: 4 }],
  ['a deputy appoints an elder', 2, 0, { sum: 2, position: 3 }],
  ['a deputy who becomes the master meanwhile does so too', 2, 0, { sum: 2, position: 3 }, 1],
])('%s', async (_, own, choice, expected, later = own) => {
  be(own);
  m.guild_m.state.myGuildData = undefined;
  await m.guild_m.control.showGuildTip(GuildConst.TIP_APPOINT, member);
  const { radio_check, btn_ok } = m.uiMgr.getUI(GuildTipDialog)!.ui;
  press(btn_ok);
  expect(requests(), 'nothing is chosen').toEqual([]);
  radio_check.selectedIndex = choice;
  be(later);
  press(btn_ok);
  expect(requests()).toEqual([[GuildMsg.appoint, { role_id: 9, ...expected }]]);
});

// Both results are failures and show an error once, but only 836 also removes the row.
test.each([
  ['stays when the guild is full', 825, 1],
  ['is removed when the player has joined another guild', 836, 0],
])('an application %s', async (_, result, left) => {
  const apply_list = [{ apply_name: '安安', apply_id: 9, apply_time: 0, combat: 0 }];
  m.guild_m.control.ApplyData = { res, apply_list, auto_examine: 0, combat: 0 };
  const { ui } = (await m.uiMgr.showUI(GuildApplyListDialog))!;
  pass(40);
  press(ui.apply_list.getCell(0)!.getChildByName('btn_yes')!);
  client.line.stubReply(GuildMsg.CS_GUILD_AGREE, result);
  await client.line.release();
  // requestDealApply updates the button after it has dealt with the list, so once this call is
  // seen the list can be checked.
  await vi.waitFor(() => expect(m.main_m.updateBtnById).toHaveBeenCalled());
  expect(ui.apply_list.array).toHaveLength(left);
  expect(showNetError).toHaveBeenCalledOnce();
});

test.each([
  ['', 0],
  ['15', 15],
  ['-3', 0],
  ['abc', 0],
])('the power limit for applicants is read from the input "%s"', async (text, need_combat) => {
  const settings = { res, apply_list: [], auto_examine: 1, combat: 3 };
  await m.guild_m.control.showGuildTip(GuildConst.TIP_APPLY_SET, settings);
  const { text_power, btn_ok } = m.uiMgr.getUI(GuildTipDialog)!.ui;
  // The current limit of 3 is filled in first, so the empty case really replaces a value.
  expect(text_power.text).toBe('3');
  text_power.text = text;
  press(btn_ok);
  expect(requests()).toEqual([[GuildMsg.CS_GUILD_APPLY_SET, { need_combat, auto: 1 }]]);
});
