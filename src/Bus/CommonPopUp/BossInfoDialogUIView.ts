/*
 * Fills a popup with a boss's name, type, head icon, description and skill list, taken from one
 * record that the caller has prepared. The setup step builds the UI and wires the skill cells, so
 * an update only assigns data. A tap on a skill goes through the popup module, which opens a
 * further dialog for it.
 */
import type { HtmlText } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { cellsOf } from '#src/ui/cells';
import { childrenOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { BossInfoDialogUI } from '#src/ui/scenes/BossCommon/BossInfoDialogUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { descriptionIn } from './descriptionIn';
import type { BossInfo, SkillInfo } from './popUpTypes';

/** Shows a boss's details before the fight. */
export class BossInfoDialogUIView extends UIPanel<BossInfoDialogUI> {
  static readonly _name = 'BossInfoDialogUIView';
  static readonly ress = BossInfoDialogUI.ress;
  override layerType = LayerType.PopUpUILayer;

  declare private description: HtmlText;

  override afterInit(): void {
    this.ui = new BossInfoDialogUI();
    popUpOf(this.ui.popView, () => this.onHide());
    this.description = descriptionIn(this.ui.descBox);
    cellsOf(this.ui.skillList, { tap: (skill: SkillInfo) => m.common_popUp_m.showSkillInfoDialog(skill) });
  }

  override onUpdateUI(boss?: BossInfo): void {
    // A call without data leaves the current contents untouched.
    if (!boss) return;
    const { nameL, typeL, bossHead, skillList } = this.ui;
    nameL.text = boss.bossName;
    typeL.text = boss.bossTypeDesc;
    childrenOf(bossHead).icon.skin = boss.bossIcon;
    // The text is set as HTML, so markup in the description takes effect.
    this.description.innerHTML = boss.bossDesc;
    skillList.array = boss.skillItems;
  }
}
