import type { Pair } from '#src/config/rows/Row';
import type { Pt_GoodsMsg } from '#src/proto';

// View names of the pages, for checking whether they are showing.
export const BAG_PAGE = 'BagUIView';
export const STORAGE_PAGE = 'StorageUIView';

/** A stack as the server sent it, plus its sort key. */
export type BagStack = Pt_GoodsMsg & { sort: Pair };

/** The server's codes for where a stack is stored. */
export enum BagLocation {
  Bag = 1,
  Storage = 2,
  PrayStorage = 4,
}

/** Column `type` of cfg_item. */
export enum BagItemType {
  all = 0,
  gifts = 1,
  equips = 2,
  jewel = 3,
  materials = 4,
  chips = 5,
  canUse = 6,
  rideCard = 7,
  buff = 8,
  energyStone = 9,
  tactics = 10,
  challenge = 11,
  reagent = 12,
  currency = 13,
  levelUp = 18,
  roleCard = 20,
}

export enum BagRare {
  black,
  white,
  green,
  blue,
  purple,
  orange,
  red,
}

export const BagItemRareSrc: Readonly<Record<BagRare, string>> = {
  [BagRare.black]: '',
  [BagRare.white]: 'uiRes/goods/no_skin.png',
  [BagRare.green]: 'uiRes/goods/greenBg.png',
  [BagRare.blue]: 'uiRes/goods/blueBg.png',
  [BagRare.purple]: 'uiRes/goods/purpleBg.png',
  [BagRare.orange]: 'uiRes/goods/orangeBg.png',
  [BagRare.red]: 'uiRes/goods/redBg.png',
};

/** Where an item's details were opened from. This decides which actions are available. */
export enum BagPopType {
  bagPop,
  storagePop,
  prayStoragePop,
  datailsPop,
  MallPop,
  GuildPop,
  ComposePop,
}

/** Kinds of cells in the pages. */
export enum goodsType {
  none,
  gifts,
  equip,
  jewel,
  material,
  chip,
}

export enum rareType {
  none,
  white,
  blue,
  purple,
  red,
  colorful,
}

export const rareSkin: readonly string[] = ['', 'uiRes/common1/ty_non_chose.png'];

/** Currencies that windows show in the top bar. */
export enum coinType {
  diamond = 1,
  gold_coin = 2,
  achieve = 6,
}
