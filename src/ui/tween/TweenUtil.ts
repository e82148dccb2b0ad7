import { type EaseFn, Tween, type TweenProps } from '#engine';

type Done = (() => unknown) | null;

/** Answers after `done` has run. `coverBefore` stops the target's earlier tweens. */
const answering =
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

/** The UI's tweens. One that is cleared, replaced or whose target is destroyed never answers. */
export const TweenUtil = {
  to: answering((...tween) => Tween.to(...tween)),

  /** Runs from the given values to the current ones. */
  from: answering((...tween) => Tween.from(...tween)),

  clearTween(target: object | null | undefined): void {
    Tween.clearAll(target);
  },
};
