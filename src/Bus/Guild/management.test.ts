/*
 * Plays the guild's features by pressing nodes of the real views, then compares what the views
 * show with the objects of a server that the test can reach directly. Most tests begin with found,
 * which leaves the player as master of a new guild. Other players enter through server.enter and
 * act by sending requests. Replies and redraws take time, so each act is followed by settle, or by
 * polling, before anything is read.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { type Button, type DisplayNode, NodeEvent, runCallback } from '#engine';
import { amountOf } from '#server/features/assets';
import { bagOf } from '#server/features/bag/index';
import { runCommand } from '#server/features/gm/commands';
import { guildOf, join } from '#server/features/guild/Guild';
import { pushHall } from '#server/features/guild/hall';
import { pushSummary } from '#server/features/guild/messages';
import { keptStates } from '#server/game/keptState';
import { second } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { TipsDialogUIViewV2 } from '#src/Bus/CommonTips/TipsDialogUIViewV2';
import { chatChannelType } from '#src/Bus/Main/playerTypes';
import { MainButton } from '#src/config/buttonIds';
import { gmOrderOf } from '#src/config/gmLine';
import { DateUtil } from '#src/framework/time/DateUtil';
import { openDevelopedClient, pass, press, textsOf } from '#src/game/testClient';
import {
  ChatMsg,
  GuildBoxMsg,
  GuildHallMsg,
  GuildMsg,
  GuildSkillMsg,
  type Pt_New_role,
  type Pt_task_list,
} from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { GuildApplyListDialog } from './GuildApplyListDialog';
import { GuildBoxView } from './GuildBoxView';
import { GuildHallView } from './GuildHallView';
import { GuildInfoView } from './GuildInfoView';
import { GuildListView } from './GuildListView';
import { GuildMissionView } from './GuildMissionView';
import { GuildSkillView } from './GuildSkillView';
import { GuildStoreView } from './GuildStoreView';
import { GuildSystemView } from './GuildSystemView';
import { GuildTipDialog } from './GuildTipDialog';
import { GuildConst, GuildPage } from './guildConst';
import { MissionState } from './missionStates';

/**
 * Looks the dialog up on each use, because it is opened and closed several times within a test. It
 * throws if the dialog is not there.
 */
const dialog = () => m.uiMgr.getUI(GuildTipDialog)!.ui;

/** Founds a guild through the list's dialog. */
async function found() {
  const client = await openDevelopedClient();
  // Boxes expire by the device's clock.
  client.server.clock.now = Date.now();
  // Waits for messages, lets 100 of client time pass for delayed redraws, then waits for whatever
  // those set off.
  const settle = async () => {
    await client.idle();
    pass(100);
    await client.idle();
  };
  const tap = async (node: DisplayNode) => {
    press(node);
    await settle();
  };
  await m.guild_m.showGuildInfoView();
  await settle();
  await tap(m.uiMgr.getUI(GuildListView)!.ui.btn_create);
  // The price is read while the dialog is still open, since confirming closes it. The balance must
  // later equal this remainder exactly.
  const left = m.YMain.Diamond - Number(dialog().create_num.text);
  dialog().text_input.text = '晨星';
  await tap(dialog().btn_ok);
  expect([m.guild_m.guildName, m.YMain.Diamond, m.uiMgr.isShowing(GuildTipDialog)]).toEqual(['晨星', left, false]);
  return { ...client, settle, tap };
}

