/*
 * Holds what the drone pages share: a scrolling list, the model with its effect, and the order in
 * which they are drawn. A subclass creates `ui` and calls `initShowcase` in its own set-up. Later
 * `updateAssassinList` fills the list, and `updateCurAssassinInfoShow` draws the current drone and
 * hands it to `showDetails`. The selection itself is kept in `m.assassin_m`, not here.
 */
import { type DisplayNode, NodeEvent } from '#engine';
import { hover } from '#src/Bus/Common/hover';
import { showRules } from '#src/Bus/Common/showRules';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { LanguageId } from '#src/config/LanguageId';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import type { AssassinMainViewUI } from '#src/ui/scenes/Assassin/AssassinMainViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import type { AssassinItem } from './AssassinItem';
import { drawDrone } from './droneCells';

/**
 * The nodes that a page's layout must have for the shared code to work.
 */
type Showcase = DisplayNode &
  Pick<AssassinMainViewUI, 'list_drones' | 'btn_left' | 'btn_right' | 'btn_help' | 'effectBox' | 'model' | 'txt_name'>;

/**
 * One model stands for all drones, so it is loaded when the page is shown and not on each
 * selection.
 */
const MODEL = 'd3Res/d3Models/UAV_prefab.lh';
/** Five cells of 102 points. */
const ARROW_STEP = 510;
const EFFECT_PLACE = { x: 300, y: 403 };

const arrowSkin = (isAtEnd: boolean): string => `uiRes/common2/ty_btn_arrow_0${isAtEnd ? 2 : 1}.png`;

/** Base class of the main and upgrade pages: the drone list with its arrows, and the current drone in 3D. */
export abstract class ShowcasePage<UI extends Showcase> extends UIPanel<UI> {
  override layerType = LayerType.UseCommonTabViewLayer;

  /**
   * Whether the effect is on now. It keeps repeated updates from showing or hiding it twice.
   */
  private hasEffect = false;

  /** Draws everything below the model. */
  protected abstract showDetails(drone: AssassinItem): void;

  /** Call this once `ui` exists. `rules` is the text of the help button. */
  protected initShowcase({ rules, hasDots }: { rules: number; hasDots: boolean }): void {
    const { list_drones, btn_left, btn_right, btn_help } = this.ui;
    cellsOf(list_drones, {
      draw: (cell, drone: AssassinItem) => {
        drawDrone(cell, drone);
        cell.frame.gray = cell.icon.gray = !drone.isActive;
        cell.selected.visible = drone.isSelect;
        cell.dot.visible = hasDots && drone.isCanActiveAssassin;
        // A `typeId` of 0 has no badge image, so the badge is hidden and its skin left alone.
        cell.badge.visible = drone.typeId > 0;
        if (drone.typeId > 0) cell.badge.skin = `uiRes/assassin/tab_weapon_0${drone.typeId}.png`;
        cell.slot.text = String(drone.typeId);
      },
      tap: (_, index) => {
        // This comes before the new selection, so it runs while the drone being left is still the
        // current one.
        m.assassin_m.clearItemData();
        m.assassin_m.setSelectItem(index);
      },
    });
    // Keeps the arrows right when the player drags the list instead of pressing them.
    list_drones.scrollBar?.on(NodeEvent.CHANGE, this, this.showArrows);
    EngineUtil.bindClickEvent(btn_left, () => this.scrollBy(-ARROW_STEP));
    EngineUtil.bindClickEvent(btn_right, () => this.scrollBy(ARROW_STEP));
    EngineUtil.bindClickEvent(btn_help, () => showRules(LanguageId.ASSASSIN_RULE, rules));
  }

  override afterShow(): void {
    const display = this.ui.model.getComponent(UID3ModelShowComp);
    display?.show({ hasGlow: false });
    display?.showModel(MODEL, null, hover);
    this.scrollToStart();
    // Turning the effect off through `showEffect` also resets `hasEffect`. Otherwise the next
    // showing of the page would take the effect for running and not start it.
    this.undoAtHide(() => {
      display?.hide();
      this.showEffect(false);
    });
  }

  updateAssassinList(drones: readonly AssassinItem[], scrollsBack = false): void {
    this.ui.list_drones.array = drones;
    if (scrollsBack) this.scrollBy(-ARROW_STEP);
    // A new list can change the scroll range without moving the bar, so the arrows are also
    // refreshed here.
    this.showArrows();
  }

  updateCurAssassinInfoShow(): void {
    const drone = m.assassin_m.getcurAssassinData();
    if (!drone) return;
    this.ui.txt_name.text = drone.AssassinAllCfg.name;
    this.showEffect(drone.isActive);
    this.showDetails(drone);
  }

  private showEffect(isOn: boolean): void {
    if (isOn === this.hasEffect) return;
    this.hasEffect = isOn;
    if (isOn) m.ueMgr.show(UEConst.UE_ASSASSIN_ACTIVE, this.ui.effectBox, EFFECT_PLACE);
    else m.ueMgr.hide(UEConst.UE_ASSASSIN_ACTIVE, this.ui.effectBox);
  }

  // ── Scrolling ──

  protected scrollToStart(): void {
    // The clamp in `scrollBy` turns this into 0, whatever the present value is.
    this.scrollBy(Number.NEGATIVE_INFINITY);
  }

  private scrollBy(points: number): void {
    const { scrollBar } = this.ui.list_drones;
    // Keeps the value between 0 and `max`. With a value of 300 and a `max` of 700, the right arrow
    // gives 700 instead of 810, and the left one 0 instead of -210.
    if (scrollBar) scrollBar.value = Math.max(0, Math.min(scrollBar.max, scrollBar.value + points));
  }

  private showArrows(): void {
    const { list_drones, btn_left, btn_right } = this.ui;
    // Without a scroll bar both numbers are 0, so both arrows get the end skin.
    const { value = 0, max = 0 } = list_drones.scrollBar ?? {};
    btn_left.skin = arrowSkin(value <= 0);
    btn_right.skin = arrowSkin(value >= max);
  }
}
