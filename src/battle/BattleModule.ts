/*
 * Joins the separate parts of the fight system into one object, so that a caller needs only
 * `battle_m`. The parts are built first, and the fields below them then copy functions out of
 * those parts, so the order of the declarations matters: field initialisers run from top to
 * bottom. Functions are copied once, at construction, while state such as the current stage or the
 * last result is read through getters and arrow functions at the time of the call. Parts that
 * receive `this` reach one another through the module, which is how they share the model, the
 * stage and the outcome.
 */
import { Signal } from '#engine';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { SingleRun } from '#src/framework/util/SingleRun';
import { BattleModel } from './BattleModel';
import { BattleEvent } from './battleTypes';
import { BrushMonsterBattle } from './field/BrushMonsterBattle';
import { FieldFightCtrl } from './field/FieldFightCtrl';
import { MainLineEffectUIView } from './MainLineEffectUIView';
import type { BattleParts } from './manager/BattleParts';
import { BattleStats } from './manager/BattleStats';
import { BossFights } from './manager/BossFights';
import { startCopyTimer, stopCopyTimer } from './manager/CopyFight';
import { CurrentStage } from './manager/CurrentStage';
import { FieldFlow } from './manager/FieldFlow';
import { FullScreenEffects } from './manager/FullScreenEffects';
import { HangUp } from './manager/HangUp';
import { MissionFight } from './manager/MissionFight';
import { Outcome } from './manager/Outcome';
import { createPvpTeamInfo, ReportFights } from './manager/ReportFights';
import { StageFight } from './manager/StageFight';
import { CommandFightCtrl } from './replay/CommandFightCtrl';
import { BattleStunt } from './stunts/BattleStunt';

/**
 * Tells the type checker that `battle_m` is a module of this class. It is a type only and
 * registers nothing when the program runs.
 */
declare global {
  interface Modules {
    battle_m: BattleModule;
  }
}

/** Starts and ends every fight and leads the player along the main line. A facade over the classes in `manager/`. */
@Injectable(moduleInjector)
export class BattleModule extends Module implements BattleParts {
  /**
   * The same text as the key in `Modules` above. The compiler does not compare the two, so change
   * them together.
   */
  static override readonly _name = 'battle_m';
  /**
   * Read from `BattleEvent`, so both names stand for one value and cannot drift apart.
   */
  static readonly ON_MAIN_BATTLE_END = BattleEvent.ON_MAIN_BATTLE_END;
  static readonly ON_ENEMY_DEAD = BattleEvent.ON_ENEMY_DEAD;

  readonly startBattleSignal = new Signal();

  /**
   * The parts down to `stats` take no arguments, so their order among themselves does not affect
   * how they are built. They must stay above the parts that are given the module.
   */
  readonly cmdFightCtrl = new CommandFightCtrl();
  readonly fieldFightCtrl = new FieldFightCtrl();
  readonly brushFight = new BrushMonsterBattle();
  readonly stunt = new BattleStunt();
  readonly model = new BattleModel();
  readonly overlay = new MainLineEffectUIView();

  /**
   * `isFightBeginning` reports whether this run is still going on.
   */
  readonly fightStart = new SingleRun();
  readonly stage = new CurrentStage();
  readonly outcome = new Outcome();
  readonly stats = new BattleStats();
  /**
   * Reads `this.stunt` at once, so it must stay below that field, or it would be given undefined.
   */
  readonly effects = new FullScreenEffects(this.stunt);
  /**
   * Parts built with `this` get a module that is only half set up. While they are constructed they
   * can use just the fields declared above them: here `outcome` exists already, but `stageFight`
   * is still undefined. Later, when their methods run, all the fields are there.
   */
  readonly fieldFlow = new FieldFlow(this);
  readonly stageFight = new StageFight(this);
  /**
   * Private, so other classes get at it only through `startMissionBattle` below.
   */
  private readonly missionFight = new MissionFight(this);
  private readonly reports = new ReportFights(this);
  readonly bosses = new BossFights(this);
  /**
   * Gets the model instead of the whole module, so `model` has to be declared before it.
   */
  private readonly hangUp = new HangUp(this.model);
  private logsBuffs = false;

