import { sortBy } from 'es-toolkit';
import { Signal } from '#engine';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { isFine } from '#src/framework/network/replies';
import { DateUtil } from '#src/framework/time/DateUtil';
import { BagMsg, type Id, type Pt_GoodsMsg } from '#src/proto';
import type { BagProxy } from './BagProxy';
import { BagItemType, BagLocation, type BagStack } from './bagTypes';
import { ItemStore, isExpired, ShellSort2 } from './ItemStore';
import type { QuickUse } from './QuickUse';

const GAIN_EFFECT = 'uieffect_getgoods';

/** The cfg_general row that holds each store's capacity. */
const capacityRows: Readonly<Record<BagLocation, number>> = {
  [BagLocation.Bag]: 1,
  [BagLocation.Storage]: 2,
  [BagLocation.PrayStorage]: 55,
};

const sumOf = (stacks: readonly BagStack[]): number => stacks.reduce((sum, { num }) => sum + num, 0);

/** Mirrors the player's items. Only server pushes change them. */
export class BagStores {
  /** Emitted with the ids of the items whose stacks have changed. */
  readonly item_num_change = new Signal<[change: readonly [itemIds: readonly number[]]]>();
  readonly bag = new ItemStore();
  readonly storage = new ItemStore();
  readonly prayStorage = new ItemStore();
  /** Ids of the bag's stacks by item id. */
  readonly bagTabIdMap = new Map<number, Id[]>();
  /** Expiry times of timed items, in milliseconds. */
  readonly _activationOverTime = new Map<Id, number>();
  /** The bag contents sent at login, held until the login ends. */
  bag_msg: readonly Pt_GoodsMsg[] | undefined;

  private readonly stores: Readonly<Record<number, ItemStore>> = {
    [BagLocation.Bag]: this.bag,
    [BagLocation.Storage]: this.storage,
    [BagLocation.PrayStorage]: this.prayStorage,
  };
  private isFilled = false;
  /** The stacks that are being used automatically, and whether more has joined them since. */
  private readonly inUse = new Map<Id, boolean>();

  constructor(
    private readonly proxy: BagProxy,
    private readonly quickUse: QuickUse,
  ) {}

  // ── Server updates ──

  /** Stores the item lists sent at login, replacing those of an earlier login. */
  readonly takeLogin = (
    bag: readonly Pt_GoodsMsg[],
    storage: readonly Pt_GoodsMsg[],
    prayStorage: readonly Pt_GoodsMsg[] = [],
  ): void => {
    for (const [location, row] of Object.entries(capacityRows)) {
      this.stores[Number(location)]!.capacity = m.st.generalCfg(row) ?? 0;
    }
    this.storage.clear();
    this.prayStorage.clear();
    this.storeMsg(bag);
    this.initNumByIdStorageMap(storage);
    this.initNumByIdPrayStorageMap(prayStorage);
    if (this.isFilled) this.refill();
  };

  readonly storeMsg = (bag: readonly Pt_GoodsMsg[]): void => {
    this.bag_msg = bag;
    for (const goods of bag) this.updateOverTime(goods);
  };

  /** Fills the bag at the end of the login. */
  readonly initBagNumMap = (bag: readonly Pt_GoodsMsg[] = this.bag_msg ?? []): void => {
    this.bag.open();
    this.bag_msg = undefined;
    this.isFilled = true;
    for (const goods of bag) {
      this.hold(goods);
      if (goods.num > 0) this.offerQuickUse(goods);
    }
    this.bag.sort();
  };

  readonly initNumByIdStorageMap = (goods: readonly Pt_GoodsMsg[]): void => fill(this.storage, goods);
  readonly initNumByIdPrayStorageMap = (goods: readonly Pt_GoodsMsg[] = []): void => fill(this.prayStorage, goods);

