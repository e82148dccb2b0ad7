import { port } from './port';

/** Ticks and frames that one update found due. */
export interface DueCounts {
  frameCount: number;
  tickCount: number;
}

/** Cuts the time that passes between frames into ticks of equal length. Times are in seconds. */
export class Clock {
  tickInterval = 1 / 60;
  frameInterval = 1 / 60;
  timeScale = 1;
  unscaledTime = 0;
  unscaledDeltaTime = 0;
  tickCount = 0;
  frameCount = 0;

  private begin = -1;
  private tickRest = 0;
  private frameRest = 0;
  private isResetPending = false;

  /** Makes this the current clock. */
  initialize(): this {
    clock = this;
    return this;
  }

  get now(): number {
    return port.now();
  }

  get timestamp(): number {
    return port.now();
  }

  get lastTickDelta(): number {
    return (this.tickInterval || this.unscaledDeltaTime) * this.timeScale;
  }

  get lastFrameDelta(): number {
    return this.unscaledDeltaTime * this.timeScale;
  }

  get time(): number {
    return this.unscaledTime * this.timeScale;
  }

  /** The time up to the next update is skipped: that one gives exactly one tick. */
  reset(): void {
    this.isResetPending = true;
  }

  update(ms: number): DueCounts {
    const seconds = ms * 0.001;
    if (this.begin < 0) this.begin = seconds;
    const time = seconds - this.begin;
    // A clock that was set back costs its step, no more.
    this.unscaledDeltaTime = this.isResetPending ? 0 : Math.max(0, time - this.unscaledTime);
    this.unscaledTime = time;
    const due = this.isResetPending ? { tickCount: 1, frameCount: 1 } : this.takeDue(this.unscaledDeltaTime);
    this.isResetPending = false;
    this.tickCount += due.tickCount;
    this.frameCount += due.frameCount;
    return due;
  }

  private takeDue(delta: number): DueCounts {
    if (!this.tickInterval) return { tickCount: 1, frameCount: this.takeFrame(delta) };
    this.tickRest += delta;
    let tickCount = 0;
    while (this.tickRest >= this.tickInterval) {
      this.tickRest -= this.tickInterval;
      tickCount++;
    }
    return { tickCount, frameCount: tickCount > 0 ? this.takeFrame(delta) : 0 };
  }

  private takeFrame(delta: number): number {
    this.frameRest += delta;
    if (this.frameRest < this.frameInterval) return 0;
    this.frameRest %= this.frameInterval;
    return 1;
  }
}

/** The current clock. */
export let clock = new Clock();
