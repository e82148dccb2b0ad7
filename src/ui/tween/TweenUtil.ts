import { type EaseFn, Tween, type TweenProps } from '#engine';

type Done = (() => unknown) | null;

/** Wraps a tween in a promise that resolves after `done` has run. `coverBefore` stops the target's earlier tweens. */
const asPromise =
  (start: typeof Tween.to) =>
  (
    target: object,
    props: TweenProps,
    ms: number,
    caller?: unknown,
    ease?: EaseFn | null,
    done?: Done,
    delay = 0,
    coverBefore = false,
    autoRecover = true,
  ): Promise<void> =>
    new Promise((resolve) => {
      const end = (): void => {
        done?.call(caller);
        resolve();
      };
      start(target, props, ms, ease, end, delay, coverBefore, autoRecover);
    });

/**
 * UI tweens that return promises. The promise never resolves if the tween is cleared or replaced, or its target is
 * destroyed.
 */
export const TweenUtil = {
  to: asPromise((...tween) => Tween.to(...tween)),

  /** Runs from the given values to the current ones. */
  from: asPromise((...tween) => Tween.from(...tween)),

  clearTween(target: object | null | undefined): void {
    Tween.clearAll(target);
  },
};
