/*
 * Builds the tabs of a window from a table in which each row names a view, its coins and optional
 * hooks for the red dot and for selection. `tabOf` turns a row into a tab or into undefined, and
 * the final filter drops the undefined ones. The recharge tab is made outside the table because
 * its selection is intercepted, and it is left out when `m.env.isBanshu` is set.
 */
import { NatureShop } from '#src/Bus/Mall/NatureShop';
import { PureWaterShop } from '#src/Bus/Mall/PureWaterShop';
import { ReChargeView } from '#src/Bus/Recharge/ReChargeView';
import { TopCoinType } from '#src/config/currency';
import { ETabBtn } from '#src/ui/tab/ETabBtn';
import { type TabBtn, TabViewType } from '#src/ui/tab/tabTypes';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { GeneShopView } from './GeneShopView';
import { PropShopView } from './PropShopView';

const { diamond, gold_coin, honner, nature, pureWater } = TopCoinType;

interface Page {
  readonly viewId: ViewId;
  readonly view: ViewClass;
  readonly coins: readonly number[];
  readonly isDotted?: () => boolean;
  readonly onShown?: (key: string, view: unknown) => void;
}

/**
 * Takes a getter instead of an id, so the shop id is read from `m.Mall_m` at each selection and
 * not while the table below is being built at load.
 */
const showGoods = (shopId: () => number) => (_: string, view: unknown) =>
  m.Mall_m.onTabSelected(String(shopId()), view as NatureShop);

const pages: readonly Page[] = [
  {
    viewId: 390901,
    view: NatureShop,
    coins: [nature, diamond, gold_coin],
    onShown: showGoods(() => m.Mall_m.natureShopId),
  },
  {
    viewId: 390906,
    view: PureWaterShop,
    coins: [pureWater, diamond, gold_coin],
    onShown: showGoods(() => m.Mall_m.waterShopId),
  },
  {
    viewId: 390905,
    view: PropShopView,
    coins: [honner, gold_coin, diamond],
    onShown: () => m.shop.refreshPropShopList(),
  },
  {
    viewId: 390903,
    view: GeneShopView,
    coins: [honner, gold_coin, diamond],
    isDotted: () => m.shop.getGeneShopRedState(),
    onShown: () => m.shop.refreshGeneShopList(),
  },
];

function tabOf({ viewId, view, coins, isDotted, onShown }: Page): ETabBtn | undefined {
  const tab = ETabBtn.createById(viewId, TabViewType.Shop, view, coins, isDotted);
  if (tab && onShown) tab.selectedFunc = onShown;
  return tab;
}

/** Before the first recharge, this tab opens the first recharge gift instead. */
function rechargeTab(): ETabBtn | undefined {
  const tab = tabOf({ viewId: 390904, view: ReChargeView, coins: [gold_coin, diamond] });
  if (!tab) return undefined;
  // Bound before the override below, so `select` still runs the tab's own selection. Calling
  // `tab.onSelect` from inside the new handler would make it call itself.
  const select = tab.onSelect.bind(tab);
  tab.onSelect = async () => {
    const { active_m, common_tab } = m;
    if (active_m.hasCharged) return select();
    common_tab.hideETabView();
    void active_m.showFirstChargeView();
  };
  return tab;
}

/** Returns the tabs that share the gift shop's window. */
export const shopTabs = (): TabBtn[] =>
  [...pages.map(tabOf), m.env.isBanshu ? undefined : rechargeTab()].filter((tab) => tab !== undefined);
