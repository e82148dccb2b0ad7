import { type DisplayNode, Label, type List } from '#engine';
import { rareFrameSrc } from '../../config/quality';
import type { Pair } from '../../config/rows/Row';
import { EngineUtil } from '../../ui/EngineUtil';
import { BagPopType } from '../Bag/bagTypes';
import { cellsOf } from '../Common/listCells';

const [ENOUGH, SHORT] = ['#62E643', '#E63232'];

/** Expired items are shown as gone, though the server still counts them. */
function costOf([id, needed]: Pair) {
  const item = m.st.GetItemData(id);
  const held = m.bag_m.getNumByTabId(id) || 0;
  return {
    ...{ id, isEnough: held >= needed, num: `${held}/${needed}` },
    frame: id ? (rareFrameSrc[item?.rare ?? 1] ?? '') : '',
    icon: id ? (item?.src ?? '') : '',
  };
}
type Cost = ReturnType<typeof costOf>;

function drawCost(cell: DisplayNode, { isEnough }: Cost): void {
  const num = cell.getChildByName('num');
  if (num instanceof Label) num.color = isEnough ? ENOUGH : SHORT;
}

/** A tap on a cost tells where it can be had. */
export const wireCosts = (list: List): void =>
  cellsOf<Cost>(list, {
    draw: drawCost,
    tap: ({ id }) => id && void m.bag_m.setCurBagPopData(null, id, BagPopType.datailsPop),
  });

export function showCosts(list: List, costs: readonly Pair[] = []): void {
  EngineUtil.resetListWidth(costs.length, list);
  list.array = costs.map(costOf);
}
