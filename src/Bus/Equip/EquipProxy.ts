import { ask, askFor, isFine } from '#src/framework/network/replies';
import {
  BagMsg,
  EquipMsg,
  HeroMsg,
  type Id,
  type Pt_Buff_NoFight,
  type Sc_10020002,
  type Sc_10030011,
  type Sc_10030012,
  type Sc_10060011,
} from '#src/proto';
import { showDone } from '#src/ui/tips/showDone';
import { EquipPartId } from './equipParts';

/** Emitted on `gEventMgr` when the kill experience ratio changes. */
export const KILL_EXP_EVENT = 'KILL_EXP_RATIO_CHANGE';

declare global {
  interface GameEvents {
    [KILL_EXP_EVENT]: [];
  }
}

/** The equipment requests. After a refusal, which they show, they resolve with nothing. */
export class EquipProxy {
  /** 1 for each piece that is time-limited. */
  readonly mPetActivityMap = new Map<Id, number>();
  readonly mBuffActiveMap = new Map<Id, readonly Pt_Buff_NoFight[]>();

  readonly getRoleEquipProto = async (hid: Id): Promise<Sc_10020002 | undefined> => {
    const panel = await this.getRoleEquipProto2(hid);
    if (panel) m.mecha.onCheckMeachWearStatus();
    return panel;
  };

  /** Fetches a hero's equipment without notifying the mecha page. */
  readonly getRoleEquipProto2 = (hid: Id) => askFor(HeroMsg.RoleEquipProto, { hid });

  readonly getRolesScoreProto = () => askFor(HeroMsg.RolesScoreProto, { equip: 1 });

  /** Equips a piece, replacing whatever is worn in its part. Resolves when the hero's new equipment is known. */
  readonly wearEquipProto = async (eid: Id, hid: Id): Promise<boolean> => {
    if (!(await askFor(EquipMsg.WearEquipProto, { hid, eid }))) return false;
    showDone();
    await m.equip_m.onWornChange(hid);
    return true;
  };

  readonly unWearEquipProto = async (pos: number, hid: Id): Promise<boolean> => {
    if (!(await askFor(EquipMsg.UnWearEquipProto, { pos, hid }))) return false;
    showDone();
    m.equip_m.onWornChange(hid);
    if (pos === EquipPartId.MECHA_PARTID) m.mecha.refreshMainView();
    return true;
  };

  readonly wearAllEquipsProto = async (hid: Id): Promise<boolean> => {
    const reply = await askFor(EquipMsg.WearAllEquipsProto, { hid });
    // Also after a refusal: the scores then tell that a piece with a red dot only seemed better.
    m.equip_m.onWornChange(hid);
    return Boolean(reply);
  };

  readonly getEquipsPetProto = async (id: Id): Promise<Sc_10060011 | undefined> => {
    const reply = await askFor(EquipMsg.CS_GET_PET_OVERTIME, { id });
    if (reply) this.mPetActivityMap.set(id, reply.is_activity);
    return reply;
  };

  /** The server derives the shop row, price and wearer from the piece. */
  readonly renewPetProto = async (
    only_id: Id,
    _shopId?: number,
    _count?: number,
    _heroId?: Id,
    _part?: number,
  ): Promise<boolean> => {
    if (!(await askFor(EquipMsg.CS_RENEW_PET, { only_id }))) return false;
    if (m.uiMgr.isShowing('EquipUIView')) m.equip_m.updateEquipUI();
    return true;
  };

  readonly useBuffsProto = (id: Id, hero_id: Id) => askFor(BagMsg.CS_USE_BUFF_ITEM, { id, hero_id });

  readonly getBuffsList = async (): Promise<Sc_10030011 | undefined> => {
    const reply = await askFor(BagMsg.CS_GET_BUFF_LIST, { id: 1 });
    for (const { hero_id, fight_list } of reply?.buff_list ?? []) this.mBuffActiveMap.set(hero_id, fight_list);
    return reply;
  };

  /** A refusal is not shown. */
  readonly getWorldLv = async (): Promise<Sc_10030012 | undefined> => {
    const reply = await ask(BagMsg.CS_GET_WORD_LIST, { id: 1 });
    if (!isFine(reply)) return undefined;
    m.equip_m.killMonsterExpPer = m.equip_m.getKillExpPerCent(reply.ratio);
    m.gEventMgr.event(KILL_EXP_EVENT);
    return reply;
  };
}
