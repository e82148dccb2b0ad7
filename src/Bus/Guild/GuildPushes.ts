/*
 * Keeps m.guild_m.state in step with the server. Pushes and the initial requests store their data
 * there, then redraw whichever views are showing and, in most cases, the guild button. Membership
 * comes first: a different guild id makes setMembership drop the former guild's data, after which
 * onState fetches what the new guild needs and decides whether to welcome the player or lead him
 * out. GuildModule calls listen when the guild opens and listenToMissions when its missions do.
 */
import { set } from '#engine';
import { chatChannelType } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';
import { onPush } from '#src/framework/network/onPush';
import { ask, isFine } from '#src/framework/network/replies';
import {
  GuildBossMsg,
  GuildBoxMsg,
  GuildHallMsg,
  GuildMissionMsg,
  GuildMsg,
  type Id,
  type Sc_10200017,
  type Sc_10200020,
  type Sc_10200021,
  type Sc_10250001,
  type Sc_10270001,
  type Sc_10310003,
} from '#src/proto';
import { showDone } from '#src/ui/tips/showDone';
import { GuildCampView } from './camp/GuildCampView';
import { GuildApplyListDialog } from './GuildApplyListDialog';
import { GuildBoxView } from './GuildBoxView';
import { GuildHallView } from './GuildHallView';
import { GuildInfoView } from './GuildInfoView';
import { GuildListView } from './GuildListView';
import { GuildMissionView } from './GuildMissionView';
import { GuildQuickenDialog } from './GuildQuickenDialog';
import { GuildTipDialog } from './GuildTipDialog';
import { GuildPage } from './guildConst';
import { updateGuildButton } from './guildTips';
import { MissionState } from './missionStates';
import { fetchBosses } from './requests/boss';
import { refreshBuilding } from './requests/buildings';
import { showSpeedUpButton } from './requests/missions';

/** Events that a membership push can carry. */
const Event = { dissolved: 1, expelled: 2, joined: 3 };

const refreshTabs = (): void => m.common_tab.refreshETabViewBtns();

/** Handles the guild's pushes and the initial requests. */
export class GuildPushes {
  listen(): void {
    // onState and loseState are ordinary methods and need the wrappers to keep `this`. The
    // handlers passed by name below are arrow functions and do not.
    onPush(
      GuildMsg.SC_GUILD_STATE,
      (state) => this.onState(state),
      () => this.loseState(),
    );
    onPush(GuildMsg.summary, this.onSummary);
    onPush(GuildMissionMsg.takeOrAbandon, this.onMission);
    onPush(GuildHallMsg.info, this.onHall);
    onPush(GuildBoxMsg.list, this.onBoxes);
    onPush(GuildBoxMsg.points, (score) => {
      m.guild_m.state.achieData = score;
      updateGuildButton();
      m.guild_m.systemPage?.showBoxDot();
      // A mate's box may have brought the next reward.
      m.uiMgr.shownUI(GuildBoxView)?.refreshScore();
    });
    onPush(GuildMsg.membersChanged, this.onMembers);
    onPush(GuildBossMsg.list, m.guild_m.callbackBossData1);
    onPush(GuildMissionMsg.speedUpAll, ({ accelerate_list }) => {
      const data = m.guild_m.state.calls;
      // This push brings just the list, so it needs an earlier record to go into. The record's
      // other fields, such as hall_lv, stay as they are.
      if (!data) return;
      data.accelerate_list = accelerate_list;
      m.uiMgr.shownUI(GuildQuickenDialog)?.refreshView();
      showSpeedUpButton();
    });
    onPush(GuildMsg.CS_GUILD_APPLY_LIST, (applications) => {
      m.guild_m.control.ApplyData = applications;
      updateGuildButton();
      m.uiMgr.shownUI(GuildInfoView)?.refreshView();
      m.uiMgr.shownUI(GuildApplyListDialog)?.refreshList();
      m.uiMgr.shownUI(GuildTipDialog)?.refreshShared();
      refreshTabs();
    });
  }

  listenToMissions(): void {
    onPush(GuildMissionMsg.matesMissions, (calls) => {
      m.guild_m.state.calls = calls;
      m.uiMgr.shownUI(GuildQuickenDialog)?.refreshView();
      showSpeedUpButton();
    });
    onPush(GuildMissionMsg.refresh, ({ task_list: [changed] }) => {
      const missions = m.guild_m.state.missions?.task_list;
      // The push is read for its first mission only. It replaces the one with the same uuid at its
      // place, so the order on screen stays. A uuid that is not listed, or a list not yet loaded,
      // gives -1 and changes nothing.
      const place = missions?.findIndex(({ uuid }) => uuid === changed?.uuid) ?? -1;
      if (missions && changed && place >= 0) missions[place] = changed;
      m.uiMgr.shownUI(GuildMissionView)?.refreshView();
    });
  }

