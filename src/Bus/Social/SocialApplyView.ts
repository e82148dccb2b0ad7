/*
 * Draws the page of incoming friend requests and passes the player's answers on. The buttons of a
 * row and the two for the whole list only call the model; on a successful reply the model stores
 * the new applications and asks for a redraw, and refreshView reads them from there. Showing the
 * page also marks the requests as read.
 */
import type { Pt_apply_info_list } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { SocialApplyViewUI } from '#src/ui/scenes/Social/SocialApplyViewUI';
import { drawPlayer } from './playerCells';
import { Answer } from './SocialModel';
import { SocialPage } from './SocialPage';
import { SOCIAL_ATLAS, socialViews } from './socialViews';

declare global {
  interface Views {
    SocialApplyView: SocialApplyView;
  }
}

/** Lists the friend requests, newest first. */
export class SocialApplyView extends SocialPage<SocialApplyViewUI> {
  static readonly _name = socialViews.apply;
  static readonly ress = [...SocialApplyViewUI.ress, SOCIAL_ATLAS];

  override afterInit(): void {
    this.ui = new SocialApplyViewUI();
    const { list, btn_acceptAll, btn_refuseAll } = this.ui;
    cellsOf(list, {
      draw: (cell, player: Pt_apply_info_list) => drawPlayer(cell, player),
      key: ({ role_id }) => role_id,
      buttons: {
        btn_accept: ({ role_id }) => m.social_m.model.reqApprove(Answer.accept, role_id),
        btn_refuse: ({ role_id }) => m.social_m.model.reqApprove(Answer.refuse, role_id),
      },
    });
    EngineUtil.bindClickEvent(btn_acceptAll, () => void m.social_m.model.reqAllApprove());
    EngineUtil.bindClickEvent(btn_refuseAll, () => void m.social_m.model.reqAllReject());
  }

  override afterShow(): void {
    super.afterShow();
    this.ui.list.scrollTo(0);
    // The requests are marked as read first, so that the two refreshes below run after that
    // change.
    m.social_m.setIsRead();
    m.social_m.updateButton();
    m.common_tab.refreshETabViewBtns();
  }

  refreshView(): void {
    // Sorting works in place, so it gets a copy and the model's array keeps its order.
    // Applications not loaded yet count as none, which also hides both buttons.
    const applications = [...(m.social_m.model.applications ?? [])].sort((a, b) => b.apply_time - a.apply_time);
    this.showPlayers(applications);
    const { btn_acceptAll, btn_refuseAll } = this.ui;
    for (const button of [btn_acceptAll, btn_refuseAll]) button.visible = applications.length > 0;
  }
}
