/*
 * Maps function ids to handlers that register window pages and tabs once the function is open. The
 * equipment, reagent, epithet and mecha pages share one window, coin list and back button through
 * `page`. Opening equipment also requests its data and registers the window for other players.
 */
import { timer } from '#engine';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { ViewIdConst } from '#src/config/viewIds';
import { refetchLater } from '#src/framework/network/keepFresh';
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import { TabViewType } from '#src/ui/tab/tabTypes';

const { diamond, gold_coin, honner } = TopCoinType;
const EQUIPMENT = { title: '战 备', icon: systemIcon('zhuangbeiqianghua') };

/** The pages of the equipment window. Their views are registered by the features that they belong to. */
export const equipPageViews = ['EquipUIView', 'reagentmain', 'epithetmain', 'MechaMainView'] as const;

const coins = [diamond, gold_coin];
/**
 * Reads `m` inside the arrow function, so the module is looked up on the click and not when this
 * constant is created.
 */
const page = { window: TabViewType.Equip, coins, onClickBackBtn: () => m.equip_m.exitEquipView() };

/** Registers the window that shows another player's equipment. */
function addOtherWindow(): void {
  const window = 'OtherEquip';
  m.common_tab.registETabView({ type: window, isShowTabBar: true, onlyShowBackBtn: true });
  // Reuses the title and icon of the player's own page, but in a separate window and with honner
  // added to the coins.
  addPage('OtherEquipUIView', { ...EQUIPMENT, window, coins: [honner, diamond, gold_coin] });
}

/** Handlers to run when a function opens, by `cfg_uiview` id. */
export const onOpened: Readonly<Record<number, () => void>> = {
  [ViewIdConst.UI_EQUIP]: () => {
    // Registers the page before its data is requested. The dot is a function, so it is worked out
    // anew at each call.
    addPage('EquipUIView', { ...page, ...EQUIPMENT, dot: () => m.equip_m.getIfEquipEntryTips() });
    m.equip_m.getAllEquipData();
    refetchLater(m.equip_m.refetchWorn);
    addOtherWindow();
  },

  [ViewIdConst.UI_REAGENT]: () =>
    addPage('reagentmain', {
      ...page,
      title: m.st.getLanguage(LanguageId.REAGENT_TITLE),
      icon: systemIcon('qianghuashiji'),
      dot: () => m.reagent.displayRedDot(),
      // Leaving this tab has to hide the reagent panel explicitly; the other pages here pass no
      // such handler.
      onUnSelect: () => m.reagent.hidePanel(),
    }),

  // Deferred so that this page is added after the others of the same login.
  [ViewIdConst.UI_EPITHT]: () =>
    timer.callLater(null, () =>
      addPage('epithetmain', {
        ...page,
        title: m.st.getLanguage(LanguageId.EPITHET_TITLE),
        icon: systemIcon('chenghao'),
        dot: () => m.epithet.displayRedDot(),
      }),
    ),

  [ViewIdConst.UI_MECHA]: () =>
    addPage('MechaMainView', {
      ...page,
      title: '装 甲',
      icon: systemIcon('chibang'),
      dot: () => m.mecha.showMechaDot(),
    }),

  [ViewIdConst.UI_BUFF]: () =>
    m.common_tab.registETabView({
      isShowTabBar: true,
      type: TabViewType.Buff,
      onlyShowBackBtn: true,
      defaultTitle: '增益',
      tabBtns: [{ type: TabViewType.ArmyRank, showName: '增益', uiKey: 'BuffMenuUIView' }],
      // This tab hides its view directly, as it does not use the back handler in `page`.
      onClickBackBtn: () => m.uiMgr.hideUI('BuffMenuUIView'),
      defaultCoinTypes: [honner, diamond, gold_coin],
    }),
};
