/*
 * Lets the leader arrange the three members by dragging portraits and sends the order when it is
 * confirmed. The order lives only in the roles held by the slots: onUpdateUI fills them, a drop
 * swaps two of them, and confirm reads them from first to last. A press in a slot calls startDrag,
 * which listens on the stage until endDrag removes the listeners.
 */
import { Image, NodeEvent, set, stage } from '#engine';
import { EGroupPVPStatus } from '#src/config/groupPvp';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GroupPVPTeamSeqUI } from '#src/ui/scenes/groupPVP/GroupPVPTeamSeqUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { GroupPVPTeamSeqHead } from './GroupPVPTeamSeqHead';
import { confirmText } from './looks';

const DRAG_SIZE = 92;

/** The leader drags the members into their fighting order; every member confirms it. */
export class GroupPVPTeamSeq extends UIPanel<GroupPVPTeamSeqUI> {
  static readonly _name = 'GroupPVPTeamSeq';
  static readonly ress = GroupPVPTeamSeqUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private dragged: GroupPVPTeamSeqHead | undefined;
  private readonly dragPicture = set(new Image(), { width: DRAG_SIZE, height: DRAG_SIZE, anchorX: 0.5, anchorY: 0.5 });

  private get slots(): GroupPVPTeamSeqHead[] {
    return [this.ui.ui_team0, this.ui.ui_team1, this.ui.ui_team2];
  }

  override afterInit(): void {
    this.ui = new GroupPVPTeamSeqUI();
    for (const [place, slot] of this.slots.entries()) slot.updateIndex(place, (pressed) => this.startDrag(pressed));
    EngineUtil.bindClickEvent(this.ui.btn_do, this.confirm, this);
    EngineUtil.bindClickEvent(this.ui.btn_close, this.onHide, this);
  }

  override onUpdateUI(): void {
    const { status, matchResult, isLeader } = m.groupPvp.cache;
    // The match may have moved on while the screen was loading.
    if (status !== EGroupPVPStatus.setSeq) {
      this.onHide();
      return;
    }
    // Overwrites any order dragged so far. A place without a member leaves its slot empty.
    for (const [place, slot] of this.slots.entries()) slot.updateRole(matchResult?.team_self[place]);
    this.ui.txt_leader.visible = isLeader;
    this.ui.txt_member.visible = !isLeader;
    // The loop starts before the first count, because that count may confirm and hide the screen
    // at once.
    this.loopWhileShown(1000, this.countDown);
    this.countDown();
  }

  override afterHide(): void {
    // Closing in the middle of a drag must also remove the picture and the stage listeners.
    this.endDrag();
  }

  private countDown(): void {
    const { teamSeqTime } = m.groupPvp.cache;
    if (teamSeqTime > 0) this.ui.btn_do.label = confirmText(teamSeqTime);
    else this.confirm();
  }

  private confirm(): void {
    // Both the button and the countdown come here; once the screen is hidden, no second order is
    // sent.
    if (!this.isShow()) return;
    // Empty slots are dropped, so the list can be shorter than three.
    void m.groupPvp.proxy.teamSeqReq(this.slots.flatMap(({ role }) => role?.role_id ?? []));
    this.onHide();
  }

  // ── Dragging ──

  private startDrag(slot: GroupPVPTeamSeqHead): void {
    if (this.dragged) return;
    this.dragged = slot;
    this.dragPicture.skin = slot.img_skin.skin;
    stage.addChild(this.dragPicture);
    stage.on(NodeEvent.MOVE, this, this.follow).on(NodeEvent.UP, this, this.drop);
    // Places the picture at once, as it would otherwise wait at its old position for the first
    // move.
    this.follow();
  }

  private follow(): void {
    this.dragPicture.pos(stage.mouseX, stage.mouseY);
  }

  private drop(): void {
    const { dragged } = this;
    const target = this.slots.find((slot) => slot.canDrop());
    if (dragged && target) {
      // Kept before the target is overwritten. Dropping on the starting slot changes nothing, and
      // a drop outside the slots skips the swap.
      const { role } = target;
      target.updateRole(dragged.role);
      dragged.updateRole(role);
    }
    this.endDrag();
  }

  private endDrag(): void {
    this.dragged = undefined;
    this.dragPicture.removeSelf();
    stage.off(NodeEvent.MOVE, this, this.follow).off(NodeEvent.UP, this, this.drop);
  }
}
