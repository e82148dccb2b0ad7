/*
 * Treats a drag of the scroll bar as a direction only: the value kept at its start is compared
 * with the one at its end, and the list selects and scrolls to the neighbouring item. Selection
 * changes are copied to the optional indicator.
 */
import { type List, NodeEvent, Script } from '#engine';

/** Turns one page of a list with each swipe. */
export class PageList extends Script {
  list!: List;
  /** The page indicator. */
  pageList: List | null = null;

  private dragStart: number | undefined;

  override onAwake(): void {
    this.list.on(NodeEvent.CHANGE, this, this.showPage);
    const { scrollBar } = this.list;
    if (!scrollBar) return;
    scrollBar.inertia = false;
    scrollBar.mouseWheelEnable = false;
    scrollBar.on(NodeEvent.DRAG_START, this, this.onDragStart).on(NodeEvent.DRAG_END, this, this.onDragEnd);
  }

  override onEnable(): void {
    if (this.list.scrollBar) this.list.scrollBar.value = 0;
    this.list.selectedIndex = 0;
    this.showPage();
  }

  private showPage(): void {
    if (this.pageList) this.pageList.selectedIndex = this.list.selectedIndex;
  }

  private onDragStart(): void {
    this.dragStart = this.list.scrollBar?.value;
  }

  private onDragEnd(): void {
    const { list, dragStart } = this;
    this.dragStart = undefined;
    if (dragStart === undefined || !list.scrollBar || list.scrollBar.value === dragStart) return;
    // The distance does not matter: a drag from 0 to 250 has sign 1, so index 2 becomes 3.
    const next = list.selectedIndex + Math.sign(list.scrollBar.value - dragStart);
    // For an empty list the upper limit is -1, and the outer max still gives 0.
    list.selectedIndex = Math.max(0, Math.min(list.array.length - 1, next));
    list.tweenTo(list.selectedIndex);
  }
}
