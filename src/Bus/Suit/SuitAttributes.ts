/*
 * Drives the overview of the selected hero's suits, once for each ladder. Choosing a group
 * rebuilds the row of tier buttons and then chooses the lowest tier; choosing a tier picks a part
 * at that tier and displays its suit. Owned parts and tiers are read from SuitData on each access,
 * while the chosen group is the only state kept here. The two subclasses differ in their names and
 * in the ladder they read.
 */
import { uniq } from 'es-toolkit';
import { Button } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { EquipAttributeDialogUI } from '#src/ui/scenes/equipbuild/EquipAttributeDialogUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { EquipBuildConst, partGroups } from './EquipBuildConst';
import { SuitControl } from './SuitControl';
import { suitDataOf } from './SuitData';
import { showBonuses, showMembers, suitTitle } from './suitLook';
import { SuitType, stepOf } from './suitSteps';

const { TYPE_ARMOR, TYPE_JEWEL, TYPE_WEAPON, NUMBER_CHINESE, SUIT_BUTTON_SELECT, SUIT_BUTTON_UNSELECT } =
  EquipBuildConst;

/** Height of the row of tiers, with the space below it. */
const TIERS_HEIGHT = 74;

/** Lists all suits that the hero's parts belong to, by group and tier. */
abstract class SuitAttributes extends UIPanel<EquipAttributeDialogUI> {
  override layerType = LayerType.TopUILayer;

  protected abstract readonly kind: SuitType;
  private group: number = TYPE_ARMOR;

  override afterInit(): void {
    this.ui = new EquipAttributeDialogUI();
    popUpOf(this.ui.popView, () => this.onHide());
    for (const [group, button] of this.groupButtons) {
      EngineUtil.bindClickEvent(button, () => this.chooseGroup(group));
    }
    for (const [index, button] of this.gradeButtons.entries()) {
      EngineUtil.bindClickEvent(button, () => this.chooseTier(index));
    }
  }

  override afterShow(): void {
    // Each opening starts again at armor, whichever group was chosen before.
    this.chooseGroup(TYPE_ARMOR);
  }

  private get groupButtons() {
    const { btn_defen, btn_adorn, btn_weapon } = this.ui;
    return [
      [TYPE_ARMOR, btn_defen],
      [TYPE_JEWEL, btn_adorn],
      [TYPE_WEAPON, btn_weapon],
    ] as const;
  }

  /**
   * The order of the children matters: the button at index n stands for the n-th lowest tier the
   * group has reached, not for tier n.
   */
  private get gradeButtons(): readonly Button[] {
    return this.ui.box_btn.children.filter((child) => child instanceof Button);
  }

  private get owned() {
    return suitDataOf(this.kind).owned(this.group);
  }

  /** The tiers that the group's parts have reached, in ascending order. */
  private get tiers(): readonly number[] {
    return uniq(this.owned.map(({ data }) => data.tier)).sort((a, b) => a - b);
  }

  private chooseGroup(group: number): void {
    // Must be set before `tiers` is read below, because `owned` filters by this field.
    this.group = group;
    for (const [each, button] of this.groupButtons) {
      button.skin = each === group ? SUIT_BUTTON_SELECT : SUIT_BUTTON_UNSELECT;
    }
    const { tiers } = this;
    const { box_btn, box_suit } = this.ui;
    box_btn.visible = tiers.length > 0;
    // Without tier buttons the suit moves up into their place.
    box_suit.top = box_btn.y + (box_btn.visible ? TIERS_HEIGHT : 0);
    for (const [index, button] of this.gradeButtons.entries()) {
      // With parts at tiers 1 and 3, the first two buttons are visible and labelled with those
      // tiers, and the others are hidden. Hidden buttons fall back to entry 0 for their label.
      button.visible = index < tiers.length;
      button.label = `${NUMBER_CHINESE[tiers[index] ?? 0]}阶`;
    }
    if (tiers.length > 0) {
      this.chooseTier(0);
      return;
    }
    // No part of the group is activated, so its first part stands in for the group. Its step is at
    // tier 0, which `showStep` replaces with the following step.
    const first = partGroups.find(({ kind }) => kind === group)?.first ?? 0;
    this.showStep(SuitControl.getControl().findTableIdtemByPartId(first, this.kind));
  }

  private chooseTier(index: number): void {
    const tier = this.tiers[index];
    // The first part at the tier represents it, since only its suit, tier and group matter for the
    // display.
    const part = this.owned.find(({ data }) => data.tier === tier);
    if (part) this.showStep(part.tableId);
  }

  /** A part that isn't activated is shown at the first tier. */
  private showStep(stepId: number): void {
    const step = stepOf(this.kind, stepId);
    // Relies on a part's first tier having the id right after its tier 0 step: if step 100 is at
    // tier 0, step 101 is displayed.
    const shown = step?.tier === 0 ? stepOf(this.kind, stepId + 1) : step;
    // An unknown step leaves the previous suit on display.
    if (!shown) return;
    // Counted at the displayed tier, so parts of the group at higher or lower tiers don't add to
    // its bonuses.
    const count = SuitControl.getControl().getCurLvActivieNum(shown.tier, shown.part, this.kind);
    const { txt_suitname, list_armer, vbox_attr } = this.ui;
    txt_suitname.text = suitTitle(shown.tier, shown.part, count, ' ');
    showMembers(list_armer, this.kind, shown.suit);
    showBonuses(vbox_attr, shown.suit, count);
  }
}

const files = EquipAttributeDialogUI.ress;

export class GeneralSuitAttrDialog extends SuitAttributes {
  static readonly _name = 'GeneralSuitAttrDialog';
  static readonly ress = files;
  static readonly showDialog = () => m.uiMgr.showUI(GeneralSuitAttrDialog);
  protected readonly kind = SuitType.GeneralSuit;
}

export class EliteSuitAttarDialog extends SuitAttributes {
  static readonly _name = 'EliteSuitAttarDialog';
  static readonly ress = files;
  static readonly showDialog = () => m.uiMgr.showUI(EliteSuitAttarDialog);
  protected readonly kind = SuitType.EliteSuit;
}
