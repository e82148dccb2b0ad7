import { NodeEvent } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SocialSearchViewUI } from '#src/ui/scenes/Social/SocialSearchViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { drawPlayer, drawState } from './playerCells';
import type { FoundPlayer } from './SocialModel';
import { SOCIAL_ATLAS, socialViews } from './socialViews';

declare global {
  interface Views {
    SocialSearchView: SocialSearchView;
  }
}

/** Finds players by their names. */
export class SocialSearchView extends UIPanel<SocialSearchViewUI> {
  static readonly _name = socialViews.search;
  static readonly ress = [...SocialSearchViewUI.ress, SOCIAL_ATLAS];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new SocialSearchViewUI();
    const { popView, list, btn_search, input } = this.ui;
    popUpOf(popView, () => this.onHide());
    cellsOf(list, {
      draw: (cell, player: FoundPlayer) => {
        drawPlayer(cell, player);
        drawState(cell, player.role_state);
      },
      tap: ({ role_id }) => {
        const { PlayerOpt_Other, PlayerOpt_AddFriend, PlayerOpt_PullList } = PlayerOpt.all;
        void m.common_popUp_m.showPlayerOpt(role_id, [PlayerOpt_Other, PlayerOpt_AddFriend, PlayerOpt_PullList]);
      },
    });
    EngineUtil.bindClickEvent(btn_search, this.search, this);
    input.on(NodeEvent.ENTER, this, this.search);
  }

  override afterShow(): void {
    this.ui.input.text = '';
  }

  /** Shows the search results. The name stays, so that the player can correct it. */
  override onUpdateUI(): void {
    const { list, empty } = this.ui;
    const { found = [] } = m.social_m.model;
    empty.visible = found.length === 0;
    list.array = found;
  }

  private search(): void {
    const name = this.ui.input.text.trim();
    if (name) void m.social_m.socialSearch(name);
    else showRefusal('请输入玩家名称');
  }
}
