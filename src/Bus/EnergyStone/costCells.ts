import type { List } from '#engine';
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { type CostCell, costCell, drawCost } from '#src/Bus/Common/costCells';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import type { Pair } from '#src/config/rows/Row';
import { EngineUtil } from '#src/ui/EngineUtil';

/** A tap on a cost tells where it can be had. */
export const wireCosts = (list: List): void =>
  untypedCellsOf<CostCell>(list, {
    draw: drawCost,
    tap: ({ id }) => void m.bag_m.setCurBagPopData(null, id, BagPopType.datailsPop),
  });

export function showCosts(list: List, costs: readonly Pair[] = []): void {
  EngineUtil.resetListWidth(costs.length, list);
  list.array = costs.map((cost) => costCell(cost));
}
