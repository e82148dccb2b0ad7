import { TopCoinType } from '#src/config/currency';
import { addPage, systemIcon } from '#src/ui/tab/addPage';

/** Key of the tabbed window that holds the talent pages. */
export const NATURE_WINDOW = 'NatureView';
/** Row of cfg_uiview. */
export const NATURE_VIEW_ID: ViewId = 400601;

/** Keys of the pages. */
export const NaturePage = { talents: 'NatureView', bag: 'NatureBag' } as const;

const coins = [TopCoinType.nature, TopCoinType.gold_coin, TopCoinType.diamond];

export function registerNatureWindow(): void {
  addPage(NaturePage.talents, NATURE_VIEW_ID, { window: NATURE_WINDOW, coins, dot: () => m.nature_m.showNatureDot() });
  addPage(NaturePage.bag, {
    title: '背包',
    viewTitle: '天赋背包',
    icon: systemIcon('tianfubeibao'),
    window: NATURE_WINDOW,
    coins,
  });
}
