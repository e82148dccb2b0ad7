/*
 * Places visible children one after another along the main axis, then optionally aligns them on
 * the cross axis. The abstract base drives both passes on a child change or a redraw, while the
 * subclasses supply the arithmetic for their axis. With an alignment set, a subclass also measures
 * its cross size from the largest visible child.
 */
import type { DisplayNode } from '../DisplayNode';
import { Box } from './Box';
import { setting } from './setting';

const shares = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };

/** Keeps its visible children in a row or column. */
abstract class Stack<Align extends keyof typeof shares> extends Box {
  /** Gap between two children. */
  @setting accessor space = 0;
  /** Alignment on the cross axis. If undefined, children keep their own position on that axis. */
  @setting accessor align: Align | undefined;

  protected get shown(): DisplayNode[] {
    return this.children.filter((child) => child.visible);
  }

  redraw(): void {
    this.childChanged();
  }

  protected override childChanged(): void {
    let at = 0;
    for (const child of this.shown) at += this.put(child, at) + this.space;
    super.childChanged();
    const { align } = this;
    // Runs after the base class has handled the change, because alignment reads this control's own
    // width or height.
    if (align) for (const child of this.shown) this.alignChild(child, shares[align]);
  }

  /** Places the child's leading edge at `at` and returns its length. */
  protected abstract put(child: DisplayNode, at: number): number;
  protected abstract alignChild(child: DisplayNode, share: number): void;
}

export class HBox extends Stack<'top' | 'middle' | 'bottom'> {
  protected put(child: DisplayNode, at: number): number {
    // The pivot offset puts the scaled left edge, not the pivot, at `at`.
    child.x = at + child.pivotX * child.scaleX;
    return child.width * child.scaleX;
  }

  protected alignChild(child: DisplayNode, share: number): void {
    child.y = (this.height - child.height * child.scaleY) * share + child.pivotY * child.scaleY;
  }

  protected override measureHeight(): number {
    // The 0 is the result when no child is visible, where `Math.max` alone would give -Infinity.
    return this.align ? Math.max(0, ...this.shown.map((child) => child.height * child.scaleY)) : super.measureHeight();
  }
}

export class VBox extends Stack<'left' | 'center' | 'right'> {
  protected put(child: DisplayNode, at: number): number {
    child.y = at + child.pivotY * child.scaleY;
    return child.height * child.scaleY;
  }

  protected alignChild(child: DisplayNode, share: number): void {
    // In a column 50 wide, a centred child 30 wide gets (50 - 30) * 0.5 = 10.
    child.x = (this.width - child.width * child.scaleX) * share + child.pivotX * child.scaleX;
  }

  protected override measureWidth(): number {
    return this.align ? Math.max(0, ...this.shown.map((child) => child.width * child.scaleX)) : super.measureWidth();
  }
}
