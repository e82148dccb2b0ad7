/*
 * This dialog shows a skill's icon, name, level and description. show hands the three values to
 * the window manager, and onUpdateUI looks the skill up and fills the fields from them.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LayerType } from '#src/ui/layers/LayerType';
import { SkillDescDialogUI } from '#src/ui/scenes/Gene/SkillDescDialogUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

interface Shown {
  readonly skillId: number;
  readonly skillLv: number;
  readonly isActive: boolean;
}

/** Describes the skill that comes with a military rank. */
export class SkillDescDialog extends UIPanel<SkillDescDialogUI> {
  static readonly _name = 'SkillDescDialog';
  static readonly ress = SkillDescDialogUI.ress;
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;

  static async show(skillId: number, skillLv: number, isActive: boolean): Promise<void> {
    await m.uiMgr.showAndUpdateUI(SkillDescDialog, { skillId, skillLv, isActive });
  }

  override afterInit(): void {
    this.ui = new SkillDescDialogUI();
    popUpOf(this.ui.popView, () => this.onHide());
    RichTextUtil.setStyle(this.ui.desc, { width: 450, fontSize: 24, color: '#FFFFFF', leading: 12 });
  }

  override onUpdateUI(shown?: Shown): void {
    // Without data the fields keep what they showed before.
    if (!shown) return;
    const { skillId, skillLv, isActive } = shown;
    const skill = m.st.getSkillItem(skillId);
    const { icon, lab_name, lab_lv, status, desc } = this.ui;
    // A skill without a config row leaves the icon and the name empty instead of failing.
    icon.skin = skill?.icon ?? '';
    lab_name.text = skill?.name ?? '';
    lab_lv.text = `Lv.${skillLv}`;
    status.visible = !isActive;
    // The level is worked into the raw description first, and only the result is converted for
    // display as HTML.
    desc.innerHTML = RichTextUtil.convertAll(RichTextUtil.convertSkillDesByLv(skill?.desc, skillLv));
  }
}