test('a master writes the bulletin, admits an applicant, promotes and expels them', async () => {
  const { server, world, player, settle, tap } = await found();
  await m.common_tab.showETabViewByType(m.guild_m.config.type, GuildInfoView._name);
  await settle();
  const { btn_alter, btn_apply, guild_bulletin, member_list, member_operat, vbox } = m.uiMgr.getUI(GuildInfoView)!.ui;

  await tap(btn_alter);
  dialog().text_bulletin.text = '今晚\n集合';
  // Setting the text from code is followed by the event that typing would raise. The line break is
  // gone from the published bulletin, so two lines become 今晚集合.
  dialog().text_bulletin.event(NodeEvent.INPUT);
  await tap(dialog().btn_ok);
  expect(guild_bulletin.text).toBe('今晚集合');

  const applicant = await server.enter('bob', '贝贝');
  const bob = world.playerOfAccount('bob')!;
  runCommand(bob, gmOrderOf('develop'));
  await applicant.ask(GuildMsg.CS_GUILD_APPLY, { faction_id: guildOf(player)!.id });
  await tap(btn_apply);
  const { apply_list, btn_all_yes } = m.uiMgr.getUI(GuildApplyListDialog)!.ui;
  expect(textsOf(apply_list)).toContain('贝贝');
  await tap(btn_all_yes);
  // Checks both sides: the server counts bob as a member, and the open dialog has emptied its
  // list.
  expect([guildOf(bob), apply_list.array]).toEqual([guildOf(player), []]);

  // Searches by id each time, as a promotion can move the row. After the expulsion the search
  // gives -1.
  const row = () => member_list.array.findIndex((one) => (one as Pt_New_role).faction_role_id === bob.id);
  // Calls the list's mouse handler directly with a made-up event and the row's index, which opens
  // the member menu without aiming at a cell.
  const pressRow = () =>
    runCallback(member_list.mouseHandler, [{ kind: NodeEvent.DOWN, stageX: 300, stageY: 600 }, row()]);
  // Opens the menu anew for each choice and finds the entry by its label, since the number of
  // entries depends on both posts.
  const choose = async (label: string) => {
    pressRow();
    await tap(vbox.children.find((button) => (button as Button).label === label)!);
  };
  await choose('任 命');
  // Choice 1 appoints a deputy; choice 0, used in the next test, hands over the guild.
  dialog().radio_check.selectedIndex = 1;
  await tap(dialog().btn_ok);
  expect(textsOf(member_list.getCell(row())!)).toEqual(expect.arrayContaining(['贝贝', '副团长']));

  pressRow();
  // The start of a scroll has to close the menu, which would otherwise stay beside a row that has
  // moved away.
  member_list.scrollBar!.event(NodeEvent.DRAG_START);
  expect(member_operat.visible, 'after a scroll').toBe(false);

  await choose('踢出兵团');
  expect([guildOf(bob), row()]).toEqual([undefined, -1]);
});

test('a master can hand the guild over and then leave it to the others', async () => {
  const { server, world, player, settle, tap } = await found();
  const guild = guildOf(player)!;
  await server.enter('bob', '贝贝');
  const bob = world.playerOfAccount('bob')!;
  // Puts bob into the guild on the server directly, since applying and admitting are not the
  // subject here.
  join(guild, bob);
  await m.guild_m.control.showGuildTip(GuildConst.TIP_APPOINT, { faction_role_id: bob.id, faction_role_name: '贝贝' });
  dialog().radio_check.selectedIndex = 0;
  await tap(dialog().btn_ok);
  await m.guild_m.showGuildView(GuildPage.list);
  await settle();
  const { btn_dis_guild } = m.uiMgr.getUI(GuildListView)!.ui;
  // The button offers to leave, not to disband, which shows that the client knows it is no longer
  // master.
  expect(btn_dis_guild.label).toBe('退出兵团');
  await tap(btn_dis_guild);
  await tap(m.uiMgr.getUI(TipsDialogUIViewV2)!.ui.btn_confirm);
  // The guild outlives its founder: the player is out, and bob is still in the same guild object.
  expect([guildOf(player), guildOf(bob)]).toEqual([undefined, guild]);
});

test('the open hall and its upgrade dialog show what the others donate', async () => {
  const { player, settle, tap } = await found();
  await m.guild_m.showGuildInfoView();
  await m.guild_m.model.requestHallInfo();
  await settle();
  const { hall_exp_label, btn_hall_up } = m.uiMgr.getUI(GuildHallView)!.ui;
  await tap(btn_hall_up);
  // The labels also hold text after the number, and parseInt stops there, so "50/200" would give
  // 50.
  const shown = () => [hall_exp_label, dialog().label_hall_exp].map(({ text }) => Number.parseInt(text, 10));
  const [before = 0] = shown();
  const guild = guildOf(player)!;
  // Changes the funds on the server and sends the news without any request by this player. The
  // hall and the dialog above it must both follow from the push alone.
  guild.funds += 50;
  pushHall(guild);
  await settle();
  expect(shown()).toEqual([before + 50, before + 50]);
});

