/*
 * Turns the contents of a mail into uniform cells for the popup's list. Each kind supplies a
 * frame, an icon and a count, plus a tap action where details exist.
 */
import { geneFrame } from '#src/Bus/Common/geneLook';
import { type ItemLook, itemLook } from '#src/Bus/Common/itemLook';
import { openStone, stoneIcon } from '#src/Bus/EnergyStone/stoneLook';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Mail } from './emailTypes';

/** An attachment cell. `open` shows its details on tap; currencies and experience have none. */
export interface Attachment extends ItemLook {
  readonly open?: () => void;
}

/** Item id of experience. */
const EXPERIENCE = 3;

/**
 * A count of 0 or less gives a blank label instead of a "0".
 */
const amount = ({ frame, icon }: Omit<ItemLook, 'num'>, count: number): ItemLook => ({
  frame,
  icon,
  num: count > 0 ? FormatUtil.numTranfer(count) : '',
});

/**
 * The frame comes from the item table and the icon from the currency data; an unknown currency
 * gets a blank icon.
 */
const currencyLook = (type: number) => ({
  frame: itemLook(type).frame,
  icon: m.st.getCurrencyData(type)?.src ?? '',
});

/** Currencies, items, genes, experience and energy stones, in this order. */
export function attachmentsOf({ asset = [], goods = [], gene = [], exp = 0, stone_list = [] }: Mail): Attachment[] {
  // The parameter defaults let a mail without some of these fields pass through. Experience of 0
  // adds no cell, unlike a listed item with a count of 0.
  return [
    ...asset.map(({ asset_type, asset_num }) => amount(currencyLook(asset_type), asset_num)),
    ...goods.map(({ base_id, num }) => ({
      ...amount(itemLook(base_id), num),
      open: () => void GameUtil.openItemsTip(base_id),
    })),
    ...gene.map(({ base_id, star_rank, strg_rank }) => ({
      frame: geneFrame(strg_rank),
      icon: m.st.GetGeneItemData(base_id)?.icon ?? '',
      num: '',
      // The tip needs both ranks of this gene, not just its base id.
      open: () => void GameUtil.openGenesTip([base_id, star_rank, strg_rank]),
    })),
    ...(exp > 0 ? [amount(itemLook(EXPERIENCE), exp)] : []),
    ...stone_list.map(({ stone_id, num }) => ({
      ...amount(stoneIcon(stone_id), num),
      open: () => void openStone({ itemId: stone_id }),
    })),
  ];
}
