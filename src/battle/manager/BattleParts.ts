import type { Signal } from '#engine';
import type { SingleRun } from '#src/framework/util/SingleRun';
import type { BattleModel } from '../BattleModel';
import type { FieldFightCtrl } from '../field/FieldFightCtrl';
import type { MainLineEffectUIView } from '../MainLineEffectUIView';
import type { CommandFightCtrl } from '../replay/CommandFightCtrl';
import type { BattleStats } from './BattleStats';
import type { CurrentStage } from './CurrentStage';
import type { FieldFlow } from './FieldFlow';
import type { FullScreenEffects } from './FullScreenEffects';
import type { Outcome } from './Outcome';
import type { StageFight } from './StageFight';

/** The parts of the battle manager, as they see each other. */
export interface BattleParts {
  /** Fired when a stage's report has arrived and its fight is about to be set up. */
  readonly startBattleSignal: Signal;
  /** The start of a stage or task fight, up to its first round. Stopping the field cancels it. */
  readonly fightStart: SingleRun;
  readonly stage: CurrentStage;
  readonly model: BattleModel;
  readonly overlay: MainLineEffectUIView;
  readonly effects: FullScreenEffects;
  readonly stats: BattleStats;
  readonly outcome: Outcome;
  readonly fieldFlow: FieldFlow;
  readonly stageFight: StageFight;
  readonly fieldFightCtrl: FieldFightCtrl;
  readonly cmdFightCtrl: CommandFightCtrl;
}
