import { type DisplayNode, List } from '#engine';

/**
 * A list whose items run from right to left, from bottom to top, or both. Earlier items are drawn on top of later ones.
 */
export class ReverseListRuntime<Item = unknown> extends List<Item> {
  init(reverseHorizontal = true, reverseVertical = false, vertical = false): void {
    this.reverseX = reverseHorizontal;
    this.reverseY = reverseVertical;
    this.vertical = vertical;
  }

  /** Returns a sample cell for measuring the cell size. */
  getOneCell(): DisplayNode | undefined {
    return this.sample;
  }

  override placeCell(cell: DisplayNode, index: number): void {
    super.placeCell(cell, index);
    cell.name = `item${index}`;
    cell.zOrder = -index;
  }
}
