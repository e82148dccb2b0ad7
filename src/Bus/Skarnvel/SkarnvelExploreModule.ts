import { timer } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import type { SideInfo } from '#src/battle/fighterConfigs';
import { MainButton } from '#src/config/buttonIds';
import { EXPLORATION_VIEW } from '#src/config/exploration';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { refetchLater } from '#src/framework/network/keepFresh';
import { onPush } from '#src/framework/network/onPush';
import { SingleRun } from '#src/framework/util/SingleRun';
import { ExploreMsg, type Pt_WarHeroAtt, type Pt_war_command, type Sc_10600001, type Sc_10600002 } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { SkarnvelExploreModel } from './SkarnvelExploreModel';
import { SkarnvelExploreView } from './SkarnvelExploreView';
import { SkarnvelScene } from './SkarnvelScene';
import { SkarnvelView } from './SkarnvelView';
import { HOME_VIEW, SceneState, STAGE_VIEW, WINDOW } from './skarnvelTypes';

declare global {
  interface Modules {
    skarnvel_m: SkarnvelExploreModule;
  }
}

/** Delay between returning to the road and requesting the next stage. */
const SETTLE_MS = 500;

/** The exploration: a daily run of stages with cards to choose from, and a patrol. The server owns every rule. */
@Injectable(moduleInjector)
export class SkarnvelExploreModule extends Module {
  static override readonly _name = 'skarnvel_m';

  readonly sceneClass = SkarnvelScene;
  /** The last replies for the home page and for the stage. Pushes and screens change them in place. */
  home: Sc_10600001 | undefined;
  stage: Sc_10600002 | undefined;
  /** True until the stage screen has been shown. After that the mode's dot stays off. */
  is_first = true;
  sceneState = SceneState.cards;
  /** The stage of the last reply; 0 before the first. */
  pre_id = 0;
  scene: SkarnvelScene | undefined;
  /** The current transition between the mode's screens. */
  private readonly journey = new SingleRun();

  override afterStart(): void {
    for (const view of [SkarnvelExploreView, SkarnvelView]) m.uiMgr.registUI(view);
  }

  override afterLogin(): void {
    addPage(SkarnvelExploreView, EXPLORATION_VIEW, {
      window: WINDOW,
      coins: [],
      onSelect: async () => (await SkarnvelExploreModel.reqSkarnvelView()) && m.uiMgr.showUI(HOME_VIEW),
    });
    refetchLater(this.refetch, this);
  }

  private refetch(): void {
    if (this.home) void this.refreshHome();
  }

  readonly showSkarnvelExplore = (): Promise<void> => m.common_tab.showETabViewByType(WINDOW, HOME_VIEW);

  readonly redDot = (): boolean => {
    if (this.home) return !this.home.is_first_login && this.is_first;
    if (!m.netMgr.isUnanswered(ExploreMsg.home)) void this.refreshHome();
    return false;
  };

  // ── Rows ──

  readonly getChoiceItem = (id: number | undefined) => m.st.table.cfg_instanceRougelikeChoice.row(id);
  readonly getChoiceNpcEvent = (id: number | undefined) => m.st.table.cfg_expeditionNPCEvent.row(id);
  readonly getExpeditionEvent = (id: number | undefined) => m.st.table.cfg_expeditionEvent.row(id);
  readonly isCopyEnd = (stageId: number): boolean => !m.st.table.cfg_instanceRougelike.row(stageId);

  // ── Pushes ──

  private stopEnergy: (() => void) | undefined;
  private stopHand: (() => void) | undefined;
  readonly offUpdateEnergy = (): void => this.stopEnergy?.();
  readonly offHandUpdate = (): void => this.stopHand?.();

  onUpdateEnergy(): void {
    this.offUpdateEnergy();
    this.stopEnergy = onPush(ExploreMsg.energyChanged, ({ energy }) => {
      if (!this.home) return;
      const spent = this.home.energy - energy;
      this.home.energy = energy;
      m.uiMgr.shownUI(HOME_VIEW)?.onUpdateEnergy(energy);
      m.uiMgr.shownUI(STAGE_VIEW)?.onUpdateEnergy(spent);
    });
  }

  onHandUpdate(): void {
    this.offHandUpdate();
    this.stopHand = onPush(ExploreMsg.home, ({ event_list, goods_list }) => {
      if (!this.home) return;
      this.home.event_list = event_list;
      this.home.goods_list = goods_list;
      this.redrawHome();
    });
  }

  redrawHome(): void {
    m.uiMgr.shownUI(HOME_VIEW)?.onUpdateUI();
  }

  /** Refetches the home record, because its push lacks the energy and the patrol time. */
  readonly refreshHome = async (): Promise<void> => {
    const home = await SkarnvelExploreModel.reqSkarnvelView();
    if (!home) return;
    this.redrawHome();
    m.uiMgr.shownUI(STAGE_VIEW)?.onUpdateEnergy(0);
    m.main_m.updateBtnById(MainButton.exploration);
  };

