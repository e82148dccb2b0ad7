/*
 * Shows a hero's icon and name above a list of skills, whose taps are handled by a shared helper.
 * The caller passes ids and levels, and the icons are looked up here.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { openSkillsOnTap, type ShownSkill } from '#src/battle/screens/skillList';
import { LayerType } from '#src/ui/layers/LayerType';
import { CommonRoleSkillViewUI } from '#src/ui/scenes/CommonPopUp/CommonRoleSkillViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import type { RoleSkills } from './popUpTypes';

/** The skills of a hero. */
export class CommonRoleSkillView extends UIPanel<CommonRoleSkillViewUI> {
  static readonly _name = 'CommonRoleSkillView';
  static readonly ress = CommonRoleSkillViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new CommonRoleSkillViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    openSkillsOnTap(this.ui.list_gene);
  }

  override onUpdateUI({ icon, name, skill_array }: RoleSkills = { icon: '', name: '', skill_array: [] }): void {
    const { role_icon, roleName, list_gene, detail_none } = this.ui;
    role_icon.skin = icon;
    roleName.text = name;
    // A skill without a config row stays in the list with an empty skin, so the list is as long as
    // the input.
    list_gene.array = skill_array.map(
      ({ id, lv }): ShownSkill => ({ id, level: lv, skin: m.st.getSkillItem(id)?.icon ?? '' }),
    );
    // The notice for an empty list depends on the input alone and is hidden again by the next
    // update that has skills.
    detail_none.visible = skill_array.length === 0;
  }
}