  private readonly onSummary = (summary: Sc_10200020): void => {
    m.guild_m.guildSystemInfo = summary;
    // The level is also kept in the membership and in the mates' missions. Both copies are updated
    // before the redraws below, which would otherwise show the former level.
    if (m.guild_m.state.myGuildState) m.guild_m.state.myGuildState.faction_lv = summary.faction_lv;
    if (m.guild_m.state.calls) m.guild_m.state.calls.hall_lv = summary.faction_lv;
    m.uiMgr.shownUI(GuildQuickenDialog)?.refreshView();
    m.guild_m.systemPage?.refreshInfo();
    updateGuildButton();
    void refreshBuilding();
  };

  // ── Initial requests. Failures are ignored ──

  readonly requestGuildState = async (): Promise<void> => {
    // Sets the membership without the steps in onState, so no welcome or farewell appears.
    // GuildModule copies this function into its own field, which works because an arrow function
    // keeps `this`.
    const state = await ask(GuildMsg.SC_GUILD_STATE, {});
    if (!isFine(state)) return;
    m.guild_m.setMembership(state);
    updateGuildButton();
  };

  readonly fetchSummary = async (): Promise<void> => {
    if (!m.guild_m.isGuild) return;
    const summary = await ask(GuildMsg.summary, {});
    // Takes the same path as the push, so the copies of the level and the views are updated here
    // too.
    if (isFine(summary)) this.onSummary(summary);
  };

  readonly reqInitBox = async (): Promise<void> => {
    const boxes = await ask(GuildBoxMsg.list, {});
    if (isFine(boxes)) this.onBoxes(boxes);
  };

  readonly reqInitAchi = async (): Promise<void> => {
    const score = await ask(GuildBoxMsg.points, {});
    if (isFine(score)) m.guild_m.state.achieData = score;
  };

  readonly requestMissionQuicken = async (): Promise<void> => {
    const calls = await ask(GuildMissionMsg.matesMissions, {});
    // On failure the former record stays, and showGuildQuickenDialog asks again next time if there
    // is none.
    if (!isFine(calls)) return;
    m.guild_m.state.calls = calls;
    m.uiMgr.shownUI(GuildQuickenDialog)?.refreshView();
    showSpeedUpButton();
  };

  // ── Membership ──

  private loseState(): void {
    m.guild_m.setMembership(undefined);
  }

  private onState(state: Sc_10200017): void {
    // Must be read before setMembership, which overwrites it. The comparisons below depend on it:
    // 7 to 0 is a loss, 0 to 7 a gain, and 7 to 9 a change of guild.
    const before = m.guild_m.guildId;
    m.guild_m.setMembership(state);
    if (before && state.faction_id !== before) m.YMain.forgetChannel(chatChannelType.sect);
    // An open chat invites him to join a guild.
    else if (!before) m.uiMgr.shownUI('ChatView')?.onUpdateUI({ memberChannel: chatChannelType.sect });
    // setMembership has just emptied the state for the new guild, so these parts have to be
    // fetched again.
    if (m.guild_m.isGuild && state.faction_id !== before) {
      void m.guild_m.fetchCampSettings();
      void this.reqInitBox();
      void fetchBosses(0);
    }
    m.guild_m.systemPage?.refreshInfo();
    m.uiMgr.shownUI(GuildListView)?.refreshView();
    updateGuildButton();
    // One branch at most runs, and an event named by the server comes first. Without one, a
    // changed id during login is treated as something missed. Otherwise a player without a guild
    // is led out of the fight and the camp with no dialog.
    if (state.state === Event.joined) void this.onJoined();
    else if (state.state === Event.dissolved) this.onLost('您的兵团已解散');
    else if (state.state === Event.expelled) this.onLost('您已被踢出兵团');
    else if (m.YMain.isLoggingIn && state.faction_id !== before) this.onMissedChange(before);
    else if (!m.guild_m.isGuild) this.leaveActivities();
  }

