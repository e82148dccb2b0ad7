import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { LoadingUIViewV2 } from '#src/framework/startup/LoadingUIViewV2';
import type { Id } from '#src/proto';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import { FASHION_CONST, FOOTPRINT_VIEW, FOOTPRINT_VIEW_ID, WARDROBE_CONST } from './fashionConst';

const { type } = FASHION_CONST;
const FASHION_VIEW = FASHION_CONST.viewKey.mainView;
const WARDROBE_VIEW = WARDROBE_CONST.viewKey.mainView;

/** Shows a page in the window. */
async function open(page: ViewName): Promise<boolean> {
  if (!(await m.uiMgr.showUI(page, LoadingUIViewV2))) return false;
  await m.common_tab.showETabViewByType(type, page);
  return true;
}

/** Returns a function that opens the page for a hero; 0 is the first hero. */
function openAt(page: ViewName): (hid?: Id) => Promise<void> {
  return async (hid = 0) => {
    m.fashion_m.setCurHid(hid);
    if (await open(page)) m.common_tab.selectRoleByHid(hid);
  };
}

export const openFashionPage = openAt(FASHION_VIEW);
export const openFootPrintPage = openAt(FOOTPRINT_VIEW);
export const openWardrobePage = async (): Promise<void> => void (await open(WARDROBE_VIEW));

export function registerFashionWindow(): void {
  const hide = (page: ViewName) => (): void => {
    if (m.uiMgr.isShowing(page)) m.uiMgr.hideUI(page);
  };
  const page = (uiKey: ViewName, viewId: number, title: string, icon: string, hasRedDot: () => boolean): TabBtn => ({
    type,
    uiKey,
    viewId,
    showName: title,
    viewTitle: title,
    icon: `uiRes/main-view/icon_sys_${icon}.png`,
    isShowDot: (show) => show(hasRedDot()),
    onSelect: () => (m.uiMgr.isShowing(uiKey) ? undefined : m.uiMgr.showUI(uiKey)),
    onUnSelect: hide(uiKey),
    onClickBackBtn: hide(uiKey),
  });
  m.common_tab.registETabView({
    type,
    isShowTabBar: true,
    tabBtns: [
      {
        ...page(FASHION_VIEW, FASHION_CONST.viewId, text(LanguageId.FASHION), 'shizhuang', m.fashion_m.showFashionDot),
        viewDesText: text(LanguageId.FASHION_RULE),
        viewDesTextConfig: {
          x: 16,
          y: 1071,
          sink: 0.75,
          params: [[text(LanguageId.FASHION_RULE), text(LanguageId.FASHION_RULE_DES_1)]],
        },
      },
      page(WARDROBE_VIEW, WARDROBE_CONST.viewId, text(LanguageId.WARDROBE), 'yigui', m.fashion_m.showWardRobeDot),
      page(FOOTPRINT_VIEW, FOOTPRINT_VIEW_ID, '足迹', 'zuji', m.fashion_m.showFootPrintDot),
    ],
    onClickBackBtn: hide(WARDROBE_VIEW),
  });
}
