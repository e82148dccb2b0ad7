/*
 * Answers, as booleans, whether a red dot is due because a part can be inserted, replaced or
 * composed. A check on a slot asks for a fitting spare in the bag, and the checks on a hero and on
 * the whole stock repeat it over their slots and heroes. Composing is judged by comparing a count
 * of parts with the need in the part's row. Nothing is cached: slots, bag and selection are read
 * on each call, so a dot is right only if it is asked for again after they change.
 */
import { countBy } from 'es-toolkit';
import { isUpgradeOf } from '#src/config/boosterArmor';
import type { Id, Pt_ArmorEquip, Pt_PosArmorEquip as Slot } from '#src/proto';
import { partRow } from './BoosterArmorConst';
import type { PartStock, Selection } from './PartStock';

/**
 * A config without a row, or with a `need_num` of 0, is not composable whatever the count. With a
 * need of 3, a count of 2 gives false and 3 gives true.
 */
function isEnough(configId: number, count: number): boolean {
  const needed = partRow(configId)?.need_num;
  return needed ? count >= needed : false;
}

/** The red dots of the booster armour. */
export class PartDots {
  constructor(
    private readonly stock: PartStock,
    private readonly selection: Selection,
  ) {}

  // ── Inserting and replacing ──

  readonly hasCanInsertByPart = ({ flag, config_id }: Slot, hid = this.selection.hid): boolean =>
    flag && !config_id && this.hasSpareFor(hid, () => true);

  readonly hasCanReplaceByPart = ({ config_id }: Slot, hid = this.selection.hid): boolean =>
    config_id !== 0 && this.hasSpareFor(hid, (spare) => isUpgradeOf(spare, config_id));

  /**
   * The arrow matters: handed to `some` directly, the slot check would take the array index as its
   * second parameter, `hid`.
   */
  readonly hasCanInsertByHid = (hid: Id): boolean =>
    this.stock.slotsOf(hid).some((slot) => this.hasCanInsertByPart(slot, hid));

  readonly hasCanReplaceByHid = (hid: Id): boolean =>
    this.stock.slotsOf(hid).some((slot) => this.hasCanReplaceByPart(slot, hid));

  readonly hasCanInsertBoosterArmor = (): boolean => this.stock.heroIds().some(this.hasCanInsertByHid);
  readonly hasCanReplaceBoosterArmor = (): boolean => this.stock.heroIds().some(this.hasCanReplaceByHid);

  readonly hasCanReplaceByPartIdSelect = (configId: number): boolean =>
    configId > this.selection.configId && !this.stock.isCurEquiped(configId);

  readonly hasCanReplaceByPartSelect = ({ config_id }: Pt_ArmorEquip): boolean =>
    this.hasCanReplaceByPartIdSelect(config_id);

  // ── Composing ──

  /** The result goes into the slot, so the hero must not wear its like already. */
  readonly hasCanComposeByPart = ({ config_id }: Slot): boolean =>
    this.canCompose(config_id) && !this.stock.isCurEquiped(config_id + 1);
  readonly hasCanComposeBoosterArmorBag = (): boolean => this.canCompose(this.selection.configId);
  readonly hasCanComposeBoosterArmorRole = (): boolean => this.canComposeWith(this.stock.heroIds());
  readonly hasCanComposeByHid = (hid: Id): boolean => this.canComposeWith([hid]);

  /**
   * `Object.entries` yields the config ids as strings, hence the `Number`. Worn parts are not
   * counted here.
   */
  readonly hasCanOneKeyComposeBoosterArmorBag = (): boolean =>
    Object.entries(countBy(this.stock.getBagParts(), ({ config_id }) => config_id)).some(([configId, count]) =>
      isEnough(Number(configId), count),
    );

  // ── Pages ──

  readonly showBoosterArmorDot = (): boolean => this.hasCanInsertBoosterArmor() || this.hasCanReplaceBoosterArmor();
  readonly showArmorBagDot = (): boolean => this.hasCanOneKeyComposeBoosterArmorBag();

  /** Whether the bag holds a fitting part that the hero does not wear. */
  private hasSpareFor(hid: Id, fits: (configId: number) => boolean): boolean {
    // These three can be taken off the stock because they are arrow function fields and keep their
    // `this`.
    const { getBagParts, isCurEquiped, slotsOf } = this.stock;
    return getBagParts().some(({ config_id }) => fits(config_id) && !isCurEquiped(config_id, slotsOf(hid)));
  }

  private canCompose(configId: number): boolean {
    return isEnough(configId, this.stock.getPartBagItemNumByConfigId(configId));
  }

  /** Worn parts count only while the bag holds none of the selected config. */
  private canComposeWith(heroIds: readonly Id[]): boolean {
    const { configId } = this.selection;
    const worn = heroIds.flatMap(this.stock.slotsOf).filter(({ config_id }) => config_id === configId);
    // The two counts are not added up. With a need of 3, two in the bag and one worn give 2 and no
    // dot.
    return isEnough(configId, this.stock.getPartBagItemNumByConfigId(configId) || worn.length);
  }
}
