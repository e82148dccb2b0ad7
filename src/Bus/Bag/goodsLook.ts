import type { DisplayNode, Image } from '#engine';
import { rareFrameSrc } from '#src/config/quality';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id } from '#src/proto';
import { type BagStack, goodsType, rareType } from './bagTypes';
import { isExpired } from './ItemStore';

/** The children of an item cell. Only some scenes have `lab_bg`, which marks an expired item. */
export interface GoodsCell {
  readonly frame: Image;
  readonly skin: Image;
  readonly chip: Image;
  readonly lab_bg?: DisplayNode;
}

const NO_ICON = 'uiRes/headicon/head_icon.png';
/** Empty cells are faded so that the items stand out. */
const EMPTY_ALPHA = 0.45;
/** Smallest count that a cell displays. */
const FEWEST_SHOWN = 2;

/** Data for one cell. Its images and texts are bound to the cell's children with the same names. */
export interface GoodsRecord {
  readonly id: Id | null;
  readonly tab_id: number | null;
  readonly frame: string;
  readonly skin: string;
  readonly num: string;
  readonly goodsType: number;
  readonly rareType: number;
  readonly ifOverTime: boolean;
}

export const frameOf = (rare: number | undefined): string => rareFrameSrc[rare || 1] ?? '';
export const countText = (count: number): string => FormatUtil.numTranfer(count, 0, FEWEST_SHOWN);

export const emptyGoods: GoodsRecord = {
  id: null,
  tab_id: null,
  frame: frameOf(1),
  skin: '',
  num: '',
  goodsType: goodsType.none,
  rareType: rareType.white,
  ifOverTime: false,
};

/** Returns undefined for an item that is missing from the tables. */
export function goodsRecord(stack: BagStack): GoodsRecord | undefined {
  const item = m.st.GetItemData(stack.base_id);
  return (
    item && {
      id: stack.id,
      tab_id: stack.base_id,
      frame: frameOf(item.rare),
      skin: item.src || NO_ICON,
      num: countText(stack.num),
      goodsType: item.type,
      rareType: item.rare,
      ifOverTime: isExpired(stack),
    }
  );
}

/** Fades the frame of a cell without an item. */
export function fadeIfEmpty(cell: Pick<GoodsCell, 'frame'>, skin: string): void {
  cell.frame.alpha = skin ? 1 : EMPTY_ALPHA;
}

export function drawGoods(cell: GoodsCell, { goodsType: type, skin, ifOverTime }: GoodsRecord): void {
  fadeIfEmpty(cell, skin);
  cell.chip.visible = type === goodsType.chip;
  if (cell.lab_bg) cell.lab_bg.visible = false;
  greyGoods(cell, ifOverTime);
}

export function greyGoods(cell: GoodsCell, isGrey: boolean): void {
  cell.frame.gray = isGrey;
  cell.skin.gray = isGrey;
}
