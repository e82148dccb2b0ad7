import { Tween, timer } from '#engine';

let timeout: ReturnType<typeof setTimeout> | undefined;

/** Slows everything driven by the engine timer for a while. World entities keep their speed. */
export function timeScale(tweenTime: number, scale = 0.2, hold = 1000): void {
  clearTimeout(timeout);
  const change = (to: number, done?: () => void) => Tween.to(timer, { scale: to }, tweenTime, null, done, 0, true);
  change(scale, () => {
    timeout = setTimeout(change, hold, 1);
  });
}
