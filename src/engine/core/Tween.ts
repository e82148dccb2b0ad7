import type { EaseFn } from './Ease';
import { type Callback, runCallback } from './Handler';
import { easeOf, isDestroyed, Motion } from './Motion';
import { guarded } from './services';

/** End values (or start values) by property name; `update` runs after every step. */
export type TweenProps = { readonly [name: string]: unknown; readonly update?: Callback };

/**
 * Animates an object's properties in real time, unaffected by the timer's scale. At the end it sets the exact end
 * values, then calls `update` and `complete`. A tween that is cleared or replaced, or whose target is destroyed, stops
 * where it is and never calls `complete`.
 */
export class Tween {
  private static time = 0;
  private static active: Tween[] = [];
  private static readonly byTarget = new Map<object, Tween[]>();

  /** Number of runs; 0 repeats forever. */
  repeat = 1;

  private motion: Motion | null = null;
  private start = Tween.time;
  private pausedAt = -1;
  private runs = 0;
  private alive = true;

  private constructor(
    readonly target: object,
    private readonly props: TweenProps,
    private readonly duration: number,
    private readonly ease: EaseFn,
    private readonly done: Callback,
    private readonly delay: number,
    backwards: boolean,
  ) {
    if (backwards) this.motion = new Motion(target, props, ease, true);
  }

  static to(
    target: object,
    props: TweenProps,
    ms: number,
    ease?: EaseFn | null,
    complete?: Callback,
    delay = 0,
    coverBefore = false,
    _autoRecover = true,
  ): Tween {
    return Tween.begin(false, target, props, ms, ease, complete, delay, coverBefore);
  }

  /** Sets the given values at once and runs from them to the current ones. */
  static from(
    target: object,
    props: TweenProps,
    ms: number,
    ease?: EaseFn | null,
    complete?: Callback,
    delay = 0,
    coverBefore = false,
    _autoRecover = true,
  ): Tween {
    return Tween.begin(true, target, props, ms, ease, complete, delay, coverBefore);
  }

  static clear(tween: Tween | null | undefined): void {
    if (!tween?.alive) return;
    tween.alive = false;
    const rest = Tween.byTarget.get(tween.target)?.filter((other) => other !== tween);
    if (rest?.length) Tween.byTarget.set(tween.target, rest);
    else Tween.byTarget.delete(tween.target);
  }

  static clearAll(target: object | null | undefined): void {
    if (!target) return;
    for (const tween of Tween.byTarget.get(target) ?? []) tween.alive = false;
    Tween.byTarget.delete(target);
  }

  static isTweening(target: object): boolean {
    return Tween.byTarget.has(target);
  }

  /** Advances all tweens by one frame. */
  static update(ms: number): void {
    Tween.time += ms;
    const { active } = Tween;
    for (let i = 0, count = active.length; i < count; i++) {
      const tween = active[i]!;
      if (tween.alive) guarded(() => tween.step());
    }
    if (active.some((tween) => !tween.alive)) Tween.active = active.filter((tween) => tween.alive);
  }

  private static begin(
    backwards: boolean,
    target: object,
    props: TweenProps,
    ms: number,
    ease: EaseFn | null | undefined,
    complete: Callback,
    delay: number,
    coverBefore: boolean,
  ): Tween {
    if (coverBefore) Tween.clearAll(target);
    const tween = new Tween(target, props, Math.max(0, ms), easeOf(ease), complete, Math.max(0, delay), backwards);
    Tween.active.push(tween);
    const own = Tween.byTarget.get(target);
    if (own) own.push(tween);
    else Tween.byTarget.set(target, [tween]);
    return tween;
  }

  pause(): void {
    if (this.pausedAt < 0) this.pausedAt = Tween.time;
  }

  resume(): void {
    if (this.pausedAt < 0) return;
    this.start += Tween.time - this.pausedAt;
    this.pausedAt = -1;
  }

  /** Ends the current run now. */
  complete(): void {
    if (!this.alive) return;
    this.moving().end();
    runCallback(this.props.update);
    if (!this.alive) return;
    this.runs++;
    if (this.repeat === 0 || this.runs < this.repeat) {
      this.start = Tween.time - this.delay;
      return;
    }
    Tween.clear(this);
    runCallback(this.done);
  }

  private step(): void {
    if (isDestroyed(this.target)) Tween.clearAll(this.target);
    if (!this.alive || this.pausedAt >= 0) return;
    const elapsed = Tween.time - this.start - this.delay;
    if (elapsed < 0) return;
    if (elapsed >= this.duration) {
      this.complete();
      return;
    }
    this.moving().step(elapsed, this.duration);
    runCallback(this.props.update);
  }

  /** Start values are read when the delay is over, so that tweens can follow each other. */
  private moving(): Motion {
    this.motion ??= new Motion(this.target, this.props, this.ease, false);
    return this.motion;
  }
}