  /**
   * A second name for `model`; both give the same object.
   */
  get battleModel(): BattleModel {
    return this.model;
  }

  // ── The main line ──

  readonly GetBattleId = this.stage.GetBattleId;
  /**
   * The function itself is copied here. Called through the module, an ordinary method would have
   * the module as its `this`, so members copied in this way have to be arrow functions in their
   * part, or do without `this`.
   */
  readonly GetCurBattleIdProto = this.stage.GetCurBattleIdProto;
  readonly setCurBattleId = this.stage.setCurBattleId;
  readonly curBattleIdChange = this.stage.curBattleIdChange;
  /** Returns 0 if there is no current stage. */
  readonly getCurBattleId = (): number => this.stage.curBattleId;
  /**
   * Looks up the name at each call. A plain copy, as for the functions above, would keep the name
   * from construction for good.
   */
  readonly getCurBattleName = (): string => this.stage.curBattleName;
  /** Returns the stage name without the map name. */
  readonly getHandUpName = (): string => this.stage.row?.name ?? '';
  /** True once the last stage of the chapter is won. */
  get chapterEnd(): boolean {
    return this.stage.chapterEnd;
  }

  /** True from the tap on a stage or task fight until its replay starts. */
  get isFightBeginning(): boolean {
    return this.fightStart.isRunning;
  }
  /** True while a field fight runs, in the foreground or background. */
  get isInField(): boolean {
    return this.fieldFlow.isInField;
  }
  /**
   * A getter for the same reason: the value changes while the module lives, and a field would hold
   * only the first one.
   */
  get isGoingAIBattle(): boolean {
    return this.fieldFlow.isGoingAIBattle;
  }
  readonly showMatchUI = this.fieldFlow.showMatchUI;
  readonly _gotoFrontFieldFight = this.fieldFlow._gotoFrontFieldFight;
  readonly startBackFieldFight = this.fieldFlow.startBackFieldFight;
  readonly stopAllFieldFight = this.fieldFlow.stopAllFieldFight;
  /**
   * Called `restart` in `FieldFlow`, so look for that name to find its code.
   */
  readonly restartField = this.fieldFlow.restart;
  readonly catchUp = this.fieldFlow.catchUp;
  readonly hide = this.fieldFlow.hide;
  readonly goNextChapter = this.fieldFlow.goNextChapter;
  readonly onChallengeBtnClick = this.fieldFlow.onChallengeBtnClick;
  readonly showGoMatchDetailsUI = this.fieldFlow.showGoMatchDetailsUI;
  readonly goMatchDetailsUI = this.fieldFlow.goMatchDetailsUI;

  readonly startBattle = this.stageFight.startBattle;
  readonly onMainBattleStop = this.stageFight.onMainBattleStop;
  readonly stopBattleFight = this.stageFight.stopBattleFight;
  readonly exitBattleFight = this.stageFight.exitBattleFight;
  readonly checkno_npc_talk = this.stageFight.checkno_npc_talk;
  readonly startMissionBattle = this.missionFight.startMissionBattle;
  /** Starts the one-minute time limit of a stage or task fight. */
  readonly startCopyTimer = startCopyTimer;
  /**
   * The two timer functions are plain imports and belong to no part, so they do not depend on the
   * order of the fields.
   */
  readonly stopCopyTimer = stopCopyTimer;

  /** Result of the last stage or task fight: 1 won, 2 lost. */
  get warRes(): number {
    return this.outcome.warRes;
  }
  /**
   * Gives what `outcome` holds at the time of the call, so call it again after another fight
   * instead of keeping the earlier answer.
   */
  readonly getCurGainGood = () => this.outcome.gains;

  /**
   * Wrapped, not copied: in `MainLineEffectUIView` these are ordinary methods that use `this`. A
   * bare copy would run on the module, which has no `_transMask`. Before the overlay's `preload`
   * has finished, showing the mask does nothing.
   */
  readonly showTransMask = (): void => this.overlay.showTransMask();
  readonly hideTransMask = (): void => this.overlay.hideTransMask();

  // ── Replayed fights ──

