import type { DisplayNode } from '#engine';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BattleDataStat } from './BattleDataStat';

/**
 * Base of the popups that show a fight's result and have its only way out. Whatever hides such a popup, `leave` runs,
 * so the player never stays behind in a fight that has ended.
 */
export abstract class ResultPanel<UI extends DisplayNode> extends UIPanel<UI> {
  /** Takes the player out of the fight. Set it on every show. */
  protected leave: (() => unknown) | undefined;

  override afterHide(): void {
    m.tip_m.hideDetail();
    this.takeLeave()?.();
  }

  /** Replaces the result by the fight's statistics. The player leaves after them. */
  protected showStatistics(): void {
    const leave = this.takeLeave();
    this.onHide();
    void BattleDataStat.show(leave);
  }

  private takeLeave(): (() => unknown) | undefined {
    const { leave } = this;
    this.leave = undefined;
    return leave;
  }
}
