import { NodeEvent, set, stage } from '#engine';
import { ScreenConst } from '#src/ui/view/ScreenConst';
import { Module } from '../app/Module';
import { EGFEventType } from '../events/GEventMgr';
import { ONLINE_EVENT } from '../events/playerEvents';
import { isDesktopBrowser } from './device';

declare global {
  interface Modules {
    screen: ScreenModule;
  }
}

/** Fits the stage to the device, and disconnects from the game server while the app is hidden. */
export class ScreenModule extends Module {
  static override readonly _name = 'screen';

  override afterStart(): void {
    stage.scaleMode = this.isNeedAutoScreen ? 'fixedauto' : 'showall';
    stage.alignH = 'center';
    stage.alignV = 'middle';
    stage.on(NodeEvent.RESIZE, this, this.onResize);
    stage.on(NodeEvent.VISIBILITY, this, this.onVisibility);
    addEventListener('online', () => m.gEventMgr.event(ONLINE_EVENT));
    stage.refresh();
  }

  /** True everywhere except in a desktop browser. */
  get isNeedAutoScreen(): boolean {
    return !(isDesktopBrowser() && m.env.env.sys?.platform === 'web');
  }

  /** `fills` is whether the stage is extended to fill the window. */
  changeScreenMode(fills: boolean): void {
    const mode = fills ? 'fixedauto' : 'showall';
    if (mode === stage.scaleMode) return;
    stage.scaleMode = mode;
    stage.refresh();
  }

  private onResize(): void {
    const scaleG = Math.max(stage.width / ScreenConst.baseWidth, stage.height / ScreenConst.baseHeight);
    set(ScreenConst, { scaleG, scaleGRec: 1 / scaleG });
    m.gEventMgr.event(EGFEventType.RESIZE_STAGE);
  }

  /** A phone cuts a hidden app's connection anyway. Disconnecting first keeps the pending requests for resending. */
  private onVisibility(isVisible: boolean): void {
    if (!isVisible && !isDesktopBrowser() && m.netMgr.isConnected) m.netMgr.getNet().disconnect();
  }
}
