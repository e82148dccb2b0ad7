/*
 * Ties the pages of three tabbed windows to their window key, title, icon and coin bar, with a
 * red-dot check and a selection hook where one is needed. It is a single call that takes its
 * models from the global `m`, so `m` has to be filled before it runs.
 */
import { MainButton } from '#src/config/buttonIds';
import { TopCoinType } from '#src/config/currency';
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import { AppraiseView } from './Appraise/AppraiseView';
import { CorpsView } from './Corps/CorpsView';
import { CampaignWindow } from './campaignTypes';
import { TreasureShopView } from './Treasures/TreasureShopView';
import { TreasuresHoleView } from './Treasures/TreasuresHoleView';
import { TreasuresView } from './Treasures/TreasuresView';

/** Row of `cfg_uiview`. */
const CORPS_VIEW: ViewId = 392012;

/** Registers the tabbed windows of the Corps ranking, the appraise lottery and the treasures. */
export function registerCampaignWindows(): void {
  const { active_m, common_tab, main_m } = m;
  // `treasures` is renamed so that its three pages below can pass the shorthand `window`.
  const { corps, appraise, treasures: window } = CampaignWindow;
  const coins = [TopCoinType.diamond, TopCoinType.gold_coin];
  addPage(CorpsView, CORPS_VIEW, {
    window: corps,
    coins: [],
    // The view opens only if `reqCorps` resolves to a truthy value; otherwise selecting the page
    // shows nothing from here.
    onSelect: async () => (await active_m.reqCorps()) && m.uiMgr.showUI(CorpsView),
  });
  common_tab.registETabView({
    type: appraise,
    isShowTabBar: true,
    onClickBackBtn: () => main_m.updateBtnById(MainButton.appraise),
  });
  addPage(AppraiseView, {
    title: '鉴宝',
    icon: systemIcon('jianbao'),
    window: appraise,
    coins,
    dot: () => active_m.appraiseRedDot(),
    onSelect: () => active_m.reqLottery(),
  });
  addPage(TreasuresHoleView, { title: '猎荒战役', icon: systemIcon('baozangdongku'), window, coins });
  addPage(TreasuresView, {
    title: '探索物资',
    icon: systemIcon('shenmibaozang'),
    window,
    coins,
    dot: () => active_m.treasuresDot(),
  });
  addPage(TreasureShopView, { title: '流浪商人', icon: systemIcon('baozangshangren'), window, coins });
}