// The columns are the title, the guild's level field on the server, the request that opens the
// view, its upgrade button and the dialog's label. The button is a function because its view does
// not exist until the request has been answered.
test.each([
  [
    'research centre',
    'centreLevel',
    'requestGuildSkill',
    () => m.uiMgr.getUI(GuildSkillView)!.ui.btn_hall_up,
    'skill_lv',
  ],
  ['shop', 'shopLevel', 'requestGuildShop', () => m.uiMgr.getUI(GuildStoreView)!.ui.btn_up, 'store_lv'],
] as const)(
  'the upgrade dialog of the %s follows an upgrade by another officer',
  async (_, level, open, button, label) => {
    const { player, settle, tap } = await found();
    await m.guild_m.model[open]();
    await settle();
    await tap(button());
    expect(dialog()[label].text).toBe('Lv.1');
    const guild = guildOf(player)!;
    // Stands in for another officer's upgrade: the level rises on the server while the dialog is
    // open, and the pushed summary has to turn Lv.1 into Lv.2.
    guild[level]++;
    pushSummary(guild);
    await settle();
    expect(dialog()[label].text).toBe('Lv.2');
  },
);

test('an upgraded research centre leaves the hero who is learning', async () => {
  const { player, settle, line } = await found();
  const guild = guildOf(player)!;
  // Ample funds and a high hall level keep the upgrade from being refused.
  Object.assign(guild, { funds: 1e9, hallLevel: 5 });
  await m.guild_m.model.requestGuildSkill();
  await settle();
  const { h_id } = m.role_m.getRoleByIndex(1)!;
  m.common_tab.selectRoleByHid(h_id);
  await m.guild_m.model.requestGuildSkillBuildUp();
  await settle();
  // Makes sure the upgrade took place, as the check of the hero would prove nothing without it.
  expect(guild.centreLevel).toBe(2);
  const { btn_skill_up } = m.uiMgr.getUI(GuildSkillView)!.ui;
  btn_skill_up.event(NodeEvent.DOWN, { kind: NodeEvent.DOWN, touchId: 0, stopPropagation() {} });
  // Looks at the request that was sent, not at the view: its hero_id shows that the selection
  // survived the refresh after the upgrade.
  expect(line.bodies(GuildSkillMsg.upgrade).map(({ hero_id }) => hero_id)).toEqual([h_id]);
});

test('a mission can be given up, and pays once its time is over', async () => {
  const { server, world, player, settle, tap } = await found();
  await m.guild_m.model.requestMission();
  await settle();
  const { mission_list } = m.uiMgr.getUI(GuildMissionView)!.ui;
  const row = () => childrenOf(mission_list.getCell(0)!);
  // Reads the row anew on each call, so a state that arrives with a later reply is seen.
  const mission = () => mission_list.array[0] as Pt_task_list;
  const first = mission();
  const { award_drop_id: [award = 0] = [] } = m.st.getGuildMission(first.task_id)!;
  const prize = m.st.getDetailAllItems(award)[0]!.id;
  // The prize may be a currency or an item, so both the balance and the bag are counted.
  const owned = () => amountOf(player, prize) + bagOf(player).count(prize);

  await tap(row().btn1);
  expect(mission().task_state).toBe(MissionState.running);
  await tap(row().btn2);
  // Giving up needs a confirmation, unlike starting.
  await tap(m.uiMgr.getUI(TipsDialogUIViewV2)!.ui.btn_confirm);
  expect(mission().task_state).toBe(MissionState.open);

  await tap(row().btn1);
  // The clock counts milliseconds and end_time seconds, hence the factor. The extra 60 seconds put
  // the clock safely beyond the end.
  server.clock.now += 1000 * (mission().end_time + 60);
  // Moving the clock triggers nothing by itself, so the server's tick is raised by hand to finish
  // the mission.
  second.happen(world);
  await settle();
  expect(mission().task_state).toBe(MissionState.done);
  const before = owned();
  await tap(row().btn1);
  // Compares by uuid, which names this one mission, while task_id only points to its row in the
  // table.
  expect(mission_list.array).not.toContainEqual(expect.objectContaining({ uuid: first.uuid }));
  expect(owned()).toBeGreaterThan(before);
});

