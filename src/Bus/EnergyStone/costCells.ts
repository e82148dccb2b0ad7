import type { List } from '#engine';
import type { Pair } from '../../config/rows/Row';
import { EngineUtil } from '../../ui/EngineUtil';
import { BagPopType } from '../Bag/bagTypes';
import { type CostCell, costCell, drawCost } from '../Common/costCells';
import { cellsOf } from '../Common/listCells';

/** A tap on a cost tells where it can be had. */
export const wireCosts = (list: List): void =>
  cellsOf<CostCell>(list, {
    draw: drawCost,
    tap: ({ id }) => void m.bag_m.setCurBagPopData(null, id, BagPopType.datailsPop),
  });

export function showCosts(list: List, costs: readonly Pair[] = []): void {
  EngineUtil.resetListWidth(costs.length, list);
  list.array = costs.map((cost) => costCell(cost));
}
