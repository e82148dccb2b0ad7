/*
 * Draws the pieces that suit dialogs have in common: costs, refunds, a part's box, titles, bonuses
 * and the member list. Costs and refunds are first turned into plain records, from which list
 * cells are drawn. No state is kept here, so a caller has to call again when the tier, the count
 * or the hero's parts change.
 */
import { type DisplayNode, type Image, type Label, set } from '#engine';
import { type CostCell, costCell, drawCount } from '#src/Bus/Common/costCells';
import { ScrollPanelScript } from '#src/Bus/Common/ScrollPanelScript';
import { rareFrameSrc, rareTextSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { cellsOf } from '#src/ui/cells';
import { type CellList, childrenOf, type NodeWith } from '#src/ui/children';
import { ColorConst } from '#src/ui/text/textColors';
import { groupOf } from './EquipBuildConst';
import { suitDataOf } from './SuitData';
import { suitBonuses } from './suitBonus';
import { type SuitStep, type SuitType, stepOf } from './suitSteps';

const { COLOR_GREEN, COLOR_RED, COLOR_WHITE } = ColorConst;

/**
 * A step without a cost gives an empty list.
 */
export const costRecords = (costs: readonly Pair[] = []): CostCell[] => costs.map((cost) => costCell(cost));

export const returnRecords = (items: readonly Pair[]) =>
  items.map(([id, count]) => ({ id, ...pictureOf(id), num: `x${count}` }));

/**
 * An unknown item, or one whose rare is 0 or unset, gets the frame of rarity 1.
 */
function pictureOf(itemId: number) {
  const item = m.st.GetItemData(itemId);
  return { frame: rareFrameSrc[item?.rare || 1]!, icon: item?.src ?? '' };
}

/** Colours the counts. One dialog calls their label "txt", the others "num". */
export const showCosts = (list: CellList<{ num?: Label; txt?: Label }>, tap: (itemId: number) => void): void =>
  cellsOf(list, {
    draw: (cell, cost: CostCell) => {
      // A cell with neither label is left as it is.
      const count = cell.num ?? cell.txt;
      if (count) drawCount(count, cost, COLOR_GREEN, COLOR_RED);
    },
    tap: ({ id }) => tap(id),
  });

export type PartBox = NodeWith<{ frame: Image; icon: Image; grade: Label; name: Label }>;

/** Fills the children of a part's box. */
export function showPart(box: PartBox, { quality, src, tier, name }: SuitStep): void {
  const parts = childrenOf(box);
  parts.frame.skin = rareFrameSrc[quality]!;
  parts.icon.skin = src;
  // Tier 0 has no grade, and setting the text anyway clears one left by a part shown earlier in
  // the same box.
  parts.grade.text = tier > 0 ? `${tier}阶` : '';
  set(parts.name, { text: name, color: rareTextSrc[quality]! });
}

/** Returns a title such as "2阶防具套装(3/5)". `gap` is inserted before the bracket. */
export function suitTitle(tier: number, partId: number, count: number, gap = ''): string {
  // The total is the size of the part's group: tier 8, a weapon part and a count of 1 give
  // "8阶武器套装(1/2)". A part without a group gives no name and a total of 0.
  const { name = '', parts = [] } = groupOf(partId) ?? {};
  return `${tier}阶${name}套装${gap}(${count}/${parts.length})`;
}

export function showBonuses(box: DisplayNode, suitId: number, count: number): void {
  // The panel is added on the first call and reused later, so refreshing a box doesn't pile up
  // components.
  const panel = box.getComponent(ScrollPanelScript) ?? box.addComponent(ScrollPanelScript);
  panel.setData(suitBonuses(suitId, count));
}

/** Lists the suit's parts, with those that the hero has in green. */
export function showMembers(list: CellList<{ txt_partname: Label }>, kind: SuitType, suitId: number): void {
  // Taken once per call; if HttpData is replaced, showMembers has to run again to recolour the
  // names.
  const reached = suitDataOf(kind).HttpData;
  cellsOf(list, {
    draw: ({ txt_partname }, id: number) =>
      set(txt_partname, {
        text: stepOf(kind, id)?.name ?? '',
        color: reached.includes(id) ? COLOR_GREEN : COLOR_WHITE,
      }),
  });
  // An unknown suit empties the list.
  list.array = m.st.getSuitAttr(suitId)?.parts ?? [];
}
