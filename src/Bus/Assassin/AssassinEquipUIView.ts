/*
 * Shows what each equipment slot holds and opens the chooser for a tapped slot. Rows are drawn
 * from slot records that the module builds from the server's data, so the page keeps no slot state
 * of its own. While shown, it also watches the player's level and asks the server for the slots
 * again once a locked one has been earned; it does not open the slot by itself.
 */
import { set } from '#engine';
import { text } from '#src/Bus/Common/text';
import { slotLevelsOf } from '#src/config/drones';
import { LanguageId } from '#src/config/LanguageId';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { AssassinEquipViewUI } from '#src/ui/scenes/Assassin/AssassinEquipViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { AssassinConst, buttonSkin, slotNames } from './AssassinConst';
import type { AssassinSlot } from './AssassinModel';

declare global {
  interface Views {
    AssassinEquipUIView: AssassinEquipUIView;
  }
}

/** The three equipment slots. */
export class AssassinEquipUIView extends UIPanel<AssassinEquipViewUI> {
  static readonly _name = 'AssassinEquipUIView';
  static readonly ress = AssassinEquipViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;

  override afterInit(): void {
    this.ui = new AssassinEquipViewUI();
    cellsOf(this.ui.list_slots, {
      draw: drawSlot,
      buttons: { button: (_, index) => m.assassin_m.showSelectedEquipUI(index + 1) },
    });
  }

  override afterShow(): void {
    // The known slots are drawn first, and a successful reply to the request redraws them through
    // the module.
    this.updateAssassinList();
    void m.assassin_m.requestLvLock();
    this.whileShown(m.role_m.onRoleUpGrade, this.onLevelUp);
  }

  updateAssassinList(): void {
    this.ui.list_slots.array = m.assassin_m.getAssassinSlotArr();
  }

  updateCurAssassinInfoShow(): void {
    this.ui.list_slots.refresh();
  }

  private onLevelUp(): void {
    // A slot without a configured level counts as infinitely high, so it triggers no request. With
    // a level of 50, a locked slot is earned at 50 and not at 49.
    const isEarned = ({ unlock_state }: AssassinSlot, index: number): boolean =>
      !unlock_state && (unlockLevel(index) ?? Number.POSITIVE_INFINITY) <= m.role_m.tallestLevel;
    if (m.assassin_m.getAssassinSlotArr().some(isEarned)) void m.assassin_m.requestLvLock();
  }
}

const unlockLevel = (index: number): number | undefined =>
  slotLevelsOf(m.st.generalCfgItem(AssassinConst.unLockId))[index];

function drawSlot(cell: CellOf<AssassinEquipViewUI['list_slots']>, slot: AssassinSlot, index: number): void {
  const isLocked = slot.unlock_state === 0;
  const drone = isLocked ? undefined : m.assassin_m.getcurAssassinDataById(slot.weapon_id)?.AssassinAllCfg;
  cell.title.text = text(slotNames[index]!);
  // The three rows use the pictures `tab_weapon_04` to `tab_weapon_06`.
  cell.titleBg.skin = `uiRes/assassin/tab_weapon_0${index + 4}.png`;
  cell.lock.visible = cell.shade.visible = isLocked;
  cell.icon.skin = drone?.icon ?? '';
  set(cell.button, {
    visible: !isLocked,
    skin: buttonSkin(drone ? 'blue' : 'yellow'),
    label: text(drone ? LanguageId.ASSASSIN_REPLACE : LanguageId.ASSASSIN_EQUIP),
  });
  if (isLocked) {
    cell.name.text = text(LanguageId.ASSASSIN_NOT_LOCK_NOW);
    cell.detail.text = text(LanguageId.ASSASSIN_LOCK_LEVEL, unlockLevel(index) ?? 'x');
    // A locked slot ends here, so that the texts for an open slot don't overwrite the level it
    // needs.
    return;
  }
  cell.name.text = drone?.name ?? text(LanguageId.ASSASSIN_NOT_EQUIP_NOW);
  cell.detail.text = drone ? (drone.detail ?? '') : text(LanguageId.ASSASSIN_SELECT_EQUIP_TIP);
}
