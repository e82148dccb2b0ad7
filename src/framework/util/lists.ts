/** Without repeats, in the order of first occurrence. Values count as the same when their texts are. */
export function distinct<T>(list: readonly T[]): T[] {
  const byText = new Map<string, T>();
  for (const value of list) if (!byText.has(String(value))) byText.set(String(value), value);
  return [...byText.values()];
}

export const concatAndDistinct = <T>(first: readonly T[], second: readonly T[]): T[] => distinct([...first, ...second]);

/** Without repeats of the very same value. */
export const distinctBySet = <T>(list: readonly T[]): T[] => [...new Set(list)];

/** Takes the first occurrence out. Answers whether there was one. */
export function removeEleFromArr<T>(list: T[] | null | undefined, value: T): boolean {
  const index = list?.indexOf(value) ?? -1;
  if (index >= 0) list?.splice(index, 1);
  return index >= 0;
}

/** Adds what is not in the list yet. Answers whether it was added. */
export function addEleToArr<T>(list: T[] | null | undefined, value: T): boolean {
  if (!list || list.includes(value)) return false;
  list.push(value);
  return true;
}

/** Cuts a list that is longer than `most`, and only then answers it. */
export function createMaxLengthArray<T>(most: number, list: T[]): T[] | undefined {
  if (list.length <= most) return undefined;
  list.length = most;
  return list;
}
