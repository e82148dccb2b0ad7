/*
 * Checks the guild's state, pages and dialogs on a test client that is opened afresh before each
 * test. Tests that need the guild opened raise onFuncOpen and let the client come to rest before
 * they act, either by requests of the model or by messages pushed as if from the server. The
 * remaining ones feed small helpers such as menuFor, byPresence and mostSpeedUps with values
 * directly.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stage } from '#engine';
import { Currency, giveAssets, pay } from '#server/features/assets';
import { guildRows } from '#server/features/guild/guildRows';
import { type Client, openClient, override, pass, textsOf } from '#src/game/testClient';
import { GuildMsg, type Pt_Faction_info } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { boxRewards } from './boxRewards';
import { GuildHallView } from './GuildHallView';
import { byPresence, GuildInfoView, menuFor } from './GuildInfoView';
import { GuildListView } from './GuildListView';
import { mostSpeedUps } from './GuildMissionView';
import { GuildTipDialog } from './GuildTipDialog';
import { GuildConst } from './guildConst';

/**
 * The same id as guildViews.system.
 */
const opened = { view_id: 391901 };
/** States of an application in the list of guilds. */
const [CAN_APPLY, HAS_APPLIED] = [1, 2];
/**
 * The result equals GuildConst.SUCCES, so messages that carry it count as successful.
 */
const res = { result: 1, param: [] };
/**
 * Looks up just these three views, so an open GuildBossView would not be listed.
 */
const shown = () =>
  (['GuildListView', 'GuildSystemView', 'GuildInfoView'] as const).filter((name) => m.uiMgr.isShowing(name));

let client: Client;

beforeEach(async () => {
  client = await openClient({ cfg_functionopen: [], ...guildRows });
  vi.spyOn(m.common_tips, 'showTipsDialog');
});

const pages = () => m.guild_m.config.tabBtns?.map(({ uiKey }) => uiKey);
const tips = () => client.showTip.mock.calls.map(([text]) => text);

test('a player founds a guild and disbands it', async () => {
  const { guild_m } = m;
  m.gEventMgr.event('onFuncOpen', opened);
  await vi.waitFor(() => expect(m.guild_m.state.myGuildState).toBeDefined());
  // The red dot is on although the player has no guild yet.
  expect([guild_m.isGuild, guild_m.guildName, guild_m.showGuildDot()]).toEqual([false, '', true]);
  await guild_m.showGuildInfoView();
  await client.idle();
  expect([pages(), shown()]).toEqual([['GuildListView'], ['GuildListView']]);

  await guild_m.control.requestCreateGuild('晨星');
  await client.idle();
  expect([guild_m.isGuild, guild_m.guildName, guild_m.guildpos]).toEqual([true, '晨星', 1]);
  // Founding adds three pages before the list and also moves the player from the list to the
  // system page.
  expect([pages(), shown()]).toEqual([
    ['GuildSystemView', 'GuildInfoView', 'GuildBossView', 'GuildListView'],
    ['GuildSystemView'],
  ]);

  // Forgets the calls for help, so the dialog has to fetch them itself. An empty list proves that
  // a reply was stored, where undefined would mean nobody asked.
  m.guild_m.state.calls = undefined;
  await guild_m.showGuildQuickenDialog();
  expect(m.guild_m.state.calls, 'a link may open the dialog before anything else asked').toMatchObject({
    accelerate_list: [],
  });

  // The request to quit leaves a master's membership untouched, so the guild still exists for the
  // disbanding below.
  await guild_m.model.requestQuitGuild();
  expect(guild_m.isGuild, 'a master hands the guild over first').toBe(true);
  await guild_m.model.requestDisGuild();
  expect([guild_m.isGuild, guild_m.guildName, pages()]).toEqual([false, '', ['GuildListView']]);
  expect(tips().at(-1)).toBe('解散成功');
});

