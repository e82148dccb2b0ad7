/*
 * Registers the fashion, wardrobe and footprint pages as tabs of one window, and provides the
 * functions that open them. Opening shows the page first and then the window at that tab.
 */
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { LoadingUIViewV2 } from '#src/framework/startup/LoadingUIViewV2';
import type { Id } from '#src/proto';
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import { FASHION_CONST, FOOTPRINT_VIEW, FOOTPRINT_VIEW_ID, WARDROBE_CONST } from './fashionConst';

const { type } = FASHION_CONST;
const FASHION_VIEW = FASHION_CONST.viewKey.mainView;
const WARDROBE_VIEW = WARDROBE_CONST.viewKey.mainView;

/** Shows a page in the window. */
async function open(page: ViewName): Promise<boolean> {
  // A page that could not be shown ends here, and the false result keeps `openAt` from selecting a
  // hero.
  if (!(await m.uiMgr.showUI(page, LoadingUIViewV2))) return false;
  await m.common_tab.showETabViewByType(type, page);
  return true;
}

/** Returns a function that opens the page for a hero; 0 is the first hero. */
function openAt(page: ViewName): (hid?: Id) => Promise<void> {
  return async (hid = 0) => {
    // Set before the page opens, so that the page can already read the hero while it is being
    // shown.
    m.fashion_m.setCurHid(hid);
    if (await open(page)) m.common_tab.selectRoleByHid(hid);
  };
}

export const openFashionPage = openAt(FASHION_VIEW);
export const openFootPrintPage = openAt(FOOTPRINT_VIEW);
/**
 * Leaves the current hero as it is; the wardrobe chooses the first one itself if none is set.
 */
export const openWardrobePage = async (): Promise<void> => void (await open(WARDROBE_VIEW));

export function registerFashionWindow(): void {
  // Common to all three tabs.
  const page = { window: type, coins: [] };
  addPage(FASHION_VIEW, FASHION_CONST.viewId, {
    ...page,
    dot: m.fashion_m.showFashionDot,
    viewDesText: text(LanguageId.FASHION_RULE),
    viewDesTextConfig: {
      x: 16,
      y: 1071,
      sink: 0.75,
      params: [[text(LanguageId.FASHION_RULE), text(LanguageId.FASHION_RULE_DES_1)]],
    },
  });
  addPage(WARDROBE_VIEW, WARDROBE_CONST.viewId, { ...page, dot: m.fashion_m.showWardRobeDot });
  addPage(FOOTPRINT_VIEW, FOOTPRINT_VIEW_ID, {
    ...page,
    icon: systemIcon('shizhuang'),
    dot: m.fashion_m.showFootPrintDot,
  });
}
