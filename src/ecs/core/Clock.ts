import { clamp } from 'es-toolkit';
import { port } from './port';

/** The number of ticks and frames due in one update. */
export interface DueCounts {
  frameCount: number;
  tickCount: number;
}

/** In seconds. After a longer gap, as when a phone has slept, the rest of the time is skipped. */
const LONGEST_STEP = 1;

/** Divides the time between frames into fixed-length ticks. Times are in seconds. */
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

  /** Skips the time until the next update, which then yields exactly one tick. */
  reset(): void {
    this.isResetPending = true;
  }

  update(ms: number): DueCounts {
    const seconds = ms * 0.001;
    if (this.begin < 0) this.begin = seconds;
    const time = seconds - this.begin;
    // If the host clock jumps back, only this update's time is lost.
    this.unscaledDeltaTime = this.isResetPending ? 0 : clamp(time - this.unscaledTime, 0, LONGEST_STEP);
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
