import { range, sortBy } from 'es-toolkit';
import { ask, isFine } from '#src/framework/network/replies';
import { DroneMsg, type Id, type Pt_concealed_weapon, type ResData } from '#src/proto';
import { slotNames } from './AssassinConst';
import { AssassinItem } from './AssassinItem';

export interface AssassinSlot {
  /** The drone in the slot, or 0. */
  readonly weapon_id: number;
  /** 0 while the slot is locked, otherwise the slot number. */
  readonly unlock_state: number;
}

/** Mirrors the server's drones and slots, and builds the records that the pages show. */
export class AssassinModel {
  /** The latest drone list from the server. */
  canAssassinItemsArr: readonly Pt_concealed_weapon[] = [];
  /** Drones in slots come first, then activated ones, then the rest. */
  AssassinIems: readonly AssassinItem[] = [];
  /** Slot n is open when entry n is n. */
  private openSlots: readonly Id[] = [];

  get current(): AssassinItem | undefined {
    return this.AssassinIems.find(({ isSelect }) => isSelect);
  }

  /** Whether any drone can be activated. */
  get hasItemAssassin(): boolean {
    return this.AssassinIems.some(({ isCanActiveAssassin }) => isCanActiveAssassin);
  }

  get assassinSlotArr(): AssassinSlot[] {
    return range(1, slotNames.length + 1).map((slot) => ({
      weapon_id: this.AssassinIems.find(({ typeId }) => typeId === slot)?.id ?? 0,
      unlock_state: Number(this.openSlots[slot - 1]) === slot ? slot : 0,
    }));
  }

  /** Rebuilds the records. The current drone stays current and keeps its materials, wherever the sorting moves it. */
  setAssassinIems(): void {
    const earlier = this.current;
    this.AssassinIems = this.getAllAssassinItemsByType();
    const current = this.AssassinIems.find(({ id }) => id === earlier?.id);
    if (!earlier || !current) return;
    current.isSelect = true;
    current.keepMaterialsOf(earlier);
  }

  setSelectIndex(index: number): void {
    for (const [place, drone] of this.AssassinIems.entries()) drone.isSelect = place === index;
  }

  private getAllAssassinItemsByType(): AssassinItem[] {
    const { cfg_uav, cfg_uavstrength } = m.st.table;
    const steps = [...cfg_uavstrength.rows.values()];
    const drones = Array.from(cfg_uav.rows.values(), (row) => {
      const entries = steps
        .filter(({ uav_id }) => uav_id === row.id)
        .map((step) => ({ AssassinCfg: step, nextSmallForgeCfg: cfg_uavstrength.row(step.id + 1) ?? null }));
      const record = this.canAssassinItemsArr.filter(({ weapon_id }) => weapon_id === row.id).at(-1);
      return new AssassinItem(row, entries, record);
    });
    return sortBy(drones, [({ activaty_state }) => -activaty_state, 'id']);
  }

  // ── Requests. A refusal stores nothing. ──

  async reqSmallCalD(): Promise<boolean> {
    const reply = await ask(DroneMsg.REQ_MAIN_DATA, { id: 1 });
    if (isFine(reply)) this.canAssassinItemsArr = reply.weapon_list;
    return wasRead(reply);
  }

  async reqAssassinSlot(): Promise<boolean> {
    const reply = await ask(DroneMsg.REQ_EQUIP_DATA, { id: 1 });
    if (isFine(reply)) this.openSlots = reply.info_list;
    return wasRead(reply);
  }

  reqActiveAssassin(id: number): Promise<Result> {
    return ask(DroneMsg.REQ_MAIN_ACTIVE, { id });
  }

  async reqAssassin(id: number, itemIds: number[], nextStepId: number): Promise<Result> {
    const reply = await ask(DroneMsg.REQ_UPGRADE_DATA, { id, info_list: itemIds, xid: nextStepId });
    const record = this.canAssassinItemsArr.filter(({ weapon_id }) => weapon_id === id).at(-1);
    if (record && isFine(reply)) {
      record.class = reply.class;
      record.lv = reply.lv;
      record.skill_lv = reply.skill_lv;
    }
    return reply;
  }

  async reqEquipAssassin(slot: number, id: number, flag: number): Promise<Result> {
    const reply = await ask(DroneMsg.REQ_EQUIP_OPERATION, { type: slot, weapon_id: id, flag });
    if (isFine(reply)) {
      this.canAssassinItemsArr = reply.new_info;
      this.openSlots = reply.info_list;
    }
    return reply;
  }
}

export interface Result {
  readonly res: ResData;
}

function wasRead(reply: Result): boolean {
  const { result } = reply.res;
  if (!isFine(reply)) ELog.i(`code:${result},msg:${m.st.errorCodeTips(result)}`);
  return isFine(reply);
}
