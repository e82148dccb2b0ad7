/*
 * Shows gained items and genes as a list of cards with one confirm button. An update builds the
 * entries from the gains, hands them to the list and then lays out and deals the cards. Both the
 * popup frame and the button close it through the same method, which also runs the caller's
 * callback.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf, showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GainGoodsViewUI } from '#src/ui/scenes/Bag/GainGoodsViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { dealCards, drawGain, layOutGains, showGain } from './gainList';
import { gainEntries } from './gains';
import type { Gains } from './popUpTypes';

const { headicon } = ResConfig.engineUIRes.atlas;

interface GoodsGains extends Gains {
  /** Defaults to "确定". */
  readonly sureBtnLabel?: string;
}

/** The simpler of the two gains popups. Counts are not abbreviated. */
export class GainGoodsUIView extends UIPanel<GainGoodsViewUI> {
  static readonly _name = 'GainGoodsUIView';
  static readonly ress = [...GainGoodsViewUI.ress, headicon];
  override layerType = LayerType.PopUpUILayer;

  private closeCb: Gains['closeCb'];
  /** Button width per character of its label. */
  private characterWidth = 0;

  override afterInit(): void {
    this.ui = new GainGoodsViewUI();
    const { btn_sure, sel_list, popView } = this.ui;
    // Measured from the label and width set in the scene, before an update changes either of them.
    this.characterWidth = btn_sure.width / btn_sure.label.length;
    popUpOf(popView, () => this.close());
    EngineUtil.bindClickEvent(btn_sure, this.close, this);
    cellsOf(sel_list, { draw: drawGain, tap: showGain });
  }

  override onUpdateUI(gains: GoodsGains = {}): void {
    const { btn_sure, sel_list } = this.ui;
    const { closeCb, sureBtnLabel = '确定' } = gains;
    this.closeCb = closeCb;
    // A label of two characters gets a space between them, so "确定" becomes "确 定". The space counts
    // towards the width below, which is then three characters wide.
    btn_sure.label = sureBtnLabel.length === 2 ? [...sureBtnLabel].join(' ') : sureBtnLabel;
    btn_sure.width = btn_sure.label.length * this.characterWidth;
    const entries = gainEntries(gains, String);
    // The label and the callback are already updated here. Without entries the list keeps its
    // previous contents.
    if (!entries) return;
    showRecords(sel_list, ['frame', 'skin', 'role_skin', 'num', 'name'], entries);
    layOutGains(sel_list, entries.length);
    dealCards(sel_list);
  }

  private close(): void {
    this.onHide();
    // The callback is taken out of the field before it runs, so a second close can't run it again.
    // As the popup is hidden first, the callback may open another one.
    const { closeCb } = this;
    this.closeCb = null;
    closeCb?.();
  }
}
