/*
 * Gives each button of the item popup its handler, which gets the chosen hero's id and answers
 * whether the popup closes. The handlers work on the item that bag_m holds as current, so that
 * must be set before a press. Using an item is decided here, in useCurrent, by checks that run in
 * a fixed order; the other handlers pass the work on.
 */
import type { Id } from '#src/proto';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { showRefusal } from '#src/ui/tips/refusals';
import { BAG_PAGE, BagItemType } from './bagTypes';
import { CountMode } from './CurrentItem';
import type { funcBtn } from './funcBtn';
import { hideBag, NO_HERO } from './ItemUse';

/** Emitted on `gEventMgr` to ask the shop that sells the open item to complete the purchase. */
export const BUY_GOODS_EVENT = 'buyGOOds';

declare global {
  interface GameEvents {
    [BUY_GOODS_EVENT]: [];
  }
}

/** Returns whether the popup should close. */
type Action = (heroId: Id) => boolean;

/** Handlers of the item popup's buttons, by button name. */
export const popUpActions: Readonly<Partial<Record<keyof typeof funcBtn, Action>>> = {
  use(heroId) {
    useCurrent(heroId);
    return true;
  },
  equip: (heroId) => m.bag_m.equipFunc(heroId),
  show() {
    // Read before showFunc runs, so the answer describes the moment of the press.
    const wasBagOpen = m.uiMgr.isShowing(BAG_PAGE);
    m.bag_m.showFunc();
    // A player in the guild camp stays there.
    if (wasBagOpen && !m.main_m.noField) void m.main_m.showMainScene();
    return true;
  },
  sale: () => m.bag_m.saleFunc(),
  comp: () => m.bag_m.compFunc(),
  buy() {
    m.gEventMgr.event(BUY_GOODS_EVENT);
    return true;
  },
  pushInStorage: () => m.bag_m.pushInStorageFunc(),
  pullOutStorage: () => m.bag_m.pullOutStorageFunc(),
  gain_link: () => m.bag_m.showGainLinks(),
};

/**
 * The caller closes the popup even when this refuses. Ride cards leave before the level check, and
 * items that open a page leave before the hero and count checks.
 */
function useCurrent(heroId: Id): void {
  const { id, tab_id } = m.bag_m.getCurGoodId();
  const item = m.st.GetItemData(tab_id ?? 0);
  if (!item) {
    showRefusal('无此道具');
    return;
  }
  if (item.type === BagItemType.rideCard) {
    if (id) m.ride_m.useActiveCard(id, 1);
    return;
  }
  if (!m.bag_m.checkUseLevel(item.id, false)) {
    showRefusal('等级不够');
    return;
  }
  if (item.open_ui) {
    const view = m.st.getUIViewItem(item.open_ui)?.view;
    hideBag();
    if (view) void m.uiMgr.showUI(viewNamed(view));
    return;
  }
  if (item.choose && !heroId) {
    showRefusal(NO_HERO);
    return;
  }
  const count = id ? m.bag_m.getBagItemNumById(id) : 0;
  if (count === 0) {
    showRefusal('无此道具');
  } else if (count > 1 && item.use_id) {
    // Five pieces with a use_id open the count dialog; a single piece, or five without a use_id,
    // go on to use exactly one.
    void m.bag_m.showsSelGoodsNumByType(CountMode.use);
  } else {
    m.bag_m.setCur_num(1);
    if (item.type === BagItemType.gifts) m.bag_m.useGift(item);
    else m.bag_m.useCurGoods();
  }
}
