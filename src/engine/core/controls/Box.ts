import { DisplayNode } from '../DisplayNode';

/** Whether the child's position depends on the parent's size. Such a child is ignored when measuring the parent. */
const hangsAcross = (child: DisplayNode): boolean => child.right !== undefined || child.centerX !== undefined;
const hangsDown = (child: DisplayNode): boolean => child.bottom !== undefined || child.centerY !== undefined;

/** A plain node. Its size is 0 unless one is set. */
export class Sprite extends DisplayNode {}

/** A container. Without an explicit size it fits its children. */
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
