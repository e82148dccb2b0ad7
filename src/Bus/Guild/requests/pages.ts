import type { ViewClass } from '#src/ui/view/UIBaseComp';
import type { UIPanel } from '#src/ui/view/UIPanel';
import { ETabGuildType } from '../guildConst';

/** Shows a page of the guild window, unless the player has selected another one since the request. */
export async function showPage(view: ViewClass<UIPanel>): Promise<void> {
  const { common_tab, uiMgr } = m;
  if (common_tab.isShowETabViewByType(ETabGuildType) && common_tab.etabView?.curUIKey === view._name) {
    await uiMgr.showUI(view);
  }
}
