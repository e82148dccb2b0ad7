/*
 * Shows the friends with their state and rank, and opens a menu of actions for the one that is
 * tapped. The list belongs to the model: this page sorts a copy of it at each refresh. After a
 * reconnection the page has the model fetch the list again, and the model then asks for a redraw.
 * The search button leads to the suggestions window.
 */
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import { ResConfig } from '#src/config/ResConfig';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import type { Pt_role_info_list } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { SocialFriendsViewUI } from '#src/ui/scenes/Social/SocialFriendsViewUI';
import { byId, drawPlayer, drawState } from './playerCells';
import { SocialPage } from './SocialPage';
import { SOCIAL_ATLAS, socialViews } from './socialViews';

declare global {
  interface Views {
    SocialFriendsView: SocialFriendsView;
  }
}

/** Row of `cfg_general`: maximum number of friends. */
const LIMIT = 11;

/** Lists the friends, online ones first. */
export class SocialFriendsView extends SocialPage<SocialFriendsViewUI> {
  static readonly _name = socialViews.friends;
  static readonly ress = [...SocialFriendsViewUI.ress, SOCIAL_ATLAS, ResConfig.engineUIRes.atlas.advanced];

  override afterInit(): void {
    this.ui = new SocialFriendsViewUI();
    const { list, btn_search } = this.ui;
    cellsOf(list, {
      draw: (cell, friend: Pt_role_info_list) => {
        drawPlayer(cell, friend);
        drawState(cell, friend.role_state);
        cell.rank.skin = m.st.getRankRes(friend.military_lv) ?? '';
      },
      key: ({ role_id }) => role_id,
      tap: (friend) => {
        const { PlayerOpt_Other, PlayerOpt_Chat, PlayerOpt_PK, PlayerOpt_PullList, PlayerOpt_DelFriend } =
          PlayerOpt.all;
        const actions = [PlayerOpt_Other, PlayerOpt_Chat, PlayerOpt_PK, PlayerOpt_DelFriend, PlayerOpt_PullList];
        this.showMenu(friend, actions);
      },
    });
    EngineUtil.bindClickEvent(btn_search, () => void m.social_m.model.reqSearchView());
  }

  override afterShow(): void {
    super.afterShow();
    // The method can be passed without its object because it is an arrow function that keeps the
    // model as `this`.
    this.whileShown(RECONNECTED_EVENT, m.social_m.model.refetchFriends);
  }

  refreshView(): void {
    // States of 0 and below count as equal, so -1 and 0 give 0 - 0 and byId decides. A state of 3
    // against 0 gives 3, which puts that friend further down whatever the ids are.
    const friends = [...(m.social_m.model.friends ?? [])].sort(
      (a, b) => Math.max(0, a.role_state) - Math.max(0, b.role_state) || byId(a, b),
    );
    this.showPlayers(friends);
    this.showCount(this.ui.txt_count, '好友数', friends.length, LIMIT);
  }
}
