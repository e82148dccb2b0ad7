import { expectReply } from '#src/Bus/Common/askToOpen';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import type { InspireRecord } from '#src/Bus/Vip/vipTypes';
import { TopCoinType } from '#src/config/currency';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh, refetchLater } from '#src/framework/network/keepFresh';
import type { ReplyTo, RequestId } from '#src/framework/network/RequestRecord';
import { ask, isFine } from '#src/framework/network/replies';
import type { Id, Requests, ResData, Sc_10200017, Sc_10200020 } from '#src/proto';
import type { ETabViewConfig } from '#src/ui/tab/tabTypes';
import { showRefusal } from '#src/ui/tips/refusals';
import { GuildBossDpsView } from './boss/GuildBossDpsView';
import { GuildBossFight } from './boss/GuildBossFight';
import { GuildBossRewardShowView } from './boss/GuildBossRewardShowView';
import { GuildBossView } from './boss/GuildBossView';
import { GuildCamp } from './camp/GuildCamp';
import { GuildCampSettingView } from './camp/GuildCampSettingView';
import { GuildCampsiteView } from './camp/GuildCampsiteView';
import { GuildApplyListDialog } from './GuildApplyListDialog';
import { GuildBoxView } from './GuildBoxView';
import { GuildControl } from './GuildControl';
import { GuildDetailsView } from './GuildDetailsView';
import { GuildHallView } from './GuildHallView';
import { GuildInfoView } from './GuildInfoView';
import { GuildMissionView } from './GuildMissionView';
import { GuildModel } from './GuildModel';
import { GuildPushes } from './GuildPushes';
import { GuildQuickenDialog } from './GuildQuickenDialog';
import { GuildSkillView } from './GuildSkillView';
import { GuildState } from './GuildState';
import { GuildStoreView } from './GuildStoreView';
import { GuildSystemView } from './GuildSystemView';
import { GuildTipDialog } from './GuildTipDialog';
import { ETabGuildType, GuildPage, guildViews } from './guildConst';
import { updateGuildButton } from './guildTips';
import { fetchBosses } from './requests/boss';
import { showSpeedUpButton } from './requests/missions';

declare global {
  interface Modules {
    guild_m: GuildModule;
  }
}

/** The player's guild: membership, the guild window and its red dots. */
@Injectable(moduleInjector)
export class GuildModule extends Module {
  static override readonly _name = 'guild_m';

  /** The requests and their latest replies. */
  readonly model = GuildModel;
  /** The guild's window; its pages change when the player joins or leaves. */
  readonly config: ETabViewConfig = { type: ETabGuildType, isShowTabBar: true, tabBtns: [] };
  /** What is known about the player's guild. */
  state = new GuildState();
  private readonly pushes = new GuildPushes();
  private readonly fight = new GuildBossFight();
  private readonly camp = new GuildCamp();
  /** Ids of the red dot requests in flight. */
  private readonly asked = new Set<number>();

  override afterStart(): void {
    onceOpened(guildViews.system, this.onGuildOpen, this);
    onceOpened(guildViews.missions, this.onGuildMissionOpen, this);
    onceOpened(guildViews.boss, updateGuildButton);
    m.YMain.coinItemChange.add(({ type }) => {
      if (type !== TopCoinType.gold_coin && type !== TopCoinType.guildCoin) return;
      updateGuildButton();
      this.systemPage?.refreshInfo();
    });
  }

  onGuildOpen(): void {
    void this.requestGuildState();
    keepFresh(this.pushes.reqInitBox);
    keepFresh(this.pushes.reqInitAchi);
    keepFresh(() => fetchBosses(0));
    keepFresh(this.fetchCampSettings);
    // What was in flight when the connection was lost may never be answered.
    refetchLater(() => this.asked.clear());
    for (const building of [GuildHallView, GuildMissionView]) refetchLater(building.fetch);
    refetchLater(GuildInfoView.fetchApplications);
    refetchLater(this.pushes.fetchSummary);
    this.pushes.listen();
    this.camp.onCampOpen();
  }

