import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import type { Pt_role_info_list } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SocialBlackListViewUI } from '#src/ui/scenes/Social/SocialBlackListViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { byId, countText, drawPlayer, drawState } from './playerCells';
import { SOCIAL_ATLAS, socialViews } from './socialViews';

declare global {
  interface Views {
    SocialBlackListView: SocialBlackListView;
  }
}

/** Row of `cfg_general`: maximum size of the black list. */
const LIMIT = 13;

/** Lists the players that this player has blocked. */
export class SocialBlackListView extends UIPanel<SocialBlackListViewUI> {
  static readonly _name = socialViews.blackList;
  static readonly ress = [...SocialBlackListViewUI.ress, SOCIAL_ATLAS];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new SocialBlackListViewUI();
    cellsOf(this.ui.list, {
      draw: (cell, player: Pt_role_info_list) => {
        drawPlayer(cell, player);
        drawState(cell, player.role_state);
      },
      tap: ({ role_id }) => {
        const { PlayerOpt_Other, PlayerOpt_PopList } = PlayerOpt.all;
        void m.common_popUp_m.showPlayerOpt(role_id, [PlayerOpt_Other, PlayerOpt_PopList]);
      },
    });
    EngineUtil.bindClickEvent(this.ui.btn_clear, () => {
      if (!m.social_m.model.blackList?.length) showRefusal('黑名单为空');
      void m.social_m.model.reqAllDelBlack();
    });
  }

  override afterShow(): void {
    this.refreshView();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  override onUpdateUI(): void {
    this.refreshView();
  }

  refreshView(): void {
    const { list, empty, txt_count } = this.ui;
    const players = m.social_m.model.blackList ?? [];
    players.sort(byId);
    empty.visible = players.length === 0;
    txt_count.text = countText('黑名单', players.length, LIMIT);
    list.array = players;
  }
}
