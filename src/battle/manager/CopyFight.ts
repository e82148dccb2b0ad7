import { once } from 'es-toolkit';
import { BattleUIView } from '../screens/BattleUIView';

const FIGHT_MS = 60_000;

export const startCopyTimer = (): void => m.uiMgr.getUI(BattleUIView)?.startTimer(FIGHT_MS);
export const stopCopyTimer = (): void => m.uiMgr.getUI(BattleUIView)?.stopTimer();

/** The minute that a fight may take, and its end, which comes once: with the last round or with the minute's end. */
export class CopyFight {
  constructor(
    private readonly page: BattleUIView | undefined,
    private readonly onEnd: () => unknown,
  ) {
    page?.setOnTimeEnd(this.end);
    this.enableExit(false);
  }

  enableExit(isEnabled: boolean): void {
    this.page?.onUpdateUI({ enableSkipBtn: isEnabled });
  }

  readonly end = once((): void => {
    stopCopyTimer();
    m.common_tips.hideTipsDialog();
    this.enableExit(false);
    this.onEnd();
  });
}