test("a member takes the guild's boxes one by one or all at once", async () => {
  const { settle, tap, push } = await found();
  await m.guild_m.model.requestGuildBox();
  await settle();
  const { box_list, box_num, btn_get, btn_achievement, box_score, panel, panelBox, nextBox } =
    m.uiMgr.getUI(GuildBoxView)!.ui;
  const count = box_list.array.length;
  // With a single box, taking one and taking all could not be told apart.
  expect(count).toBeGreaterThan(1);

  await tap(box_list.getCell(0)!.getChildByName('btn_get')!);
  expect(box_num.text).toBe(`宝箱数量：${count - 1}`);
  await tap(btn_get);
  expect(box_num.text).toBe('宝箱数量：0');
  // The label could have been set to 0 by the client alone, so the boxes are requested once more.
  await m.guild_m.model.requestGuildBox();
  expect(box_num.text, 'the server agrees').toBe('宝箱数量：0');

  await tap(btn_achievement);
  // The last box that can be pressed lies far enough to the right for the panel to scroll, which
  // the check of place relies on.
  const last = panelBox.children.findLast((node) => node.mouseEnabled)!;
  press(last);
  const [text, place] = [nextBox.innerHTML, panel.hScrollBar!.value];
  expect(place).toBeGreaterThan(0);
  // Sends the same data with another score, as when a mate opens a box. The score must change to 7
  // while the chosen box and the scroll position stay.
  push(GuildBoxMsg.points, { ...m.guild_m.state.achieData!, treasure_integral: 7 });
  await settle();
  expect([box_score.text, nextBox.innerHTML, panel.hScrollBar!.value], "a mate's box leaves the choice alone").toEqual([
    '7',
    text,
    place,
  ]);
});

test('a claimed reward shows as claimed, whatever the player has tapped since', async () => {
  const { player, line, settle, tap } = await found();
  // Sets the score in the server's own kept state, high enough for rewards to be claimed at once.
  const store = keptStates.get(guildOf(player)!)!.get('guild.store') as { score: number };
  store.score = 1_000_000;
  await m.guild_m.model.requestGuildBox();
  const { btn_achievement, btn_box, btn_get, help, box_guild_box, nextBox } = m.uiMgr.getUI(GuildBoxView)!.ui;
  await tap(btn_achievement);
  const first = nextBox.innerHTML;
  // The list request is refused, so the tap on btn_box brings no new list. The claim that follows
  // must still move nextBox on to another reward.
  line.stubReply(GuildBoxMsg.list, Code.busy);
  await tap(btn_box);
  await tap(btn_get);
  expect(nextBox.innerHTML).not.toBe(first);

  line.stubReply(GuildBoxMsg.list);
  // Holds the replies back so that the rules are opened while the list is still on its way. When
  // it arrives, the box panel has to appear all the same.
  line.hold();
  press(btn_box);
  press(help);
  await line.release();
  await settle();
  expect(box_guild_box.visible, 'with the rules open').toBe(true);
});

test('boxes that expire on the open page no longer count', async () => {
  const { settle } = await found();
  await m.guild_m.model.requestGuildBox();
  const { box_list, box_num, red_dot1 } = m.uiMgr.getUI(GuildBoxView)!.ui;
  const look = () => [box_list.array.length, box_num.text, red_dot1.visible, GuildBoxView.checkBoxDot()];
  const { state_list } = m.guild_m.state.boxData!;
  const [first, ...others] = state_list;
  // The server time is in milliseconds and end_time in seconds. Setting it to the present moment
  // makes the first box expire at the next check.
  first!.end_time = DateUtil.serverTime / 1000;
  pass(1000);
  // The dot stays on as long as one box is left: of three boxes, two would remain and still light
  // it.
  expect(look()).toEqual([others.length, `宝箱数量：${others.length}`, true, true]);
  for (const box of others) box.end_time = first!.end_time;
  pass(1000);
  await settle();
  expect(look()).toEqual([0, '宝箱数量：0', false, false]);
});

test('the guild button is redrawn when a box expires', async () => {
  await found();
  await m.guild_m.model.requestGuildBox();
  // Closes the page, so the redraw cannot come from its own refresh.
  m.uiMgr.hideUI(GuildBoxView);
  // Fakes nothing but the date, which then stands still until the test moves it, while pass goes
  // on driving the client's timers.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() });
  onTestFinished(() => void vi.useRealTimers());
  // Rounding down and adding 1 puts the end at most one second ahead, but not yet reached.
  m.guild_m.state.boxData!.state_list[0]!.end_time = Math.floor(DateUtil.serverTime / 1000) + 1;
  // Called for its effect, not its answer, once the new end is set. It comes before the spy, so a
  // redraw it might cause is not counted.
  GuildBoxView.checkBoxDot();
  const redraw = vi.spyOn(m.main_m, 'updateBtnById');
  pass(1000);
  expect(redraw).not.toHaveBeenCalled();
  // A step of 1900 ms clears the end wherever within its second the test began. The pass before it
  // must not redraw, as the date had not moved.
  vi.setSystemTime(Date.now() + 1900);
  pass(1000);
  expect(redraw).toHaveBeenCalledWith(MainButton.guild);
});

