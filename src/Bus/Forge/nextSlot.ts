import { minBy } from 'es-toolkit';
import type { ForgeSlotCell } from './ForgeSlotCell';
import { strongRow } from './StrongParts';

/** Parts that are strengthened together, in a row of `cfg_general`. */
const GROUPS = 66;

const partGroups = (): readonly (readonly number[])[] =>
  (m.st.generalCfgItem(GROUPS)?.value2 ?? []) as readonly (readonly number[])[];

/** -1 for a part that belongs to none. */
export const groupOfPart = (part: number): number => partGroups().findIndex((parts) => parts.includes(part));

/**
 * The part with the lowest level among those that `allows` lets through, first within a group, then anywhere. A cell
 * counts when it holds a piece whose level is known.
 */
export function nextPart(
  cellOf: (part: number) => ForgeSlotCell | undefined,
  firstGroup: number,
  allows: (part: number) => boolean,
): number | undefined {
  const lowest = (parts: readonly number[]): number | undefined => {
    const candidates = parts.flatMap((part) => {
      const cell = cellOf(part);
      const row = cell?.itemId ? strongRow(cell.strongId) : undefined;
      return row && allows(part) ? [{ part, level: row.lv }] : [];
    });
    return minBy(candidates, ({ level }) => level)?.part;
  };
  return lowest(partGroups()[firstGroup] ?? []) ?? lowest(partGroups().flat());
}
