import { Box, set, stage } from '#engine';
import { LayerType } from '../layers/LayerType';

const DARK = '#0a111b';

/** Sits below a window's pages and catches the clicks that miss them. */
export class ClickMask extends Box {
  constructor() {
    super();
    set<ClickMask>(this, { top: 0, bottom: 0, left: 0, right: 0, zOrder: -1, mouseEnabled: true });
  }

  put(): void {
    if (!this.parent) m.gLayerMgr.addNodeToLayer(this, LayerType.UseCommonTabViewLayer);
  }

  /** Hides the game while a page is on its way, which would lie open within the window's frame. */
  cover(isOn: boolean): void {
    this.graphics.clear();
    if (isOn) this.graphics.drawRect(0, 0, stage.width, stage.height, DARK);
  }
}
