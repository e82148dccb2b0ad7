import { type DisplayNode, Label, type List } from '#engine';
import { type CostCell, costCell } from '#src/Bus/Common/costCells';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { ScrollPanelScript } from '#src/Bus/Common/ScrollPanelScript';
import { rareFrameSrc, rareTextSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { showSkin, showText } from '#src/ui/children';
import { ColorConst } from '#src/ui/text/textColors';
import { groupOf } from './EquipBuildConst';
import { suitDataOf } from './SuitData';
import { suitBonuses } from './suitBonus';
import { type SuitStep, type SuitType, stepOf } from './suitSteps';

const { COLOR_GREEN, COLOR_RED, COLOR_WHITE } = ColorConst;

export const costRecords = (costs: readonly Pair[] = []): CostCell[] => costs.map((cost) => costCell(cost));

export const returnRecords = (items: readonly Pair[]) =>
  items.map(([id, count]) => ({ id, ...pictureOf(id), num: `x${count}` }));

function pictureOf(itemId: number) {
  const item = m.st.GetItemData(itemId);
  return { frame: rareFrameSrc[item?.rare || 1]!, icon: item?.src ?? '' };
}

/** Colours the counts in the child of that name. */
export const showCosts = (list: List, counts: string, tap: (itemId: number) => void): void =>
  untypedCellsOf<CostCell>(list, {
    draw: (cell, { num, isEnough }) => {
      showText(cell, counts, num);
      colour(cell, counts, isEnough ? COLOR_GREEN : COLOR_RED);
    },
    tap: ({ id }) => tap(id),
  });

/** Fills the children of a part's box. */
export function showPart(box: DisplayNode, { quality, src, tier, name }: SuitStep): void {
  showSkin(box, 'frame', rareFrameSrc[quality]!);
  showSkin(box, 'icon', src);
  showText(box, 'grade', tier > 0 ? `${tier}阶` : '');
  showText(box, 'name', name);
  colour(box, 'name', rareTextSrc[quality]!);
}

/** "2阶防具套装(3/5)". `gap` stands before the bracket. */
export function suitTitle(tier: number, partId: number, count: number, gap = ''): string {
  const { name = '', parts = [] } = groupOf(partId) ?? {};
  return `${tier}阶${name}套装${gap}(${count}/${parts.length})`;
}

export function showBonuses(box: DisplayNode, suitId: number, count: number): void {
  const panel = box.getComponent(ScrollPanelScript) ?? box.addComponent(ScrollPanelScript);
  panel.setData(suitBonuses(suitId, count));
}

/** The suit's parts; green are those that the hero has. */
export function showMembers(list: List, kind: SuitType, suitId: number): void {
  const reached = suitDataOf(kind).HttpData;
  untypedCellsOf<{ txt_partname: string; isReached: boolean }>(list, {
    draw: (cell, { isReached }) => colour(cell, 'txt_partname', isReached ? COLOR_GREEN : COLOR_WHITE),
  });
  list.array = (m.st.getSuitAttr(suitId)?.parts ?? []).map((id) => ({
    txt_partname: stepOf(kind, id)?.name ?? '',
    isReached: reached.includes(id),
  }));
}

function colour(parent: DisplayNode, name: string, color: string): void {
  const label = parent.getChildByName(name);
  if (label instanceof Label) label.color = color;
}
