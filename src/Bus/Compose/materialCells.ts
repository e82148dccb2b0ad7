/*
 * Draws the slots of the selected recipe into a list of cells and handles taps on them.
 * `materialsIn` connects the list to a workbench, and `drawMaterial` fills each cell according to
 * whether its slot needs an item, takes equipment or is locked. The workbench and the batch count
 * are passed as functions, so a tap or a redraw uses their current values.
 */
import type { Image } from '#engine';
import { type Label, set } from '#engine';
import { equipItemTypeStr } from '#src/Bus/Equip/equipParts';
import { QualityColor, rareFrameSrc, rareTextSrc } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { StringUtil } from '#src/framework/util/StringUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import { itemIdOf, type SynSelectObj } from './pieces';
import type { Workbench } from './Workbench';

/** Shows the selected recipe's materials. A tap shows an item's details or offers equipment pieces. */
export function materialsIn(list: CellList<MaterialCell>, bench: () => Workbench, times: () => number = () => 1): void {
  cellsOf(list, {
    draw: (cell, slot: SynSelectObj) => drawMaterial(cell, slot, times()),
    tap: ({ prop }, index) => {
      if (prop) void GameUtil.openItemsTip(prop[0]);
      else bench().showSelectedUI(index);
    },
  });
}

type MaterialCell = Record<'frame' | 'skin' | 'lock' | 'add_img', Image> &
  Record<'add' | 'add_color' | 'name' | 'num', Label>;

function drawMaterial(cell: MaterialCell, { compound_id, prop, selected_data }: SynSelectObj, times: number): void {
  // An item slot names its own item, while an equipment slot has one only after a piece is chosen.
  const itemId = prop?.[0] ?? (selected_data && itemIdOf(selected_data));
  const item = itemId ? m.st.GetItemData(itemId) : undefined;
  // For an empty equipment slot, the first accepted id stands for them all and supplies the part
  // and rarity shown as a hint.
  const wanted = selected_data ? undefined : m.st.getEquipItem(compound_id?.[0] ?? 0);
  cell.lock.visible = !compound_id && !prop;
  cell.frame.skin = item ? (rareFrameSrc[item.rare] ?? '') : '';
  cell.skin.skin = item?.src ?? '';
  cell.add_img.visible = Boolean(compound_id && !selected_data);
  cell.add.text = wanted ? (equipItemTypeStr[wanted.parts] ?? '') : '';
  write(cell.add_color, wanted ? StringUtil.getRareStr(wanted.rare) : '', rareTextSrc[wanted?.rare ?? 0]);
  write(cell.name, selected_data ? (item?.name ?? '') : '', QualityColor[item?.rare ?? 0]);
  cell.num.text = '';
  if (!prop) return;
  // With 10 held, 3 needed and a batch of 2, the label reads `10/6`.
  const [held, needed] = [m.bag_m.getNumByTabId(prop[0]), prop[1] * times];
  FormatUtil.changeColorBySize(cell.num, held, needed, `${held}/${needed}`);
}

/** Sets a label's text and, optionally, its colour. */
export function write(label: Label, text: string, color?: string): void {
  // Without a colour, just the text is passed on.
  set(label, { text, ...(color && { color }) });
}
