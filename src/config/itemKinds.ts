/** Kinds of items that are treated in a way of their own: column `type` of cfg_item. */
export enum ItemType {
  Gift = 1,
  Equipment = 2,
  /** A piece of something. */
  Chip = 5,
  /** Activates a head frame. */
  HeadFrame = 6,
  EnergyStone = 9,
  TalentStone = 15,
  ArmourPart = 16,
  /** Adds a challenge of the neutral bosses. */
  NeutralTicket = 34,
}

/** Places of a hero's equipment: column `parts` of cfg_itemequip. */
export enum EquipPart {
  Pet = 1,
  Mecha = 7,
}
