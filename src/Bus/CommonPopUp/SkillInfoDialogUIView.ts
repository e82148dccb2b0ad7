/*
 * Fills a popup with one skill's name, type, icon and description. The description element is
 * created once in `afterInit` and reused by each update, so initialisation has to come first.
 */
import type { HtmlText } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { childrenOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { SkillInfoDialogUI } from '#src/ui/scenes/Gene/SkillInfoDialogUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { descriptionIn } from './descriptionIn';
import type { SkillInfo } from './popUpTypes';

/** Describes a boss's skill. */
export class SkillInfoDialogUIView extends UIPanel<SkillInfoDialogUI> {
  static readonly _name = 'SkillInfoDialogUIView';
  static readonly ress = SkillInfoDialogUI.ress;
  override layerType = LayerType.PopUpUILayer;

  /**
   * `declare` only states the type and emits no field of its own.
   */
  declare private description: HtmlText;

  override afterInit(): void {
    this.ui = new SkillInfoDialogUI();
    popUpOf(this.ui.popView, () => this.onHide());
    this.description = descriptionIn(this.ui.descBox);
  }

  override onUpdateUI(skill?: SkillInfo): void {
    if (!skill) return;
    const { nameL, skillTypeL, itemIcon } = this.ui;
    nameL.text = skill.name;
    skillTypeL.text = skill.typeDesc ?? '';
    const { icon, frame } = childrenOf(itemIcon);
    icon.skin = skill.icon;
    frame.skin = skill.frame;
    // The previous skill's text is still in the element, so a missing description must overwrite
    // it.
    this.description.innerHTML = skill.desc ?? '';
  }
}
