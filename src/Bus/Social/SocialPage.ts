import type { DisplayNode, Label, List } from '#engine';
import { ListMenu } from '#src/Bus/CommonPopUp/ListMenu';
import type { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import type { Id } from '#src/proto';
import { LayerType } from '#src/ui/layers/LayerType';
import { showInPlace } from '#src/ui/sameItem';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

type PageUI = DisplayNode & { readonly list: List; readonly empty: DisplayNode };

interface Listed {
  readonly role_id: Id;
}

/** A page of the social window that lists players. */
export abstract class SocialPage<UI extends PageUI> extends UIPanel<UI> {
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private readonly menu = new ListMenu();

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
    this.menu.follow(players.map(({ role_id }) => role_id));
  }

  /** Opens the menu for a listed player, which closes when he leaves the list. */
  protected showMenu({ role_id }: Listed, actions: readonly PlayerOpt[]): void {
    this.menu.open(role_id, actions);
  }

  /** Shows a count such as "好友数:3/50". `limitRow` is the row of `cfg_general` with the limit. */
  protected showCount(label: Label, name: string, count: number, limitRow: number): void {
    label.text = `${name}:${count}/${m.st.generalCfg(limitRow) ?? 0}`;
  }
}
