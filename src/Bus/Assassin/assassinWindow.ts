/*
 * Connects the drone pages to the tabbed window. Each page is added under its own view id with its
 * notice text, and selecting its tab calls the `showPage` that the caller passed in. `pageOfType`
 * turns a numeric type into the matching page name.
 */
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { addPage } from '#src/ui/tab/addPage';
import { AssassinConst, AssassinType } from './AssassinConst';

export type PageName = 'AssassinMainUIView' | 'AssassinUpgradeUIView' | 'AssassinEquipUIView';

/**
 * A type that is neither upgrade nor equip, such as an unknown number, leads to the main page.
 */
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
  // The part of the options that is the same for each page except for the view it opens.
  const pageIn = (view: PageName) => ({ window: AssassinConst.TAB_ASSASSIN_NAME, onSelect: () => showPage(view) });
  addPage('AssassinMainUIView', AssassinConst.mainViewId, {
    ...pageIn('AssassinMainUIView'),
    dot: m.assassin_m.hasWeaponItemAssassin,
    viewDesText: text(LanguageId.ASSASSIN_NOTICE_1),
    viewDesTextConfig: help(LanguageId.ASSASSIN_RULE_DES_1),
  });
  addPage('AssassinUpgradeUIView', AssassinConst.upgradeViewId, {
    ...pageIn('AssassinUpgradeUIView'),
    viewDesText: text(LanguageId.ASSASSIN_NOTICE_2),
    viewDesTextConfig: help(LanguageId.ASSASSIN_RULE_DES_2),
  });
  addPage('AssassinEquipUIView', AssassinConst.equipViewId, {
    ...pageIn('AssassinEquipUIView'),
    viewDesText: text(LanguageId.ASSASSIN_NOTICE_3),
    viewDesTextConfig: { x: 100, y: 1126, sink: 1 },
  });
}