test('a double tap applies to a guild and does not take the application back', async () => {
  m.gEventMgr.event('onFuncOpen', opened);
  await client.idle();
  await m.guild_m.showGuildInfoView();
  await client.idle();
  pass(1000);
  const { guild_list } = m.uiMgr.getUI(GuildListView)!.ui;
  // Reads the states anew on each call, since replies change them between the taps and the check.
  const states = () => guild_list.array.map((guild) => (guild as Pt_Faction_info).apply_state);
  // The one before admits everybody at once.
  const row = states().lastIndexOf(CAN_APPLY);
  const { guild_apply } = childrenOf(guild_list.getCell(row)!);
  // The pointer works in stage coordinates, so the middle of the button is converted from its own.
  const { x, y } = guild_apply.localToGlobal({ x: guild_apply.width / 2, y: guild_apply.height / 2 });
  // The first tap is answered before the second begins, so the second one meets a row that already
  // says HAS_APPLIED.
  for (let tap = 0; tap < 2; tap++) {
    stage.pointer.press(x, y);
    stage.pointer.release(x, y);
    await client.idle();
  }
  expect(states()[row]).toBe(HAS_APPLIED);
});

test('a player who is admitted while naming a guild of their own sees the new one', async () => {
  m.gEventMgr.event('onFuncOpen', opened);
  await client.idle();
  await m.guild_m.showGuildInfoView();
  await m.guild_m.control.showGuildTip(GuildConst.TIP_CREATE);
  // Arrives while the naming dialog is open. A faction_id other than 0 means the player now
  // belongs to a guild, so the dialog has to go.
  await client.push(GuildMsg.SC_GUILD_STATE, { res, faction_id: 7, position: 4, faction_lv: 2, state: 3 });
  await client.idle();
  expect([m.uiMgr.isShowing(GuildTipDialog), m.common_tab.etabView?.curUIKey]).toEqual([false, 'GuildSystemView']);
});

test('the pages keep their order when a member opens the window again', async () => {
  m.gEventMgr.event('onFuncOpen', opened);
  await client.idle();
  await m.guild_m.model.requestCreateGuild('晨星');
  // One visit could not show pages that are added twice or reordered on reopening, so the window
  // is opened twice.
  for (let visit = 0; visit < 2; visit++) {
    await m.guild_m.showGuildInfoView();
    await client.idle();
  }
  expect(pages()).toEqual(['GuildSystemView', 'GuildInfoView', 'GuildBossView', 'GuildListView']);
});

test('the list of members tells what each has contributed in all, and the hall what is left of it', async () => {
  const { player, idle } = client;
  m.gEventMgr.event('onFuncOpen', opened);
  await idle();
  await m.guild_m.model.requestCreateGuild('晨星');
  // Earning 30 and spending 10 sets the two figures apart: the member list must keep the total of
  // 30, the hall must show the remaining 20.
  giveAssets(player, [[Currency.contribution, 30]]);
  pay(player, [[Currency.contribution, 10]]);
  await m.common_tab.showETabViewByType(m.guild_m.config.type, GuildInfoView._name);
  await idle();
  pass(100);
  expect(textsOf(m.uiMgr.getUI(GuildInfoView)!.ui)).toEqual(expect.arrayContaining(['累计贡献', '30']));
  m.guild_m.showGuildHall();
  await idle();
  expect(textsOf(m.uiMgr.getUI(GuildHallView)!.ui)).toEqual(expect.arrayContaining(['我的贡献', '20']));
});

test('an expelled member sees a dialog only if a guild page is open', async () => {
  m.gEventMgr.event('onFuncOpen', opened);
  await client.idle();
  await client.push(GuildMsg.SC_GUILD_STATE, { res, faction_id: 7, position: 4, faction_lv: 2 });
  expect([m.guild_m.isGuild, m.guild_m.guildLv]).toEqual([true, 2]);
  // The summary carries a level but no post or guild id, and must raise the level from 2 to 3 by
  // itself.
  await client.push(GuildMsg.summary, { res, faction_lv: 3 });
  expect(m.guild_m.guildLv, 'the hall was raised').toBe(3);
  // A faction_id of 0 ends the membership. No guild page is open here, so no dialog may follow.
  await client.push(GuildMsg.SC_GUILD_STATE, { res, faction_id: 0, state: 2 });
  expect(m.common_tips.showTipsDialog, 'nobody is disturbed elsewhere').not.toHaveBeenCalled();
  // Makes the system page count as open without opening it. Callers may pass a view's name or its
  // class, so both are reduced to the name.
  override({ uiMgr: { isShowing: (view) => (typeof view === 'string' ? view : view._name) === 'GuildSystemView' } });
  await client.push(GuildMsg.SC_GUILD_STATE, { res, faction_id: 7, position: 4, faction_lv: 2 });
  // Puts in calls for help, so that their removal on expulsion can be seen.
  m.guild_m.state.calls = { res, accelerate_list: [], reward_contribute: 0, hall_lv: 1 };
  await client.push(GuildMsg.SC_GUILD_STATE, { res, faction_id: 0, state: 2 });
  expect(m.guild_m.state.calls, 'nobody is left to be helped').toBeUndefined();
  expect(m.common_tips.showTipsDialog).toHaveBeenCalledWith(expect.objectContaining({ content: '您已被踢出兵团' }));
  // Any result but 1 is a failure, so the guild id 7 in this message must not bring the membership
  // back.
  await client.push(GuildMsg.SC_GUILD_STATE, { res: { result: 6, param: [] }, faction_id: 7 });
  expect([m.guild_m.isGuild, m.guild_m.guildpos]).toEqual([false, undefined]);
});

