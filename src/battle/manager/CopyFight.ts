import { once } from 'es-toolkit';
import type { BattleUIView } from '../screens/BattleUIView';

const FIGHT_MS = 60_000;

/** The minute that a fight may take, and its end, which comes once: with the last round or with the minute's end. */
export class CopyFight {
  constructor(
    private readonly page: BattleUIView | undefined,
    private readonly onEnd: () => unknown,
  ) {
    page?.setOnTimeEnd(this.end);
    this.enableExit(false);
  }

  startTimer(): void {
    this.page?.startTimer(FIGHT_MS);
  }

  enableExit(isEnabled: boolean): void {
    this.page?.onUpdateUI({ enableSkipBtn: isEnabled });
  }

  readonly end = once((): void => {
    this.page?.stopTimer();
    m.common_tips.hideTipsDialog();
    this.enableExit(false);
    this.onEnd();
  });
}
