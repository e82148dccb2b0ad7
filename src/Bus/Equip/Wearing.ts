/*
 * Fills in missing arguments from the equipment module's current selection and forwards the
 * request to its model. If a piece, slot or hero is still missing, the player sees a refusal and
 * nothing is sent.
 */
import type { Id } from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';
import type { EquipModule } from './EquipModule';

const refuse = (): void => showRefusal('无此装备');

/** Equips and unequips. Omitted arguments default to the displayed piece, part or hero. */
export class Wearing {
  constructor(private readonly equip: EquipModule) {}

  readonly wear = (eid: Id, hid: Id): Promise<boolean> => this.equip.model.wearEquipProto(eid, hid);

  readonly wearInEquip = (eid?: Id): void => {
    const { curHid, curEq_id } = this.equip;
    const piece = eid || curEq_id;
    if (piece && curHid) void this.wear(piece, curHid);
    else refuse();
  };

  readonly unWear = (part?: number, hid?: Id): void => {
    const { curHid, equipPart, model } = this.equip;
    // A given hero counts only together with a part; without one, the current hero is used. Part 0
    // counts as omitted.
    const hero = part ? hid || curHid : curHid;
    const place = part || equipPart;
    if (place && hero) void model.unWearEquipProto(place, hero);
    else refuse();
  };

  readonly WearAllEquips = (): void => {
    const { curHid, curShowHeroId, model } = this.equip;
    if (curShowHeroId && curHid) void model.wearAllEquipsProto(curHid);
    else refuse();
  };
}
