import { SoulEquipAttrItemUI } from '#src/ui/scenes/SoulEquip/SoulEquipAttrItemUI';

export interface SoulAttribute {
  readonly head: string;
  readonly current: string;
  readonly next: string;
}

/** What a soul machine adds now, and at its next level. */
export class SoulEquipAttrItem extends SoulEquipAttrItemUI {
  setData({ head, current, next }: SoulAttribute): void {
    this.txt_head.text = head;
    this.txt_current.text = current;
    this.txt_next.text = next;
  }
}
