/*
 * Holds the player's selection and answers queries on worn parts and the bag from the model's two
 * maps. The queries keep no copy between calls, so they follow the model as it changes. Those on
 * worn parts mostly mean the hero in `Selection.hid`, which has to be set before they are called.
 * They are arrow function fields, so callers may pass them on as callbacks.
 */
import { sortBy, sumBy } from 'es-toolkit';
import { countOfSuit, familyOf, reachedLevels } from '#src/config/boosterArmor';
import type { Id, Pt_ArmorEquip, Pt_PosArmorEquip } from '#src/proto';
import { type PartRow, partRow, suitRow, suitRows } from './BoosterArmorConst';
import type { BoosterArmorModel } from './BoosterArmorModel';

/** The player's current selection, shared between the views. */
export class Selection {
  hid: Id = 0;
  /** Slot number, from 1. */
  index = 0;
  configId = 0;
  /** 0 for an empty slot. */
  partId: Id = 0;
  /** The level-1 row of a suit. */
  suitId = 0;
  isFromSelectTip = false;
}

/** Queries on the equipped parts and the part bag. */
export class PartStock {
  constructor(
    private readonly model: BoosterArmorModel,
    private readonly selection: Selection,
  ) {}

  // ── Slots ──

  readonly slotsOf = (hid: Id): readonly Pt_PosArmorEquip[] => this.model.getPartMap().get(hid)?.pos_list ?? [];
  readonly heroIds = (): Id[] => [...this.model.getPartMap().keys()];
  readonly getCurEquipedParts = (): Pt_PosArmorEquip[] => sortBy(this.slotsOf(this.selection.hid), ['index_id']);

  /**
   * Compares configs, not single parts. A `configId` of 0 matches an empty slot, so callers should
   * ask about real parts.
   */
  readonly isCurEquiped = (configId: number, slots = this.slotsOf(this.selection.hid)): boolean =>
    slots.some(({ config_id }) => config_id === configId);

  readonly isCurIndexEquiped = (index: number): boolean =>
    this.slotsOf(this.selection.hid).some(({ index_id, config_id }) => index_id === index && config_id !== 0);

  /** How many of the current hero's parts count for the suit of a row of `cfg_armorSuit`. */
  readonly getSuitPartNum = (suitId: number): number => countOfSuit(this.worn, suitRow(suitId)?.type ?? 0);

  /**
   * Adds the scores of the suit levels reached to those of the worn parts. Parts scoring 100 and
   * 50 with one reached level of 30 give 180, and a row without a score counts as 0.
   */
  readonly getCurEquipedScore = (): number => {
    const { worn } = this;
    return sumBy([...worn, ...reachedLevels(worn, suitRows())], ({ score = 0 }) => score);
  };

  /**
   * `flatMap` drops the slots whose config has no row, because an empty array adds nothing to the
   * result.
   */
  private get worn(): PartRow[] {
    return this.slotsOf(this.selection.hid).flatMap(({ config_id }) => partRow(config_id) ?? []);
  }

  // ── The bag ──

  readonly getBagParts = (): Pt_ArmorEquip[] => [...this.model.getBagMap().values()];
  readonly getAllPartStorageGoodsId = (): Id[] => [...this.model.getBagMap().keys()];
  readonly getPartBagItemById = (armorId: Id): Pt_ArmorEquip | undefined => this.model.getBagMap().get(armorId);

  readonly getPartBagItemsByConfigId = (configId: number): Pt_ArmorEquip[] =>
    this.getBagParts().filter(({ config_id }) => config_id === configId);

  readonly getPartBagItemNumByConfigId = (configId: number): number => this.getPartBagItemsByConfigId(configId).length;

  /**
   * Compares families, so parts with another config id count too if `familyOf` puts them together.
   */
  readonly getPartBagSameItemsByConfigId = (configId: number): Pt_ArmorEquip[] =>
    this.getBagParts().filter(({ config_id }) => familyOf(config_id) === familyOf(configId));
}
