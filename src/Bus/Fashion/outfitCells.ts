/*
 * Draws the cells for costs, skills and attributes. The helpers keep no state: item data and bag
 * counts are read from the modules at each draw, so a list has to be redrawn to show a changed
 * bag.
 */
import type { DisplayNode, Image, Label } from '#engine';
import { costCell, drawCount } from '#src/Bus/Common/costCells';
import { rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import type { AttributeEntry } from './Outfits';

// Cell helpers shared by the fashion pages and the popup.

const ENOUGH = '#7bcc25';
const TOO_FEW = '#cc3a1d';

export type CostList = CellList<{
  frame: Image;
  skin: Image;
  num: Label;
  name: Label;
  lock: DisplayNode;
  add: DisplayNode;
}>;

/**
 * Names just the nodes that `drawSkill` writes to, so any cell with these two fits.
 */
export interface SkillCell {
  readonly skin: Image;
  readonly num: Label;
}

/**
 * An item without data gets the frame of rarity 1, and a rarity without a frame gives an empty
 * path.
 */
export const frameOf = (itemId: number | undefined): string => rareFrameSrc[m.st.GetItemData(itemId)?.rare ?? 1] ?? '';

/** Costs are always paid one item at a time, so the cells show a cost of one. */
export function bindCosts(list: CostList): void {
  cellsOf(list, {
    draw: (cell, [itemId]: Pair) => {
      const item = itemId ? m.st.GetItemData(itemId) : undefined;
      const held = item ? m.bag_m.getNumByTabId(itemId) : 0;
      for (const part of [cell.frame, cell.skin, cell.num, cell.name]) part.visible = item !== undefined;
      // The lock stands for a missing or zero id. An id without item data shows neither the lock
      // nor the item.
      cell.lock.visible = !itemId;
      cell.add.visible = false;
      cell.frame.skin = frameOf(itemId);
      cell.skin.skin = item?.src ?? '';
      cell.name.text = item?.name ?? '';
      drawCount(cell.num, costCell([itemId, 1], held), ENOUGH, TOO_FEW);
    },
    tap: ([itemId]) => {
      // Taps on locked cells and unknown items do nothing.
      if (m.st.GetItemData(itemId)) void GameUtil.openItemsTip(itemId);
    },
  });
}

export interface SkillLook {
  readonly id: number;
  readonly lv: number;
  readonly skin: string;
}

export const showSkillTip = ({ id, lv }: Pick<SkillLook, 'id' | 'lv'>): void =>
  void GameUtil.openSkillTip(id, true, { descParams: [1, lv] });

export function drawSkill(cell: SkillCell, { skin, lv }: SkillLook): void {
  cell.skin.skin = skin;
  cell.num.text = `Lv.${lv}`;
}

/** Returns the name and value of an attribute, or empty texts if there is none. */
export function attributeText(
  { att_id, att_value }: AttributeEntry,
  before = '',
): readonly [name: string, value: string] {
  const row = m.st.getAttrDataById(att_id);
  if (!row) return ['', ''];
  // The name keeps its colon and space, so both parts can be joined directly. With `+` as
  // `before`, a value formatted as 10 becomes +10.
  return [`${row.display_name}: `, before + (FormatUtil.returnValOfType(att_value, row.display_rule) ?? '')];
}
