/** Ids of the equipment slots. */
export const EquipPartId = {
  PET_PARTID: 1,
  HELMET_PARTID: 2,
  CLOTHE_PARTID: 3,
  BOOT_PARTID: 4,
  SHOE_PARTID: 5,
  MAIN_WEAPON_PARTID: 6,
  MECHA_PARTID: 7,
  WRIS_PARTID: 8,
  NECKLACE_PARTID: 9,
  RING_PARTID: 10,
  EARINGS_PARTID: 11,
  SECOND_WEAPON_PARTID: 12,

  JEWEL_PARTID: [9, 10, 11],
  DEFENSE_PARTID: [2, 3, 4, 8, 5],
  WEAPON_PARTID: [6, 12],
} as const;

/** Number of body slots. Slot 0 means none. */
export const PARTS = 12;

export enum equipItemType {
  '' = 0,
  pets,
  helmet,
  clothes,
  boots,
  shoes,
  weapon,
  armor,
  wrister,
  necklace,
  ring,
  earings,
  sub_weapon,
}

/** Display names of the parts. The suit screens use other names for parts 10 and 11. */
export enum equipItemTypeStr {
  '' = 0,
  宠物,
  头盔,
  衣服,
  护腿,
  鞋子,
  主武器,
  装甲,
  护腕,
  项链,
  胸章,
  戒指,
  副武器,
}

/** Buttons of the popup of a worn piece. `none` to `unwear` and `access` are also its modes. */
export enum equipFuncBtn {
  none,
  wear,
  unwear,
  refine,
  forge,
  build,
  access,
}
