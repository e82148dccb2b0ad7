/*
 * Runs the settings panel of the arena popup: a list of percentages with their cost and three
 * switches. The switches' state is held in this object; a click flips one flag, and `show` then
 * redraws them all from the flags.
 */
import { range } from 'es-toolkit';
import type { Box } from '#engine';
import { set } from '#engine';
import { EComboxComp } from '#src/Bus/Common/EComboxComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { ArenaPopupUI } from '#src/ui/scenes/Arena/ArenaPopupUI';

/** The panel with the player's fight settings. */
export class ArenaSettings {
  private isInspiring = false;
  private isBuying = false;
  private isKept = false;

  constructor(
    private readonly ui: ArenaPopupUI,
    close: () => void,
  ) {
    popUpOf(ui.scalePopView, close);
    // The end of the range is exclusive, so 101 is what lets 100 in: the list runs 10, 20 and so
    // on to 100, with a cost equal to the percentage.
    const shares = range(10, 101, 10).map((share) => ({ label: `${share}%`, cost: share }));
    const combo = ui.ECombox.getComponent(EComboxComp<(typeof shares)[number]>);
    combo?.init((item) => {
      ui.inspireCost.text = String(item?.cost ?? '');
    });
    if (combo) set(combo, { datas: shares, selectIndex: 0 });
    const bind = (node: Box, flip: () => void) =>
      EngineUtil.bindClickEvent(node, () => {
        flip();
        this.show();
      });
    bind(ui.inspireBox, () => {
      this.isInspiring = !this.isInspiring;
    });
    bind(ui.isAutoCostBox, () => {
      this.isBuying = !this.isBuying;
    });
    bind(ui.saveSettingBox, () => {
      this.isKept = !this.isKept;
    });
  }

  /**
   * Also called when the popup opens this panel, so the switches match the flags left by earlier
   * clicks.
   */
  show(): void {
    const { inspireBox, isAutoCostBox, saveSettingBox } = this.ui;
    childrenOf(inspireBox).inspireTrigger.visible = this.isInspiring;
    childrenOf(isAutoCostBox).autoTrigger.visible = this.isBuying;
    childrenOf(saveSettingBox).on.visible = this.isKept;
    childrenOf(saveSettingBox).off.visible = !this.isKept;
  }
}
