import type { ViewClass } from '#src/ui/view/UIBaseComp';
import type { UIPanel } from '#src/ui/view/UIPanel';
import { ETabGuildType } from '../guildConst';

/** Returns the view if it is showing. */
export const shownView = <View extends UIPanel>(view: ViewClass<View>): View | undefined =>
  m.uiMgr.isShowing(view) ? m.uiMgr.getUI(view) : undefined;

/** Shows a page of the guild window, unless the player has selected another one since the request. */
export async function showPage(view: ViewClass<UIPanel>): Promise<void> {
  const { common_tab, uiMgr } = m;
  if (common_tab.isShowETabViewByType(ETabGuildType) && common_tab.etabView?.curUIKey === view._name) {
    await uiMgr.showUI(view);
  }
}
