/*
 * Decides which buttons stand beside an item's details and carries out their actions. `showDetail`
 * records the item in CurrentItem, opens the panel and picks a set of buttons by the place the
 * item was opened from. `setShowBtn` turns the chosen actions into labelled buttons, whose
 * handlers pass the work to ItemUse, CurrentItem or another manager. Each handler's result tells
 * whether the action was refused, and the actions defined here close the details themselves when
 * it was not.
 */
import { isPetOver } from '#src/Bus/Equip/isPetOver';
import { chatChannelType } from '#src/Bus/Main/playerTypes';
import type { DetailButton } from '#src/Bus/Tip/detailTypes';
import { MAIN_ACTION } from '#src/Bus/Tip/detailTypes';
import type { Id } from '#src/proto';
import { showClosed, showRefusal } from '#src/ui/tips/refusals';
import { BagItemType, BagPopType } from './bagTypes';
import { CountMode, type CurrentItem } from './CurrentItem';
import { funcBtn } from './funcBtn';
import { hideBag, type ItemUse, NO_HERO } from './ItemUse';

type Buttons = readonly DetailButton[];
type Item = Tables['cfg_item'];

/**
 * The literal return type lets an action close the details and report success in one statement;
 * `refuse` is its counterpart and leaves them open.
 */
function closeTip(): true {
  m.tip_m.hideDetail();
  return true;
}

function refuse(text: string): false {
  showRefusal(text);
  return false;
}

/** The action buttons beside an item's details, which depend on where it was opened from. */
export class ItemActions {
  constructor(
    private readonly current: CurrentItem,
    private readonly use: ItemUse,
  ) {}

  /** Shows the details of an owned item, with the actions available where it is stored. */
  readonly showDetail = async (id: Id, itemId: number, from: BagPopType): Promise<void> => {
    // Must come before the buttons are built, because `item` and the handlers look the item up
    // through CurrentItem.
    this.current.setCurGoodId(id, itemId);
    const panel = await (await m.tip_m.showDetail()).bag(itemId, id);
    if (!panel) return;
    const show = (buttons: Buttons): void => panel.comp_BtnArray(buttons);
    if (from === BagPopType.bagPop) {
      // The expiry is requested first, and the panel may show another item by the time it arrives.
      void panel.whileOpen(new Promise<Buttons>(this.showBagBtn)).then(show);
    } else {
      // Places without a set, such as `datailsPop`, get a warning in the log and no buttons.
      const buttons = this.sets[from];
      if (buttons) show(buttons());
      else ELog.w(`no buttons for items opened from ${from}`);
    }
    // A first state id of 0 means that no hero has to be picked: ItemUse sends hero 0 for such a
    // buff. A missing `state_id` still shows the list.
    const { choose, state_id } = this.item ?? {};
    if (choose && state_id?.[0] !== 0) panel.comp_RoleList();
  };

  // ── Sets of buttons ──

  readonly showBagBtn = (done: (buttons: Buttons) => void): void => {
    const { item } = this;
    // Kept in a constant so that the check below narrows it to a real id for the request.
    const { cur_id } = this.current;
    const usual = (): void => done(this.setShowBtn(item ? bagButtons(item) : []));
    // Only time-limited items need the server's answer; for others `done` runs at once, before
    // this method returns.
    if (!item?.activation_time || !cur_id) {
      usual();
      return;
    }
    void isPetOver(cur_id).then((isOver) => {
      // An expired item can only be sold or renewed, whatever its table row would offer.
      if (isOver) done(this.setShowBtn([funcBtn.sale, funcBtn.renew]));
      else usual();
    });
  };
  readonly showStorageBtn = (): Buttons => this.setShowBtn([funcBtn.pullOutStorage]);
  readonly showPrayStorageBtn = (): Buttons => this.setShowBtn([funcBtn.pullOutPrayStorage]);
  readonly showComposeBtn = (): Buttons => this.setShowBtn([funcBtn.gain_link]);

  /**
   * Fields are initialised in order, so this must stay below the three methods it refers to; above
   * them it would hold undefined. `bagPop` has no entry because `showDetail` handles it
   * separately.
   */
  private readonly sets: Readonly<Partial<Record<BagPopType, () => Buttons>>> = {
    [BagPopType.storagePop]: this.showStorageBtn,
    [BagPopType.prayStoragePop]: this.showPrayStorageBtn,
    [BagPopType.ComposePop]: this.showComposeBtn,
  };

