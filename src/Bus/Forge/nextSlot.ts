import { minBy } from 'es-toolkit';
import type { ForgeSlotCell } from './ForgeSlotCell';
import { strongRow } from './StrongParts';

/** Row of `cfg_general`: the groups of parts that are strengthened together. */
const GROUPS = 66;

const partGroups = (): readonly (readonly number[])[] =>
  (m.st.generalCfgItem(GROUPS)?.value2 ?? []) as readonly (readonly number[])[];

/** Returns -1 for a part that is in no group. */
export const groupOfPart = (part: number): number => partGroups().findIndex((parts) => parts.includes(part));

/**
 * Returns the lowest-level part that `allows` accepts, looking in `firstGroup` first and then everywhere. A cell only
 * counts if it holds a piece whose level is known.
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
