import { LoaderEvent, loader } from '#assets';
import { TipsDialogUIViewV2 } from '#src/Bus/CommonTips/TipsDialogUIViewV2';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';

/** A player who wants to reload later is left alone for this time. */
const RESPITE_MS = 60_000;

/**
 * Asks the player to reload once the server has another release than this page. The files of the old one are gone then,
 * and its tables may be out of date.
 */
export class NewRelease {
  private isBusy = false;
  private quietUntil = 0;

  /** A server is usually restarted for a new release, but the page's files may also be replaced while it runs. */
  readonly listen = (): void => {
    loader.on(LoaderEvent.ERROR, this, this.check);
    m.gEventMgr.on(RECONNECTED_EVENT, this.check, this);
  };

  private async check(): Promise<void> {
    if (this.isBusy || performance.now() < this.quietUntil) return;
    this.isBusy = true;
    if (await isReplaced()) await this.ask();
    this.isBusy = false;
  }

  private async ask(): Promise<void> {
    await new Promise<void>((onClose) => {
      const dialog = {
        content: '游戏已更新，请刷新页面',
        sureBtn: { btnName: '刷新', cb: reload },
        cancelBtn: { btnName: '稍后' },
        needsAnswer: true,
        comesFirst: true,
        onClose,
      };
      void m.common_tips.showTipsDialog(dialog).then(() => {
        // During the start-up the dialog's own pictures may be among the missing files.
        if (!m.uiMgr.isShowing(TipsDialogUIViewV2)) offerRetry(reload);
      });
    });
    this.quietUntil = performance.now() + RESPITE_MS;
  }
}

const reload = (): void => m.preLoad.reload();

/** The page of a release contains its id. A page that can't be fetched tells nothing. */
async function isReplaced(): Promise<boolean> {
  try {
    const response = await fetch(location.pathname, { cache: 'no-cache' });
    return response.ok && !(await response.text()).includes(releaseId);
  } catch {
    return false;
  }
}
