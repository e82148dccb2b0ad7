import type { Id, Pt_EquipList } from '#src/proto';
import type { HeroTeam } from './HeroTeam';

/** Queries about the equipment that the player's heroes wear. */
export class HeroEquipment {
  constructor(private readonly team: HeroTeam) {}

  readonly getRoleEquipById = (hid: Id): readonly Pt_EquipList[] | null => this.team.getRoleById(hid)?.equips ?? null;
  readonly getRoleEquipBySlot = (hid: Id | undefined, pos: number): Pt_EquipList | null =>
    this.team.getRoleById(hid)?.equips?.find((equip) => equip.pos === pos) ?? null;
  readonly getEquipingIdByPos = (hid: Id, pos: number): number | undefined =>
    this.getRoleEquipBySlot(hid, pos)?.item_id;

  /** Returns the id of the piece that the shown hero wears in a slot. */
  readonly getRoleEquipByPos = (pos: number): Id | undefined => this.ofShown(pos)?.id;
  /** Returns the attributes of the piece that the shown hero wears in a slot. */
  readonly getRoleEqSuperAttrById = (pos: number) => this.ofShown(pos)?.att_list;
  /** Returns the number of superior attributes that the shown hero wears. */
  readonly getRoleEqSuperAttrNumById = (): number | undefined => this.team.getRoleById(this.team.curHid)?.superNum;

  readonly getAllRoleEquips = (): readonly Pt_EquipList[] =>
    this.team.getRolesArr().flatMap(({ equips }) => equips ?? []);
  /** Returns all worn pieces with this item id. */
  readonly getRoleIsEquip = (itemId?: number): readonly Pt_EquipList[] =>
    this.getAllRoleEquips().filter(({ item_id }) => item_id === itemId);

  /** Returns the last hero that wears the item, or else the shown hero. */
  readonly getHeroIdByItemId = (itemId?: number): Id | undefined =>
    this.team
      .getRolesArr()
      .filter((hero) => wears(hero, itemId))
      .at(-1)?.h_id ?? this.team.curHid;

  /** Returns the first hero that doesn't wear the item yet, or 0. */
  readonly getHasPowerEquipByItemId = (itemId?: number): Id =>
    (itemId && this.team.getLineUp().find((hero) => hero.equips && !wears(hero, itemId))?.h_id) || 0;

  readonly setRoleSlotForgeLevel = (hid: Id, pos: number, level: number): void => {
    const worn = this.getRoleEquipBySlot(hid, pos);
    if (worn) worn.strg_num = level;
  };

  private ofShown(pos: number): Pt_EquipList | null {
    return this.getRoleEquipBySlot(this.team.curHid, pos);
  }
}

const wears = ({ equips }: { readonly equips?: readonly Pt_EquipList[] }, itemId?: number): boolean =>
  equips?.some(({ item_id }) => item_id === itemId) ?? false;
