const ALPHABET = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';

/** Returns a uniformly random integer below `count`. */
const below = (count: number): number => Math.floor(Math.random() * count);

/** Returns a random one of the `count` integers starting at `start`. */
export const getArrayRandomIndex = (start: number, count: number): number => start + below(count);

/** Returns a random integer from `min` to `max`. The two ends are half as likely as the others. */
export const getRandomInt = (min: number, max: number): number => min + Math.round(Math.random() * (max - min));

/** Returns up to `count` distinct random integers from `min` to `max`. */
export function getSomeRandomInt(min: number, max: number, count: number): number[] {
  const most = Math.min(count, Math.abs(max - min) + 1);
  const numbers = new Set<number>();
  while (numbers.size < most) numbers.add(min + below(max - min + 1));
  return [...numbers];
}

/** Picks `count` random elements. Returns undefined if `count` is 0 or exceeds the list's length. */
export function getRandomArrayElements<T>(list: readonly T[], count: number): T[] | undefined {
  return spliceRandomArrayElements([...list], count);
}

/** Like `getRandomArrayElements`, but also removes the picked elements from the list. */
export function spliceRandomArrayElements<T>(list: T[], count: number): T[] | undefined {
  if (count === 0 || count > list.length) return undefined;
  for (let last = list.length - 1; last >= list.length - count; last--) swapArrayElements(list, last, below(last + 1));
  return list.splice(list.length - count, count);
}

export function swapArrayElements(list: unknown[], i: number, j: number): void {
  [list[i], list[j]] = [list[j], list[i]];
}

/**
 * Returns `length` random characters, or a 36-character UUID without a length. The browser's own UUIDs are unavailable
 * on a page served over plain HTTP from another machine.
 */
export function GetUUID(length?: number, radix = ALPHABET.length): string {
  if (length) return Array.from({ length }, () => ALPHABET[below(radix)]).join('');
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) =>
    (place === 'x' ? below(16) : 8 + below(4)).toString(16).toUpperCase(),
  );
}
