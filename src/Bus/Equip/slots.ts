import { rareFrameSrc } from '#src/config/quality';
import type { Id, Pt_EquipList } from '#src/proto';
import { PARTS } from './equipParts';

/** Display data for an equipment slot. The fields are bound to the cell's children. */
export interface Slot {
  /** Instance id and item id of the worn piece. */
  readonly id?: Id;
  readonly base_id?: number;
  readonly frame: string;
  readonly skin: string;
  readonly add: string;
  /** Placeholder image for the slot's part. */
  readonly hint: string;
  /** Strengthening level of the slot. */
  readonly strg_num: string;
  /** The slot's part id. */
  readonly type: number;
  /** True if the slot was empty and has just been filled. */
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

function slotOf({ id, item_id, strg_num, pos }: Pt_EquipList): Slot {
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
  };
}

/** Returns all slots of a hero in order. `before` is the previous result for the same hero. */
export function slotsOf(worn: readonly Pt_EquipList[] = [], before: readonly Slot[] = []): Slot[] {
  return Array.from({ length: PARTS }, (_, index) => {
    const piece = worn.find(({ pos }) => pos === index + 1);
    if (!piece) return emptySlot(index + 1);
    const slot = slotOf(piece);
    return { ...slot, first: Boolean(slot.skin) && before[index]?.skin === '' };
  });
}
