import { NodeEvent } from '#engine';
import { SoulEquipMatItemUI } from '#src/ui/scenes/SoulEquip/SoulEquipMatItemUI';

/** A material of a soul machine. */
export interface SoulMaterial {
  readonly machineId: number;
  readonly itemId: number;
  readonly icon: string;
  readonly num: string;
  readonly click: (index: number, itemId: number) => void;
}

export class SoulEquipMatItem extends SoulEquipMatItemUI {
  setData({ machineId, itemId, icon, num, click }: SoulMaterial, index: number, selected: number): void {
    this.img_icon.skin = icon;
    this.txt_num.text = num;
    this.img_dot.visible = m.soulEquip.getSoulEquipMatRedById(machineId, itemId);
    this.img_focusBox.visible = index === selected;
    this.img_bg.offAll(NodeEvent.CLICK).on(NodeEvent.CLICK, null, () => click(index, itemId));
  }
}
