import { type Callback, type DisplayNode, runCallback, Script, stage } from '#engine';
import type { EngineUtil } from '#src/ui/EngineUtil';

/** A popup frame. Tapping its close button or outside the window asks the view to close. */
export abstract class PopUpFrame extends Script {
  closeBtn: DisplayNode | null = null;
  closeMask: DisplayNode | null = null;
  /** The hint below the window. While it is hidden, tapping outside the window does nothing. */
  closeTips: DisplayNode | null = null;
  closeCb: Callback;

  protected abstract readonly bind: typeof EngineUtil.bindClickEvent;

  override onEnable(): void {
    if (this.closeBtn) this.bind(this.closeBtn, this.close, this, false, [], true);
    if (this.closeMask) this.bind(this.closeMask, this.closeByMask, this, false, [], true);
  }

  enableClickMaskClose(show: boolean): void {
    if (this.closeTips) this.closeTips.visible = show;
  }

  enableClickClose(show: boolean): void {
    if (this.closeBtn) this.closeBtn.visible = show;
  }

  /** A player who taps outside to put the keyboard away keeps the window, and the text in it. */
  private closeByMask(): void {
    if (this.closeTips?.visible !== false && !stage.pointer.endsTyping) this.close();
  }

  private close(): void {
    runCallback(this.closeCb);
  }
}