// The columns are the player's own post, the other member's post and the number of entries. Four
// entries remain where the player has no power over the other, an elder gets one more for a
// member, and a master or deputy gets two more for a deputy.
test.each([
  ['the master on a deputy', 1, 2, 6],
  ['a deputy on another one', 2, 2, 6],
  ['a deputy on the master', 2, 1, 4],
  ['an elder on a member', 3, 4, 5],
  ['a member on a member', 4, 4, 4],
])('the member menu has its entries for %s', (_, own, other, entries) => {
  expect(menuFor(own, other)).toHaveLength(entries);
});

test('members who are online are listed first, then those seen last', () => {
  // An is_online of 0 stands for a member who is online now; larger values sort later, so 600
  // comes before 259200. Equal values are ordered by post, which puts 1 before 2.
  const member = (is_online: number, position: number) => ({
    is_online,
    position,
    faction_name: '',
    faction_role_name: '',
    role_combat: 0,
    contribution_value: 0,
    faction_role_id: is_online,
  });
  const members = [member(259_200, 3), member(0, 2), member(600, 4), member(0, 1)].sort(byPresence);
  expect(members.map(({ is_online, position }) => [is_online, position])).toEqual([
    [0, 1],
    [0, 2],
    [600, 4],
    [259_200, 3],
  ]);
});

test('applications show a red dot only to members who can accept them', () => {
  const apply_list = [{ apply_name: '', apply_id: 1, apply_time: 0, combat: 0 }];
  m.guild_m.control.ApplyData = { res, apply_list, auto_examine: 0, combat: 0 };
  // The same application waits in both rounds, so the post alone decides: an elder (3) sees the
  // dot, a member (4) does not.
  for (const [position, hasDot] of [
    [3, true],
    [4, false],
  ] as const) {
    m.guild_m.state.myGuildState = { res, faction_id: 7, position, state: 0, faction_lv: 1 };
    expect(GuildInfoView.checkApplyDot()).toBe(hasDot);
  }
});

// The columns are the score, the ids already claimed and the expected position, counted from 0.
// Claims move the position, the score does not: 9 and 10 both give 0, claiming id 1 gives 1, and
// with 1 and 2 claimed nothing is left.
test.each([
  [9, [], 0],
  [10, [], 0],
  [10, [1], 1],
  [30, [1], 1],
  [30, [1, 2], undefined],
])('with a score of %d and %j claimed the next reward is %s', (treasure_integral, claimed, next) => {
  expect(boxRewards.next({ treasure_integral, integral_state: claimed.map((integral_id) => ({ integral_id })) })).toBe(
    next,
  );
});

test('the limit of speed-ups follows the VIP grade', () => {
  override({ vip: { vipGrade: 3 } });
  // Each pair is a grade and its limit. Grade 3 reaches the pairs for 0 and 3 but not 6, so the
  // limit is 4.
  expect(
    mostSpeedUps([
      [0, 3],
      [3, 4],
      [6, 5],
    ]),
  ).toBe(4);
  // Grade 3 is below the only pair's 4, and without a matching pair the limit is 0.
  expect(mostSpeedUps([[4, 3]])).toBe(0);
});
