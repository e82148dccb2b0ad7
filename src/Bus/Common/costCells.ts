import { type Image, type Label, set } from '#engine';
import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { ColorConst } from '#src/ui/text/textColors';

export const ENOUGH = ColorConst.FRONT_GREEN;
export const SHORT = '#E63232';

/** An item that something costs, as the cell of a list shows it. */
export interface CostCell {
  readonly id: number;
  readonly frame: string;
  readonly icon: string;
  /** What the player has, and what it takes: "3/5". */
  readonly num: string;
  readonly isEnough: boolean;
}

/** Expired items don't count, unless another count is given. */
export function costCell([id, needed]: Pair, held = m.bag_m.getNumByTabId(id) || 0): CostCell {
  const item = m.st.GetItemData(id);
  return {
    id,
    frame: item ? (rareFrameSrc[item.rare || 1] ?? '') : '',
    icon: item?.src ?? '',
    num: `${held}/${needed}`,
    isEnough: held >= needed,
  };
}

export interface CostNodes {
  readonly frame: Image;
  readonly icon: Image;
  readonly num: Label;
}

export function drawCost(cell: CostNodes, cost: Omit<CostCell, 'id'>): void {
  cell.frame.skin = cost.frame;
  cell.icon.skin = cost.icon;
  drawCount(cell.num, cost);
}

/** Writes "3/5" in the colour for enough or for too few. */
export function drawCount(
  label: Label,
  cost: Pick<CostCell, 'num' | 'isEnough'>,
  enough: string = ENOUGH,
  short: string = SHORT,
): void {
  set(label, { text: cost.num, color: cost.isEnough ? enough : short });
}
