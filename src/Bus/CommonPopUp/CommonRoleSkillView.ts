import { popUpOf } from '#src/Bus/Common/popUpOf';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { CommonRoleSkillViewUI } from '#src/ui/scenes/CommonPopUp/CommonRoleSkillViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import type { RoleSkills } from './popUpTypes';

type Skill = RoleSkills['skill_array'][number];

/** The skills of a hero. */
export class CommonRoleSkillView extends UIPanel<CommonRoleSkillViewUI> {
  static readonly _name = 'CommonRoleSkillView';
  static readonly ress = CommonRoleSkillViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new CommonRoleSkillViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
    cellsOf(this.ui.list_gene, {
      draw: (cell, { id }: Skill) => {
        cell.skin.skin = m.st.getSkillItem(id)?.icon ?? '';
      },
      tap: ({ id, lv }) => m.tip_m.showDetail().then(({ skill }) => skill(id, true, { descParams: [1, lv] })),
    });
  }

  override onUpdateUI({ icon, name, skill_array }: RoleSkills = { icon: '', name: '', skill_array: [] }): void {
    const { role_icon, roleName, list_gene, detail_none } = this.ui;
    role_icon.skin = icon;
    roleName.text = name;
    list_gene.array = skill_array;
    detail_none.visible = skill_array.length === 0;
  }
}
