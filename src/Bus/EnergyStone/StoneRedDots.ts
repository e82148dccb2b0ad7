import { HOLES, holeKind } from '#src/config/energyStones';
import type { Pair } from '#src/config/rows/Row';
import type { Id, Pt_embed_stone, Pt_energy_stone, Pt_role_energy_stone } from '#src/proto';

type Stone = Tables['cfg_energystone'];

export const stoneRow = (itemId: number): Stone | undefined => m.st.table.cfg_energystone.row(itemId);
export const strengthenRow = (level: number) => m.st.table.cfg_energystoneStrengthen.row(level);

/** An unstrengthened stone is level 1. */
export const levelOf = ({ strong_lv }: Pick<Pt_embed_stone, 'strong_lv'>): number => strong_lv + 1;

/** Returns the unlock row of the hero's next hole. */
export const nextHoleRow = ({ stone_list }: Pt_role_energy_stone) =>
  stone_list.length < HOLES ? m.st.table.cfg_energystoneUnlock.row(stone_list.length - 1) : undefined;

export const isHeld = ([itemId, count]: Pair): boolean => m.bag_m.getBagNumByItemId(itemId) >= count;

/** Whether a worn stone can reach its next level now. */
export function canStrengthen(stone: Pt_embed_stone): boolean {
  const row = stoneRow(stone.item_id);
  const level = levelOf(stone);
  if (!row || level >= row.lv_limit || !strengthenRow(level + 1)) return false;
  return strengthenRow(level)?.cost?.every(isHeld) ?? false;
}

interface Records {
  readonly bag: () => readonly Pt_energy_stone[];
  readonly heroes: () => readonly Pt_role_energy_stone[];
}

/** Red dot checks for the stones, for one hero or for any hero. */
export class StoneRedDots {
  constructor(private readonly records: Records) {}

  /** Returns whether any stone in the bag fits an empty hole. */
  readonly canInsert = (hid?: Id): boolean =>
    this.records.bag().length > 0 &&
    this.some(hid, ({ stone_list }) => {
      const worn = new Set(stone_list.map(({ item_id }) => stoneRow(item_id)?.subclass));
      const offers = this.records.bag().flatMap(({ item_id }) => stoneRow(item_id) ?? []);
      const kinds = new Set(offers.filter(({ subclass }) => !worn.has(subclass)).map(({ part }) => part));
      return stone_list.some(({ id, hole_id }) => !id && kinds.has(holeKind(hole_id)));
    });

  readonly canUnlock = (hid?: Id): boolean =>
    this.some(hid, (record) => nextHoleRow(record)?.unlock_cost.every(isHeld) ?? false);

  readonly canStrengthen = (hid?: Id): boolean => this.some(hid, ({ stone_list }) => stone_list.some(canStrengthen));

  private some(hid: Id | undefined, test: (record: Pt_role_energy_stone) => boolean): boolean {
    return this.records.heroes().some((record) => (hid === undefined || record.hero_id === hid) && test(record));
  }
}
