import { type AttributeRecord, RoleAttrMap } from '../../battle/rules/RoleAttrMap';
import type { Pt_AttList, Pt_EquipList, Pt_HeroPanel } from '../../proto';
import type { RoleRecord } from './RoleRecord';

/** Attributes by name. Ids that have none are left out. */
export const attributesOf = (list: readonly Pt_AttList[]): AttributeRecord =>
  Object.fromEntries(
    list.filter(({ att_id }) => att_id in RoleAttrMap).map(({ att_id, att_value }) => [RoleAttrMap[att_id], att_value]),
  );

/** What the server tells of a hero's equipment. */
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
    attMap: attributesOf(att_list),
    equips: equip_list,
    superNum: highatt_num,
  }) satisfies Partial<RoleRecord>;