test('a new member sees the boxes and what mates do, and after leaving no longer the guild’s chat', async () => {
  // Does not use found, since this player joins a guild instead of founding one.
  const { server, world, player } = await openDevelopedClient();
  const mate = await server.enter('bob', '贝贝');
  runCommand(world.playerOfAccount('bob')!, gmOrderOf('develop'));
  const { info_list } = await mate.ask(GuildMsg.CS_GUILD_CREATE, { faction_name: '夜航' });
  await m.guild_m.model.requestApplyGuild(info_list[0]!.faction_id);
  await mate.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});
  await vi.waitFor(() => expect(GuildBoxView.checkBoxDot()).toBe(true));

  m.guild_m.showGuildHall();
  // The view may not exist yet while the check is polled, hence the optional access.
  const funds = () => m.uiMgr.getUI(GuildHallView)?.ui.hall_exp_label.text;
  await vi.waitFor(() => expect(funds()).toMatch(/^0\//));
  await mate.ask(GuildHallMsg.donate, { type: 1 });
  // The first digit changes from 0, so the open hall has followed a donation that this player did
  // not make.
  await vi.waitFor(() => expect(funds()).toMatch(/^[1-9]/));

  const chat = () => m.YMain.getChatTxtByType(chatChannelType.sect);
  await mate.ask(ChatMsg.ChatProto, { chat_type: chatChannelType.sect, type: 1, msg: '集合' });
  await vi.waitFor(() => expect(chat()).toHaveLength(1));
  // The guild's chat is open when the expulsion arrives, so the view itself has to change as well
  // as the stored messages.
  await m.main_m.openChatView(undefined, chatChannelType.sect);
  await mate.ask(GuildMsg.expel, { role_id: player.id });
  await vi.waitFor(() => expect(m.uiMgr.getUI('ChatView')!.ui.txt_join.visible).toBe(true));
  expect(chat()).toEqual([]);
});

test('nothing of the former guild is left in the next one', async () => {
  const { server, world, settle } = await found();
  const { model } = m.guild_m;
  // Opens each page and view, so that they are built and filled with the current guild's data. The
  // second call shows whether any of it stays behind.
  const openAll = async () => {
    for (const page of Object.values(GuildPage)) {
      await m.guild_m.showGuildView(page);
      await settle();
    }
    await model.requestHallInfo();
    await model.requestGuildShop();
    await model.requestGuildSkill();
    await model.requestMission();
    await model.requestGuildBox();
    await settle();
  };
  await openAll();
  // Leaves a donation and a list of applications in the client's state before the guild is
  // disbanded.
  await model.requestHallDonate(1);
  await model.requestApplyList();
  await model.requestDisGuild();
  await settle();

  const mate = await server.enter('bob', '贝贝');
  runCommand(world.playerOfAccount('bob')!, gmOrderOf('develop'));
  const { info_list } = await mate.ask(GuildMsg.CS_GUILD_CREATE, { faction_name: '夜航' });
  await model.requestApplyGuild(info_list[0]!.faction_id);
  await mate.ask(GuildMsg.CS_GUILD_ALL_AGREE, {});
  await settle();
  // Checked before the views are opened again, because their requests would fill the state anew
  // and hide a leftover.
  expect(m.guild_m.state.shop?.faction_gold, 'the donation stays with the former guild').toBeFalsy();
  await openAll();
  const texts = [GuildSystemView, GuildInfoView].map((page) => textsOf(m.uiMgr.getUI(page)!.ui).join());
  for (const text of texts) expect(text).toContain('夜航');
  // The donation had raised the former guild's funds, so a count that starts at 0 belongs to the
  // new one.
  expect(m.uiMgr.getUI(GuildHallView)!.ui.hall_exp_label.text).toMatch(/^0\//);
});
