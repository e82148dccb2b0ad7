import { timer } from '#engine';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { ViewIdConst } from '#src/config/viewIds';
import { refetchLater } from '#src/framework/network/keepFresh';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import { TabViewType } from '#src/ui/tab/tabTypes';

const { diamond, gold_coin, honner } = TopCoinType;
const EQUIP_ICON = 'uiRes/main-view/icon_sys_zhuangbeiqianghua.png';

/** The pages of the equipment window. Their views are registered by the features that they belong to. */
export const equipPageViews = ['EquipUIView', 'reagentmain', 'epithetmain', 'MechaMainView'] as const;
type PageView = (typeof equipPageViews)[number];

interface Page {
  readonly view: PageView;
  readonly icon: string;
  readonly title: () => string;
  readonly hasRedDot: () => boolean;
  readonly hide?: () => void;
}

function addPage({ view, icon, title, hasRedDot, hide = () => m.uiMgr.hideUI(view) }: Page): void {
  const button: TabBtn = {
    type: TabViewType.Equip,
    uiKey: view,
    icon,
    showName: title(),
    viewTitle: title(),
    coinTypes: [diamond, gold_coin],
    isShowDot: (show) => show(hasRedDot()),
    onSelect: () => m.uiMgr.showUI(view),
    onUnSelect: hide,
    onClickBackBtn: () => m.equip_m.exitEquipView(),
  };
  m.common_tab.registETabBtn(button);
}

/** Registers the window that shows another player's equipment. */
function addOtherWindow(): void {
  const view = 'OtherEquipUIView';
  const hide = (): void => m.uiMgr.hideUI(view);
  m.common_tab.registETabView({
    isShowTabBar: true,
    type: 'OtherEquip',
    onlyShowBackBtn: true,
    defaultTitle: '战 备',
    tabBtns: [
      {
        icon: EQUIP_ICON,
        type: 'OtherEquip',
        showName: '战 备',
        uiKey: view,
        onSelect: () => m.uiMgr.showUI(view),
        onUnSelect: hide,
        onClickBackBtn: hide,
      },
    ],
    onClickBackBtn: hide,
    defaultCoinTypes: [honner, diamond, gold_coin],
  });
}

/** Handlers to run when a function opens, by `cfg_uiview` id. */
export const onOpened: Readonly<Record<number, () => void>> = {
  [ViewIdConst.UI_EQUIP]: () => {
    addPage({
      view: 'EquipUIView',
      icon: EQUIP_ICON,
      title: () => '战 备',
      hasRedDot: () => m.equip_m.getIfEquipEntryTips(),
    });
    m.equip_m.getAllEquipData();
    refetchLater(m.equip_m.refetchWorn);
    addOtherWindow();
  },

  [ViewIdConst.UI_REAGENT]: () =>
    addPage({
      view: 'reagentmain',
      icon: 'uiRes/main-view/icon_sys_qianghuashiji.png',
      title: () => m.st.getLanguage(LanguageId.REAGENT_TITLE),
      hasRedDot: () => m.reagent.displayRedDot(),
      hide: () => m.reagent.hidePanel(),
    }),

  // Deferred so that this page is added after the others of the same login.
  [ViewIdConst.UI_EPITHT]: () =>
    timer.callLater(null, () =>
      addPage({
        view: 'epithetmain',
        icon: 'uiRes/main-view/icon_sys_chenghao.png',
        title: () => m.st.getLanguage(LanguageId.EPITHET_TITLE),
        hasRedDot: () => m.epithet.displayRedDot(),
      }),
    ),

  [ViewIdConst.UI_MECHA]: () =>
    addPage({
      view: 'MechaMainView',
      icon: 'uiRes/main-view/icon_sys_chibang.png',
      title: () => '装 甲',
      hasRedDot: () => m.mecha.showMechaDot(),
    }),

  [ViewIdConst.UI_BUFF]: () =>
    m.common_tab.registETabView({
      isShowTabBar: true,
      type: TabViewType.Buff,
      onlyShowBackBtn: true,
      defaultTitle: '增益',
      tabBtns: [{ type: TabViewType.ArmyRank, showName: '增益', uiKey: 'BuffMenuUIView' }],
      onClickBackBtn: () => m.uiMgr.hideUI('BuffMenuUIView'),
      defaultCoinTypes: [honner, diamond, gold_coin],
    }),
};