  readonly initCommandFight = this.reports.initCommandFight;
  readonly startCommandFight = this.reports.startCommandFight;
  readonly showCommandFight = this.reports.showCommandFight;
  readonly stopCommandFight = this.reports.stopCommandFight;
  readonly initClimbFight = this.reports.initClimbFight;
  readonly startClimbFight = this.reports.startClimbFight;
  readonly stopClimbFight = this.reports.stopClimbFight;
  readonly initPvpCmdFight = this.reports.initPvpCmdFight;
  readonly initPvpCmdFightByCmd = this.reports.initPvpCmdFightByCmd;
  readonly startPvpCmdFight = this.reports.startPvpCmdFight;
  /**
   * An imported function that needs no `ReportFights` object, unlike the fields above it.
   */
  readonly createPvpTeamInfo = createPvpTeamInfo;

  // ── Bosses ──

  get mpBossBattle() {
    return this.bosses.mpBossBattle;
  }
  get singleBossBattle() {
    return this.bosses.singleBossBattle;
  }
  readonly startWorldBossFight = this.bosses.startWorldBossFight;
  readonly startDpsBossFight = this.bosses.startDpsBossFight;
  readonly startRadJunglBossFight = this.bosses.startRadJunglBossFight;
  readonly startPersonBB = this.bosses.startPersonBB;
  readonly startMutiPlayerBossFight = this.bosses.startMutiPlayerBossFight;
  readonly onBossFightPlayersUpdate = this.bosses.onBossFightPlayersUpdate;
  readonly onBossFightPlayerEnter = this.bosses.onBossFightPlayerEnter;
  readonly onBossFightPlayerLeave = this.bosses.onBossFightPlayerLeave;
  readonly onMutiPlayerBossDead = this.bosses.onMutiPlayerBossDead;
  /**
   * The same function as `onMutiPlayerBossDead` under a second name, so a change to that one
   * changes the end of both kinds of fight.
   */
  readonly onDpsBossDead = this.bosses.onMutiPlayerBossDead;
  readonly stopMpBossFight = this.bosses.stopMpBossFight;
  /**
   * Likewise shared: both names stop a fight through `stopMpBossFight`.
   */
  readonly stopDpsBossFight = this.bosses.stopMpBossFight;
  readonly onPersonBossDead = this.bosses.onPersonBossDead;
  readonly stopPBFight = this.bosses.stopPBFight;

  // ── Statistics and effects ──

  readonly initBattleStat = this.stats.initBattleStat;
  readonly clearBattleStat = this.stats.clearBattleStat;
  readonly getStatByEntityId = this.stats.getStatByEntityId;
  readonly updateState = this.stats.updateState;

  /**
   * Taken once, at construction. If `effects` put another value in its own field later, this one
   * would still give the first.
   */
  readonly specialEfConfig = this.effects.specialEfConfig;
  readonly checkAndSetSpecialEfShow = this.effects.checkAndSetSpecialEfShow;
  readonly stunt_blackScreen = this.effects.stunt_blackScreen;
  readonly stunt_motionBlur = this.effects.stunt_motionBlur;
  readonly stunt_screenVibrate = this.effects.stunt_screenVibrate;
  readonly stunt_timeScale = this.effects.stunt_timeScale;
  readonly open_cameraAround = this.effects.open_cameraAround;
  readonly close_cameraAround = this.effects.close_cameraAround;
  /** Files to load before fights with stunts. */
  get blackScreenPreloadRess(): readonly string[] {
    return this.stunt.preload;
  }

  // ── Idle earnings ──

  readonly ListenHangUpExp = this.hangUp.ListenHangUpExp;
  readonly hangUpExpSpeedChange = this.hangUp.hangUpExpSpeedChange;
  readonly getHangUpExpSpeed = this.hangUp.getHangUpExpSpeed;
  readonly sethangUpExpSpeed = this.hangUp.sethangUpExpSpeed;
  readonly showFieldAward = this.hangUp.showFieldAward;
  readonly getFielAward = this.hangUp.getFielAward;
  readonly openDropDetails = this.hangUp.openDropDetails;
  readonly openMatchRanking = this.hangUp.openMatchRanking;

  // ── Debugging ──

  enableBuffLog(): void {
    // Nothing here sets the flag back, so once switched on it stays on for the life of this
    // object.
    this.logsBuffs = true;
  }
  get buffLogEnable(): boolean {
    return this.logsBuffs;
  }
}
