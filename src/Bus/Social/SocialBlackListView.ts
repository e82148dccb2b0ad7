/*
 * Shows the blocked players and opens a menu of actions for the one that is tapped. The page keeps
 * no list of its own: refreshView reads the model's black list each time, and the model asks for a
 * redraw when an unblocking request succeeds.
 */
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import type { Pt_role_info_list } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { SocialBlackListViewUI } from '#src/ui/scenes/Social/SocialBlackListViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { byId, drawPlayer, drawState } from './playerCells';
import { SocialPage } from './SocialPage';
import { SOCIAL_ATLAS, socialViews } from './socialViews';

declare global {
  interface Views {
    SocialBlackListView: SocialBlackListView;
  }
}

/** Row of `cfg_general`: maximum size of the black list. */
const LIMIT = 13;

/** Lists the players that this player has blocked. */
export class SocialBlackListView extends SocialPage<SocialBlackListViewUI> {
  static readonly _name = socialViews.blackList;
  static readonly ress = [...SocialBlackListViewUI.ress, SOCIAL_ATLAS];

  override afterInit(): void {
    this.ui = new SocialBlackListViewUI();
    cellsOf(this.ui.list, {
      draw: (cell, player: Pt_role_info_list) => {
        drawPlayer(cell, player);
        drawState(cell, player.role_state);
      },
      key: ({ role_id }) => role_id,
      tap: (player) => {
        const { PlayerOpt_Other, PlayerOpt_PopList } = PlayerOpt.all;
        // Both actions are looked up when a row is tapped, not when the page is set up.
        this.showMenu(player, [PlayerOpt_Other, PlayerOpt_PopList]);
      },
    });
    EngineUtil.bindClickEvent(this.ui.btn_clear, () => {
      if (!m.social_m.model.blackList?.length) showRefusal('黑名单为空');
      void m.social_m.model.reqAllDelBlack();
    });
  }

  refreshView(): void {
    // The copy keeps the model's array in its own order, and a list not loaded yet is shown as
    // empty.
    const players = [...(m.social_m.model.blackList ?? [])].sort(byId);
    this.showPlayers(players);
    // LIMIT is the number of a config row, not the size itself, so it must not be compared with
    // players.length.
    this.showCount(this.ui.txt_count, '黑名单', players.length, LIMIT);
  }
}