  onGuildMissionOpen(): void {
    keepFresh(this.requestMissionQuicken, this);
    this.pushes.listenToMissions();
  }

  // ── The player's guild ──

  get control(): GuildControl {
    return GuildControl.getControl();
  }

  get isGuild(): boolean {
    return Boolean(this.guildId);
  }
  /** 0 without a guild. */
  get guildId(): Id {
    return this.state.myGuildState?.faction_id ?? 0;
  }
  /** The player's post: 1 master, 2 deputy, 3 elder, 4 member. */
  get guildpos(): number | undefined {
    return this.state.myGuildState?.position;
  }
  get guildLv(): number | undefined {
    const { myGuildState } = this.state;
    return myGuildState && Number(myGuildState.faction_lv);
  }
  /** Undefined until it is fetched. */
  get guildSystemInfo(): Sc_10200020 | undefined {
    return this.state.guildSystemInfo;
  }
  set guildSystemInfo(summary: Sc_10200020 | undefined) {
    this.state.guildSystemInfo = summary;
  }
  get guildName(): string {
    return this.guildSystemInfo?.faction_name ?? '';
  }

  /** Does nothing if there is no record yet; the server's next push brings it. */
  setGuildId(id: Id): void {
    const { myGuildState } = this.state;
    if (!myGuildState) return;
    if (id !== this.guildId) this.clearGuildDate();
    myGuildState.faction_id = id;
  }

  setMembership(membership: Sc_10200017 | undefined): void {
    if ((membership?.faction_id ?? 0) !== this.guildId) this.clearGuildDate();
    this.state.myGuildState = membership;
  }

  /** Forgets everything about the guild but the player's membership. */
  clearGuildDate(): void {
    const { myGuildState } = this.state;
    this.state = new GuildState();
    this.state.myGuildState = myGuildState;
    showSpeedUpButton();
  }

  getGuildCamp(level: number | string): Tables['cfg_sectCamp'] | undefined {
    return m.st.table.cfg_sectCamp.row(level);
  }

  readonly requestGuildState = this.pushes.requestGuildState;

  // ── Bosses ──

  get isBattle(): boolean {
    return this.fight.isBattle;
  }
  /** The guild's name, from the push that resumes a fight. */
  get factionName(): string {
    return this.fight.factionName;
  }
  get autoInspire(): InspireRecord | undefined {
    return this.fight.autoInspire;
  }
  set autoInspire(order: InspireRecord | undefined) {
    this.fight.autoInspire = order;
  }
  readonly battleMonitor = this.fight.battleMonitor;
  readonly showCopyBattle = this.fight.showCopyBattle;
  readonly exitCopyBattleView = this.fight.exitCopyBattleView;
  readonly initLoadEnd = this.fight.initLoadEnd;
  readonly reqCheer = this.fight.reqCheer;
  readonly cheerAsOrdered = this.fight.cheerAsOrdered;
  readonly reGuildBossFight = this.fight.reGuildBossFight;
  readonly callbackBossData1 = this.fight.callbackBossData1;

  // ── The camp ──

  readonly fetchCampSettings = this.camp.fetchSettings;
  readonly enterCamp = this.camp.enterCamp;
  readonly leaveCamp = this.camp.leaveCamp;
  readonly onCampLinkInvite = this.camp.onCampLinkInvite;
  readonly offCampLinkInvite = this.camp.offCampLinkInvite;
  /** Invites a guild mate to share energy. */
  readonly reqLinkApply = GuildModel.reqLinkApply;

  // ── The window ──

