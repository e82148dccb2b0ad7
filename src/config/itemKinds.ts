/** Item types that need special handling: column `type` of cfg_item. */
export enum ItemType {
  Gift = 1,
  Equipment = 2,
  /** A shard of another item. */
  Chip = 5,
  /** Activates a head frame. */
  HeadFrame = 6,
  MountCard = 7,
  EnergyStone = 9,
  TowerTicket = 11,
  Reagent = 12,
  /** Kept in the purse instead of the bag. Its id is that of the currency. */
  Currency = 13,
  TalentStone = 15,
  ArmourPart = 16,
  /** Grants an extra neutral boss challenge. */
  NeutralTicket = 34,
}

/** A hero's equipment slots: column `parts` of cfg_itemequip. */
export enum EquipPart {
  Pet = 1,
  Mecha = 7,
}
