import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';

/** Covers the screen while the player waits for the server or for another map. */
export class ChangeWait {
  /** Does nothing before the first scene or during the chapter map's animation. */
  readonly showChangeWait = async (): Promise<void> => {
    if (m.YMain.isLoginEnd && !m.map.tweenChapter) await m.uiMgr.showUI(WaitChangeUIView);
  };

  /** Without `alpha` the background returns to its default opacity. */
  readonly updateWaitViewContent = (content?: string, alpha?: number): void => {
    m.uiMgr.updateUI(WaitChangeUIView, { ...(content && { content }), ...(alpha !== undefined && { alpha }) });
  };

  readonly hideChangeWait = (keep = false): void => {
    if (!keep) m.uiMgr.hideUI(WaitChangeUIView);
  };
}
