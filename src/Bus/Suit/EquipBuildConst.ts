/** The equipment slots that suits cover, and their display constants. */
export const EquipBuildConst = {
  /** Jewellery. */
  LEFT_EQUIP_PARTID: [9, 10, 11],
  /** Armour. */
  RIGHT_EQUIP_PARTID: [2, 3, 4, 8, 5],
  MAIN_EQUIP_PARTID: 6,
  NEXT_EQUIP_PARTID: 12,
  WEAPON_EQUIP_PARTID: [6, 12],

  TYPE_JEWEL: 0,
  TYPE_ARMOR: 1,
  TYPE_WEAPON: 2,

  NUMBER_CHINESE: ['零', '一', '二', '三', '四', '五', '六', '七', '八'],

  /** These names differ from those of the equipment page: here 10 is an earring. */
  PARTS_NAME: {
    9: '项链',
    11: '戒指',
    10: '耳环',
    2: '头盔',
    3: '衣服',
    4: '护腿',
    8: '护腕',
    5: '鞋子',
    6: '主武器',
    12: '副武器',
  } as Readonly<Record<number, string>>,

  SUIT_BUTTON_SELECT: 'uiRes/common2/ty_btn _yellow_mid.png',
  SUIT_BUTTON_UNSELECT: 'uiRes/common2/ty_btn _blue_mid.png',
  SUIT_CELL_BG_SKIN: 'uiRes/headicon/ty_quality_white.png',
  MAIN_VIEW_BG_SKIN: 'uiRes/equips/sx_db.png',
} as const;

export const HIGHEST_TIER = 8;

interface PartGroup {
  readonly kind: number;
  readonly parts: readonly number[];
  readonly name: string;
  /** The part shown for the group while the hero has none of its parts. */
  readonly first: number;
}

const { LEFT_EQUIP_PARTID, RIGHT_EQUIP_PARTID, WEAPON_EQUIP_PARTID } = EquipBuildConst;

/** Parts of the same group form a suit together. */
export const partGroups: readonly PartGroup[] = [
  { kind: EquipBuildConst.TYPE_JEWEL, parts: LEFT_EQUIP_PARTID, name: '首饰', first: 9 },
  { kind: EquipBuildConst.TYPE_ARMOR, parts: RIGHT_EQUIP_PARTID, name: '防具', first: 2 },
  { kind: EquipBuildConst.TYPE_WEAPON, parts: WEAPON_EQUIP_PARTID, name: '武器', first: 6 },
];

export const groupOf = (part: number): PartGroup | undefined => partGroups.find(({ parts }) => parts.includes(part));
