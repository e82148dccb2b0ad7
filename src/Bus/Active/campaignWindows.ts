import { TopCoinType } from '#src/config/currency';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { AppraiseView } from './Appraise/AppraiseView';
import { CorpsView } from './Corps/CorpsView';
import { CampaignButton, CampaignWindow } from './campaignTypes';
import { TreasureShopView } from './Treasures/TreasureShopView';
import { TreasuresHoleView } from './Treasures/TreasuresHoleView';
import { TreasuresView } from './Treasures/TreasuresView';

/** Row of `cfg_uiview`. */
const CORPS_VIEW = 392012;

const icon = (name: string): string => `uiRes/main-view/icon_sys_${name}.png`;

function page(view: ViewClass & { readonly _name: string }, name: string, settings: Partial<TabBtn>): TabBtn {
  const hide = (): void => m.uiMgr.hideUI(view);
  return {
    uiKey: view._name,
    showName: name,
    viewTitle: name,
    onSelect: () => m.uiMgr.showUI(view),
    onUnSelect: hide,
    onClickBackBtn: hide,
    ...settings,
  };
}

/** Registers the tabbed windows of the Corps ranking, the appraise lottery and the treasures. */
export function registerCampaignWindows(): void {
  const { active_m, common_tab } = m;
  const { name = '', btnpath } = m.st.getUIViewItem(CORPS_VIEW) ?? {};
  const coins = [TopCoinType.diamond, TopCoinType.gold_coin];
  common_tab.registETabView({
    type: CampaignWindow.corps,
    isShowTabBar: true,
    tabBtns: [page(CorpsView, name, { type: CampaignWindow.corps, icon: btnpath, onSelect: active_m.reqCorps })],
  });
  common_tab.registETabView({
    type: CampaignWindow.appraise,
    isShowTabBar: true,
    defaultCoinTypes: coins,
    onClickBackBtn: () => m.main_m.updateBtnById(CampaignButton.appraise),
    tabBtns: [
      page(AppraiseView, '鉴宝', {
        icon: icon('jianbao'),
        onSelect: () => active_m.reqLottery(),
        isShowDot: (show) => show(active_m.appraiseRedDot()),
      }),
    ],
  });
  common_tab.registETabView({
    type: CampaignWindow.treasures,
    isShowTabBar: true,
    defaultCoinTypes: coins,
    tabBtns: [
      page(TreasuresHoleView, '猎荒战役', { icon: icon('baozangdongku') }),
      page(TreasuresView, '探索物资', {
        icon: icon('shenmibaozang'),
        isShowDot: (show) => show(active_m.treasuresDot()),
      }),
      page(TreasureShopView, '流浪商人', { icon: icon('baozangshangren') }),
    ],
  });
}
