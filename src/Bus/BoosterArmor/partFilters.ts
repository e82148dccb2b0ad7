/*
 * Filters part rows and bag parts by suit and rank, and builds the menus from which those filters
 * are chosen. Menus and filters read the same two rule arrays, and the position in the array is
 * the link between them: entry 0 is the one for all, and entry n stands for rule n - 1.
 */
import { groupBy, sortBy } from 'es-toolkit';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import type { Pt_ArmorEquip } from '#src/proto';
import { type PartRow, partRow, type SuitRow, suitRows } from './BoosterArmorConst';

/**
 * The order decides which menu entry means which suit, so the menu and `hasSuit` both follow a
 * change here.
 */
export const filter_rule_suit = [1000, 1010, 1020, 1040, 1050, 1060, 1070, 1080] as const;
export const filter_rule_level = [0, 1, 2, 3] as const;

// `index` is the menu entry's index minus one, so -1 matches everything.

const hasSuit = ({ type }: PartRow, index: number): boolean =>
  index < 0 || type.includes(filter_rule_suit[index] ?? filter_rule_suit.at(-1)!);

/**
 * Each level is a range that excludes its lower bound. Index 1 takes 1 and 2 from the array and
 * keeps rank 2, while index 3 finds no upper bound and keeps all ranks above 3.
 */
function hasRank({ rank }: PartRow, index: number): boolean {
  if (index < 0) return true;
  const [above = filter_rule_level.at(-1)!, to = Number.POSITIVE_INFINITY] = filter_rule_level.slice(index);
  return rank > above && rank <= to;
}

export const part_filter = (suit: number, level: number, rows: readonly PartRow[]): PartRow[] =>
  rows.filter((row) => hasSuit(row, suit) && hasRank(row, level));

export const part_repository = (suit: number, level: number): PartRow[] =>
  part_filter(suit, level, [...m.st.table.cfg_armorEquip.rows.values()]);

export const part_bag = (suit: number, parts: readonly Pt_ArmorEquip[]): Pt_ArmorEquip[] =>
  parts.filter(({ config_id }) => {
    // A part whose config has no row is left out, even when the filter matches everything.
    const row = partRow(config_id);
    return row && hasSuit(row, suit);
  });

/** Returns the levels of each suit, lowest first, by ascending suit type. */
export const getOppoSuitCfg = (): Record<number, SuitRow[]> =>
  groupBy(sortBy(suitRows(), ['type_lv']), ({ type }) => type);

export const suitMenu = (): string[] => [
  text(LanguageId.ARMOR_FILTER_ALL),
  ...filter_rule_suit.map((type) => m.st.getArmorSuitByType(type, 1)?.name ?? ''),
];

/**
 * The first rule is only a lower bound and gets no entry. The rules 0 to 3 thus give five entries:
 * all, 1, 2, 3 and above 3.
 */
export const levelMenu = (): string[] => [
  text(LanguageId.ARMOR_FILTER_ALL),
  ...filter_rule_level.slice(1).map((rank) => text(LanguageId.ARMOR_FILTER_UPGRADE, rank)),
  text(LanguageId.ARMOR_FILTER_UPGRADE_ABOVE, filter_rule_level.at(-1)!),
];
