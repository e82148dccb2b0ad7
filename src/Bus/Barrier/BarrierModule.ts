import { timer } from '#engine';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { TopCoinType } from '#src/config/currency';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import { getItem, setItem } from '#src/framework/util/storage';
import { AssistMsg } from '#src/proto';
import { ETabBtn } from '#src/ui/tab/ETabBtn';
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
/** From the end of a fight to its result. */
const RESULT_AFTER = 1000;
/** Task of the guide. */
const FIRST_VISIT = 33;

/** Single heroes climb the barrier layer by layer while its event runs. The server fights, and keeps their wounds. */
@Injectable(moduleInjector)
export class BarrierModule extends Module {
  static override readonly _name = 'barrier';

  declare cache: BarrierCache;
  declare proxy: BarrierProxy;
  /** From the start of a fight until its end is handled. */
  private _battle = false;
  private cancelWait?: () => void;

  override afterStart(): void {
    this.cache = new BarrierCache();
    this.proxy = new BarrierProxy(this.cache);
    m.uiMgr.registUI(BarrierView);
  }

  /** At every connection. */
  init(): void {
    this.cancelWait?.();
    this.cancelWait = whenOpen(BARRIER_VIEW_ID, this.onFuncOpen, this);
    this.proxy.listenerBattle(this.onListenerBattleRes);
    this.proxy.listenerMopup(this.onListenerMopupRes);
  }

  onFuncOpen(): void {
    const title = m.st.getLanguage(BarrierText.title);
    const icon = 'uiRes/main-view/icon_sys_danrenfuben.png';
    const coins = [TopCoinType.gold_coin, TopCoinType.diamond];
    const button = ETabBtn.create(
      ...([BARRIER_PAGE, BarrierView, title, icon, title, coins, BARRIER_VIEW_ID] as const),
      ...(['', BARRIER_PAGE, this.barrierDot] as const),
    );
    if (!m.common_tab.hasRegiestBtn(button)) m.common_tab.registETabBtn(button);
  }

  /** There is never any news. */
  readonly barrierDot = (): boolean => false;

  // ── The page ──

  readonly showView = (): void => this.proxy.infoReq(this.onInfoRes);

  /** Without fighters the player has to name them first. */
  readonly onInfoRes = (): void => {
    const { leftTime, hids } = this.cache;
    if (leftTime <= 0) Toast.Show(m.st.getLanguage(BarrierText.closed));
    else if (hids.length > 0) void m.common_tab.showETabViewByType(BARRIER_PAGE, BARRIER_PAGE);
    else void this.showSelection();
  };

  private async showSelection(): Promise<void> {
    const view = await m.uiMgr.showUI(BarrierSecView);
    if (!view || getItem(LocalStorageKey.FIRST_FIGHT)) return;
    setItem(LocalStorageKey.FIRST_FIGHT, '1');
    void m.nGuide.runTasksByIds([FIRST_VISIT]);
  }

  readonly updateHero = (): void => {
    if (m.uiMgr.isShowing(BARRIER_PAGE)) m.uiMgr.updateUI(BARRIER_PAGE);
  };

  // ── A fight ──

  private readonly fightStart = new SingleRun();

  /** The login reports a fight whose award is still to be taken. One that this page plays or asks for just goes on. */
  readonly onListenerBattleRes = (): void => {
    if (m.uiMgr.isShowing(BarrierBattleView) || m.netMgr.isWaiting(AssistMsg.fightBarrier)) return;
    m.YMain.resumeFight(this.battleInit);
  };

  /** Plays the report that the cache holds. */
  readonly battleInit = (): Promise<void> => this.fightStart.run((run) => this.setUpFight(run));

  private async setUpFight({ wait }: Run): Promise<void> {
    const { battleCmd, copyId } = this.cache;
    const layer = layerRow(copyId);
    if (!battleCmd || !layer) return;
    m.maincity_m.hide();
    m.common_tab.hideETabView();
    await wait(m.main_m.showMainView(MainViewState.UN_SHOW_ALL));
    await wait(m.uiMgr.showUI(BarrierBattleView));
    const { battle_m } = m;
    const loading = battle_m.initCommandFight({
      mids: layer.monster_id,
      mapId: layer.map_id,
      warHeros: battleCmd.war_heros,
      isShowLoading: true,
      isUseSvrAtt: true,
    });
    await wait(loading);
    if (!battle_m.cmdFightCtrl.isReady) {
      this.exitBattle(false);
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

  /** Comes when the replay ends and when the time is up; the first one counts. */
  onBattleEnd(isReplayOver: boolean): void {
    if (!this._battle) return;
    this._battle = false;
    m.uiMgr.getUI(BarrierBattleView)?.stopTimer();
    if (isReplayOver) timer.once(RESULT_AFTER, this, this.onBattleEndLater);
    else this.onBattleEndLater();
  }

  /** Without an answer there is no result to close: the player goes back at once. */
  onBattleEndLater(): void {
    this.proxy.rewardReq(
      () => void m.uiMgr.showUI(BarrierResultView),
      () => this.exitBattle(false),
    );
  }

  /** `quit`: before its end, which the server has to know. Afterwards the barrier's page opens, or what `next` does. */
  readonly exitBattle = (quit: boolean, next: () => void = this.showView): void => {
    const leave = (): void => {
      this.fightStart.cancel();
      m.battle_m.stopCommandFight(() => void this.onExitBattle(next));
    };
    if (quit) this.proxy.battleQuitReq(leave);
    else leave();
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

  // ── Layers that are spared ──

  readonly onListenerMopupRes = (): void => {
    if (this.cache.mopupRewards.length > 0) void m.uiMgr.showUI(BarrierMopupView);
  };
}
