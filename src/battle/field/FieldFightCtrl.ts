import type { FighterResData } from '../../ecs/fighters/fighterResources';
import { FIELD_FIGHT_STATE } from './fieldStates';

/** The endless fight of the hero team on the field of the current stage. */
export class FieldFightCtrl {
  private _fieldState = FIELD_FIGHT_STATE.NONE;

  get fieldState(): FIELD_FIGHT_STATE {
    return this._fieldState;
  }
  get isInFieldState(): boolean {
    return this._fieldState !== FIELD_FIGHT_STATE.NONE;
  }
  get isInFrontFieldRuning(): boolean {
    return false;
  }
  get curMonsPointIndex(): number {
    return 0;
  }
  set curMonsPointIndex(_index: number) {}
  get curFieldMapPointLen(): number {
    return 0;
  }

  setCopyId(_stageId: number): void {}
  setShowLoading(_isShown: boolean): void {}
  getNeedLoadRess(skills: readonly string[] = [], models: readonly string[] = []): FighterResData {
    return { skill_ress: [...skills], model_ress: [...models] };
  }

  /** `onWaveStart` hears the number of each wave, from 1. False when the fight doesn't run, and when it ran already. */
  async gotoFrontFieldFight(_onWaveStart?: (wave: number) => void): Promise<boolean> {
    return false;
  }
  async startBackFieldFight(): Promise<boolean> {
    return false;
  }
  async stopAllFieldFight(_freeScene = true): Promise<void> {}
  /** Holds the fight still: the stage's own fight comes. */
  leaveWhenArriveNextPoint(): void {}
}
