import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import { BOOSTER_ARMOR_CONST } from './BoosterArmorConst';

const { type, viewId, bagViewId, btnId, str } = BOOSTER_ARMOR_CONST;

/** Redraws the pages and every red dot of the booster armour. */
export function refreshArmor(): void {
  m.main_m.updateBtnById(btnId);
  for (const page of ['BoosterArmorView', 'BoosterBagView'] as const) {
    if (m.uiMgr.isShowing(page)) m.uiMgr.updateUI(page);
  }
  m.common_tab.refreshETabViewBtns(type);
}

function page(uiKey: 'BoosterArmorView' | 'BoosterBagView', icon: string, hasRedDot: () => boolean): TabBtn {
  const hide = (): void => m.uiMgr.hideUI(uiKey);
  return {
    type,
    uiKey,
    icon: `uiRes/common-tabs-icon/icon_sys_${icon}.png`,
    isShowDot: (show) => show(hasRedDot()),
    onSelect: () => m.uiMgr.showUI(uiKey),
    onUnSelect: hide,
    onClickBackBtn: hide,
  };
}

export function registerArmorWindow(): void {
  m.common_tab.registETabView({ type, isShowTabBar: true, onClickBackBtn: () => m.uiMgr.hideUI('BoosterArmorView') });
}

export function registerArmorPages(): void {
  const rules = [text(LanguageId.ARMOR_RULE), text(LanguageId.ARMOR_UPGRADE_DES_1)];
  m.common_tab.registETabBtn({
    ...page('BoosterArmorView', 'zhuangjialingjian', m.boosterArmor_m.showBoosterArmorDot),
    ...str,
    viewId,
    viewDesText: rules[0],
    viewDesTextConfig: { x: 19, y: 1091, sink: 1, params: [rules] },
  });
  m.common_tab.registETabBtn({
    ...page('BoosterBagView', 'lingjianbeibao', m.boosterArmor_m.showArmorBagDot),
    showName: '零件背包',
    viewTitle: '零件背包',
    viewId: bagViewId,
  });
}
