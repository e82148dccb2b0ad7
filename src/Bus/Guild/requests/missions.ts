/*
 * Runs the guild missions and the help that guild mates give each other. Two stores are involved:
 * state.missions holds the player's missions and state.calls the calls for help. Replies are
 * written there first, and the views and buttons are refreshed afterwards, by redraw for the
 * missions and by showSpeedUpButton for the calls. Apart from requestMission, which fills its
 * store, a handler stops when the data it would change is missing.
 */
import { set } from '#engine';
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { MainButton } from '#src/config/buttonIds';
import { ask, askFor, isFine } from '#src/framework/network/replies';
import { GuildMissionMsg, type Id } from '#src/proto';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { showDone } from '#src/ui/tips/showDone';
import { GuildMissionView } from '../GuildMissionView';
import { GuildQuickenDialog, SPED_UP } from '../GuildQuickenDialog';
import { GuildSystemView } from '../GuildSystemView';
import { updateGuildButton } from '../guildTips';
import { MissionState } from '../missionStates';

/** Redraws the missions and the red dots that depend on them. */
function redraw(): void {
  m.uiMgr.shownUI(GuildMissionView)?.refreshView();
  m.uiMgr.shownUI(GuildSystemView)?.refreshInfo();
  updateGuildButton();
}

export async function requestMission(): Promise<void> {
  const reply = await askToOpen(GuildMissionView, ask(GuildMissionMsg.list, {}));
  if (!reply || !isFine(reply)) return;
  m.guild_m.state.missions = reply;
  await m.uiMgr.showUI(GuildMissionView);
}

/** `kind`: 1 is free, 2 is paid. */
export async function requestMissionRefresh(kind: number): Promise<void> {
  const reply = await askFor(GuildMissionMsg.refresh, { falg_id: kind });
  if (!reply || !m.guild_m.state.missions) return;
  // The second tap of a double tap would pay for another refresh.
  catchSecondTap();
  m.guild_m.state.missions.task_list = reply.task_list;
  redraw();
  showDone('刷新成功');
}

/** `action`: 1 accepts, 2 gives up, 3 calls the others for help. */
export async function requestMissionBnt(action: number, uuid: string, missionId: number): Promise<void> {
  const reply = await askFor(GuildMissionMsg.takeOrAbandon, { falg_id: action, uuid, task_id: missionId });
  if (!reply) return;
  const mission = m.guild_m.state.missions?.task_list.find((one) => one.uuid === reply.uuid);
  if (!mission) return;
  // The button that accepts a mission is then the one that gives it up.
  catchSecondTap();
  // The reply's falg_id is the mission's new state, unlike the one sent, which is the action.
  // Accepting sends 1, and when 2 comes back the mission is running.
  mission.task_state = reply.falg_id;
  // Both states mean the mission is under way, so its end time is taken over and its speed-ups
  // count from 0 again.
  if (reply.falg_id === MissionState.running || reply.falg_id === MissionState.helped) {
    set(mission, { end_time: reply.end_time, accelerate_times: 0 });
  }
  // Open again means the mission was given up, so GuildMissionView has to forget it as well;
  // otherwise it would still count towards the limit.
  if (reply.falg_id === MissionState.open) GuildMissionView.delGetMissionItem(uuid);
  redraw();
}

export async function requestMissionGetReward(uuid: string): Promise<void> {
  const reply = await askFor(GuildMissionMsg.claimReward, { uuid });
  if (!reply || !m.guild_m.state.missions) return;
  const { task_list, my_contribute } = reply;
  set(m.guild_m.state.missions, { task_list, my_contribute });
  redraw();
}

/** Shows the main screen's speed-up button while any guild mate can be helped. */
export function showSpeedUpButton(): void {
  const speedUp = MainButton.guildSpeedUp;
  // Missing calls and an empty list count alike: both make the condition falsy and switch the
  // button off.
  if (m.guild_m.state.calls?.accelerate_list.length) m.main_m.activeBtn(speedUp);
  else m.main_m.unActiveBtn(speedUp);
  m.main_m.updateBtnById(speedUp);
}

function drop(uuid: string): void {
  const data = m.guild_m.state.calls;
  // Builds a new array, so a reference taken earlier would still hold the dropped call.
  if (data) data.accelerate_list = data.accelerate_list.filter((call) => call.uuid !== uuid);
}

export async function requestQuicken(uuid: string, memberId: Id): Promise<void> {
  const reply = await askFor(GuildMissionMsg.speedUp, { uuid, role_id: memberId });
  const data = m.guild_m.state.calls;
  if (!data) return;
  if (reply) {
    data.reward_contribute = reply.my_contribute;
    const call = data.accelerate_list.find((one) => one.uuid === uuid);
    if (call) set(call, { accelerate_state: SPED_UP, accelerate_times: call.accelerate_times + 1 });
    // The dialog shows the call as done until it is drawn again.
    m.uiMgr.shownUI(GuildQuickenDialog)?.refreshView();
    drop(uuid);
    showDone('加速成功');
  } else {
    // After a failure the call is dropped before the redraw, so it disappears at once instead of
    // being shown as done.
    drop(uuid);
    m.uiMgr.shownUI(GuildQuickenDialog)?.refreshView();
  }
  // With one call left, the drop above leaves 0 and the dialog closes; with two, it stays open for
  // the other.
  if (data.accelerate_list.length === 0) m.uiMgr.hideUI(GuildQuickenDialog);
  showSpeedUpButton();
}

export async function requestAllQuicken(): Promise<void> {
  const reply = await askFor(GuildMissionMsg.speedUpAll, {});
  const data = m.guild_m.state.calls;
  if (!reply || !data) return;
  set(data, { accelerate_list: reply.accelerate_list, reward_contribute: reply.my_contribute });
  m.uiMgr.hideUI(GuildQuickenDialog);
  showSpeedUpButton();
  showDone('加速成功');
}
