/*
 * Displays the cached reason for a forced disconnect. It reads the cache both when it opens and
 * when it is updated, so a second push replaces the text of an open window.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { FatigueMsgUI as FatigueMsgScene } from '#src/ui/scenes/fatigue/FatigueMsgUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { FatigueAlertUI } from './FatigueAlertUI';
import { FatigueRegUI } from './FatigueRegUI';

/** Shows why the server is closing the connection. */
export class FatigueMsgUI extends UIPanel<FatigueMsgScene> {
  static readonly _name = 'FatigueMsgUI';
  static readonly ress = FatigueMsgScene.ress;
  override layerType = LayerType.UnknowLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new FatigueMsgScene();
    popUpOf(this.ui.popView, this.close);
    EngineUtil.bindClickEvent(this.ui.btn_ok, this.close);
  }

  override afterShow(): void {
    this.onUpdateUI();
  }

  override onUpdateUI(): void {
    const { result, param } = m.fatigue.cache.offLine ?? {};
    // Prefers the configured error text and falls back to the bare code: an unlisted code 999
    // appears as "999". Without a code the fallback is an empty string.
    this.ui.txt_reason.text = m.netMgr.getErrByCode(result, param) || String(result ?? '');
  }

  private readonly close = (): void => {
    // Registration is impossible without a connection.
    if (!m.netMgr.isConnected) for (const view of [FatigueRegUI, FatigueAlertUI]) m.uiMgr.hideUI(view);
    // While the connection still stands, only this window closes, and an open form stays usable.
    m.uiMgr.hideUI(FatigueMsgUI);
  };
}
