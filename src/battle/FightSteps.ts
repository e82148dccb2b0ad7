import { timer } from '#engine';
import { STEP_MS } from '#src/config/units';

/** After a longer gap, as when the page was hidden, the rest is skipped, as the world's clock does. */
const MOST_AT_ONCE = 1000 / STEP_MS;

/**
 * Runs the steps of a fight, ten a second. A phone that draws fewer frames than that makes up for the missed steps, so
 * that its fights last as long and bring as much as on any other.
 */
export class FightSteps {
  private step: (() => void) | undefined;

  start(step: () => void): void {
    this.step = step;
    timer.loop(STEP_MS, this, this.run);
  }

  stop(): void {
    this.step = undefined;
    timer.clear(this, this.run);
  }

  private run(): void {
    const { step } = this;
    const due = Math.min(timer.periods, MOST_AT_ONCE);
    // A step may end the fight, or start the next one.
    for (let i = 0; i < due && step && step === this.step; i++) step();
  }
}
