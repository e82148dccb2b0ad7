import type { DisplayNode, Label } from '#engine';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import type { AttributeEntry, AttributeStep } from './Outfits';
import { attributeText } from './outfitCells';

/** X position of the current attributes list: beside the next ones, and alone. */
const [LEFT, MIDDLE] = [20, 190];

export interface StepLists {
  /** Without a next step, only the current attributes are shown. */
  show(steps: readonly AttributeStep[], hasNext: boolean): void;
  place(y: number, arrowY: number): void;
}

const line = (entry: AttributeEntry): string => attributeText(entry, '+').join('');

interface StepNodes {
  readonly _list_cur_attr: CellList<{ _label_attr: Label }>;
  readonly _list_next_attr: CellList<{ _label_next_attr: Label }>;
}

/** Two lists of attributes with an arrow between them: now, and after the next step. */
export function bindSteps({ _list_cur_attr: now, _list_next_attr: next }: StepNodes, arrow: DisplayNode): StepLists {
  cellsOf(now, {
    draw: (cell, { curAttr }: AttributeStep) => {
      cell._label_attr.text = line(curAttr);
    },
  });
  cellsOf(next, {
    draw: (cell, { nextAttr }: AttributeStep) => {
      cell._label_next_attr.text = line(nextAttr);
    },
  });
  return {
    show(steps, hasNext) {
      now.array = steps;
      next.array = steps;
      now.x = hasNext ? LEFT : MIDDLE;
      next.visible = hasNext;
      arrow.visible = hasNext;
    },
    place(y, arrowY) {
      now.y = y;
      next.y = y;
      arrow.y = arrowY;
    },
  };
}
