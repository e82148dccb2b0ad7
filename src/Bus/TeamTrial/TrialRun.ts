/*
 * Drives a trial from entry to exit: it brings the player onto the safe map, starts and ends the
 * fights of passes, shows results and moves on to the next layer or back to the city. The model
 * reports time, team and end of layer to it, and it passes these on to the overlay, the popup and
 * the battle. Map changes run through move, so a new one can cancel an old one, while isInside and
 * copyEnd stop late callbacks from acting on a run that is over. Both ways out of a layer stop the
 * fight before the map changes.
 */
import { tellFightCut } from '#src/Bus/Common/cutFight';
import type { LiveFight } from '#src/Bus/Main/CutFights';
import { BattleDataStat } from '#src/battle/screens/BattleDataStat';
import { TRIAL_PASS_FIGHT_STATE } from '#src/config/teamTrial';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import { type Id, type Pt_TeamRoleInfo, TrialMsg } from '#src/proto';
import { entryOf, updatePassNpc } from './passes';
import type { PassInfo, TeamTrialCopyModel, TrialListener } from './TeamTrialCopyModel';
import { TeamTrialInfoUIView } from './TeamTrialInfoUIView';
import { TeamTrialPopUIView } from './TeamTrialPopUIView';
import { TrialAutoPlay } from './TrialAutoPlay';
import { TeamTrialUIViewState } from './TrialConst';
import { TrialFight } from './TrialFight';

const { IN_COPY, IN_BATTLE } = TeamTrialUIViewState;
const { END } = TRIAL_PASS_FIGHT_STATE;
const POPUP_SECONDS = 5;
/** How long a boss fight that was not won stays on the screen. */
const LINGER_MS = 1000;

/**
 * Cancelling needs no action, so the cancel button gets an empty config.
 */
const confirm = (content: string, cb: () => Promise<void>): void =>
  void m.common_tips.showTipsDialog({ content, sureBtn: { cb: () => void cb() }, cancelBtn: {} });

/** Runs the trial: from the safe map into passes and back, on to the next layer, and out. */
export class TrialRun implements TrialListener, LiveFight {
  readonly auto: TrialAutoPlay;
  private readonly fight: TrialFight;
  /** The current map change. Entering the next layer or leaving cancels a return from a fight. */
  private readonly move = new SingleRun();
  /**
   * Set when a layer is entered and cleared by close. Code that resumes after a wait or a popup
   * checks it before going on.
   */
  private isInside = false;
  /** Whether the current boss pass has been seen as cleared. */
  private hasBossFallen = false;

  constructor(private readonly model: TeamTrialCopyModel) {
    this.fight = new TrialFight(model);
    this.auto = new TrialAutoPlay(model, (passId) => this.startFight(passId));
  }

  private get infoView(): TeamTrialInfoUIView | undefined {
    return m.uiMgr.getUI(TeamTrialInfoUIView);
  }
  private get popView(): TeamTrialPopUIView | undefined {
    return m.uiMgr.getUI(TeamTrialPopUIView);
  }
  /**
   * The overlay's state is the record of a running fight, so without the overlay this is false.
   */
  private get isFighting(): boolean {
    return this.isInside && this.infoView?.curState === IN_BATTLE;
  }

  // ── Entering a layer ──

  /** Enters the layer that the model has set up, from wherever the player is. */
  async enterLayer(): Promise<void> {
    this.isInside = true;
    // A return from a fight may still be under way and would otherwise switch the map and the
    // overlay underneath the new layer.
    this.move.cancel();
    const hasStarted = await this.move.run(async (run) => {
      // The old fight must be fully stopped before the map changes, also when the previous layer
      // ended in the middle of it.
      await run.wait(this.fight.stop());
      if (!(await this.enterCopyMap(run))) return false;
      await this.initTrialViews(run);
      // The start is requested after map and views are ready, so entering does not depend on an
      // overlay that is missing.
      return run.wait(this.model.reqStartCopy());
    });
    if (hasStarted) this.auto.startAutoPlay();
    // An explicit false means that the map or the start request failed. Any other outcome must not
    // send the player out, because a newer move may have taken over.
    if (hasStarted !== false) return;
    ELog.e('进入副本失败');
    // The server would otherwise keep the player in a layer that the client cannot enter.
    void this.model.reqExitTrial();
    await this.goBackMainCity();
  }

  /** Standing on the map already counts as entered. */
  private async enterCopyMap({ wait }: Run): Promise<boolean> {
    const { ecsCtrl } = m;
    const mapId = this.model.curCopyItem?.map_safety_id ?? 0;
    // Back on the safe map there is no current pass, so this is cleared before the map loads.
    this.model.curPassId = 0;
    await wait(ecsCtrl.onEnterSafeMap(mapId));
    // Checks where the player really ended up, as the wait ending does not prove that the right
    // map was reached.
    return ecsCtrl.isInMutiSafeMap && ecsCtrl.curMapId === mapId;
  }

