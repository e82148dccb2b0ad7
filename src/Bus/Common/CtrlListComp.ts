/*
 * Moves a list to one page at a time and keeps the arrows, the dots and the callback in step with
 * it. Arrow taps and finished drags both end in `forcusIndex`, the one place that changes the
 * page, so outside code should use it too. `list` must be set before the component is enabled,
 * because `onEnable` does nothing without it.
 */
import { type Button, type Callback, type List, NodeEvent, type RadioGroup, Script, set } from '#engine';
import { EngineUtil } from '#src/ui/EngineUtil';

const INACTIVE_ALPHA = 0.2;
/** Fraction of a page that a swipe must cover. */
const SWIPE = 0.5;

/** Turns the pages of a list by arrows and swipes, and shows the page as dots. */
export class CtrlListComp<T = unknown> extends Script {
  list: List<T> | null = null;
  leftBtn: Button | null = null;
  rightBtn: Button | null = null;
  /** The page indicator dots. */
  radioGroup: RadioGroup | null = null;
  isHorizontal = false;
  turnPageTime: number | undefined;

  private callback: ((index: number) => void) | undefined;
  private dragStart: number | undefined;

  override onEnable(): void {
    const { list, leftBtn, rightBtn } = this;
    if (!list) return;
    list[this.isHorizontal ? 'hScrollBarSkin' : 'vScrollBarSkin'] = '';
    list.selectEnable = true;
    if (leftBtn && rightBtn) {
      EngineUtil.bindClickEvent(leftBtn, this.turn, this, false, [-1], true);
      EngineUtil.bindClickEvent(rightBtn, this.turn, this, false, [1], true);
    }
    const bar = list.scrollBar!;
    bar.inertia = false;
    bar.mouseWheelEnable = false;
    // Drops the listeners of an earlier enable, so that one drag is not handled twice.
    bar.offAllCaller(this);
    bar.on(NodeEvent.DRAG_START, this, this.onDragStart).on(NodeEvent.DRAG_END, this, this.onDragEnd);
  }

  /** Index of the current page. */
  get cur_index(): number {
    return this.list?.selectedIndex ?? 0;
  }

  getList(): List<T> | null {
    return this.list;
  }

  onForcus(callback: (index: number) => void): void {
    this.callback = callback;
  }

  /** Turns to a page, if it exists. */
  forcusIndex(index: number): void {
    const { list, radioGroup } = this;
    if (!list || index < 0 || index >= list.array.length) return;
    list.tweenTo(index, this.turnPageTime);
    list.selectedIndex = index;
    this.callback?.(index);
    activate(this.leftBtn, index > 0);
    activate(this.rightBtn, index < list.array.length - 1);
    if (radioGroup) radioGroup.selectedIndex = index;
  }

  setListRenderHandler(handler: Callback): void {
    if (this.list) this.list.renderHandler = handler;
  }

  /**
   * Leaves the page, the arrows and the chosen dot as they are; `forcusIndex` updates those.
   */
  setListData(items: readonly T[]): void {
    const { list, radioGroup } = this;
    if (list) list.array = items;
    if (!radioGroup) return;
    // One comma fewer than items: 3 items give ",,", which separates three empty labels. The lower
    // bound of 0 matters for an empty list, since `repeat(-1)` throws.
    radioGroup.labels = ','.repeat(Math.max(0, items.length - 1));
    radioGroup.visible = items.length > 0;
  }

  private turn(by: number): void {
    this.forcusIndex(this.cur_index + by);
  }

  private onDragStart(): void {
    this.dragStart = this.list?.scrollBar?.value;
  }

  /**
   * With cells 600 long, a drag of 350 covers 0.58 of a page and turns it, while 300 is exactly
   * half and returns to the current page. The sign of the movement gives the direction.
   */
  private onDragEnd(): void {
    const { list, dragStart } = this;
    if (!list?.scrollBar || dragStart === undefined) return;
    this.dragStart = undefined;
    const moved = list.scrollBar.value - dragStart;
    const cell = this.isHorizontal ? list.cellWidth : list.cellHeight;
    const turns = Math.abs(moved) / cell > SWIPE;
    this.forcusIndex(this.cur_index + (turns ? Math.sign(moved) : 0));
  }
}

function activate(button: Button | null, active: boolean): void {
  if (button) set(button, { gray: !active, alpha: active ? 1 : INACTIVE_ALPHA, mouseEnabled: active });
}
