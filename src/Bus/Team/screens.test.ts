/*
 * Checks what the window's pages display and which presenter methods their buttons call. Each test
 * opens the window with `open`, feeds it data directly and replaces presenter methods with spies,
 * so a press is judged by the recorded call and not by a server's reply. Time moves only through
 * `pass`, which the tests call before they read lists or the refresh countdown.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { List } from '#engine';
import { openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { childrenOf } from '#src/ui/children';
import { TeamUIView } from './TeamUIView';
import type { MemberItem, MemberSlot } from './teamItems';

beforeEach(async () => {
  await openClient({
    cfg_instance: [11, 18, 20].map((instance_type) => ({
      instance_type,
      instance_name: `副本${instance_type}`,
      form_team: 1,
    })),
  });
  // Makes member 1 the local player, so that row 1 of the member list offers leaving and the other
  // rows offer removal.
  override({ YMain: { plyId: 1 } });
});

async function open(): Promise<TeamUIView> {
  const view = (await m.uiMgr.showUI(TeamUIView))!;
  // A pause of 2 seconds replaces the default of 30, which keeps the refresh test short.
  view.initTeamUIView(m.team_m, m.team_m.model.teamCopyItems, 2);
  return view;
}

const member = (plyId: number, more: Partial<MemberItem> = {}): MemberItem => ({
  plyId,
  nickName: `玩家${plyId}`,
  power: 123_456,
  icon: undefined,
  isOnline: true,
  isCaptain: false,
  ...more,
});

test('only the captain has the buttons, and an empty place invites players', async () => {
  const view = await open();
  const slots: MemberSlot[] = [member(1, { isCaptain: true }), member(2, { isOnline: false }), null];
  m.team_m.model.isCaptain = true;
  view.showTeamStateView(m.team_m.model.teamCopyItems[1]);
  view.updateTeamMemberList(slots);
  pass(40);
  const { list_members, box_captain, txt_captainOnly, page_members, combo_copy } = view.ui;
  expect(textsOf(combo_copy)).toEqual(['副本18']);
  // A power of 123456 is shown in units of ten thousand without the rest, as 12. The null slot
  // adds only the invite label at the end.
  expect(textsOf(list_members)).toEqual([
    '玩家1',
    '总战力:12万',
    '队长',
    '退出',
    '玩家2(离线)',
    '总战力:12万',
    '请出队伍',
    '邀请入队',
  ]);
  expect([box_captain.visible, txt_captainOnly.visible]).toEqual([true, false]);
  const invite = vi.spyOn(m.team_m, 'showCanInvitePlayers').mockResolvedValue();
  // Cell 2 is the null slot, so its button leads to the players who can be invited.
  press(childrenOf(list_members.getCell(2)!).btn);
  expect(invite).toHaveBeenCalledOnce();
  // The same slots are shown again and only the model's flag differs, which proves that the
  // captain's controls follow the model and not the rows.
  m.team_m.model.isCaptain = false;
  view.updateTeamMemberList(slots);
  expect([box_captain.visible, txt_captainOnly.visible]).toEqual([false, true]);
  view.hideTeamUIView();
  expect([page_members.visible, view.isShow()]).toEqual([false, false]);
});

test('teams are listed by copy, and the list can be refreshed again after a pause', async () => {
  const view = await open();
  const team = { id: 5, copyShortName: '', captainNick: '阿铁', captainPower: 123_456, memberNum: 3, max: 4 };
  const teams = vi.spyOn(m.team_m, 'getTeamDatas').mockReturnValue([{ ...team, isApplyed: false }]);
  const apply = vi.spyOn(m.team_m, 'applyEnterTeam').mockResolvedValue(true);
  const refresh = vi.spyOn(m.team_m, 'refreshTeamList').mockResolvedValue();
  const create = vi.spyOn(m.team_m, 'createTeam').mockResolvedValue();
  view.showTeamListStateView();
  pass(200);
  const { list_copies, list_teams, btn_refresh, btn_create } = view.ui;
  // The three copies fill two rows; the first row holds 11 and 18.
  expect(list_copies.array).toHaveLength(2);
  // No copy was passed to `showTeamListStateView`, so the first one, 11, is chosen.
  expect(teams).toHaveBeenLastCalledWith(11);
  expect(textsOf(list_teams)).toEqual(['阿铁', '123456', '3/4', '申请加入']);
  press(list_teams.getCell(0)!.getChildByName('btn')!);
  expect(apply).toHaveBeenCalledWith(5);
  // Nothing is awaited after the press, so the label has to change without waiting for the request
  // to resolve.
  expect(textsOf(list_teams).at(-1)).toBe('已申请');
  press(btn_create);
  expect(create).toHaveBeenCalledWith(11);

  const copies = list_copies.getCell(0)!.getChildByName('cells') as List;
  // 18 comes first because 11 is already chosen; in this order both presses change the choice.
  for (const [place, copy] of [
    [1, 18],
    [0, 11],
  ] as const) {
    press(copies.getCell(place)!);
    pass(40);
    expect(teams).toHaveBeenLastCalledWith(copy);
    expect(view.ui.img_copy.parent, 'the mark moves to the chosen copy').toBe(copies.getCell(place));
  }

  press(btn_refresh);
  press(btn_refresh);
  // The second press falls into the pause, so just one request is counted and the countdown starts
  // at 2.
  expect([refresh.mock.calls.length, btn_refresh.label]).toEqual([1, '刷新(2)']);
  pass(2100);
  // After 2.1 seconds the count has reached 0, but the button stays locked until the next tick, in
  // the third second.
  expect([btn_refresh.label, btn_refresh.mouseEnabled]).toEqual(['刷新(0)', false]);
  pass(1000);
  expect([btn_refresh.label, btn_refresh.mouseEnabled]).toEqual(['刷新', true]);
});

test('switching the power limit on sends the shown limit', async () => {
  const view = await open();
  const change = vi.spyOn(m.team_m, 'changePowerLimit').mockResolvedValue();
  view.showTeamStateView(undefined);
  view.showApplyListPopView();
  view.updatePowerLimitShow(false, 50);
  pass(40);
  // The switch was shown as off with a limit of 50, so one press sends true and 50. The single
  // recorded call also proves that `updatePowerLimitShow` sends nothing itself.
  press(view.ui.check_limit);
  expect(change.mock.calls).toEqual([[true, 50]]);
});

test('the ready check names its copy and shows its members in the middle', async () => {
  const view = await open();
  view.showSureEnterStateView('团队试炼');
  // The first member is both captain and ready, the second is neither, so only the first row
  // carries the two extra labels.
  const answers = [true, false].map((isSure, index) => ({ ...member(index + 1), isSure, isCaptain: isSure }));
  // The countdown is not known at -1, so the seconds stay blank.
  view.updateSureMemberList(-1, answers);
  view.updateSurePopViewBtns(true);
  pass(40);
  const { box_tip, list_ready, txt_seconds, btn_agree, btn_refuseOnly, page_ready } = view.ui;
  expect(textsOf(box_tip).join('')).toBe('队长发起进入团队试炼副本，是否同意？');
  expect(textsOf(list_ready)).toEqual(['队长', '准备', '玩家1', '总战力', '123456', '玩家2', '总战力', '123456']);
  // A precision of 0 accepts a difference of less than half a pixel between each node's middle and
  // 306.
  for (const node of [box_tip, list_ready]) expect(node.x + node.width / 2).toBeCloseTo(306, 0);
  expect([txt_seconds.text, btn_agree.visible, btn_refuseOnly.visible]).toEqual(['', false, true]);
  const refuse = vi.spyOn(m.team_m, 'dealyReady').mockResolvedValue();
  press(btn_refuseOnly);
  press(view.ui.page_ready_closeBtn);
  // The button and the frame's close button each refuse once, and the latter also hides the page.
  expect([refuse.mock.calls, page_ready.visible]).toEqual([[[false], [false]], false]);
});
