import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { BagProxy } from './BagProxy';
import { BagStores } from './BagStores';
import { BAG_PAGE, BagLocation, BagPopType } from './bagTypes';
import { BAG_WINDOW, bagViews, registerBagWindow } from './bagWindow';
import { CurrentItem } from './CurrentItem';
import { ItemActions } from './ItemActions';
import { ItemUse } from './ItemUse';
import { QuickUse } from './QuickUse';

declare global {
  interface Modules {
    bag_m: BagModule;
  }
}

/** Maps the place an item popup was opened from to its item store. */
const locations: Readonly<Partial<Record<BagPopType, BagLocation>>> = {
  [BagPopType.bagPop]: BagLocation.Bag,
  [BagPopType.storagePop]: BagLocation.Storage,
  [BagPopType.prayStoragePop]: BagLocation.PrayStorage,
};

/**
 * The player's items. The server owns them and pushes every change; this manager counts, sorts and uses them.
 *
 * ```ts
 * const isEnough = m.bag_m.getNumByTabId(itemId) >= cost;
 * m.bag_m.item_num_change.add(([itemIds]) => redraw(itemIds), this);
 * ```
 */
@Injectable(moduleInjector)
export class BagModule extends Module {
  static override readonly _name = 'bag_m';

  readonly model = new BagProxy();
  private readonly quickUse = new QuickUse();
  private readonly stores = new BagStores(this.model, this.quickUse);
  private readonly current = new CurrentItem(this.model);
  private readonly use = new ItemUse(this.model, this.current);
  private readonly actions = new ItemActions(this.current, this.use);

  override afterStart(): void {
    registerBagWindow();
  }

  /** Registers the views and listens to the server's item pushes. */
  initModule(): void {
    for (const view of bagViews) m.uiMgr.registUI(view);
    this.model.onReviceStorageAndBagData();
    this.model.onReviceGoodsChange();
  }

  readonly showBag = () => m.common_tab.showETabViewByType(BAG_WINDOW, BAG_PAGE);

  // ── Server updates ──

  readonly takeLogin = this.stores.takeLogin;
  readonly storeMsg = this.stores.storeMsg;
  readonly initBagNumMap = this.stores.initBagNumMap;
  readonly initNumByIdStorageMap = this.stores.initNumByIdStorageMap;
  readonly initNumByIdPrayStorageMap = this.stores.initNumByIdPrayStorageMap;
  readonly gainAllItems = this.stores.gainAllItems;
  readonly gainOneItem = this.stores.gainOneItem;
  readonly toSortGoods = this.stores.toSortGoods;
  readonly clearAllPrayStorageItem = this.stores.clearAllPrayStorageItem;
  readonly updateOverTime = this.stores.updateOverTime;
  /** Flies the icons of gained items into the bag. */
  readonly show_effect_getGoods = this.stores.show_effect_getGoods;

  // ── Bag counts. Expired items are only included where stated ──

  /** Emitted after every change with the affected item ids: `([itemIds]) => …` */
  readonly item_num_change = this.stores.item_num_change;
  /** Returns how many of an item the player has, excluding expired ones. */
  readonly getNumByTabId = this.stores.getNumByTabId;
  /** Like `getNumByTabId`, but includes expired items. */
  readonly getBagNumByItemId = this.stores.getBagNumByItemId;
  readonly getBagItemNumById = this.stores.getBagItemNumById;
  readonly checkItemExitByTabId = this.stores.checkItemExitByTabId;

  // ── Stacks ──

  readonly getBagItemById = this.stores.getBagItemById;
  readonly getStorageItemById = this.stores.getStorageItemById;
  readonly getPrayStorageItemById = this.stores.getPrayStorageItemById;
  readonly getStackById = this.stores.getStackById;
  readonly getBagItemByItemId = this.stores.getBagItemByItemId;
  readonly getItemIdsByTabId = this.stores.getItemIdsByTabId;
  readonly getItemGroupByItemGroup = this.stores.getItemGroupByItemGroup;
  /** Returns the bag's equipment for a slot, best first, including expired pieces. */
  readonly getBagEquipsByPart = this.stores.getBagEquipsByPart;
  readonly getBagEquips = this.stores.getBagEquips;
  readonly isOverTime = this.stores.isOverTime;
  readonly getAllBagGoodsId = () => this.sortedBagGoods;
  readonly getAllStorageGoodsId = () => this.sortedStorageGoods;
  readonly getAllPrayStorageGoodsId = () => this.sortedPrayStorageGoods;

