/*
 * Shows gains in one of two lists, sizes the window around that list and calls back when the popup
 * closes. An update stores the callback, chooses the list, lays it out, fits the band and then
 * deals the cards. That order matters: the band is measured from the height the layout gave the
 * list, and the cards fly to the places the layout gave them. Hiding hands the stored callback
 * over and forgets it.
 */
import { type List, Tween } from '#engine';
import { drawBooster } from '#src/Bus/Common/drawBooster';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { PrayGetAwardTipUI } from '#src/ui/scenes/Pray/PrayGetAwardTipUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { dealCards, drawGain, layOutGains, showGain, showPart, VISIBLE_GAINS } from './gainList';
import { boosterParts, gainEntries, shortCount } from './gains';
import type { Gains } from './popUpTypes';

declare global {
  interface Views {
    PrayGetAwardTip: PrayGetAwardTip;
  }
}

/** Heights around the gains: the banner with the band's top edge, the band's bottom edge, and the button below. */
const heights = { banner: 60, lower: 36, button: 134 };
const HALF_TURN = 14_000;

const { UE_VIP_LV_UP, UE_VIP_LV_UP_LIZI } = UEConst;

/** Shows what the player has gained: items and genes, or parts of the booster armour. */
export class PrayGetAwardTip extends UIPanel<PrayGetAwardTipUI> {
  static readonly _name = 'PrayGetAwardTip';
  static readonly ress = PrayGetAwardTipUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private closeCb: Gains['closeCb'];

  override afterInit(): void {
    this.ui = new PrayGetAwardTipUI();
    const { popView, btn_ok, sel_list, booster_list } = this.ui;
    popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(btn_ok, this.onHide, this);
    cellsOf(sel_list, { draw: drawGain, tap: showGain });
    cellsOf(booster_list, { draw: drawBooster, tap: showPart });
  }

  override afterShow(): void {
    const { ue_title, lab_more, img_rays } = this.ui;
    m.ueMgr.show(UE_VIP_LV_UP, ue_title, { x: 140, y: 40 });
    m.ueMgr.show(UE_VIP_LV_UP_LIZI, lab_more, { x: 100, y: 30 });
    img_rays.alpha = 0;
    Tween.to(img_rays, { alpha: 1 }, 400);
    D2TweenEffectUtil.spinTween(img_rays, 0, HALF_TURN);
  }

  override onUpdateUI(gains: Gains = {}): void {
    this.closeCb = gains.closeCb;
    const { sel_list, booster_list } = this.ui;
    const parts = boosterParts(gains);
    // Booster parts take precedence: if the first good is a part, other goods and all genes are
    // left out.
    const entries = parts.length > 0 ? parts : gainEntries(gains, shortCount);
    const list = parts.length > 0 ? booster_list : sel_list;
    booster_list.visible = list === booster_list;
    sel_list.visible = list === sel_list;
    // `gainEntries` gives undefined when a gain has no table row. The chosen list then keeps its
    // earlier content and size.
    if (!entries) return;
    list.array = entries;
    layOutGains(list, entries.length);
    this.fitBand(list, entries.length > VISIBLE_GAINS);
    dealCards(list);
  }

  override afterHide(): void {
    const { lab_more, img_rays } = this.ui;
    m.ueMgr.hide(UE_VIP_LV_UP_LIZI, lab_more);
    Tween.clearAll(img_rays);
    // The field is emptied before the call, so a callback that opens this popup again can store a
    // new one, and hiding twice calls back once.
    const { closeCb } = this;
    this.closeCb = null;
    closeCb?.();
  }

  override onResize(): void {
    this.placeRays();
  }

  private fitBand(list: List, hasMore: boolean): void {
    const { contentBg, img_band, lab_more } = this.ui;
    // A scrolling list is 270 high, which makes the band 60 + 270 + 36 = 366.
    img_band.height = heights.banner + list.height + heights.lower;
    contentBg.height = img_band.y + img_band.height + heights.button;
    // Centres the hint on the band's lower edge.
    lab_more.y = img_band.y + img_band.height - lab_more.height / 2;
    lab_more.text = hasMore ? '滑动查看更多' : '';
    this.placeRays();
  }

  /** Positions the rays behind the banner. */
  private placeRays(): void {
    const { ui } = this;
    // Half the height left over by the window is its top edge when centred, so this must run again
    // whenever `contentBg` or the screen changes height.
    ui.img_rays.pos(ui.width / 2, (ui.height - ui.contentBg.height) / 2 + 86);
  }
}