  private async initTrialViews({ wait }: Run): Promise<void> {
    const { model } = this;
    // Loaded ahead of time, because the run looks the popup up when a result is due and skips the
    // result if it does not exist.
    await wait(m.uiMgr.loadUIAsync(TeamTrialPopUIView, true, null, undefined, false));
    const hud = await wait(m.uiMgr.showUI(TeamTrialInfoUIView));
    hud?.changeShowState(IN_COPY);
    hud?.initCopyInfoShow(model.getCopyPassScoreLvlChar(), model.curCopyItem?.pass_name ?? '');
    // Fills the list and the countdown at once, without waiting for the next update from the
    // model.
    this.onUseTimeUpdate();
    void this.auto.initAutoManageView();
  }

  // ── Progress ──

  onUseTimeUpdate(): void {
    const { model, infoView } = this;
    if (!infoView) return;
    this.updatePassProgs();
    infoView.onTrialCountDown(model.curCountDownInfo);
    // The current pass is drawn during a fight; on the safe map the list above is enough.
    if (model.curPassInfo && this.isFighting) this.showCurrentPass(model.curPassInfo);
  }

  private updatePassProgs(): void {
    const passes = [...this.model.passInfoMap.values()];
    for (const pass of passes) updatePassNpc(pass);
    this.infoView?.onAllPassProgressUpdate(passes.map(entryOf));
  }

  /**
   * The meaning of prog depends on the pass: for a boss it is the HP left, otherwise the amount
   * done. An ordinary pass at 3 of 10 is therefore shown as 7 left.
   */
  private showCurrentPass({ isBoss, monsterId, prog, total, state }: PassInfo): void {
    if (!isBoss) {
      this.infoView?.updateCurPassProg(total - prog, total);
      return;
    }
    // While the map is changing, the boss fight is being taken down and must not be updated or
    // declared won.
    if (this.move.isRunning) return;
    m.bossCommon_m.updateBossHpBar({ curHp: prog, initHp: total });
    m.ecsCtrl.updateBossHp({ boss_id: monsterId, now_hp: prog, init_hp: total });
    if (state !== END || this.hasBossFallen) return;
    // Updates keep arriving after the boss has fallen, and this keeps them from starting the
    // victory again.
    this.hasBossFallen = true;
    void this.showChallengeOk(true);
  }

  onTeamRoleInfoUpdate(
    hasJustDied: boolean,
    own: Pt_TeamRoleInfo | undefined,
    others: ReadonlyMap<Id, Pt_TeamRoleInfo>,
  ): void {
    this.infoView?.showOtherPlayers([...others.values()].map(({ nickname }) => nickname));
    // The player's own death ends the fight on this side even if others fight on. Updates without
    // own data or with no HP left are not passed to the battle.
    if (hasJustDied) void this.returnFromFight(LINGER_MS);
    else if (own && own.role_now_hp > 0) m.battle_m.onBossFightPlayersUpdate(own, others);
  }

  // ── Passes ──

  private async startFight(passId: number): Promise<void> {
    const { model } = this;
    if (this.isFighting) return;
    // The layer can end or be left while the request is in flight, so both are checked again after
    // it.
    if (!(await model.reqStartFight(passId)) || !this.isInside || model.copyEnd) return;
    const pass = model.curPassInfo;
    // Without a known kind of pass no fight can be set up, so the player is offered the way out.
    if (pass?.isBoss === undefined) {
      this.exitFight();
      return;
    }
    this.auto.stopAutoPlayLoop();
    // Reset before the overlay enters the battle state, since progress updates start counting as a
    // fight from then on.
    this.hasBossFallen = false;
    this.infoView?.changeShowState(IN_BATTLE);
    this.infoView?.initCurPassProg(entryOf(pass).name, pass.total - pass.prog, pass.total);
    // A boss fight reports its end through progress and team updates, while a replayed report
    // calls back with the outcome.
    if (pass.isBoss) await this.fight.startBossFight(pass);
    else
      await this.fight.startCommandFight(
        pass,
        (isWon) => void (isWon ? this.showChallengeOk(false) : this.returnFromFight()),
      );
  }

  private async showChallengeOk(isBoss: boolean): Promise<void> {
    // Checked twice, because the fight can end, the layer can run out or a return can start while
    // the boss's death is being played.
    const isDue = (): boolean => this.isFighting && !this.model.copyEnd && !this.move.isRunning;
    this.popView?.closeAutoManagePop();
    m.common_popUp_m.hideBossInfoDialog();
    // A popup that is already up stays. The auto-manage panel was closed just above, so it does
    // not hold up the victory.
    if (this.popView?.isShow() || !isDue()) return;
    m.common_tips.hideTipsDialog();
    if (isBoss) await m.battle_m.onMutiPlayerBossDead();
    if (!isDue()) return;
    // Without the popup there is no countdown to wait for, so the return starts at once.
    if (this.popView) this.popView.showChallengeOK(POPUP_SECONDS, () => void this.returnFromFight());
    else void this.returnFromFight();
  }

