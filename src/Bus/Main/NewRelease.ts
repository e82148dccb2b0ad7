import { LoaderEvent, loader } from '#assets';
import { TipsDialogUIViewV2 } from '#src/Bus/CommonTips/TipsDialogUIViewV2';
import type { TipsDialogConfig } from '#src/Bus/CommonTips/tipsTypes';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';

/** A player who wants to reload later is left alone for this time. */
const RESPITE_MS = 60_000;

/** Asks the player to reload once this page's release has been replaced. */
export class NewRelease {
  private isBusy = false;
  private quietUntil = 0;

  /** The page's files may be replaced some time before the server is restarted, and not every server checks releases. */
  readonly listen = (): void => {
    loader.on(LoaderEvent.ERROR, this, this.check);
    m.gEventMgr.on(RECONNECTED_EVENT, this.check, this);
  };

  /** Call when the server has refused the login of this page's release. */
  demandReload(): void {
    this.quietUntil = Number.POSITIVE_INFINITY;
    // Without a connection, nothing that still runs behind the dialog asks the server and is refused.
    m.netMgr.getNet().disconnect();
    showDialog({ unableAutoClose: true });
  }

  private async check(): Promise<void> {
    if (this.isBusy || performance.now() < this.quietUntil) return;
    this.isBusy = true;
    if (await isReplaced()) await this.ask();
    this.isBusy = false;
  }

  private async ask(): Promise<void> {
    await new Promise<void>((onClose) => showDialog({ cancelBtn: { btnName: '稍后' }, onClose }));
    this.quietUntil = performance.now() + RESPITE_MS;
  }
}

function showDialog(more: TipsDialogConfig): void {
  const dialog = {
    content: '游戏已更新，请刷新页面',
    sureBtn: { btnName: '刷新', cb: reload },
    needsAnswer: true,
    comesFirst: true,
    ...more,
  };
  void m.common_tips.showTipsDialog(dialog).then(() => {
    // During the start-up the dialog's own pictures may be among the missing files.
    if (!m.uiMgr.isShowing(TipsDialogUIViewV2)) offerRetry(reload);
  });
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
