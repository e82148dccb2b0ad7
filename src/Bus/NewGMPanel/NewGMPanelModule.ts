import { once } from 'es-toolkit';
import { Image, NodeEvent, type NodeKeyEvent, set, stage } from '#engine';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { ask } from '#src/framework/network/replies';
import { GmMsg } from '#src/proto';
import { LayerType } from '#src/ui/layers/LayerType';
import { KeyCode } from './KeyCode';
import { NewGMPanelModel } from './NewGMPanelModel';
import { NewGMPanelUIView } from './NewGMPanelUIView';

/** Faint, at the screen's edge and in the gap between two of the main screen's buttons, so that it covers nothing. */
const BUTTON_LOOK = { width: 20, height: 20, pivotX: 10, pivotY: -25, alpha: 0.5 };

declare global {
  interface Modules {
    gm_m: NewGMPanelModule;
  }
}

/** The testers' tools. They exist only after the server has allowed them, and the server checks every command again. */
@Injectable(moduleInjector)
export class NewGMPanelModule extends Module {
  static override readonly _name = 'gm_m';

  declare model: NewGMPanelModel;
  private isCtrlHeld = false;

  override afterStart(): void {
    this.model = new NewGMPanelModel();
  }

  readonly initModule = once(async (): Promise<void> => {
    this.model.loadRows();
    const { res: isAllowed } = await ask(GmMsg.GMTravel, { id: 1 });
    ELog.i(isAllowed ? '-----GM开启:-----------' : '-----GM关闭:-----------');
    if (isAllowed) this.enable();
  });

  /** True while Ctrl is held: tips then grant their item instead of opening. */
  GetState(): boolean {
    return this.isCtrlHeld;
  }

  openGMPanel(): void {
    void this.showNewGMPanelUIView();
  }

  async showNewGMPanelUIView(): Promise<void> {
    await m.uiMgr.showAndUpdateUI(NewGMPanelUIView, this.model.rebuildItems());
  }

  private enable(): void {
    const button = set(new Image(), { name: 'gmBtn', skin: 'uiRes/maincity/chat.png', x: 10, y: 521, ...BUTTON_LOOK });
    button.on(NodeEvent.CLICK, this, this.openGMPanel);
    m.gLayerMgr.addNodeToLayer(button, LayerType.UnknowLayer);
    stage.on(NodeEvent.KEY_DOWN, this, this.onKeyDown);
    stage.on(NodeEvent.KEY_UP, this, this.onKeyUp);
    stage.on(NodeEvent.FOCUS_CHANGE, this, this.releaseCtrl);
  }

  private onKeyDown(event: NodeKeyEvent): void {
    if (event.keyCode === KeyCode.KC_CONTROL) this.isCtrlHeld = true;
    if (event.keyCode !== KeyCode.KC_TAB) return;
    // The browser would move its focus out of the page.
    event.preventDefault();
    if (event.repeat) return;
    if (m.uiMgr.isShowing(NewGMPanelUIView)) m.uiMgr.hideUI(NewGMPanelUIView);
    else this.openGMPanel();
  }

  private onKeyUp({ keyCode }: NodeKeyEvent): void {
    if (keyCode === KeyCode.KC_CONTROL) this.releaseCtrl();
  }

  private releaseCtrl(): void {
    this.isCtrlHeld = false;
  }
}
