/*
 * Draws one place of the fighting order and reports presses on its portrait. The flag and label
 * belong to the place and are set by updateIndex; updateRole changes just the member, so a swap
 * leaves the places as they are.
 */
import { NodeEvent, stage } from '#engine';
import { classHead } from '#src/Bus/Common/classHead';
import type { Pt_arena_role_info } from '#src/proto';
import { GroupPVPTeamSeqHeadUI } from '#src/ui/scenes/groupPVP/GroupPVPTeamSeqHeadUI';
import { flagOf, GroupPVPRoleIndex } from './looks';

/** One place in the fighting order, with the member who has it. */
export class GroupPVPTeamSeqHead extends GroupPVPTeamSeqHeadUI {
  role!: Pt_arena_role_info | undefined;
  private onDragStart!: ((slot: GroupPVPTeamSeqHead) => void) | undefined;

  protected override createChildren(): void {
    super.createChildren();
    this.img_skin.on(NodeEvent.DOWN, this, () => {
      // The leader is checked at the press, and a press before updateIndex does nothing.
      if (m.groupPvp.cache.isLeader) this.onDragStart?.(this);
    });
  }

  updateIndex(place: number, onDragStart: (slot: GroupPVPTeamSeqHead) => void): void {
    this.img_rd.skin = flagOf(place);
    this.txt_rd.text = GroupPVPRoleIndex[place] ?? '';
    this.onDragStart = onDragStart;
  }

  updateRole(member: Pt_arena_role_info | undefined): void {
    this.role = member;
    this.txt_name.text = member?.nickname ?? '';
    this.txt_lv.text = String(member?.hlv ?? '');
    this.img_skin.skin = member ? classHead(member.class_id) : '';
    // An empty slot has no role id to match, so the mark stays hidden.
    this.img_own.visible = member?.role_id === m.YMain.plyId;
  }

  /** Returns whether the pointer is over the portrait. */
  canDrop(): boolean {
    const { img_skin } = this;
    const { x, y } = img_skin.globalToLocal({ x: stage.mouseX, y: stage.mouseY });
    // Compares positions, so the dragged picture under the pointer does not matter. The edges
    // count as inside.
    return x >= 0 && x <= img_skin.width && y >= 0 && y <= img_skin.height;
  }
}
