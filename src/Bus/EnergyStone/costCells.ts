/*
 * Prepares a list of cost cells once with wireCosts, then refills it with showCosts whenever the
 * price changes.
 */
import type { List } from '#engine';
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { type CostCell, type CostNodes, costCell, drawCost } from '#src/Bus/Common/costCells';
import type { Pair } from '#src/config/rows/Row';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';

/** Tapping a cost shows where the item can be obtained. */
export const wireCosts = (list: CellList<CostNodes>): void =>
  cellsOf(list, {
    draw: drawCost,
    tap: ({ id }: CostCell) => void m.bag_m.setCurBagPopData(null, id, BagPopType.datailsPop),
  });

/**
 * Without costs the list is emptied. The width is set from the number of costs before the cells
 * are assigned.
 */
export function showCosts(list: List, costs: readonly Pair[] = []): void {
  EngineUtil.resetListWidth(costs.length, list);
  list.array = costs.map((cost) => costCell(cost));
}
