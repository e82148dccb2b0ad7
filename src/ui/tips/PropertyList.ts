/*
 * Shows texts in one reused list that slides up while fading in, after which its cells drift right
 * and fade in turn. When the last cell has finished, the list leaves its parent and the cells are
 * reset for the next call. A call while the list is still displayed restarts the sequence with the
 * new texts.
 */
import { Ease, List, set, Tween } from '#engine';
import { LayerType } from '../layers/LayerType';
import { TweenUtil } from '../tween/TweenUtil';
import { PropertyItem } from './PropertyItem';

const ROWS = 5;

/** Slides in from below with one row per attribute gain. The rows leave one after the other. */
export class PropertyList {
  private readonly list = set(new List<string>(), {
    itemRender: PropertyItem,
    repeatX: 1,
    repeatY: ROWS,
    spaceY: 10,
    mouseEnabled: false,
  });

  constructor() {
    this.list.renderHandler = (cell: PropertyItem, index: number) => cell.setStr(this.list.getItem(index) ?? '');
  }

  show(texts: readonly string[]): void {
    const { list } = this;
    // Cells may still be leaving from the previous call, and their callbacks would take the list
    // away too early.
    if (list.parent) this.resetPropertyCells();
    else m.gLayerMgr.addNodeToLayer(list, LayerType.GuideUILayer);
    list.pos((m.main_m?.curStageWidth ?? m.uiMgr.stageWidth) / 2 - 335, 1000);
    list.alpha = 0;
    list.array = texts;
    TweenUtil.clearTween(list);
    TweenUtil.to(list, { y: 750, alpha: 1 }, 500, null, Ease.cubicOut, () => this.removeProperty());
  }

  private removeProperty(): void {
    const { cells } = this.list;
    let left = cells.length;
    const end = () => {
      left--;
      if (left > 0) return;
      this.list.removeSelf();
      this.resetPropertyCells();
    };
    cells.forEach((cell, i) => {
      TweenUtil.to(cell, { x: cell.x + 100, alpha: 0 }, 500, null, Ease.cubicOut, end, 750 + 100 * i);
    });
  }

  private resetPropertyCells(): void {
    for (const cell of this.list.cells) {
      Tween.clearAll(cell);
      cell.alpha = 1;
      cell.x = 0;
    }
  }
}
