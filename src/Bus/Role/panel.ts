/*
 * Converts the server's equipment message into the optional fields of a `RoleRecord`, keeping the
 * attributes both as the sent list and as the object built from it; a null `heropanel` gives power
 * 0.
 */
import { attList2AttObj } from '#src/battle/rules/attributes';
import type { Pt_AttList, Pt_EquipList, Pt_HeroPanel } from '#src/proto';
import type { RoleRecord } from './RoleRecord';

/** A hero's equipment as the server sends it. */
interface EquipmentPanel {
  readonly heropanel: Pt_HeroPanel | null;
  readonly att_list: readonly Pt_AttList[];
  readonly equip_list: readonly Pt_EquipList[];
  readonly highatt_num: number;
}

export const strengthOf = ({ heropanel, att_list, equip_list, highatt_num }: EquipmentPanel) =>
  ({
    h_power: heropanel?.power ?? 0,
    attrlist: att_list,
    attMap: attList2AttObj(att_list),
    equips: equip_list,
    superNum: highatt_num,
  }) satisfies Partial<RoleRecord>;
