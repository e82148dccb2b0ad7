import { NodeEvent, stage, timer } from '#engine';

const SLOW_MS = 400;
const SLOW_TIMES = 3;
const FAST_MS = 200;

/** Repeats a step until the finger is lifted, after a while faster. A step that answers false is the last one. */
export class HeldLevelUp {
  /** Steps at the slow pace; -1 at the fast one. */
  private count = -1;
  private step: (() => boolean) | undefined;

  begin(step: () => boolean): void {
    this.end();
    this.step = step;
    this.count = 0;
    stage.on(NodeEvent.UP, this, this.end);
    timer.loop(SLOW_MS, this, this.repeat);
    this.repeat();
  }

  end(): void {
    this.step = undefined;
    timer.clearAll(this);
    stage.off(NodeEvent.UP, this, this.end);
  }

  private repeat(): void {
    if (!this.step?.()) {
      this.end();
      return;
    }
    if (this.count < 0 || ++this.count <= SLOW_TIMES) return;
    this.count = -1;
    timer.loop(FAST_MS, this, this.repeat);
  }
}
