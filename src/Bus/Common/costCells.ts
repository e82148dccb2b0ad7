import { type Image, type Label, set } from '#engine';
import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { ColorConst } from '#src/ui/text/textColors';

export const ENOUGH = ColorConst.FRONT_GREEN;
export const SHORT = '#E63232';

/** Display data for an item cost in a list cell. */
export interface CostCell {
  readonly id: number;
  readonly frame: string;
  readonly icon: string;
  /** Owned and required amount, such as "3/5". */
  readonly num: string;
  readonly isEnough: boolean;
}

/** `held` defaults to the bag's count without expired items. */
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

/** Writes the count, such as "3/5", coloured by whether the player has enough. */
export function drawCount(
  label: Label,
  cost: Pick<CostCell, 'num' | 'isEnough'>,
  enough: string = ENOUGH,
  short: string = SHORT,
): void {
  set(label, { text: cost.num, color: cost.isEnough ? enough : short });
}
