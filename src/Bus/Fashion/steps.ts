import type { DisplayNode, List } from '#engine';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { showText } from '#src/ui/children';
import type { AttributeEntry, AttributeStep } from './Outfits';
import { attributeText } from './outfitCells';

/** Of the list with the attributes as they are now: beside the next ones, and alone. */
const [LEFT, MIDDLE] = [20, 190];

export interface StepLists {
  /** Without a next step what is there now stands alone. */
  show(steps: readonly AttributeStep[], hasNext: boolean): void;
  place(y: number, arrowY: number): void;
}

const line = (entry: AttributeEntry): string => attributeText(entry, '+').join('');

/** Two lists of attributes with an arrow between them: now, and after the next step. */
export function bindSteps(panel: DisplayNode, arrowName: string): StepLists {
  const [now, next] = ['_list_cur_attr', '_list_next_attr'].map((name) => panel.findDeep<List>(name)!) as [List, List];
  const arrow = panel.findDeep(arrowName)!;
  untypedCellsOf<AttributeStep>(now, { draw: (cell, { curAttr }) => showText(cell, '_label_attr', line(curAttr)) });
  untypedCellsOf<AttributeStep>(next, {
    draw: (cell, { nextAttr }) => showText(cell, '_label_next_attr', line(nextAttr)),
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
