import { text } from '#src/Bus/Common/text';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import { AssassinConst, AssassinType } from './AssassinConst';

export type PageName = 'AssassinMainUIView' | 'AssassinUpgradeUIView' | 'AssassinEquipUIView';

export function pageOfType(type: number): PageName {
  if (type === AssassinType.UPGRADE) return 'AssassinUpgradeUIView';
  return type === AssassinType.EQUIP ? 'AssassinEquipUIView' : 'AssassinMainUIView';
}

/** Adds the three pages to the tabbed window. */
export function registerAssassinWindow(showPage: (page: PageName) => Promise<void>): void {
  const help = (rules: number) => ({
    x: 19,
    y: 1054,
    sink: 1,
    params: [[text(LanguageId.ASSASSIN_RULE), text(rules)]],
  });
  const add = (uiKey: PageName, name: string, picture: string, rest: Partial<TabBtn>): void => {
    const hide = (): void => m.uiMgr.hideUI(uiKey);
    m.common_tab.registETabBtn({
      type: AssassinConst.TAB_ASSASSIN_NAME,
      uiKey,
      showName: name,
      viewTitle: name,
      icon: `uiRes/main-view/icon_sys_${picture}.png`,
      coinTypes: [TopCoinType.gold_coin, TopCoinType.diamond],
      onSelect: () => showPage(uiKey),
      onUnSelect: hide,
      onClickBackBtn: hide,
      ...rest,
    });
  };
  add('AssassinMainUIView', '无人机', 'anqi', {
    viewId: AssassinConst.mainViewId,
    viewDesText: text(LanguageId.ASSASSIN_NOTICE_1),
    viewDesTextConfig: help(LanguageId.ASSASSIN_RULE_DES_1),
    isShowDot: (show) => show(m.assassin_m.hasWeaponItemAssassin()),
  });
  add('AssassinUpgradeUIView', '无人机改装', 'anqi', {
    viewId: AssassinConst.upgradeViewId,
    viewDesText: text(LanguageId.ASSASSIN_NOTICE_2),
    viewDesTextConfig: help(LanguageId.ASSASSIN_RULE_DES_2),
  });
  add('AssassinEquipUIView', '无人机装备', 'anqizhuangbei', {
    viewId: AssassinConst.equipViewId,
    viewDesText: text(LanguageId.ASSASSIN_NOTICE_3),
    viewDesTextConfig: { x: 100, y: 1126, sink: 1 },
  });
}