  readonly setShowBtn = (chosen: readonly funcBtn[]): Buttons => {
    // A copy made when the buttons are built. Use and renew act on it, while the other handlers
    // read CurrentItem when they are tapped.
    const goods = this.current.getCurGoodId();
    const { item } = this;
    const buttons: Readonly<Partial<Record<funcBtn, DetailButton>>> = {
      [funcBtn.use]: [
        item?.buy_price ? '购买' : '使用',
        ({ roleid }) => this.use.useBagItem(roleid, goods),
        MAIN_ACTION,
      ],
      [funcBtn.equip]: ['装备', ({ roleid }) => this.equipFunc(roleid), MAIN_ACTION],
      [funcBtn.show]: ['展示', this.showFunc],
      [funcBtn.sale]: ['出售', this.saleFunc],
      [funcBtn.comp]: ['合成', this.compFunc],
      [funcBtn.pushInStorage]: ['放入仓库', this.pushInStorageFunc],
      [funcBtn.pullOutStorage]: ['取出仓库', this.pullOutStorageFunc, MAIN_ACTION],
      [funcBtn.pullOutPrayStorage]: ['取出', this.pullOutPrayStorageFunc, MAIN_ACTION],
      [funcBtn.gain_link]: ['获取途径', this.showGainLinks],
      [funcBtn.renew]: ['续费', () => void m.equip_m.openRenewView(goods.id ?? 0, goods.tab_id ?? 0, 0, 0)],
      [funcBtn.advanced]: ['进阶', showClosed],
    };
    // The buttons keep the order of `chosen`, and an action without an entry in the table is left
    // out.
    return chosen.flatMap((action) => {
      const button = buttons[action];
      return button ? [button] : [];
    });
  };

  // ── Actions. Each returns true unless it was refused ──

  readonly equipFunc = (heroId: Id): boolean => {
    const { cur_id } = this.current;
    // The hero is checked first, so if both are missing the player is asked for a hero.
    if (!heroId || !cur_id) return refuse(heroId ? '无此装备' : NO_HERO);
    // The reply is not awaited, so the details close at once and the returned true means only that
    // the request was made.
    void m.equip_m.wear(cur_id, heroId);
    return closeTip();
  };

  /** Opens the server-wide chat with the item attached. */
  readonly showFunc = (): boolean => {
    void m.main_m.openChatView(undefined, chatChannelType.nation, this.current.cur_tabid);
    hideBag();
    return closeTip();
  };

  /** Sells a single item at once; for a larger stack, asks for the quantity. */
  readonly saleFunc = (): boolean => {
    const { cur_id } = this.current;
    if (!this.item?.price) return refuse('不可出售');
    // Clears the quantity left by an earlier action. `saleCurGoods` refuses 0, so nothing can be
    // sold until a new quantity is set.
    this.current.cur_num = 0;
    const count = cur_id ? m.bag_m.getBagItemNumById(cur_id) : 0;
    if (count === 0) return refuse('无此道具');
    if (count > 1) {
      // The quantity stays 0 here, and the dialog opens in selling mode.
      void this.current.showsSelGoodsNumByType(CountMode.sell);
    } else {
      // Has to be set before the next call, which sells `cur_num` pieces.
      this.current.cur_num = 1;
      this.current.saleCurGoods();
    }
    return closeTip();
  };

  readonly compFunc = (): boolean => {
    const { item } = this;
    if (item && m.compose_m) m.compose_m.showComposeUIViewByBagBtn(item);
    else showClosed();
    return closeTip();
  };

  readonly pushInStorageFunc = (): boolean => {
    const { item } = this;
    if (!item) showRefusal('无此道具');
    else if (item.put_entrepot) this.current.pushInStorage();
    return closeTip();
  };

  readonly pullOutStorageFunc = (): boolean => {
    this.current.pullOutStorage();
    return closeTip();
  };

  readonly pullOutPrayStorageFunc = (): boolean => {
    this.current.pullOutPrayStorage();
    return closeTip();
  };

  readonly showGainLinks = (): boolean => {
    const { id, acquire } = this.item ?? {};
    void m.common_popUp_m.showGainLinkUI(m.funcOpen.cache.filterOpenViewIds(acquire), null, id);
    return closeTip();
  };

  /**
   * Looked up anew on each read, so it follows the current item. Code that waits for a reply
   * should keep its own copy, as `showBagBtn` does.
   */
  private get item(): Item | undefined {
    return m.st.GetItemData(this.current.cur_tabid ?? 0);
  }
}

/** Returns the buttons in display order. */
export function bagButtons(item: Item): readonly funcBtn[] {
  const isEquip = item.type === BagItemType.equips;
  // The card's hero is already in the player's possession, the same test by which ItemUse asks for
  // confirmation before using the card.
  const isHeldHero = item.type === BagItemType.roleCard && m.role_m.getMinIndexByRoleId(item.get_heroid ?? 0);
  // Each action is paired with a value that is only tested for being truthy, so a price of 0 or a
  // missing field hides the button. Equipment with a price and `put_entrepot` but nothing else
  // gives equip, sale, pushInStorage.
  const offers: readonly (readonly [funcBtn, unknown])[] = [
    [isEquip ? funcBtn.equip : funcBtn.use, true],
    [funcBtn.show, item.show],
    [funcBtn.sale, item.price],
    [funcBtn.comp, item.compose_ui],
    [funcBtn.pushInStorage, item.put_entrepot],
    [funcBtn.advanced, isHeldHero],
  ];
  return offers.flatMap(([action, isOffered]) => (isOffered ? [action] : []));
}
