/*
 * Registers the armour window and its two tab pages, and redraws whatever shows the armour's
 * state. Both pages name the window's `type`, which ties them to it.
 */
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { addPage } from '#src/ui/tab/addPage';
import { BOOSTER_ARMOR_CONST } from './BoosterArmorConst';

const { type, viewId, bagViewId, btnId, str } = BOOSTER_ARMOR_CONST;

/** Redraws the pages and every red dot of the booster armour. */
export function refreshArmor(): void {
  m.main_m.updateBtnById(btnId);
  // A page that is not shown yields nothing here and is skipped.
  for (const page of ['BoosterArmorView', 'BoosterBagView'] as const) {
    m.uiMgr.shownUI(page)?.onUpdateUI();
  }
  m.common_tab.refreshETabViewBtns(type);
}

export function registerArmorWindow(): void {
  m.common_tab.registETabView({ type, isShowTabBar: true, onClickBackBtn: () => m.uiMgr.hideUI('BoosterArmorView') });
}

/**
 * The dot checks are read off `m.boosterArmor_m` during this call, so that module has to exist
 * before it.
 */
export function registerArmorPages(): void {
  const rules = [text(LanguageId.ARMOR_RULE), text(LanguageId.ARMOR_UPGRADE_DES_1)];
  addPage('BoosterArmorView', viewId, {
    window: type,
    ...str,
    coins: [],
    dot: m.boosterArmor_m.showBoosterArmorDot,
    viewDesText: rules[0],
    viewDesTextConfig: { x: 19, y: 1091, sink: 1, params: [rules] },
  });
  addPage('BoosterBagView', bagViewId, { window: type, coins: [], dot: m.boosterArmor_m.showArmorBagDot });
}
