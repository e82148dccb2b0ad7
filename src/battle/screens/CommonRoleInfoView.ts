/*
 * Pops up an enemy's picture, name and skills. The caller passes the look of the monster, while
 * the skills come from the static tables by way of the monster's class, not from a fighter in the
 * field.
 */
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { CommonRoleInfoViewUI } from '#src/ui/scenes/CommonPopUp/CommonRoleInfoViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { SkillType } from '../rules/skillEnums';
import { openSkillsOnTap, type ShownSkill, showSkills } from './skillList';

/** The data of a monster's cell. */
export interface RoleLook {
  readonly id: number;
  readonly name: string;
  readonly skin: string;
}

/** Shows an enemy's skills. */
export class CommonRoleInfoView extends UIPanel<CommonRoleInfoViewUI> {
  static readonly _name = 'CommonRoleInfoView';
  static readonly ress = CommonRoleInfoViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new CommonRoleInfoViewUI();
    EngineUtil.bindClickEvent(this.ui.btn_close, this.onHide, this);
    openSkillsOnTap(this.ui.skill_list);
  }

  override onClickMask(): void {
    this.onHide();
  }

  /**
   * Without a role, the previous content stays as it is.
   */
  override onUpdateUI(role?: RoleLook): void {
    if (!role) return;
    this.ui.detail_skin.skin = role.skin;
    this.ui.detail_name.text = role.name;
    showSkills(this.ui, skillsOf(role.id));
  }
}

/** Returns the skills of the monster's class, without the normal attack. */
function skillsOf(monsterId: number): ShownSkill[] {
  const profession = m.st.getMonster(monsterId)?.profession;
  // The path is monster, profession, hero data, skill ids. If a link is missing, the list is
  // empty.
  const hero = profession ? m.st.GetHeroData(profession) : undefined;
  // Initial skills come before passive ones. Ids without a table row are dropped, and the level is
  // always 1.
  return [...(hero?.skill_initi ?? []), ...(hero?.skill_passive ?? [])].flatMap((id) => {
    const row = m.st.getSkillItem(id);
    return row && row.skill_type !== SkillType.Normal ? [{ id, level: 1, skin: row.icon ?? '' }] : [];
  });
}