  /** A player without a guild always gets the list of guilds. */
  readonly showGuildView = async (uiKey: string): Promise<void> => {
    this.registerWindow();
    await m.common_tab.showETabViewByType(ETabGuildType, this.isGuild ? uiKey : GuildPage.list);
  };
  readonly showGuildListView = (): Promise<void> => this.showGuildView(GuildPage.system);
  readonly showGuildInfoView = (): Promise<void> => this.showGuildView(GuildPage.info);
  readonly showGuildBossView = (): Promise<void> => this.showGuildView(GuildPage.boss);
  readonly showGuildCampsite = async (): Promise<void> => {
    await this.showGuildListView();
    // The player may have left the window before it was there.
    if (this.systemPage) await m.uiMgr.showUI(GuildCampsiteView);
  };

  readonly showGuildSystem = async (): Promise<void> => {
    if (!this.isGuild) {
      showRefusal('你没有加入兵团');
      return;
    }
    this.registerWindow();
    m.common_tab.refreshETabViewBtns();
    await m.common_tab.showETabViewByType(ETabGuildType, GuildPage.system);
  };

  /** The window keeps a reference to `config`, so new pages show at once. */
  registerWindow(): void {
    this.config.tabBtns = this.control.checkSubState();
    if (!m.common_tab.getTabView(ETabGuildType)) m.common_tab.registETabView(this.config);
  }

  readonly showGuildBox = (): Promise<void> => this.openBuilding(GuildModel.requestGuildBox);
  readonly showGuildStore = (): Promise<void> => this.openBuilding(GuildModel.requestGuildShop);
  readonly showGuildMission = (): Promise<void> => this.openBuilding(GuildModel.requestMission);
  readonly showGuildSkill = (): Promise<void> => this.openBuilding(GuildModel.requestGuildSkill);
  readonly showGuildHall = (): Promise<void> => this.openBuilding(GuildModel.requestHallInfo);

  private async openBuilding(request: () => Promise<void>): Promise<void> {
    await this.showGuildSystem();
    // The player may have left the window before it was there.
    if (this.systemPage) await request();
  }

  readonly showGuildQuickenDialog = async (): Promise<void> => {
    if (!this.isGuild) return showRefusal('你没有加入兵团');
    const isAwaited = expectReply();
    if (!this.state.calls) await this.requestMissionQuicken();
    if (isAwaited()) await m.uiMgr.showUI(GuildQuickenDialog);
  };

  /** The buildings page, or undefined if it is not showing. */
  get systemPage(): GuildSystemView | undefined {
    return m.uiMgr.shownUI(GuildSystemView);
  }

  onHideGuildView(): void {
    const buildings = [GuildHallView, GuildSkillView, GuildStoreView, GuildBoxView, GuildMissionView];
    const activities = [GuildBossRewardShowView, GuildBossDpsView, GuildCampsiteView, GuildCampSettingView];
    const dialogs = [GuildQuickenDialog, GuildTipDialog, GuildApplyListDialog, GuildDetailsView];
    for (const view of [...buildings, ...activities, ...dialogs]) m.uiMgr.hideUI(view);
  }

  // ── Red dots ──

  /** Returns the main screen button's red dot. It is always on without a guild, as a reminder to join one. */
  readonly showGuildDot = (): boolean => {
    if (!this.isGuild) return true;
    const dots = [GuildSystemView.checkSystem(), GuildInfoView.checkApplyDot(), GuildBossView.checkRedDot()];
    return dots.some(Boolean);
  };

  readonly guildMissionDot = (): boolean => this.checkQuickenList();
  checkQuickenList(): boolean {
    return Boolean(this.state.calls?.accelerate_list.length);
  }
  readonly requestMissionQuicken = this.pushes.requestMissionQuicken;

  /** Silently fetches the data that a red dot depends on, then refreshes the guild button. */
  async fetchForDot<Route extends RequestId>(
    route: Route,
    body: Requests[Route],
    store: (data: ReplyTo<Route>) => void,
  ): Promise<void> {
    if (!this.isGuild || this.asked.has(route)) return;
    this.asked.add(route);
    const reply = await ask(route, body);
    this.asked.delete(route);
    if (!isFine(reply as { readonly res: ResData }) || !this.isGuild) return;
    store(reply);
    updateGuildButton();
  }
}
