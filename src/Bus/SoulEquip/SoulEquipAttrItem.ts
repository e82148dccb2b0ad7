import { SoulEquipAttrItemUI } from '#src/ui/scenes/SoulEquip/SoulEquipAttrItemUI';

export interface SoulAttribute {
  readonly head: string;
  readonly current: string;
  readonly next: string;
}

/** Shows a soul machine's attribute at the current and the next level. */
export class SoulEquipAttrItem extends SoulEquipAttrItemUI {
  setData({ head, current, next }: SoulAttribute): void {
    this.txt_head.text = head;
    this.txt_current.text = current;
    this.txt_next.text = next;
  }
}
