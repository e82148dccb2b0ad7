/*
 * Shows a clipped window onto children that live in an inner box, with an optional scroll bar per
 * axis. A change or move among those children, a resize or a new bar schedules a refresh, which
 * measures the children, gives the bars their ranges and sets the box's clipping rectangle.
 * Between refreshes, a bar's CHANGE event just shifts that rectangle. The bars are direct children
 * of the panel, so they neither scroll nor count as content.
 */
import { DisplayNode } from '../DisplayNode';
import { NodeEvent } from '../NodeEvent';
import { timer } from '../Timer';
import { HScrollBar, type ScrollBar, VScrollBar } from './ScrollBar';

/** Has the panel's size, so that children can be anchored to its edges. */
class ContentBox extends DisplayNode {
  constructor(private readonly onChange: () => void) {
    super();
  }

  override get spareHeight(): number {
    return this.parent?.spareHeight ?? 0;
  }

  protected override childChanged(): void {
    this.onChange();
  }

  protected override childMoved(): void {
    this.onChange();
  }
}

/**
 * A container that clips and scrolls its children. The methods that add, find and remove children operate on its
 * `contentBox`.
 */
export class Panel extends DisplayNode {
  readonly contentBox: DisplayNode = new ContentBox(() => this.refreshLater());
  private vBar: VScrollBar | null = null;
  private hBar: HScrollBar | null = null;

  constructor() {
    super();
    // Goes through `super` because this class's own `addChildAt` would put the box into itself.
    super.addChildAt(this.contentBox, 0);
  }

  /** Picture of the thumb. '' scrolls without a thumb, and null disables scrolling. */
  get vScrollBarSkin(): string | null {
    return this.vBar?.skin ?? null;
  }
  set vScrollBarSkin(skin: string | null) {
    this.vBar = this.replaceBar(this.vBar, skin, VScrollBar);
  }

  get hScrollBarSkin(): string | null {
    return this.hBar?.skin ?? null;
  }
  set hScrollBarSkin(skin: string | null) {
    this.hBar = this.replaceBar(this.hBar, skin, HScrollBar);
  }

  /** Reading this first updates the scroll range. */
  get vScrollBar(): VScrollBar | null {
    timer.runCallLater(this, this.refresh);
    return this.vBar;
  }

  get hScrollBar(): HScrollBar | null {
    timer.runCallLater(this, this.refresh);
    return this.hBar;
  }

  get contentWidth(): number {
    return this.reach((child) => child.x + (endOf(child).x - child.pivotX) * child.scaleX);
  }

  get contentHeight(): number {
    return this.reach((child) => child.y + (endOf(child).y - child.pivotY) * child.scaleY);
  }

  scrollTo(x = 0, y = 0): void {
    // The getter runs a pending refresh first, so the value is clamped to the current range. With
    // content 900 wide in a panel of 300, x = 1000 ends at 600.
    if (this.hScrollBar) this.hScrollBar.value = x;
    if (this.vScrollBar) this.vScrollBar.value = y;
  }

  /** Recomputes the scroll range. Runs automatically at the end of a frame in which the children changed. */
  refresh(): void {
    timer.clear(this, this.refresh);
    const { hBar, vBar, width, height } = this;
    hBar?.fit(this.contentWidth, width);
    vBar?.fit(this.contentHeight, height);
    // A changed bar value already clips, but the panel's size can change while both values stay
    // the same, and there may be no bars.
    this.clip();
  }

  override get numChildren(): number {
    return this.contentBox.numChildren;
  }

  override addChild<T extends DisplayNode>(child: T): T {
    return this.contentBox.addChild(child);
  }

  override addChildAt<T extends DisplayNode>(child: T, index: number): T {
    return this.contentBox.addChildAt(child, index);
  }

  override removeChild<T extends DisplayNode>(child: T): T {
    // The bars and the content box sit directly in the panel; other children are looked up in the
    // box.
    return child.parent === this ? super.removeChild(child) : this.contentBox.removeChild(child);
  }

  override removeChildAt(index: number): DisplayNode | undefined {
    return this.contentBox.removeChildAt(index);
  }

  override removeChildren(from?: number, to?: number): void {
    this.contentBox.removeChildren(from, to);
  }

  override getChildAt(index: number): DisplayNode | undefined {
    return this.contentBox.getChildAt(index);
  }

  override getChildByName(name: string): DisplayNode | null {
    return this.contentBox.getChildByName(name);
  }

  override getChildIndex(child: DisplayNode): number {
    return this.contentBox.getChildIndex(child);
  }

  override setChildIndex(child: DisplayNode, index: number): void {
    this.contentBox.setChildIndex(child, index);
  }

  protected override onSizeChange(): void {
    if (this.hasWidth) this.contentBox.width = this.width;
    if (this.hasHeight) this.contentBox.height = this.height;
    this.refreshLater();
    super.onSizeChange();
  }

  protected override measureWidth(): number {
    return this.contentWidth;
  }

  protected override measureHeight(): number {
    return this.contentHeight;
  }

  private refreshLater(): void {
    timer.callLater(this, this.refresh);
  }

  private reach(endOfChild: (child: DisplayNode) => number): number {
    // The leading 0 is the result for an empty panel, and for one whose visible children all end
    // at negative coordinates.
    return Math.max(0, ...this.contentBox.children.filter((child) => child.visible).map(endOfChild));
  }

  private replaceBar<Bar extends ScrollBar>(bar: Bar | null, skin: string | null, type: new () => Bar): Bar | null {
    if (skin === null || skin === undefined) {
      bar?.destroy();
      // Postponed because the setter stores the null only after this returns. `clip` then falls
      // back to 0, which scrolls this axis to its start.
      this.refreshLater();
      return null;
    }
    const kept = bar ?? this.makeBar(new type());
    kept.skin = skin;
    return kept;
  }

  private makeBar<Bar extends ScrollBar>(bar: Bar): Bar {
    // `super` keeps the bar out of the scrolled content. Index 1 is just above the content box, so
    // a second bar goes below the first.
    super.addChildAt(bar.serve(this), 1);
    bar.on(NodeEvent.CHANGE, this, this.clip);
    this.refreshLater();
    return bar;
  }

  private clip(): void {
    const { width, height } = this;
    // During overscroll a bar's value lies outside its range: at -40 the rectangle starts 40
    // points above the content.
    this.contentBox.scrollRect = { x: this.hBar?.value ?? 0, y: this.vBar?.value ?? 0, width, height };
  }
}

/** Returns the lower right corner of a child's bounds, in its own space. */
function endOf(child: DisplayNode): { x: number; y: number } {
  const { x, y, width, height } = child.ownBounds();
  return { x: x + width, y: y + height };
}
