import { LoadingUIViewV2 } from './LoadingUIViewV2';

/** The one loading view of the start-up. Until it is shown, what it is told is lost. */
export class LoadingScreen {
  private view: LoadingUIViewV2 | undefined;
  private isWanted = false;

  get isShown(): boolean {
    return this.view?.isShow() ?? false;
  }

  /** Builds it ahead, so that no dark frame comes between the login and it. */
  prepare(): void {
    void m.uiMgr.loadUIAsync(LoadingUIViewV2, true, null, undefined, false);
  }

  async show(): Promise<void> {
    this.isWanted = true;
    if (this.view) {
      this.view.onShow();
      return;
    }
    this.view = await m.uiMgr.showUI(LoadingUIViewV2);
    if (!this.isWanted) this.hide();
  }

  hide(): void {
    this.isWanted = false;
    if (this.isShown) this.view?.onHide();
  }

  update(progress: number, resName: string): void {
    if (this.isShown) this.view?.onUpdateUI({ progress, resName });
  }

  reset(): void {
    if (this.isShown) this.view?.resetProcess(0);
  }
}
