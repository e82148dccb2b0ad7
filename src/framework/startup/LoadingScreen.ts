import { LoadingUIViewV2 } from './LoadingUIViewV2';

/** The loading view of the start-up. Updates are ignored until it is shown. */
export class LoadingScreen {
  private view: LoadingUIViewV2 | undefined;
  private isWanted = false;

  get isShown(): boolean {
    return this.view?.isShow() ?? false;
  }

  /** Builds the view in advance, to avoid a black frame after the login screen. */
  prepare(): void {
    void m.uiMgr.loadUIAsync(LoadingUIViewV2, true, null, undefined, false);
  }

  /** Its pictures may have left the graphics card since it was last shown, and the UI manager waits for their return. */
  async show(): Promise<void> {
    this.isWanted = true;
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
