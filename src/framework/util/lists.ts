/** Removes duplicates, keeping first occurrences. Values are compared as strings. */
export function distinct<T>(list: readonly T[]): T[] {
  const byText = new Map<string, T>();
  for (const value of list) if (!byText.has(String(value))) byText.set(String(value), value);
  return [...byText.values()];
}

export const concatAndDistinct = <T>(first: readonly T[], second: readonly T[]): T[] => distinct([...first, ...second]);

/** Removes duplicates, comparing by identity. */
export const distinctBySet = <T>(list: readonly T[]): T[] => [...new Set(list)];

/** Removes the first occurrence. Returns whether there was one. */
export function removeEleFromArr<T>(list: T[] | null | undefined, value: T): boolean {
  const index = list?.indexOf(value) ?? -1;
  if (index >= 0) list?.splice(index, 1);
  return index >= 0;
}

/** Adds the value unless it is already in the list. Returns whether it was added. */
export function addEleToArr<T>(list: T[] | null | undefined, value: T): boolean {
  if (!list || list.includes(value)) return false;
  list.push(value);
  return true;
}

/** Truncates the list to `most` items in place and returns it. Returns undefined if it was short enough. */
export function createMaxLengthArray<T>(most: number, list: T[]): T[] | undefined {
  if (list.length <= most) return undefined;
  list.length = most;
  return list;
}
