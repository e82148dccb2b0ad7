import type { Key } from '#src/config/ConfigTable';
import type { Pair } from '#src/config/rows/Row';
import { sumById } from '#src/config/sumById';
import type { Id } from '#src/proto';

/** A fashion or a footprint that a hero owns. */
export interface Owned {
  readonly id: number;
  readonly lvl: number;
}

export interface AttributeEntry {
  readonly att_id: number;
  readonly att_value: number;
}
/** An attribute now and after the next step; 0 if it does not apply. */
export interface AttributeStep {
  readonly curAttr: AttributeEntry;
  readonly nextAttr: AttributeEntry;
}
export type SkillEntry = readonly [id: number, level: number, icon: string];
export type NextSkillEntry = readonly [{ readonly id: number; readonly lv: number; readonly icon: string }];

export interface OutfitRow {
  readonly id: number;
  readonly name: string;
  readonly icon: string;
  readonly closet_icon?: string;
  readonly activation_cost?: readonly Pair[];
}
interface LevelRow {
  readonly id: number;
  readonly upgrade_cost?: readonly Pair[];
  readonly skill?: readonly Pair[];
  readonly attributes?: readonly Pair[];
}

/** Access to the table rows and the owned records of one kind of outfit. */
interface OutfitKind<Row extends OutfitRow> {
  /** Prefix of its ids. */
  readonly prefix: string;
  row(id: Key): Row | undefined;
  /** `key` is 1000 × id + level. */
  levelRow(key: number): LevelRow | undefined;
  /** Returns undefined if the hero's record has not arrived. */
  ownedBy(hid: Id): readonly Owned[] | undefined;
}

export const NO_ATTRIBUTE: AttributeEntry = { att_id: 0, att_value: 0 };
export const attributeEntries = (pairs: Iterable<Pair>): AttributeEntry[] =>
  Array.from(pairs, ([att_id, att_value]) => ({ att_id, att_value }));

/** Expired items are counted; the server decides whether they can be used. */
export const isEnough = ([item, count]: Pair): boolean => m.bag_m.getBagNumByItemId(item) >= count;
const isFirstEnough = (cost?: readonly Pair[]): boolean => Boolean(cost?.[0] && isEnough(cost[0]));

/** Returns the rows with the keys prefix + 1, prefix + 2 and so on, up to the first gap. */
export function rowsFrom<Row>(prefix: string, row: (key: string) => Row | undefined): Row[] {
  const rows: Row[] = [];
  for (let found = row(`${prefix}1`); found; found = row(prefix + (rows.length + 1))) rows.push(found);
  return rows;
}

/** Logic shared by fashions and footprints, which heroes own, upgrade and wear. */
export class Outfits<Row extends OutfitRow> {
  constructor(private readonly kind: OutfitKind<Row>) {}

  get rows(): readonly Row[] {
    return rowsFrom(this.kind.prefix, this.kind.row);
  }

  row(id: number): Row | undefined {
    return this.kind.row(id);
  }

  ownedBy(hid: Id): readonly Owned[] | undefined {
    return this.kind.ownedBy(hid);
  }

  owned(hid: Id, id: number): Owned | undefined {
    return this.kind.ownedBy(hid)?.find((entry) => entry.id === id);
  }

  /** Returns the skills of an outfit's first level. */
  firstSkills(id: number): readonly Pair[] {
    return this.kind.levelRow(1000 * id + 1)?.skill ?? [];
  }

  // ── Available actions ──

  hasMaterial(id: number): boolean {
    return isFirstEnough(this.kind.row(id)?.activation_cost);
  }

  isActivatable(hid: Id, { id, activation_cost }: OutfitRow): boolean {
    return !this.owned(hid, id) && isFirstEnough(activation_cost);
  }

  isUpgradable(hid: Id, id: number): boolean {
    return isFirstEnough(this.levelRow(hid, id)?.upgrade_cost);
  }

  canActivate(hid: Id): boolean {
    return this.rows.some((row) => this.isActivatable(hid, row));
  }

  hasRedDot(hid: Id): boolean {
    if (!this.kind.ownedBy(hid)) return false;
    return this.rows.some((row) => this.isActivatable(hid, row) || this.isUpgradable(hid, row.id));
  }

  // ── Bonuses ──

  /** Returns the level row of the hero's outfit, or the row `steps` levels later. */
  levelRow(hid: Id, id: number, steps = 0): LevelRow | undefined {
    const owned = this.owned(hid, id);
    return owned && this.kind.levelRow(1000 * id + owned.lvl + steps);
  }

  attributesOf(hid: Id, id: number): AttributeEntry[] {
    return attributeEntries(this.levelRow(hid, id)?.attributes ?? []);
  }

  allAttributes(hid: Id): AttributeEntry[] {
    const pairs = (this.kind.ownedBy(hid) ?? []).flatMap(({ id }) => this.levelRow(hid, id)?.attributes ?? []);
    return attributeEntries(sumById(pairs));
  }

  skills(hid: Id, id: number): SkillEntry[] | undefined {
    return this.levelRow(hid, id)?.skill?.map(([skill, level]) => [skill, level, skillIcon(skill)]);
  }

  nextSkills(hid: Id, id: number): NextSkillEntry[] | undefined {
    return this.levelRow(hid, id, 1)?.skill?.map(([skill, lv]) => [{ id: skill, lv, icon: skillIcon(skill) }]);
  }

  level(hid: Id, id: number): (readonly [row: number, level: number])[] | undefined {
    const row = this.levelRow(hid, id);
    return row && [[row.id, row.id % 1000]];
  }

  nextLevel(hid: Id, id: number): (readonly [{ readonly id: number; readonly lv: number }])[] | undefined {
    const row = this.levelRow(hid, id, 1);
    return row && [[{ id: row.id, lv: row.id % 1000 }]];
  }

  upgradeCost(hid: Id, id: number): readonly Pair[] | undefined {
    return this.levelRow(hid, id)?.upgrade_cost;
  }

  /** Returns each attribute's current and next value. */
  steps(hid: Id, id: number): AttributeStep[] | undefined {
    const next = attributeEntries(this.levelRow(hid, id, 1)?.attributes ?? []);
    return (
      this.owned(hid, id) &&
      this.attributesOf(hid, id).map((curAttr, i) => ({ curAttr, nextAttr: next[i] ?? NO_ATTRIBUTE }))
    );
  }
}

const skillIcon = (id: number): string => m.st.getSkillItem(id)?.icon ?? '';
