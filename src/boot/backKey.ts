import { EEnvFunc } from '#src/framework/env/Env';
import { isDesktopBrowser } from '#src/framework/platform/device';

/** A page that is still there after this time has no earlier one to return to. */
const LEAVE_MS = 1000;

let isLeaving = false;

const isGuarded = (): boolean => Boolean(history.state?.catchesBack);

/**
 * Catches a phone's Back key, which would leave the page. A history entry in front of the page's own takes the first
 * press; it returns with the next touch, because browsers skip entries that a page adds by itself.
 */
export function catchBackKey(): void {
  if (isDesktopBrowser()) return;
  addEventListener('pointerup', () => {
    if (!isGuarded()) history.pushState({ catchesBack: true }, '');
  });
  addEventListener('popstate', () => {
    if (isLeaving) leave();
    else void m.env.execFunc(EEnvFunc.exitDialog);
  });
}

/** Asks before leaving. Another press of the key leaves without an answer. */
export function showExitDialog(): void {
  // Nothing is lost before the player has entered the game.
  if (!m.common_tips || m.login.isViewShow) leave();
  else
    void m.common_tips.showTipsDialog({
      content: '确定要退出游戏吗？',
      sureBtn: { btnName: '退出', cb: leave },
      // The texts of the usual labels may not be loaded yet.
      cancelBtn: { btnName: '取消' },
      comesFirst: true,
    });
}

/** Returns to the earlier page. The touch on the dialog's button has brought the extra entry back, so that goes first. */
function leave(): void {
  isLeaving = isGuarded();
  history.back();
  if (!isLeaving) setTimeout(closeTab, LEAVE_MS);
}

/** A page may close only a tab that another page has opened. In any other, the browser leaves it to the Back key. */
function closeTab(): void {
  close();
  m.common_tips?.showBlackBgTips('再按一次返回键退出');
}
