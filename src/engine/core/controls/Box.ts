import { DisplayNode } from '../DisplayNode';

/** Whether the parent's size decides where the child lies, so that the child can't decide the parent's size. */
const hangsAcross = (child: DisplayNode): boolean => child.right !== undefined || child.centerX !== undefined;
const hangsDown = (child: DisplayNode): boolean => child.bottom !== undefined || child.centerY !== undefined;

/** A plain node: as large as it is told, else nothing. */
export class Sprite extends DisplayNode {}

/** Holds other nodes. Without a size of its own it is as large as they need. */
export class Box extends DisplayNode {
  protected override measureWidth(): number {
    const ends = this.children
      .filter((child) => child.visible && !hangsAcross(child))
      .map((child) => child.x + (child.width - child.pivotX) * child.scaleX);
    return Math.max(0, ...ends);
  }

  protected override measureHeight(): number {
    const ends = this.children
      .filter((child) => child.visible && !hangsDown(child))
      .map((child) => child.y + (child.height - child.pivotY) * child.scaleY);
    return Math.max(0, ...ends);
  }

  protected override childChanged(): void {
    if (!this.hasWidth || !this.hasHeight) this.onSizeChange();
  }
}
