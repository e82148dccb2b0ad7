import { askToOpen } from '#src/Bus/Common/askToOpen';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { BoardId } from '#src/Bus/Rank/rankTypes';
import { FIRST_LAIR_STAGE, stageAfter } from '#src/config/lair';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import type { ReplyTo } from '#src/framework/network/RequestRecord';
import { askFor } from '#src/framework/network/replies';
import { LairMsg, type Pt_WarHeroAtt, type Pt_war_command } from '#src/proto';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { addPage } from '#src/ui/tab/addPage';
import { showDone } from '#src/ui/tips/showDone';
import { HangoutsBattle } from './HangoutsBattle';
import { HangoutsMain } from './HangoutsMain';
import { HangoutsPopup } from './HangoutsPopup';
import { type Stage, stageRow } from './lairStages';

declare global {
  interface Modules {
    hangouts_m: HangoutsModule;
  }
}

/** Row of `cfg_uiview`. */
const VIEW_ID: ViewId = 392010;
const PAGE = 'HangoutsMain';
/** How many stages ahead to search for the next unlock. */
const UNLOCK_RANGE = 100;

type CoveredRequest = LairMsg.claimReward | LairMsg.leave | LairMsg.ranking | LairMsg.sweep;

/** The lair climb: a ladder of stages that the server fights and the client replays. */
@Injectable(moduleInjector)
export class HangoutsModule extends Module {
  static override readonly _name = 'hangouts_m';

  /** The stage to fight next. It has no row once all stages are cleared. */
  instanceid = FIRST_LAIR_STAGE;
  /** Number of sweeps made today. */
  challenge_total = 0;
  /** The report of the stage that is being fought. */
  battleCommand: Pt_war_command | undefined;

  override afterStart(): void {
    for (const view of [HangoutsMain, HangoutsBattle, HangoutsPopup]) m.uiMgr.registUI(view);
    onceOpened(VIEW_ID, () => addPage(HangoutsMain, VIEW_ID));
  }

  readonly showPanel = (): Promise<boolean> => this.send_request_base();

  /** Returns the nearest stage ahead that unlocks an item. */
  readonly getUnlockCfg = (): Stage | undefined => {
    for (let id = this.instanceid; id < this.instanceid + UNLOCK_RANGE; id++) {
      const stage = stageRow(id);
      if (!stage || stage.item_unlock) return stage;
    }
    return undefined;
  };

  // ── Requests. Each returns whether the server agreed. ──

  readonly send_request_base = async (): Promise<boolean> => {
    if (!(await askToOpen(PAGE, this.fetchProgress()))) return false;
    if (m.uiMgr.isShowing(PAGE)) m.uiMgr.updateUI(PAGE);
    else await m.common_tab.showETabViewByType(PAGE, PAGE);
    return true;
  };

  readonly fetchProgress = async (): Promise<boolean> => {
    const reply = await askFor(LairMsg.progress, {});
    if (!reply) return false;
    this.challenge_total = reply.challenge_total;
    this.instanceid = stageAfter(reply.top_instance_id);
    return true;
  };

  readonly send_request_enter = async (stageId: number): Promise<boolean> => {
    if (!(await askFor(LairMsg.enter, { instance_tier: stageId }))) return false;
    if (m.uiMgr.isShowing(HangoutsBattle)) {
      m.uiMgr.hideUI(HangoutsPopup);
      void m.uiMgr.getUI(HangoutsBattle)?.playStage();
      return true;
    }
    m.maincity_m.hide();
    m.common_tab.hideETabView();
    await m.uiMgr.showUI(HangoutsBattle);
    return true;
  };

  readonly send_request_battle = async (): Promise<boolean> => {
    const reply = await askFor(LairMsg.fight, {});
    if (reply) this.battleCommand = reply.war_command ?? undefined;
    return reply !== undefined;
  };

  readonly send_request_reward = async (done: (experience: number) => void): Promise<boolean> => {
    const won = this.instanceid;
    const reply = await askBehindWait(LairMsg.claimReward);
    if (!reply) return false;
    done(reply.total_exp);
    this.instanceid = stageAfter(won);
    return true;
  };

  readonly send_request_exit = async (): Promise<boolean> => {
    if (!(await askBehindWait(LairMsg.leave))) return false;
    await this.leaveFight();
    return true;
  };

  readonly send_request_rank = async (): Promise<boolean> => {
    if (!(await askBehindWait(LairMsg.ranking))) return false;
    await m.rank_m.showRankView(BoardId.climb);
    return true;
  };

  readonly send_request_clear = async (done: () => void): Promise<boolean> => {
    if (!(await askBehindWait(LairMsg.sweep))) return false;
    // The first use may have been free, and the next one costs.
    catchSecondTap();
    this.challenge_total++;
    done();
    showDone('扫荡完成，奖励已发放');
    return true;
  };

  // ── The fight ──

  /** Returns whether there is a stage to fight. */
  readonly initHangoutsFight = async (
    stageId: number,
    _isShowLoading: boolean,
    warHeros: readonly Pt_WarHeroAtt[],
  ): Promise<boolean> => {
    const stage = stageRow(stageId);
    if (!stage) {
      ELog.e(Number.isNaN(stageId) ? '关卡id为空' : '没有这个关卡', stageId);
      return false;
    }
    await m.battle_m.initCommandFight({ mids: stage.afk_monster, mapId: stage.map_afk, warHeros });
    return true;
  };

  readonly startClimbFight = (report: Pt_war_command, done: () => void): void =>
    m.battle_m.startCommandFight(report, done);
  readonly stopClimbFight = (done: () => void): void => m.battle_m.stopCommandFight(done);

  /** Stops the fight, returns to the main scene and then calls `next`, which by default opens the lair page. */
  readonly leaveFight = async (next: () => unknown = this.showPanel): Promise<void> => {
    m.uiMgr.getUI(HangoutsBattle)?.stopStage();
    await new Promise<void>((done) => this.stopClimbFight(done));
    await this.battleHide();
    await next();
  };

  readonly battleHide = async (): Promise<void> => {
    m.uiMgr.hideUI(HangoutsPopup);
    m.uiMgr.hideUI(HangoutsBattle);
    m.YMain.resetHp();
    await m.main_m.showMainScene();
  };
}

/** Sends a request and shows the wait overlay until the reply arrives. */
async function askBehindWait<Id extends CoveredRequest>(id: Id): Promise<ReplyTo<Id> | undefined> {
  void m.YMain.showChangeWait();
  const reply = await askFor<CoveredRequest>(id, {});
  m.YMain.hideChangeWait();
  return reply as ReplyTo<Id> | undefined;
}