  get bagNumByIdMap() {
    return this.stores.bag.stacks;
  }
  get storageNumByIdMap() {
    return this.stores.storage.stacks;
  }
  get prayStorageNumByIdMap() {
    return this.stores.prayStorage.stacks;
  }
  get bagTabIdMap() {
    return this.stores.bagTabIdMap;
  }

  // Stack ids in display order. Observable, so views that read it redraw on change.
  get sortedBagGoods() {
    return this.stores.bag.sorted;
  }
  get sortedStorageGoods() {
    return this.stores.storage.sorted;
  }
  get sortedPrayStorageGoods() {
    return this.stores.prayStorage.sorted;
  }

  get _BagUpperLimit(): number {
    return this.stores.bag.capacity;
  }
  get _StorageUpperLimit(): number {
    return this.stores.storage.capacity;
  }
  get _PrayStorageUpperLimit(): number {
    return this.stores.prayStorage.capacity;
  }

  // ── The item that is open ──

  /** Shows the details of an owned item, with the actions available where it is stored. */
  readonly showDetail = this.actions.showDetail;
  readonly setCurBagPopData = this.current.setCurBagPopData;
  readonly showBagPop = this.current.showBagPop;
  readonly showsSelGoodsNumByType = this.current.showsSelGoodsNumByType;
  readonly showNselOne = this.current.showNselOne;

  readonly setCurGoodId = this.current.setCurGoodId;
  readonly getCurGoodId = this.current.getCurGoodId;
  readonly getCur_tabid = () => this.current.cur_tabid;
  readonly getCur_num = () => this.current.cur_num;
  setCur_num(count: number): void {
    this.current.cur_num = count;
  }
  readonly getCurDrop_id = () => this.current.drop_id;
  setCurDrop_id(dropId: number): void {
    this.current.drop_id = dropId;
  }
  readonly getCur_bagPopType = () => this.current.cur_bagPopType;
  readonly getHadShowOverTime = () => this.current.hadShowOverTime;
  setHadShowOverTime(isShown: boolean): void {
    this.current.hadShowOverTime = isShown;
  }
  get popBtns() {
    return this.current.popBtns;
  }
  /** Whether the count dialog uses or sells. */
  get selectType() {
    return this.current.func_type;
  }

  /** Re-sorts the store that holds the open item, after that item has expired. */
  readonly refreshBagOrStorage = (): void => {
    const popType = this.current.cur_bagPopType;
    const location = popType === undefined ? undefined : locations[popType];
    if (location) this.toSortGoods(location);
  };

  readonly saleCurGoods = this.current.saleCurGoods;
  readonly pushInStorage = this.current.pushInStorage;
  readonly pullOutStorage = this.current.pullOutStorage;
  readonly pullOutPrayStorage = this.current.pullOutPrayStorage;
  readonly useCurGoods = this.current.useCurGoods;
  readonly arrangeBag = this.model.cleanBagProto;

  // ── Item button actions ──

  readonly showBagBtn = this.actions.showBagBtn;
  readonly showStorageBtn = this.actions.showStorageBtn;
  readonly showPrayStorageBtn = this.actions.showPrayStorageBtn;
  readonly showComposeBtn = this.actions.showComposeBtn;
  readonly equipFunc = this.actions.equipFunc;
  readonly showFunc = this.actions.showFunc;
  readonly saleFunc = this.actions.saleFunc;
  readonly compFunc = this.actions.compFunc;
  readonly pushInStorageFunc = this.actions.pushInStorageFunc;
  readonly pullOutStorageFunc = this.actions.pullOutStorageFunc;
  readonly pullOutPrayStorageFunc = this.actions.pullOutPrayStorageFunc;
  readonly showGainLinks = this.actions.showGainLinks;

  // ── Use ──

  readonly useBagItem = this.use.useBagItem;
  readonly useGift = this.use.useGift;
  readonly checkUseLevel = this.use.checkUseLevel;

  // ── New items that can be used at once ──

  readonly addBagUseTipDatMap = this.quickUse.addBagUseTipDatMap;
  readonly getTopEasyData = this.quickUse.getTopEasyData;
  readonly deleteEasyList = this.quickUse.deleteEasyList;
  get bagEasyList() {
    return this.quickUse.bagEasyList;
  }
}
