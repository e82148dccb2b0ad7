/** Like `Array.findLastIndex`, which the browsers of older phones lack. */
export const findLastIndex = <Item>(items: readonly Item[], test: (item: Item) => boolean): number =>
  items.map((item) => test(item)).lastIndexOf(true);
