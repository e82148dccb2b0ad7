/*
 * Keeps the equipped parts by hero and the unequipped parts by id, and sends the requests that
 * change them. Each request waits for its reply, and the maps are touched only once it was
 * accepted. Full replies replace the bag, while single actions move one part between bag and slot.
 * Parts pushed by the server are stored first and then reported to the listener.
 */
import { onPush } from '#src/framework/network/onPush';
import { askFor } from '#src/framework/network/replies';
import { ArmorMsg, type Id, type Pt_ArmorEquip, type Pt_PosArmorEquip, type Pt_RoleArmorEquipList } from '#src/proto';

/**
 * Told about pushed parts once they are in the bag.
 */
interface Listener {
  onNewBoosterArmorRemind(parts: readonly Pt_ArmorEquip[]): void;
}

/** The client's copy of the heroes' slots and of the part bag. A refused request shows its reason and changes nothing. */
export class BoosterArmorModel {
  private readonly partItemMap = new Map<Id, Pt_RoleArmorEquipList>();
  /** Parts in the order they were received. */
  private readonly partBagMap = new Map<Id, Pt_ArmorEquip>();
  private listener: Listener | undefined;

  getPartMap(): ReadonlyMap<Id, Pt_RoleArmorEquipList> {
    return this.partItemMap;
  }

  getBagMap(): ReadonlyMap<Id, Pt_ArmorEquip> {
    return this.partBagMap;
  }

  setListener(listener: Listener): void {
    // Subscribes to the push on the first call alone. Later calls just swap the listener, so a
    // push is not handled twice.
    if (!this.listener) this.listenHasNewPart();
    this.listener = listener;
  }

  async reqAllHerosBoosterArmorInfo(): Promise<boolean> {
    const reply = await askFor(ArmorMsg.REQ_ALL_ARMOR_INFO, { id: 1 });
    if (reply) this.storeHeroes(reply.hero_pos_list);
    return Boolean(reply);
  }

  async reqBoosterArmorBagInfo(): Promise<boolean> {
    const reply = await askFor(ArmorMsg.REQ_ARMOR_BAG_INFO, { id: 1 });
    if (reply) this.replaceBag(reply.armor_list);
    return Boolean(reply);
  }

  /** The server pushes the part that was in the slot before. */
  async reqEquipBoosterArmor(hero_id: Id, index_id: number, armor_id: Id = 0): Promise<boolean> {
    // Read from the bag before the part is removed from it. An id that is not in the bag gives 0.
    const config_id = this.partBagMap.get(armor_id)?.config_id ?? 0;
    if (!(await askFor(ArmorMsg.REQ_INSTALL_ARMOR_PART, { hero_id, index_id, armor_id }))) return false;
    this.partBagMap.delete(armor_id);
    this.fillSlot(hero_id, index_id, { armor_id, config_id });
    return true;
  }

  async reqTakeOffBoosterArmor(hero_id: Id, index_id: number): Promise<boolean> {
    const reply = await askFor(ArmorMsg.REQ_ARMOR_TAKE_OFF, { hero_id, index_id });
    if (!reply) return false;
    // The reply is the removed part itself, which goes back into the bag before its slot is
    // emptied.
    this.storeParts([reply]);
    this.fillSlot(hero_id, index_id, { armor_id: 0, config_id: 0 });
    return true;
  }

  /** Returns the new part, or undefined after a refusal. */
  async reqComposeBoosterArmor(armor_id: readonly Id[]): Promise<Pt_ArmorEquip | undefined> {
    const reply = await askFor(ArmorMsg.REQ_ARMOR_COMPOSE, { armor_id: [...armor_id] });
    if (!reply) return undefined;
    // The parts used up leave the bag before the new one is added.
    for (const id of armor_id) this.partBagMap.delete(id);
    this.storeParts([reply]);
    return reply;
  }

  async reqBoosterArmorOneKeyInstall(): Promise<boolean> {
    const reply = await askFor(ArmorMsg.REQ_ONEKEY_INSTALL, { id: 1 });
    if (!reply) return false;
    // Updates the heroes in the reply and keeps any others, whereas the bag below is replaced as a
    // whole.
    this.storeHeroes(reply.hero_pos_list);
    this.replaceBag(reply.armor_list);
    return true;
  }

  /** Returns the new parts, or undefined after a refusal. */
  async reqBoosterArmorOneKeyCompose(): Promise<readonly Pt_ArmorEquip[] | undefined> {
    const reply = await askFor(ArmorMsg.REQ_ONEKEY_COMPOSE, { id: 1 });
    // The full bag already contains the new parts; add_list just tells the caller which ones they
    // are.
    if (reply) this.replaceBag(reply.armor_list);
    return reply?.add_list;
  }

  private listenHasNewPart(): void {
    onPush(ArmorMsg.ON_NEW_PART_GOT, ({ armor_list }) => {
      this.storeParts(armor_list);
      this.listener?.onNewBoosterArmorRemind(armor_list);
    });
  }

  private storeHeroes(heroes: readonly Pt_RoleArmorEquipList[]): void {
    for (const hero of heroes) this.partItemMap.set(hero.hero_id, hero);
  }

  private storeParts(parts: readonly Pt_ArmorEquip[]): void {
    // Stores a new object with the two fields. An id already in the map keeps its place in the
    // order.
    for (const { armor_id, config_id } of parts) this.partBagMap.set(armor_id, { armor_id, config_id });
  }

  private replaceBag(parts: readonly Pt_ArmorEquip[]): void {
    this.partBagMap.clear();
    this.storeParts(parts);
  }

  private fillSlot(
    heroId: Id,
    index: number,
    { armor_id, config_id }: Pick<Pt_PosArmorEquip, keyof Pt_ArmorEquip>,
  ): void {
    // Changes the slot in place, inside the hero's stored record. An unknown hero or slot is
    // ignored.
    const slot = this.partItemMap.get(heroId)?.pos_list.find(({ index_id }) => index_id === index);
    if (!slot) return;
    slot.armor_id = armor_id;
    slot.config_id = config_id;
  }
}
