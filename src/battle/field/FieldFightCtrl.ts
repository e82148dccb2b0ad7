import type { FighterResData } from '#src/ecs/fighters/fighterResources';
import { ask, tell } from '#src/framework/network/replies';
import { type Sc_10040004, StageMsg } from '#src/proto';
import type { FighterConfig } from '../rules/FighterConfig';
import { BackField } from './BackField';
import { FieldStage } from './FieldStage';
import { FrontField } from './FrontField';
import { FIELD_FIGHT_STATE, FrontFieldState } from './fieldStates';

const { NONE, BACK_FIELD_FIGHT, FRONT_FIELD_FIGHT } = FIELD_FIGHT_STATE;

/**
 * Runs the endless field fight of the current stage, in the foreground or background. The server decides every wave.
 */
export class FieldFightCtrl {
  private _fieldState = NONE;
  private readonly stage = new FieldStage();
  private readonly front = new FrontField(this.stage);
  private readonly back = new BackField();
  /** Counts state switches. A later switch supersedes those still waiting for the server. */
  private switches = 0;

  get fieldState(): FIELD_FIGHT_STATE {
    return this._fieldState;
  }
  get isInFieldState(): boolean {
    return this._fieldState !== NONE;
  }
  /** True while the heroes run to the next wave. */
  get isInFrontFieldRuning(): boolean {
    return this.front.phase === FrontFieldState.RUNING;
  }
  /** Index of the wave point that the fight has reached. */
  get curMonsPointIndex(): number {
    return this.stage.index;
  }
  set curMonsPointIndex(index: number) {
    this.stage.index = index;
  }
  get curFieldMapPointLen(): number {
    return this.stage.length;
  }

  setCopyId(stageId: number): void {
    this.stage.set(stageId);
  }
  /** Has no effect: the field's map always loads without the loading screen. */
  setShowLoading(_isShown: boolean): void {}
  /** Returns the given resources plus those of all monsters of the stage. */
  getNeedLoadRess(skills?: readonly string[], models?: readonly string[]): FighterResData {
    return this.stage.withResources(skills, models);
  }

  /**
   * `onWaveStart` is called with each wave's number, from 1. Resolves to false if the fight did not start or was
   * already running.
   */
  async gotoFrontFieldFight(onWaveStart?: (wave: number) => void): Promise<boolean> {
    if (this._fieldState === FRONT_FIELD_FIGHT) return false;
    this.front.onWaveStart = onWaveStart;
    await this.setFieldFightState(FRONT_FIELD_FIGHT);
    return this.fieldState === FRONT_FIELD_FIGHT;
  }

  async startBackFieldFight(): Promise<boolean> {
    if (this._fieldState !== BACK_FIELD_FIGHT) await this.setFieldFightState(BACK_FIELD_FIGHT);
    return this.fieldState === BACK_FIELD_FIGHT;
  }

  /** Without `freesScene` the scene is kept for a while, in case the player returns. */
  async stopAllFieldFight(freesScene = true): Promise<void> {
    await this.setFieldFightState(NONE, freesScene);
  }

  /** Freezes the field fight because the stage fight is about to start. */
  leaveWhenArriveNextPoint(): void {
    this.front.freeze();
  }

  private async setFieldFightState(state: FIELD_FIGHT_STATE, freesScene = false): Promise<void> {
    const number = ++this.switches;
    this.leave(freesScene);
    if (state === NONE) {
      requestStop();
      return;
    }
    const team = state === FRONT_FIELD_FIGHT ? m.ecsCtrl.getSelfTeamCfg() : undefined;
    const reply = await ask(StageMsg.StartFieldFight, { id: 1 });
    if (number !== this.switches) return;
    if (state === BACK_FIELD_FIGHT) this.stage.restart();
    if (!reply?.hb) {
      ELog.e('开始挂机失败', reply);
      return;
    }
    this._fieldState = state;
    if (team) await this.startFront(reply, team, number);
    else this.back.start(reply.hb);
  }

  /** Stops the fight if the map cannot be shown. */
  private async startFront(reply: Sc_10040004, team: Promise<FighterConfig[]>, number: number): Promise<void> {
    const isRunning = await this.front.start(reply, team);
    if (!isRunning && number === this.switches) await this.setFieldFightState(NONE);
  }

  private leave(freesScene: boolean): void {
    if (this._fieldState === FRONT_FIELD_FIGHT) {
      requestStop();
      this.front.stop(freesScene);
    }
    if (this._fieldState === BACK_FIELD_FIGHT) this.back.stop();
    this._fieldState = NONE;
  }
}

const requestStop = (): void => tell(StageMsg.StopFieldFight, { id: 1 });
