import { rareFrameSrc } from '#src/config/quality';
import type { Id, Pt_EquipList } from '#src/proto';
import { PARTS } from './equipParts';

/** What a cell shows of a place; its fields fill the cell's children. */
export interface Slot {
  /** Instance and kind of what is worn there. */
  readonly id?: Id;
  readonly base_id?: number;
  readonly frame: string;
  readonly skin: string;
  readonly add: string;
  /** Picture of what belongs there. */
  readonly hint: string;
  /** Strengthening of the place. */
  readonly strg_num: string;
  /** The place. */
  readonly type: number;
  readonly score?: number;
  /** Something was put into a place that was empty before. */
  readonly first?: boolean;
}

const LEVELS = 1000;
const NO_PICTURE = 'uiRes/headicon/head_icon.png';

const emptySlot = (part: number): Slot => ({
  frame: rareFrameSrc[1]!,
  skin: '',
  add: 'uiRes/common1/icon_add.png',
  hint: `uiRes/equips/place_${part}.png`,
  strg_num: '',
  type: part,
});

function slotOf({ id, item_id, strg_num, pos, score }: Pt_EquipList): Slot {
  const item = m.st.GetItemData(item_id);
  if (!item) {
    ELog.w('道具表中无此道具！', item_id);
    return emptySlot(pos);
  }
  const level = strg_num % LEVELS;
  return {
    id,
    base_id: item_id,
    frame: rareFrameSrc[item.rare || 1]!,
    skin: item.src || NO_PICTURE,
    add: '',
    hint: '',
    strg_num: level ? `+${level}` : '',
    type: pos,
    score,
  };
}

/** All places of a hero in their order. `before`: what they showed of the same hero last. */
export function slotsOf(worn: readonly Pt_EquipList[] = [], before: readonly Slot[] = []): Slot[] {
  return Array.from({ length: PARTS }, (_, index) => {
    const piece = worn.find(({ pos }) => pos === index + 1);
    if (!piece) return emptySlot(index + 1);
    const slot = slotOf(piece);
    return { ...slot, first: Boolean(slot.skin) && before[index]?.skin === '' };
  });
}
