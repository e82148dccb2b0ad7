import { timer } from '#engine';
import { isInCopy } from '#src/Bus/Common/isHeldByCopy';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import { onPush } from '#src/framework/network/onPush';
import { tell } from '#src/framework/network/replies';
import { SingleRun } from '#src/framework/util/SingleRun';
import { GuildCampMsg, type Sc_10410015, SceneMsg } from '#src/proto';
import { GuildCampInviteView } from './GuildCampInviteView';
import { GuildCampView } from './GuildCampView';

const RETRY_MS = 5000;

/** Handles entering and leaving the guild camp, and the camp's pushes. */
export class GuildCamp {
  private readonly entry = new SingleRun();
  private stopInvitations: (() => void) | undefined;

  readonly fetchSettings = async (): Promise<void> => {
    const settings = await m.guild_m.model.reqGuildCamp();
    if (settings) m.guild_m.state.camp = settings;
  };

  /** Returns false if the player stays where they are. */
  readonly enterCamp = async (): Promise<boolean | undefined> => {
    const { main_m } = m;
    return this.entry.run(async ({ wait }) => {
      m.common_tab.hideETabView();
      if (!(await wait(m.ecsCtrl.onEnterSafeMap(GUILD_CAMP_MAP)))) return false;
      await wait(main_m.showMainView(MainViewState.NONE));
      await wait(main_m.showMainView(MainViewState.MAIN_CITY, true));
      // The overlay has the only exit button, so leave if it cannot be shown.
      if (!(await wait(m.uiMgr.showUI(GuildCampView)))) await this.leaveCamp();
      return true;
    });
  };

  readonly leaveCamp = async (): Promise<void> => {
    tell(SceneMsg.leave, {});
    m.uiMgr.hideUI(GuildCampView);
    await m.main_m.showMainScene();
  };

  readonly onCampOpen = (): void => {
    onPush(GuildCampMsg.feastOpened, () => {
      const overlay = m.uiMgr.shownUI(GuildCampView);
      if (overlay) overlay.onUpdateUI();
      else void this.enterAutomatically();
    });
  };

  /** Waits for a dialogue or story to end, which may itself lead into a fight. */
  private async enterAutomatically(): Promise<void> {
    if (isInCopy() || m.guild_m.state.camp?.auto_enter !== 1) return;
    const { uiMgr, story_m } = m;
    if (uiMgr.isShowing('TaskDialogUIView') || uiMgr.isShowing(story_m.noNpcTalk) || story_m.playing) {
      timer.once(RETRY_MS, this, this.enterAutomatically);
      return;
    }
    const goBack = await m.main_m.setAside(() => uiMgr.allUIHide());
    if (!(await this.enterCamp())) await goBack();
  }

  readonly onCampLinkInvite = (): void => {
    this.stopInvitations ??= onPush(GuildCampMsg.invited, this.onCampInviteCallback);
  };

  readonly offCampLinkInvite = (): void => {
    this.stopInvitations?.();
    this.stopInvitations = undefined;
    m.guild_m.state.invite_list = [];
  };

  /** An invitation waits in the queue while another one is shown. */
  private readonly onCampInviteCallback = (invitation: Sc_10410015): void => {
    const others = m.guild_m.state.invite_list.filter(({ role_id }) => role_id !== invitation.role_id);
    m.guild_m.state.invite_list = [...others, invitation];
    if (!m.uiMgr.isShowing(GuildCampInviteView)) void m.uiMgr.showUI(GuildCampInviteView);
  };
}
