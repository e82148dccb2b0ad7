import { type DisplayNode, type EaseFn, Tween, type TweenProps } from '#engine';

type Done = (() => unknown) | null;

/** The UI's tweens. One that is cleared, replaced or whose target is destroyed never answers. */
export const TweenUtil = {
  /** Answers after `done` has run. `coverBefore` stops the target's earlier tweens. */
  to(
    target: object,
    props: TweenProps,
    ms: number,
    caller?: unknown,
    ease?: EaseFn | null,
    done?: Done,
    delay = 0,
    coverBefore = false,
    autoRecover = true,
  ): Promise<void> {
    return new Promise((resolve) => {
      const end = finisher(caller, done, resolve);
      Tween.to(target, props, ms, ease, end, delay, coverBefore, autoRecover);
    });
  },

  /** Runs from the given values to the current ones. */
  from(
    target: object,
    props: TweenProps,
    ms: number,
    caller?: unknown,
    ease?: EaseFn | null,
    done?: Done,
    delay = 0,
    coverBefore = false,
    autoRecover = true,
  ): Promise<void> {
    return new Promise((resolve) => {
      const end = finisher(caller, done, resolve);
      Tween.from(target, props, ms, ease, end, delay, coverBefore, autoRecover);
    });
  },

  clearTween(target: DisplayNode | object | null | undefined): void {
    Tween.clearAll(target);
  },
};

const finisher = (caller: unknown, done: Done | undefined, resolve: () => void) => (): void => {
  done?.call(caller);
  resolve();
};
