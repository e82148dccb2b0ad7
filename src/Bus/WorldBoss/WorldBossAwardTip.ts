/*
 * Fills a popup with the drops it is handed and fits the list to their number. An update stores
 * the close callback, turns the gains into entries and lays the list out as one centred row or a
 * taller, wrapped block. The background and the button both hide the popup, and hiding runs the
 * stored callback.
 */
import { set } from '#engine';
import { showStars } from '#src/Bus/Common/geneLook';
import { showGain } from '#src/Bus/CommonPopUp/gainList';
import { type GainEntry, gainEntries, shortCount } from '#src/Bus/CommonPopUp/gains';
import type { Gains } from '#src/Bus/CommonPopUp/popUpTypes';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldBossAwardTipUI } from '#src/ui/scenes/BossCopy/WorldBossAwardTipUI';
import { UIPanel } from '#src/ui/view/UIPanel';

const { headicon } = ResConfig.engineUIRes.atlas;
const CELL = 92;
/** List layout: a single row is centred, and more rows scroll. */
const room = { one: { y: 72, height: 125 }, more: { y: 10, height: 250 }, width: 509, margin: 20 };

/** Shows all possible drops of a boss. */
export class WorldBossAwardTip extends UIPanel<WorldBossAwardTipUI> {
  static readonly _name = 'WorldBossAwardTip';
  static readonly ress = [...WorldBossAwardTipUI.ress, headicon];
  override layerType = LayerType.PopUpUILayer;

  private closeCb: (() => void) | undefined;

  override afterInit(): void {
    this.ui = new WorldBossAwardTipUI();
    const { black, btn_sure, sel_list } = this.ui;
    for (const node of [black, btn_sure]) EngineUtil.bindClickEvent(node, this.onHide, this);
    cellsOf(sel_list, {
      draw: (cell, { ifChip, star_rank }: GainEntry) => {
        cell.chip.visible = Boolean(ifChip);
        showStars(cell.stars, star_rank);
      },
      tap: (entry) => void showGain(entry),
    });
  }

  override onUpdateUI({ closeCb, ...gains }: Gains & { readonly closeCb?: () => void }): void {
    this.closeCb = closeCb;
    const entries = gainEntries(gains, shortCount);
    if (!entries) return;
    const { sel_list } = this.ui;
    const count = entries.length;
    const isWrapped = count > sel_list.repeatX;
    sel_list.array = entries;
    // With one entry the row is 92 + 0 + 20 = 112 wide. Shifting it by half the margin, 10, puts
    // the cell itself in the middle, 46 to each side.
    const width = isWrapped ? room.width : CELL * count + (count - 1) * sel_list.spaceX + room.margin;
    // The margin is on the right only.
    set(sel_list, { width, centerX: isWrapped ? 0 : room.margin / 2, ...(isWrapped ? room.more : room.one) });
  }

  override afterHide(): void {
    // The field is emptied before the call, so a callback that opens this popup again can store a
    // new callback without losing it here.
    const { closeCb } = this;
    this.closeCb = undefined;
    closeCb?.();
  }
}