  /** Does nothing once the layer is over, because its result popup takes over. */
  private async returnFromFight(delay = 0): Promise<void> {
    if (this.model.copyEnd || !this.isInside) return;
    await this.move.run(async (run) => {
      void this.model.reqExitFight();
      m.common_tips.hideTipsDialog();
      // The delay keeps a boss fight on the screen for a moment; a replayed fight stops without
      // it.
      await run.wait(this.fight.stop(delay));
      await this.enterCopyMap(run);
      this.infoView?.changeShowState(IN_COPY);
      // Drawn again after the map has been entered, so the passes' NPCs and the list show the
      // result of the fight.
      this.updatePassProgs();
      this.auto.startAutoPlay();
    });
  }

  // ── Exits ──

  readonly exitFight = (): void => {
    // A finished pass already leads back by itself, so there is nothing to confirm.
    if (this.model.curPassInfo?.state === END) return;
    confirm('退出战斗后将返回到复活点<br/>确定要退出吗？', async () => {
      if (await this.model.reqExitFight()) await this.returnFromFight(LINGER_MS);
    });
  };

  readonly exitTrial = (): void =>
    confirm('退出只能获得本次试炼的普通评价奖励 （奖励以邮件形式发送）<br/> 确定要退出？', async () => {
      await this.model.reqExitTrial();
      // Set before the result is shown, so that walks, new fights and returns from fights are
      // refused from here on.
      this.model.copyEnd = true;
      this.onCopyEnd(false, true);
    });

  onCopyEnd(hasNext: boolean, hasLeft = false): void {
    const { curCopyItem: layer, curCountDownInfo, dropData } = this.model;
    // A late end of layer after leaving, or one without a layer, has nothing to show.
    if (!this.isInside || !layer) return;
    const { scoreLevel, useTime } = curCountDownInfo;
    const [, conditionTime] = layer.layer_condition;
    // The fight is not stopped here; that happens once the result closes, in enterLayer or
    // goBackMainCity.
    this.auto.stopAutoPlayLoop();
    this.hideDialogs();
    if (!this.popView) {
      void this.leaveLayer(hasNext);
      return;
    }
    // Cleared means finishing before pass_time without leaving early: with 600, a time of 599 wins
    // and 600 loses. The next layer depends on hasNext and not on this.
    this.popView.showTrialDrop({
      grade: scoreLevel,
      layerId: layer.id,
      useTime,
      conditionTime,
      hasNext,
      isCleared: !hasLeft && useTime < layer.pass_time,
      seconds: POPUP_SECONDS,
      drops: dropData,
      onEnd: () => void this.leaveLayer(hasNext),
    });
  }

  /** A lost run closes the result too, and then the login decides where the player goes. */
  private async leaveLayer(hasNext: boolean): Promise<void> {
    if (!this.isInside) return;
    // If the next layer cannot be set up, the player goes back to the city as if there were none.
    await (hasNext && this.model.initNextCopy() ? this.enterLayer() : this.goBackMainCity());
  }

  private async goBackMainCity(): Promise<void> {
    // Closing first cancels the current move, so the new one below is not cancelled by it.
    this.close();
    await this.move.run(async ({ wait }) => {
      // close has already asked for the stop; this call returns the same pending promise, so the
      // main scene waits for the fight to be gone.
      await wait(this.fight.stop());
      await m.main_m.showMainScene();
    });
  }

  private hideDialogs(): void {
    m.common_tips.hideTipsDialog();
    m.common_popUp_m.hideBossInfoDialog();
    m.uiMgr.hideUI(BattleDataStat);
  }

  // ── Lost connections ──

  /** An entry or exit request that is still in flight continues by itself. */
  onReconnect(): void {
    if (m.netMgr.isWaiting(TrialMsg.REQ_ENTER_TRIAL, TrialMsg.REQ_EXIT_TRIAL)) return;
    // Read before entering again, because enterLayer puts the overlay back into the safe map
    // state.
    const { isFighting } = this;
    m.YMain.resumeFight(async () => {
      await this.enterLayer();
      // A failed entry has already closed the run and sent the player to the city, where the
      // notice about the cut fight would be out of place.
      if (isFighting && this.isInside) tellFightCut();
    });
  }

  isShown(): boolean {
    return this.isInside;
  }

  close(): void {
    // Cleared before the popup is hidden, so that a callback from a closing result finds the run
    // over and does not enter another layer.
    this.isInside = false;
    this.move.cancel();
    // Answers to these requests belong to the run being closed and must not continue it.
    m.netMgr.abandon(TrialMsg.REQ_START_COPY, TrialMsg.REQ_START_FIGHT);
    this.auto.stopAutoPlayLoop();
    void this.fight.stop();
    this.hideDialogs();
    m.uiMgr.hideUI(TeamTrialInfoUIView);
    m.uiMgr.hideUI(TeamTrialPopUIView);
  }
}