  /** Applies a change to one store, shows the gains and uses any auto-use items. */
  readonly gainAllItems = (list: readonly Pt_GoodsMsg[], location: number): void => {
    if (!this.stores[location]) return;
    if (location === BagLocation.PrayStorage && list.at(-1)?.num) m.pray_m.showGetTip(list);
    const risen: Pt_GoodsMsg[] = [];
    const changed: number[] = [];
    for (const goods of list) {
      // What goes into the storage was in the bag before.
      const isGain = location !== BagLocation.Storage && this.getBagItemNumById(goods.id) < goods.num;
      if (this.bag.stacks && isGain) risen.push(goods);
      if (!goods.id) continue;
      this.gainOneItem(goods, location);
      if (location === BagLocation.Bag) this.offerQuickUse(goods);
      changed.push(goods.base_id);
    }
    if (risen.length > 0) this.show_effect_getGoods(risen.map(({ base_id }) => base_id));
    if (changed.length > 0) {
      this.toSortGoods(location);
      this.item_num_change.dispatch([changed]);
    }
    for (const goods of risen) this.useByItself(goods);
  };

  readonly gainOneItem = (goods: Pt_GoodsMsg | undefined, location: number): void => {
    const store = this.stores[location];
    if (!goods || !store) return;
    if (store === this.bag) this.changeBag(goods);
    else if (goods.num > 0) store.put(goods);
    else store.open().delete(goods.id);
  };

  readonly toSortGoods = (location: number): void => this.stores[location]?.sort();

  readonly clearAllPrayStorageItem = (): void => {
    this.prayStorage.clear();
    this.prayStorage.sort();
  };

  /** Requests the expiry time of a timed item. */
  readonly updateOverTime = async ({ id, base_id }: Pt_GoodsMsg): Promise<void> => {
    if (!m.st.GetItemData(base_id)?.activation_time) return;
    const state = await m.equip_m.model?.getEquipsPetProto(id);
    if (state?.is_activity === 1) this._activationOverTime.set(id, DateUtil.steadyTime + state.time * 1000);
  };

  /** In a fight there is no bag button to fly to, and the icons would cross the buttons of the result. */
  readonly show_effect_getGoods = async (itemIds: readonly number[]): Promise<void> => {
    if (m.main_m.curViewState === MainViewState.NONE) return;
    await m.uiMgr.showUI(GAIN_EFFECT);
    m.uiMgr.updateUI(GAIN_EFFECT, itemIds);
  };

  // ── Queries ──

  readonly getNumByTabId = (itemId: number): number => sumOf(this.ofKind(itemId).filter((stack) => !isExpired(stack)));

  /** Includes expired items. */
  readonly getBagNumByItemId = (itemId: number): number =>
    sumOf(this.bagStacks.filter(({ base_id }) => base_id === itemId));

  readonly getBagItemNumById = (id: Id): number => this.bag.stacks?.get(id)?.num ?? 0;

  readonly getBagItemById = (id: Id): BagStack | undefined => this.bag.stacks?.get(id);
  readonly getStorageItemById = (id: Id): BagStack | undefined => this.storage.stacks?.get(id);
  readonly getPrayStorageItemById = (id: Id): BagStack | undefined => this.prayStorage.stacks?.get(id);

  /** Returns a stack of the bag, the storage or the wish storage. */
  readonly getStackById = (id: Id): BagStack | undefined =>
    this.getBagItemById(id) ?? this.getStorageItemById(id) ?? this.getPrayStorageItemById(id);

  readonly getBagItemByItemId = (itemId: number): { readonly id: Id; readonly tab_id: number } | null => {
    const stack = this.bagStacks.find(({ base_id }) => base_id === itemId);
    return stack ? { id: stack.id, tab_id: itemId } : null;
  };

  readonly getItemIdsByTabId = (itemId: number): readonly Id[] | undefined => this.bagTabIdMap.get(itemId);

  readonly getItemGroupByItemGroup = (itemId: number): readonly BagStack[] | null => {
    const stacks = this.ofKind(itemId);
    return stacks.length > 0 ? stacks : null;
  };

  readonly checkItemExitByTabId = (itemId: number): number | undefined => this.bagTabIdMap.get(itemId)?.length;

  /** Returns the bag's equipment for a slot, best first. */
  readonly getBagEquipsByPart = (part: number): readonly BagStack[] | null =>
    this.bag.stacks ? sortBy(this.equipsOf(part), [({ score }) => -score]) : null;

