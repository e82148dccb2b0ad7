import { MainButton } from '#src/config/buttonIds';
import { TabViewType } from '#src/ui/tab/tabTypes';
import type { ViewClass } from '#src/ui/view/UIBaseComp';

// Main screen button of the "Welfare" window, to which several features add a page.

export const openWelfare = (view: ViewClass): Promise<void> =>
  m.common_tab.showETabViewByType(TabViewType.Welfare, view._name);

export const refreshWelfareButton = (): void => m.main_m.updateBtnById(MainButton.welfare);

export function refreshWelfareDots(): void {
  refreshWelfareButton();
  m.common_tab.refreshETabViewBtns();
}
