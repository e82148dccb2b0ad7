/*
 * Adds the player's own actions to the shared hero page: wearing, replacing, removing and renewing
 * pieces. The base class draws the slots and calls back here for the hero record, the red dots,
 * the fetch and the taps. A tap on an empty slot opens the selection, and one on a filled slot
 * opens the details with buttons that fit the part. Pet expiry is checked asynchronously, so late
 * answers are compared with the current slot or hero before they are used.
 */
import { askToOpen } from '#src/Bus/Common/askToOpen';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import type { DetailButton } from '#src/Bus/Tip/detailTypes';
import { onPush } from '#src/framework/network/onPush';
import { HeroMsg, type Id, type Pt_HeroAttList } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { EquipViewUI } from '#src/ui/scenes/equip/EquipViewUI';
import { EquipPartId, equipFuncBtn } from './equipParts';
import type { SlotCell } from './HeroEquipView';
import { HeroEquipView, heroEquipFiles } from './HeroEquipView';
import { isPetOver } from './isPetOver';
import type { Slot } from './slots';

declare global {
  interface Views {
    EquipUIView: EquipUIView;
  }
}

const { PET_PARTID, MECHA_PARTID } = EquipPartId;
/** Row of `cfg_uiview`. */
const FORGE_VIEW: ViewId = 392001;
const RENAMED = 'changeName';

/** The equipment page, where the player equips their heroes. */
export class EquipUIView extends HeroEquipView<EquipViewUI> {
  static readonly _name = 'EquipUIView';
  static readonly ress = [...EquipViewUI.ress, ...heroEquipFiles];
  protected readonly isOther = false;

  override afterInit(): void {
    this.ui = new EquipViewUI();
    const { btn_master, btn_wearAll, btn_details, btn_rename } = this.ui;
    EngineUtil.bindClickEvent(btn_master, () => m.equip_m.showSuperMaster());
    EngineUtil.bindClickEvent(btn_wearAll, () => m.equip_m.WearAllEquips());
    EngineUtil.bindClickEvent(btn_details, () => m.role_m.setRoleIdShowdetails());
    EngineUtil.bindClickEvent(btn_rename, () => m.role_m.showChangeName());
    this.initStage();
  }

  override afterShow(): void {
    // The base class starts the entrance and loads the portraits, so it must still run.
    super.afterShow();
    // A rented pet or a potion can run out while the page is open.
    const refetch = ({ hero_att_list }: { readonly hero_att_list: readonly Pt_HeroAttList[] }): void => {
      if (hero_att_list.some(({ hid }) => hid === m.equip_m.curHid)) this.refresh();
    };
    // The listener is added on each showing and has to go at hide, or refetches would pile up.
    this.undoAtHide(onPush(HeroMsg.RolesAttrValuesProto, refetch));
  }

  override afterHide(): void {
    // Clears the requested hero, so that a later opening without one selects by red dot.
    m.equip_m.setCurjumpHId(null);
  }

  override onUpdateUI(change?: string): void {
    // A new name only needs the label changed. Other updates fetch the equipment again.
    if (change === RENAMED) this.ui.hero_name.text = m.role_m.getCurRoleName() ?? '';
    else this.refresh();
  }

  protected heroOf(hid: Id): RoleRecord | undefined {
    return m.role_m.getRoleById(hid);
  }
  protected hasRedDot(hid: Id): boolean {
    return m.equip_m.getIfDot(hid);
  }
  protected firstHero(): Id | undefined {
    return m.equip_m.getCurjumpHId() ?? undefined;
  }
  protected async fetch(draw: () => void): Promise<void> {
    // Without a successful fetch nothing is drawn, and the page keeps its previous contents.
    if (await m.equip_m.getEquipUIData()) draw();
  }

  protected override onChoose(hero: RoleRecord): void {
    super.onChoose(hero);
    // The hero at index 0 can't be renamed from here.
    this.ui.btn_rename.visible = hero.h_id !== m.role_m.getRoleByIndex(0)?.h_id;
  }

  protected override drawSlot(cell: SlotCell, slot: Slot): void {
    super.drawSlot(cell, slot);
    cell.dot.visible = Boolean(m.equip_m.hadBetterEquip(slot.type));
    // Cells are redrawn with other slots, so the mark of an earlier expired pet is cleared before
    // the check begins.
    showOver(cell, false);
    if (slot.type !== PET_PARTID || !slot.id) return;
    void isPetOver(slot.id).then((isOver) => {
      // The cell may have received another slot while the check ran. The answer then belongs to
      // the old one and is dropped.
      if (cell.node.dataSource === slot) showOver(cell, isOver);
    });
  }

  protected onSlot({ id, base_id, type }: Slot): void {
    const { curHid } = m.equip_m;
    if (!curHid) return;
    if (id && base_id) void this.showPiece(id, base_id, type, curHid);
    else void m.equip_m.ShowSelEquip(type, equipFuncBtn.unwear);
  }

  private async showPiece(id: Id, itemId: number, part: number, hid: Id): Promise<void> {
    // The slot may have been tapped before it was marked, and a pet can expire while the page is open.
    const asking = part === PET_PARTID && isPetOver(id).then((isOver) => (isOver ? 'over' : 'running'));
    // For parts other than the pet `asking` is false, so `state` is false too and passes the next
    // check. Only `undefined` stops the opening.
    const state = asking && (await askToOpen(id, asking));
    // The player may have switched heroes during the wait, and the details would then describe the
    // wrong one.
    if (state === undefined || hid !== m.equip_m.curHid) return;
    const panel = await (await m.tip_m.showDetail()).equip(itemId, hid);
    const close = (): void => m.tip_m.hideDetail();
    const unwear = (): void => {
      m.equip_m.unWear(part, hid);
      close();
    };
    const renew = (): void => void m.equip_m.openRenewView(id, itemId, hid, part);
    // An expired pet offers only renewal and removal. Otherwise a mecha piece, for example, gets
    // replace, refine and remove, in that order.
    const buttons: DetailButton[] = state === 'over' ? [['续费', renew]] : this.buttonsOf(part, hid, close);
    panel?.comp_BtnArray([...buttons, ['卸下', unwear]]);
  }

  private buttonsOf(part: number, hid: Id, close: () => void): DetailButton[] {
    const leaveFor = (open: () => void) => (): void => {
      close();
      // The details and this page are both closed before the target page opens.
      m.uiMgr.hideUI(EquipUIView);
      open();
    };
    const replace = (): void => {
      close();
      // A pet opens the selection in `wear` mode, other parts in `unwear` mode, as an empty slot
      // does.
      void m.equip_m.ShowSelEquip(part, part === PET_PARTID ? equipFuncBtn.wear : equipFuncBtn.unwear);
    };
    const buttons: DetailButton[] = [['替换', replace]];
    const { mecha, forge } = m;
    if (part === MECHA_PARTID) {
      // Nested on purpose: joined to the outer condition, a missing mecha module would let a mecha
      // piece fall through to the forge button.
      if (mecha) buttons.push(['精炼', leaveFor(() => mecha.showMechaMainView(hid))]);
    } else if (part !== PET_PARTID && forge && m.YMain.get_is_open(FORGE_VIEW)) {
      buttons.push(['锻造', leaveFor(() => forge.showPanel())]);
    }
    return buttons;
  }
}

function showOver(cell: SlotCell, isOver: boolean): void {
  cell.over.visible = isOver;
  // Also resets `gray` when `isOver` is false, which reused cells depend on.
  for (const picture of [cell.frame, cell.skin]) picture.gray = isOver;
}
