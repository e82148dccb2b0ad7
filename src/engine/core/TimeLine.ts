/*
 * Lays motions out on one time axis and moves them all from a single tween. The builder calls only
 * record when a motion starts and how long it lasts. `play` then tweens the timeline's own `time`
 * field, and each step of that tween calls `moveAll`, which positions the motions that are due.
 * When the tween completes, `end` emits COMPLETE.
 */
import { Dispatcher } from './Dispatcher';
import type { EaseFn } from './Ease';
import { easeOf, isDestroyed, Motion } from './Motion';
import { NodeEvent } from './NodeEvent';
import { Tween } from './Tween';

interface Step {
  readonly target: object;
  readonly props: Readonly<Record<string, unknown>>;
  readonly start: number;
  readonly duration: number;
  readonly ease: EaseFn;
  readonly backwards: boolean;
  motion?: Motion;
  done: boolean;
}

/** Plays motions in sequence, each starting `offset` milliseconds after the previous one ends. Emits COMPLETE. */
export class TimeLine extends Dispatcher {
  private steps: Step[] = [];
  private readonly labels = new Map<string, number>();
  private length = 0;
  private clock: Tween | null = null;
  /** Progress in milliseconds, driven by a tween. */
  private time = 0;

  to(target: object, props: Step['props'], ms: number, ease?: EaseFn | null, offset = 0): this {
    return this.add(target, props, ms, ease, offset, false);
  }

  from(target: object, props: Step['props'], ms: number, ease?: EaseFn | null, offset = 0): this {
    return this.add(target, props, ms, ease, offset, true);
  }

  /** Names the time `offset` milliseconds after the end of the last motion, for use with `play`. */
  addLabel(name: string, offset = 0): this {
    this.labels.set(name, this.length + offset);
    return this;
  }

  /** Plays from a time or a label. Without an argument, resumes a paused timeline. */
  play(from?: number | string): void {
    if (from === undefined && this.clock) {
      this.clock.resume();
      return;
    }
    this.stop();
    for (const step of this.steps) {
      step.motion = undefined;
      step.done = false;
    }
    // An unknown label plays from 0. From 150, with motions at 0–100 and 100–200, the first update
    // puts the first at its end values and picks the second up past its middle.
    this.time = typeof from === 'string' ? (this.labels.get(from) ?? 0) : (from ?? 0);
    const rest = Math.max(0, this.length - this.time);
    const update = () => this.moveAll();
    this.clock = Tween.to(this, { time: this.length, update }, rest, null, () => this.end());
  }

  pause(): void {
    this.clock?.pause();
  }

  destroy(): void {
    this.stop();
    this.steps = [];
    this.offAll();
  }

  /**
   * A cleared tween never calls `end`, so stopping emits no COMPLETE.
   */
  private stop(): void {
    Tween.clear(this.clock);
    this.clock = null;
  }

  private end(): void {
    // Reset before the event, so that a listener can call `play` without losing the new tween.
    this.clock = null;
    this.event(NodeEvent.COMPLETE);
  }

  private moveAll(): void {
    for (const step of this.steps) {
      const elapsed = this.time - step.start;
      if (step.done || elapsed < 0 || isDestroyed(step.target)) continue;
      // Created only once the motion is due, so that it starts from the values that earlier
      // motions left.
      step.motion ??= new Motion(step.target, step.props, step.ease, step.backwards);
      step.done = elapsed >= step.duration;
      if (step.done) step.motion.end();
      else step.motion.step(elapsed, step.duration);
    }
  }

  private add(
    target: object,
    props: Step['props'],
    duration: number,
    ease: EaseFn | null | undefined,
    offset: number,
    backwards: boolean,
  ): this {
    // A negative offset overlaps: with 200 ms laid out, a 100 ms motion at -100 starts at 100 and
    // the length stays 200.
    const start = Math.max(0, this.length + offset);
    this.steps.push({ target, props, start, duration, ease: easeOf(ease), backwards, done: false });
    this.length = Math.max(this.length, start + duration);
    return this;
  }
}
