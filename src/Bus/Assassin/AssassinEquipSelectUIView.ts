/*
 * Lets the player fill, change or empty one equipment slot by picking a drone. The slot comes from
 * `selectedSlotIndex` in the module, which must be set before the window opens. `actionFor`
 * compares a drone with that slot, and its answer decides both the look of the row's button and
 * the flag sent on a tap.
 */
import { set } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { activationCost, EquipFlag } from '#src/config/drones';
import { LanguageId } from '#src/config/LanguageId';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { AssassinEquipSelectViewUI } from '#src/ui/scenes/Assassin/AssassinEquipSelectViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { buttonSkin, slotNames } from './AssassinConst';
import type { AssassinItem } from './AssassinItem';
import { drawDrone } from './droneCells';

declare global {
  interface Views {
    AssassinEquipSelectUIView: AssassinEquipSelectUIView;
  }
}

const titles = [LanguageId.ASSASSIN_EQUIP_FIRST, LanguageId.ASSASSIN_EQUIP_SECOND, LanguageId.ASSASSIN_EQUIP_THIRD];

const buttonLooks = {
  none: { words: LanguageId.ASSASSIN_NOT_ACTIVE, color: 'gray' },
  [EquipFlag.replace]: { words: LanguageId.ASSASSIN_REPLACE, color: 'yellow' },
  [EquipFlag.equip]: { words: LanguageId.ASSASSIN_EQUIP, color: 'yellow' },
  [EquipFlag.takeOff]: { words: LanguageId.ASSASSIN_UN_EQUIP, color: 'blue' },
} as const;

/** Lists every drone with the action that fits it for one slot. */
export class AssassinEquipSelectUIView extends UIPanel<AssassinEquipSelectViewUI> {
  static readonly _name = 'AssassinEquipSelectUIView';
  static readonly ress = AssassinEquipSelectViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new AssassinEquipSelectViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    cellsOf(this.ui.list_drones, {
      draw: drawRow,
      buttons: {
        icon: ({ AssassinAllCfg }) => GameUtil.openItemsTip(activationCost(AssassinAllCfg)[0]),
        button: (drone) => this.choose(drone),
      },
    });
  }

  override afterShow(): void {
    const { txt_title, list_drones, txt_empty } = this.ui;
    const drones = m.assassin_m.getModelAssassinItem();
    // Slots count from 1 and titles from 0, so slot 2 reads `titles[1]`.
    txt_title.text = text(titles[m.assassin_m.selectedSlotIndex - 1]!);
    list_drones.array = drones;
    txt_empty.visible = drones.length === 0;
  }

  private choose(drone: AssassinItem): void {
    const flag = actionFor(drone);
    // An inactive drone has no action, so a tap on its gray button leaves the window open.
    if (!flag) return;
    // The request starts before the window closes: with room in the bag, `equipAssassin` marks
    // itself busy at once, and a second tap that lands on the slot page is ignored.
    void m.assassin_m.equipAssassin(m.assassin_m.selectedSlotIndex, drone.id, flag);
    this.onHide();
  }
}

/**
 * For slot 2, a drone with `typeId` 2 is taken off, and one from slot 1 is a replacement even if
 * slot 2 is empty. An active drone in no slot is equipped if slot 2 is empty and is a replacement
 * otherwise.
 */
function actionFor({ isActive, typeId }: AssassinItem): EquipFlag | undefined {
  const slot = m.assassin_m.selectedSlotIndex;
  if (!isActive) return undefined;
  if (typeId === slot) return EquipFlag.takeOff;
  const isTaken = Boolean(m.assassin_m.getAssassinSlotArr()[slot - 1]?.weapon_id);
  return isTaken || typeId > 0 ? EquipFlag.replace : EquipFlag.equip;
}

function drawRow(cell: CellOf<AssassinEquipSelectViewUI['list_drones']>, drone: AssassinItem): void {
  // A drone in no slot has `typeId` 0, which reads index -1 and leaves the position blank.
  const slotName = slotNames[drone.typeId - 1];
  const { words, color } = buttonLooks[actionFor(drone) ?? 'none'];
  drawDrone(cell, drone);
  cell.name.text = drone.AssassinAllCfg.name;
  cell.position.text = slotName ? `(${text(slotName)})` : '';
  cell.detail.text = drone.AssassinAllCfg.detail ?? '';
  set(cell.button, { label: text(words), skin: buttonSkin(color) });
}
