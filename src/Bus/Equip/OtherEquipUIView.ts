import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import type { Id } from '#src/proto';
import { OtherEquipViewUI } from '#src/ui/scenes/equip/OtherEquipViewUI';
import type { SlotCell } from './HeroEquipView';
import { HeroEquipView, heroEquipFiles } from './HeroEquipView';
import type { Slot } from './slots';

declare global {
  interface Views {
    OtherEquipUIView: OtherEquipUIView;
  }
}

const RENAMED = 'changeName';

/** Shows the equipment of another player's heroes. */
export class OtherEquipUIView extends HeroEquipView<OtherEquipViewUI> {
  static readonly _name = 'OtherEquipUIView';
  static readonly ress = [...OtherEquipViewUI.ress, ...heroEquipFiles];
  protected readonly isOther = true;

  override afterInit(): void {
    this.ui = new OtherEquipViewUI();
    this.initStage();
  }

  /** The other player's hero is only the current hero while this page is shown. */
  override afterHide(): void {
    const own = m.role_m.getRoleById(m.role_m.getCurHid()) ?? m.role_m.getRoleByIndex(0);
    if (own) m.equip_m.setCurShowHeroId(own.h_id, own.role_id);
  }

  override onUpdateUI(change?: string): void {
    if (change === RENAMED) this.ui.hero_name.text = m.role_m.getCurOtherRoleName() ?? '';
    else this.refresh();
  }

  protected heroOf(hid: Id): RoleRecord | undefined {
    return m.role_m.getOtherRoleById(hid);
  }
  protected hasRedDot(): boolean {
    return false;
  }
  protected firstHero(): Id | undefined {
    return m.role_m.getOtherRoleById()?.h_id;
  }
  /** All data arrived with the first reply. */
  protected fetch(draw: () => void): void {
    draw();
  }

  /** Hides the "add" icon, since nothing can be equipped here. */
  protected override drawSlot(cell: SlotCell, slot: Slot): void {
    super.drawSlot(cell, slot);
    cell.add.visible = false;
  }

  protected onSlot({ base_id }: Slot): void {
    const { curHid } = m.equip_m;
    if (base_id && curHid) void this.showPiece(base_id, curHid);
  }

  private async showPiece(itemId: number, hid: Id): Promise<void> {
    await (await m.tip_m.showDetail()).equip(itemId, hid);
  }
}
