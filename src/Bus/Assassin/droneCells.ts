/*
 * Drawing helpers that the drone pages and the material picker share, so that a drone, an
 * attribute or a slot looks the same in each of them. They write to the cell they are given and
 * keep no state.
 */
import type { Image, Label } from '#engine';
import { type CostNodes, costCell, drawCost } from '#src/Bus/Common/costCells';
import { itemLook } from '#src/Bus/Common/itemLook';
import { text } from '#src/Bus/Common/text';
import { activationCost } from '#src/config/drones';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellList, CellOf } from '#src/ui/children';
import type { AssassinUpgradeViewUI } from '#src/ui/scenes/Assassin/AssassinUpgradeViewUI';
import type { AssassinItem, SynSelectObj } from './AssassinItem';

/** A drone's frame has the quality of its activation item. */
export function drawDrone(cell: { frame: Image; icon: Image }, { AssassinAllCfg }: AssassinItem): void {
  cell.frame.skin = itemLook(activationCost(AssassinAllCfg)[0]).frame;
  cell.icon.skin = AssassinAllCfg.icon;
}

export function drawAttribute(cell: { name: Label; value: Label }, [id, value]: Pair): void {
  // An attribute id without data leaves only the prefix instead of failing.
  cell.name.text = text(LanguageId.ASSASSIN_ALL_ROLE) + (m.st.getAttrDataById(id)?.display_name ?? '');
  cell.value.text = ` +${value}`;
}

/** Shows what activating the drone or breaking its grade costs. */
export function showActivationCost(list: CellList<CostNodes>, { AssassinAllCfg }: AssassinItem): void {
  // The handlers are set here together with the data, so a caller needs no set-up for the list.
  cellsOf(list, {
    draw: (cell, cost: Pair) => drawCost(cell, costCell(cost)),
    tap: ([item]) => GameUtil.openItemsTip(item),
  });
  list.array = [activationCost(AssassinAllCfg)];
}

/** Draws a material slot of the current drone. Slots are locked unless its next step is a level. */
export function drawMaterial(cell: CellOf<AssassinUpgradeViewUI['list_materials']>, slot: SynSelectObj): void {
  const drone = m.assassin_m.getcurAssassinData();
  const isOpen = drone?.stepState === 'level';
  // A material left in a locked slot is treated as absent. A slot therefore shows a lock, a plus
  // sign or a material, never two of them.
  const itemId = isOpen ? slot.selected_data?.base_id : undefined;
  const look = itemId ? itemLook(itemId) : undefined;
  cell.lock.visible = !isOpen;
  cell.add.visible = isOpen && !itemId;
  cell.frame.skin = look?.frame ?? '';
  cell.icon.skin = look?.icon ?? '';
  cell.luckBox.visible = Boolean(itemId);
  cell.luck.text = itemId ? `${m.assassin_m.getLuckValByItemId(itemId)}%` : '';
}
