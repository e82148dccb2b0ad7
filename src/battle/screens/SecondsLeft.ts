/*
 * Runs a countdown on the engine's timer: starting with 2 shows 2, 1 and 0.
 */
import { timer } from '#engine';

/** Counts down in seconds. The first callback is immediate. */
export class SecondsLeft {
  private left = 0;
  private show: ((seconds: number) => void) | undefined;
  private onEnd: (() => void) | undefined;

  start(seconds: number, show: (seconds: number) => void, onEnd?: () => void): void {
    this.stop();
    this.left = seconds;
    this.show = show;
    this.onEnd = onEnd;
    timer.loop(1000, this, this.tick);
    show(seconds);
  }

  stop(): void {
    timer.clear(this, this.tick);
  }

  private tick(): void {
    this.left--;
    this.show?.(this.left);
    if (this.left > 0) return;
    // The loop is cleared before `onEnd` runs, so a countdown started by `onEnd` is not stopped
    // here.
    this.stop();
    this.onEnd?.();
  }
}
