import type { Id, Pt_EquipList } from '#src/proto';
import type { HeroTeam } from './HeroTeam';

/** Answers what the player's heroes wear. */
export class HeroEquipment {
  constructor(private readonly team: HeroTeam) {}

  readonly getRoleEquipById = (hid: Id): readonly Pt_EquipList[] | null => this.team.getRoleById(hid)?.equips ?? null;
  readonly getRoleEquipBySlot = (hid: Id | undefined, pos: number): Pt_EquipList | null =>
    this.team.getRoleById(hid)?.equips?.find((equip) => equip.pos === pos) ?? null;
  readonly getEquipingIdByPos = (hid: Id, pos: number): number | undefined =>
    this.getRoleEquipBySlot(hid, pos)?.item_id;

  /** Of the shown hero. */
  readonly getRoleEquipByPos = (pos: number): Id | undefined => this.ofShown(pos)?.id;
  /** Of the shown hero. */
  readonly getRoleEqSuperAttrById = (pos: number) => this.ofShown(pos)?.att_list;
  /** Of the shown hero. */
  readonly getRoleEqSuperAttrNumById = (): number | undefined => this.team.getRoleById(this.team.curHid)?.superNum;

  readonly getAllRoleEquips = (): readonly Pt_EquipList[] =>
    this.team.getRolesArr().flatMap(({ equips }) => equips ?? []);
  /** All worn pieces of an item. */
  readonly getRoleIsEquip = (itemId?: number): readonly Pt_EquipList[] =>
    this.getAllRoleEquips().filter(({ item_id }) => item_id === itemId);

  /** The last hero that wears the item, else the shown one. */
  readonly getHeroIdByItemId = (itemId?: number): Id | undefined =>
    this.team.getRolesArr().findLast((hero) => wears(hero, itemId))?.h_id ?? this.team.curHid;

  /** The first hero that could put the item on; 0 for none. */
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
