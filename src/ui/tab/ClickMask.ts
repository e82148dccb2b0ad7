import { Box, set } from '#engine';
import { LayerType } from '../layers/LayerType';

/** Sits below a window's pages and catches the clicks that miss them. */
export class ClickMask extends Box {
  constructor() {
    super();
    set<ClickMask>(this, { top: 0, bottom: 0, left: 0, right: 0, zOrder: -1, mouseEnabled: true });
  }

  put(): void {
    if (!this.parent) m.gLayerMgr.addNodeToLayer(this, LayerType.UseCommonTabViewLayer);
  }
}
