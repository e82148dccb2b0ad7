const ALPHABET = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';

/** A whole number below `count`, each as likely. */
const below = (count: number): number => Math.floor(Math.random() * count);

/** One of `count` whole numbers from `start` on. */
export const getArrayRandomIndex = (start: number, count: number): number => start + below(count);

/** `min` to `max`; the two ends come half as often. */
export const getRandomInt = (min: number, max: number): number => min + Math.round(Math.random() * (max - min));

/** Different whole numbers from `min` to `max`. */
export function getSomeRandomInt(min: number, max: number, count: number): number[] {
  const most = Math.min(count, Math.abs(max - min) + 1);
  const numbers = new Set<number>();
  while (numbers.size < most) numbers.add(min + below(max - min + 1));
  return [...numbers];
}

/** A random choice; nothing when the list has fewer or none is wanted. */
export function getRandomArrayElements<T>(list: readonly T[], count: number): T[] | undefined {
  return spliceRandomArrayElements([...list], count);
}

/** The same, and takes the chosen ones out of the list. */
export function spliceRandomArrayElements<T>(list: T[], count: number): T[] | undefined {
  if (count === 0 || count > list.length) return undefined;
  for (let last = list.length - 1; last >= list.length - count; last--) swapArrayElements(list, last, below(last + 1));
  return list.splice(list.length - count, count);
}

export function swapArrayElements(list: unknown[], i: number, j: number): void {
  [list[i], list[j]] = [list[j], list[i]];
}

/**
 * So many random characters, or without a length an id in the usual form of 36. Browsers make such ids themselves, but
 * not on a page that came over plain HTTP from another machine.
 */
export function GetUUID(length?: number, radix = ALPHABET.length): string {
  if (length) return Array.from({ length }, () => ALPHABET[below(radix)]).join('');
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) =>
    (place === 'x' ? below(16) : 8 + below(4)).toString(16).toUpperCase(),
  );
}
