import { type DisplayNode, Label, type List, set } from '#engine';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { equipItemTypeStr } from '#src/Bus/Equip/equipParts';
import { QualityColor, rareFrameSrc, rareTextSrc } from '#src/config/quality';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { StringUtil } from '#src/framework/util/StringUtil';
import { showNode, showSkin, showText } from '#src/ui/children';
import { itemIdOf, type SynSelectObj } from './pieces';
import type { Workbench } from './Workbench';

/** Shows the materials of the chosen recipe: a tap tells about an item or offers pieces of equipment. */
export function materialsIn(list: List, bench: () => Workbench, times: () => number = () => 1): void {
  untypedCellsOf<SynSelectObj>(list, {
    draw: (cell, slot) => drawMaterial(cell, slot, times()),
    tap: ({ prop }, index) => {
      if (prop) void GameUtil.openItemsTip(prop[0]);
      else bench().showSelectedUI(index);
    },
  });
}

function drawMaterial(cell: DisplayNode, { compound_id, prop, selected_data }: SynSelectObj, times: number): void {
  const itemId = prop?.[0] ?? (selected_data && itemIdOf(selected_data));
  const item = itemId ? m.st.GetItemData(itemId) : undefined;
  const wanted = selected_data ? undefined : m.st.getEquipItem(compound_id?.[0] ?? 0);
  showNode(cell, 'lock', !compound_id && !prop);
  showSkin(cell, 'frame', item ? (rareFrameSrc[item.rare] ?? '') : '');
  showSkin(cell, 'skin', item?.src ?? '');
  showNode(cell, 'add_img', Boolean(compound_id && !selected_data));
  showText(cell, 'add', wanted ? (equipItemTypeStr[wanted.parts] ?? '') : '');
  write(cell, 'add_color', wanted ? StringUtil.getRareStr(wanted.rare) : '', rareTextSrc[wanted?.rare ?? 0]);
  write(cell, 'name', selected_data ? (item?.name ?? '') : '', QualityColor[item?.rare ?? 0]);
  const count = cell.getChildByName('num');
  if (!(count instanceof Label)) return;
  count.text = '';
  if (!prop) return;
  const [held, needed] = [m.bag_m.getNumByTabId(prop[0]), prop[1] * times];
  FormatUtil.changeColorBySize(count, held, needed, `${held}/${needed}`);
}

/** A text in its own colour. */
export function write(parent: DisplayNode, name: string, text: string, color?: string): void {
  const label = parent.getChildByName(name);
  if (label instanceof Label) set(label, { text, ...(color && { color }) });
}
