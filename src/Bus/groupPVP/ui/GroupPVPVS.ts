/*
 * Plays the clash of the two team leaders and then hides itself. afterInit builds the animation
 * once from the scene's parts, and onUpdateUI fills in the leaders and starts it. Hiding stops the
 * animation and runs the given callback, whether or not the clash has reached its end.
 */
import type { Image, Label } from '#engine';
import { ArenaUtil } from '#src/Bus/Arena/ArenaUtil';
import { CLASH_MS, ClashAnimation } from '#src/Bus/Arena/ClashAnimation';
import { OUTLINE } from '#src/Bus/Arena/rivalLook';
import { text } from '#src/Bus/Common/text';
import { LayerType } from '#src/ui/layers/LayerType';
import { GroupPVPVSUI } from '#src/ui/scenes/groupPVP/GroupPVPVSUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { Slot } from '../GroupPVPCache';
import { GroupPVPText } from '../groupPVPTypes';

/** The two leaders rush at each other before the first bout. */
export class GroupPVPVS extends UIPanel<GroupPVPVSUI> {
  static readonly _name = 'GroupPVPVS';
  static readonly ress = GroupPVPVSUI.ress;
  override layerType = LayerType.MaskUILayer;
  override labelType = LabelType.Dynamic;

  private clash!: ClashAnimation;

  override afterInit(): void {
    this.ui = new GroupPVPVSUI();
    const { ui_mask1, ui_mask2, box_1, box_2, img_vs, vs_lightning, vs_explore } = this.ui;
    // Parts numbered 1 belong to the own team and those numbered 2 to the rival, matching the
    // leaders set in onUpdateUI.
    this.clash = new ClashAnimation({
      mask1: ui_mask1,
      mask2: ui_mask2,
      box_self: box_1,
      box_rival: box_2,
      img_vs,
      vs_lightning,
      vs_explore,
    });
  }

  /** `onEnd` runs when the screen is hidden. */
  override onUpdateUI(onEnd: () => void): void {
    const { ui } = this;
    const { teamSelfLeader, teamEnemyLeader } = m.groupPvp.cache;
    showLeader(ui.lab_fighterName1, ui.img_searchIcon1, teamSelfLeader);
    showLeader(ui.lab_fighterName2, ui.img_searchIcon2, teamEnemyLeader);
    this.clash.play();
    // The delay is bound to the screen being shown and takes the length of the clash from its own
    // table.
    this.delayWhileShown(CLASH_MS.end, this.onHide);
    this.undoAtHide(onEnd);
  }

  override afterHide(): void {
    this.clash.stop();
  }
}

function showLeader(name: Label, picture: Image, leader: Slot): void {
  name.text = leader ? leader.nickname + text(GroupPVPText.teamOf) : '';
  // The outline stands in both for a missing leader and for a class without a picture.
  picture.skin = (leader && ArenaUtil.getHeroConfig(leader.class_id)) || OUTLINE;
}
