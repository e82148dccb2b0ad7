import type { DisplayNode } from '#engine';
import { UILoadStateType } from '#src/ui/manager/ViewLoader';
import type { DataOf } from '#src/ui/manager/ViewRegistry';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BattleDataStat } from './BattleDataStat';

/**
 * Base of the popups that show a fight's result and have its only way out. Whatever hides such a popup, `leave` runs,
 * so the player never stays behind in a fight that has ended. Open it with `showResult`.
 */
export abstract class ResultPanel<UI extends DisplayNode = DisplayNode> extends UIPanel<UI> {
  /** Takes the player out of the fight. */
  leave: (() => unknown) | undefined;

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

/** Shows a fight's result. `leave` runs when the popup is hidden, or right away if its files cannot be loaded. */
export async function showResult<Panel extends ViewClass<ResultPanel>>(
  panel: Panel,
  leave: () => unknown,
  ...data: DataOf<Panel>
): Promise<void> {
  const shown: ResultPanel | undefined = await m.uiMgr.showUI(panel);
  if (shown) {
    shown.leave = leave;
    m.uiMgr.updateUI(panel, ...data);
  } else if (m.uiMgr.isState(panel, UILoadStateType.LOADERR)) {
    leave();
  }
}
