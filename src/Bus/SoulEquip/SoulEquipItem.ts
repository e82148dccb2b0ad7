import { NodeEvent } from '#engine';
import { SoulEquipItemUI } from '#src/ui/scenes/SoulEquip/SoulEquipItemUI';

/** A soul machine in the list. */
export class SoulEquipItem extends SoulEquipItemUI {
  setData(
    row: Tables['cfg_soulmachine'],
    index: number,
    click: (index: number) => void,
    owner: unknown,
    selected = -1,
  ): void {
    this.txt_lv.text = `+${m.soulEquip.getSoulEquipLvById(row.id)}`;
    this.txt_name.text = row.name;
    this.image_bg.skin = row.img_bg ?? '';
    this.image_bg2.skin = row.img_bg2 ?? '';
    this.image_title.skin = row.img_title ?? '';
    this.image_title2.skin = row.img_title2 ?? '';
    this.img_dot.visible = m.soulEquip.getSoulEquipRedById(row.id);
    if (selected !== -1) this.showSelected(index === selected);
    this.image_bg.offAll(NodeEvent.CLICK).on(NodeEvent.CLICK, owner, () => click.call(owner, index));
  }

  /** The unselected background receives the taps, so it only turns transparent below the selected one. */
  private showSelected(isSelected: boolean): void {
    this.image_bg2.visible = this.image_title2.visible = isSelected;
    this.image_bg.alpha = isSelected ? 0 : 1;
    this.image_title.visible = !isSelected;
  }
}
