import type { DisplayNode, Label, List } from '#engine';
import { LayerType } from '#src/ui/layers/LayerType';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

type PageUI = DisplayNode & { readonly list: List; readonly empty: DisplayNode };

/** A page of the social window that lists players. */
export abstract class SocialPage<UI extends PageUI> extends UIPanel<UI> {
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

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

  protected showPlayers(players: readonly unknown[]): void {
    this.ui.empty.visible = players.length === 0;
    this.ui.list.array = players;
  }

  /** Shows a count such as "好友数:3/50". `limitRow` is the row of `cfg_general` with the limit. */
  protected showCount(label: Label, name: string, count: number, limitRow: number): void {
    label.text = `${name}:${count}/${m.st.generalCfg(limitRow) ?? 0}`;
  }
}