  /** The login only reports the current state, not what happened while disconnected. */
  private onMissedChange(formerGuild: Id): void {
    // A former guild decides it, even if the player is now in another one: going from 7 to 9 shows
    // the notice of loss and not the welcome.
    if (formerGuild) this.onLost('您已不在该兵团');
    else void this.onJoined();
  }

  /** The server has already removed a player without a guild from the boss fight and the camp. */
  private leaveActivities(): void {
    void m.guild_m.exitCopyBattleView();
    // Leaving the camp is asked for only while its view is showing, whereas the call above is made
    // in any case.
    if (m.uiMgr.isShowing(GuildCampView)) void m.guild_m.leaveCamp();
  }

  private onLost(content: string): void {
    const { guild_m, common_tab, common_tips } = m;
    // Asked twice: now, to spare a player who is elsewhere the dialog, and again on confirming,
    // because he may have left the guild's views by then.
    const isConcerned = (): boolean => guild_m.isBattle || guild_m.control.isGuildView();
    if (!isConcerned()) return;
    const leave = (): void => {
      if (!isConcerned()) return;
      common_tab.hideETabView();
      guild_m.onHideGuildView();
      this.leaveActivities();
    };
    void common_tips.showTipsDialog({
      content,
      sureBtn: { btnName: m.st.getLanguage(LanguageId.COM_CONFIRM), cb: leave },
      // It leads out of the camp.
      needsAnswer: true,
    });
  }

  private async onJoined(): Promise<void> {
    void this.requestMissionQuicken();
    // The mates' missions are fetched wherever the player is, but he is moved to the guild's page
    // only if he is looking at the list of guilds.
    if (!m.uiMgr.isShowing(GuildListView)) return;
    showDone('欢迎加入');
    m.uiMgr.hideUI(GuildListView);
    m.common_tab.hideETabView();
    // The player may have been about to found a guild or to apply to another one.
    m.guild_m.onHideGuildView();
    // The window was closed first so that it opens again with the pages of a member. The
    // membership is already set by now; without it, showGuildView would lead back to the list of
    // guilds.
    await m.guild_m.showGuildView(GuildPage.system);
    updateGuildButton();
  }

  private readonly onMembers = ({ role_list, master_name, deputy, elder }: Sc_10200021): void => {
    const page = m.uiMgr.shownUI(GuildInfoView);
    const { myGuildData } = m.guild_m.state;
    // The data is updated only while the page that shows it is open.
    if (!page || !myGuildData) return;
    set(myGuildData, { role_list, deputy, elder });
    const [guild] = myGuildData.bassinfo_list;
    // The guild's basic record repeats the number of members and the master's name, so both are
    // brought in line with the new list: 12 entries give a role_sum of 12.
    if (guild) set(guild, { role_sum: role_list.length, faction_boss: master_name });
    page.refreshView();
    m.uiMgr.shownUI(GuildTipDialog)?.refreshShared();
    refreshTabs();
  };

  // ── Buildings ──

  private readonly onBoxes = (boxes: Sc_10270001): void => {
    m.guild_m.state.boxData = boxes;
    updateGuildButton();
    m.guild_m.systemPage?.showBoxDot();
  };

  private readonly onHall = (data: Sc_10250001): void => {
    const { hall } = GuildHallView;
    const { systemPage } = m.guild_m;
    const [now] = data.hall_list;
    // With the buildings page showing and a hall already known, just its fund and level are
    // changed and its other fields survive. In any other case, including an empty hall_list, the
    // whole reply is stored.
    if (systemPage && hall && now) {
      set(hall, { fund: now.fund, lv: now.lv });
      updateGuildButton();
      systemPage.showHallDot();
    } else m.guild_m.state.hall = data;
    m.uiMgr.shownUI(GuildHallView)?.refreshView();
  };

  private readonly onMission = ({ uuid, falg_id, end_time }: Sc_10310003): void => {
    const mission = m.guild_m.state.missions?.task_list.find((one) => one.uuid === uuid);
    // Only two results are taken over from the push: done changes the state alone, and running
    // brings its end_time with it. Any other value leaves the mission as it is.
    if (mission && falg_id === MissionState.done) mission.task_state = falg_id;
    if (mission && falg_id === MissionState.running) set(mission, { task_state: falg_id, end_time });
    if (mission) m.uiMgr.shownUI(GuildMissionView)?.refreshView();
    // Done even if the mission is not in the list or no list is loaded, since the buildings page
    // and the button do not depend on finding it.
    m.guild_m.systemPage?.refreshInfo();
    updateGuildButton();
  };
}
