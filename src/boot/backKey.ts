import { EEnvFunc } from '#src/framework/env/Env';

/**
 * Catches a phone's Back key, which would leave the page. A history entry in front of the page's own takes the first
 * press; it returns with the next touch, because browsers skip entries that a page adds by itself.
 */
export function catchBackKey(): void {
  const guard = (): void => {
    if (!history.state?.catchesBack) history.pushState({ catchesBack: true }, '');
  };
  addEventListener('pointerup', guard);
  addEventListener('popstate', () => void m.env.execFunc(EEnvFunc.exitDialog));
}

/** Asks before leaving. Another press of the key leaves without an answer. */
export function showExitDialog(): void {
  // The touch on the dialog's button has brought the extra entry back.
  const leave = (): void => history.go(history.state?.catchesBack ? -2 : -1);
  // Nothing is lost before the game has started.
  if (!m.common_tips) leave();
  else
    void m.common_tips.showTipsDialog({
      content: '确定要退出游戏吗？',
      sureBtn: { btnName: '退出', cb: leave },
      cancelBtn: {},
    });
}
