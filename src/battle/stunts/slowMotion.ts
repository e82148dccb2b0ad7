import { Tween, timer } from '#engine';

let timeout: ReturnType<typeof setTimeout> | undefined;

/** Slows all that goes by the engine's timer, for a while. The world's figures keep their pace. */
export function timeScale(tweenTime: number, scale = 0.2, hold = 1000): void {
  clearTimeout(timeout);
  const change = (to: number, done?: () => void) => Tween.to(timer, { scale: to }, tweenTime, null, done, 0, true);
  change(scale, () => {
    timeout = setTimeout(change, hold, 1);
  });
}
