/*
 * Keeps the latest experience rate that the model reports and announces it through a signal.
 * ListenHangUpExp must be called once before rates arrive; until then the rate reads 0. Award
 * requests go straight to the model.
 */
import { Signal } from '#engine';
import { HangUpDropUIView } from '#src/Bus/HangUp/HangUpDropUIView';
import { TopFrameUIView } from '#src/Bus/MainView/TopFrameUIView';
import { showRefusal } from '#src/ui/tips/refusals';
import type { BattleModel } from '../BattleModel';

/** The idle rewards that heroes earn while the player does other things. */
export class HangUp {
  readonly hangUpExpSpeedChange = new Signal<[expPerMinute: number]>();
  private hangUpExpSpeed = 0;

  constructor(private readonly model: BattleModel) {}

  readonly ListenHangUpExp = (): void =>
    this.model.listenHangUpExpUpdate(({ exp_income }) => this.sethangUpExpSpeed(exp_income));

  /** Returns the experience per minute. */
  readonly getHangUpExpSpeed = (): number => this.hangUpExpSpeed;
  readonly sethangUpExpSpeed = (speed: number): void => {
    // Stored before the dispatch, so a listener that calls getHangUpExpSpeed already gets the new
    // rate.
    this.hangUpExpSpeed = speed;
    this.hangUpExpSpeedChange.dispatch(speed);
  };

  readonly showFieldAward = async (): Promise<void> => {
    if (TopFrameUIView.hand_cd > 0) showRefusal('冷却中');
    else await this.model.showFieldAward();
  };
  /** Opens the list of the field's drops. */
  readonly openDropDetails = async (): Promise<void> => {
    await m.uiMgr.showUI(HangUpDropUIView);
  };
  /**
   * Field initialisers run from top to bottom, so this alias must stay below openDropDetails.
   */
  readonly openMatchRanking = this.openDropDetails;
  readonly getFielAward = (): Promise<boolean> => this.model.getAward();
}