  readonly getBagEquips = (part: number): readonly Id[] => {
    const live = this.equipsOf(part).filter((stack) => !isExpired(stack));
    return ShellSort2(
      live.map(({ id }) => id),
      this.bag.stacks ?? new Map(),
    );
  };

  readonly isOverTime = (id: Id): boolean =>
    (this._activationOverTime.get(id) ?? Number.POSITIVE_INFINITY) < DateUtil.steadyTime;

  // ── Parts ──

  private get bagStacks(): readonly BagStack[] {
    return [...(this.bag.stacks?.values() ?? [])];
  }

  private ofKind(itemId: number): readonly BagStack[] {
    return (this.bagTabIdMap.get(itemId) ?? []).flatMap((id) => this.bag.stacks?.get(id) ?? []);
  }

  private equipsOf(part: number): readonly BagStack[] {
    return this.bagStacks.filter(({ base_id }) => m.st.table.cfg_itemequip.row(base_id)?.parts === part);
  }

  private changeBag(goods: Pt_GoodsMsg): void {
    // Remove it from the pending login list too, which would otherwise restore the old state.
    this.bag_msg = this.bag_msg?.filter(({ id }) => id !== goods.id);
    if (goods.num > 0) {
      this.hold(goods);
      this.updateOverTime(goods);
      return;
    }
    this.bag.open().delete(goods.id);
    const ids = this.bagTabIdMap.get(goods.base_id);
    if (ids)
      this.bagTabIdMap.set(
        goods.base_id,
        ids.filter((id) => id !== goods.id),
      );
  }

  private hold(goods: Pt_GoodsMsg): void {
    this.bag.put(goods);
    const { id, base_id } = goods;
    const ids = this.bagTabIdMap.get(base_id) ?? [];
    if (!ids.includes(id)) ids.push(id);
    this.bagTabIdMap.set(base_id, ids);
  }

  private offerQuickUse({ id, base_id, num }: Pt_GoodsMsg): void {
    if (m.st.GetItemData(base_id)?.use_tips) this.quickUse.addBagUseTipDatMap(base_id, id, num);
  }

  /** Uses a whole stack. What joins it before the reply is used next, since the server would count it twice. */
  private async useByItself({ id, base_id }: Pt_GoodsMsg): Promise<void> {
    const item = m.st.GetItemData(base_id);
    if (!item?.auto_use) return;
    const isGift = item.type === BagItemType.gifts;
    const isWaiting = m.netMgr.isUnanswered(isGift ? BagMsg.UseGoodsProto : BagMsg.REQ_ACTIVE_RIDE_CARD);
    if (isWaiting && this.inUse.has(id)) {
      this.inUse.set(id, true);
      return;
    }
    let isUsed = true;
    do {
      this.inUse.set(id, false);
      const count = this.getBagItemNumById(id);
      if (count === 0) break;
      isUsed = isGift ? await this.proxy.useGift(id, count) : isFine(await this.proxy.useActivate(id, count, base_id));
    } while (isUsed && this.inUse.get(id));
    this.inUse.delete(id);
  }

  /** Rebuilds the bag after a reconnect, because pushes sent while offline were lost. */
  private refill(): void {
    const before = this.stacksByKind();
    this.bag.clear();
    this.bagTabIdMap.clear();
    for (const goods of this.bag_msg ?? []) this.hold(goods);
    this.bag_msg = undefined;
    this.bag.sort();
    this.quickUse.withdrawGone();
    const now = this.stacksByKind();
    const changed = [...new Set([...before.keys(), ...now.keys()])].filter(
      (kind) => before.get(kind) !== now.get(kind),
    );
    if (changed.length > 0) this.item_num_change.dispatch([changed]);
  }

  /** Returns a summary of each item's stacks and counts, for detecting changes. */
  private stacksByKind(): Map<number, string> {
    const kinds = new Map<number, string>();
    for (const { base_id, id, num } of this.bagStacks) kinds.set(base_id, `${kinds.get(base_id) ?? ''} ${id}:${num}`);
    return kinds;
  }
}

function fill(store: ItemStore, list: readonly Pt_GoodsMsg[]): void {
  store.open();
  for (const goods of list) store.put(goods);
  store.sort();
}
