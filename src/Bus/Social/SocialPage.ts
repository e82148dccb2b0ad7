import type { DisplayNode, Label, List } from '#engine';
import type { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import { PlayerOptMenu } from '#src/Bus/CommonPopUp/PlayerOptMenu';
import type { Id } from '#src/proto';
import { LayerType } from '#src/ui/layers/LayerType';
import { showInPlace } from '#src/ui/sameItem';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

type PageUI = DisplayNode & { readonly list: List; readonly empty: DisplayNode };

interface Listed {
  readonly role_id: Id;
  readonly role_nickname: string;
}

/** A page of the social window that lists players. */
export abstract class SocialPage<UI extends PageUI> extends UIPanel<UI> {
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /** The player whose menu was opened last. */
  private chosen: Id = 0;

  abstract refreshView(): void;

  override afterShow(): void {
    this.refreshView();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  override onUpdateUI(): void {
    this.refreshView();
  }

  protected showPlayers(players: readonly Listed[]): void {
    this.ui.empty.visible = players.length === 0;
    showInPlace(this.ui.list, players);
    if (players.some(({ role_id }) => role_id === this.chosen)) return;
    m.uiMgr.shownUI(PlayerOptMenu)?.closeFor(this.chosen);
  }

  /** Opens the menu for a listed player, which closes when he leaves the list. */
  protected showMenu({ role_id, role_nickname }: Listed, actions: readonly PlayerOpt[]): void {
    this.chosen = role_id;
    void m.common_popUp_m.showPlayerOpt(role_id, actions, true, null, role_nickname);
  }

  /** Shows a count such as "好友数:3/50". `limitRow` is the row of `cfg_general` with the limit. */
  protected showCount(label: Label, name: string, count: number, limitRow: number): void {
    label.text = `${name}:${count}/${m.st.generalCfg(limitRow) ?? 0}`;
  }
}