  // ── Fights ──

  /** Sets up a fight against the monsters of a card, or else of a patrol event. Returns whether it can start. */
  async initPveFight(
    choiceId: number | undefined,
    eventId: number | undefined,
    _isShowLoading: boolean,
    warHeros: readonly Pt_WarHeroAtt[],
  ): Promise<boolean> {
    if (choiceId === undefined && eventId === undefined) {
      ELog.e('选项id为空');
      return false;
    }
    const [card, event] = [this.getChoiceItem(choiceId), this.getExpeditionEvent(eventId)];
    const mapId = (card ?? event)?.map_id;
    if (!mapId) {
      ELog.e('这个id不存在', choiceId, eventId);
      return false;
    }
    const mids = card?.monster_id ?? event?.monsters_id;
    await m.battle_m.initCommandFight({ mids, mapId, warHeros, isUseSvrAtt: true });
    m.battle_m.showCommandFight();
    return m.battle_m.cmdFightCtrl.isReady;
  }

  readonly startPveFight = (report: Pt_war_command, onEnd: () => void): void =>
    m.battle_m.cmdFightCtrl.startFight(report, onEnd);

  /** A friend's heroes may have fought in the team, so it is cleared with the fight. */
  readonly stopPveFight = (done: () => void): void =>
    m.battle_m.stopCommandFight(() => {
      m.ecsCtrl.clearSelfTeam();
      done();
    });

  /** Sets up a fight against another player's heroes. Returns whether it can start. */
  async pvpFight(report: Pt_war_command, enemyTeamInfo: SideInfo, mapId: number): Promise<boolean> {
    await m.battle_m.initPvpCmdFight({
      warHeros: report.war_heros,
      enemyTeamInfo,
      mapId,
      withFullScreenEffect: true,
      isMoveToStandBeforeReady: true,
      isUseSvrAtt: true,
    });
    return m.battle_m.cmdFightCtrl.isReady;
  }

  // ── The road ──

  /** Returns whether the road scene is loaded. Entering it again keeps the scene. */
  async onEnterMap(): Promise<boolean> {
    const scene = (await m.ecsCtrl.onEnterSkarnMap()) ?? m.yd3Mgr.getCurShowScene();
    this.scene = scene instanceof SkarnvelScene ? scene : undefined;
    const leader = m.role_m.getRoleByIndex(0);
    if (leader) this.setPos(leader.role_id);
    return this.scene !== undefined;
  }

  readonly onMove = async (): Promise<void> => this.scene?.Move();
  readonly setPos = (heroId: number, depth?: number): void => this.scene?.setPos(heroId, depth);

  // ── Entering and leaving ──

  /** Goes from the home page into the run, or into the battle of a patrol event. */
  async setOut(eventId?: number): Promise<void> {
    if (isHeldByCopy()) return;
    const hasArrived = await this.journey.run(async ({ wait }) => {
      const isRun = eventId === undefined;
      // A refusal, or a home page that was closed meanwhile, leaves the player where they are.
      if (isRun && !((await wait(SkarnvelExploreModel.reqSkarnsChallenge())) && m.uiMgr.isShowing(HOME_VIEW))) return;
      m.maincity_m.hide();
      void m.main_m.showMainView(MainViewState.UN_SHOW_ALL);
      await wait(m.battle_m.stopAllFieldFight());
      m.common_tab.hideETabView();
      if (isRun && !(await wait(this.onEnterMap()))) return false;
      return Boolean(await wait(m.uiMgr.showUI(STAGE_VIEW)));
    });
    if (hasArrived) m.uiMgr.updateUI(STAGE_VIEW, eventId);
    else if (hasArrived === false) await this.goHome();
  }

  /** Leaves the cards for the home page, or a stage fight for the road and the next cards. */
  readonly onExit = (): Promise<void> => (this.sceneState === SceneState.fight ? this.backToRoad() : this.goHome());

  readonly onHandBattleExit = (): Promise<void> => this.goHome();

  private async backToRoad(): Promise<void> {
    const isBack = await this.journey.run(async ({ wait }) => {
      await wait(this.stopPveFight);
      if (!(await wait(this.onEnterMap()))) return false;
      await wait((done) => timer.once(SETTLE_MS, this, done));
      return wait(SkarnvelExploreModel.reqSkarnsChallenge());
    });
    if (isBack) m.uiMgr.updateUI(STAGE_VIEW);
    else if (isBack === false) await this.goHome();
  }

  /** Cancels whatever is running and returns to the home page. Also used after a refusal. */
  async goHome(): Promise<void> {
    this.journey.cancel();
    await this.journey.run(async ({ wait }) => {
      m.uiMgr.hideUI(STAGE_VIEW);
      this.sceneState = SceneState.cards;
      this.scene = undefined;
      await wait(this.stopPveFight);
      await wait(m.main_m.showMainScene());
    });
    await this.showSkarnvelExplore();
  }
}
