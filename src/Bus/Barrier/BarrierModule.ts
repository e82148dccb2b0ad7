import { timer } from '#engine';
import { askToOpen } from '#src/Bus/Common/askToOpen';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { showResult } from '#src/battle/screens/ResultPanel';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import { getItem, setItem } from '#src/framework/util/storage';
import { AssistMsg } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { Toast } from '#src/ui/tips/Toast';
import { BarrierBattleView } from './BarrierBattleView';
import { BarrierCache } from './BarrierCache';
import { BarrierMopupView } from './BarrierMopupView';
import { BarrierProxy } from './BarrierProxy';
import { BarrierResultView } from './BarrierResultView';
import { BarrierSecView } from './BarrierSecView';
import { BarrierView } from './BarrierView';
import { BARRIER_PAGE, BARRIER_VIEW_ID, BarrierText, layerRow } from './barrierTypes';
import { LocalStorageKey } from './LocalStorageKey';

declare global {
  interface Modules {
    barrier: BarrierModule;
  }
}

const FIGHT_MS = 60_000;
/** Milliseconds between the end of a fight and its result. */
const RESULT_AFTER = 1000;
/** Id of the guide task for the first visit. */
const FIRST_VISIT = 33;

/**
 * The barrier: a timed event in which heroes climb layers, fighting one at a time. The server runs the fights, and
 * damage carries over.
 */
@Injectable(moduleInjector)
export class BarrierModule extends Module {
  static override readonly _name = 'barrier';

  declare cache: BarrierCache;
  declare proxy: BarrierProxy;
  /** True from the start of a fight until its end is handled. */
  private _battle = false;

  override afterStart(): void {
    this.cache = new BarrierCache();
    this.proxy = new BarrierProxy(this.cache);
    m.uiMgr.registUI(BarrierView);
  }

  /** Called once, before the first login. */
  init(): void {
    whenOpen(BARRIER_VIEW_ID, this.onFuncOpen, this);
    this.proxy.listenerBattle(this.onListenerBattleRes);
    this.proxy.listenerMopup(this.onListenerMopupRes);
  }

  onFuncOpen(): void {
    addPage(BarrierView, BARRIER_VIEW_ID, { window: BARRIER_PAGE, dot: this.barrierDot });
  }

  /** The barrier never shows a red dot. */
  readonly barrierDot = (): boolean => false;

  // ── The page ──

  readonly showView = async (): Promise<void> => {
    if (await askToOpen(BARRIER_PAGE, this.proxy.infoReq())) this.onInfoRes();
  };

  /** Opens the barrier page, or the fighter selection if no fighters are chosen yet. */
  readonly onInfoRes = (): void => {
    const { leftTime, hids } = this.cache;
    if (leftTime <= 0) Toast.Show(m.st.getLanguage(BarrierText.closed));
    else if (hids.length > 0) this.showPage();
    else void this.showSelection();
  };

  private showPage(): void {
    void m.common_tab.showETabViewByType(BARRIER_PAGE, BARRIER_PAGE);
    // It may have stayed open since before the fighters were chosen.
    m.uiMgr.shownUI(BARRIER_PAGE)?.draw();
  }

  private async showSelection(): Promise<void> {
    const view = await m.uiMgr.showUI(BarrierSecView);
    if (!view || getItem(LocalStorageKey.FIRST_FIGHT)) return;
    setItem(LocalStorageKey.FIRST_FIGHT, '1');
    void m.nGuide.runTasksByIds([FIRST_VISIT]);
  }

  readonly updateHero = (): void => {
    m.uiMgr.shownUI(BARRIER_PAGE)?.onUpdateUI();
  };

  // ── A fight ──

  private readonly fightStart = new SingleRun();

  /**
   * Called when the login reports a fight with an unclaimed reward. A fight that is already playing or requested just
   * continues.
   */
  readonly onListenerBattleRes = (): void => {
    if (m.uiMgr.isShowing(BarrierBattleView) || m.netMgr.isWaiting(AssistMsg.fightBarrier)) return;
    m.YMain.resumeFight(this.battleInit);
  };

  /** Plays the cached report. */
  readonly battleInit = (): Promise<void> => this.fightStart.run((run) => this.setUpFight(run));

  private async setUpFight({ wait }: Run): Promise<void> {
    const { battleCmd, copyId } = this.cache;
    const layer = layerRow(copyId);
    if (!battleCmd || !layer) return;
    m.maincity_m.hide();
    m.common_tab.hideETabView();
    await wait(m.main_m.showMainView(MainViewState.UN_SHOW_ALL));
    const overlay = await wait(m.uiMgr.showUI(BarrierBattleView));
    const { battle_m } = m;
    const config = {
      mids: layer.monster_id,
      mapId: layer.map_id,
      warHeros: battleCmd.war_heros,
      isUseSvrAtt: true,
    };
    if (overlay) await wait(battle_m.initCommandFight(config));
    if (!overlay || !battle_m.cmdFightCtrl.isReady) {
      void this.exitBattle(false);
      return;
    }
    battle_m.showCommandFight();
    this.battleBegin();
  }

  battleBegin(): void {
    const { battleCmd } = this.cache;
    const overlay = m.uiMgr.getUI(BarrierBattleView);
    if (!battleCmd || !overlay) return;
    this._battle = true;
    overlay.setOnTimeEnd(() => this.onBattleEnd(false));
    overlay.setOnExit(() => this.exitBattle(true));
    overlay.startTimer(FIGHT_MS);
    m.battle_m.startCommandFight(battleCmd, () => this.onBattleEnd(true));
  }

  /** Called when the replay ends and when the time runs out. Only the first call counts. */
  onBattleEnd(isReplayOver: boolean): void {
    if (!this._battle) return;
    this._battle = false;
    m.uiMgr.getUI(BarrierBattleView)?.stopTimer();
    if (isReplayOver) timer.once(RESULT_AFTER, this, this.onBattleEndLater);
    else void this.onBattleEndLater();
  }

  /** If the reward request fails there is no result to show, so the player exits at once. */
  async onBattleEndLater(): Promise<void> {
    const leave = () => this.exitBattle(false);
    if (await this.proxy.rewardReq()) await showResult(BarrierResultView, leave);
    else await leave();
  }

  /**
   * `quit` means leaving before the end, which is reported to the server. `next` runs afterwards and defaults to
   * opening the barrier page.
   */
  readonly exitBattle = async (quit: boolean, next: () => void = this.showView): Promise<void> => {
    if (quit && !(await this.proxy.battleQuitReq())) return;
    this.fightStart.cancel();
    m.battle_m.stopCommandFight(() => void this.onExitBattle(next));
  };

  private async onExitBattle(next: () => void): Promise<void> {
    this._battle = false;
    timer.clear(this, this.onBattleEndLater);
    m.uiMgr.hideUI(BarrierBattleView);
    m.uiMgr.hideUI(BarrierResultView);
    m.YMain.resetHp();
    await m.main_m.showMainScene();
    next();
  }

  // ── Mop-up ──

  readonly onListenerMopupRes = (): void => {
    if (this.cache.mopupRewards.length > 0) void m.uiMgr.showUI(BarrierMopupView);
  };
}
