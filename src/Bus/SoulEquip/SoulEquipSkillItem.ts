import { NodeEvent } from '#engine';
import { SoulEquipSkillItemUI } from '#src/ui/scenes/SoulEquip/SoulEquipSkillItemUI';

/** A skill that a soul machine teaches. */
export class SoulEquipSkillItem extends SoulEquipSkillItemUI {
  setData({ id }: Tables['cfg_soulmachine'], skillId: number): void {
    const level = levelOf(m.soulEquip.getSoulEquipDataById(id)?.id ?? 0, skillId);
    this.img_icon.skin = m.st.getSkillSkin(skillId) ?? '';
    this.txt_lv.text = `LV.${level}`;
    this.img_icon.gray = this.img_bg.gray = level === 0;
    // A skill that is still locked is described as it will begin.
    const context = { descParams: [Math.max(1, level)] };
    const showDetails = async (): Promise<void> => void (await m.tip_m.showDetail()).skill(skillId, true, context);
    this.img_bg.offAll(NodeEvent.CLICK).on(NodeEvent.CLICK, null, () => void showDetails());
  }
}

/** Returns a skill's level from the last row, up to `strengthenId`, that names the skill. */
function levelOf(strengthenId: number, skillId: number): number {
  for (let id = strengthenId; ; id--) {
    const row = m.st.getSoulMachineStrengItem(id);
    if (!row) return 0;
    const raised = row.skill_lv?.find(([skill]) => skill === skillId);
    if (raised) return raised[1];
  }
}
